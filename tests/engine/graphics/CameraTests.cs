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
    public void TheBattleViewIsAsWideAsTheGameExpects()
    {
        var middle = camera.WorldToScreen(Vector3.Zero);
        AssertNear(new(568, 320, 144.55f), middle);
        AssertNear(new(29.23f, 0, 0), camera.ViewportToWorld(new(1, 0.5f, middle.Z)));
        Assert.True(camera.WorldToScreen(new(0, 0, 10)).Y > middle.Y);
    }

    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void ConversionsRaysAndTheDrawingMatrixAgree(bool orthographic, bool offCentre)
    {
        camera.Orthographic = orthographic;
        if (offCentre)
            camera.CustomFrustum = camera.Frustum with { Left = 0, Top = 0.05f };
        var point = new Vector3(7, 0, -12);

        var screen = camera.WorldToScreen(point);
        AssertNear(point, camera.ScreenToWorld(screen));
        AssertNear(point, camera.ScreenToGround(screen.XY())!.Value);

        var clip = Vector4.Transform(point, camera.View * camera.Projection);
        var drawn = (new Vector2(clip.X, clip.Y) / clip.W + Vector2.One) / 2 * Screen.Size;
        AssertNear(screen, new(drawn, screen.Z));
        Assert.InRange(clip.Z / clip.W, -1, 1);
    }

    [Fact]
    public void DrawersGoByLayerThenOrderThenDepthThenAge()
    {
        List<string> drawn = [];
        void Add(string name, SortingLayer sorting, int order, float z, int layer = Layers.Default)
        {
            var spy = new Node(name) { Position = new(0, 0, z), Layer = layer }.Add<Spy>();
            spy.SortingLayer = sorting;
            spy.Order = order;
            spy.Drawn = drawn;
        }

        Add("overlay", SortingLayer.Overlay, int.MinValue, 0);
        Add("high", SortingLayer.Scene, 70000, 50);
        Add("near", SortingLayer.Scene, 0, -1);
        Add("older", SortingLayer.Scene, 0, 1);
        Add("younger", SortingLayer.Scene, 0, 1);
        Add("hidden", SortingLayer.Scene, 0, 0, Layers.Hidden);
        Add("low", SortingLayer.Scene, -61000, -50);
        World.Find("older")!.Active = false;
        World.Roots.Single(node => node.Name == "older").Active = true;

        Rendering.ListsWhenHeadless = true;
        Frames();
        Assert.Equal(["low", "older", "younger", "near", "high", "overlay"], drawn);
    }

    [Fact]
    public void AGrabEndsWithoutAWindowAndWithoutItsCamera()
    {
        var owner = new Node("owner").Add<ScreenVolume>();
        var grab = owner.Run(camera.Grab(new RenderTexture(8, 8)));
        Assert.False(grab.IsDone);
        Frames(2);
        Assert.True(grab.IsDone);

        grab = owner.Run(camera.Grab(new RenderTexture(8, 8)));
        camera.Node.Destroy();
        Frames(2);
        Assert.True(grab.IsDone);
    }

    private static void AssertNear(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 0.05f, $"{actual} is not {expected}");

    private sealed class Spy : Drawer
    {
        public List<string> Drawn { get; set; } = [];

        protected internal override void Draw(Batcher batcher) => Drawn.Add(Node.Name);
    }
}
