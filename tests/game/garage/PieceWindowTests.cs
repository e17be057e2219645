using Tideward.Features.Garage;
using Tideward.Tests.Chapters;

namespace Tideward.Tests.Garage;

public sealed class PieceWindowTests : CampaignTest
{
    private const int Gold = 1001;

    /// <summary>
    /// The fifth level costs more than is left: the four that were paid for are there, and gold is offered at the next press.
    /// </summary>
    [Fact]
    public void Strengthening_that_runs_out_of_gold_keeps_what_was_paid_for()
    {
        OpenFeature("装备强化");
        OLUIPage.ShowPage<GaragePage>();
        Until(IsShown<GaragePage>);
        Settle();
        Tap("btn_equipfold");
        Tap("slots/Weapon");
        var window = OLUIPage.GetUIPage<GaragePage>()!.ui.FindWindow<GarageEquipWin>()!;
        var (piece, gold) = (window.upgrade.Piece!.Id, DataTools.GetItemNum(Gold));
        var affordable = Enumerable.Range(1, 5).Last(levels => HoldStrengthening.GoldFor(window.upgrade.Piece, levels) <= gold);
        var price = HoldStrengthening.GoldFor(window.upgrade.Piece, affordable);
        Assert.Equal((4, 3250), (affordable, price));

        Hand.Press(World.Find("upgrade")!);
        Seconds(3);
        Assert.False(IsShown<ExChangeAlertPage>());
        Hand.Release();
        Settle();
        Assert.Equal((affordable, gold - price), (Model.Widgets[piece].StrengthLevel, DataTools.GetItemNum(Gold)));
        Assert.False(window.upgrade.IsBusy);

        Hand.Tap(World.Find("upgrade")!);
        Settle();
        Assert.True(IsShown<ExChangeAlertPage>());

        // The player buys nothing, and the window goes on working.
        OLUIPage.GetUIPage<ExChangeAlertPage>()!.StepBack();
        Settle();
        Assert.Contains("+4 → +5", ScreenQuery.Texts());
        window.StepBack();
        Settle();
        Assert.False(window.IsOpen);
    }

    /// <summary>The other pilot would get plates for her tyre, and wears the same already.</summary>
    [Fact]
    public void A_swap_that_leaves_another_mecha_with_two_accessories_of_a_kind_is_refused()
    {
        const int plates = 39001, tyre = 39002, mio = 12, sable = 13;
        Give(plates, 2);
        Give(tyre, 1);
        PutOn(mio, WidgetType.Parts1, plates);
        PutOn(sable, WidgetType.Parts1, plates);
        PutOn(sable, WidgetType.Parts2, tyre);

        OLUIPage.ShowPage<GaragePage>();
        Until(IsShown<GaragePage>);
        Settle();
        var hangar = OLUIPage.GetUIPage<GaragePage>()!.ui;
        hangar.ShowEquipWindow(WidgetType.Parts1);
        Settle();
        var window = hangar.FindWindow<GarageEquipWin>()!;
        Hand.Tap(window.GetCellByWidgetId(tyre)!);
        Settle();
        window.btn_changeWidget.Press();
        Settle();
        Assert.Contains("這樣一換，那台港機會有兩件同款護甲。請換一件不同的。", ScreenQuery.Texts());
    }

    private void PutOn(int pilot, WidgetType slot, int kind)
    {
        var piece = Model.Widgets.Values.First(piece => piece.WidgetConfigId == kind && piece.WidgetGroupId == "");
        Do(ServerManager.ChangeWidget(Model.Girls[pilot].WidgetGroupId, piece.Id, (int)slot));
    }
}
