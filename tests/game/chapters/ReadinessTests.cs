/*
 * Checks the page that stands between choosing a stage and the fight: whom it shows, when it
 * warns, and when it starts, by a press or by itself. Most tests open it with a Rehearsal, a
 * Readiness that counts in starts instead of beginning a battle. Open waits until the page is
 * shown, whereas Show merely asks for it. Tests of the rules behind the page build a Readiness or
 * a ReadyTeam directly and need no page. Changes to tables and to the team must come before the
 * page opens.
 */
using Tideward.Features.AbilityTest;
using Tideward.Features.Garage;

namespace Tideward.Tests.Chapters;

public class ReadinessTests : OnlineTest
{
    /// <summary>
    /// These two pilots make up team 1 after the login, in this order.
    /// </summary>
    private const int Mio = 12, Sable = 13;

    /// <summary>
    /// Raised through Rehearsal.Started. The test framework creates a new instance for each case,
    /// so it begins at 0.
    /// </summary>
    private int starts;

    public ReadinessTests() => LogIn();

    [Fact]
    public void It_names_the_enemies_and_the_team_and_starts_only_once()
    {
        Open();
        Assert.Superset(new HashSet<string> { "貨櫃蟹", "洋澪", "墨汐" }, ScreenQuery.Texts().ToHashSet());
        PressStart();
        PressStart();
        Assert.Equal(1, starts);
    }

    /// <summary>The buttons that leave a result, open this page and start the fight overlap by a hair.</summary>
    [Theory]
    [InlineData(3, false)]
    [InlineData(5, false)]
    [InlineData(3, true)]
    [InlineData(5, true)]
    public void A_row_of_clicks_that_began_with_the_last_fight_does_not_start_this_one(int clicksPerSecond, bool hasBegunBefore)
    {
        Open();
        // Measured while the page is open, which is then closed again. The clicks below therefore
        // hit the place where the start button is going to appear.
        var spot = Hand.CenterOf(World.Find("startButton")!);
        OLUIPage.ClosePage<ReadinessPage>();
        Until(() => !IsShown<ReadinessPage>() && Pointer.Enabled);
        // Both buttons fill the page, and Next lies over Door. If Next is active, the first click
        // merely hides it and the second opens the readiness page, so the row of clicks is older
        // than the page's opening. Otherwise the first click opens it.
        Assets.Add("doors.view", "Doors : Page\n  Door : ButtonPlain dock=Fill\n  Next : ButtonPlain dock=Fill");
        var doors = Game.Load<Template>("Doors")!.Spawn(OLUIRoot.Create().normalRoot);
        var (door, next) = (doors.Require<Button>("Door"), doors.Require<Button>("Next"));
        door.OnClick = _ => Show();
        next.OnClick = _ => next.Node.Active = false;
        next.Node.Active = hasBegunBefore;
        Seconds(1);
        for (var clicks = 0; clicks < 4 * clicksPerSecond; clicks++)
        {
            Hand.Press(spot);
            Hand.Release();
            // Takes off two frames of a sixtieth of a second for the press and the release. At
            // three clicks a second that leaves a wait of 0.3 seconds, and the loop lasts four
            // seconds at either rate.
            Seconds(1f / clicksPerSecond - 2 / 60f);
        }

        Assert.True(IsShown<ReadinessPage>());
        // A row that began on Next must not start the fight, however long it goes on. One that
        // began with the opening click does start it, once.
        Assert.Equal(hasBegunBefore ? 0 : 1, starts);
        // The pause ends the row, so the next press counts as meant. It brings 0 up to 1, and
        // leaves a 1 as it is, since a fight starts only once.
        Seconds(0.5f);
        PressStart();
        Assert.Equal(1, starts);
    }

