using Tideward.Features.Harbour;

namespace Tideward.Tests.Harbour;

public sealed class OrderChoiceTests : OnlineTest
{
    private const int DrawingOffice = 11, AllDirections = 0;

    /// <summary>The red button is always for one of the ideas that she sees.</summary>
    [Fact]
    public void An_idea_of_the_chosen_direction_is_marked_also_after_others_have_come()
    {
        LogIn();
        Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = "harbour", I32_1 = 5 }));
        OLUIPage.ShowPage<BaseCarRoomPage>(DrawingOffice);
        Until(IsShown<BaseCarRoomPage>);
        Seconds(1);
        Press("btnProduce");
        var choice = OLUIPage.GetUIPage<BaseCarRoomPage>()!.ui.selectOrderUI;
        foreach (var direction in (int[])[2, 3, 1, AllDirections])
        {
            Press($"kinds/Button{direction}");
            Check("a look at that direction");
            for (var times = 1; times <= 4; times++)
            {
                Press("btnRandom");
                Check("new ideas");
            }

            void Check(string after)
            {
                Assert.True(choice.produtionList.data!.Cast<MCVOrderData>().Contains(choice.Selected), $"after {after}");
                Assert.True(direction == AllDirections || choice.Selected!.SubType == 400 + direction, $"after {after}");
            }
        }
    }

    private void Press(string name)
    {
        Hand.Tap(World.Find(name)!);
        Seconds(0.7f);
    }
}
