namespace Tideward.Media;

/// <summary>What clips and followers need to know of the battle. The battle keeps it up to date.</summary>
public static class ClipSurroundings
{
    static ClipSurroundings() => World.Resetting += () => InBattle = IsDarkMode = false;

    public static bool InBattle { get; set; }

    /// <summary>The field is dimmed for a skill, and shaking flashes are not shown.</summary>
    public static bool IsDarkMode { get; set; }
}

/// <summary>The unit that a clip belongs to.</summary>
public interface IClipUnit
{
    /// <summary>Seconds of the unit's own battle time in this frame; 0 while it is frozen.</summary>
    float ClipDeltaTime { get; }
}

/// <summary>The component above all clips of one unit: its equipment manager.</summary>
public interface IClipOwner
{
    Node Node { get; }
}
