using System.Text.RegularExpressions;

namespace Tideward.Data;

/// <summary>
/// What may be said in the chat. The client shows a line in the form in which it passes here, and the server accepts no other.
/// </summary>
public static partial class ChatFilter
{
    public const int LongestLine = 20;

    private const char Mask = '*';
    private static readonly string[] Addresses = ["www.", ".com", ".cn"];

    /// <summary>The line without what does not belong into it; empty when nothing is left.</summary>
    public static string Clean(string text)
    {
        // First of all, since an address may show only without the signs between its parts.
        text = Nicknames.WithoutPictographs(Unwanted().Replace(text.Length > LongestLine ? text[..LongestLine] : text, ""));
        foreach (var word in DatasManager.Gets<BanWordData>())
        {
            if (Holds(text, word.Filter))
                text = string.Concat(text.Select(sign => word.Filter.Contains(sign) ? Mask : sign));
        }

        return Array.Exists(Addresses, text.Contains) ? new(Mask, text.Length) : text;
    }

    /// <summary>Whether the text contains the word's characters in this order, whatever lies between them.</summary>
    private static bool Holds(string text, string word)
    {
        var from = 0;
        foreach (var sign in word)
        {
            from = text.IndexOf(sign, from);
            if (from < 0)
                return false;
        }

        return word.Length > 0;
    }

    /// <summary>The signs of which mark-up and addresses are made.</summary>
    [GeneratedRegex(@"[{}/^ \-_×―()$%~!@#…&￥—+=<>《》！?？:：•`·""‘’“”]")]
    private static partial Regex Unwanted();
}
