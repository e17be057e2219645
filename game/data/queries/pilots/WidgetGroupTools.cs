namespace Tideward.Data;

/// <summary>Questions about the mecha of the player's pilots.</summary>
public static class WidgetGroupTools
{
    private const int UnreadyText = 10014011;
    private const int MainPieces = 4;

    public static ProtoWidgetGroup? GetWidgetGroup(ProtoGirl pg) =>
        DataCenter.Data.WidgetGroup.GetValueOrDefault(pg.WidgetGroupId);

    /// <summary>The pieces that she wears, in the order of the slots; null when she has no mecha.</summary>
    public static Dictionary<WidgetType, ProtoWidget>? GetWidgetDictionary(ProtoGirl pg) =>
        GetWidgetGroup(pg)?.Widgets
            .Where(slot => DataCenter.Data.Widgets.ContainsKey(slot.Value))
            .OrderBy(slot => slot.Key)
            .ToDictionary(slot => slot.Key, slot => DataCenter.Data.Widgets[slot.Value]);

    /// <summary>
    /// True, after an alert that names her, when a pilot of the fighting teams lacks one of the four main pieces.
    /// </summary>
    public static bool CheckEmptyWidget()
    {
        var unready = Enumerable.Range(1, DataCenter.FightingTeams)
            .SelectMany(DataCenter.GetBattleGroupByIndex)
            .Select(DataCenter.Data.Girls.GetValueOrDefault)
            .FirstOrDefault(pilot =>
                pilot is not null && GetWidgetDictionary(pilot)?.Keys.Count(slot => slot <= WidgetType.Back) != MainPieces);
        if (unready is not null)
            UGUITools.ShowGeneralAlter(
                string.Format(DataTools.GetLanguageString(UnreadyText), DatasManager.Get<GirlData>(unready.Id)?.Name));
        return unready is not null;
    }
}
