/*
 * Plays the pilots' personal stories in the running game: parts that mix told scenes with fights
 * or maps, explorations that can be fought again, and what remains of a story that was cut off. A
 * test brings the campaign to a given stage with inherited helpers, enters a part by its page or
 * by Scenario.Enter, and then taps, waits and reads the screen. An interruption is acted out by
 * destroying the battle or the pages and clearing the client's shared data. After that
 * Scenario.IsEnter tells whether something is left to go on with, and Scenario.Enter() without an
 * argument takes it up. Two tests query the scenario graph directly.
 */
using Tideward.Features.Garage;
using Tideward.Features.PersonalStory;
using Tideward.Map;
using Tideward.Tests.Chapters;

namespace Tideward.Tests;

public sealed class PersonalStoryTests : CampaignTest
{
    /// <summary>
    /// One id serves several tables: FirstPart is looked up as RoleStageData, StageData and
    /// ScenarioData alike. FirstExploration replaces FirstPart in the list once that part is won.
    /// OwnPlan is an item of which two are there after the first win.
    /// </summary>
    private const int Wren = 15, FirstPart = 91501, SecondPart = 91502, FirstExploration = 91511, OwnPlan = 2009, Ladder = 91203;

    /// <summary>
    /// A missing page counts as silence, and so does an open page without a Current, because the
    /// conditional chain gives null in both cases.
    /// </summary>
    private static bool IsTelling => OLUIPage.GetUIPage<DialogPage>()?.ui?.Current is not null;

    /// <summary>
    /// Without a battle this compares null with Running and gives false, so it can be polled before
    /// a fight has been set up.
    /// </summary>
    private static bool IsFighting => Game.battle?.levelController.levelStatus == LevelStatus.Running;

    [Fact]
    public void A_part_is_told_fought_and_told_to_its_end_and_its_exploration_takes_its_place()
    {
        OpenFirstPart();
        Assert.Contains("第一話：空白格", ScreenQuery.Texts());
        Tap("startBtn");
        PlayThrough();

        Assert.True(DataTools.JudgeStageComplate(FirstPart));
        Assert.Equal(2, DataTools.GetItemNum(OwnPlan));
        Assert.False(Scenario.IsEnter());
        // The won part itself has left the list: its exploration stands in its place and the next
        // part follows. Take(2) keeps later entries out of the comparison.
        Assert.Equal([FirstExploration, SecondPart], StoryParts.Of(Wren).Take(2).Select(part => part.ID));
        Assert.False(DatasManager.Get<StageData>(FirstExploration)!.HasStars);
    }

    [Fact]
    public void A_part_that_was_cut_off_goes_on_at_its_fight_and_a_lost_fight_ends_it()
    {
        FightFirstPart();
        // Neither Win nor Failure is called, so the fight breaks off without an outcome. With the
        // common data cleared as well, Scenario.Running is null, and the story has to be found
        // again by Scenario.Enter().
        Game.battle!.Node.Destroy();
        UICommonData.ClearCommonData();
        Assert.Null(Scenario.Running);

        Assert.True(Scenario.Enter());
        Until(() => IsFighting, 20);
        Assert.False(IsTelling);
        Game.battle!.battleUI.Failure();
        // The assertion sits inside the condition, so it is checked again in every round of
        // skipping. A scene that came up between the lost fight and the pilot's page would fail
        // the test there, even if it were gone by the end.
        SkipTo(() =>
        {
            Assert.False(IsTelling);
            return OLUIPage.IsUIPageActive(typeof(PersonalStoryPage));
        });
        Assert.False(Scenario.IsEnter());

        // She is back at the part that she had chosen, and what she has heard before the fight is not told again.
        Tap("startBtn");
        Until(() => IsFighting, 20);
        Assert.False(IsTelling);
    }

