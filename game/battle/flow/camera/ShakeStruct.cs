namespace Tideward.Battles.Flow;

/// <summary>How a shake swings: along an axis, in a new direction for each swing, or anywhere in every frame.</summary>
public enum ShakeType
{
    None,
    x,
    y,
    z,
    randomAngle,
    random,
}

/// <summary>A shake of the camera. A strength of 1 moves the picture by about a hundredth of its height.</summary>
public record struct ShakeStruct
{
    public ShakeType type;
    public float strength;
    public float duration;

    /// <summary>Seconds of one swing.</summary>
    public float interval;

    /// <summary>The share of the strength that is left at the end.</summary>
    public float damping;

    public bool blur;

    /// <summary>Whether only the pilot under control may cause it.</summary>
    public bool onlyOnControl;

    public float randomStrength;
}
