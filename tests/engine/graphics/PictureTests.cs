/*
 * Draws sprites, shaders, groups, volumes, particles and figures in a real window and compares
 * single pixels or counts of pixels. The orthographic camera shows exactly 640 by 360 units, so a
 * world position is also a pixel, counted from the lower left. Most tests cover the screen with
 * Fill, change something and call AssertPixel. Reading the pixels already shows changes made since
 * the last step, so host.Step is called only where a frame has to pass.
 */
namespace Tideward.Engine.Tests.Graphics;

/// <summary>Draws in a real window, under a camera whose units are its pixels, and looks at the result.</summary>
public class PictureTests : WorldTest
{
    private const int Width = 640;
    private const int Height = 360;

    /// <summary>
    /// A field initializer runs before the base constructor, so the window is open before WorldTest
    /// sets up its world.
    /// </summary>
    private readonly Host host = Host.Windowed("test", Width, Height, scripted: true);
    private readonly Camera camera;

    public PictureTests()
    {
        camera = new Node("camera") { Position = new(Width / 2, Height / 2, -10) }.Add<Camera>();
        camera.Orthographic = true;
        // Half of 360 units above and below the centre make one unit one pixel.
        camera.HalfHeight = Height / 2;
        camera.ShowsEffects = true;
        Screen.Resize(Width, Height);
    }

    public override void Dispose()
    {
        // The window closes while the world still stands, and the base class clears up after it.
        host.Dispose();
        base.Dispose();
    }

    [WindowFact]
    public void A_texture_stands_upright_mirrors_and_takes_later_pixels()
    {
        var texture = new Texture(2, 2) { Smooth = false };
        // Row zero is the top one. The lower row stays unset and lets the black background
        // through.
        texture.SetPixels(0, 0, 2, 1, [255, 0, 0, 255, 0, 255, 0, 255]);
        var drawer = Fill(Color.White, texture);
        AssertPixel(Color.Red, 100, 300);
        AssertPixel(Color.Black, 100, 50);

        // The texture has been drawn by now, so these pixels must reach a copy already in use.
        // Alpha 128 over black leaves half the blue.
        texture.SetPixels(0, 1, 1, 1, [0, 0, 255, 128]);
        // Mirroring swaps the columns, so green moves to the left and the new blue pixel to the
        // right.
        drawer.Node.LocalScale = new(-1, 1, 1);
        AssertPixel(Color.Green, 100, 300);
        AssertPixel(new(0, 0, 0.5f), 500, 50);
    }

    [WindowFact]
    public void A_picture_of_nothing_but_white_takes_any_tint()
    {
        Fill(new(0.5f, 1, 0.2f), PictureOf(Rgba.White, 8));
        AssertPixel(new(0.5f, 1, 0.2f));
    }

    [WindowFact]
    public void A_picture_without_halves_is_also_seen_when_it_shrinks()
    {
        // At 2560 pixels a side the picture shrinks to a quarter in width and a seventh in height.
        // OpenGL would read black if it then looked for smaller copies that are missing.
        var picture = PictureOf(new(255, 0, 0, 255), 4 * Width);
        picture.HasHalves = false;
        Fill(Color.White, picture);
        AssertPixel(Color.Red);
    }

    [WindowFact]
    public void A_texture_of_one_channel_keeps_red_alone_and_a_coarse_one_all_three()
    {
        var source = Fill(new(0.6f, 1, 0));
        RenderTexture grey = RenderTexture.Borrow(8, 8, RenderFormat.OneChannel), coarse = new(8, 8, RenderFormat.Coarse);
        source.Run(camera.Grab(grey));
        source.Run(camera.Grab(coarse));
        host.Step();

        var shown = Fill(Color.White, grey);
        // Only the red of 0.6 was kept, and it is shown in all three channels.
        AssertPixel(new(0.6f, 0.6f, 0.6f));
        shown.Sprite = new Sprite(coarse);
        AssertPixel(new(0.6f, 1, 0));
        grey.GiveBack();
        // A texture given back may be lent again only for the same format, or the next borrower
        // would lose its green and blue.
        Assert.NotSame(grey, RenderTexture.Borrow(8, 8));
    }