    [Fact]
    public void She_is_asked_once_for_her_run_on_a_map_before_the_first_scene_and_a_no_changes_nothing()
    {
        OpenFirstPart();
        // The call is not awaited here, so the next line waits until the client reports Boss as
        // the stage being fought. Without that run there would be nothing to ask about when the
        // part is started.
        ServerManager.EnterStage(Boss);
        Until(() => DataTools.GetFightingStageIndex() == Boss);
        Tap("startBtn");
        Until(IsShown<GeneralAlertPage>);
        Assert.False(IsTelling);
        // Btn02 is the no: the story page stays, no story is begun and the run on Boss goes on.
        // Btn01 further down is the yes, after which the stage being fought changes from Boss to
        // FirstPart.
        Tap("Btn02");
        Settle();
        Assert.True(IsShown<PersonalStoryPage>());
        Assert.Equal((false, Boss), (Scenario.IsEnter(), DataTools.GetFightingStageIndex()));

        Tap("startBtn");
        Until(IsShown<GeneralAlertPage>);
        Tap("Btn01");
        SkipTo(() => IsFighting);
        Assert.Equal(FirstPart, DataTools.GetFightingStageIndex());
    }

    /// <summary>It was cut off in its fight, and then her squads went out on a map.</summary>
    [Fact]
    public void The_sortie_button_leads_to_her_squads_before_it_goes_on_with_a_story()
    {
        FightFirstPart();
        Game.battle!.Node.Destroy();
        UICommonData.ClearCommonData();
        Assert.True(Scenario.IsEnter());
        // Reports the story's stage to the server as ended without a win, before a run on Boss
        // begins. The story outlives this, as IsEnter is still true at the chapter page below.
        Do(ServerManager.StageComplete(false, 0, 0, 0, 0));
        ServerManager.EnterStage(Boss);
        Until(() => DataTools.GetFightingStageIndex() == Boss);

        Doors.Open(ButtonOpenType.Sortie);
        Until(IsShown<ChapterPage>, 20);
        Assert.True(Scenario.IsEnter());

        // A task that leads elsewhere doesn't call them back.
        SortieDoor.OpenAt(DatasManager.Get<StageData>(FirstPart)!);
        // Nothing is supposed to happen, so there is no condition to wait for. The second gives a
        // recall time to show itself before Boss is checked.
        Seconds(1);
        Assert.Equal(Boss, DataTools.GetFightingStageIndex());
    }

    [Fact]
    public void A_task_leads_to_its_stage_past_a_story_that_was_cut_off_and_that_waits_for_the_sortie()
    {
        FightFirstPart();
        Game.battle!.Node.Destroy();
        UICommonData.ClearCommonData();
        SortieDoor.OpenAt(DatasManager.Get<StageData>(Boss)!);
        Until(IsShown<ChapterPage>, 20);
        // The fight that was cut off is called back, which brings the fighting stage down to 0.
        // The task's target is then found in stageId, while the story itself can still be taken up
        // later.
        Until(() => DataTools.GetFightingStageIndex() == 0);
        Assert.Equal((Boss, true), (UICommonData.stageId, Scenario.IsEnter()));
    }

    [Fact]
    public void A_game_that_ends_on_the_result_of_a_won_fight_goes_on_behind_it()
    {
        EndOnTheFirstResult(isWon: true);

        Assert.True(Scenario.Enter());
        Until(() => IsTelling, 20);
        // The won fight is not repeated: the first thing told is the scene that lies behind it.
        Assert.Equal(901513, Told);
    }

