using System.Text.RegularExpressions;

namespace Tideward.Features.Voyages;

/// <summary>The small print of the board: when something was posted, and who says what in a conversation.</summary>
public static partial class PostTexts
{
    private const int JustNowText = 10011090, YesterdayText = 10011091;

    /// <summary>The sea left thirty-eight years ago, and the harbour counts in a calendar of its own.</summary>
    private const int YearsAhead = 41;

    public static string PostedAt(long time, int hoursLater = 0)
    {
        var posted = DataTools.FromUnixTimestamp(time).AddHours(hoursLater);
        return (DataCenter.Data.ServerTime - posted).TotalSeconds switch
        {
            < 1000 => DataTools.GetLanguageString(JustNowText),
            > 43200 and < 86400 => posted.ToString("HH:mm:ss"),
            > 86400 and < 172800 => DataTools.GetLanguageString(YesterdayText),
            _ => DateOf(posted),
        };
    }

    public static string DateOf(DateTime time) => time.AddYears(YearsAhead).ToString("yyyy-MM-dd")[2..];

    /// <summary>What the player and the poster say, in order. The player is the visitor there.</summary>
    public static IEnumerable<(bool IsHers, string Words)> Conversation(string text) =>
        Said().Matches(text).Select(said => (said.Groups[1].Value == "visitor", said.Groups[2].Value.Replace(@"\r\n", "\n")));

    [GeneratedRegex("<(visitor|home)>(.*?)</\\1>")]
    private static partial Regex Said();
}
