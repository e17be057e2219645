/*
 * Judges a line end from the code points on both sides of it, testing the bans first, so that they
 * win even beside wide characters.
 */
using System.Buffers;

namespace Tideward.Engine.UI;

/// <summary>Where a line may end: between words, and between Chinese characters unless punctuation would be stranded.</summary>
internal static class LineBreaks
{
    private const int FirstWide = 0x2E80;

    private static readonly SearchValues<char> NeverFirst =
        SearchValues.Create("，。、；：！？）」』】》〉〕．·・…—～％”’,.;:!?)]}%");
    private static readonly SearchValues<char> NeverLast = SearchValues.Create("（「『【《〈〔“‘([{");

    public static bool IsWide(int codePoint) => codePoint >= FirstWide;

    public static bool IsBlank(int codePoint) => codePoint is ' ' or '\t' or '\n' or '\u3000';

    public static bool Allowed(int before, int after)
    {
        // A blank stays on the line it ends: "a b" may break before the b only.
        if (IsBlank(after) || Holds(NeverFirst, after) || Holds(NeverLast, before))
            return false;
        return IsBlank(before) || IsWide(before) || IsWide(after) || before is '…' or '—';
    }

    /// <summary>
    /// A code point above 0xFFFF would wrap in the cast and could match a wrong character.
    /// </summary>
    private static bool Holds(SearchValues<char> set, int codePoint) =>
        codePoint <= char.MaxValue && set.Contains((char)codePoint);
}