    [Fact]
    public void Nobody_who_stands_beside_a_boss_covers_what_is_said_of_it()
    {
        Open();
        var seen = 0;
        // Stages that share their first battle show the same enemies, so one of them is enough. A
        // stage without battles counts as 0 here.
        foreach (var stage in DatasManager.Gets<StageData>().DistinctBy(stage => stage.BattleID.FirstOrDefault()))
        {
            var monsters = EnemyPreviewUI.MonstersOf(DatasManager.TryGet1<BattleData>(stage.BattleID.FirstOrDefault()));
            if (!monsters.Exists(monster => monster.Icon.Length > 0))
                continue;
            // Init gives the open page another stage, which spares closing and opening it for each
            // one.
            OLUIPage.GetUIPage<ReadinessPage>()!.Init(new Rehearsal(stage));
            Frames(2);
            // The first place is passed over, as the test is about those who stand beside it.
            foreach (var place in World.Find("boss")!.GetAllBelow<ReadinessEnemyPropertyReference>().Skip(1))
            {
                if (place.Node.GetBelow<SkeletonDrawer>() is not { } figure)
                    continue;
                var name = place.Node.Require<Label>("nameText");
                // The figure's right edge is brought into the label's own coordinates, because the
                // two may be scaled differently. It may touch the left edge of the name but not
                // pass it.
                Assert.True(name.Node.ToLocal(figure.Bounds.Max).X <= name.Box.Rect.Min.X, $"{name.Text} in {stage.ID}");
                seen++;
            }
        }

        // Without this the test would also pass if no figure had been drawn at all.
        Assert.NotEqual(0, seen);
    }

    [Fact]
    public void No_text_of_any_stage_is_shortened_here_or_in_its_box()
    {
        var box = Game.Load<Template>(nameof(StageInfoBox))!.Spawn<StageInfoBox>(OLUIRoot.Create().normalRoot);
        Open();
        Assert.All(DatasManager.Gets<StageData>().Where(stage => stage.RegionMapLocation != 0), stage =>
        {
            // The box and the page show the same stage at once, so one search for shortened texts
            // covers both. The texts themselves are compared, so that a failure quotes them.
            box.RefreshData(stage);
            OLUIPage.GetUIPage<ReadinessPage>()!.Init(new Rehearsal(stage));
            Seconds(0.5f);
            Assert.Empty(ScreenQuery.CutOff().Select(node => node.Get<Label>()?.Text));
        });
    }

    /// <summary>
    /// Null leaves the mouse alone, 5 pixels pass for a nudge and 20 for a player who is there. The
    /// page is then given 61 seconds, enough for the count to run out.
    /// </summary>
    [Theory]
    [InlineData(null, 1)]
    [InlineData(5, 1)]
    [InlineData(20, 0)]
    public void It_starts_by_itself_unless_the_mouse_moves_further_than_a_nudged_desk_does(int? pixels, int started)
    {
        Open();
        if (pixels is { } way)
            InputFeed.MovePointer(Input.Pointer + Vector2.UnitX * way);
        Seconds(61);
        Assert.Equal(started, starts);
    }

    [Fact]
    public void A_count_that_she_has_stopped_stays_so_after_a_look_into_the_hangar()
    {
        GoToHomePage();
        Open();
        // Far enough to stop the count. GoBack from the hangar continues this visit, so the count
        // must stay stopped, whereas closing the page and opening it again begins a new one.
        InputFeed.MovePointer(Input.Pointer + Vector2.UnitX * 20);
        Seconds(1);
        OLUIPage.ShowPage<GaragePage>();
        Until(IsShown<GaragePage>);
        Seconds(1);
        OLUIPage.GoBack();
        Until(IsShown<ReadinessPage>);
        Seconds(61);
        Assert.Equal(0, starts);

        // The next visit counts again.
        OLUIPage.ClosePage<ReadinessPage>();
        Until(() => !IsShown<ReadinessPage>() && Pointer.Enabled);
        Open();
        Seconds(61);
        Assert.Equal(1, starts);
    }

    [Fact]
    public void An_exam_never_starts_by_itself()
    {
        var boss = DatasManager.Gets<AptitudeTestDescData>().First();
        // The real exam is asked for its answer alone. That the page obeys such an answer is then
        // shown with a Rehearsal, which starts no battle.
        Assert.False(new ExamReadiness(new(), boss, _ => { }).StartsByItself);

        OLUIPage.ShowPage<ReadinessPage>(
            new Rehearsal(DatasManager.Get<StageData>(1)!) { Started = () => starts++, IsExam = true });
        Until(IsShown<ReadinessPage>);
        Seconds(61);
        Assert.Equal(0, starts);
    }

