using ProtoBuf;

namespace Tideward.Data;

/// <summary>
/// A pilot's equipment set. <c>Id</c> is text; <c>Widgets</c> maps each slot to the id of the <c>ProtoWidget</c> in it.
/// </summary>
[ProtoContract]
public sealed class ProtoWidgetGroup : ProtoBase, IStoredRecord
{
    public static string TableName => "widgetGroup";

    [ProtoMember(1)] public string Id { get; set; } = "";
    [ProtoMember(2)] public int GirlId { get; set; }
    [ProtoMember(3)] public Dictionary<WidgetType, string> Widgets { get; set; } = [];

    /// <summary>Its team, 0 for none.</summary>
    [ProtoMember(4)] public int BattleGroupId { get; set; }

    [ProtoMember(5)] public int BattlePower { get; set; }

    /// <summary>The bonus of a complete suit is switched on.</summary>
    [ProtoMember(6)] public bool IsActivated { get; set; }

    [ProtoMember(7)] public bool IsExpedition { get; set; }
}

/// <summary>The slots of a mecha.</summary>
public enum WidgetType
{
    Weapon = 0,
    Lorica = 1,
    Legs = 2,
    Back = 3,
    Parts1 = 4,
    Parts2 = 5,
}

/// <summary>
/// A battle team: <c>Id</c> is the team number, <c>WidgetGroups</c> the equipment sets (one per member pilot) in order,
/// <c>FightingStatus</c> is <c>None</c> while the team is not in a battle.
/// </summary>
[ProtoContract]
public sealed class ProtoBattleGroup : ProtoBase, IStoredRecord
{
    public static string TableName => "battleGroup";

    [ProtoMember(1)] public int Id { get; set; }

    /// <summary>Four mecha ids, filled bays first, empty text for a free one.</summary>
    [ProtoMember(3)] public List<string> WidgetGroups { get; set; } = [];

    [ProtoMember(4)] public BattleGroupFightingStatus FightingStatus { get; set; }
}

/// <summary>The position that a team holds on the stage map.</summary>
public enum BattleGroupFightingStatus
{
    None = 0,
    Fighting1 = 1,
    Fighting2 = 2,
    Fighting3 = 3,
    Fighting4 = 4,
}

/// <summary>A team given as pilot ids, for personal stories and quick formations.</summary>
[ProtoContract]
public sealed class ProtoRoleBattleGroup : ProtoBase
{
    [ProtoMember(1)] public int BattleGroupId { get; set; }
    [ProtoMember(2)] public List<int> Girls { get; set; } = [];
}
