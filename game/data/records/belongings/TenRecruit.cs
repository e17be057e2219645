using ProtoBuf;

namespace Tideward.Data;

/// <summary>
/// The ten-pilot recruit counters of one recruit pool: draws done (<c>Num</c>) and in total, SSR results, and SSR results of
/// the featured pilot.
/// </summary>
[ProtoContract]
public sealed class ProtoTenRecruit : ProtoBase, IStoredRecord
{
    public static string TableName => "tenRecruit";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int Num { get; set; }
    [ProtoMember(3)] public int TotalNum { get; set; }
    [ProtoMember(4)] public int SSRN { get; set; }
    [ProtoMember(5)] public int SSRUPN { get; set; }
}

/// <summary>The recruiting offers in force.</summary>
[ProtoContract]
public sealed class ProtoEffectiveTenRecruitTime : ProtoBase
{
    [ProtoMember(1)] public List<ProtoTenRecruitConfig> EffectiveCfgs { get; set; } = [];
}

/// <summary>A ten-pilot recruit or a limited development on offer. It shows between the two And times, both included.</summary>
[ProtoContract]
public sealed class ProtoTenRecruitConfig : ProtoBase
{
    [ProtoMember(1)] public int ID { get; set; }
    [ProtoMember(2)] public string Name { get; set; } = "";
    [ProtoMember(3)] public string IosOpenTime { get; set; } = "";
    [ProtoMember(4)] public string IosCloseTime { get; set; } = "";
    [ProtoMember(5)] public string AndOpenTime { get; set; } = "";
    [ProtoMember(6)] public string AndCloseTime { get; set; } = "";
    [ProtoMember(7)] public string ResourceName { get; set; } = "";
    [ProtoMember(8)] public int ListOrder { get; set; }
    [ProtoMember(9)] public RecruitActivityType RecruitActivityType { get; set; }
    [ProtoMember(10)] public int LibraryID { get; set; }
}

/// <summary>The kinds of recruiting offer.</summary>
public enum RecruitActivityType
{
    None = 0,
    TenRecruit = 1,
    LimitedDevelopment = 2,
    TenRecruitWithoutPity = 3,
    FreeTenRecruit = 4,
}

/// <summary>
/// Pity counters of a featured recruit: the last turn with the featured pilot, the current offer, the turn by which the
/// featured pilot is due, whether it is due now, and the SSR count.
/// </summary>
[ProtoContract]
public sealed class ProtoTenRecruitHelper : ProtoBase, IStoredRecord
{
    public static string TableName => "tenrecruithelper";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int LastUpTurn { get; set; }
    [ProtoMember(3)] public int CurTenID { get; set; }
    [ProtoMember(4)] public int CurMustUPTurn { get; set; }
    [ProtoMember(5)] public bool CurUPFlag { get; set; }
    [ProtoMember(6)] public int CurSSRNum { get; set; }
}

/// <summary>Counters of a limited recruit: SSR count and draws done.</summary>
[ProtoContract]
public sealed class ProtoTenRecruitLimit : ProtoBase, IStoredRecord
{
    public static string TableName => "tenrecruitlimit";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int CurSSRNum { get; set; }
    [ProtoMember(3)] public int CurTenRecruitTimes { get; set; }
}
