/*
 * Types texts into a dialog bubble in game time and checks when they pause, when they complete and
 * which letters count. The constructor spawns a new bubble for each test, and the completion
 * callback raises a counter. Tests set pace and auto mode before PlayText, move time on with
 * Seconds or Until, then read index and counter.
 */
namespace Tideward.Tests;

public sealed class TextAnimationTests : GameTest
{
    private readonly TextAnimation text;
    private int completed;

    public TextAnimationTests()
    {
        text = Game.Load<Template>("DialogBubble")!.Spawn<TextAnimation>(OLUIRoot.Create().LayerOf(UIType.Normal));
        text.baseDeltaTime = 0.1f;
    }

    [Fact]
    public void A_tap_hurries_to_the_stop_then_goes_on_and_only_completes_a_whole_text()
    {
        // Tags and marks are not counted, so the stop lies after 3 letters and the text ends at 5.
        text.PlayText("a<color=#FF0000>bc</color>{s}de", () => completed++);
        Frames();
        Assert.Equal(1, text.index);

        text.Next();
        Seconds(1);
        Assert.Equal((3, true), (text.txt.Revealed, text.cursor!.Active));

        text.Next();
        Seconds(1);
        Assert.Equal((5, 0), (text.index, completed));

        text.Next();
        text.Next();
        Assert.Equal(1, completed);
    }

    [Fact]
    public void Auto_mode_passes_stops_and_leaves_time_to_read_a_long_line()
    {
        text.SetAuto(true);
        text.PlayText("ab{s}" + new string('c', 40), () => completed++);

        Until(() => !text.IsTyping);
        Seconds(1);
        Assert.Equal((42, 0), (text.index, completed));
        Seconds(0.5f);
        Assert.Equal(1, completed);
    }

    [Theory]
    [InlineData(20, 2.5f)]
    [InlineData(50, 5.4f)]
    public void Auto_mode_goes_on_when_a_line_that_stands_there_at_once_can_have_been_read(int signs, float seconds)
    {
        // Without typing time only reading time is left: 20 signs must complete between 2.3 and
        // 2.7 seconds, 50 between 5.2 and 5.6.
        text.baseDeltaTime = 0;
        text.SetAuto(true);
        text.PlayText(new string('c', signs), () => completed++);

        Seconds(seconds - 0.2f);
        Assert.Equal(0, completed);
        Seconds(0.4f);
        Assert.Equal(1, completed);
    }

    [Fact]
    public void Auto_mode_waits_for_a_reader_who_has_turned_to_another_window()
    {
        text.SetAuto(true);
        text.PlayText("ab", () => completed++);
        App.HasFocus = false;
        Seconds(20);
        Assert.Equal((2, 0), (text.index, completed));
        App.HasFocus = true;
        Seconds(3);
        Assert.Equal(1, completed);
    }

    [Fact]
    public void Marks_count_the_letters_of_the_players_name_and_unknown_braces_stay()
    {
        // The name's four letters put the stop at 4; 好, the line break and {x} put the slow-down
        // at 9. The string is verbatim, so TypedText itself turns \n into a line break.
        var line = new TypedText(@"{name}{s}好\n{x}{<}{", "<b>海");

        Assert.Equal("＜b>海好\n{x}{", line.Text);
        Assert.Equal([(4, TypedText.Mark.Stop), (9, TypedText.Mark.SlowDown)], line.Marks);
    }
}
