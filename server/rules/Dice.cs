namespace Tideward.Server;

/// <summary>Chance that can be repeated, and weighted draws.</summary>
internal static class Dice
{
    /// <summary>
    /// The luck of a day, a neighbour or a floor, which is the same whenever somebody looks. From neighbouring seeds
    /// <see cref="Random"/> draws numbers that lie a fixed step apart, so their bits are mixed first.
    /// </summary>
    public static Random Of(params ReadOnlySpan<int> what)
    {
        var seed = 0u;
        foreach (var each in what)
        {
            seed = (seed ^ (uint)each) + 0x9E3779B9;
            seed = (seed ^ (seed >> 16)) * 0x85EBCA6B;
            seed = (seed ^ (seed >> 13)) * 0xC2B2AE35;
            seed ^= seed >> 16;
        }

        return new((int)seed);
    }

    /// <summary>The default when nothing has any weight.</summary>
    public static T? Draw<T>(this Random dice, IEnumerable<T> entries, Func<T, double> weight)
    {
        var all = entries.ToList();
        var left = dice.NextDouble() * all.Sum(weight);
        return all.Find(entry => (left -= weight(entry)) < 0);
    }
}
