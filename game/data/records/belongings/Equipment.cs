using ProtoBuf;

namespace Tideward.Data;

/// <summary>
/// An equipment piece owned by the player. <c>Id</c> is the piece's own id (text), <c>WidgetConfigId</c> its row id in the
/// equipment table.
/// </summary>
[ProtoContract]
public sealed class ProtoWidget : ProtoBase, IStoredRecord
{
    public static string TableName => "widget";

    [ProtoMember(1)] public string Id { get; set; } = "";
    [ProtoMember(2)] public int WidgetConfigId { get; set; }

    /// <summary>The mecha that wears it, empty for none.</summary>
    [ProtoMember(3)] public string WidgetGroupId { get; set; } = "";

    [ProtoMember(4)] public int Level { get; set; }

    /// <summary>The player level it asks for.</summary>
    [ProtoMember(5)] public int UseLevel { get; set; }

    [ProtoMember(6)] public WidgetQualityType QualityType { get; set; }
    [ProtoMember(7)] public int StrengthLevel { get; set; }
    [ProtoMember(10)] public List<ProtoAttribute> DeputyAttributes { get; set; } = [];
    [ProtoMember(11)] public int BattlePower { get; set; }
    [ProtoMember(12)] public bool Locked { get; set; }
    [ProtoMember(14)] public ObjState State { get; set; }
    [ProtoMember(15)] public int QualityUpTimes { get; set; }
    [ProtoMember(16)] public int ModuleLevel { get; set; }
    [ProtoMember(17)] public int ModuleExp { get; set; }
    [ProtoMember(18)] public int HeresyBreakLevel { get; set; }
    [ProtoMember(19)] public List<ProtoAttribute> ModuleAttributes { get; set; } = [];
    [ProtoMember(20)] public bool IsInherit { get; set; }
    [ProtoMember(21)] public Dictionary<int, List<ProtoAttribute>> RefineAttributes { get; set; } = [];
    [ProtoMember(22)] public int OpenPositionNum { get; set; }
    [ProtoMember(23)] public int RefineTimes { get; set; }

    /// <summary>Itself at another strengthening, to see what that would make of it. The lists stay shared.</summary>
    public ProtoWidget Strengthened(int level)
    {
        var strengthened = (ProtoWidget)MemberwiseClone();
        strengthened.StrengthLevel = level;
        return strengthened;
    }
}

/// <summary>One attribute of a piece, by its property name; <c>Min</c> and <c>Max</c> bound a random one.</summary>
[ProtoContract]
public sealed class ProtoAttribute
{
    [ProtoMember(1)] public string AttributeName { get; set; } = "";
    [ProtoMember(2)] public float AttributeValue { get; set; }
    [ProtoMember(3)] public float Min { get; set; }
    [ProtoMember(4)] public float Max { get; set; }
    [ProtoMember(5)] public bool IsNew { get; set; }
}

/// <summary>The quality of a piece, from plain to rarest.</summary>
public enum WidgetQualityType
{
    N = 0,
    R = 1,
    SR = 2,
    SSR = 3,
    UR = 4,
}
