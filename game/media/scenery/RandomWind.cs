namespace Tideward.Media;

/// <summary>Blows the particles at and below its node to one side, and changes its mind now and then.</summary>
public sealed class RandomWind : Component
{
    /// <summary>Seconds between two gusts, the least and the most.</summary>
    public Vector2 intervalTimeRange = new(5, 10);

    /// <summary>Units a second to the right, from the least to the most.</summary>
    public Vector2 windRange = new(-1, 1);

    private Particles[] blown = [];
    private float wind;

    protected override void OnEnable()
    {
        blown = Node.GetAllBelow<Particles>(includeInactive: true);
        Run(Blow());
    }

    protected override void OnDisable() => TurnTo(0);

    private IEnumerator<Wait> Blow()
    {
        while (true)
        {
            TurnTo(Whim.Range(windRange.X, windRange.Y));
            yield return Wait.Seconds(Whim.Range(intervalTimeRange.X, intervalTimeRange.Y));
        }
    }

    private void TurnTo(float next)
    {
        foreach (var particles in blown)
            particles.Drift = new(particles.Drift.Min + next - wind, particles.Drift.Max + next - wind);
        wind = next;
    }
}
