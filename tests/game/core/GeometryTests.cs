/*
 * Checks overlap and point tests on flat shapes, and the helpers that fold angles, compute throws
 * and draw outlines. Most expected values can be worked out by hand from small round shapes. Tests
 * that describe one shape in several ways demand the same answer from each, so a change to one
 * routine must keep it in step with the others. Drawn lines are judged by the points and colours
 * left in a LineDrawer.
 */
using static Tideward.Core.IntersectionDetection2D;

namespace Tideward.Tests;

public sealed class GeometryTests : WorldTest
{
    /// <summary>
    /// The box reaches 2 to each side and 1 up and down. A circle that only touches, such as radius
    /// 1 at x = 3, does not overlap. The corner (2, 1) is about 0.71 from (2.5, 1.5), so radius 0.6
    /// misses and 0.8 hits.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0.1f, true)]
    [InlineData(2.5f, 0, 0.6f, true)]
    [InlineData(3, 0, 1, false)]
    [InlineData(2.5f, 1.5f, 0.6f, false)]
    [InlineData(2.5f, 1.5f, 0.8f, true)]
    public void Every_way_to_describe_a_box_agrees(float x, float y, float radius, bool overlaps)
    {
        var circle = new CircleArea(new(x, y), radius);
        var outline = new PolygonArea([new(-2, -1), new(2, -1), new(2, 1), new(-2, 1)]);

        Assert.Equal(overlaps, AABB(new(Vector2.Zero, new(2, 1)), circle));
        // The half sizes are swapped and turned by 90 degrees, which gives the same box. The
        // slightly smaller radius keeps rounding in the rotation from turning a touch into an
        // overlap.
        Assert.Equal(overlaps, OBB(new(Vector2.Zero, new(1, 2), 90), circle with { r = radius - 0.001f }));
        Assert.Equal(overlaps, Polygon(outline, circle));
        Assert.Equal(overlaps, PolygonS(outline, circle));
    }

    /// <summary>
    /// The 90 degrees are the full opening, 45 to each side of up. The circle at (-2.5, 2) has its
    /// centre outside but lies only 0.35 from the edge, less than its radius of 0.5.
    /// </summary>
    [Theory]
    [InlineData(0, 3, true)]
    [InlineData(-2.5f, 2, true)]
    [InlineData(3, 1, false)]
    [InlineData(0, 5.6f, false)]
    [InlineData(0, -1, false)]
    public void A_sector_reaches_circles_at_its_edges(float x, float y, bool overlaps) =>
        Assert.Equal(overlaps, Sector(new(Vector2.Zero, 5, Vector2.UnitY, 90), new(new(x, y), 0.5f)));

    [Fact]
    public void Point_tests_treat_their_borders_differently()
    {
        var room = new QuadrangleArea(Vector3.Zero, new(2, 0, 0), new(2, 0, 2), new(0, 0, 2));

        // The point lies on the slanted side, which counts as inside, and its height of 9 is
        // ignored. The quadrangle accepts its border too, but also limits the height: 1 passes and
        // 1.5 does not.
        Assert.True(IsInTriangle(new(Vector2.Zero, new(2, 0), new(0, 2)), new(1, 9, 1)));
        Assert.True(IsInQuadrangle(room, new(2, 1, 1)));
        Assert.False(IsInQuadrangle(room, new(1, 1.5f, 1)) || IsInQuadrangle(room, new(3, 1, 1)));
        Assert.True(OBB(new(Vector2.Zero, new(3, 0.1f), 45), new(new(2, 2), 0.1f)));
    }

    /// <summary>
    /// The mirror image is 180 minus the angle, folded into -180 up to but not including 180, so 0
    /// gives -180. The positive form lies from 0 to below 360.
    /// </summary>
    [Theory]
    [InlineData(0, -180, 0)]
    [InlineData(-30, -150, 330)]
    [InlineData(190, -10, 190)]
    [InlineData(750, 150, 30)]
    public void Angles_are_mirrored_and_folded(float angle, float mirrored, float positive) =>
        Assert.Equal((mirrored, positive), (GameTools.GetAxialSymmetryAngel_Y(angle), GameTools.LimieAngleToPositive(angle)));

