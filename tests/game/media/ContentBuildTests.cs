using SkiaSharp;
using Tideward.Tools;

namespace Tideward.Tests.Media;

public sealed class ContentBuildTests : WorldTest
{
    private const string Flag = """
        <svg xmlns="http://www.w3.org/2000/svg" viewBox="-10 -40 40 50" width="40" height="50"
            data-pivot="0,0" data-slice="1,2,3,4">
          <rect y="-20" width="20" height="20" fill="red"/>
        </svg>
        """;

    private const string Cut =
        "<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 40 40\"><rect x=\"20\" y=\"9\" width=\"30\" height=\"9\"/></svg>";

    private readonly string root = TestFolder.Create();

    [Fact]
    public void The_content_of_the_game_passes_every_check()
    {
        TestContent.EnsureBuilt();
        Assets.Clear();
        var build = TestContent.Build;
        Assert.Empty(ContentCheck.RunAll(build.Sources, build.Output));
    }

    [Fact]
    public void Only_the_bundle_of_a_changed_file_is_made_again_and_the_old_one_goes()
    {
        Write("art/flags/flag.svg", Flag);
        Write("views/a.view", "A");
        Assert.Equal(2, Build().Made);
        Assert.Equal(0, Build().Made);

        Write("art/flags/flag.svg", Flag.Replace("red", "blue"));
        var build = Build();
        Assert.Equal(1, build.Made);
        Assert.Single(Directory.GetFiles(build.Output.PathOf("atlas")));
    }

    /// <summary>The checks rest while drawings change, but not when one goes.</summary>
    [Fact]
    public void A_view_is_checked_again_when_a_drawing_that_it_shows_is_gone()
    {
        Write("art/flags/flag.svg", Flag);
        Write("views/a.view", "A\n  +Image sprite=flag");
        Build();
        Write("art/flags/flag.svg", Flag.Replace("red", "blue"));
        Build();

        Write("art/flags/banner.svg", Flag);
        File.Delete(Path.Combine(root, "content", "art/flags/flag.svg"));
        Assert.Contains("views/a.view:2", Assert.Single(NewBuild().Run(check: true)));
    }

    [Fact]
    public void The_days_of_an_event_are_written_down_once()
    {
        Write("tables/ActivityListData.table", "2 夏 ActivityOpenTime=7/1 ActivityCloseTime=8/5");
        Write("tables/ShopData.table", "columns Name\n\n20 冰 AndOpenTime=7/1 AndCloseTime=8/5\n21 水 Season=2 AndOpenTime=7/8");
        Write("texts/summer.texts", "10010047 \"開到 8/4\"\n10010048 \"2021/03/04 的事\"");
        var problems = NewBuild().Run(check: true);
        Assert.Contains(problems, problem => problem.StartsWith("ShopData.table: row 20:"));
        Assert.Contains(problems, problem => problem.StartsWith("\"開到 8/4\""));
        Assert.DoesNotContain(problems, problem => problem.StartsWith("ShopData.table: row 21:") || problem.Contains("2021"));
    }

    [Theory]
    [InlineData("art/flags/flag.svg", "flag", 40, 50, -10, -10)]
    [InlineData("art/scenes/sea/flag.svg", "flag", 40, 21.33f, -10, -0.67f)]
    [InlineData("art/monsters/flag.svg", "thumb_flag", 22, 22, -1, -1)]
    public void A_sprite_keeps_its_pivot_however_it_is_trimmed(
        string file, string name, float width, float height, float left, float bottom)
    {
        Write(file, Flag);
        var bundles = ShippedContent.Mount(Build().Output);
        var sprite = Assets.Load<Sprite>(name)!;
        bundles.ToList().ForEach(Assets.Unmount);

        Assert.True(Vector2.Distance(new Vector2(width, height), sprite.Size) < 0.02f, $"size {sprite.Size}");
        Assert.True(Vector2.Distance(new Vector2(left, bottom), sprite.Area.Min * 40) < 0.02f, $"corner {sprite.Area.Min * 40}");
        Assert.Equal(new Vector4(1, 4, 3, 2), sprite.Border);
    }

    [Fact]
    public void Pictures_of_an_atlas_lie_apart_and_those_of_a_family_that_look_alike_share_their_place()
    {
        for (var size = 1; size <= 40; size++)
            Write($"art/flags/flag{size}.svg", Flag.Replace("-10 -40 40 50", $"0 -20 {size} {size * 7 % 40 + 1}"));
        Write("art/fx/wave_0.svg", Flag);
        Write("art/fx/wave_1.svg", Flag);
        var bundles = ShippedContent.Mount(Build().Output);
        var flags = Enumerable.Range(1, 40).Select(size => Assets.Load<Sprite>($"flag{size}")!).ToList();
        var waves = Enumerable.Range(0, 2).Select(frame => Assets.Load<Sprite>($"wave_{frame}")!).ToList();
        bundles.ToList().ForEach(Assets.Unmount);

        Assert.All(flags, flag => Assert.DoesNotContain(flags, other => other != flag && other.Uv.Overlaps(flag.Uv)));
        Assert.Equal(waves[0].Uv, waves[1].Uv);
    }

