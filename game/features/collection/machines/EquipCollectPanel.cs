/*
 * Lists a camp's machine lines grouped by series, and rebuilds the list whenever a camp is chosen.
 * For each series `Show` clones a head and then its machine items under one parent. The heads are
 * kept in `heads`, and both a tap on one head and the button for all end in `ShowWay`, which
 * rewrites the button's text from their state.
 */
namespace Tideward.Features.Collection;

/// <summary>The lines of machines that a camp builds for anybody, by series, each machine with its four pieces.</summary>
public sealed class EquipCollectPanel : CollectPanel
{
    private const int OpenAllText = 10010109, FoldAllText = 10010495;

    [Part] private ScrollView scrollRect = null!;
    [Part] private Node scrollPanel = null!, nothing = null!;
    [Part] private EquipSuitItem equipSuitItemPrefab = null!;
    [Part] private SeriesHead seriesPrefab = null!;
    [Part] private Button allOpen = null!;

    private readonly List<SeriesHead> heads = [];

    public override void SwitchBtnClick(CampCnNameData camp)
    {
        base.SwitchBtnClick(camp);
        var lines = DatasManager.Gets<WidgetIntroData>().Where(line => line.WidgetCamp == camp.WidgetCamp)
            .GroupBy(line => line.WidgetSeries).ToList();
        nothing.Active = lines.Count == 0;
        allOpen.Node.Active = lines.Count > 0;
        UGUITools.ClearChild(scrollPanel);
        heads.Clear();
        foreach (var series in lines)
            heads.Add(Show(series.First().SeriesName, [.. series.OrderBy(line => line.GroupID).Select(line => new MachineSheet(line))]));
        ShowWay();
        scrollRect.Position = Vector2.UnitY;
    }

    protected override void OnCreate() => allOpen.OnSwitch = _ =>
    {
        // One folded head is enough to make the press open all; it folds them only when none is
        // folded.
        var opens = heads.Exists(head => !head.IsOpen);
        // Setting `IsOpen` does not raise `Changed`, so the button's text has to be refreshed by
        // hand afterwards.
        heads.ForEach(head => head.IsOpen = opens);
        ShowWay();
    };

    private SeriesHead Show(string name, List<MachineSheet> machines)
    {
        // The head is cloned before its items so that it precedes them in the shared parent.
        var head = UGUITools.CloneUIGameObject(seriesPrefab, scrollPanel);
        head.Show(name, machines, [.. machines.Select(machine =>
        {
            var item = UGUITools.CloneUIGameObject(equipSuitItemPrefab, scrollPanel);
            item.Refresh(machine, machines, collectPageUI);
            return item;
        })]);
        head.Changed += ShowWay;
        return head;
    }

    private void ShowWay() =>
        allOpen.Node.Require<Label>("Text").TextId = heads.Exists(head => !head.IsOpen) ? OpenAllText : FoldAllText;
}
