namespace Tideward.Core;

/// <summary>A two-component vector as tables and saves store it.</summary>
[Serializable]
public record struct Float2(float x, float y)
{
    public float x = x;
    public float y = y;

    public static implicit operator Vector2(Float2 stored) => new(stored.x, stored.y);
    public static implicit operator Float2(Vector2 vector) => new(vector.X, vector.Y);
}
