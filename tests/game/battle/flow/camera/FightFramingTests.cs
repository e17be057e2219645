namespace Tideward.Tests.Battles;

public sealed class FightFramingTests : BattleTest
{
    [Theory]
    [InlineData(Mio, 22)]
    [InlineData(Sable, 30)]
    public void Her_suit_stays_large_while_the_boss_is_seen_whole(int pilot, float distance)
    {
        StartEmpty(pilot);
        Seconds(2);
        var boss = Spawn(Boss, Pilot.Position.X + distance);
        Seconds(5);
        var top = Pilot.Node.GetAllBelow<SkeletonDrawer>().Max(figure => figure.Bounds.Max.Y);
        var height = OnScreen(Pilot.Position with { Y = top }).Y - OnScreen(Pilot.Position).Y;
        Assert.InRange(height / Screen.Height, 0.26f, 0.3f);
        Assert.InRange(OnScreen(boss.Position + Vector3.UnitX * boss.GetBounds().Extents.X).X, 0, Screen.Width);
        Assert.InRange(OnScreen(Pilot.Position).X, 0.1f * Screen.Width, Screen.Width);
    }

    private static Vector3 OnScreen(Vector3 place) => Battle.SceneCamera.WorldToScreen(place);
}
