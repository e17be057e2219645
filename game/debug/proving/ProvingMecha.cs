/*
 * Picks a random goal near the post every few seconds, walks there, fires and mends, while Steer
 * moves the post itself and delays the next pick.
 */
namespace Tideward.Debugging;

/// <summary>A mecha of the proving ground. It shifts about its post, fires at will and mends itself before it can fall.</summary>
public sealed class ProvingMecha : ProvingFighter
{
    private const float NearestZ = -18;
    private const float FarthestZ = 8;
    private const float Roaming = 1.4f;
    private const float MendBelow = 0.25f;
    private const float MendSeconds = 1.5f;

    [Part] private readonly Node mending = null!;
    private Vector3 goal;
    private float restLeft;

    protected override ReadOnlySpan<ProvingFighter> Foes => Ground.Monsters;

    public void Steer(Vector3 direction)
    {
        if (direction == Vector3.Zero)
            return;
        // The post is set one unit from where the mecha stands now, not from the old post, so it
        // stops soon after the keys are let go.
        var ahead = Node.Position + direction.Normalized();
        Post = ahead with { Z = Math.Clamp(ahead.Z, NearestZ, FarthestZ) };
        goal = Post;
        restLeft = 3;
    }

    protected override void OnStep()
    {
        restLeft -= Clock.Delta;
        if (restLeft <= 0)
        {
            var offset = Rng.InDisc * Roaming;
            goal = Post + new Vector3(offset.X, 0, offset.Y);
            restLeft = Rng.Range(2f, 5f);
        }

        WalkTo(goal);
        FireWhenReady();
        // Mending starts below a quarter and then runs on until health is full; a single threshold
        // would switch it on and off around 25%.
        mending.Active = HealthShare < (mending.Active ? 1 : MendBelow);
        if (mending.Active)
            Health = MathF.Min(Health + FullHealth * Clock.Delta / MendSeconds, FullHealth);
    }
}