    [Fact]
    public void A_part_waits_for_the_campaign_and_an_exploration_for_the_next_day()
    {
        WinStoryUpTo(Boss);
        var parts = StoryParts.Of(Wren);
        // CheckOpen returns the reason why a stage is closed, and an empty string if it is open.
        // The list is fetched again after the win below, because its first entry is then the
        // exploration.
        Assert.Equal("", parts[0].CheckOpen());
        Assert.Contains("3-1", parts[1].CheckOpen());

        Win(FirstPart);
        // Uses up the day with as many wins as the limit allows. The exploration is closed after
        // that, but the part under Stories stays open.
        for (var fight = 0; fight < Model.User.MaxPersonalStoryDailyCount; fight++)
            Win(FirstExploration);
        Assert.Contains("今天的場數", StoryParts.Of(Wren)[0].CheckOpen());
        Assert.Equal("", StoryParts.Stories(Wren)[0].CheckOpen());

        Give(ItemIds.Diamonds, 1000);
        OpenStory();
        Assert.All(World.Find("storylist/Part1/stars")!.Children, star => Assert.Equal(1, star.Get<IconSwitcher>()!.SelectIndex));
        // Buys one more fight for today. The Win below spends it at once, so the day is used up
        // again when her story is opened from the list.
        Tap("btn_add");
        Tap("Btn01");
        Assert.Equal("", StoryParts.Of(Wren)[0].CheckOpen());

        // Her story lies behind the exploration, and takes none of the day's fights.
        Win(FirstExploration);
        Choose();
        Tap("btn_toggle/Button0");
        Assert.DoesNotContain("今天的場數", ScreenQuery.Texts());
        Tap("startBtn");
        Until(() => IsTelling, 20);
        DialogPage.EndAction();
        // Asks the server directly, past the page. The second argument of Do is the error that has
        // to come back: the exploration fails on the day's count, and SecondPart because the
        // campaign has not reached what it waits for.
        Do(ServerManager.BattleStart(FirstExploration, FirstPart, 1), ErrorCode.PersonalStoryDailyCountLimit);
        Do(ServerManager.BattleStart(SecondPart, SecondPart, 1), ErrorCode.MissionNotOpen);
    }

    [Fact]
    public void Who_wants_to_explore_once_more_today_is_offered_another_fight_as_long_as_there_are_any()
    {
        WinStoryUpTo(Boss);
        Win(FirstPart);
        Give(ItemIds.Diamonds, 1000);
        // Noted before the purchase, because the property itself grows by it. With a limit of 3,
        // say, the page has to show 3/4 at the end: three fights used out of four.
        var limit = Model.User.MaxPersonalStoryDailyCount;
        for (var fight = 0; fight < limit; fight++)
            Win(FirstExploration);
        OpenStory();
        Choose();
        Tap("startBtn");
        Assert.Contains(ScreenQuery.Texts(), text => text.StartsWith("今天的場數用完了。\n要用"));
        Tap("Btn01");
        Assert.Equal(limit + 1, Model.User.MaxPersonalStoryDailyCount);
        Assert.Contains($"{limit}/{limit + 1}", ScreenQuery.Texts());
    }

    [Fact]
    public void A_ticket_pays_for_another_story_before_diamonds_do()
    {
        WinStoryUpTo(Boss);
        Give(ItemIds.StoryTicket, 1);
        // Both values are taken before the purchase. Afterwards the limit is one higher, the
        // ticket is gone and the diamonds are unchanged, which shows which of the two has paid.
        var (limit, diamonds) = (Model.User.MaxPersonalStoryDailyCount, DataTools.GetCrystal());
        OpenStory();
        Tap("btn_add");
        Tap("Btn01");
        Assert.Equal((limit + 1, 0), (Model.User.MaxPersonalStoryDailyCount, DataTools.GetItemNum(ItemIds.StoryTicket)));
        Assert.Equal(diamonds, DataTools.GetCrystal());
    }

