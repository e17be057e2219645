/*
 * Measures how pictures reach the graphics card over several frames and what is seen meanwhile.
 * After each draw the camera copies its image into a texture, from which Look takes one pixel per
 * strip. LooksUntil steps the host until a condition holds, and checks in every frame that the
 * limit on bytes is kept and that no frame had to wait. The counts come from static events of
 * Texture, so the constructor subscribes and Dispose unsubscribes.
 */
namespace Tideward.Engine.Tests.Graphics;

/// <summary>
/// Four pictures side by side that are shown for the first time. Each is larger than the amount that one frame may send to the
/// card.
/// </summary>
public class ArrivalTests : WorldTest
{
    private const int Width = 640;
    private const int Height = 360;
    private const int Strips = 4;
    private const int Side = 1450;
    /// <summary>
    /// Four bytes a pixel and a third more for the smaller levels make 16/3 bytes: 1450 * 1450 * 16
    /// / 3 = 11,213,333.
    /// </summary>
    private const long PictureBytes = Side * Side * 16L / 3;
    /// <summary>
    /// 9,437,184 bytes, less than one picture, so each needs at least two frames.
    /// </summary>
    private const long MostBytes = 9 << 20;

    /// <summary>
    /// Written once and shared by the tests. The name hides System.IO.File, which is therefore
    /// spelled out further down.
    /// </summary>
    private static readonly Lazy<byte[]> File = new(WritePicture);

    private readonly Host host = Host.Windowed("test", Width, Height, scripted: true);
    private readonly Camera camera;
    private readonly RenderTexture picture = new(Width, Height);
    private int awaited, sent;

    public ArrivalTests()
    {
        Screen.Resize(Width, Height);
        // With half the height as its extent and its place in the middle, one unit is one pixel
        // and the origin is the lower left corner.
        camera = new Node("camera") { Position = new(Width / 2, Height / 2, -10) }.Add<Camera>();
        camera.Orthographic = true;
        camera.HalfHeight = Height / 2;
        camera.AfterDraw += _ => camera.CopyPicture(picture);
        Texture.Awaited += CountAwaited;
        Texture.Sent += CountSent;
    }

    public override void Dispose()
    {
        Texture.Awaited -= CountAwaited;
        Texture.Sent -= CountSent;
        host.Dispose();
        base.Dispose();
        GC.SuppressFinalize(this);
    }

    [WindowFact]
    public void A_part_of_a_page_comes_whole_and_begins_to_move_then()
    {
        // If it rises evenly, the alpha gains 1/30 in each of 60 frames a second, about 8.5 of
        // 255. Had the motion begun while pictures were missing, the part would be far brighter at
        // first sight than the 40 allowed below.
        Assets.Add("test.graph", "TestMotion\n  state ShowAnim\n    set . Group.Alpha 0=0 0.5=1");
        var canvas = new Node("canvas").Add(new Canvas { Camera = camera });
        var part = new Node("part", canvas.Node);
        part.Add<Group>();
        part.Add<StateMachine>().Graph = Assets.Load<StateGraph>("TestMotion");
        for (var strip = 0; strip < Strips; strip++)
        {
            var box = new Node("strip", part).Add(new Image { Sprite = NewSprite() }).Box;
            (box.AnchorMin, box.AnchorMax) = (new((float)strip / Strips, 0), new((strip + 1f) / Strips, 1));
        }

        // The last look is the one that ended the wait. Before it all strips must be dark, and in
        // it all four must show at once.
        Assert.All(LooksUntil(look => look[0] > 0).SkipLast(1), look => Assert.All(look, strip => Assert.Equal(0, strip)));
        Assert.All(Look(), strip => Assert.InRange(strip, 1, 40));
    }

    [WindowFact]
    public void A_figure_comes_whole()
    {
        Assets.Add("left", NewSprite());
        Assets.Add("right", NewSprite());
        Assets.Add("test.rig", $"""
            pair unit=1
              bone root
              bone east root {Side},0
              slot left root left
              slot right east right
            """);
        // The root stands at x = (640 - 1450) / 2 = -405 and the other bone at 1045. Pictures
        // centred there meet at 320, the middle of the view, so a missing one would leave half of
        // it dark.
        Assets.Add("test.template", $"TestFigure at={(Width - Side) / 2},{Height / 2}\n  +Skeleton rig=pair\n  +SkeletonDrawer");
        Assets.Load<Template>("TestFigure")!.Spawn();
        var looks = LooksUntil(look => look.Max() > 0);
        // At least one empty frame proves that there was something to wait for.
        Assert.True(looks.Count > 1);
        Assert.All(looks[^1], strip => Assert.Equal(255, strip));
    }