    /// <summary>
    /// Refusing the question must leave the page usable, as the same button is pressed again right
    /// after. Only the second answer starts the fight.
    /// </summary>
    [Fact]
    public void A_team_that_is_far_too_weak_is_asked_again()
    {
        DatasManager.DataUtils.GetBattleValueData(DatasManager.Get<BattleData>(103)!, 1)!.RecommendAbility = 9000;
        Open();
        PressStart();
        AnswerAlert("取消");
        Assert.Equal(0, starts);
        PressStart();
        AnswerAlert("照樣出擊");
        Assert.Equal(1, starts);
    }

    /// <summary>The scale is of use only if it stays quiet before a fight that the player can win.</summary>
    [Theory]
    [InlineData(0.95f, 1)]
    [InlineData(0.85f, 0)]
    public void Only_a_team_that_would_truly_lose_is_asked_again(float share, int started)
    {
        // The limit lies between the two cases: 0.95 of 9000 is 8550 and starts at once, 0.85 is
        // 7650 and is asked about. Every mecha is set to 0 first, so the team's strength rests on
        // the one that gets its power back.
        const int Recommended = 9000;
        DatasManager.DataUtils.GetBattleValueData(DatasManager.Get<BattleData>(103)!, 1)!.RecommendAbility = Recommended;
        foreach (var mecha in DataCenter.Data.WidgetGroup.Values)
            mecha.BattlePower = 0;
        WidgetGroupTools.GetWidgetGroup(DataCenter.Data.Girls[Mio])!.BattlePower = (int)(share * Recommended);
        Open();
        PressStart();
        Assert.Equal(started, starts);
    }

    [Fact]
    public void A_pilot_without_legs_keeps_the_team_at_home()
    {
        // A single missing piece in one member's mecha is enough to hold back the whole team, and
        // the message has to name that pilot.
        WidgetGroupTools.GetWidgetGroup(DataCenter.Data.Girls[13])!.Widgets.Remove(WidgetType.Legs);
        Open();
        PressStart();
        Seconds(0.6f);
        Assert.Contains(ScreenQuery.Texts(), text => text.StartsWith("小隊裡的墨汐，港機還沒裝齊"));
        Assert.Equal(0, starts);
    }

    /// <summary>She has one at home. A salt tower keeps a profession out.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Nobody_is_missed_in_the_front_row_whom_the_stage_keeps_out(bool letsIn)
    {
        // She is owned but not in the team, so the page could advise taking her. With KeepsOut at
        // 0 nobody is barred and the hint appears. With her own ID the stage bars her, and advice
        // that can't be followed must stay away.
        const int ruby = 14, hard = 10108;
        Model.Girls[ruby] = new() { Id = ruby };
        OLUIPage.ShowPage<ReadinessPage>(new Rehearsal(DatasManager.Get<StageData>(hard)!) { KeepsOut = letsIn ? 0 : ruby });
        Until(IsShown<ReadinessPage>);
        Assert.Equal(letsIn, World.Find("unguarded") is not null);
    }

    /// <summary>The order of an early lesson stays in force, and loses later fights, also those that her team fights by itself.</summary>
    [Theory]
    [InlineData(GroupActionMode.Gather, GroupActionMode.Normal, false, GroupActionMode.Normal)]
    [InlineData(GroupActionMode.Gather, GroupActionMode.Gather, false, default(GroupActionMode))]
    [InlineData(GroupActionMode.Gather, default(GroupActionMode), false, default(GroupActionMode))]
    [InlineData(GroupActionMode.Gather, default(GroupActionMode), true, GroupActionMode.Normal)]
    [InlineData(GroupActionMode.Gather, GroupActionMode.Gather, true, default(GroupActionMode))]
    [InlineData(GroupActionMode.Avoid, GroupActionMode.Normal, true, default(GroupActionMode))]
    public void Before_a_new_fight_she_reads_which_order_wins_it_and_gives_it_by_a_tap(
        GroupActionMode inForce, GroupActionMode best, bool isAutomatic, GroupActionMode told)
    {
        // The hint needs three things: the first lesson is won, this stage is not, and another
        // order than the one in force would win. The steps below switch on the first and later
        // take away the second.
        const int FirstLesson = 10101, Stage = 30107;
        var stage = DatasManager.Get<StageData>(Stage)!;
        DatasManager.Get<StagePartData>(DatasManager.Get<BattleData>(stage.BattleID[0])!.BattleCompileID)!.bestOrder = best;
        (BattleUI.groupMode, Battle.IsAutoFight) = ((int)inForce, isAutomatic);
        Assert.False(IsTold());
        Model.Stages[FirstLesson] = new() { Id = FirstLesson, CompleteCount = 1 };
        // With Gather in force and Normal as best, Normal is told. If no order is marked as best,
        // nothing is told in a fight by hand, but an automatic one asks for Normal, as Gather
        // would hinder it. Avoid is left alone in an automatic fight.
        Assert.Equal(told != default(GroupActionMode), IsTold());
        if (IsTold())
        {
            Hand.Tap(World.Find("orderTip")!);
            Assert.Equal((int)told, BattleUI.groupMode);
            Assert.False(IsTold());
            // The tap has changed the order, which would silence the hint by itself. Putting it
            // back makes sure that the last check fails to find a hint because the stage is won.
            BattleUI.groupMode = (int)inForce;
        }

        Model.Stages[Stage] = new() { Id = Stage, CompleteCount = 1 };
        Assert.False(IsTold());

        // Opens the page anew at each call, so that the hint is worked out from the present state.
        bool IsTold()
        {
            OLUIPage.ShowPage<ReadinessPage>(new Rehearsal(stage));
            Until(IsShown<ReadinessPage>);
            Seconds(0.5f);
            return ScreenQuery.Find("orderTip").Any();
        }
    }