    [Fact]
    public void A_part_can_be_left_on_its_map_and_goes_on_behind_it()
    {
        const int onMap = 99001;
        WinStoryUpTo(Boss);
        var gantry = Stage(Boss);
        // Makes a stage of the character story out of the map and the battle of Boss, under an id
        // of its own, so that the part below has a map to be left on.
        Define(new StageData
        {
            ID = onMap,
            SceneType = SceneType.CharacterStory,
            MapID = gantry.MapID,
            BattleID = gantry.BattleID,
            NeedNumTeam = 1,
            Drop = -1,
        });
        // Swaps the graph of the part in the loaded table, which has to happen before the part is
        // entered. A target is an index into Nodes: the map is node 0 and leads to node 1, the
        // scene.
        DatasManager.Get<ScenarioData>(FirstPart)!.Nodes =
        [
            new ScenarioData.Stage { stageIndex = onMap, transitions = [new() { target = 1 }] },
            new ScenarioData.Dialog { dialogIndex = 901513 },
        ];
        SetOutOnMap(FirstPart);
        Until(() => DataTools.GetFightingStageIndex() == onMap);
        Settle();

        OLUIPage.GetUIPage<MapInfoPage>()!.ui.BackButton.Press();
        Until(IsShown<GeneralAlertPage>);
        Settle();
        Tap("Btn01");
        Until(IsShown<MainPage>);
        // Leaving the map stops the running scenario but does not forget it: Running is null, and
        // yet Enter() leads back to the map.
        Assert.Null(Scenario.Running);
        Assert.True(Scenario.Enter());
        Until(IsShown<MapInfoPage>);
        Settle();

        NavController.instance!.Win(MapWinCondition.None);
        Until(() => IsTelling, 20);
    }

    [Fact]
    public void A_part_whose_map_is_only_watched_is_told_behind_it()
    {
        const int firstDay = 91201;
        WinStoryUpTo(20102);
        Scenario.Enter(DatasManager.Get<RoleStageData>(firstDay)!);
        SkipTo(() => IsFighting);
        Game.battle!.battleUI.Win();
        SkipTo(() => IsTelling);
        Assert.True(DataTools.JudgeStageComplate(firstDay));
    }

    /// <summary>Only the fight decides it, and it has no button.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_map_that_is_only_watched_leads_back_to_the_pilot_and_shows_what_a_win_has_brought(bool isWon)
    {
        const int firstDay = 91201;
        WinStoryUpTo(20102);
        Scenario.Enter(DatasManager.Get<RoleStageData>(firstDay)!);
        SkipTo(() => IsFighting);
        if (isWon)
            Game.battle!.battleUI.Win();
        else
            Game.battle!.battleUI.Failure();
        // A win stops at the map's result with the story still to be continued. A loss goes
        // straight back to the pilot's page and ends the story. No stage is being fought in either
        // case.
        SkipTo(() => OLUIPage.IsUIPageActive(isWon ? typeof(MapResultPage) : typeof(PersonalStoryPage)));
        Assert.Equal((isWon, 0), (Scenario.IsEnter(), DataTools.GetFightingStageIndex()));
        // Gives the page time to bring up its amounts. The ×30 has to be there after a win, and
        // just as surely missing after a loss.
        Seconds(4);
        Assert.Equal(isWon, ScreenQuery.Texts().Contains("×30"));
    }

    /// <summary>
    /// Pairs a stop on the map with the scene that has to be told first when the map is won from
    /// there. The way taken must survive two endings of the game, or both rows would lead to the
    /// same scene.
    /// </summary>
    [Theory]
    [InlineData("A", 901233)]
    [InlineData("7", 901231)]
    public void The_step_that_is_passed_without_a_word_has_something_to_say(string stop, int scene)
    {
        ClimbTheLadder();
        var map = NavController.instance!;
        // Sets the squad down on the stop instead of walking it there. The half second after it
        // lets the game notice the arrival before everything is torn down.
        map.navPlayers[0].PlaceAt(map.prefabChecker.Plan.Places[stop]);
        Seconds(0.5f);

        // The game ends on the map, and once more on its result.
        EndGame();
        Assert.True(Scenario.Enter());
        Until(() => NavController.instance is { IsLive: true }, 20);
        NavController.instance!.Win(MapWinCondition.None);
        Until(IsShown<MapResultPage>, 20);
        EndGame();
        Assert.True(Scenario.Enter());
        SkipTo(() => IsTelling);
        Assert.Equal(scene, Told);
    }

