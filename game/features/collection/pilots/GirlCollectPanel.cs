/*
 * Lays the camps out as sheets side by side and lets the page or a drag choose between them.
 * `RefreshPanel` starts `DelayLoad`, which clones the sheets first and then fills their stamps
 * over several frames. A finished drag goes through `Arrived` to the page, while `SwitchBtnClick`
 * glides to `showIndex` and slams that sheet's postmarks.
 */
namespace Tideward.Features.Collection;

/// <summary>The pilots, three stamps to a camp. A tap on one reads her papers.</summary>
public sealed class GirlCollectPanel : CollectPanel
{
    private const int StampsPerFrame = 6;
    private const float Pitch = 860, SlamGap = 0.12f;

    private readonly List<CollectCharacterItem[]> camps = [];

    [Part] private CharacterDragControl dragControl = null!;
    [Part] private Node char_item_group = null!, sheetPrefab = null!;

    public override bool IsCovered
    {
        get => dragControl.DontDrag;
        set => dragControl.DontDrag = value;
    }

    public override void RefreshPanel(CollectPageUI page)
    {
        base.RefreshPanel(page);
        dragControl.Arrived += camp => page.SelectZhenYingBtn(camp);
        Run(DelayLoad());
    }

    public override void SwitchBtnClick(CampCnNameData camp)
    {
        base.SwitchBtnClick(camp);
        // `showIndex` must already hold the new camp's place, as the row passed in does not tell
        // it.
        dragControl.SetTargetpos(showIndex);
        // Empty while the sheets are not yet cloned; otherwise the delays run 0.12, 0.24, 0.36
        // seconds.
        foreach (var (index, stamp) in (camps.ElementAtOrDefault(showIndex) ?? []).Index())
            stamp.Stamp(SlamGap * (index + 1));
    }

    private IEnumerator<Wait> DelayLoad()
    {
        var rows = CollectPageUI.CampsOf(kind: 0);
        (dragControl.Pitch, dragControl.Count) = (Pitch, rows.Count);
        // One sheet per camp in row order, at 0, 860, 1720 and so on, so `camps` can be indexed by
        // place.
        foreach (var index in Enumerable.Range(0, rows.Count))
        {
            var sheet = UGUITools.CloneUIGameObject(sheetPrefab, char_item_group);
            sheet.Get<Box>()!.At = new Vector2(index * Pitch, 0);
            camps.Add(sheet.GetAllBelow<CollectCharacterItem>(includeInactive: true));
        }

        // Counts over all camps, and serves both as the pilot's number and to pause for a frame
        // after every sixth stamp.
        var loaded = 0;
        foreach (var (index, camp) in rows.Index())
        {
            var pilots = GirlTools.Crew.Where(pilot => pilot.GirlCamp == camp.GirlCamp).ToList();
            foreach (var (place, stamp) in camps[index].Index())
            {
                stamp.Node.Active = place < pilots.Count;
                if (!stamp.Node.Active)
                    continue;
                var pilot = pilots[place].ID;
                stamp.RefreshGirlInfo(pilot, ++loaded);
                stamp.button.OnClick = _ => collectPageUI.ShowGirlInfoPanel(pilot);
                if (loaded % StampsPerFrame == 0)
                    yield return Wait.Frame;
            }
        }
    }
}
