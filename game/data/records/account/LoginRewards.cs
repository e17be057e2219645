using ProtoBuf;

namespace Tideward.Data;

/// <summary>One day of the seven-day login reward and its state.</summary>
[ProtoContract]
public sealed class ProtoSevenLogin : ProtoBase, IStoredRecord
{
    public static string TableName => "sevenLogin";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public RewardGetState SevenSigninStatus { get; set; }
}

/// <summary>A series-login event: the current day, when the last reward was taken, and when the event ends.</summary>
[ProtoContract]
public sealed class ProtoSeriesLogin : ProtoBase, IStoredRecord
{
    public static string TableName => "serieslogin";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int CurDay { get; set; }
    [ProtoMember(3)] public long LastRecievedTS { get; set; }
    [ProtoMember(4)] public long EndActivityTS { get; set; }
}

/// <summary>
/// An accumulated-login event: login days within the event, the state of each day's award, when the last award was taken, and
/// whether its opening animation was played.
/// </summary>
[ProtoContract]
public sealed class ProtoAccumulateLogin : ProtoBase, IStoredRecord
{
    public static string TableName => "accumulateLogin";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int LoginDaysInActivity { get; set; }
    [ProtoMember(3)] public Dictionary<int, RewardGetState> AwardSequence { get; set; } = [];
    [ProtoMember(4)] public long LastGetAwardTime { get; set; }
    [ProtoMember(5)] public bool IsPlayedAnimation { get; set; }
}

/// <summary>
/// The monthly sign-in: signs this month (<c>Count</c>), the day of the last sign (<c>SignDay</c>), and the month and year it
/// belongs to.
/// </summary>
[ProtoContract]
public sealed class ProtoSignInMonth : ProtoBase, IStoredRecord
{
    public static string TableName => "signinmonth";

    [ProtoMember(1)] public int ID { get; set; }
    [ProtoMember(2)] public int Count { get; set; }
    [ProtoMember(3)] public int SignDay { get; set; }
    [ProtoMember(4)] public int Month { get; set; }
    [ProtoMember(5)] public int Year { get; set; }
}
