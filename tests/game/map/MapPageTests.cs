/*
 * Follows a map from its opening and the landing through meetings with enemies to the result page,
 * and checks what the player sees and keeps at each step. Tests start with `FromTheChart`, with
 * `Begin`, or by opening a stage once the story before it is won. Many then skip the play itself:
 * they set an enemy on the squad with `PlaceAt` to force a meeting, or call `RemoveMe` to lose the
 * map. Since pages and fights come up over several frames, `Until` waits for a state before
 * anything is tapped or asserted.
 */
using Tideward.Features.Garage;
using Tideward.Map;

namespace Tideward.Tests.Map;

public sealed class MapPageTests : MapPageTest
{
    /// <summary>
    /// Stage numbers, each opened after its predecessor is won: 20102 for `Robbery`, 60102 for
    /// `SteamerLane`, 40104 for `Bank`. For `ForTwo` and `SecondWatch` the predecessor is read from
    /// the stage's `PreScene`.
    /// </summary>
    private const int Robbery = 20103, TwoHearts = 20104, ForTwo = 30102, Bank = 40105, SteamerLane = 60103, SecondWatch = 80101;

    [Fact]
    public void Who_leaves_a_map_before_its_start_finds_the_chart_awake()
    {
        FromTheChart();
        Tap("BackButton");
        Until(IsShown<ChapterPage>, 20);
        Settle();
        Assert.NotNull(Reachable("startBtn"));
    }

    /// <summary>The supply days choose no stage, and the chart any other.</summary>
    [Fact]
    public void The_hangar_leads_back_onto_the_same_map_whatever_she_has_looked_at_from_there()
    {
        FromTheChart();
        OLUIPage.ShowPage<GaragePage>(new GaragePage.InitData { state = GaragePage.Purpose.StageMap });
        Until(IsShown<GaragePage>, 20);
        OLUIPage.ShowPage<WeekActivityPage>();
        Until(IsShown<WeekActivityPage>, 20);
        // Proves the premise: the shared stage number has been wiped on the way. The map that she
        // returns to must therefore know its stage by itself.
        Assert.Equal(0, UICommonData.stageId);
        OLUIPage.GoBack(pages: 2);
        Until(IsShown<MapInfoPage>, 20);
        Assert.Equal(Boss, Map.stageData.ID);
    }

    [Fact]
    public void She_can_lead_her_squads_while_a_post_is_in_danger()
    {
        Begin();
        Map.Warn(Map, isInDanger: true);
        Frames(2);
        Assert.Single(ScreenQuery.Graphics().OfType<EdgeWarning>());
        // The warning is drawn over the whole map, yet nothing may be hit at the squad's place, or
        // it would swallow her orders.
        Assert.Null(HitTest.Top(Map.navCameraController.Lens.WorldToScreen(Map.navPlayers[0].Node.Position).XY()));
    }

    /// <summary>
    /// The button opens the landing panel instead. Drawing routes narrows the list to manned
    /// squads, so a list that still holds the unmanned place shows that it has not begun.
    /// </summary>
    [Fact]
    public void Without_a_squad_there_is_no_route_to_draw()
    {
        FromTheChart();
        Tap("PlanButton");
        Assert.NotNull(Reachable("ConfirmButton"));
        Assert.NotEmpty(Map.navPlayers);
    }

    [Fact]
    public void A_landing_place_offers_no_team_that_has_just_been_put_ashore()
    {
        WinStoryUpTo(60102);
        StageStart.OpenMap(Stage(SteamerLane));
        Until(() => Map is { IsOpening: false } && Reachable("AutoButton") is not null, 30);
        // Opens the landing panel by hand, so that the automatic landing happens underneath it.
        // Once the teams are ashore, the panel has to be gone, as its offer is out of date.
        Tap("Team2");
        Assert.NotNull(Reachable("ConfirmButton"));
        Tap("AutoButton");
        Until(() => Map.navPlayers[0].IsManned);
        Assert.Null(Reachable("ConfirmButton"));
    }

