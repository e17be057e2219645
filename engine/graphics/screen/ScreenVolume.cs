namespace Tideward.Engine.Graphics;

/// <summary>
/// A look for the whole screen, blended in by <see cref="Weight"/>. All live volumes work together on every camera that
/// shows effects; without one, effects cost nothing. Strengths run from 0 to 1.
/// </summary>
public sealed class ScreenVolume : Component
{
    /// <summary>The player's switch for all screen effects.</summary>
    public static bool Allowed { get; set; } = true;

    /// <summary>The player's switch for motion blur and zoom blur.</summary>
    public static bool MotionBlurAllowed { get; set; } = true;

    public static bool BloomAllowed { get; set; } = true;
    public static bool FringeAllowed { get; set; } = true;

    static ScreenVolume() => World.Resetting += () =>
    {
        Allowed = true;
        MotionBlurAllowed = true;
        BloomAllowed = true;
        FringeAllowed = true;
    };

    internal static List<ScreenVolume> Live { get; } = [];

    public float Weight { get; set; } = 1;
    public float Blur { get; set; }
    public float Grey { get; set; }
    public float Glitch { get; set; }

    /// <summary>The picture wavers, as over hot ground.</summary>
    public float Haze { get; set; }

    /// <summary>Light that spills from the bright parts of the picture.</summary>
    public float Bloom { get; set; }

    /// <summary>How much of the frames before stays in the picture.</summary>
    public float MotionBlur { get; set; }

    /// <summary>Streaks that run towards <see cref="Centre"/>.</summary>
    public float ZoomBlur { get; set; }

    /// <summary>Red and blue part from each other towards the edges, as in a cheap lens.</summary>
    public float Fringe { get; set; }

    /// <summary>In viewport units; it may lie off the screen.</summary>
    public Vector2 Centre { get; set; } = new(0.5f);

    /// <summary>Laid over the whole picture; its alpha is its strength.</summary>
    public Color Flash { get; set; }

    /// <summary>Laid over the edges of the picture; its alpha is its strength.</summary>
    public Color Rim { get; set; }

    protected override void OnEnable() => Live.Add(this);

    protected override void OnDisable() => Live.Remove(this);
}
