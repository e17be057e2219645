namespace Tideward.Media;

/// <summary>A free body: it keeps going in the direction in which it was pushed.</summary>
public sealed class LooseBody : Component
{
    /// <summary>How fast it loses its speed, per second.</summary>
    public float drag;

    public Vector3 Velocity { get; private set; }

    /// <summary>A push, as a change of speed.</summary>
    public void Push(Vector3 by) => Velocity += by;

    protected override void OnStep()
    {
        Velocity /= 1 + drag * Clock.Delta;
        Node.Position += Velocity * Clock.Delta;
    }

    protected override void OnDisable() => Velocity = Vector3.Zero;
}

/// <summary>Pushes the body beside it once, each time that <see cref="Switch"/> is set.</summary>
public sealed class MoveDamping : Component
{
    public Vector3 Distance;
    public bool Switch;

    [Part(".")] private LooseBody body = null!;

    protected override void OnStep()
    {
        if (Switch)
            body.Push(Distance);
        Switch = false;
    }
}
