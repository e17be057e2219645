namespace Tideward.Harness.Balance.Fights;

/// <summary>
/// One thing that the game tells the player, by a word or by a sign, held against what really happens. Each is a class of its own,
/// which is found by itself.
/// </summary>
internal abstract class Promise
{
    /// <summary>In standard deviations. With one alone, some of the many that are judged always miss by luck.</summary>
    private const float Certainty = 2;

    /// <summary>What is promised, as the report says it.</summary>
    public abstract string Words { get; }

    /// <summary>The mean that its cases have to be worth; 1 for what must never be broken.</summary>
    public virtual float Least => 1;

    /// <summary>Fewer cases than these tell nothing.</summary>
    public virtual int Enough => 1;

    /// <summary>By whom or what it is about, if it has to be kept for each of them.</summary>
    public Dictionary<string, Tally> Tallies { get; } = [];

    /// <summary>What stands below its words in the report, for each that breaks it.</summary>
    public virtual IEnumerable<string> Faults =>
        from tally in Tallies
        where tally.Value.Cases >= Enough && tally.Value.Mean + Luck(tally.Value) < Least
        orderby tally.Value.Mean
        select $"{tally.Value.Mean:0.#%} of {tally.Value.Cases}: {string.Join("; ", tally.Value.Broken.Prepend(tally.Key))}";

    /// <summary>Where a broken promise is to be looked for: the fight, and the second.</summary>
    protected abstract string Place { get; }

    /// <summary>Counts what another process has seen, too.</summary>
    public void Add(Dictionary<string, Tally> seen)
    {
        foreach (var (about, tally) in seen)
            TallyOf(about).Add(tally);
    }

    /// <param name="detail">Of a broken one.</param>
    protected void Note(bool isKept, string about, string detail) => Note(isKept ? 1 : 0, about, isKept ? null : detail);

    protected void Note(float worth, string about, string? detail = null) => TallyOf(about).Add(
        new() { Worth = worth, Cases = 1, Broken = detail is null ? [] : [$"{Place} ({detail})"] });

    /// <summary>By so much the mean may be off by chance. What must never be broken has none.</summary>
    private float Luck(Tally tally) =>
        Least < 1 ? Certainty * MathF.Sqrt(MathF.Max(0, tally.Mean * (1 - tally.Mean)) / tally.Cases) : 0;

    private Tally TallyOf(string about) => Tallies.TryGetValue(about, out var tally) ? tally : Tallies[about] = new();
}
