namespace Tideward.Map;

/// <summary>A picture that only stands on a map to be looked at.</summary>
public sealed class MapLandmark
{
    public Sprite? sprite;

    /// <summary>A place of the plan, or a point of it as "column:row".</summary>
    public string at = "";
    public float scale = 0.7f;
}