    /// <summary>
    /// Check turns down two pilots and accepts one, whoever leads.
    /// </summary>
    [Fact]
    public void To_a_duel_she_sends_one_pilot_alone()
    {
        var duel = new Readiness(new StageData { SceneSubType = SceneSubType.DuelChallenge });
        Assert.Equal((false, true), (duel.Check(Team(Mio, Sable)), duel.Check(Team(Mio))));

        static ReadyTeam Team(params int[] pilots) => new(Squads.InTurn(new() { [1] = new() { Girls = [.. pilots] } }), 1);
    }

    [Fact]
    public void An_encounter_on_a_map_shows_the_pilots_of_the_story_and_can_be_put_away()
    {
        // The guest exists in the story tables only, not among the player's pilots. Her level and
        // power must therefore come from this entry, with 4321 padded to seven digits. The 2
        // passed to Open becomes "TEAM_2".
        StoryGirlData guest = new() { ID = 9, GirlID = 15, GirlSkin = 1501, GirlLevel = 33, RecommendAbility = 4321 };
        DatasManager.ReceiveFromBaseDatas([new[] { guest }]);

        Open(new(Squads.OfStory(guest.ID, 0), 2));
        Seconds(0.5f);
        Assert.Superset(new HashSet<string> { "麥穗", "Lv.33", "TEAM_2", "0004321" }, ScreenQuery.Texts().ToHashSet());
        Hand.Tap(World.Find("showMessageToggle")!);
        // A second Readiness for the same stage reads what has been stored. After the toggle it
        // still says false, because the wish is kept only once the fight is started.
        var stage = new Readiness(DatasManager.Get<StageData>(1)!);
        Assert.False(stage.DoNotShowThis);
        Hand.Tap(World.Find("startButton")!);
        Until(() => stage.DoNotShowThis);
    }

    [Theory]
    [InlineData(5)]
    [InlineData(11)]
    public void The_tabs_of_a_crowd_leave_the_advised_power_in_sight(int enemies)
    {
        OLUIPage.ShowPage<ReadinessPage>(new Rehearsal(DatasManager.Get<StageData>(1)!) { Enemies = enemies });
        Until(IsShown<ReadinessPage>);
        Frames(3);
        // The text may occur more than once on the screen, and the last one drawn is taken.
        var caption = (Label)ScreenQuery.Graphics().Last(graphic => graphic is Label { Text: "建議戰力" });
        var (tabs, words) = (ScreenQuery.Find($"battleTabs/Button{enemies - 1}").Single().ScreenRect, caption.Box.ScreenRect);
        // The label's box is wider than its words, which end at its right edge. Their left edge is
        // thus XMax less the preferred width, scaled from the label's units to the screen's. The
        // last tab, Button4 for five enemies or Button10 for eleven, must end before it.
        Assert.True(tabs.XMax < words.XMax - caption.PreferredWidth * words.Width / caption.Box.Width);
    }

