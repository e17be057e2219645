namespace Tideward.Features.Harbour;

/// <summary>Shows the whole house, or one of its rooms up close.</summary>
public sealed class HouseCamera : Component
{
    private const float Far = 0.87f, Near = 1.7f;
    private const float FlightSeconds = 0.28f;
    private const int FlightSound = 100250000;

    /// <summary>Nearer than this, the signs over the rooms would cover what there is to see.</summary>
    private const float SignsUpTo = 1.2f;
    private const float FadeSeconds = 0.3f;

    /// <summary>Up to this, she still sees the whole house. Wheeled out and in again, it comes back a little larger.</summary>
    private const float WholeUpTo = Far * 1.05f;

    /// <summary>The middle of its rooms; the bow is longer than the stern.</summary>
    private static readonly Vector2 Middle = new(-29.6f, 0);

    [Part(".")] private ChartCamera chart = null!;
    [Part("House/hints")] private Group signs = null!;

    /// <summary>Whether the player has come nearer, and sees only a part of the house.</summary>
    public bool IsNear => chart.Zoom > WholeUpTo;

    public void ShowAll() => chart.GlideTo(Middle, Far);

    public IEnumerator<Wait> GoIn(BaseCarRoom room, Action arrived)
    {
        Game.Play(FlightSound);
        using (OLUIRoot.LockInput())
        {
            chart.GlideTo(room.Node.Get<Box>()!.At, Near);
            yield return Wait.RealSeconds(FlightSeconds);
        }

        arrived();
    }

    protected override void OnStep() =>
        signs.Alpha = Maths.MoveTowards(signs.Alpha, chart.Zoom > SignsUpTo ? 0 : 1, Clock.RealDelta / FadeSeconds);
}
