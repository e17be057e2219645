/*
 * Checks that the camera keeps a boss whole in the picture without making the pilot too small. A
 * test places pilot and boss, lets five seconds pass for the camera to settle, then turns world
 * points into screen points with OnScreen and compares them with the screen's size. Heights and
 * ends of long figures come from the bounds of their skeletons.
 */
namespace Tideward.Tests.Battles;

public sealed class FightFramingTests : BattleTest
{
    private const int Train = 2114, Pier = 2118;

    [Theory]
    [InlineData(Mio, 22)]
    [InlineData(Sable, 30)]
    public void Her_suit_stays_large_while_the_boss_is_seen_whole(int pilot, float distance)
    {
        StartEmpty(pilot);
        Seconds(2);
        var boss = Spawn(Boss, Pilot.Position.X + distance);
        Seconds(5);
        // The highest bound of the skeletons below her node is her top. Screen Y grows upwards, so
        // top minus position is a positive height.
        var top = Pilot.Node.GetAllBelow<SkeletonDrawer>().Max(figure => figure.Bounds.Max.Y);
        var height = OnScreen(Pilot.Position with { Y = top }).Y - OnScreen(Pilot.Position).Y;
        Assert.InRange(height / Screen.Height, 0.26f, 0.3f);
        Assert.InRange(OnScreen(boss.Position + Vector3.UnitX * boss.GetBounds().Extents.X).X, 0, Screen.Width);
        Assert.InRange(OnScreen(Pilot.Position).X, 0.1f * Screen.Width, Screen.Width);
    }

    [Fact]
    public void Even_the_tallest_boss_is_seen_whole_as_it_falls()
    {
        StartEmpty(Mio);
        Seconds(2);
        var pier = Spawn(Pier, Pilot.Position.X + 30);
        Seconds(5);
        Hurt(pier, pier.HPData.MaxHP);
        Level.ShowBossHpDown();
        Seconds(3);
        var top = pier.Node.GetAllBelow<SkeletonDrawer>().Max(figure => figure.Bounds.Max.Y);
        // Top in the upper 30% and foot in the lower 30% means the boss is whole and still fills
        // at least 40% of the height.
        Assert.InRange(OnScreen(pier.Position with { Y = top }).Y, 0.7f * Screen.Height, Screen.Height);
        Assert.InRange(OnScreen(pier.Position).Y, 0, 0.3f * Screen.Height);
    }

    [Theory]
    [InlineData(-40)]
    [InlineData(45)]
    public void A_long_boss_is_seen_whole_at_the_end_of_the_field(float end)
    {
        StartEmpty(Mio);
        Follower.SetLimitCamera(-40, 45);
        // Both stand right on a limit, where the camera has least room to move aside for the
        // boss's two ends.
        Pilot.moveManager.Position = Pilot.Position with { X = end };
        var train = Spawn(Train, end);
        Seconds(5);
        var figure = train.Node.GetAllBelow<SkeletonDrawer>().Select(drawer => drawer.Bounds).ToList();
        Assert.InRange(OnScreen(train.Position with { X = figure.Min(part => part.Min.X) }).X, 0, Screen.Width);
        Assert.InRange(OnScreen(train.Position with { X = figure.Max(part => part.Max.X) }).X, 0, Screen.Width);
    }

    private static Vector3 OnScreen(Vector3 place) => Battle.SceneCamera.WorldToScreen(place);
}