    /// <summary>Who joins a mission is as far as the player, so her row has neither level nor power.</summary>
    [Fact]
    public void Whoever_comes_along_counts_with_the_strength_in_which_she_comes()
    {
        const int Boots = 30111;
        var team = new Readiness(DatasManager.Get<StageData>(Boots)!).Teams[0];
        var guest = team.Places.Single(place => place.ComesAlong);
        Assert.Equal(Model.User.Level, guest.Level);
        // A plausible range and not an exact number: at least 100, and at most twice the strongest
        // of the player's own pilots. Places without a pilot count as 0 there, so the guest isn't
        // measured against herself.
        Assert.InRange(guest.Power, 100, 2 * team.Places.Max(place => place.Pilot is null ? 0 : place.Power));
        // The guest comes on top of the power that team 1 has without her.
        Assert.Equal(DataTools.CombatEffectivenessValue(1) + guest.Power, team.Power);
    }

    /// <summary>
    /// The fallen pilot keeps her place in the row, but adds 0. The other has 25 of 100 life and
    /// still counts for half her power, so strength doesn't sink in proportion to life. The team's
    /// power is then that half alone.
    /// </summary>
    [Fact]
    public void The_wounded_count_by_their_life_and_the_fallen_not_at_all()
    {
        var whole = new ReadyTeam(Squads.Of(1), 1);
        int[] full = [.. whole.Places.Select(place => place.Power)];
        var worn = new ReadyTeam(Squads.Of(1) with
        {
            States = new Dictionary<int, ProtoGirlBattleStatus> { [Mio] = new() { Hp = 0 }, [Sable] = new() { Hp = 25 } },
        }, 1);
        Assert.Equal([Mio, Sable], worn.Places.Select(place => place.Pilot!.Id));
        Assert.Equal((0, (int)MathF.Round(full[1] / 2f)), (worn.Places[0].Power, worn.Power));
        Assert.True(worn.Places[0].HasFallen);
    }

    /// <summary>
    /// The wish is kept for each stage separately. It ends with a loss on that stage or with the
    /// next day, and can be given again after a loss.
    /// </summary>
    [Fact]
    public void Putting_the_page_away_lasts_for_the_day_and_for_that_stage()
    {
        Readiness first = new(DatasManager.Get<StageData>(1)!), next = new(DatasManager.Get<StageData>(2)!);
        first.DoNotShowThis = true;
        Assert.Equal((true, false), (first.DoNotShowThis, next.DoNotShowThis));
        Readiness.NoteLoss(first.Stage);
        Assert.False(first.DoNotShowThis);
        first.DoNotShowThis = true;
        Calendar.Now += TimeSpan.FromDays(1);
        Assert.False(first.DoNotShowThis);
    }

    /// <summary>
    /// Team 1 exists, so the fight starts without the page. Team 2 doesn't, so there is nobody to
    /// send and the page has to appear in spite of the wish.
    /// </summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, 0)]
    public void A_page_that_was_put_away_comes_back_when_its_team_is_gone(int team, int started)
    {
        var stage = new Rehearsal(DatasManager.Get<StageData>(1)!) { Started = () => starts++ };
        (stage.DoNotShowThis, stage.StandingTeam) = (true, team);
        StageStart.Prepare(stage);
        Seconds(1);
        Assert.Equal((started, started == 0), (starts, IsShown<ReadinessPage>()));
    }

    [Fact]
    public void To_a_relay_she_sends_every_team_that_it_asks_for_as_she_has_formed_them_in_the_hangar()
    {
        GoToHomePage();
        var stage = new StageData { ID = 9, BattleID = [103], NeedNumTeam = 2 };
        // Handed over empty. The page fills it and the hangar reorders it, so the test watches the
        // same dictionary throughout.
        Dictionary<int, ProtoRoleBattleGroup> teams = [];
        Squads? sent = null;
        OLUIPage.ShowPage<ReadinessPage>(new RelayReadiness(stage, teams, squads => new StageSortie(stage, sent = squads)));
        Until(IsShown<ReadinessPage>);
        Assert.Equal([Mio, Sable], teams[1].Girls.Order());
        var leader = teams[1].Girls[0];

        Hand.Tap(World.Find("pilots")!.Children.First());
        Until(IsShown<GaragePage>);
        var hangar = World.Roots.Select(root => root.GetBelow<GarageUI>()).OfType<GarageUI>().Single();
        // Puts the second pilot into place 0, which moves the former leader to place 1. The
        // assertion after the return to the page relies on this swap.
        hangar.Run(hangar.Embattle(teams[1].Girls[1], 0, () => { }));
        Seconds(1);
        World.Find("btn_teamConfig")!.Get<Button>()!.Press();
        Until(IsShown<ReadinessPage>);
        Assert.Equal(leader, teams[1].Girls[1]);

        OLUIPage.GetUIPage<ReadinessPage>()!.StepOn();
        Frames(2);
        // The order counts too: the line-up sent into battle must follow the one formed in the
        // hangar, not the one the page proposed first.
        Assert.Equal(teams[1].Girls, sent!.LineUp([]).Select(pilot => pilot.girlID));
    }

