using ProtoBuf;

namespace Tideward.Server;

/// <summary>A leap of the clock by more than a day, whether she was away or the clock was wrong.</summary>
[ProtoContract]
internal sealed class Absence : IStoredRecord
{
    public static string TableName => "absence";

    /// <summary>Her last request before it.</summary>
    [ProtoMember(1)] public long Id { get; set; }

    /// <summary>Her first request after it.</summary>
    [ProtoMember(5)] public long Return { get; set; }

    /// <summary>Negative when the clock went back.</summary>
    public long Leap => Return - Id;

    /// <summary>All moments that were written down in her records.</summary>
    [ProtoMember(2)] public HashSet<long> Moments { get; set; } = [];

    /// <summary>The month's sheet: year, month, signatures and last day.</summary>
    [ProtoMember(3)] public int[] Sheet { get; set; } = [];

    /// <summary>When she last took the month ticket's present.</summary>
    [ProtoMember(7)] public long Present { get; set; }

    /// <summary>What the time that passed has done to her records.</summary>
    [ProtoMember(6)] public List<Change> Changes { get; set; } = [];
}

/// <summary>One record before and after; null where there was none.</summary>
[ProtoContract]
internal sealed class Change
{
    [ProtoMember(1)] public string Kind { get; set; } = "";
    [ProtoMember(2)] public string Id { get; set; } = "";
    [ProtoMember(3)] public byte[]? Before { get; set; }
    [ProtoMember(4)] public byte[]? After { get; set; }
}
