namespace Tideward.Data;

/// <summary>A box as a row stores it.</summary>
public sealed class BoundsData
{
    public Float3 center;
    public Float3 size;

    public Bounds GetBounds() => new(center, size);
}
