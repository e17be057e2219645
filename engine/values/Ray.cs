namespace Tideward.Engine.Values;

/// <summary>A half line; its direction has length 1.</summary>
public readonly struct Ray(Vector3 origin, Vector3 direction)
{
    public Vector3 Origin { get; } = origin;
    public Vector3 Direction { get; } = direction.Normalized();

    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>Where the ray meets the horizontal plane at that height.</summary>
    public bool MeetsLevel(float height, out Vector3 point)
    {
        var distance = Direction.Y == 0 ? -1 : (height - Origin.Y) / Direction.Y;
        point = At(MathF.Max(distance, 0));
        return distance >= 0;
    }
}
