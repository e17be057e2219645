/*
 * Rebuilds the list of a camp's pilot suits whenever a camp is chosen, cloning one
 * `CollectSuitItem` per suit and showing the `nothing` node if there are none.
 */
namespace Tideward.Features.Collection;

/// <summary>The suits that were built for one pilot each, the rarest pilots first.</summary>
public sealed class SuitCollectPanel : CollectPanel
{
    [Part] private ScrollView scrollRect = null!;
    [Part] private Node panel = null!, nothing = null!;
    [Part] private CollectSuitItem SuitItem = null!;

    public override void SwitchBtnClick(CampCnNameData camp)
    {
        base.SwitchBtnClick(camp);
        // A suit whose first pilot has no row counts as -1 and comes last; equal qualities keep
        // their table order, as the sort is stable.
        var suits = DatasManager.Gets<SuitData>().Where(suit => suit.WidgetCamp == camp.WidgetCamp)
            .OrderByDescending(suit => DatasManager.TryGet1<GirlData>(suit.SuitGirlID.FirstOrDefault()) is { } pilot
                ? (int)pilot.GirlQualityType : -1).ToList();
        nothing.Active = suits.Count == 0;
        UGUITools.ClearChild(panel);
        foreach (var suit in suits)
            UGUITools.CloneUIGameObject(SuitItem, panel).Refresh(suit, collectPageUI);
        scrollRect.Position = Vector2.UnitY;
    }
}
