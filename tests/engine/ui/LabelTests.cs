/*
 * Checks how labels break, shrink, cut and scroll their text, how tags are read, what happens when
 * the glyph atlas is full, and what ScreenQuery reports about text on the screen. Labelled builds
 * a view with one label of size 20, in which a Chinese letter is 20 wide and a Latin one 10; the
 * expected widths rest on that. Places of letters are read back through GetRects, which adds to
 * the list it is given.
 */
namespace Tideward.Engine.Tests.UI;

public class LabelTests : ViewTest
{
    [Theory]
    [InlineData("一二三四五六", "一二三|四五六")]
    [InlineData("一二三四。五", "一二三|四。五")]
    [InlineData("一二三「四」", "一二三|「四」")]
    [InlineData("tide ward crew", "tide |ward |crew")]
    [InlineData("一二三12345", "一二三|12345")]
    [InlineData("abcdefghij", "abcdefgh|ij")]
    [InlineData("一\n二", "一\n|二")]
    public void Breaks_lines_where_a_reader_expects(string text, string lines)
    {
        var label = Labelled(text, "size=80,200");
        var rects = new List<Rect>();
        for (var i = 0; i < text.Length; i++)
            label.GetRects(i, 1, rects);
        // Pairs letters with rectangles by index, so spaces and line breaks need a rectangle too;
        // letters of the same height form a line.
        var found = text.Zip(rects).GroupBy(pair => pair.Second.Y, pair => pair.First).Select(line => string.Concat(line));
        Assert.Equal(lines, string.Join('|', found));
    }

    [Theory]
    [InlineData("<color=#FF0000>a</color><size=30>b</size>", "ab")]
    [InlineData("1 < 2 > 0", "1 < 2 > 0")]
    [InlineData("<color=nonsense>a<size=-3>", "<color=nonsense>a<size=-3>")]
    [InlineData("a</color></size>", "a")]
    public void Only_tags_that_make_sense_vanish(string text, string plain) =>
        Assert.Equal(plain, Labelled(text, "size=900,50").PlainText);

    [Fact]
    public void A_letter_without_room_is_shown_from_the_drawing_of_another_size()
    {
        var letter = Font.Standard.GlyphOf('W');
        // Sizes from 20 to 254.5 in half steps, 470 in all. They do not all fit, so some slots
        // must serve several sizes, while a letter that was never drawn has nothing to borrow.
        var slots = Enumerable.Range(40, 470).Select(halves => GlyphAtlas.Get(letter, halves / 2f, rim: 0)).ToList();
        Assert.DoesNotContain(slots, slot => slot.Bounds.Width <= 0);
        Assert.True(slots.Distinct().Count() < slots.Count, "The atlas has room for all sizes.");
        Assert.Equal(default, GlyphAtlas.Get(Font.Standard.GlyphOf('海'), 255, rim: 0));
    }

    /// <summary>Small ones would still have found it.</summary>
    [Fact]
    public void A_large_letter_without_room_has_it_in_the_next_frame()
    {
        var letter = Font.Standard.GlyphOf('W');
        // Ten large drawings, from 256 down to 202, fill the atlas before the rimmed one asks for
        // room.
        for (var size = 256; size > 200; size -= 6)
            GlyphAtlas.Get(letter, size, rim: 0);
        Assert.Equal(default, GlyphAtlas.Get(letter, 256, rim: 120));
        Frames();
        Assert.NotEqual(default, GlyphAtlas.Get(letter, 256, rim: 120));
    }

    [Fact]
    public void Tags_colour_size_and_reserve_room()
    {
        var label = Labelled("a<color=#FF0000>b</color>c<size=40>d</size><quad size=20 width=30 height=20/>", "size=900,50");
        var corners = label.Mesh.Vertices;
        // A letter has four corners, so 0, 4 and 8 are the first corners of a, b and c.
        Assert.Equal([Color.White, Color.Red, Color.White], [corners[0].Color, corners[4].Color, corners[8].Color]);
        Assert.Equal(10 + 10 + 10 + 20 + 30, label.PreferredWidth, 0.01f);
    }

