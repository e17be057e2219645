namespace Tideward.Features.Collection;

/// <summary>The lines of machines that a camp builds for anybody, each with its four pieces.</summary>
public sealed class EquipCollectPanel : CollectPanel
{
    [Part] private ScrollView scrollRect = null!;
    [Part] private Node scrollPanel = null!, nothing = null!;
    [Part] private EquipSuitItem equipSuitItemPrefab = null!;

    public override void SwitchBtnClick(CampCnNameData camp)
    {
        base.SwitchBtnClick(camp);
        var lines = DatasManager.Gets<WidgetIntroData>().Where(line => line.WidgetCamp == camp.WidgetCamp)
            .GroupBy(line => line.WidgetSeries).ToList();
        nothing.Active = lines.Count == 0;
        UGUITools.ClearChild(scrollPanel);
        foreach (var series in lines)
        {
            List<MachineSheet> machines = [.. series.OrderBy(line => line.GroupID).Select(line => new MachineSheet(line))];
            foreach (var machine in machines)
                UGUITools.CloneUIGameObject(equipSuitItemPrefab, scrollPanel).Refresh(machine, machines, collectPageUI);
        }

        scrollRect.Position = Vector2.UnitY;
    }
}
