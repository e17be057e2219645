/*
 * Checks components that adjust their node, or something beside it, to the screen, the camera or
 * the passing of time. Each test builds bare nodes, adds the component, lets at least one frame
 * pass so that it can act, and compares the numbers. Some tests then disable the component and
 * expect its change to be undone at once, without another frame.
 */
namespace Tideward.Tests.Media;

/// <summary>The small components that a template puts beside what it wants to move.</summary>
public sealed class SceneryPartTests : WorldTest
{
    /// <summary>
    /// The sizes are measured against 1136 x 640. At 4:3 a width of 1136 goes with a height of 852,
    /// hence 852 / 640. At 2340 x 1080 a height of 640 goes with a width of 1386.67, rounded to
    /// 1387, which counts only with twoDirect.
    /// </summary>
    [Theory]
    [InlineData(1136, 640, false, 1)]
    [InlineData(1024, 768, false, 852 / 640f)]
    [InlineData(2340, 1080, false, 1)]
    [InlineData(2340, 1080, true, 1387 / 1136f)]
    public void Content_before_a_camera_grows_on_screens_of_another_shape(int width, int height, bool twoDirect, float expected)
    {
        Screen.Resize(width, height);
        var content = new Node("content").Add(new CameraContentScale { twoDirect = twoDirect });
        Frames();
        Assert.Equal(expected, content.Node.LocalScale.X, 4);
    }

    [Fact]
    public void A_camera_opens_its_view_for_a_narrow_screen_and_looks_past_the_middle_of_a_wide_one()
    {
        Screen.Resize(1024, 768);
        var camera = new Node("camera").Add<Camera>();
        camera.Node.Add(new CameraScaler { orthographic = true, defaultSize = 3, screenMatchMode = Scaling.Expand });
        Frames();
        // 3 * (16/9) / (4/3) = 4: the view grows in height so that it keeps the width of a 16:9
        // screen.
        Assert.Equal(4, camera.HalfHeight, 3);

        Screen.Resize(2340, 1080);
        var offset = camera.Node.Add<CameraOffest>();
        Frames();
        Assert.Equal(4 + 4 * 7 / 9f, offset.offests.Y, 3);
        // An offset moves both edges of the frustum alike, so their sum is twice the offset, and
        // zero for a centred view.
        Assert.Equal(2 * offset.offests.Y, camera.Frustum.Top + camera.Frustum.Bottom, 3);
        offset.Enabled = false;
        Assert.Equal(0, camera.Frustum.Top + camera.Frustum.Bottom, 3);
    }

    [Fact]
    public void A_camera_can_fill_a_part_of_the_screen_and_still_knows_what_lies_under_the_pointer()
    {
        Screen.Resize(1000, 500);
        var camera = new Node("camera").Add(new Camera { Orthographic = true, HalfHeight = 5 });
        var content = new Node("content", camera.Node);
        var part = camera.Node.Add(new CustomCullCamera { cullRect = new(0.1f, 0, 0.5f, 1), scale = 10 });
        Frames();
        // The rectangle's 0.1 shifts the centre from 500 to 600 pixels; half of the 500 pixel
        // width to the left of that is 350.
        Assert.Equal((350, 500), (camera.Area.X, camera.PixelWidth));
        Assert.Equal(new Vector2(600, 250), camera.WorldToScreen(new(0, 0, 10)).XY());
        Assert.Equal(5, camera.ScreenToWorld(new(850, 250, 10)).X, 2);
        // 10 units fill 500 pixels, so -2 units make up for the 100 pixels by which the centre
        // moved.
        Assert.Equal(-2, content.Position.X, 3);

        part.Enabled = false;
        Assert.Equal((1000, 0), (camera.PixelWidth, content.Position.X));
    }

