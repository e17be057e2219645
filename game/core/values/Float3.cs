namespace Tideward.Core;

/// <summary>A three-component vector as tables and saves store it. It also equals a vector of the same components.</summary>
[Serializable]
public struct Float3(float x, float y, float z)
{
    public float x = x;
    public float y = y;
    public float z = z;

    public static implicit operator Vector3(Float3 stored) => new(stored.x, stored.y, stored.z);
    public static implicit operator Float3(Vector3 vector) => new(vector.X, vector.Y, vector.Z);

    public override readonly bool Equals(object? other) => other switch
    {
        Float3 stored => (Vector3)this == stored,
        Vector3 vector => (Vector3)this == vector,
        _ => false,
    };

    public override readonly int GetHashCode() => HashCode.Combine(x, y, z);
}