    [Fact]
    public void A_throw_lands_on_its_target_and_its_line_shows_the_charge()
    {
        Vector3 start = new(0, 2, 0), end = new(8, 0, 2);
        var line = new Node("Aim").Add<LineDrawer>();
        GameTools.DrawParabola(start, end, -10, 1, charge: 0.5f, alpha: 1, line);

        Assert.Equal(end, GameTools.ParabolaCalculateCurrentPosition(start, end, -10, 1, 1));
        Assert.Equal((20, start, end), (line.Points.Count, line.Points[0], line.Points[^1]));
        // With a charge of 0.5 the colour changes in the middle of the line, so one sample is
        // taken just before it and one just after.
        Assert.Equal(("#FFD200FF", "#FFFFFFFF"), (line.Gradient!.At(0.47f).ToString(), line.Gradient.At(0.53f).ToString()));
    }

    [Fact]
    public void The_edges_of_the_picture_are_found_at_a_points_own_depth()
    {
        var camera = new Node("Eye") { Position = new(0, 0, -10) }.Add(new Camera { FieldOfView = 90, CustomAspect = 2 });

        var (across, upward) = (GameTools.GetCameraEdgeX(camera, Vector3.Zero), GameTools.GetCameraEdgeY(camera, Vector3.Zero));

        // At a distance of 10, a 90 degree view reaches 10 up, and an aspect of 2 makes that 20 to
        // each side.
        AssertNear(new(-20, 20, 10), new(across, upward.Y));
        AssertNear(new(20, 3, 0), GameTools.LimitXToScreenPosition(camera, new(50, 3, 0), 0, camera.PixelWidth));
    }

    [Fact]
    public void Outlines_follow_their_box()
    {
        var box = new Bounds(new(1, 2, 3), new(2, 4, 6));
        var line = new Node("Area").Add<LineDrawer>();

        GameTools.DrawBounds(box, line);
        // The box runs from (0, 0, 0) to (2, 4, 6): the line closes the floor first and then
        // climbs to the upper face.
        Assert.Equal([new(0, 0, 0), new(2, 0, 0), new(2, 0, 6), new(0, 0, 6), new(0, 0, 0), new(0, 4, 0)], line.Points[..6]);

        GameTools.DrawCircle(box, line);
        Assert.Equal((31, line.Points[0]), (line.Points.Count, line.Points[^1]));
        AssertNear(new(0, 2, 3), line.Points[14]);

        GameTools.DrawDebugBounds(box, Color.Red, duration: 1);
        var path = World.Find("DebugLine")!.Get<LineDrawer>()!.Points;
        // A single line must retrace some edges. The sum of both ends is the same in either
        // direction and differs between edges, so the twelve edges give twelve sums.
        Assert.Equal(12, path.Zip(path.Skip(1), (from, to) => from + to).Distinct().Count());
    }

    /// <summary>
    /// The capsule's radius and the circle's add up to 0.2, so 0.1 beside it hits and 0.3 misses.
    /// The points at -0.5 and 101 lie beyond the ends.
    /// </summary>
    [Theory]
    [InlineData(5, 0.1f, true)]
    [InlineData(5, 0.3f, false)]
    [InlineData(-0.5f, 0, false)]
    [InlineData(101, 0, false)]
    public void A_rod_and_a_capsule_have_a_width_and_two_ends(float x, float y, bool inside)
    {
        Assert.Equal(inside, IsInLine(new(Vector3.Zero, Vector3.UnitX), new(x, y, 0)));
        Assert.Equal(inside, Capsule(new(Vector2.Zero, new(100, 0), 0.1f), new(new(x, y), 0.1f)));
    }
}
