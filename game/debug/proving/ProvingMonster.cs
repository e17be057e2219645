/*
 * Walks to its post and fires while alive; at zero health Hurt starts a short countdown, after
 * which OnStep puts it back to the right at full health.
 */
namespace Tideward.Debugging;

/// <summary>A monster of the proving ground. When it has burst, it marches in again from the right.</summary>
public sealed class ProvingMonster : ProvingFighter
{
    private const float DyingSeconds = 0.35f;
    private const float MarchLength = 24;

    private float dyingLeft;

    public Template Explosion { get; set; } = null!;

    protected override ReadOnlySpan<ProvingFighter> Foes => Ground.Mecha;

    public override void Hurt(float damage)
    {
        base.Hurt(damage);
        if (Health > 0)
            return;
        dyingLeft = DyingSeconds;
        SetAll("Dead", true);
        Ground.Props.Show(Explosion, Body.Center, seconds: 1.3f, size: Math.Clamp(Body.Size.Y / 3.5f, 0.9f, 2.5f));
        Ground.NoteKill(Node.Position);
    }

    protected override void OnStep()
    {
        if (Health > 0)
        {
            WalkTo(Post);
            FireWhenReady();
            return;
        }

        dyingLeft -= Clock.Delta;
        if (dyingLeft > 0)
            return;
        // Post itself stays put, so WalkTo brings the monster back over these 24 units. Health has
        // to be refilled, since it alone decides which branch of OnStep runs.
        Node.Position = Post + Vector3.UnitX * MarchLength;
        Health = FullHealth;
        SetAll("Dead", false);
    }
}