    [Fact]
    public void A_sun_is_largest_when_looked_at_and_keeps_its_place_on_other_screens()
    {
        Screen.Resize(1024, 768);
        _ = new Node("camera").Add(new Camera { IsMain = true });
        var sun = new Node("sun").Add(new SunFlare { basePosition = new(0, 0, 1000), minScale = 10, maxScale = 20 });
        Frames();
        Assert.Equal(-5000 * (4 / 3f - 16 / 9f), sun.Node.Position.X, 0.5f);
        Assert.Equal(10, sun.Node.LocalScale.X);

        sun.ScreenRationOffest = Vector3.Zero;
        var (sin, cos) = MathF.SinCos(40 * Maths.ToRadians);
        sun.basePosition = new(1000 * sin, 0, 1000 * cos);
        Frames();
        Assert.Equal(15, sun.Node.LocalScale.X, 2);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0.5f)]
    [InlineData(2, 0)]
    public void A_blow_blurs_the_screen_less_the_further_off_it_falls(float screensAside, float expected)
    {
        var camera = new Node("camera").Add(new Camera { IsMain = true, Orthographic = true });
        var blow = new Node("blow") { Position = new(screensAside * 10 * camera.Aspect, 0, 10) };
        var volume = blow.Add<ScreenVolume>();
        blow.Add(new RadialBlur { curve = new(Vector2.UnitY, new(1, 0)) });
        Frames();
        // One decimal only, because the curve has already begun to fall during the first frame.
        Assert.Equal(expected, volume.Weight, 1);
        Seconds(1);
        Assert.Equal(0, volume.Weight);
    }

    [Fact]
    public void Materials_fade_together_from_what_each_has_at_the_full()
    {
        var (near, far) = (Material.Default.Copy(), Material.Default.Copy());
        var fade = new Node("fade").Add(new MaterialAlphaManage { mats = [near, far], alphaValues = [0.8f, 0.4f] });
        Frames();
        fade.alpha = 0.5f;
        Frames();
        Assert.Equal((0.4f, 0.2f), (near.Values.FindVector("_TintColor")!.Value.W, far.Values.FindVector("_TintColor")!.Value.W));
    }

    [Fact]
    public void A_ring_begins_straight_up()
    {
        var mesh = new Node("ring").Add<MeshDrawer>();
        mesh.Node.Add(new StarMeshCreater { count = 4 });
        Frames();
        // Four corners and two triangles for each of the 4 sections; corner 3 lies on the outer
        // edge, a quarter turn on.
        Assert.Equal((16, 24), (mesh.Mesh.Vertices.Count, mesh.Mesh.Indices.Count));
        AssertNear(Vector3.UnitY, mesh.Mesh.Vertices[0].Position);
        AssertNear(2 * Vector3.UnitX, mesh.Mesh.Vertices[3].Position);
    }

    [Fact]
    public void An_image_waits_fades_out_and_takes_its_node_along()
    {
        var image = new Node("light").Add<Image>();
        image.Node.Add(new TextureAlphaUpdateManage { speed = 1, isDestory = true });
        Seconds(1);
        // Half faded after one second at speed 1, so the fade began after half a second and is
        // over at 1.5.
        Assert.Equal(0.5f, image.Alpha, 0.05f);
        Seconds(0.7f);
        Assert.False(image.IsAlive());
    }

    [Fact]
    public void A_push_is_given_once_and_a_gust_takes_back_what_it_gave()
    {
        var body = new Node("tin").Add<LooseBody>();
        var push = body.Node.Add(new MoveDamping { Distance = new(2, 0, 0), Switch = true });
        Seconds(1);
        // Still 2 after a full second: the switch turns itself off, so the push does not add up.
        Assert.Equal((false, 2f), (push.Switch, body.Velocity.X));

        var sand = new Node("sand").Add(new Particles { Drift = 3 });
        var wind = sand.Node.Add(new RandomWind { windRange = new(5, 5) });
        Frames();
        // Equal ends make the random wind exactly 5, added to the drift of 3.
        Assert.Equal(8, sand.Drift.Min);
        wind.Enabled = false;
        Assert.Equal(3, sand.Drift.Min);
    }

    [Fact]
    public void Paper_water_has_one_colour_for_each_triangle()
    {
        var surface = new Node("sea").Add<MeshDrawer>();
        surface.Node.Add(new OceanSheet { columns = 2, rows = 1 });
        surface.Node.Add<LowOcean>();
        Frames();
        var triangles = surface.Mesh.Vertices.Select(corner => corner.Uv).Chunk(3).ToArray();
        // Two cells of two triangles, each with three corners of its own, as a shared corner could
        // not carry two colours.
        Assert.Equal(4, triangles.Length);
        Assert.All(triangles, colours => Assert.Single(colours.Distinct()));
        Assert.Equal(4, triangles.DistinctBy(colours => colours[0]).Count());
    }
}