    [Fact]
    public void Who_gives_a_map_up_that_is_only_watched_is_back_with_the_pilot()
    {
        const int firstDay = 91201;
        WinStoryUpTo(20102);
        Scenario.Enter(DatasManager.Get<RoleStageData>(firstDay)!);
        Until(() => NavController.instance is { IsLive: true }, 30);
        Seconds(0.5f);
        InputFeed.Tap(Key.Escape);
        Until(IsShown<GeneralAlertPage>);
        // Closing the question without an answer leaves the map live. The second Escape asks
        // again, and there Btn02 is the button that gives the map up.
        OLUIPage.GetUIPage<GeneralAlertPage>()!.StepBack();
        Seconds(1);
        Assert.True(NavController.instance is { IsLive: true });
        InputFeed.Tap(Key.Escape);
        Until(IsShown<GeneralAlertPage>);
        Settle();
        Tap("Btn02");
        SkipTo(() => OLUIPage.IsUIPageActive(typeof(PersonalStoryPage)));
        Assert.False(Scenario.IsEnter());
        Assert.Equal(0, DataTools.GetFightingStageIndex());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_story_whose_map_she_gives_up_for_another_stage_is_given_up_too(bool hasLeftByItsButton)
    {
        ClimbTheLadder();
        // Covers both states in which a story can be held: with its map still open, or left by the
        // back button with the main page shown. It must count as unfinished in both before another
        // stage is asked for.
        if (hasLeftByItsButton)
        {
            OLUIPage.GetUIPage<MapInfoPage>()!.StepBack();
            Until(IsShown<GeneralAlertPage>);
            Settle();
            Tap("Btn01");
            Until(IsShown<MainPage>);
            Settle();
        }

        Assert.True(Scenario.IsEnter());
        // The callback is empty because the other stage need not start. What counts is that the
        // question comes up and that a yes drops the story.
        HeldRun.AskBefore(Stage(DataTools.FirstStage), () => { });
        Until(IsShown<GeneralAlertPage>);
        Settle();
        Tap("Btn01");
        OLUIPage.ShowPage<MainPage>();
        Settle();
        Assert.False(Scenario.IsEnter());
    }

    [Fact]
    public void The_teams_of_a_story_stay_on_its_map()
    {
        ClimbTheLadder();
        var own = Model.BattleGroup[1].WidgetGroups.Count(mecha => mecha.Length > 0);
        // Cuts the story's team down to one pilot, so that it can be told apart from her own
        // group, which was counted before. Back on the main page the lookup has to give her own
        // count again.
        Model.ClientData.personalStoryDeployDictionary[1] = [.. DataCenter.GetBattleGroupByIndex(1).Take(1)];
        OLUIPage.ShowPage<GaragePage>(new GaragePage.InitData { state = GaragePage.Purpose.StoryMap, teamCount = 1 });
        Settle();
        Assert.True(Model.ClientData.personalStoryMode);
        OLUIPage.ShowPage<MainPage>();
        Settle();
        Assert.Equal(own, DataCenter.GetBattleGroupByIndex(1).Count(pilot => pilot > 0));
        Assert.True(Scenario.IsEnter());
        Assert.Null(Scenario.Running);
    }

    [Fact]
    public void Esc_in_the_hangar_keeps_the_teams_that_were_formed_for_a_story()
    {
        ClimbTheLadder();
        // Turned round, so that the order too can be compared: two pilots 12 and 13 would become
        // 13 and 12. A page that threw the team away and read the old one again would be noticed.
        List<int> formed = [.. DataCenter.GetBattleGroupByIndex(1).Where(pilot => pilot > 0).Reverse()];
        OLUIPage.ShowPage<GaragePage>(new GaragePage.InitData
        {
            state = GaragePage.Purpose.StoryMap,
            teamCount = 1,
            girlIndices = new() { [1] = formed },
        });
        Settle();
        InputFeed.Tap(Key.Escape);
        Until(IsShown<MapInfoPage>);
        Assert.Equal(formed, Model.ClientData.personalStoryDeployDictionary[1]);
    }

    [Fact]
    public void A_game_that_ends_on_the_result_of_a_lost_fight_does_not_go_on_with_it()
    {
        EndOnTheFirstResult(isWon: false);
        Assert.False(Scenario.IsEnter());
    }

    [Fact]
    public void An_exploration_that_the_end_of_the_game_cuts_off_is_over()
    {
        WinStoryUpTo(Boss);
        Win(FirstPart);
        Assert.True(Scenario.Enter(DatasManager.Get<RoleStageData>(FirstExploration)!));
        SkipTo(() => IsFighting);
        Game.battle!.Node.Destroy();
        UICommonData.ClearCommonData();
        // A part of the story in the same state could be taken up again; an exploration is dropped
        // instead.
        Assert.False(Scenario.IsEnter());
    }

    /// <summary>She has heard its first scene long ago, and won its fight.</summary>
    [Fact]
    public void A_part_that_is_heard_again_gives_way_to_another()
    {
        WinStoryUpTo(Boss);
        Win(FirstPart);
        Assert.True(Scenario.Enter(DatasManager.Get<RoleStageData>(FirstPart)!));
        Until(() => IsTelling, 20);
        EndGame();
        Assert.True(Scenario.IsEnter());

        // The story that is waiting is a mere repetition, so the exploration takes its place and
        // its fight begins. If the waiting part had been won just now, its last scene would come
        // first, as the next test shows.
        Assert.True(Scenario.Enter(DatasManager.Get<RoleStageData>(FirstExploration)!));
        Until(() => IsFighting, 30);
        Assert.Equal(FirstExploration, DataTools.GetFightingStageIndex());
    }

    [Fact]
    public void What_a_won_part_has_still_to_say_is_told_before_another_begins()
    {
        EndOnTheFirstResult(isWon: true);

        Assert.True(Scenario.Enter(DatasManager.Get<RoleStageData>(FirstExploration)!));
        Until(() => IsTelling, 20);
        Assert.Equal(901513, Told);
        SkipTo(() => IsFighting);
    }

    [Fact]
    public void After_a_part_that_she_has_heard_again_the_pilots_page_plays_its_own_music()
    {
        WinStoryUpTo(Boss);
        OLUIPage.ShowPage<ChapterPage>();
        Settle();
        Win(FirstPart);
        OpenStory();
        // Noted while the pilot's page is shown, as the music to which the game has to return
        // after the scene. The cue sheet's name is compared, and the three seconds below leave
        // time for the change.
        var own = Music();
        Tap("btn_recall");
        Settle();
        Tap("stroylist/Part1");
        Until(() => IsTelling, 20);
        SkipTo(() => !IsTelling);
        Seconds(3);
        Assert.Equal(own, Music());

        static string? Music() => Game.instance.criManager.CurrentMusic?.cueSheet;
    }

    [Fact]
    public void What_she_hears_again_is_the_way_that_she_took()
    {
        TestContent.LoadTables();
        var graph = DatasManager.Get<ScenarioData>(Ladder)!;
        // ScenesOn lists the scenes along one way. Way 0 passes 901233 before 901231, while no way
        // at all and the unknown way 17 both give the shorter list.
        Assert.Equal([901231], Heard(null));
        Assert.Equal([901231], Heard(17));
        Assert.Equal([901233, 901231], Heard(0));

        IEnumerable<int> Heard(int? way) => graph.ScenesOn(way).Select(scene => scene.dialogIndex);
    }

    [Theory]
    [InlineData(3, "c")]
    [InlineData(7, "d")]
    [InlineData(0, "b")]
    public void The_branch_value_chooses_the_way_and_an_unknown_one_takes_the_last_default(int contrast, string next)
    {
        // Node a has three transitions: to b without a contrast, to c with contrast 3, and to d
        // without one. The value 3 finds c. The value 7 matches nothing and takes the last bare
        // transition, d, while 0 takes the first bare one, b.
        ScenarioData graph = new()
        {
            Nodes =
            [
                new ScenarioData.Stage
                {
                    transitions = [new() { target = 1 }, new() { contrast = 3, target = 2 }, new() { target = 3 }],
                },
                .. "bcd".Select(_ => new ScenarioData.Stage()),
            ],
        };

        Assert.Same(graph.Nodes["abcd".IndexOf(next[0])], graph.After(graph.Nodes[0], contrast));
        // A node without transitions ends the scenario whatever the value is, and After says so
        // with null.
        Assert.Null(graph.After(graph.Nodes[1], contrast));
    }

    /// <summary>The scene that is being told.</summary>
    private static int Told => OLUIPage.GetUIPage<DialogPage>()?.data is DialogActionDatas script ? script.ID : 0;

    /// <summary>Nothing is left but what was written down.</summary>
    private static void EndGame()
    {
        OLUIPage.DestroyAllPage();
        UICommonData.ClearCommonData();
        DataCenter.Data.ClientData.Clear();
        Frames(2);
    }

    /// <summary>
    /// Ends the game while the result is on the screen and before it is tapped away. The outcome is
    /// decided by then, but the story has not moved on from it.
    /// </summary>
    private void EndOnTheFirstResult(bool isWon)
    {
        FightFirstPart();
        if (isWon)
            Game.battle!.battleUI.Win();
        else
            Game.battle!.battleUI.Failure();
        Until(IsShown<BattleEndPage>, 30);
        EndGame();
    }

    /// <summary>
    /// Returns in the middle of the first fight, with the scene before it skipped. Whether the
    /// fight is won, lost or broken off is left to the caller.
    /// </summary>
    private void FightFirstPart()
    {
        OpenFirstPart();
        Tap("startBtn");
        SkipTo(() => IsFighting);
    }

    /// <summary>
    /// Wins 91201 and 91202 and then sets out on 91203, so the caller gets a live map with its
    /// squads on it.
    /// </summary>
    private void ClimbTheLadder()
    {
        WinStoryUpTo(40103);
        Win(Ladder - 2);
        Win(Ladder - 1);
        SetOutOnMap(Ladder);
    }

    private void SetOutOnMap(int part)
    {
        Scenario.Enter(DatasManager.Get<RoleStageData>(part)!);
        Until(IsShown<MapInfoPage>);
        Settle();
        OLUIPage.GetUIPage<MapInfoPage>()!.ui.AutoButton.Press();
        Settle();
        // Pressed after AutoButton and a pause. The wait that follows makes sure that callers can
        // use NavController.instance at once.
        OLUIPage.GetUIPage<MapInfoPage>()!.ui.StartButton.Press();
        Until(() => NavController.instance!.IsLive, 20);
    }

    private void OpenFirstPart()
    {
        WinStoryUpTo(Boss);
        OpenStory();
        Choose();
    }

    private void OpenStory()
    {
        OLUIPage.ShowPage<PersonalStoryPage>(Wren);
        Settle();
    }

    private void Choose()
    {
        Settle();
        Tap("storylist/Part1");
        Seconds(1.5f);
    }

    /// <summary>
    /// Taps its way forward until the condition holds, which is tested before the first tap. The
    /// counter runs in rounds of half a second, so 300 rounds make about 150 seconds before it
    /// gives up and names the texts on the screen.
    /// </summary>
    private void SkipTo(Func<bool> there)
    {
        for (var seconds = 0; !there(); seconds++)
        {
            Assert.True(seconds < 300, $"Stuck at {string.Join(" | ", ScreenQuery.Texts())}");
            string[] ways = ["skipBtn", "bgButton", "btn_next", "tapHint", "returnBtn"];
            // The order of the names is the order of preference, so a skip button wins over the
            // others. A button that something else covers is passed over, and a round without a
            // free one merely waits.
            var buttons = ways.SelectMany(way => ScreenQuery.Find(way));
            if (buttons.FirstOrDefault(box => ScreenQuery.Obstacle(box) is null) is { } button)
                Hand.Tap(button.Node);
            Seconds(0.5f);
        }
    }
}
