/*
 * Checks the tools that developers use during a battle: the console and its commands, the switch
 * that hides units, and the made-up player. Most tests start an empty battle and pass a line to
 * ConsoleCommands.ExcuteCommand, which returns whether it ran and logs an error for many of the
 * lines that fail. The first test goes the long way, through taps and keys on the console itself.
 * What a command does is read from shared state such as Battle.instance, DataCenter.Data and
 * LocalStorage.
 */
using Tideward.Debugging;
using Tideward.Tests.Battles;

namespace Tideward.Tests.Debugging;

public class DeveloperToolTests : BattleTest
{
    [Fact]
    public void The_console_runs_a_typed_line_and_complains_of_one_that_it_does_not_know()
    {
        StartEmpty(1);
        new Node("Console").Add<GameConsole>();
        Frames(2);
        Hand.Tap(Labelled("顯示控制台"));
        Frames(2);
        // The key P is pressed while the console is open, and the battle must not pause for it.
        InputFeed.Tap(Key.P);
        InputFeed.Type("P(1)");
        InputFeed.Tap(Key.Enter);
        Frames(3);
        Assert.Contains(ScreenQuery.Texts(), text => text.StartsWith("「P(1)」沒有執行"));
        Assert.False(IsShown<BattleGameStopPage>());

        // A tap on an earlier line puts it back into the field, with the cursor behind it. The
        // field then reads "P(1)Win() ", and four deletes from the start remove the four
        // characters of "P(1)". The space at the end does no harm.
        Hand.Tap(Labelled("P(1)"));
        Frames(2);
        InputFeed.Type("Win() ");
        InputFeed.Tap(Key.Home);
        for (var letter = 0; letter < 4; letter++)
            InputFeed.Tap(Key.Delete);
        InputFeed.Tap(Key.Enter);
        Until(() => Result is { IsWon: true });
    }

    [Fact]
    public void A_command_is_found_in_its_line_and_fails_aloud()
    {
        // Three ways to fail, each with an error: no battle is running, an argument is missing,
        // and the enum name is in the wrong case.
        Assert.False(ConsoleCommands.ExcuteCommand("Win()"));
        Assert.False(ConsoleCommands.ExcuteCommand("SetLogFilter()"));
        Assert.False(ConsoleCommands.ExcuteCommand("SetLogEnabled(battle, false)"));
        Assert.Equal(3, TakeErrors().Length);
        Assert.False(ConsoleCommands.ExcuteCommand("5"));
        Assert.False(ConsoleCommands.ExcuteCommand("-1"));

        // The command is picked out of the words around it. A bare number, as below, stands for a
        // command too, and spaces around it are ignored.
        Assert.True(ConsoleCommands.ExcuteCommand("now SetLogEnabled(Battle, false)!"));
        Assert.False(GameLogManager.Instance.GetLogger(GameLogType.Battle).Enabled);
        StartEmpty(1);
        Assert.True(ConsoleCommands.ExcuteCommand(" 4 "));
        Assert.Single(Pilot.buffManager.buffs, buff => buff.ID == 990002);
    }

    [Fact]
    public void A_monster_comes_where_the_pilot_looks()
    {
        StartEmpty(1);
        Seconds(3);
        Assert.False(ConsoleCommands.ExcuteCommand("CreateMonster(7654321)"));
        TakeErrors();
        Assert.True(ConsoleCommands.ExcuteCommand($"CreateMonster({Hermit})"));
        // The sign of the distance equals the numeric value of Direction, so the monster is on the
        // side the pilot faces. The pattern also requires that it is the only enemy.
        Until(() => Units.enemys is [var monster] && MathF.Sign(monster.Position.X - Pilot.Position.X) == (int)Pilot.Direction);
        Assert.True(ConsoleCommands.ExcuteCommand("CreateTexts()"));
    }

    [Fact]
    public void Whoever_fights_can_be_sent_to_any_stage_without_a_server()
    {
        StartEmpty(1);
        // Kept before the move, since Battle.instance is asked again afterwards and must show the
        // same squads on the new stage.
        var squads = Battle.instance.sortie.Squads;
        Assert.False(ConsoleCommands.ExcuteCommand("GoToBattle(7654321)"));
        Assert.Single(TakeErrors());
        Assert.True(ConsoleCommands.ExcuteCommand("GoToBattle(16012)"));
        Until(() => Battle.instance.sortie.Stage.ID == 16012 && !Battle.IsStarting);
        Assert.Equal(squads, Battle.instance.sortie.Squads);
    }

    [Fact]
    public void Hidden_units_are_drawn_again_at_the_next_press_and_newcomers_at_once()
    {
        StartEmpty(1);
        Seconds(3);
        var hider = new RendererHider(Battle.instance);
        hider.SetUnitRenderers();
        // Spawned after the press, so it is drawn although the hider is still switched to hidden:
        // a press acts on the units present at that moment.
        var newcomer = Spawn(Hermit);
        Assert.Equal((false, true, false), (IsDrawn(Pilot), IsDrawn(newcomer), hider.IsShowUnit));
        hider.SetUnitRenderers();
        Frames();
        Assert.Equal((true, true), (IsDrawn(Pilot), hider.IsShowUnit));

        static bool IsDrawn(BaseUnit unit) => unit.Node.GetBelow<SkeletonDrawer>()!.Enabled;
    }

    [Fact]
    public void A_made_up_player_has_all_pilots_in_their_mecha_and_keeps_only_sound_teams()
    {
        var data = new DataCenter_Data();
        // One pilot in two places makes the team unsound. It is dropped, and the first sixteen
        // pilots fill the teams in its stead, in order.
        LocalStorage.battleGroups = [new() { [1] = 1, [2] = 1 }];
        DummyData.CreateDummyDatas(data).CreateData();
        Assert.Equal(DatasManager.DataUtils.GirlIDs, data.Girls.Keys);
        Assert.All(data.WidgetGroup.Values, mecha => Assert.Equal(4, mecha.Widgets.Count));
        Assert.Equal(data.Girls.Keys.Take(16), LocalStorage.battleGroups.SelectMany(team => team.Values));

        var lone = data.Girls.Keys.Last();
        // A team of one is sound, so it has to survive a second run just as it is.
        LocalStorage.battleGroups = [new() { [1] = lone }];
        var maker = DummyData.CreateDummyDatas(data).CreateData();
        Assert.Equal([lone], LocalStorage.battleGroups.SelectMany(team => team.Values));

        var takenOff = data.Widgets.Values.Last();
        takenOff.WidgetGroupId = "";
        var free = maker.GetUnusedWidgetStringIDs();
        Assert.Equal((4, true), (free.Count, free.ContainsValue(takenOff.Id)));
        // The command fills the player data of the game itself, while the steps above worked on a
        // separate object.
        Assert.True(ConsoleCommands.ExcuteCommand("CreateDummyDatas()"));
        Assert.Equal(data.Girls.Keys, DataCenter.Data.Girls.Keys);
    }
}
