using ProtoBuf;

namespace Tideward.Data;

/// <summary>The answer to a ping: the server's clock, and when to ask again.</summary>
[ProtoContract]
public sealed class ProtoPang : ProtoBase
{
    [ProtoMember(1)] public long ServerTime { get; set; }
    [ProtoMember(2)] public long DelaySeconds { get; set; }

    /// <summary>Whole hours to add to UTC for the server's wall clock.</summary>
    [ProtoMember(3)] public int Timezone { get; set; }

    [ProtoMember(200)] public int NoticeVer { get; set; }
}

/// <summary>Daily flags; <c>FreeTenRecruitTimes</c> is the number of free ten-pilot recruits taken today.</summary>
[ProtoContract]
public sealed class ProtoDailyFlag : ProtoBase, IStoredRecord
{
    public static string TableName => "dailyflag";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int FreeTenRecruitTimes { get; set; }
}

/// <summary>Today's totals of account experience and coins earned in battles, and the time of the last battle start.</summary>
[ProtoContract]
public sealed class ProtoTodayTotalInfo : ProtoBase, IStoredRecord
{
    public static string TableName => "todaytotal";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int TodayTotalExp { get; set; }
    [ProtoMember(3)] public int TodayTotalCoin { get; set; }
    [ProtoMember(4)] public long PreStartBattleTime { get; set; }
}