    [Fact]
    public void The_team_of_a_challenge_comes_as_worn_out_as_its_last_battle_has_left_it()
    {
        var stage = DatasManager.Get<StageData>(1)!;
        // Leaves Mio with 35 life from an earlier battle of the same challenge, which the page
        // must show as a bar at 0.35.
        QuickFormationTools.SaveQFGirlBattleInfo(
            new() { [1] = new() { BattleGroupId = 1, Girls = [Mio] } }, new() { [Mio] = new() { Hp = 35, Power = 80 } }, 1);
        // The callback runs when the formation page is confirmed. It adds Sable and stores the
        // teams before done lets the flow return, so the readiness page then finds two bars
        // instead of one.
        var formation = QuickFormationData.Create(1, (teams, done) =>
        {
            teams[1].Girls.Add(Sable);
            Model.QFGirlBattleGroup = teams;
            done();
        });
        // Supplies the view that Tower names as its uiPath, and so has to be added before Tower is
        // shown.
        Assets.Add("pages.view", "TestView : Page");
        OLUIPage.ShowPage<Tower>();
        Until(IsShown<Tower>);
        OLUIPage.ShowPage<ReadinessPage>(new QuickReadiness(stage, formation, squads => new StageSortie(stage, squads)));
        Until(IsShown<ReadinessPage>);
        Assert.Equal([0.35f], ScreenQuery.Find("green").Select(bar => bar.Node.Get<Meter>()!.Value));

        Hand.Tap(World.Find("pilots")!.Children.First());
        Until(IsShown<QuickFormationPage>);
        // The page underneath must not come to light while the formation is open.
        Assert.False(IsShown<Tower>());
        OLUIPage.GetUIPage<QuickFormationPage>()!.StepOn();
        Until(() => ScreenQuery.Find("green").Count() == 2);
    }

    private static void PressStart() => Hand.Tap(World.Find("startButton")!);

    private void Open(ReadyTeam? team = null)
    {
        Show(team);
        Until(IsShown<ReadinessPage>);
    }

    /// <summary>
    /// Returns without waiting, as it is also called from within a button's click, where the frames
    /// can't be run on.
    /// </summary>
    private void Show(ReadyTeam? team = null) =>
        OLUIPage.ShowPage<ReadinessPage>(new Rehearsal(DatasManager.Get<StageData>(1)!) { Team = team, Started = () => starts++ });

    private sealed class Tower : OLUIPage
    {
        public Tower() : base(UIType.Normal, UIMode.HideOther, UICollider.None) => uiPath = "TestView";
    }

    /// <summary>Begins no battle.</summary>
    private sealed class Rehearsal(StageData stage) : Readiness(stage)
    {
        public ReadyTeam? Team { get; init; }
        public Action? Started { get; init; }
        public bool IsExam { get; init; }
        public int Enemies { get; init; } = 1;
        /// <summary>
        /// At its default of 0 it bars nobody, as long as no pilot has that ID.
        /// </summary>
        public int KeepsOut { get; init; }
        /// <summary>
        /// Repeats the stage's first battle, so the stage must have at least one. This yields any
        /// number of tabs without a special table entry.
        /// </summary>
        public override IReadOnlyList<ReadyBattle> Battles => [.. Enumerable.Repeat(base.Battles[0], Enemies)];
        public override bool StartsByItself => !IsExam;
        public override IReadOnlyList<ReadyTeam> Teams => Team is null ? base.Teams : [Team];

        public override bool LetsIn(int pilot) => pilot != KeepsOut;

        /// <summary>
        /// Doesn't call the base, which is what keeps a battle from beginning. It never reports a
        /// refusal either.
        /// </summary>
        public override void Start(ReadyTeam team, Action? refused = null) => Started?.Invoke();
    }
}
