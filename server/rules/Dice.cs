namespace Tideward.Server;

/// <summary>Weighted draws.</summary>
internal static class Dice
{
    /// <summary>The default when nothing has any weight.</summary>
    public static T? Draw<T>(this Random dice, IEnumerable<T> entries, Func<T, double> weight)
    {
        var all = entries.ToList();
        var left = dice.NextDouble() * all.Sum(weight);
        return all.Find(entry => (left -= weight(entry)) < 0);
    }
}