    [Fact]
    public void While_somebody_speaks_on_the_landing_she_cannot_set_out_twice()
    {
        WinStoryUpTo(40104);
        StageStart.OpenMap(Stage(Bank));
        Until(() => Map is { IsOpening: false } && Reachable("AutoButton") is not null, 30);
        Tap("AutoButton");
        Until(() => Map.navPlayers.TrueForAll(squad => squad.IsManned));
        Tap("StartButton");
        Until(IsShown<DialogPage>, 20);
        Seconds(1);
        // Stricter than asking whether the button can be reached: it must not be on the screen at
        // all, not merely lie under the dialog.
        Assert.Empty(ScreenQuery.Find("StartButton"));
        // The map goes live only when the dialog is over, so the test ends it by hand.
        DialogPage.EndAction();
        Until(() => Map.IsLive, 20);
        Until(() => Reachable("pauseButton") is not null);
    }

    [Fact]
    public void A_lost_map_leads_back_onto_it_with_the_same_team_and_its_route()
    {
        Begin();
        Map.navPlayers[0].AddNavTarget(NavTarget.At(Map.prefabChecker.Plan.Places["3"]));
        // The choice is kept outside the object: it is set through one `Readiness` and read back
        // below through another. Losing the map has to reset it, so that the page shows again.
        new Readiness(Map.stageData).DoNotShowThis = true;
        OLUIPage.GetUIPage<MapInfoPage>()!.Quit();
        Tap("Btn01");
        Until(IsShown<MapResultPage>, 20);
        Assert.False(new Readiness(Map.stageData).DoNotShowThis);
        Tap("againBtn");
        // The list pattern demands exactly one squad, manned and with its one stop, before
        // anything on the new map has been touched.
        Until(() => Map is { specialMode: true, navPlayers: [{ IsManned: true, navTargets.Count: 1 }] }, 20);
        Tap("StartButton");
        Until(() => Map.IsLive, 20);
    }

    /// <summary>
    /// Teams 1 and 2 land and fall, while team 3 has stayed behind. With powers of 1, 100 and
    /// 99,999, team 1 is the weakest, so team 3 takes the first place and team 2 keeps the second.
    /// </summary>
    [Fact]
    public void Another_team_that_is_ready_goes_ashore_in_the_place_of_the_weakest_that_has_fallen()
    {
        const int sable = 13, wren = 15;
        WinStoryUpTo(Stage(ForTwo).PreScene);
        // Puts one pilot into team 2 and another into team 3, so that there is one team more than
        // there are landing places.
        Do(ServerManager.Embattle(sable, 2, 0));
        Do(ServerManager.Embattle(wren, 3, 0));
        StageStart.OpenMap(Stage(ForTwo));
        Until(() => Map is { IsOpening: false } && Reachable("AutoButton") is not null, 30);
        Tap("AutoButton");
        Until(() => Map.navPlayers.TrueForAll(squad => squad.IsManned));
        Tap("StartButton");
        Until(() => Map.IsLive, 20);
        foreach (var mecha in Model.WidgetGroup.Values)
            mecha.BattlePower = mecha.GirlId switch { sable => 100, wren => 99_999, _ => 1 };
        // Walks over a copy, because a squad that goes may leave the very list that is being
        // walked.
        Map.navPlayers.ToList().ForEach(squad => squad.RemoveMe());
        Until(IsShown<MapResultPage>, 20);
        Tap("ready/go");
        Until(() => Map is { specialMode: true, navPlayers: [{ IsManned: true, Team: 3 }, { IsManned: true, Team: 2 }] }, 20);
    }

