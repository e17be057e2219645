namespace Tideward.Data;

/// <summary>Questions about the mecha of the player's pilots.</summary>
public static partial class WidgetGroupTools
{
    public static ProtoWidgetGroup? GetWidgetGroup(ProtoGirl pg) =>
        DataCenter.Data.WidgetGroup.GetValueOrDefault(pg.WidgetGroupId);

    /// <summary>The pieces that she wears, in the order of the slots; null when she has no mecha.</summary>
    public static Dictionary<WidgetType, ProtoWidget>? GetWidgetDictionary(ProtoGirl pg) =>
        GetWidgetGroup(pg)?.Widgets
            .Where(slot => DataCenter.Data.Widgets.ContainsKey(slot.Value))
            .OrderBy(slot => slot.Key)
            .ToDictionary(slot => slot.Key, slot => DataCenter.Data.Widgets[slot.Value]);
}
