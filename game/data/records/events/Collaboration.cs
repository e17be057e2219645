using ProtoBuf;

namespace Tideward.Data;

/// <summary>The collaboration event's state.</summary>
[ProtoContract]
public sealed class ProtoVestaBase : ProtoBase, IStoredRecord
{
    public static string TableName => "evabase";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int Phy { get; set; }
    [ProtoMember(3)] public int ChallengedTimes { get; set; }
    [ProtoMember(4)] public int BoughtTicketTimes { get; set; }
    [ProtoMember(5)] public Dictionary<int, int> AreaDonation { get; set; } = [];
    [ProtoMember(6)] public long LastCalcPhyTimestamp { get; set; }
    [ProtoMember(7)] public long LastRecoverChallengeTimesTS { get; set; }
    [ProtoMember(8)] public int BoughtPhyTimes { get; set; }
    [ProtoMember(9)] public Dictionary<int, int> LimitBossDic { get; set; } = [];
    [ProtoMember(10)] public List<string> HaveRecievedAwardFlags { get; set; } = [];
    [ProtoMember(11)] public List<int> AreaAwardFlags { get; set; } = [];
    [ProtoMember(12)] public List<int> ShopAwardFlag { get; set; } = [];
    [ProtoMember(13)] public int StageDropPilotItemNum { get; set; }
}

/// <summary>A collaboration event chapter: its difficulties, difficulty id to <c>ProtoVestaDiffDesc</c>.</summary>
[ProtoContract]
public sealed class ProtoVestaChapter : ProtoBase, IStoredRecord
{
    public static string TableName => "evachapter";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public Dictionary<int, ProtoVestaDiffDesc> StageInfo { get; set; } = [];
}

/// <summary>
/// A difficulty of a chapter: the current stage order, stars per stage, area star rewards taken, and battles today per stage.
/// </summary>
[ProtoContract]
public sealed class ProtoVestaDiffDesc : ProtoBase
{
    [ProtoMember(1)] public int DiffId { get; set; }
    [ProtoMember(2)] public int CurOrder { get; set; }
    [ProtoMember(3)] public Dictionary<int, int> StarInfo { get; set; } = [];
    [ProtoMember(4)] public List<int> RecieveAreaStarAward { get; set; } = [];
    [ProtoMember(5)] public Dictionary<int, int> DailyBattleTimes { get; set; } = [];
}

/// <summary>A collaboration pilot's affection and the affection rewards taken.</summary>
[ProtoContract]
public sealed class ProtoVestaGirl : ProtoBase, IStoredRecord
{
    public static string TableName => "evagirl";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int Likeability { get; set; }
    [ProtoMember(3)] public List<int> RecievedAwards { get; set; } = [];
}

/// <summary>
/// The collaboration tech room: level, experience, research slots (slot id to <c>ProtoVestaOrder</c>) and orders done per order
/// row id.
/// </summary>
[ProtoContract]
public sealed class ProtoVestaTechRoom : ProtoBase, IStoredRecord
{
    public static string TableName => "evatechroom";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int Level { get; set; }
    [ProtoMember(3)] public int Exp { get; set; }
    [ProtoMember(4)] public Dictionary<int, ProtoVestaOrder> ResearchInfo { get; set; } = [];
    [ProtoMember(5)] public Dictionary<int, int> OrderCount { get; set; } = [];
}

/// <summary>A research slot of the tech room. Both reductions are in milliseconds.</summary>
[ProtoContract]
public sealed class ProtoVestaOrder : ProtoBase
{
    [ProtoMember(1)] public int ID { get; set; }
    [ProtoMember(2)] public bool IsUnlock { get; set; }
    [ProtoMember(3)] public int OrderID { get; set; }
    [ProtoMember(4)] public int ReduceTimeLength { get; set; }
    [ProtoMember(5)] public long StartTimestamp { get; set; }
    [ProtoMember(6)] public int TechEffectReduceTimeLength { get; set; }
}

/// <summary>Area repair progress: area id to progress.</summary>
[ProtoContract]
public sealed class ProtoVestaAreaRepairInfo : ProtoBase
{
    [ProtoMember(1)] public Dictionary<int, int> AreaRepairInfo { get; set; } = [];
}