    [WindowFact]
    public void Tint_added_colour_and_blends_come_out_as_named()
    {
        Fill(new(0.5f, 0.5f, 0));
        // Half of (0, 0.5, 1) over half of (0.5, 0.5, 0) gives (0.25, 0.5, 0.5).
        var top = Fill(new(0, 0.5f, 1, 0.5f));
        AssertPixel(new(0.25f, 0.5f, 0.5f));
        // The added colour counts by its own alpha: red rises from 0 to 0.5 before the blend,
        // which adds 0.25 to the pixel.
        top.AddedColor = Color.Red.WithAlpha(0.5f);
        AssertPixel(new(0.5f, 0.5f, 0.5f));
        top.OwnMaterial.Blend = Blend.Additive;
        // Additive keeps all that lies below and adds the top by its alpha: 0.5 + 0.5 × 0.5 =
        // 0.75.
        AssertPixel(new(0.75f, 0.75f, 0.5f));
        top.AddedColor = Color.Clear;
        top.Color = new(0.5f, 1, 1);
        top.OwnMaterial.Blend = Blend.Multiply;
        AssertPixel(new(0.25f, 0.5f, 0));
        // OwnMaterial belongs to this drawer alone, so the shared default must not have changed.
        Assert.Equal(Blend.Normal, Material.Default.Blend);
    }

    /// <summary>
    /// Every step sets a value that outranks those before it and leaves them in place, so each new
    /// colour proves the precedence.
    /// </summary>
    [WindowFact]
    public void A_shader_takes_the_drawers_value_then_the_materials_then_the_global_one_then_its_own()
    {
        Assets.Add("TestLevel.glsl", """
            uniform float _Level = 0.2;
            vec4 shade()
            {
            #ifdef BLUE
                return vec4(0.0, 0.0, _Level, 1.0);
            #else
                return vec4(_Level, 0.0, 0.0, 1.0);
            #endif
            }
            """);
        Assets.Add("test.material", "TestLevel shader=TestLevel");
        var drawer = Fill(Color.White);
        drawer.Material = Assets.Load<Material>("TestLevel")!;
        AssertPixel(new(0.2f, 0, 0));
        ShaderValues.Global.Set("_Level", 0.4f);
        AssertPixel(new(0.4f, 0, 0));
        drawer.Material.Values.Set("_Level", 0.6f);
        AssertPixel(new(0.6f, 0, 0));
        drawer.OwnValues.Set("_Level", 0.8f);
        // The keyword picks the other branch of the shader, and the drawer's value must hold there
        // too.
        ShaderValues.Global.SetKeyword("BLUE", true);
        AssertPixel(new(0, 0, 0.8f));
    }

    [WindowFact]
    public void A_group_that_fades_as_one_lets_nothing_inside_it_show_through()
    {
        var canvas = new Node("canvas").Add(new Canvas { Camera = camera });
        var group = new Node("figure", canvas.Node).Add(new Group { Alpha = 0.5f });
        foreach (var color in new[] { Color.Green, Color.Red })
            new Node("part", group.Node).Add(new Image { Color = color }).Box.Size = new(Width, Height);
        // Faded one by one, green leaves 0.5, and red at half strength halves that to 0.25.
        AssertPixel(new(0.5f, 0.25f, 0));

        group.FadesAsOne = true;
        // Faded as one, red first hides green completely, and only the result is halved.
        AssertPixel(new(0.5f, 0, 0));

        // What lies beyond its reach may be missing, and the rest is where it was.
        var spot = new Node("spot", group.Node).Add(new Image { Color = Color.Blue }).Box;
        (spot.Size, spot.At, group.Box.Size, group.Reach) = (new(20, 20), new(100, 50), new(300, 200), 10);
        AssertAt(new(0, 0, 0.5f), spot.At);
        AssertAt(new(0.5f, 0, 0), new(155, 0));
        AssertAt(Color.Black, new(165, 0));

        // Places are in canvas units from the middle of the screen, so they are scaled before they
        // become pixels.
        void AssertAt(Color expected, Vector2 place) => AssertPixel(
            expected, (int)(Width / 2 + place.X * canvas.PixelsPerUnit), (int)(Height / 2 + place.Y * canvas.PixelsPerUnit));
    }

    [WindowFact]
    public void A_sliced_sprite_keeps_its_border()
    {
        var texture = new Texture(3, 1) { Smooth = false };
        texture.SetPixels(0, 0, 3, 1, [255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255]);
        var drawer = Fill(Color.White);
        // At 0.1 pixels per unit each border pixel is 10 units wide, so red ends between 8 and 12.
        // Plain stretching would make it 213 wide.
        drawer.Sprite = new Sprite(texture, pixelsPerUnit: 0.1f) { Border = new(1, 0, 1, 0) };
        drawer.Fit = SpriteFit.Sliced;
        AssertPixel(Color.Red, 8);
        AssertPixel(Color.Green, 12);
        AssertPixel(Color.Blue, Width - 8);
    }

