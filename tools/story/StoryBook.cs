namespace Tideward.Tools;

/// <summary>
/// Everything that a script may name: speakers, backgrounds, sounds and figures, from the writers' lists and the art.
/// </summary>
public sealed class StoryBook
{
    /// <summary>The rows of people who can speak, by the writers' key.</summary>
    public Dictionary<string, DialogRoleInfoData> Roles { get; } = [];

    /// <summary>Those of them who can be the player's pilots.</summary>
    public HashSet<string> Crew { get; } = [];

    /// <summary>Those of them who are never on the stage.</summary>
    public Dictionary<string, DialogSpecial.Look> Voices { get; } = [];

    public Dictionary<string, int> Backgrounds { get; } = [];

    /// <summary>Music by its cue, and effects by the writers' key.</summary>
    public Dictionary<string, int> Sounds { get; } = [];

    public HashSet<string> Figures { get; } = [];
}