    /// <summary>The pilots at home are asked for, and not those who are away.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void She_is_asked_whether_to_go_with_one_squad_fewer_only_if_somebody_could_go(bool areAway)
    {
        const int newcomer = 5014;
        WinStoryUpTo(Stage(ForTwo).PreScene);
        // Makes sure that at least one pilot belongs to no team. Otherwise nobody could go in
        // either case, and the question would never come.
        Give(newcomer, 1);
        foreach (var mecha in Model.WidgetGroup.Values.Where(mecha => mecha.BattleGroupId == 0))
            mecha.IsExpedition = areAway;
        StageStart.OpenMap(Stage(ForTwo));
        Until(() => Map is { IsOpening: false } && Reachable("AutoButton") is not null, 30);
        Tap("AutoButton");
        Until(() => Map.navPlayers[0].IsManned);
        Tap("StartButton");
        // The two sides agree in both cases: with the pilots away no question appears, and with
        // them at home it does.
        Assert.Equal(areAway, Reachable("Btn01") is null);
    }

    /// <summary>A fight gathers round the point of touch, which lies on the squad's side of the enemy.</summary>
    [Fact]
    public void The_panel_of_an_enemy_names_whoever_joins_its_fight_from_any_side()
    {
        Begin();
        var foes = Map.navAIs.OfType<NavEnemy>().Where(piece => piece.BattleId > 0).Take(2).ToList();
        var (touched, other, squad) = (foes[0], foes[1], Map.navPlayers[0]);
        var middle = Map.prefabChecker.Plan.PointAt("20:10")!.Value;
        foes.ForEach(foe => foe.DisableProtect = true);
        touched.Node.Position = middle;
        // Both stand on the same side of the touched enemy. With radii of 0.5 each, the squad is
        // at 1.0, the point of touch at 0.5 and the other enemy at 1.9, which is 1.4 from the
        // touch though 1.9 from the enemy.
        other.Node.Position = middle + (touched.BattleTriggerRadius + 1.4f) * Vector3.UnitX;
        squad.Node.Position = middle + (touched.BattleTriggerRadius + squad.BattleTriggerRadius) * Vector3.UnitX;
        Assert.Equal([other], Map.GetCompanions(touched));
        Encounter? met = null;
        // Has to be in place before the fight is triggered, or the encounter could pass unheard.
        Map.Met += encounter => met = encounter;
        Map.BattleTrigger(squad, touched);
        Until(() => met is not null);
        // The touched enemy and its one companion: the fight must gather the same pieces that the
        // panel has named.
        Assert.Equal(2, met!.Battles.Count);
    }

    [Theory]
    [InlineData(true, "")]
    [InlineData(false, "全員被擊落")]
    public void Only_who_has_not_withdrawn_reads_what_has_lost_her_the_map(bool hasRetreated, string words)
    {
        Begin();
        // Set before the squad is removed, since its removal ends the map and the result page then
        // picks its words.
        Map.navPlayers[0].HasRetreated = hasRetreated;
        Map.navPlayers[0].RemoveMe();
        Until(IsShown<MapResultPage>, 20);
        Assert.Equal(words, OLUIPage.GetUIPage<MapResultPage>()!.ui.Node.FindDeep("loseText")!.Get<Label>()!.Text);
    }

    [Theory]
    [InlineData(false, false, Loser.Team)]
    [InlineData(false, true, Loser.Player)]
    [InlineData(true, false, Loser.None)]
    public void Only_whose_squad_has_lost_a_fight_by_itself_is_told_after_the_map_to_take_the_helm(
        bool isWon, bool hasSteered, Loser loser)
    {
        Begin();
        // With both automatic modes on, `HasSteered` alone tells a fight she lost herself from one
        // that her team lost.
        Battle.IsAutoFight = Battle.IsAutoSkill = true;
        DatasManager.DataUtils.GetBattleValueData(
            DatasManager.Get<BattleData>(Map.stageData.BattleID[0])!, Map.stageData.GetLevel())!.RecommendAbility = 1;
        // Enters a finished fight straight into the records, so that the outcome can be chosen
        // without playing it.
        NavController.AddBattleStatic(new(new MapSortie(
            Map.stageData, Squads.Of(1), [new() { battleIndex = Map.stageData.BattleID[0] }], isSurprise: false), [], isWon)
        {
            HasSteered = hasSteered,
        });
        Assert.Equal(loser, NavController.LastLoser);

        // A squad that nobody would have held out with has fallen there, too.
        var weak = Model.BattleGroup[1].WidgetGroups[1];
        (Model.BattleGroup[1].WidgetGroups[1], Model.BattleGroup[2].WidgetGroups[0]) = ("", weak);
        (Model.WidgetGroup[weak].BattlePower, Model.ClientData.deployDictionary[99]) = (0, 2);
        Map.navPlayers[0].RemoveMe();
        Until(IsShown<MapResultPage>, 20);
        // Only a loss by the team itself offers the helm. A fight she steered or won does not.
        Assert.Equal(loser == Loser.Team, ScreenQuery.Find("helm/go").Any());
    }

