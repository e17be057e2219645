namespace Tideward.Harness.Balance.Fights;

/// <summary>
/// One thing that the game tells the player, by a word or by a sign, held against what really happens. Each is a class of its own,
/// which is found by itself.
/// </summary>
internal abstract class Promise
{
    /// <summary>What is promised, as the report says it.</summary>
    public abstract string Words { get; }

    /// <summary>The share of all times in which it has to come true; 1 for what must never be broken.</summary>
    public virtual float Least => 1;

    /// <summary>Fewer cases than these tell nothing.</summary>
    public virtual int Enough => 1;

    /// <summary>By whom or what it is about, if it has to be kept for each of them.</summary>
    public Dictionary<string, Tally> Tallies { get; } = [];

    /// <summary>Where a broken promise is to be looked for: the fight, and the second.</summary>
    protected abstract string Place { get; }

    /// <summary>What stands beside its words in the report, for each that breaks it.</summary>
    public IEnumerable<string> Faults =>
        from tally in Tallies
        where tally.Value.All >= Enough && tally.Value.Share < Least
        orderby tally.Value.Share
        select $"{tally.Value.Kept} of {tally.Value.All} {tally.Key}; not {string.Join(", ", tally.Value.Broken)}";

    /// <summary>Counts what another process has seen, too.</summary>
    public void Add(Dictionary<string, Tally> seen)
    {
        foreach (var (about, tally) in seen)
        {
            if (!Tallies.TryAdd(about, tally))
                Tallies[about].Add(tally);
        }
    }

    protected void Note(bool isKept, string about, string detail)
    {
        if (!Tallies.TryGetValue(about, out var tally))
            Tallies[about] = tally = new();
        tally.Note(isKept, isKept ? "" : $"{Place} ({detail})");
    }
}
