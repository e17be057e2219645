/*
 * Works the choice of orders in the drawing office and the workshop through its buttons, and
 * checks what stays selected, what is paid and what comes back. ChooseIn logs in, opens the room
 * and returns the choice, so it comes before anything is given or ordered. Order then sets an
 * order and its count and taps the button. The tests read the outcome from the room's orders, the
 * stock and the texts on the screen.
 */
using Tideward.Features.Harbour;

namespace Tideward.Tests.Harbour;

public sealed class OrderChoiceTests : OnlineTest
{
    private const int DrawingOffice = 11, AllDirections = 0;
    private const int Workshop = 20, SpinningTop = 105, Canvas = 103, Shell = 2014, Food = 1023;

    /// <summary>The red button is always for one of the ideas that she sees.</summary>
    [Fact]
    public void An_idea_of_the_chosen_direction_is_marked_also_after_others_have_come()
    {
        var choice = ChooseIn(DrawingOffice);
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
                // An idea kept from the former list fails here, even if its direction is right.
                Assert.True(choice.produtionList.data!.Cast<MCVOrderData>().Contains(choice.Selected), $"after {after}");
                // Ideas of direction 2 have SubType 402; under AllDirections any will do.
                Assert.True(direction == AllDirections || choice.Selected!.SubType == 400 + direction, $"after {after}");
            }
        }
    }

    /// <summary>A spinning top takes a shell, and there are two.</summary>
    [Fact]
    public void Whoever_wants_more_of_what_is_under_way_pays_and_needs_only_what_is_new()
    {
        var choice = ChooseIn(Workshop);
        Give(Shell, 2);
        Give(Food, 50);
        Order(1);
        Assert.Equal((1, 1), (Ordered(), DataTools.GetItemNum(Shell)));
        // One of these two is under way already, so a single shell is asked for, and it is the
        // last.
        Order(2);
        Assert.Equal("/ 1", choice.Node.FindDeep("need")!.Get<Label>()!.Text);
        AnswerAlert("確定");
        Assert.Equal((2, 0), (Ordered(), DataTools.GetItemNum(Shell)));
        // A third top needs one more shell and none is left, so the two orders stay as they are.
        Order(3);
        Assert.Contains($"{DatasManager.Get<ItemData>(Shell)!.Name}不夠。請湊齊再來。", ScreenQuery.Texts());
        AnswerAlert("確定");
        Assert.Equal(2, Ordered());

        // Within this function a plain Order would mean the function itself, so the method needs
        // its "this".
        void Order(int count) => this.Order(choice, SpinningTop, count);
    }

    /// <summary>A spinning top takes four rations, and mending canvas two.</summary>
    [Fact]
    public void What_another_order_returns_pays_the_new_one()
    {
        var choice = ChooseIn(Workshop);
        Give(Shell, 1);
        // Giving the difference brings the stock to exactly 4, which the top uses up.
        Give(Food, 4 - DataTools.GetItemNum(Food));
        Order(choice, SpinningTop, 1);
        Assert.Equal(0, DataTools.GetItemNum(Food));
        // Three canvases take 6 rations and the top returns 4, so the top stays. Two take just
        // those 4, and the shell comes back.
        Order(choice, Canvas, 3);
        AnswerAlert("確定");
        Assert.Equal(1, Ordered());
        Order(choice, Canvas, 2);
        AnswerAlert("確定");
        Assert.Equal((2, 0, 1), (Ordered(), DataTools.GetItemNum(Food), DataTools.GetItemNum(Shell)));
    }

    /// <summary>Whoever works there has spent it as she began.</summary>
    [Fact]
    public void The_energy_that_an_order_took_does_not_come_back_with_its_materials_and_the_question_says_so()
    {
        var choice = ChooseIn(Workshop);
        foreach (var notice in Enumerable.Range(5016, 5))
            Give(notice, 1);
        Give(Shell, 1);
        Give(Food, 50);
        var pilot = BaseCarManager.GetGirlListIsFree().MaxBy(free => free.Energy)!.Id;
        Do(ServerManager.MCVDispatchGirl(Workshop, [pilot]));
        // Read after she is sent and before she begins, so that both costs count: from 100, with
        // costs of 10 and 6, she must end at 84 and not at 90.
        var rested = DataCenter.Data.Girls[pilot].Energy;
        Order(choice, SpinningTop, 1);
        Order(choice, Canvas, 1);
        Assert.Contains(ScreenQuery.Texts(), text => text.Contains("精神不退", StringComparison.Ordinal));
        AnswerAlert("確定");
        Assert.Equal(
            (1, rested - EnergyFor(SpinningTop) - EnergyFor(Canvas)),
            (DataTools.GetItemNum(Shell), DataCenter.Data.Girls[pilot].Energy));

        static int EnergyFor(int order) => BaseCarManager.EnergyFor(DatasManager.Get<MCVOrderData>(order)!.CostEnergy);
    }

    private static int Ordered() => BaseCarManager.GetProtoMCVRoomByPos(Workshop)!.Orders().Count;

    private void Order(OrderChoice choice, int order, int count)
    {
        // A choice that has closed since the last order is opened again through the room's
        // btnItem.
        if (!choice.Node.Active)
            Press("btnItem");
        choice.Place = (order, count);
        Hand.Tap(choice.btnProduce.Node);
        Seconds(0.7f);
    }

    private OrderChoice ChooseIn(int room)
    {
        LogIn();
        Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = "harbour", I32_1 = 5 }));
        OLUIPage.ShowPage<BaseCarRoomPage>(room);
        Until(IsShown<BaseCarRoomPage>);
        Seconds(1);
        Press("btnProduce");
        return OLUIPage.GetUIPage<BaseCarRoomPage>()!.ui.selectOrderUI;
    }

    private void Press(string name)
    {
        Hand.Tap(World.Find(name)!);
        Seconds(0.7f);
    }
}
