/*
 * Checks the walkable ground: nearest points, triangles, border edges, rays, paths, cutouts, and
 * the walkers that move on it. The constructor spawns the yard from a text template before each
 * test; Cut puts an obstacle in it, At gives a point at its height, and Across asks for one fixed
 * path past the pond. The static Walkable queries answer from what is in the world at that moment,
 * so a changed cutout shows in the next query. Walkers and cutouts with OnlyWhileStill need time
 * to pass, which Seconds provides.
 */
namespace Tideward.Engine.Tests.Navigation;

/// <summary>A yard of 20 by 10 at height 1, with a pond from x 8 to 12 and z 2 to 9.</summary>
public class WalkableTests : WorldTest
{
    /// <summary>
    /// FindPath replaces the contents and leaves the list empty when there is no way.
    /// </summary>
    private readonly List<Vector3> path = [];
    private readonly Node yard;

    public WalkableTests()
    {
        Assets.Add("yard.template", """
            Yard position=0,1,0
              +WalkableArea points=[0,0 20,0 20,10 0,10] holes=[[8,2 12,2 12,9 8,9]]
            """);
        yard = Assets.Load<Template>("Yard")!.Spawn();
    }

    /// <summary>
    /// The query point lies at height 0, one below the ground, and that counts: even 3, 3 is out of
    /// reach within 0.5. From -2, 13 the distance is the root of 4 + 9 + 1, about 3.74, and so just
    /// within 4.
    /// </summary>
    [Theory]
    [InlineData(3, 3, 3, 3)]
    [InlineData(-2, 13, 0, 10)]
    [InlineData(9, 5, 8, 5)]
    public void The_nearest_point_is_on_the_ground(float x, float z, float nearestX, float nearestZ)
    {
        Assert.Equal(At(nearestX, nearestZ), Walkable.Nearest(new Vector3(x, 0, z), within: 4));
        Assert.True(Walkable.Contains(At(nearestX, nearestZ)));
        Assert.Null(Walkable.Nearest(new Vector3(x, 0, z), within: 0.5f));
    }

    [Fact]
    public void Triangles_cover_the_ground_and_edges_go_round_it()
    {
        var mesh = Walkable.Triangulate();
        var triangles = mesh.Indices.Select(index => mesh.Vertices[index].Position).Chunk(3).ToArray();
        Assert.Equal(20 * 10 - 4 * 7, triangles.Sum(at => Vector3.Cross(at[1] - at[0], at[2] - at[0]).Length() / 2), 0.01f);
        // The right sum of areas could still hide a triangle over the pond, so each centre is
        // checked too.
        Assert.All(triangles, at => Assert.True(Walkable.Contains((at[0] + at[1] + at[2]) / 3)));
        // The yard's border is 2 * (20 + 10) = 60 long, the pond's 2 * (4 + 7) = 22.
        Assert.Equal(60 + 22, Walkable.Edges().Sum(edge => Vector3.Distance(edge.From, edge.To)), 0.01f);
    }

    [Fact]
    public void A_ray_stops_at_a_border_but_may_run_along_one()
    {
        Assert.Equal(new GroundHit(true, At(8, 5), -Vector3.UnitX, 8), Walkable.Raycast(At(0, 5), At(16, 5)));
        Assert.Equal(new GroundHit(false, At(20, 2), Vector3.Zero, 20), Walkable.Raycast(At(0, 2), At(20, 2)));
        // Both ends are corners of the pond, but the line between them crosses the water.
        Assert.True(Walkable.Raycast(At(8, 2), At(12, 9)).Hit);
    }

    [Fact]
    public void A_path_takes_the_shorter_way_round_and_heeds_cutouts_at_once()
    {
        // Past row 2 the way is about 16.6 long, past row 9 about 19.6.
        Assert.Equal([At(2, 4), At(8, 2), At(12, 2), At(18, 4)], Across());

        // Covers z 0 to 2, the whole strip between the yard's border and the pond, so only the
        // longer way is left.
        var gate = Cut(10, 1, width: 2, depth: 2);
        Assert.Equal([At(2, 4), At(8, 9), At(12, 9), At(18, 4)], Across());

        gate.Size = new Vector3(2, 1, 40);
        Assert.Empty(Across());

        gate.Enabled = false;
        Assert.Contains(At(8, 2), Across());

        yard.Destroy();
        Assert.Empty(Across());
        Assert.Null(Walkable.Nearest(Vector3.Zero));
    }