    /// <summary>
    /// Takes away one by one whatever the result page could still advise: items, unused pieces,
    /// strong pilots at home and a best order. What is left is the usual advice, which leads to the
    /// bounties. All of it has to be gone before the squad falls and the page is made.
    /// </summary>
    [Fact]
    public void Whoever_has_used_all_that_she_has_is_led_from_a_lost_map_to_the_bounties_of_all_areas()
    {
        Begin();
        Model.Items.Clear();
        Model.protoBuild.Clear();
        // The pieces to remove are gathered first, as the loop takes them out of the collection it
        // reads from.
        foreach (var piece in Model.Widgets.Values.Where(piece => !DataTools.JudgeWidgetUsed(piece)).ToList())
            Model.Widgets.Remove(piece.Id);
        foreach (var mecha in Model.WidgetGroup.Values.Where(mecha => mecha.BattleGroupId == 0))
            mecha.BattlePower = 0;
        DatasManager.Get<StagePartData>(DatasManager.Get<BattleData>(Map.stageData.BattleID[0])!.BattleCompileID)!.bestOrder = default;
        Map.navPlayers[0].RemoveMe();
        Until(IsShown<MapResultPage>, 20);
        Tap("usual/go");
        Until(() => IsShown<ChapterPage>() && Reachable("taskListPanel") is not null, 20);
        Settle();
        Assert.Equal((0, true, TaskTab.Bounties), (
            Page.zoomLevel, Page.taskListShowed, (TaskTab)Page.chapterPageUI.taskTab.CurrentIndex));
        // An open list on the right tab could still be empty, so a first entry is asked for as
        // well.
        Assert.NotNull(Page.GetFirstTaskCell());
    }

    [Fact]
    public void An_encounter_at_the_edge_is_seen_beside_the_readiness_page()
    {
        Begin();
        var (squad, enemy) = (Map.navPlayers[0], (NavEnemy)Map.GetAI("c")!);
        squad.PlaceAt(Map.prefabChecker.Plan.PointAt("22:12")!.Value);
        // Two pieces on one spot meet at once, here near the rim of the map, where the camera has
        // little room to move aside.
        enemy.PlaceAt(squad.Node.Position);
        Until(IsShown<ReadinessPage>, 20);
        var seen = Map.navCameraController.Lens.WorldToScreen(enemy.Node.Position);
        // The enemy must be seen in the left part of the screen, up to twice `leftRatio` of its
        // width. Were the ratio 0.25 on 1920 columns, the limit would be 960.
        Assert.InRange(seen.X, 0, 2 * ReadinessPage.leftRatio * Screen.Size.X);
    }

    [Fact]
    public void After_a_look_at_the_map_she_finds_the_readiness_page_as_she_has_left_it()
    {
        Begin();
        Map.GetAI("c")!.PlaceAt(Map.navPlayers[0].Node.Position);
        Until(IsShown<ReadinessPage>, 20);
        Tap("showMessageToggle");
        // Steps back to the map without fighting. `FightButton` then brings the page up again, and
        // the toggle must still be on.
        OLUIPage.GetLastPage()!.StepBack();
        Tap("FightButton");
        Until(IsShown<ReadinessPage>, 20);
        Assert.True(World.Find("showMessageToggle")!.Get<Toggle>()!.IsOn);
        // Long enough to show that the page, once reopened, does not start the fight by itself.
        Seconds(31);
        Assert.False(Battle.IsStarting);
        Assert.True(IsShown<ReadinessPage>());
    }

