using ProtoBuf;

namespace Tideward.Data;

/// <summary>
/// A drop prepared by the server for the battle being started: what drops (item or equipment row id, count, kind) and, for
/// equipment, its level, required level and quality.
/// </summary>
[ProtoContract]
public sealed class ProtoBattleDrop : ProtoBase
{
    [ProtoMember(1)] public int DropId { get; set; }
    [ProtoMember(2)] public int DropNum { get; set; }
    [ProtoMember(3)] public StuffType DropStuffType { get; set; }
    [ProtoMember(4)] public int WidgetLevel { get; set; }
    [ProtoMember(5)] public int UseLevel { get; set; }
    [ProtoMember(6)] public WidgetQualityType WidgetQualityType { get; set; }
}

/// <summary>
/// The same drop description as a plain message (values of <c>ProtoPlayer.Battle_Drops</c> and of order rewards).
/// </summary>
[ProtoContract]
public sealed class DropItem
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int Num { get; set; }
    [ProtoMember(3)] public StuffType StuffType { get; set; }
    [ProtoMember(4)] public int WidgetLevel { get; set; }
    [ProtoMember(5)] public int UseLevel { get; set; }
    [ProtoMember(6)] public WidgetQualityType WidgetQualityType { get; set; }
}

/// <summary>
/// What a pilot has left after a battle, in whole percent rounded up. Maps of these are keyed by pilot id, or by the negative
/// story index of a story pilot.
/// </summary>
[ProtoContract]
public sealed class ProtoGirlBattleStatus
{
    [ProtoMember(1)] public int Hp { get; set; }
    [ProtoMember(2)] public int Power { get; set; }
}

/// <summary>The life that a monster has left, for fights that go on from a saved state.</summary>
[ProtoContract]
public sealed class ProtoBattleMonsterStatus : ProtoBase
{
    [ProtoMember(1)] public int MonsterID { get; set; }
    [ProtoMember(2)] public int HP { get; set; }
}
