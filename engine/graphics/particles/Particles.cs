using Tideward.Engine.Physics;

namespace Tideward.Engine.Graphics;

/// <summary>
/// Throws out sprites that fly, turn, change and die, in game time. Directions are those of the node's x-y plane,
/// so an effect turns and mirrors with its node.
/// </summary>
public sealed class Particles : Drawer
{
    private const int UsualLimit = 64;
    private const float SimulationStep = 1 / 30f;

    // A particle is left this far off what it hit, so that its next flight does not begin inside.
    private const float Clearance = 0.01f;

    // Effects have a source of chance of their own, so that switching one off never changes how a battle goes.
    private static Random random = new(0);

    private Particle[] live = new Particle[UsualLimit];
    private float time;
    private float owed;
    private bool burstDue;

    static Particles() => World.Resetting += () => random = new(0);

    /// <summary>Each particle shows these one after the other over its life.</summary>
    public FrameList Frames { get; set; }

    public bool PlayOnEnable { get; set; } = true;
    public float Delay { get; set; }

    /// <summary>How long one round of emitting lasts.</summary>
    public float Duration { get; set; } = 1;

    public bool Loop { get; set; }

    /// <summary>Starts as if it had already played one round.</summary>
    public bool Prewarm { get; set; }

    /// <summary>How many come at the start of each round.</summary>
    public int Burst { get; set; }

    /// <summary>How many come each second of a round.</summary>
    public Spread Rate { get; set; }

    public int Limit
    {
        get => live.Length;
        set
        {
            Array.Resize(ref live, value);
            Count = Math.Min(Count, value);
        }
    }

    /// <summary>The size of the box around the node in which they appear.</summary>
    public Vector3 Box { get; set; }

    /// <summary>Whether they stay behind in the world when the node moves on.</summary>
    public bool WorldSpace { get; set; }

    public Spread Life { get; set; } = 1;
    public Spread Speed { get; set; }

    /// <summary>Degrees from +x towards +y.</summary>
    public Spread Direction { get; set; } = new(0, 360);

    /// <summary>Speed along x on top of <see cref="Speed"/>.</summary>
    public Spread Drift { get; set; }

    public float Gravity { get; set; }

    /// <summary>How fast they lose their speed, per second.</summary>
    public float Drag { get; set; }

    /// <summary>The layers whose hit shapes they bounce off. If there are any, each particle costs a ray in every step.</summary>
    public LayerMask CollisionMask { get; set; }

    /// <summary>The share of its speed that one keeps in a bounce.</summary>
    public float Bounce { get; set; } = 0.4f;

    /// <summary>Times the sprite's own size.</summary>
    public Spread Size { get; set; } = 1;

    /// <summary>The size at death as a share of the size at birth.</summary>
    public float Growth { get; set; } = 1;

    public Spread Angle { get; set; }

    /// <summary>Degrees a second.</summary>
    public Spread Spin { get; set; }

    /// <summary>Turns each one's +x along its flight, as sparks want it.</summary>
    public bool FacesFlight { get; set; }

    public Color Color { get; set; } = Color.White;

    /// <summary>Multiplies <see cref="Color"/>, from birth to death.</summary>
    public Gradient? ColorOverLife { get; set; }

    /// <summary>The last share of its life over which a particle fades away.</summary>
    public float Fade { get; set; }

    public float TimeScale { get; set; } = 1;

    /// <summary>When off, the round goes on but brings no new particles.</summary>
    public bool Emitting { get; set; } = true;

    public bool Paused { get; set; }

    /// <summary>Whether a round is under way. Particles may outlive it: see <see cref="IsDone"/>.</summary>
    public bool IsPlaying { get; private set; }

    public int Count { get; private set; }
    public bool IsDone => !IsPlaying && Count == 0;

    /// <summary>Seconds from the start until the last particle of one round has died.</summary>
    public float Length => Delay + (Rate.Max > 0 ? Duration : 0) + Life.Max;

    /// <summary>Starts a round from its beginning. Particles that still live go on.</summary>
    public void Play()
    {
        IsPlaying = true;
        Paused = false;
        burstDue = true;
        time = -Delay;
        owed = 0;
        if (Prewarm)
            Simulate(Delay + Duration);
    }

    /// <summary>Ends the round and lets the live particles finish.</summary>
    public void Stop() => IsPlaying = false;

    public void Clear() => Count = 0;

    /// <summary>Runs ahead by some seconds at once.</summary>
    public void Simulate(float seconds)
    {
        for (; seconds > 0; seconds -= SimulationStep)
            Advance(MathF.Min(seconds, SimulationStep));
    }

    /// <summary>Throws out some particles now, whether it plays or not.</summary>
    public void Emit(int count)
    {
        for (; count > 0 && Count < Limit; count--)
            live[Count++] = Born();
    }

