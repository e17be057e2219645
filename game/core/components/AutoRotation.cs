namespace Tideward.Core;

/// <summary>Spins its node.</summary>
public sealed class AutoRotation : Component
{
    /// <summary>Whether it goes on while game time is paused.</summary>
    public bool unScale;

    /// <summary>The axis is the node's own rather than the world's.</summary>
    public bool local;

    /// <summary>Degrees a second.</summary>
    public float speed;

    public Vector3 axis = Vector3.UnitZ;

    protected override void OnStep()
    {
        var turn = Maths.AngleAxis(speed * (unScale ? Clock.RealDelta : Clock.Delta), axis);
        Node.Rotation = Quaternion.Normalize(local ? Node.Rotation * turn : turn * Node.Rotation);
    }
}
