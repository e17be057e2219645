namespace Tideward.Core;

/// <summary>A four-component vector as tables and saves store it.</summary>
[Serializable]
public record struct Float4(float x, float y, float z, float w)
{
    public float x = x;
    public float y = y;
    public float z = z;
    public float w = w;

    public static implicit operator Vector4(Float4 stored) => new(stored.x, stored.y, stored.z, stored.w);
    public static implicit operator Float4(Vector4 vector) => new(vector.X, vector.Y, vector.Z, vector.W);
}