    [Fact]
    public void Wherever_a_stroll_among_turned_cutouts_leads_there_is_a_path_on_the_ground()
    {
        for (var i = 0; i < 12; i++)
        {
            var plank = Cut(Rng.Range(1f, 19f), Rng.Range(1f, 9f), width: 3, depth: 0.7f);
            plank.Node.LocalAngles = Vector3.UnitY * Rng.Range(0f, 360f);
        }

        for (var stroll = 0; stroll < 200; stroll++)
        {
            var start = Walkable.Nearest(Anywhere())!.Value;
            var end = Enumerable.Range(0, 30).Aggregate(start, (here, _) => Stride(here));
            Assert.True(Walkable.FindPath(start, end, path));
            foreach (var (from, to) in path.Zip(path.Skip(1)))
                Assert.All(Enumerable.Range(0, 21), step => Assert.True(Walkable.Contains(Vector3.Lerp(from, to, step / 20f))));

            // Measured before the search back, which overwrites path; the shortest way must be
            // equally long in both directions.
            var length = Length();
            Walkable.FindPath(end, start, path);
            Assert.Equal(length, Length(), 0.01f);
        }

        float Length() => path.Zip(path.Skip(1), Vector3.Distance).Sum();
        // Stops at nine tenths of the free way, so that a stride does not end on the border it ran
        // into.
        static Vector3 Stride(Vector3 here) => Vector3.Lerp(here, Walkable.Raycast(here, Anywhere()).Position, 0.9f);
        static Vector3 Anywhere() => At(Rng.Range(0f, 20f), Rng.Range(0f, 10f));
    }

    [Fact]
    public void A_cutout_for_still_things_waits_until_it_rests()
    {
        var crate = Cut(3, 3, width: 2, depth: 2);
        crate.OnlyWhileStill = true;
        Assert.False(Walkable.Contains(At(3, 3)));

        // The moved crate spans x 2.5 to 4.5 and still covers 3, 3, so ground found there at 0.4
        // seconds means that the cutout is waiting.
        crate.Node.Position = At(3.5f, 3);
        Seconds(0.4f);
        Assert.True(Walkable.Contains(At(3, 3)));
        Seconds(0.2f);
        Assert.False(Walkable.Contains(At(3, 3)));
    }

    [Fact]
    public void A_walker_steps_onto_the_ground_follows_its_path_and_stops_short()
    {
        var walker = new Node("walker") { Position = At(-5, 2) }.Add<Walker>();
        Assert.Equal(At(0, 2), walker.Node.Position);
        Assert.False(walker.SetDestination(At(50, 2)));
        Assert.True(walker.SetDestination(At(12, 6)));
        // 12 along row 2 to the corner of the pond, then 4 down its side.
        Assert.Equal(16, walker.RemainingDistance, 0.001f);

        Walker.BeforeMove += () => walker.Speed = 10;
        Seconds(1);
        walker.IsStopped = true;
        Seconds(1);
        // One second at speed 10 takes 10 of the 16; the stopped second takes nothing.
        Assert.Equal(6, walker.RemainingDistance, 0.001f);

        walker.IsStopped = false;
        Seconds(1);
        // The walker halts 0.1 before its destination at z 6.
        Assert.Equal(0, Vector3.Distance(At(12, 5.9f), walker.Node.Position), 0.001f);
        Assert.True(walker.IsOnGround);
    }

    [Fact]
    public void A_walk_ends_at_something_that_was_put_in_the_way()
    {
        var walker = new Node("walker") { Position = At(0, 1) }.Add<Walker>();
        walker.SetDestination(At(19, 1));
        Cut(5, 1, width: 2, depth: 1);
        Seconds(3);
        // The cutout spans x 4 to 6. The walker stops at its near side and gives up the rest
        // instead of going round.
        Assert.Equal(4, walker.Node.Position.X, 0.01f);
        Assert.Equal(0, walker.RemainingDistance);
    }

    private static Vector3 At(float x, float z) => new(x, 1, z);

    private static Cutout Cut(float x, float z, float width, float depth)
    {
        var cutout = new Node("cutout") { Position = At(x, z) }.Add<Cutout>();
        cutout.Size = new Vector3(width, 1, depth);
        return cutout;
    }

    private IEnumerable<Vector3> Across()
    {
        Walkable.FindPath(At(2, 4), At(18, 4), path);
        // Rounds to thousandths, so that corners can be compared exactly.
        return path.Select(corner => Vector3.Round(corner * 1000) / 1000);
    }
}
