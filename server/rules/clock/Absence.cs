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

    /// <summary>Where something that takes hours was under way.</summary>
    [ProtoMember(8)] public List<TakenPlace> Places { get; set; } = [];

    /// <summary>What the time that passed has done to her records.</summary>
    [ProtoMember(6)] public List<Change> Changes { get; set; } = [];

    /// <summary>What the server had counted for her until then; null if the leap has changed nothing of it.</summary>
    public Ledger? LedgerBefore => Decode(LedgerChange?.Before);

    public bool HasEndedSeason => LedgerBefore is { } before && Decode(LedgerChange?.After) is { } after
        && before.Seasons.Any(season => season.Value > 0 && after.Seasons.GetValueOrDefault(season.Key) != season.Value);

    private Change? LedgerChange => Changes.Find(change => change.Kind == nameof(Ledger));

    private static Ledger? Decode(byte[]? ledger) => ledger is null ? null : ProtoUtils.Decode<Ledger>(ledger);
}
