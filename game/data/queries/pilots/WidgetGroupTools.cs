namespace Tideward.Data;

/// <summary>Questions about the mecha of the player's pilots.</summary>
public static class WidgetGroupTools
{
    public const int MainPieces = 4;

    public static ProtoWidgetGroup? GetWidgetGroup(ProtoGirl pg) =>
        DataCenter.Data.WidgetGroup.GetValueOrDefault(pg.WidgetGroupId);

    /// <summary>The pieces that the pilot wears, in the order of the slots; null when she has no mecha.</summary>
    public static Dictionary<WidgetType, ProtoWidget>? GetWidgetDictionary(ProtoGirl pg) =>
        GetWidgetGroup(pg) is { } mecha ? GetWidgetDictionary(mecha) : null;

    public static Dictionary<WidgetType, ProtoWidget> GetWidgetDictionary(ProtoWidgetGroup mecha) => mecha.Widgets
        .Where(slot => DataCenter.Data.Widgets.ContainsKey(slot.Value))
        .OrderBy(slot => slot.Key)
        .ToDictionary(slot => slot.Key, slot => DataCenter.Data.Widgets[slot.Value]);

    /// <summary>Null when the pilot's hands are empty.</summary>
    public static WidgetData? GetWeapon(ProtoGirl pilot) =>
        GetWidgetDictionary(pilot)?.GetValueOrDefault(WidgetType.Weapon) is { } weapon
            ? DatasManager.Get<WidgetData>(weapon.WidgetConfigId)
            : null;

    /// <summary>The team of the pilot's mecha; 0 for none.</summary>
    public static int BattleGroupID(ProtoGirl pilot) => GetWidgetGroup(pilot)?.BattleGroupId ?? 0;

    /// <summary>Whether the pilot's mecha lacks one of the four main pieces, and so cannot go out.</summary>
    public static bool IsEmptyWidget(ProtoGirl pilot) =>
        GetWidgetDictionary(pilot) is { } worn && !IsWhole(worn.Keys);

    /// <summary>Whether a mecha that has these pieces can go out.</summary>
    public static bool IsWhole(IEnumerable<WidgetType> worn) => worn.Count(slot => slot <= WidgetType.Back) == MainPieces;

    /// <summary>The suit that is the pilot's alone, when she wears it whole; else 0.</summary>
    public static int GetWidgetSuit(ProtoGirl pilot) =>
        SuitPropertyTool.GetOwnSuit(pilot.Id, GetWidgetDictionary(pilot)?.Values.ToArray() ?? []);

    /// <summary>The player's teams up to that number, written as pilots.</summary>
    public static Dictionary<int, ProtoRoleBattleGroup> GetProtoRoleBattleGroup(int count) => DataCenter.Data.BattleGroup
        .Where(team => team.Key <= count)
        .ToDictionary(team => team.Key, team => new ProtoRoleBattleGroup
        {
            BattleGroupId = team.Key,
            Girls = [.. DataCenter.GetBattleGroupByIndex(team.Key).Where(id => id != 0)],
        });
}
