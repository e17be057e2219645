namespace Tideward.Battles.Weapons;

/// <summary>Lets the bullet on its node start in a different place each time.</summary>
public sealed class RandomPositionOffset : Component
{
    /// <summary>X counts along its flight.</summary>
    public Vector3 min = new(-10, 0, 0), max = new(10, 0, 0);

    public void OffsetPosition(int direction) => Node.Position += new Vector3(
        Rng.Range(min.X, max.X) * direction, Rng.Range(min.Y, max.Y), Rng.Range(min.Z, max.Z));
}
