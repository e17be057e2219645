/*
 * Checks the shapes that nodes carry, namely boxes, spheres and triangle surfaces, and the static
 * HitShapes queries over them: overlaps, rays and sweeps. Place hangs a shape on a named node
 * along the x axis, At names the shapes around a point of that axis, and Down aims a ray at a
 * point from one unit above. Queries write into lists the caller hands in and see every move at
 * once. Triggers, in contrast, report entries and exits as frames pass, so their test runs Frames
 * after each move.
 */
namespace Tideward.Engine.Tests.Physics;

public class HitShapeTests : WorldTest
{
    private static readonly Ray Rightwards = new(Vector3.Zero, Vector3.UnitX);

    /// <summary>
    /// Overlap replaces what the list held, so one list serves all queries of a test.
    /// </summary>
    private readonly List<HitShape> found = [];
    private readonly List<ShapeHit> hits = [];

    [Fact]
    public void A_box_without_a_size_takes_the_bounds_of_its_sprite()
    {
        var node = new Node("crate");
        node.Add<SpriteDrawer>().Sprite = new Sprite(new Texture(80, 40), new Rect(0, 0, 80, 40), pivot: Vector2.Zero);

        var fitted = node.Add<BoxShape>();
        var sized = node.Add(new BoxShape { Size = Vector3.One });

        // The 80 by 40 pixels make 2 by 1 units, and with the pivot in a corner the centre lies at
        // half of that.
        Assert.Equal((new Vector3(1, 0.5f, 0), 2f, 1f), (fitted.Center, fitted.Size.X, fitted.Size.Y));
        Assert.Equal((Vector3.Zero, Vector3.One), (sized.Center, sized.Size));
    }

    [Fact]
    public void Overlaps_follow_every_change_at_once()
    {
        var carrier = new Node("carrier");
        var other = Place<BoxShape>("other", 20);
        var box = Place<BoxShape>("box", 0, carrier);
        Assert.Equal(["box"], At(0));

        carrier.Position = new Vector3(5, 0, 0);
        Assert.Empty(At(0));
        Assert.Equal(["box"], At(5));

        box.Center = new Vector3(2, 0, 0);
        carrier.LocalScale = new Vector3(-1, 1, 1);
        // The carrier's scale mirrors the offset: 5 - 2 = 3.
        Assert.Equal(["box"], At(3));

        other.Destroy();
        Assert.Empty(At(20));
        Assert.Equal(["box"], At(3));

        box.Enabled = false;
        Assert.Empty(At(3));
        box.Node.SetParent(null, keepWorld: false);
        box.Enabled = true;
        // Without keepWorld the node keeps its local position 0 and loses the carrier's mirroring,
        // so the centre is at 0 + 2.
        Assert.Equal(["box"], At(2));
    }

    [Fact]
    public void A_sphere_does_not_fill_the_corners_of_its_bounds()
    {
        // The largest scale sets the radius, 0.5 * 4 = 2. The point 1.8, 1.8, 1.8 is inside the
        // bounds but about 3.1 from the centre, while 1.8 along the axis is inside the ball.
        Place<SphereShape>("ball", 0).Node.LocalScale = new Vector3(1, 4, 1);
        HitShapes.Overlap(new Bounds(new Vector3(1.8f), new Vector3(0.1f)), found);
        Assert.Empty(found);
        Assert.Equal(["ball"], At(1.8f));
    }

    [Fact]
    public void Rays_respect_length_and_layers_and_sort_by_distance_then_tree()
    {
        var group = new Node("group");
        Place<BoxShape>("far", 9).Node.Layer = 4;
        Place<BoxShape>("second", 5);
        Place<SphereShape>("first", 5, group);
        Place<BoxShape>("behind", -3);
        Place<BoxShape>("ghost", 2).Node.Layer = Layers.IgnoreRays;

        HitShapes.RaycastAll(Rightwards, hits);
        // Distances run to the surface, 5 - 0.5 = 4.5. The tie goes to "first", although it was
        // placed later, because its group stands earlier in the tree.
        Assert.Equal([("first", 4.5f), ("second", 4.5f), ("far", 8.5f)], hits.Select(hit => (hit.Node.Name, hit.Distance)));
        Assert.Equal("first", HitShapes.Raycast(Rightwards)?.Node.Name);
        // The layers are a bit mask, so layer 4 is asked for as 1 << 4.
        Assert.Equal(new Vector3(8.5f, 0, 0), HitShapes.Raycast(Rightwards, layers: 1 << 4)?.Point);
        Assert.Null(HitShapes.Raycast(Rightwards, length: 4));
    }

