using System.Globalization;
using System.Text.RegularExpressions;

namespace Tideward.Harness.Tours;

/// <summary>The numbers that she has read of late.</summary>
internal sealed partial class ShownNumbers
{
    private const float Remembered = 10;

    private readonly Queue<(float Time, HashSet<long> Numbers, long Most)> read = [];

    /// <summary>The highest of them, but for those that only say what she owns.</summary>
    public long Most => read.Select(sight => sight.Most).DefaultIfEmpty().Max();

    /// <summary>Whether a price of so much can have been among them. It may be just what she owns.</summary>
    public bool Allow(long price) => price <= Most || read.Any(sight => sight.Numbers.Contains(price));

    public void Read(float time)
    {
        var owned = DataCenter.Data.Items.Values.Select(item => (long)item.Num).ToHashSet();
        var numbers = ScreenQuery.Texts().SelectMany(NumbersIn).ToHashSet();
        read.Enqueue((time, numbers, numbers.Except(owned).DefaultIfEmpty().Max()));
        while (read.Peek().Time < time - Remembered)
            read.Dequeue();
    }

    private static IEnumerable<long> NumbersIn(string text) => Number().Matches(text).Select(match =>
        long.TryParse(match.Value, NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out var number) ? number : 0);

    [GeneratedRegex("[0-9][0-9,]*")]
    private static partial Regex Number();
}
