using System.Globalization;

namespace Tideward.Data;

/// <summary>What a player may call herself. The name panel warns by these rules and the server enforces them.</summary>
public static class Nicknames
{
    /// <summary>In UTF-16 units.</summary>
    public const int LongestName = 10;

    private const string ForbiddenSigns = " {}/^-_*×―()$%~!@#…&￥—+=<>《》！?？:：•`·、。，；,.;\"‘’“”";

    /// <summary>What a field accepts of what is typed or pasted.</summary>
    public static string WithoutPictographs(string typed) => string.Concat(typed.Where(sign => !IsPictograph(sign)));

    public static bool IsForbidden(char sign) =>
        ForbiddenSigns.Contains(sign) || char.IsControl(sign) || char.IsSurrogate(sign) || IsInvisible(sign);

    /// <summary>Emoji and dingbats, and the invisible signs that join or colour them.</summary>
    private static bool IsPictograph(char sign) => char.IsSurrogate(sign)
        || sign is (>= '\u2702' and <= '\u27B0') or (>= '\uFE00' and <= '\uFE0F') or '\u200D' or '\u20E3';

    /// <summary>Spaces of every width, marks that steer the text, and the letters that some scripts keep blank.</summary>
    private static bool IsInvisible(char sign) =>
        char.IsWhiteSpace(sign)
        || char.GetUnicodeCategory(sign) == UnicodeCategory.Format
        || sign is '\u115F' or '\u1160' or '\u2800' or '\u3164' or '\uFFA0' or (>= '\uFE00' and <= '\uFE0F');
}