    [WindowFact]
    public void A_place_stays_until_the_next_has_come()
    {
        // Both places use the same red picture under different names, so any gap during the change
        // shows as a strip below 255.
        foreach (var place in (string[])["red", "blue"])
        {
            for (var strip = 0; strip < Strips; strip++)
                Assets.Add($"{place}_{strip}", NewSprite());
        }

        // The centres lie at 80, 240, 400 and 560, each strip being 160 wide. The node's name is
        // the number that ends the name of its sprite.
        var drawers = Enumerable.Range(0, Strips).Select(strip =>
        {
            var drawer =
                new Node($"{strip}") { Position = new((strip + 0.5f) * Width / Strips, Height / 2, 0) }.Add<SpriteDrawer>();
            (drawer.Fit, drawer.Size) = (SpriteFit.Stretched, new(Width / Strips, Height));
            return drawer;
        }).ToArray();
        var layers = new SceneryLayers(
            camera, drawers.Select(drawer => (drawer.Node, (Action<Sprite?>)(sprite => drawer.Sprite = sprite))));
        layers.Show("red");
        host.Step();
        // The first place has nothing before it to keep on show, so its waiting is not held
        // against the second.
        awaited = 0;

        layers.Show("blue");
        var old = drawers[0].Sprite;
        // The wait ends as the first drawer changes; the others must have changed in that same
        // frame.
        var looks = LooksUntil(_ => drawers[0].Sprite != old);
        Assert.All(looks, look => Assert.All(look, strip => Assert.Equal(255, strip)));
        Assert.All(drawers, drawer => Assert.Same(Assets.Load<Sprite>($"blue_{drawer.Node.Name}"), drawer.Sprite));
    }

    [WindowFact]
    public void A_cover_stays_until_nothing_has_been_missing_for_some_frames()
    {
        Rendering.Covers++;
        var cover = camera.Run(Rendering.Settle());
        // The cover is already waiting when the late picture turns up, and must start to wait for
        // it too.
        host.Step();
        var late = new Node("late") { Position = new(Width / 2, Height / 2, 0) }.Add(new SpriteDrawer { Sprite = NewSprite() });
        LooksUntil(_ => cover.IsDone);
        Rendering.Covers--;
        host.Step();
        Assert.Equal((1, 0, true), (sent, awaited, late.Sprite!.IsSeen));
    }

    [WindowFact]
    public void A_cover_does_not_wait_for_pictures_that_are_sent_ahead()
    {
        // So many that even a busy machine has not sent them all by then.
        var later = Enumerable.Range(0, 24).Select(_ => NewSprite()).ToArray();
        // 24 pictures come to some 269 million bytes, at least 29 frames at the limit, while the
        // shown one has to overtake them.
        Sprite.Prepare(later);
        var shown = new Node("shown") { Position = new(Width / 2, Height / 2, 0) }.Add(new SpriteDrawer { Sprite = NewSprite() });
        Rendering.Covers++;
        var cover = camera.Run(Rendering.Settle());
        LooksUntil(_ => cover.IsDone);
        Rendering.Covers--;
        Assert.True(shown.Sprite!.Texture.IsReady);
        Assert.Contains(later, sprite => !sprite.Texture.IsReady);
        // Sending is static state, so the rest is finished before the test ends.
        LooksUntil(_ => !Texture.IsSending);
    }

    [WindowFact]
    public void Pictures_make_room_for_each_other_but_none_of_the_last_minute_does()
    {
        // The budget set next is two and a half pictures, so two fit and a third is too much.
        var usual = Texture.BytesKept;
        (Texture.BytesKept, App.IsMemoryShort) = (PictureBytes * 5 / 2, true);
        var sprites = Enumerable.Range(0, 5).Select(_ => NewSprite()).ToArray();
        var drawer = new Node("late") { Position = new(Width / 2, Height / 2, 0) }.Add<SpriteDrawer>();
        Show(0, 1);
        drawer.Enabled = false;
        Pass(61);
        drawer.Enabled = true;
        Show(2);
        Pass(1);
        // The third picture exceeds the budget, and 0 is the one unused for longest. It was last
        // shown more than a minute ago, so it may go.
        Assert.Equal([false, true, true, false, false], sprites.Select(sprite => sprite.Texture.IsReady));
        Show(3, 4, 0);
        Pass(1);
        // Four pictures are over the budget, but only 1 is older than a minute and leaves. The
        // rest stay in spite of the limit.
        Assert.Equal([true, false, true, true, true], sprites.Select(sprite => sprite.Texture.IsReady));

        // Nothing else has to come for that. What is held stays.
        sprites[3].Texture.Retain();
        Pass(61);
        // All have passed the minute now. 2 and 4 go, the oldest first, but 3 is passed over
        // because it is retained, and the two that remain fit.
        Assert.Equal([true, false, false, true, false], sprites.Select(sprite => sprite.Texture.IsReady));

        // It is less room than usual, for as long as the machine's memory is short.
        App.IsMemoryShort = false;
        Pass(600);
        Assert.Equal(usual, Texture.BytesKept);

        void Pass(int seconds)
        {
            // Only the first frame of a span is drawn; the others just let time pass, which keeps
            // ten minutes, or 36,000 steps, affordable.
            for (var frame = 0; frame < seconds * 60; frame++)
                host.Step(draw: frame == 0);
        }

        void Show(params int[] places)
        {
            foreach (var place in places)
            {
                drawer.Sprite = sprites[place];
                host.Step();
            }
        }
    }