    [Fact]
    public void Whom_her_squad_meets_while_she_is_away_waits_for_her()
    {
        Begin();
        Map.GetAI("c")!.PlaceAt(Map.navPlayers[0].Node.Position);
        Until(IsShown<ReadinessPage>, 20);
        // Over a minute without any input: neither may the fight begin nor the page close.
        Seconds(61);
        Assert.Equal((false, true), (Battle.IsStarting, IsShown<ReadinessPage>()));
    }

    /// <summary>She goes on sending her squad on.</summary>
    [Fact]
    public void A_meeting_takes_no_tap_that_was_meant_for_the_ground()
    {
        Begin();
        ((NavEnemy)Map.GetAI("c")!).PlaceAt(Map.navPlayers[0].Node.Position);
        // Waits only until the page exists, not until it is shown, so the taps already fall while
        // it is coming up.
        Until(() => OLUIPage.GetUIPage<ReadinessPage>() is not null, 20);
        GoOnTapping("startButton");
        Assert.False(Battle.IsStarting);
        Assert.True(IsShown<ReadinessPage>());
    }

    /// <summary>Nor one that was meant for the question before it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_end_of_a_map_takes_no_tap_that_was_meant_for_the_ground(bool isGivenUp)
    {
        Begin();
        // Two ways to the same page: giving up, where the last tap goes to the question, or losing
        // the squad, where no question is asked.
        if (isGivenUp)
        {
            OLUIPage.GetUIPage<MapInfoPage>()!.Quit();
            Until(() => Reachable("Btn01") is not null);
            Hand.Tap(Reachable("Btn01")!);
        }
        else
        {
            Map.navPlayers[0].RemoveMe();
        }

        Until(() => OLUIPage.GetUIPage<MapResultPage>() is not null, 20);
        GoOnTapping("againBtn");
        // Enter comes right after the last of the taps and must be ignored just as they were, or
        // the map would begin again.
        InputFeed.Tap(Key.Enter);
        Seconds(0.4f);
        Assert.True(IsShown<MapResultPage>());
    }

    [Fact]
    public void A_further_meeting_needs_no_page()
    {
        Begin();
        // One fight on record makes the next meeting a further one, which offers buttons on the
        // map instead of opening the readiness page.
        NavController.navSceneData!.navStatisticsDatas.Add(new());
        Map.GetAI("c")!.PlaceAt(Map.navPlayers[0].Node.Position);
        Until(() => ScreenQuery.Find("engageButton").Any(), 20);
        GoOnTapping("engageButton");
        InputFeed.Tap(Key.Enter);
        Frames(2);
        Assert.False(Battle.IsStarting);
        Assert.False(IsShown<ReadinessPage>());
        // The page is still there for whoever asks for it.
        Tap("detailsButton");
        Until(IsShown<ReadinessPage>, 20);
    }

    [Fact]
    public void One_of_her_teams_relieves_the_crew_that_the_story_has_sent_only_where_she_says_so()
    {
        WinStoryUpTo(20103);
        ServerManager.DeployBattleGroup(DataCenter.Data.BattleGroup[1].Id, 2);
        // The order goes to the server, so the test waits until the team counts as fighting.
        // Opening the map must then set it free, as the status of `None` below confirms.
        Until(() => DataCenter.Data.BattleGroup[1].FightingStatus == BattleGroupFightingStatus.Fighting2);
        StageStart.OpenMap(Stage(TwoHearts));
        Until(() => Map is { IsOpening: false } && Reachable("AutoButton") is not null, 30);
        Assert.Equal([false, true], Map.navPlayers.Select(squad => squad.Dummy));
        Assert.Equal(BattleGroupFightingStatus.None, DataCenter.Data.BattleGroup[1].FightingStatus);

        Tap("Team2");
        // Chooses team 1 for the second place, where the crew sent by the story stands.
        Hand.Tap(ScreenQuery.Graphics().OfType<Label>().Single(label => label.Text == "TEAM 1").Node);
        Tap("ConfirmButton");
        LocalUserStorage.Init(Model.User.UserId);
        OLUIPage.ShowPage<MapInfoPage>();
        Settle();
        // The storage is set up anew and the page shown again before this. The second place now
        // holds a real team, and the first is still unmanned, so team 1 went only where it was
        // sent.
        Assert.Equal([(false, false), (false, true)], Map.navPlayers.Select(squad => (squad.Dummy, squad.IsManned)));
    }