    [Theory]
    [InlineData(3, 0)]
    [InlineData(8, 0)]
    [InlineData(9, 4)]
    [InlineData(int.MaxValue, 12)]
    public void A_scrolling_text_drops_whole_lines_to_show_its_newest_letter(int revealed, int firstSeen)
    {
        var label = Labelled(new string('一', 18), "size=80,60");
        (label.Overflow, label.MinSize, label.Revealed) = (Overflow.Scroll, label.Size, revealed);
        var lines = new List<Rect>();
        label.GetRects(firstSeen, Math.Min(revealed, 18) - firstSeen, lines);

        Assert.Equal(18, label.LetterCount);
        Assert.InRange(label.Box.Rect.Max.Y - lines[0].Max.Y, 0, 2);
        Assert.True(lines[^1].Min.Y >= label.Box.Rect.Min.Y);
    }

    [Theory]
    [InlineData(5, "一一一一一")]
    [InlineData(9, "一一一一一一一一一")]
    [InlineData(40, "一一一一一一一一…")]
    public void Never_leaves_its_box(int length, string shown)
    {
        var label = Labelled(new string('一', length), "size=100,24");
        var rects = new List<Rect>();
        label.GetRects(0, length, rects);
        Assert.Equal(shown, label.PlainText);
        Assert.InRange(Assert.Single(rects).Width, 90, 100.1f);
    }

    [Theory]
    [InlineData("dock=Right size=100,24", 5, false)]
    [InlineData("dock=Right at=10,0 size=100,24", 5, true)]
    [InlineData("size=100,24", 40, true)]
    public void Screen_tells_what_is_cut_off(string box, int length, bool cutOff)
    {
        Labelled(new string('一', length), box);
        Assert.Equal(cutOff, ScreenQuery.CutOff().Any());
    }

    [Theory]
    [InlineData("Words Key", "size=40,30 at=30,0", true)]
    [InlineData("Words Key", "size=40,30 at=90,0", false)]
    [InlineData("Words Key", "size=200,60", false)]
    [InlineData("Key Words", "size=40,30 at=30,0", false)]
    public void Screen_tells_what_lies_partly_below_another_control(string order, string key, bool overlaps)
    {
        var view = Show($"""
            Words size=200,24
              +Label text=一一一一 size=20 align=Center
            Key {key}
              +Catcher
              +PushButton
            View
              {string.Join("\n  ", order.Split(' ').Select(name => $"{name} : {name}"))}
            """);
        Assert.Equal(overlaps, ScreenQuery.Overlapped(view).Any());
    }

    [Fact]
    public void Text_id_is_looked_up_until_another_text_is_set()
    {
        Label.TextResolver = id => $"text {id}";
        var view = Show("View\n  +Label textId=7");
        Assert.Equal(["text 7"], ScreenQuery.Texts());

        view.Get<Label>()!.SetNumber(1284500, "N0");
        // Waking up again is where the id could be looked up once more and replace the number.
        view.Active = false;
        view.Active = true;
        Assert.Equal(["1,284,500"], ScreenQuery.Texts());
    }

    [Fact]
    public void Counting_allocates_nothing_even_while_drawn()
    {
        // Without a window the drawing lists would not be filled, and the test would measure too
        // little.
        Rendering.ListsWhenHeadless = true;
        Show("""
            View size=300,200
              +Mask
              +Column stretch=true
              Score
                +Label outlineWidth=2
                +Fitter height=true
              Key height=40
                +Image fill=Clockwise
                +PushButton
            """);
        var score = Part<Label>("Score");
        var key = Part<Image>("Key");
        void Play()
        {
            for (var frame = 0; frame < 100; frame++)
            {
                score.SetNumber(frame * 37);
                key.FillAmount = frame / 100f;
                // Moves the pointer up through the view, from its lower edge at 220, so that
                // hovering over the key is measured as well.
                Hand.MoveTo(new Vector2(568, 220 + 2 * frame));
            }
        }

        Play();
        var quads = Batcher.Shared.Sent.Quads;
        AssertNoAllocation(Play);
        // More than five quads a frame on average prove that something was really drawn.
        Assert.True(Batcher.Shared.Sent.Quads > quads + 500);
    }

    private Label Labelled(string text, string box)
    {
        var label = Show($"View {box}\n  +Label size=20").Get<Label>()!;
        // Set on the label and not in the view's text, where spaces and line breaks separate
        // settings.
        label.Text = text;
        return label;
    }
}