    [WindowFact]
    public void A_line_has_its_width_and_its_colours()
    {
        var line = new Node("line").Add<LineDrawer>();
        line.Width = 20;
        line.StartColor = Color.Red;
        line.EndColor = Color.Blue;
        line.SetPoints(new(0, 100, 0), new(300, 100, 0), new(300, 400, 0));
        // The line is 600 long, and this place is a quarter of the way along it.
        AssertPixel(new(0.75f, 0, 0.25f), 150, 100);
        // This is the outer corner of the bend, which neither stretch covers by itself. It lies
        // halfway, so both colours are equal.
        AssertPixel(new(0.5f, 0, 0.5f), 308, 92);
        // Half the width is 10, so the line ends at a height of 110.
        AssertPixel(Color.Black, 150, 112);
    }

    [WindowFact]
    public void More_quads_than_one_buffer_holds_are_all_drawn()
    {
        var mesh = new Node("dots").Add<MeshDrawer>().Mesh = new Mesh();
        var square = Mesh.Square();
        // These 25600 quads have 102400 corners, more than a 16-bit index can reach. Each square
        // sits on the centre of its own pixel, so any quad lost lowers the count.
        for (var i = 0; i < Width * 40; i++)
            mesh.Append(square, Matrix4x4.CreateTranslation(i % Width + 0.5f, i / Width + 0.5f, 0));
        Assert.Equal(Width * 40, host.ReadPixels().Count(pixel => pixel == Rgba.White));
    }

    [WindowFact]
    public void A_grab_holds_the_picture_upright_from_before_or_after_its_camera()
    {
        var drawer = Fill(Color.Red);
        // Red now covers only the upper half, which tells an upright picture from one upside down.
        drawer.Node.Position += new Vector3(0, Height / 2, 0);
        var before = new RenderTexture(64, 36);
        var after = new RenderTexture(64, 36);
        var direct = new RenderTexture(8, 8);
        drawer.Run(camera.Grab(before, beforeDraw: true));
        drawer.Run(camera.Grab(after, blurRounds: 1));
        host.Step(draw: false);
        // DrawInto must work at once, even for a camera that takes no part in the frames.
        camera.Enabled = false;
        camera.DrawInto(direct);

        Assert.Equal(0, before.ReadPixels()[0].R);
        Assert.Equal((255, 0), (after.ReadPixels()[0].R, after.ReadPixels()[^1].R));
        // Row 19 of 36 lies just below the edge, so any red in it comes from the blur.
        Assert.InRange(after.ReadPixels()[64 * 19].R, 20, 120);
        Assert.Equal((255, 0), (direct.ReadPixels()[0].R, direct.ReadPixels()[^1].R));
    }

    [WindowFact]
    public void Volumes_blend_in_by_their_weight()
    {
        var drawer = Fill(Color.Red);
        var volume = new Node("volume").Add<ScreenVolume>();
        volume.Grey = 1;
        volume.Blur = 1;
        volume.ZoomBlur = 1;
        volume.Weight = 0.5f;
        // Red has a grey of about 0.3. Half of each gives 0.5 + 0.15 and 0.15, and the blurs
        // change nothing on a plain picture.
        AssertPixel(new(0.65f, 0.15f, 0.15f));

        volume.Grey = 0;
        volume.Flash = Color.Blue;
        AssertPixel(new(0.5f, 0, 0.5f));

        volume.Flash = Color.Clear;
        volume.MotionBlur = 1;
        volume.Weight = 1;
        // This frame leaves a red picture behind for the motion blur to mix in, and 0.85 of it is
        // still seen under the green.
        host.Step();
        drawer.Color = Color.Green;
        AssertPixel(new(0.85f, 0.15f, 0));

        ScreenVolume.Allowed = false;
        AssertPixel(Color.Green);
    }