    [Fact]
    public void What_a_map_shows_as_it_opens_waits_for_her_ends_at_a_touch_and_leaves_everybody_in_place()
    {
        WinStoryUpTo(20102);
        StageStart.OpenMap(Stage(Robbery));
        Until(() => Map is { IsOpening: true } && Map.GetAI("a") is { IsRehearsing: true }, 20);
        var thief = Map.GetAI("a")!;
        Seconds(1);
        // Proves that the scene is under way, without which the later return to the starting place
        // would show nothing.
        Assert.NotEqual(Map.prefabChecker.Plan.Places["a"], thief.Node.Position);
        // Without focus the scene must stand still: ten seconds later it is still open and the
        // thief has not moved.
        App.HasFocus = false;
        var seen = thief.Node.Position;
        Seconds(10);
        Assert.Equal((true, seen), (Map.IsOpening, thief.Node.Position));
        App.HasFocus = true;
        Hand.Press(Screen.Size / 2);
        Hand.Release();
        Until(() => !Map.IsOpening);
        // A touch cuts the scene short in the middle of a walk, so the thief has to be put back
        // exactly where the plan has it.
        Assert.Equal(Map.prefabChecker.Plan.Places["a"], thief.Node.Position);
        Assert.False(Map.muteOperation);
    }

    /// <summary>Here the goal lies at the edge.</summary>
    [Theory]
    [InlineData(1136, 640, 0)]
    [InlineData(1024, 768, 0)]
    [InlineData(1024, 768, 60)]
    public void While_the_aims_lie_open_beside_a_map_no_panel_covers_a_face_on_it(int width, int height, int margin)
    {
        // Size and margin are set before the map opens, so that the page is laid out with them
        // from the start.
        Screen.Resize(width, height);
        StrangeScreenConfig.BorderOffseX = margin;
        WinStoryUpTo(Stage(SecondWatch).PreScene);
        StageStart.OpenMap(Stage(SecondWatch));
        Until(() => Reachable("foldButton") is not null, 30);
        Seconds(1);
        // Tests a point on either side of each pin's middle, half its growth away: at a growth of
        // 2 that is one unit to the left and one to the right. Nothing may be hit at either.
        Assert.All(Map.navAIs, piece => Assert.All([-0.5f, 0.5f], side => Assert.Null(
            HitTest.Top(SeenAt(MapPin.MiddleOf(piece.Node) + side * piece.Pin.Growth * Vector3.UnitX)))));
    }

    [Fact]
    public void The_aims_of_a_map_keep_to_the_margins_that_she_has_set()
    {
        StrangeScreenConfig.BorderOffseX = 60;
        FromTheChart();
        Until(() => Reachable("foldButton") is not null, 20);
        Seconds(1);
        // Both left edges are compared with a tolerance of 2, so the sheet has to move in along
        // with the title bar.
        Assert.Equal(LeftOf("Controls/TitleBar"), LeftOf("Aims/Sheet"), 2f);

        static float LeftOf(string part) => ScreenQuery.VisibleRect(ScreenQuery.Find(part).First()).X;
    }