    protected internal override void Draw(Batcher batcher)
    {
        if (Count == 0 || Frames.Count == 0)
            return;

        var world = Node.WorldMatrix;
        var right = world.X.AsVector3();
        var up = world.Y.AsVector3();
        if (WorldSpace && FacesFlight)
        {
            right = Vector3.UnitX * right.Length();
            up = Vector3.UnitY * up.Length();
        }

        foreach (ref readonly var particle in live.AsSpan(0, Count))
        {
            var sprite = Frames[(int)(particle.Age * Frames.Count)];
            var size = particle.Size * float.Lerp(1, Growth, particle.Age);
            var (sin, cos) = MathF.SinCos(FacesFlight ? MathF.Atan2(particle.Velocity.Y, particle.Velocity.X) : particle.Angle);
            var position = WorldSpace ? particle.Position : Vector3.Transform(particle.Position, world);
            var xAxis = (right * cos + up * sin) * size;
            var yAxis = (up * cos - right * sin) * size;
            batcher.Use(sprite.Texture, Material, Values);
            batcher.Sprite(sprite, position, xAxis, yAxis, ColorAt(particle.Age));
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (PlayOnEnable)
            Play();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Stop();
        Clear();
    }

    // Late, because an effect is placed after it is switched on and its first particles must start there.
    protected override void OnLateStep()
    {
        if (!Paused && !IsDone)
            Advance(Clock.Delta * TimeScale);
    }

    private Color ColorAt(float age)
    {
        var color = ColorOverLife is null ? Color : Color * ColorOverLife.At(age);
        return 1 - age < Fade ? color with { A = color.A * (1 - age) / Fade } : color;
    }

    private void Advance(float seconds)
    {
        Move(seconds);
        if (!IsPlaying)
            return;

        time += seconds;
        if (time < 0)
            return;

        owed += Rate.Pick(random) * MathF.Min(seconds, time) + (burstDue ? Burst : 0);
        Emit(Emitting ? (int)owed : 0);
        owed %= 1;

        burstDue = time >= Duration;
        if (burstDue)
            time -= Duration;

        IsPlaying = Loop || (!burstDue && Rate.Max > 0);
    }

    private void Move(float seconds)
    {
        var (slowing, fall, collides) = (1 / (1 + Drag * seconds), new Vector3(0, Gravity * seconds, 0), CollisionMask != 0);
        var flying = live.AsSpan(0, Count);
        var kept = 0;
        for (var i = 0; i < flying.Length; i++)
        {
            ref var particle = ref flying[i];
            particle.Age += particle.AgePerSecond * seconds;
            if (particle.Age >= 1)
                continue;
            particle.Velocity = (particle.Velocity - fall) * slowing;
            if (!collides || !Rebounds(ref particle, seconds))
                particle.Position += particle.Velocity * seconds;
            particle.Angle += particle.Spin * seconds;
            if (kept < i)
                flying[kept] = particle;
            kept++;
        }

        Count = kept;
    }

    private bool Rebounds(ref Particle particle, float seconds)
    {
        var toWorld = WorldSpace ? Matrix4x4.Identity : Node.WorldMatrix;
        var from = Vector3.Transform(particle.Position, toWorld);
        var velocity = Vector3.TransformNormal(particle.Velocity, toWorld);
        var reach = velocity.Length() * seconds;
        if (reach == 0 || HitShapes.Raycast(new Ray(from, velocity), reach, CollisionMask) is not { } hit)
            return false;

        var away = from - hit.Shape.ClosestPoint(from);
        if (away == Vector3.Zero || !Matrix4x4.Invert(toWorld, out var back))
            return false;

        var normal = Vector3.Normalize(away);
        particle.Position = Vector3.Transform(hit.Point + normal * Clearance, back);
        particle.Velocity = Vector3.TransformNormal(Vector3.Reflect(velocity, normal), back) * Bounce;
        particle.Spin *= Bounce;
        return true;
    }

    private Particle Born()
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Direction.Pick(random)));
        var velocity = new Vector3(cos, sin, 0) * Speed.Pick(random) + Vector3.UnitX * Drift.Pick(random);
        var position = Box * (new Vector3(random.NextSingle(), random.NextSingle(), random.NextSingle()) - new Vector3(0.5f));
        return new Particle
        {
            Position = WorldSpace ? Node.ToWorld(position) : position,
            Velocity = WorldSpace ? Vector3.TransformNormal(velocity, Node.WorldMatrix) : velocity,
            AgePerSecond = 1 / MathF.Max(Life.Pick(random), 0.001f),
            Size = Size.Pick(random),
            Angle = float.DegreesToRadians(Angle.Pick(random)),
            Spin = float.DegreesToRadians(Spin.Pick(random)),
        };
    }
}
