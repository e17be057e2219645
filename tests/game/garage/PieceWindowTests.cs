using Tideward.Features.Garage;
using Tideward.Features.Shop;
using Tideward.Tests.Chapters;

namespace Tideward.Tests.Garage;

public sealed class PieceWindowTests : CampaignTest
{
    private const int Gold = 1001;

    /// <summary>The fifth level costs more than is left: the window asks for gold, and the four that were paid for are there.</summary>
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
        Assert.True(IsShown<ExChangeAlertPage>());
        Hand.Release();
        Settle();
        Assert.Equal((affordable, gold - price), (Model.Widgets[piece].StrengthLevel, DataTools.GetItemNum(Gold)));
        Assert.False(window.upgrade.IsBusy);

        // She buys nothing, and the window goes on working.
        OLUIPage.GetUIPage<ExChangeAlertPage>()!.StepBack();
        Settle();
        Assert.Contains("+4 → +5", ScreenQuery.Texts());
        window.StepBack();
        Settle();
        Assert.False(window.IsOpen);
    }
}