    [Fact]
    public void Nor_do_her_margins_push_a_panel_over_the_place_where_she_lands()
    {
        StrangeScreenConfig.SetResolutionYAdd(1);
        FromTheChart();
        Until(() => Reachable("foldButton") is not null, 20);
        // The aims open by themselves and fold again. Only after that is the panel measured where
        // it comes to rest.
        Until(() => Reachable("foldButton") is null);
        Seconds(1);
        var panel = ScreenQuery.VisibleRect(ScreenQuery.Find("Ready").First());
        // Takes a point 0.4 below the squad's foot, so that some ground around the landing place
        // stays clear of the panel too.
        Assert.True(SeenAt(Map.navPlayers[0].Node.Position - 0.4f * Vector3.UnitZ).Y > panel.YMax);
    }

    [Theory]
    [InlineData("AutoButton", false)]
    [InlineData("Aims/Sheet", true)]
    public void The_aims_that_open_by_themselves_stay_only_for_whoever_touches_them(string touched, bool stay)
    {
        FromTheChart();
        Until(() => Reachable("foldButton") is not null, 20);
        Hand.Tap(ScreenQuery.Find(touched).First().Node);
        // Longer than the aims stay open untouched. A tap elsewhere, as on `AutoButton`, does not
        // keep them.
        Seconds(4);
        Assert.Equal(stay, Reachable("foldButton") is not null);
    }

    /// <summary>
    /// The stops count 1 after the first tap and 2 after one is added. Bare ground and a near miss
    /// of 0.4 leave 2, a hit on the stop makes it 1, a miss of 0.45 beside the squad keeps 1, and a
    /// tap on the squad clears it to 0.
    /// </summary>
    [Fact]
    public void A_tap_on_bare_ground_leads_a_squad_without_a_route_and_changes_none()
    {
        Begin();
        var squad = Map.navPlayers[0];
        var ground = Map.prefabChecker.Plan.PointAt("20:10")!.Value;
        TapAt(ground);
        var stop = Assert.Single(squad.navTargets).Point;
        Assert.True(Vector3.Distance(ground, stop) < 0.5f);
        squad.AddNavTarget(NavTarget.At(Map.prefabChecker.Plan.Places["3"]));
        TapAt(Map.prefabChecker.Plan.PointAt("12:10")!.Value);
        TapAt(stop + Vector3.UnitX * 0.4f);
        Assert.Equal((2, stop), (squad.navTargets.Count, squad.navTargets[0].Point));
        Assert.True(Map.IsLive);
        TapAt(stop);
        Assert.Single(squad.navTargets);
        TapAt(squad.Node.Position - Vector3.UnitX * 0.45f);
        Assert.Single(squad.navTargets);
        TapAt(MapPin.MiddleOf(squad.Node));
        Assert.Empty(squad.navTargets);
    }

    [Fact]
    public void The_panel_of_an_enemy_says_what_it_does_and_goes_when_it_is_out_of_sight()
    {
        Begin();
        var enemy = (NavEnemy)Map.GetAI("c")!;
        TapAt(enemy.Node.Position);
        var hints = EnemyPreviewUI.MonstersOf(DatasManager.Get<BattleData>(enemy.BattleId)).Select(monster => monster.Disc);
        Assert.All(hints, hint => Assert.Contains(hint, ScreenQuery.Texts()));
        // Glides to a far corner at the closest view, so that the enemy leaves the picture. The
        // panel then has to close without a tap.
        Map.navCameraController.GlideTo(Map.prefabChecker.Plan.PointAt("22:1")!.Value, NavCameraController.minCameraSize);
        Until(() => Reachable("Foe/CloseButton") is null, 5);
    }

    /// <summary>
    /// Six taps a third of a second apart, about two seconds in all. They go to a point on the
    /// screen, whether or not the button takes them yet, and that point is looked up anew each
    /// time, so it follows a button still sliding in. The button must exist already, or `First`
    /// throws.
    /// </summary>
    private static void GoOnTapping(string name)
    {
        for (var taps = 0; taps < 6; taps++)
        {
            InputFeed.Tap(Hand.CenterOf(ScreenQuery.Find(name).First().Node));
            Seconds(0.33f);
        }
    }
}
