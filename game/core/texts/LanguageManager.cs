namespace Tideward.Core;

/// <summary>Knows the languages of the game.</summary>
public sealed class LanguageManager
{
    /// <summary>A member's name is the prefix of that language's resources.</summary>
    public enum LanguageType { SC, TC, KOR, ENG, JAP, UNKNOWN }
}
