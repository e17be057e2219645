/*
 * Checks the camera's conversions between world, viewport and screen, the order in which drawers
 * are drawn, and how a grab ends when no picture can be taken. The constructor aims one
 * perspective camera down at the origin, and each test changes it or puts nodes around it. Spy
 * drawers write their names into a shared list instead of drawing, so the list holds the order of
 * the calls.
 */
namespace Tideward.Engine.Tests.Graphics;

public class CameraTests : WorldTest
{
    private readonly Camera camera;

    public CameraTests()
    {
        camera = new Node("camera") { Position = new(0, 36, -140) }.Add<Camera>();
        camera.FieldOfView = 13;
        camera.Node.LookAt(Vector3.Zero);
    }

    [Fact]
    public void The_battle_view_is_as_wide_as_the_game_expects()
    {
        var middle = camera.WorldToScreen(Vector3.Zero);
        // The depth is the distance to the camera, the root of 36² + 140², or 144.55.
        AssertNear(new(568, 320, 144.55f), middle, tolerance: 0.05f);
        // The field of view is vertical: tan(6.5°) × 144.55 gives a half height of 16.47, and the
        // screen's 1136 / 640 widens that to 29.23.
        AssertNear(new(29.23f, 0, 0), camera.ViewportToWorld(new(1, 0.5f, middle.Z)), tolerance: 0.05f);
        Assert.True(camera.WorldToScreen(new(0, 0, 10)).Y > middle.Y);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void Conversions_rays_and_the_drawing_matrix_agree(bool orthographic, bool offCentre)
    {
        camera.Orthographic = orthographic;
        if (offCentre)
            camera.CustomFrustum = camera.Frustum with { Left = 0, Top = 0.05f };
        // A height of zero puts the point on the ground, so ScreenToGround can find it without
        // being given a depth.
        var point = new Vector3(7, 0, -12);

        var screen = camera.WorldToScreen(point);
        AssertNear(point, camera.ScreenToWorld(screen), tolerance: 0.05f);
        AssertNear(point, camera.ScreenToGround(screen.XY())!.Value, tolerance: 0.05f);

        // Vectors are rows here, so the view has to come before the projection.
        var clip = Vector4.Transform(point, camera.View * camera.Projection);
        var drawn = (new Vector2(clip.X, clip.Y) / clip.W + Vector2.One) / 2 * Screen.Size;
        AssertNear(screen, new(drawn, screen.Z), tolerance: 0.05f);
        Assert.InRange(clip.Z / clip.W, -1, 1);
    }

    [Fact]
    public void Drawers_go_by_layer_then_order_then_depth_then_age()
    {
        List<string> drawn = [];
        void Add(string name, SortingLayer sorting, int order, float z, int layer = Layers.Default)
        {
            var spy = new Node(name) { Position = new(0, 0, z), Layer = layer }.Add<Spy>();
            spy.SortingLayer = sorting;
            spy.Order = order;
            spy.Drawn = drawn;
        }

        // Each order contradicts the rule below it: the overlay has the lowest order but comes
        // last, and "low" is nearest but comes first.
        Add("overlay", SortingLayer.Overlay, int.MinValue, 0);
        Add("high", SortingLayer.Scene, 70000, 50);
        Add("near", SortingLayer.Scene, 0, -1);
        Add("older", SortingLayer.Scene, 0, 1);
        Add("younger", SortingLayer.Scene, 0, 1);
        Add("hidden", SortingLayer.Scene, 0, 0, Layers.Hidden);
        Add("low", SortingLayer.Scene, -61000, -50);
        // Switching the older one off and on must not make it count as the younger.
        World.Find("older")!.Active = false;
        World.Roots.Single(node => node.Name == "older").Active = true;

        Rendering.ListsWhenHeadless = true;
        Frames();
        Assert.Equal(["low", "older", "younger", "near", "high", "overlay"], drawn);
    }

    [Fact]
    public void A_grab_ends_without_a_window_and_without_its_camera()
    {
        var owner = new Node("owner").Add<ScreenVolume>();
        // The routine runs on another node than the camera's, so it outlives the camera destroyed
        // below.
        var grab = owner.Run(camera.Grab(new RenderTexture(8, 8)));
        Assert.False(grab.IsDone);
        Frames(2);
        Assert.True(grab.IsDone);

        grab = owner.Run(camera.Grab(new RenderTexture(8, 8)));
        camera.Node.Destroy();
        Frames(2);
        Assert.True(grab.IsDone);
    }

    private sealed class Spy : Drawer
    {
        public List<string> Drawn { get; set; } = [];

        protected internal override void Draw(Batcher batcher) => Drawn.Add(Node.Name);
    }
}