    /// <summary>Who logs out sees the title at once, long before they would have made room for its own.</summary>
    [WindowFact]
    public void Pictures_of_a_run_leave_the_card_with_it()
    {
        var sprite = NewSprite();
        new Node("shown") { Position = new(Width / 2, Height / 2, 0) }.Add<SpriteDrawer>().Sprite = sprite;
        host.Step();
        Assert.True(sprite.Texture.IsReady);
        World.Reset();
        Assert.False(sprite.Texture.IsReady);
    }

    [WindowFact]
    public void A_template_sends_ahead_what_its_copies_show_at_first()
    {
        var (first, worn, later) = (NewSprite(), NewSprite(), NewSprite());
        Assets.Add("first", first);
        Assets.Add("worn", worn);
        Assets.Add("later", later);
        Assets.Add("doll.rig", "Doll\n  bone root\n  slot coat root worn");
        Assets.Add("thing.template", "Thing\n  on\n    +SpriteDrawer sprite=first\n  figure\n    +Skeleton rig=Doll\n"
            + "  off active=false\n    +SpriteDrawer sprite=later");
        // Nothing is spawned. Prepare has to find the sprite of a drawer and the one in the rig's
        // slot, and to leave out the node that starts inactive.
        Assets.Load<Template>("Thing")!.Prepare();
        LooksUntil(_ => !Texture.IsSending);
        Assert.Equal((true, true, false), (first.Texture.IsReady, worn.Texture.IsReady, later.Texture.IsReady));
    }

    private static byte[] WritePicture()
    {
        // PictureFile writes to a path, so a temporary file is needed for a moment to get the
        // bytes.
        var path = Path.Combine(Path.GetTempPath(), Path.GetRandomFileName());
        PictureFile.Write(path, [.. Enumerable.Repeat(new Rgba(255, 0, 0, 255), Side * Side)], Side, Side);
        var bytes = System.IO.File.ReadAllBytes(path);
        System.IO.File.Delete(path);
        return bytes;
    }

    /// <summary>
    /// Every call loads a texture of its own from the shared bytes, so each has to be sent by
    /// itself. The picture is red, whatever its name says.
    /// </summary>
    private static Sprite NewSprite() => new((Texture)AssetSource.In("white.png", _ => File.Value)[0].Load());

    private void CountAwaited(Texture _) => awaited++;

    private void CountSent(Texture texture, int? frames) => sent++;

    /// <summary>
    /// How bright each strip was in every frame. None of them may send more than its share, or wait for a picture.
    /// </summary>
    private List<int[]> LooksUntil(Predicate<int[]> isOver)
    {
        List<int[]> looks = [];
        do
        {
            // Ends a wait that would otherwise never be over.
            Assert.InRange(looks.Count, 0, 600);
            var before = Texture.BytesSent;
            host.Step();
            Assert.InRange(Texture.BytesSent - before, 0, MostBytes);
            Assert.Equal(0, awaited);
            looks.Add(Look());
            Thread.Sleep(2);
        }
        while (!isOver(looks[^1]));
        return looks;
    }

    private int[] Look()
    {
        // Takes the middle row and the centre of each strip, for strip 1 at 3 * 640 / 4 / 2 = 240.
        // Red alone is enough, as the pictures have no other colour.
        var pixels = picture.ReadPixels();
        return [.. Enumerable.Range(0, Strips)
            .Select(strip => (int)pixels[Height / 2 * Width + (strip * 2 + 1) * Width / Strips / 2].R)];
    }
}