    [Fact]
    public void A_flat_turned_box_is_hit_only_where_it_lies()
    {
        var plank = Place<BoxShape>("plank", 0);
        plank.Size = new Vector3(10, 0, 1);
        plank.Node.LocalAngles = new Vector3(0, 45, 0);
        var end = plank.Node.ToWorld(new Vector3(4, 0, 0));

        Assert.Equal(1, plank.Raycast(Down(end), 2)!.Value.Distance, 0.001f);
        // Mirrored in x, the point lies beside the turned plank but still within its bounds.
        Assert.Null(plank.Raycast(Down(end with { X = -end.X }), 2));
        // The point asked about is at 12 along the plank, which ends at 5, or 1.25 times the 4 of
        // end.
        Assert.Equal(0, Vector3.Distance(end * 1.25f, plank.ClosestPoint(end * 3 + Vector3.UnitY)), 0.001f);
    }

    [Fact]
    public void The_ground_is_hit_on_its_triangles_and_their_seam()
    {
        var ground = Place<SurfaceShape>("ground", 10);
        ground.Points = [new(0, 0, 0), new(4, 0, 0), new(4, 0, 4), new(0, 0, 4)];
        // The two triangles are wound in opposite directions, and both must be hit from above.
        ground.Triangles = [0, 1, 2, 0, 3, 2];
        ground.TexturePoints = [new(0, 0), new(1, 0), new(1, 1), new(0, 1)];

        Assert.Equal(new Vector2(0.25f, 0.75f), HitShapes.Raycast(Down(new Vector3(11, 0, 3)))?.TexturePoint);
        // Local 2, 2 lies on the diagonal that both triangles share, where a ray must not slip
        // through.
        Assert.Equal(new Vector3(12, 0, 2), HitShapes.Raycast(Down(new Vector3(12, 0, 2)))?.Point);
        Assert.Null(HitShapes.Raycast(Down(new Vector3(15, 0, 2))));
        Assert.Equal(new Vector3(13, 0, 1), ground.ClosestPoint(new Vector3(13, -5, 1)));
        Assert.Equal(new Vector3(14, 0, 1), ground.ClosestPoint(new Vector3(20, 5, 1)));
    }

    [Fact]
    public void A_sweep_finds_what_it_starts_in_and_what_it_brushes()
    {
        Place<BoxShape>("brushed", 6).Center = new Vector3(0, 0, 2);
        Place<BoxShape>("missed", 6).Center = new Vector3(0, 0, 3);
        Place<BoxShape>("start", 0);
        Place<BoxShape>("beyond", 12);

        // The swept box reaches to z 2. "brushed" begins at 1.5 and is met, "missed" begins at
        // 2.5. "beyond" would be met at 11.5, past the length of 10.
        HitShapes.Sweep(new Bounds(Vector3.Zero, new Vector3(0, 12, 4)), Vector3.UnitX, hits, length: 10);
        Assert.Equal([("start", 0), ("brushed", 5.5f)], hits.Select(hit => (hit.Node.Name, hit.Distance)));
    }

    [Fact]
    public void A_trigger_hears_each_entry_and_exit_once()
    {
        var heard = new List<string>();
        var gate = Place<BoxShape>("gate", 0);
        gate.IsTrigger = true;
        gate.Entered += other => heard.Add($"+{other.Node}");
        gate.Exited += other => heard.Add($"-{other.Node}");
        var guest = Place<SphereShape>("guest", 5);

        // The step from 0.5 to 0 stays inside the gate and must not count as another entry.
        foreach (var x in new[] { 5, 0.5f, 0, 5, 0 })
        {
            guest.Node.Position = new Vector3(x, 0, 0);
            Frames(4);
        }

        // Who leaves is told before who comes in the same step.
        guest.Node.Position = new Vector3(5, 0, 0);
        Place<SphereShape>("next", 0);
        Frames(4);
        Assert.Equal(["+guest", "-guest", "+guest", "-guest", "+next"], heard);
    }

    [Fact]
    public void Queries_between_moves_allocate_nothing()
    {
        var boxes = Enumerable.Range(0, 50).Select(x => Place<BoxShape>("box", x)).ToArray();
        // A first run lets lists and caches grow, so that the measured one shows only what each
        // query costs.
        MoveAndAsk();
        AssertNoAllocation(MoveAndAsk);

        void MoveAndAsk()
        {
            foreach (var box in boxes)
            {
                box.Node.Position += Vector3.UnitX;
                box.Size += Vector3.UnitY;
                HitShapes.Overlap(box.Bounds, found);
                HitShapes.RaycastAll(Rightwards, hits);
            }
        }
    }

    private static T Place<T>(string name, float x, Node? parent = null)
        where T : HitShape, new() => new Node(name, parent) { LocalPosition = new Vector3(x, 0, 0) }.Add<T>();

    private static Ray Down(Vector3 onto) => new(onto + Vector3.UnitY, -Vector3.UnitY);

    private IEnumerable<string> At(float x)
    {
        HitShapes.Overlap(new Bounds(new Vector3(x, 0, 0), new Vector3(0.1f)), found);
        return found.Select(shape => shape.Node.Name);
    }
}
