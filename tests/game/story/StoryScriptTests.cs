using System.Text.RegularExpressions;
using Tideward.Tools;

namespace Tideward.Tests;

public sealed partial class StoryScriptTests
{
    [Fact]
    public void Answers_and_jumps_lead_to_their_labels_and_a_label_at_the_end_ends_the_script()
    {
        var nodes = Compile("@choice\n- 甲 -> a\n- 乙 -> b\n@label a\nnarr: 一\n@goto end\n@label b\nnarr: 二\n@label end").dataList;

        var choice = nodes.OfType<DialogOption>().Single();
        Assert.Equal(["s:5", "s:8"], choice.nextNodeList.Select(next => ((DialogSpecial)nodes[next]).msg[0]));
        Assert.Equal([nodes.Count], nodes[nodes[choice.nextNodeList[0]].nextNodeList[0]].nextNodeList);
    }

    [Fact]
    public void A_line_for_later_is_passed_over_until_then()
    {
        var nodes = Compile("@later narr: 一\nnarr: 二").dataList;
        var fork = nodes.OfType<DialogLaterAction>().Single();
        Assert.Equal(["s:2", "s:1"], fork.nextNodeList.Select(next => ((DialogSpecial)nodes[next]).msg[0]));
    }

    [Fact]
    public void A_speaker_enters_once_and_keeps_her_expression()
    {
        var nodes = Compile("mio [worry] [left]: 一\nmio: 二\nmio [joy]: 三").dataList;

        Assert.Equal([1], nodes.OfType<DialogCreateDialogRole>().Single().pos);
        Assert.Equal(
            [Mood.Worry, Mood.Worry, Mood.Joy],
            nodes.OfType<DialogRoleMessageAction>().Select(line => (Mood)line.faceIndex));
    }

    [Fact]
    public void A_shake_keeps_the_close_up_and_a_skin_holds_from_her_next_entry()
    {
        var nodes = Compile("@wear mio 2\nmio [left]: 一\n@camera on mio\n@camera shake\n@camera back").dataList;

        Assert.Equal([2], nodes.OfType<DialogCreateDialogRole>().Single().skins);
        Assert.Equal([(4.2f, -2), (4.2f, -1), (5, 0)], nodes.OfType<DialogCameraAction>().Select(node => (node.size, node.x)));
    }

    [Fact]
    public void The_sound_of_a_lamp_changes_the_lamp_of_whoever_stands_there()
    {
        var nodes = Compile(
            "@sound lamp_off\n@stand monster_hermit\n@sound lamp_off\n"
            + "@stand monster_hermit home\n@sound lamp_off\n@stand off\n@sound lamp_off").dataList;

        Assert.Equal(
            [("monster_hermit", false, false), ("monster_hermit", true, false), ("monster_hermit", false, true),
                ("monster_hermit", true, true), ("", false, false)],
            nodes.OfType<DialogStand>().Select(stand => (stand.assetName, stand.isDark, stand.isHome)));
    }

    [Fact]
    public void Music_that_is_off_names_no_sound()
    {
        Assert.Equal(0, Compile("@music off").dataList.OfType<DialogSoundAction>().Single().BGM);
    }

    [Fact]
    public void Several_leave_in_one_step_and_their_places_are_free()
    {
        var nodes = Compile("mio [left]: 一\nwren [right]: 二\n@leave mio wren\nwren [left]: 三").dataList;

        Assert.Equal(2, nodes.OfType<DialogLeaveDialogRole>().Single().roleid.Count);
    }

    [Fact]
    public void A_caller_keeps_her_expression_and_the_figures_of_a_staged_scene_speak_over_their_heads()
    {
        var nodes = Compile("@call mio\n> [joy] 一\n> 二\n@scene Launch\n@scene on\nmio: 三\n@scene off\nmio [left]: 四").dataList;

        Assert.Equal([(int)Mood.Joy, (int)Mood.Joy], nodes.OfType<DialogVideoCall>().Single().face);
        Assert.Equal(["Launch", ""], nodes.OfType<DialogCreatePlotGmaeObject>().Select(node => node.assetName));
        Assert.Equal(
            [DialogTextbox.textboxType.Timeline, DialogTextbox.textboxType.Portrait],
            nodes.OfType<DialogRoleMessageAction>().Select(line => line.textboxtype));
    }

    [Fact]
    public void A_message_of_a_call_can_have_a_silence_after_it_and_a_sound_behind_it()
    {
        var call = Compile("@call mio\n> [joy] [1.5] [lamp_off 2] 一\n> 二").dataList.OfType<DialogVideoCall>().Single();

        Assert.Equal([1.5f, 0], call.waitTimeList);
        Assert.Equal((0, 2), (call.voice.Keys.Single(), call.voiceLiveCountDic[0]));
    }

