using ProtoBuf;

namespace Tideward.Server;

/// <summary>
/// A wrong clock has brought her a new day before its time. What she used up of it stays used up today, and what she had used up
/// of today before is used up on her next new day instead. So she has each day once, however often the clock is turned.
/// </summary>
[ProtoContract]
internal sealed class Advance : IStoredRecord
{
    public static string TableName => "advance";

    [ProtoMember(1)] public string Id { get; set; } = "";

    /// <summary>Her records as they were, and as the new day has made them.</summary>
    [ProtoMember(2)] public List<Change> Changes { get; set; } = [];

    /// <summary>After that many <see cref="Ledger.DaysPlayed"/> nothing can begin anew that has not yet.</summary>
    [ProtoMember(3)] public int LastDay { get; set; }

    /// <summary>Her own day ended before the clock was right again. Known only during the request that notices it.</summary>
    public bool IsOver { get; set; }
}
