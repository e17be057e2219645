/*
 * Runs the layout and camera code against small views and bare nodes and measures the result in
 * numbers. Each test builds its scene, changes one setting or the window size, lets frames pass
 * where layout or cameras need them, and then reads boxes, textures or camera positions. The
 * screen settings, the stored margin and the window size are static, so they reach beyond the
 * objects that a test has built.
 */
namespace Tideward.Tests.UI;

/// <summary>What fits the interface and its cameras to the screen.</summary>
public sealed class ScreenTests : KitTest
{
    [Fact]
    public void A_canvas_grows_taller_and_keeps_its_children_clear_of_top_and_bottom()
    {
        var top = Show<Image>("View dock=Top size=100\n  +Image\n  +UIRectLayout").Box;
        var canvas = top.Canvas!;
        StrangeScreenConfig.RemoveComponentUIRect(top.Node);
        StrangeScreenConfig.BorderOffseX = 48;
        StrangeScreenConfig.PageHandler(canvas.Node);
        Frames(2);
        // The box gives way by moving 18 units down, not by shrinking: its size is still 100 by
        // 100.
        Assert.Equal((new Vector2(0, -18), new Vector2(100)), (top.At, top.Size));
        Assert.Equal(StrangeScreenConfig.TEMP_PANEL_NAME, canvas.Node.Children[0].Name);
    }

    [Fact]
    public void No_stored_margin_pushes_the_buttons_out_of_the_window()
    {
        LocalStorage.screenOffse = 99999;
        StrangeScreenConfig.AutoSet();
        // The stored value is replaced before the assertion, so a failure cannot leave 99999
        // behind for other tests. AutoSet has read it by then and cut it to 60.
        LocalStorage.screenOffse = -1;
        Assert.Equal(60, StrangeScreenConfig.BorderOffseX);
    }

    [Theory]
    [InlineData("screenMatchMode=Shrink", 200, 100)]
    [InlineData("screenMatchMode=Expand", 400, 200)]
    [InlineData("matchWidthOrHeight=0.5", 300, 150)]
    public void A_box_keeps_its_shape_in_a_room_of_another(string mode, float width, float height)
    {
        // The shape is 2:1 and the room 400 by 100. Shrink is bound by the height and gives 200 by
        // 100, Expand takes the full width and overflows to 400 by 200, and 0.5 lies halfway
        // between them at 300 by 150.
        var box = Show<RectScaler>($"View size=400,100\n  Picture\n    +RectScaler targetResolution=2,1 {mode}").Box;
        Assert.Equal(new Vector2(width, height), box.Rect.Size);
    }

    [Fact]
    public void A_box_before_a_camera_fills_its_width()
    {
        var camera = new Node("Camera").Add<Camera>();
        var box = new Node("Plate", camera.Node).Add(new RectTransformScaler { width = 8, camera = camera }).Box;
        Frames();
        // The upper right corner of the box must fall on (1, 1) of the viewport, compared to two
        // decimals because the projection leaves small rounding errors.
        Assert.Equal(Vector2.One, Vector2.Round(camera.WorldToViewport(box.Node.ToWorld(new(box.Rect.Max, 0))).XY() * 100) / 100);
    }

    [Fact]
    public void A_layer_has_a_texture_of_the_window_only_while_its_effect_runs()
    {
        var main = new Node("Main").Add(new Camera { ShowsEffects = true });
        var effect = main.Node.Add<UIData>();
        var camera = new Node("Layer").Add<Camera>();
        camera.Node.Add(new HalvedLayer { targetCamera = main });
        // The second width proves that the texture follows a resize: 1920 gives 960, then 1280
        // gives 640.
        foreach (var width in new[] { 1920, 1280 })
        {
            Screen.Resize(width, 720);
            Frames();
            Assert.Equal((true, width / 2), (camera.Enabled, camera.Target?.Width));
        }

        effect.Enabled = false;
        Frames();
        Assert.Equal((false, null), (camera.Enabled, camera.Target));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_map_follows_the_pointer_and_its_camera_stops_at_the_bounds(bool orthographic)
    {
        var camera = new Node("Camera") { Position = new(0, 10, 0), Angles = new(90, 0, 0) }
            .Add(new Camera { Orthographic = orthographic });
        var drag = new Drag(camera, z: 10, new Bounds(new(0, 10, 0), new(20, 8, 20)), allowScale: true, global: true);
        var (from, to) = (new Vector2(500, 300), new Vector2(600, 340));
        // The ground point under the pointer is noted before the drag, and must lie under the new
        // pointer position afterwards.
        var grabbed = camera.ScreenToGround(from)!.Value;

        drag.MoveCameraByDrag(from, to);
        AssertNear(grabbed, camera.ScreenToGround(to)!.Value, tolerance: 0.01f);
        drag.ScaleCameraByDrag(to, 2);
        // The bounds reach 4 up and down from a height of 10, so the perspective camera comes down
        // no further than 6. The orthographic one changes its half height instead.
        Assert.Equal(orthographic ? 2.5f : 6, orthographic ? camera.HalfHeight : camera.Node.Position.Y, precision: 2);
        // Far more than the bounds allow: the camera stops at half their width of 20, which is X =
        // -10.
        drag.MoveCameraByDrag(from, from + new Vector2(9000, 0));
        Assert.Equal(-10, camera.Node.Position.X, precision: 2);
    }

    private sealed class HalvedLayer : LayerCamera<UIData>
    {
        protected override int GetDownSample() => 1;
    }
}