    [Theory]
    [InlineData("\n@scene on", "no staged scene")]
    [InlineData("@call mio\n> [sleepy] 一", "[sleepy]")]
    [InlineData("narr: 一\nmia [left]: 二", "no speaker mia")]
    [InlineData("narr: 一\nmio [left] [sleepy]: 二", "[sleepy]")]
    [InlineData("narr: 一\nmio: 二", "needs a free place")]
    [InlineData("mio [left]: 一\nwren [left]: 二", "left2 right right2")]
    [InlineData("narr: 一\nnea [left]: 二", "not drawn yet")]
    [InlineData("@choice\n- 甲 -> nowhere\nnarr: 一", "no @label nowhere")]
    [InlineData("@choice\nnarr: 一", "no answers")]
    [InlineData("\n@bg moon", "no background moon")]
    [InlineData("\n@sound moo", "no sound moo")]
    [InlineData("\n@stand monster_cow", "no figure")]
    [InlineData("\n@stand monster_hermit drak", "\"dark\"")]
    [InlineData("\n@leave mio", "not on the stage")]
    [InlineData("\n@camera on mio", "somebody on the stage")]
    [InlineData("\n@wear mio", "number of her skin")]
    [InlineData("\n@video", "@video name")]
    [InlineData("@kind head\n@choice", "cannot play in a battle")]
    public void A_mistake_is_reported_with_its_file_and_line(string script, string problem)
    {
        var error = Assert.Throws<ContentException>(() => Compile(script));

        Assert.StartsWith("story/s.txt:2:", error.Message);
        Assert.Contains(problem, error.Message);
    }

    [Fact]
    public void The_whole_story_can_be_read_and_no_scene_is_left_out()
    {
        var sources = new SourceTree(Path.Combine(TestContent.Repository, "content"));
        using var text = new StringWriter();
        new StoryReading(sources).Print(text);

        var scenes = text.ToString()
            .Split('\n')
            .Where(line => line.StartsWith("== ", StringComparison.Ordinal))
            .Select(line => line[3..].Trim());
        Assert.Equal(sources.Below("world/story", ".txt").Select(script => script.Name), scenes.Order(StringComparer.Ordinal));
    }

    [Fact]
    public void A_player_meets_everything_that_the_writers_manual_offers()
    {
        var sources = new SourceTree(Path.Combine(TestContent.Repository, "content"));
        var manual = sources.Find("world/story/README.md")!.ReadText();
        var scripts = string.Join('\n', sources.Below("world/story", ".txt").Select(script => script.ReadText()));
        var plans = string.Join('\n', sources.Below("tables/campaign", ".table").Select(table => table.ReadText()));

        var offers = Offer().Matches(manual).Select(offer => offer.Value).Distinct().ToList();
        Assert.True(offers.Count > 30);
        Assert.All(offers, offer => Assert.Contains(offer, scripts, StringComparison.Ordinal));
        Assert.Matches(@"@camera on \d", scripts);
        Assert.Matches("<color=#[0-9A-F]{6}01>", scripts);
        Assert.Matches("<color=#[0-9A-F]{6}02>", scripts);
        Assert.All(["PlotCameraMove{", "PlotRoleActions{", "CreateAction{"], step => Assert.Contains(step, plans));
    }

    [Fact]
    public void No_sun_stands_in_a_window_by_night()
    {
        var scripts = new SourceTree(Path.Combine(TestContent.Repository, "content")).Below("world/story", ".txt").ToList();
        Assert.NotEmpty(scripts);
        Assert.All(scripts, script => Assert.DoesNotMatch(
            @"@place .* (?:2[1-3]|0[0-4]):\d\d.*\n@bg room_(?:bridge|bunks|galley)\n", script.ReadText()));
    }

    /// <summary>A direction with its fixed word, a mark in a line, or a way to speak.</summary>
    [GeneratedRegex(@"(?<=`)@\w+(?: (?:on|off|run|back|shake))?|\{[a-z<>]+\}|\[(?:shout|screen|radio)\]")]
    private static partial Regex Offer();

    private static DialogActionDatas Compile(string script)
    {
        var book = new StoryBook
        {
            Roles =
            {
                ["mio"] = new() { ID = 12, roleImgPath = "cast_mio" },
                ["wren"] = new() { ID = 15, roleImgPath = "cast_wren" },
                ["nea"] = new() { ID = 35 },
                ["narr"] = new() { ID = 901 },
            },
            Sounds = { ["lamp_off"] = 1, ["lamp_on"] = 2 },
            Figures = { "monster_hermit" },
            Voices = { ["narr"] = DialogSpecial.Look.Narration },
        };
        return new StoryScript(book, new TextTable(), "story/s.txt").Compile(script);
    }
}