    /// <summary>The rims stand behind the whole figure, and what shines has none.</summary>
    [Fact]
    public void An_outfit_is_drawn_with_the_layers_that_look_as_usual()
    {
        static string Layer(string name, string drawing, string more = "") =>
            $"<g data-layer=\"{name}\" data-bone=\"{name}\" data-parent=\"root\" data-pivot=\"5,5\" {more}>{drawing}</g>";
        static string Draw(params string[] layers) =>
            $"<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 40 40\" data-words=\"30\">{string.Concat(layers)}</svg>";

        const string Coat = "<path d=\"M5 5h20v20z\" fill=\"#2E7189\"/>";
        Write("views/stances.motions", "motion ann length=0.85\n  turn hat 0=9 0.5=0");
        Write("art/stances/stance_ann.svg", Draw(Layer("glow", Coat, "data-light=\"1\""), Layer("coat", Coat), Layer("hat", Coat)));
        Write("art/stances/stance_ann_rain.svg", Draw(
            Layer("coat", Coat.Replace("2E7189", "FFC145")), Layer("hat", "", "data-sprite=\"stance_ann_hat\"")));
        var bundles = ShippedContent.Mount(Build().Output);
        var (usual, rain) = (new Node("Usual").Add<Skeleton>(), new Node("Rain").Add<Skeleton>());
        (usual.Rig, rain.Rig) = (Assets.Load<Rig>("stance_ann"), Assets.Load<Rig>("stance_ann_rain"));
        bundles.ToList().ForEach(Assets.Unmount);

        Assert.Equal(["glow", "coat_rim", "hat_rim", "coat", "hat"], usual.Slots.ToArray().Select(slot => slot.Name));
        Assert.Equal(["coat_rim", "hat_rim", "coat", "hat"], rain.Slots.ToArray().Select(slot => slot.Name));
        Assert.Same(usual.FindSlot("hat")!.Attachment!.Sprite, rain.FindSlot("hat")!.Attachment!.Sprite);
        Assert.NotSame(usual.FindSlot("coat")!.Attachment!.Sprite, rain.FindSlot("coat")!.Attachment!.Sprite);
        Assert.Equal(0.85f, rain.LengthOf("strike"), 3);
        Assert.Equal(30, rain.FindBone("words")!.Position.X * 40, 3);
    }

    [Fact]
    public void A_flat_picture_keeps_its_plain_colours_in_a_palette()
    {
        const int Side = 64;
        uint[] plain = [0xFF_89_71_2E, 0xFF_45_5B_FF, 0xFF_38_21_1A, 0];
        var pixels = new uint[Side * Side];
        for (var i = 0; i < pixels.Length; i++)
            pixels[i] = i % 8 == 0 ? 0xFF_00_00_00 | (uint)i * 4099 : plain[i * plain.Length / pixels.Length];
        using var picture = SKBitmap.Decode(PalettePng.Write(pixels, Side, Side));

        Assert.Equal((Side, Side), (picture.Width, picture.Height));
        for (var i = 0; i < pixels.Length; i++)
        {
            var colour = picture.GetPixel(i % Side, i / Side);
            var most = i % 8 == 0 ? 48 : 2;
            Assert.InRange(colour.Red - (int)(byte)pixels[i], -most, most);
            Assert.InRange(colour.Blue - (int)(byte)(pixels[i] >> 16), -most, most);
            Assert.InRange(colour.Alpha - (int)(pixels[i] >> 24), -most, most);
        }
    }

    [Theory]
    [InlineData("art/flags/torn.svg", "<svg viewBox=\"0 0 4\"/>", "art/flags/torn.svg:1")]
    [InlineData("art/items/item_cut.svg", Cut, "art/items/item_cut.svg:1")]
    [InlineData("views/b.view", "B\n  +Nonsense", "views/b.view:2")]
    [InlineData("views/b.view", "B\n\n  +Image sprite=nothing", "views/b.view:3")]
    [InlineData("views/b.view", "B\n  +Label color=inkk", "views/b.view:2")]
    [InlineData("views/b.view", "B\n  +Label text=\"<color=inkk>a</color>\"", "views/b.view:2")]
    [InlineData("views/b.view", "B\nC\n  +MovieControllerGizmo", "views/b.view:2")]
    [InlineData("views/more/b.view", "B\nfirst", "views/a.view:1")]
    public void A_fault_is_reported_with_its_place_until_it_is_mended(string file, string text, string place)
    {
        Write("views/a.view", "First");
        Write(file, text);
        Assert.Contains(place, Assert.Single(NewBuild().Run(check: true)));
        Assert.Single(NewBuild().Run(check: true));

        File.Delete(Path.Combine(root, "content", file));
        Build();
    }

    private ContentBuild NewBuild() =>
        new(Path.Combine(root, "content"), Path.Combine(root, "out"), Path.Combine(root, "cache"));

    private ContentBuild Build()
    {
        var build = NewBuild();
        Assert.Empty(build.Run(check: true));
        return build;
    }

    private void Write(string path, string text) => AtomicFile.WriteText(Path.Combine(root, "content", path), text);
}
