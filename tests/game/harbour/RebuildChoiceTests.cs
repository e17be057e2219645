using Tideward.Features.Harbour;
using Tideward.Features.Shop;

namespace Tideward.Tests.Harbour;

public sealed class RebuildChoiceTests : OnlineTest
{
    private const int Bunks = 6;

    /// <summary>One press builds it, so it must not be another by then.</summary>
    [Fact]
    public void What_a_room_may_become_stays_chosen_while_she_looks_at_another_page()
    {
        LogIn();
        Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = "harbour", I32_1 = 5 }));
        OLUIPage.ShowPage<BaseCarRoomPage>(Bunks);
        Until(IsShown<BaseCarRoomPage>);
        Press("btnRebuild");
        Press("Target2");
        Assert.Contains(ScreenQuery.Texts(), IsAboutHammocks);
        OLUIPage.ShowPage<ShopPage>();
        Until(IsShown<ShopPage>);
        Seconds(1);
        OLUIPage.GetUIPage<ShopPage>()!.StepBack();
        Until(IsShown<BaseCarRoomPage>);
        Seconds(1);
        Assert.Contains(ScreenQuery.Texts(), IsAboutHammocks);
    }

    private static bool IsAboutHammocks(string text) => text.StartsWith("母港走路時會自己搖");

    private void Press(string name)
    {
        Seconds(1);
        Hand.Tap(World.Find(name)!);
        Seconds(0.7f);
    }
}