    [WindowFact]
    public void Damaged_pictures_and_shaders_are_named_and_stood_in_for()
    {
        var file = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
        host.SaveScreenshot(file);
        var png = File.ReadAllBytes(file);
        File.Delete(file);

        // Ten bytes end just after the PNG signature, and sixty end after the header but before
        // the picture is complete.
        foreach (var length in (int[])[10, 60])
        {
            Fill(Color.White, (Texture)AssetSource.In("torn.png", _ => png[..length])[0].Load());
            Assert.Contains(new Rgba(255, 0, 200, 255), host.ReadPixels());
            // Exactly one error is expected in each round, so a damaged picture must not be
            // reported again with every frame.
            Assert.StartsWith("torn.png", Assert.Single(TakeErrors()));
        }

        foreach (var fault in (Exception[])[new FileNotFoundException(), new ContentException("lost.png", 0, "damaged")])
        {
            // The picture loads and is drawn once. Only after Unload does its source fail, so the
            // fault comes up while drawing.
            var isThere = true;
            var lost = (Texture)AssetSource.In("lost.png", _ => isThere ? png : throw fault)[0].Load();
            Fill(Color.White, lost);
            host.Step();
            lost.Unload();
            isThere = false;
            Assert.Contains(new Rgba(255, 0, 200, 255), host.ReadPixels());
            Assert.StartsWith("lost.png", Assert.Single(TakeErrors()));
        }

        Assets.Add("TestBroken.glsl", "vec4 shade() { return nothing; }");
        // The shader names something undeclared and cannot compile, yet the drawer must still
        // appear in its own colour.
        Fill(Color.Green).Material = new Material(Shader.Find("TestBroken")!);
        AssertPixel(Color.Green);
        Assert.StartsWith("TestBroken.glsl", Assert.Single(TakeErrors()));
    }

    [WindowFact]
    public void Nothing_comes_between_the_drawers_of_a_sorting_group()
    {
        var group = new Node("group").Add<SortingGroup>();
        var (top, bottom) = (Fill(Color.Red), Fill(Color.Green));
        top.Node.SetParent(group.Node);
        bottom.Node.SetParent(group.Node);
        (top.Order, bottom.Order, Fill(Color.Blue).Order) = (9, -9, 1);
        AssertPixel(Color.Blue);
        group.Order = 2;
        AssertPixel(Color.Red);
        // Inside the group the drawers' own orders still count, and -9 now lies above -10.
        top.Order = -10;
        AssertPixel(Color.Green);
        // Without the group, -10 and -9 compete with blue's 1 directly and lose.
        group.Enabled = false;
        AssertPixel(Color.Blue);
    }

    [WindowFact]
    public void Still_water_shows_what_stands_above_it_upside_down_but_not_what_lies_on_the_ground()
    {
        const int Middle = Height / 2, Higher = Height / 8;
        camera.IsMain = camera.Clears = true;
        var figure = Fill(Color.Red).Node;
        // The figure now begins at 180 + 45 = 225. Mirrored at the water's 180, its edge lies at
        // 135, so 158 stays black and 90 is red.
        figure.Position += new Vector3(0, Height / 2 + Higher, 0);
        var shore = new Node("water") { Position = figure.Position with { Y = Middle } };
        var water = shore.Add(new ReflectCamera { Order = -1, Color = Color.White });
        World.Step(0.02f);
        AssertPixel(Color.Black, y: Middle - Higher / 2);
        AssertPixel(Color.Red, y: Middle - Higher * 2);

        ReflectCamera.staticEnabled = false;
        AssertPixel(Color.Black, y: Middle - Higher * 2);
        ReflectCamera.staticEnabled = true;
        // The figure has order 0 and drops out of the reflection, as things lying on the ground
        // do.
        water.LowestOrder = 1;
        AssertPixel(Color.Black, y: Middle - Higher * 2);
    }

    [WindowFact]
    public void Haze_bends_a_straight_edge_a_little()
    {
        Fill(Color.White).Node.Position += new Vector3(Width / 2, 0, 0);
        var straight = host.ReadPixels();
        new Node("volume").Add<ScreenVolume>().Haze = 1;
        // The edge is 360 pixels high. At least 90 pixels must change, but on average no more than
        // six in a row.
        Assert.InRange(host.ReadPixels().Zip(straight).Count(pair => pair.First != pair.Second), Height / 4, Height * 6);
    }

    [WindowFact]
    public void Bloom_spills_from_what_is_bright_unless_the_player_switched_it_off()
    {
        Fill(new(0.3f, 0.3f, 0.3f));
        Fill(Color.White).Node.Position += new Vector3(0, Height / 2, 0);
        new Node("volume").Add<ScreenVolume>().Bloom = 1;
        AssertPixel(new(0.3f, 0.3f, 0.3f), y: 20);
        // This is the first row below the white, at a height of 179. Without bloom it would read
        // about 77.
        Assert.InRange(host.ReadPixels()[Height / 2 * Width].R, 90, 200);
        ScreenVolume.BloomAllowed = false;
        AssertPixel(new(0.3f, 0.3f, 0.3f), 0, Height / 2 - 1);
    }

