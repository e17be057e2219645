namespace Tideward.Tests.Battles;

public sealed class FootingTests : BattleTest
{
    private const float MostSlip = 0.3f;

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    [InlineData(5)]
    public void A_foot_on_the_ground_stays_put_whether_she_runs_backs_or_walks(int pilot)
    {
        StartEmpty(pilot);
        var running = Slip(Key.D);
        InputFeed.Press(Key.J);
        Assert.All([running, Slip(Key.A), Slip(Key.D)], slip => Assert.InRange(slip, 0, MostSlip));
    }

    [Fact]
    public void A_cannons_shots_halt_her_without_dragging_her_feet()
    {
        StartEmpty(3);
        InputFeed.Press(Key.J);
        Assert.InRange(Slip(Key.D, frames: 100), 0, MostSlip);
    }

    /// <summary>How far the near foot moves while it is down, as a share of how far the mecha does.</summary>
    private float Slip(Key held, int frames = 45)
    {
        InputFeed.Press(held);
        Seconds(0.3f);
        var foot = Pilot.equipManager.GetBone("foot_out")!;
        var track = new List<(Vector3 Foot, float Body)>();
        for (var i = 0; i < frames; i++)
        {
            Frames(1);
            track.Add((foot.WorldPosition, Pilot.Position.X));
        }
        InputFeed.Release(held);
        Seconds(0.5f);

        var ground = track.Min(step => step.Foot.Y) + 0.05f;
        var down = track.Zip(track.Skip(1)).Where(pair => pair.First.Foot.Y < ground && pair.Second.Foot.Y < ground).ToList();
        return down.Sum(pair => MathF.Abs(pair.Second.Foot.X - pair.First.Foot.X))
            / down.Sum(pair => MathF.Abs(pair.Second.Body - pair.First.Body));
    }
}
