namespace Tideward.Battles.Hud;

/// <summary>Throws a text up, leaning the way the hit went; it pops, falls and fades.</summary>
public sealed class FloatUp : Component, IFloatUp
{
    private const float Lean = 0.35f;
    private const float PopSeconds = 0.12f;

    public float moveDelay;
    public Vector3 speed = new(0, 30, 0);
    public Vector3 a = new(0, -90, 0);
    public float disappearDelay = 0.3f;
    public float alphaTime = 0.2f;

    /// <summary>The greatest sideways speed, and the greatest sideways distance of the start.</summary>
    public float randomX = 8, randomStartOffsetX;

    /// <summary>The size at which it appears.</summary>
    public float pop = 1;

    public float shake;

    private FloatText? owner;
    private BaseUnit? target;
    private Vector3 anchor, velocity, direction;
    private float time;

    public Vector3 Offset { get; set; }

    public void Init(FloatText floatText, BaseUnit followTarget, Vector3 offset, Vector3 direct)
    {
        owner = floatText;
        target = followTarget;
        direction = direct;
        Offset = offset + Vector3.UnitX * Scatter(randomStartOffsetX);
        Reset();
        Place();
    }

    public void Reset()
    {
        time = 0;
        velocity = Vector3.Lerp(Vector3.UnitY, direction.Normalized(), Lean).Normalized() * speed.Y;
        velocity.X += speed.X + Scatter(randomX);
    }

    protected override void OnStep()
    {
        if (owner is null || Clock.Delta == 0)
            return;
        time += Clock.Delta;
        if (time > moveDelay)
        {
            velocity += a * Clock.Delta;
            Offset += velocity * Clock.Delta;
        }

        Place();

        var faded = Maths.Clamp01((time - moveDelay - disappearDelay) / alphaTime);
        owner.Alpha = 1 - faded;
        if (faded == 1)
            owner.Remove();
    }

    // Looks must not draw on the battle's own chance.
    private static float Scatter(float reach) => Whim.Range(-reach, reach);

    private void Place()
    {
        // A dead unit's node may be handed to a new one, far away.
        if (target.IsAlive() && (time == 0 || !target.isDead))
            anchor = target.Position;
        else
            target = null;
        Node.Position = anchor + Offset + new Vector3(Scatter(shake), Scatter(shake), 0);
        owner!.MovieScale = Maths.Lerp(pop, 1, Maths.Clamp01(time / PopSeconds));
    }
}
