namespace Tideward.Battles.Weapons;

/// <summary>
/// A missile that is only seen: it drifts off at random, and then makes for the first unit that its trigger meets.
/// </summary>
public sealed class MissileFollow : Component
{
    private const int FastestDrift = 12;
    private const float LeastDrift = 0.5f, LongestDrift = 1;

    /// <summary>The speeds were written for this many frames a second.</summary>
    private const float FrameRate = 60;

    /// <summary>Units a frame, while it has no target.</summary>
    private const float BlindSpeed = 0.3f;

    /// <summary>Units a frame.</summary>
    public float MissileSpeed = 0.6f;

    [Part] private MissileTriger Trigger = null!;

    /// <summary>Its picture, which points where it flies.</summary>
    [Part(Optional = true)] private Node? body = null;

    private Vector3 drift, home;

    public bool IsFollow { get; private set; }

    public void ChangeIsFollow() => IsFollow = true;

    protected override void OnCreate() => home = Node.LocalPosition;

    protected override void OnEnable()
    {
        IsFollow = false;
        Node.LocalPosition = home;
        drift = new Vector3(Speed(), Speed(), Speed());
        Run(Drift());
    }

    protected override void OnStep()
    {
        var from = Node.Position;
        Fly();
        var way = Node.Position - from;
        if (way != Vector3.Zero)
            body?.Angles = new Vector3(0, 0, MathF.Atan2(way.Y, way.X) * Maths.ToDegrees);
    }

    private void Fly()
    {
        var frames = FrameRate * Clock.Delta;
        if (!IsFollow)
        {
            Node.Position += drift * Clock.Delta;
        }
        else if (Trigger.MissileTarget.IsAlive())
        {
            Node.LookAt(Trigger.MissileTarget.Position);
            Node.Position += Node.Forward * MissileSpeed * frames;
        }
        else
        {
            Node.Position += Vector3.UnitX * BlindSpeed * frames;
        }
    }

    private static float Speed() => Whim.Range(-FastestDrift, FastestDrift + 1);

    private IEnumerator<Wait> Drift()
    {
        yield return Wait.Seconds(Whim.Range(LeastDrift, LongestDrift));
        ChangeIsFollow();
    }
}

/// <summary>Notes the last enemy that has come into the shape beside it.</summary>
public sealed class MissileTriger : Component
{
    /// <summary>The enemies of whoever the missile belongs to, unless told otherwise.</summary>
    public LayerMask? mask;

    [Part(".")] private BoxShape reach = null!;

    public Node? MissileTarget { get; private set; }

    protected override void OnEnable()
    {
        MissileTarget = null;
        reach.Entered += Note;
    }

    protected override void OnDisable() => reach.Entered -= Note;

    private void Note(HitShape other)
    {
        if ((mask ?? LaserRayCollider.FoesOfOwner(Node)).Has(other.Node.Layer))
            MissileTarget = other.Node;
    }
}
