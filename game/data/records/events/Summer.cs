using ProtoBuf;

namespace Tideward.Data;

/// <summary>What is kept of any stage of the summer event.</summary>
public interface ISummerStage
{
    int Id { get; }
    int StarMark { get; set; }
    int CompleteCount { get; set; }

    /// <summary>The team that has won there last. It goes again when the stage is swept.</summary>
    int Team { get; set; }
}

/// <summary>
/// A summer event stage: stars (bit set), whether a battle on it runs, wins; <c>State</c> = <c>Deleted</c> removes it.
/// </summary>
[ProtoContract]
public sealed class ProtoBikiniStage : ProtoBase, IStoredRecord, ISummerStage
{
    public static string TableName => "bikiniStage";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int StarMark { get; set; }
    [ProtoMember(3)] public StageStatus Status { get; set; }
    [ProtoMember(6)] public int CompleteCount { get; set; }
    [ProtoMember(7)] public ObjState State { get; set; }
    [ProtoMember(220)] public int Team { get; set; }
}

/// <summary>A summer event mission stage: stars, wins, when it appeared; <c>State</c> = <c>Deleted</c> removes it.</summary>
[ProtoContract]
public sealed class ProtoBikiniStageMission : ProtoBase, IStoredRecord, ISummerStage
{
    public static string TableName => "bikiniStageMission";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int StarMark { get; set; }
    [ProtoMember(6)] public int CompleteCount { get; set; }
    [ProtoMember(9)] public ObjState State { get; set; }
    [ProtoMember(14)] public long CreateTime { get; set; }
    [ProtoMember(220)] public int Team { get; set; }
}

/// <summary>A summer event task: progress and reward state; <c>State</c> = <c>Deleted</c> removes it.</summary>
[ProtoContract]
public sealed class ProtoBikiniTask : ProtoBase, IStoredRecord
{
    public static string TableName => "bikiniTask";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(3)] public short Process { get; set; }
    [ProtoMember(4)] public RewardGetState RewardState { get; set; }
    [ProtoMember(6)] public ObjState State { get; set; }
}

/// <summary>A reporter task of the summer event, in two phases like a novice task.</summary>
[ProtoContract]
public sealed class ProtoBikiniBackground : ProtoBase, IStoredRecord
{
    public static string TableName => "bikiniBackGround";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public RookieTaskState FirstState { get; set; }
    [ProtoMember(3)] public RewardGetState SecondState { get; set; }
    [ProtoMember(4)] public int Process { get; set; }
    [ProtoMember(5)] public ObjState State { get; set; }
}

/// <summary>The beach volleyball mini-game: the current opponent and whether the last match was won.</summary>
[ProtoContract]
public sealed class ProtoBeachVolleyball : ProtoBase, IStoredRecord
{
    public static string TableName => "beachvolleyball";

    [ProtoMember(1)] public int CurActiveID { get; set; }
    [ProtoMember(2)] public bool IsSuccess { get; set; }
}

/// <summary>
/// The summer event's equipment exchange: exchange id to progress, and the award and big-sale entries already taken.
/// </summary>
[ProtoContract]
public sealed class ProtoWidgetExchange : ProtoBase, IStoredRecord
{
    public static string TableName => "widgetexchange";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public Dictionary<int, int> ExchangeInfo { get; set; } = [];
    [ProtoMember(3)] public List<int> GetAwardInfo { get; set; } = [];
    [ProtoMember(4)] public List<int> GetBigSaleInfo { get; set; } = [];
}

/// <summary>
/// A capsule draw of an event. <c>Id</c> is the draw's kind; <c>GacyaId</c> the current draw row; <c>CurRaffleInfo</c> the
/// prizes drawn so far (prize id to count); <c>LeftNum</c> the draws left; <c>CompleteGacyaIds</c> the draws emptied.
/// </summary>
[ProtoContract]
public sealed class ProtoGacya : ProtoBase, IStoredRecord
{
    public static string TableName => "gacya";

    [ProtoMember(1)] public BikiniGacyaType Id { get; set; }
    [ProtoMember(2)] public int GacyaId { get; set; }
    [ProtoMember(3)] public Dictionary<int, int> CurRaffleInfo { get; set; } = [];
    [ProtoMember(4)] public int LeftNum { get; set; }
    [ProtoMember(5)] public List<int> CompleteGacyaIds { get; set; } = [];
}

/// <summary>The capsule machines of the events.</summary>
public enum BikiniGacyaType
{
    None = 0,
    Capsule = 1,
    VestaLimitedPool = 2,
    Swimsuit2020 = 3,
}