    [WindowFact]
    public void Particles_bounce_off_the_layers_of_their_mask_and_fall_through_others()
    {
        // The floor's upper side is at 90 + 10 = 100, where the particle has to come to rest.
        var floor = new Node("floor") { Position = new(Width / 2, 90, 0) }.Add<BoxShape>();
        floor.Size = new(Width, 20, 20);
        Assets.Add("TestDot_0", new Sprite(Texture.White, pixelsPerUnit: 0.1f));
        Assets.Add("test.template", "TestDrop\n  +Particles frames=TestDot burst=1 life=9 gravity=400 collisionMask=Default");
        Assets.Load<Template>("TestDrop")!.Spawn<Particles>().Node.Position = new(Width / 2, 200, 0);
        Seconds(3);
        AssertPixel(Color.White, y: 100);
        // The mask names only Default, so the floor no longer stops anything. In one second,
        // gravity of 400 pulls the particle 200 down and out of the picture.
        floor.Node.Layer = Layers.Hidden;
        Seconds(1);
        AssertPixel(Color.Black, y: 100);
    }

    [WindowFact]
    public void At_half_rate_a_figure_shows_each_pose_twice_and_still_travels()
    {
        Assets.Add("TestDot", new Sprite(Texture.White, pixelsPerUnit: 0.1f));
        Assets.Add("test.rig", """
            slider unit=1
              bone root
              slot dot root TestDot
              motion slide length=1
                move root 0=0,0 1=600,0
            """);
        Assets.Add("test.template", "TestFigure at=20,180\n  +Skeleton rig=slider motion=slide\n  +SkeletonDrawer");
        var figure = Assets.Load<Template>("TestFigure")!.Spawn<Skeleton>();
        Assert.Equal(6, PlacesInSixSteps());
        SkeletonDrawer.HalfRate = true;
        Assert.Equal(3, PlacesInSixSteps());
        // The pose still changes every second step, but the node moves in each one, and that must
        // not be held back.
        Assert.Equal(6, PlacesInSixSteps(travel: 1));

        // Counts the different places of the first white pixel. Each of the six rounds moves,
        // steps and reads in turn, since the query runs them one by one as Count asks.
        int PlacesInSixSteps(float travel = 0) => Enumerable.Range(0, 6).Select(_ =>
        {
            figure.Node.Position += new Vector3(0, travel, 0);
            host.Step();
            return Array.IndexOf(host.ReadPixels(), Rgba.White);
        }).Distinct().Count();
    }

    [WindowFact]
    public void A_window_that_grows_has_room_for_the_next_picture()
    {
        Fill(Color.Red);
        host.Resize(Width + 160, Height + 90);
        // The pixel at 798 lies beyond the old width of 640, so it is red only if the picture grew
        // with the window.
        Assert.Equal(Color.Red, host.ReadPixels()[Screen.Width - 2].ToColor());
    }

    /// <summary>
    /// Goes through a real picture file, so the texture comes from the same loader as game content.
    /// The bytes are in memory before the file is deleted.
    /// </summary>
    private static Texture PictureOf(Rgba color, int side)
    {
        var file = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
        PictureFile.Write(file, [.. Enumerable.Repeat(color, side * side)], side, side);
        var png = File.ReadAllBytes(file);
        File.Delete(file);
        return (Texture)AssetSource.In("picture.png", _ => png)[0].Load();
    }

    /// <summary>
    /// Covers the whole screen. Of two fills with equal order and depth, the later one lies on top.
    /// </summary>
    private static SpriteDrawer Fill(Color color, Texture? texture = null)
    {
        var drawer = new Node("fill") { Position = new(Width / 2, Height / 2, 0) }.Add<SpriteDrawer>();
        drawer.Sprite = new Sprite(texture ?? Texture.White);
        drawer.Color = color;
        drawer.Fit = SpriteFit.Stretched;
        drawer.Size = new(Width, Height);
        return drawer;
    }

    private void AssertPixel(Color expected, int x = Width / 2, int y = Height / 2)
    {
        // ReadPixels begins with the top row, while y counts from the bottom, so the row is turned
        // round.
        var actual = host.ReadPixels()[(Height - 1 - y) * Width + x].ToColor();
        // The tolerance is about six steps of 255, enough for rounding in the blends.
        Assert.True((actual - expected).ToVector().Length() < 0.025f, $"The pixel at {x},{y} is {actual}, not {expected}.");
    }
}
