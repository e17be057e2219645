namespace Tideward.Harness.Balance.Worn;

/// <summary>What can be tried by wearing it.</summary>
internal abstract record Claim(string Name)
{
    /// <summary>In the order in which every process lists them.</summary>
    public static List<Claim> All() => [.. Outfit.All(), .. Pace.All()];

    /// <summary>What a fight doesn't bear out, a line each.</summary>
    public abstract IEnumerable<string> Refute(Battleground ground);
}
