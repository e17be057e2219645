using System.Globalization;
using System.Text.RegularExpressions;

namespace Tideward.Harness.Tours;

/// <summary>The numbers that she has read of late, but for those that only say what she owns.</summary>
internal sealed partial class ShownNumbers
{
    private const float Remembered = 10;

    private readonly Queue<(float Time, long Most)> read = [];

    /// <summary>The highest of them.</summary>
    public long Most => read.Select(sight => sight.Most).DefaultIfEmpty().Max();

    public void Read(float time)
    {
        var owned = DataCenter.Data.Items.Values.Select(item => (long)item.Num).ToHashSet();
        read.Enqueue((time, ScreenQuery.Texts().SelectMany(NumbersIn).Where(number => !owned.Contains(number)).DefaultIfEmpty().Max()));
        while (read.Peek().Time < time - Remembered)
            read.Dequeue();
    }

    private static IEnumerable<long> NumbersIn(string text) => Number().Matches(text).Select(match =>
        long.TryParse(match.Value, NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out var number) ? number : 0);

    [GeneratedRegex("[0-9][0-9,]*")]
    private static partial Regex Number();
}
