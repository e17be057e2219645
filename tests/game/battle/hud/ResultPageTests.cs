/*
 * Plays the battle result screen with simulated taps and simulated time, and checks what it shows
 * of rewards, stars, experience and rising levels. A test first writes the player's data, stage or
 * reward list, then opens the page through Show or ShowPage, because the page takes its content
 * from them. After that it alternates taps with Until, which lets the game run on until a
 * condition holds. The shared field wayBack is null while the player is still among the pages and
 * is set once she leaves them, so several tests use it as their end signal.
 */
using Tideward.Features.Recruiting;

namespace Tideward.Tests.Battles;

/// <summary>The rewards and stars of a fight, and how the player gets past them.</summary>
public sealed class ResultPageTests : ResultPageTest
{
    /// <summary>
    /// The last two are offsets: a pilot's number added to them gives the id of a reward that
    /// concerns her, so Mio has 5012 and 6012.
    /// </summary>
    private const int Mio = 12, Notices = 5000, Stubs = 6000;

    /// <summary>A new pilot is introduced only after the scene that tells who she is, and that scene is told once.</summary>
    [Fact]
    public void Gold_comes_first_each_pilot_is_introduced_and_a_known_one_leaves_only_her_stubs()
    {
        // The order is mixed on purpose. Gold has to move to the front, Mio's notice has to move
        // ahead of her stubs, the two lots of stubs have to merge into 10 + 2 = 12, and the bounty
        // has to drop out because rewards are hidden.
        Model.protoView =
        [
            new() { Id = Stubs + Mio, Num = 10 },
            new() { Id = Notices + Mio, Num = 0 },
            new() { Id = Notices + Ruby, Num = 1 },
            new() { Id = ItemIds.Gold, Num = 50 },
            new() { Id = Stubs + Mio, Num = 2 },
            new() { Id = ItemIds.Bounty, Num = 120 },
        ];
        (int, int)[] shown = [(ItemIds.Gold, 50), (Notices + Mio, 0), (Stubs + Mio, 12), (Notices + Ruby, 1)];
        // The sequences are compared in order, so a right set of rewards in a wrong order fails
        // too.
        Assert.Equal(shown, DataTools.GetDisplayProtoViewItems(hideReward: true).Select(reward => (reward.Id, reward.Num)));

        Show(isWin: true);
        Hand.Tap(ScreenQuery.Find("btn_next").Single().Node);
        Until(IsShown<DialogPage>);
        // As long as the talk is open no reward may be visible, or it would give away the pilot
        // before her scene.
        Assert.Empty(ScreenQuery.Find("itemListPanel/frame"));
        // Running the end action stands in for clicking through the talk; the introductions follow
        // from it. Mio's notice has Num 0 and greets an old friend, Ruby's has Num 1 and greets a
        // newcomer.
        DialogPage.EndAction();
        Welcome(Mio, "老朋友！");
        Welcome(Ruby, "新人上船！");
        // The button answers again only when both introductions are closed, and by then the four
        // entries expected above have a frame each.
        Until(() => ScreenQuery.Find("btn_next").SingleOrDefault()?.Node.Get<Button>()!.Interactable == true);
        Assert.Equal(4, ScreenQuery.Find("itemListPanel/frame").Count());
        Tap("btn_next");
        Until(() => wayBack is true);
        Assert.False(IsShown<DialogPage>());

        static string NameOf(int pilot) => DatasManager.Get<GirlData>(pilot)!.Name;

        // Waits for one introduction, checks the name and closes it. The last wait matters for the
        // next call: without it the page that is just closing could be taken for the next pilot's.
        void Welcome(int pilot, string flag)
        {
            Until(() => ScreenQuery.Texts().Contains(flag) && ScreenQuery.Find("RecruitShowUI/closeBtn").Any());
            Assert.Contains(NameOf(pilot), ScreenQuery.Texts());
            Until(() => OLUIPage.GetUIPage<RecruitShowPage>() is null or { IsIdle: true });
            OLUIPage.GetUIPage<RecruitShowPage>()!.StepOn();
            Until(() => OLUIPage.GetUIPage<RecruitShowPage>() is null);
        }
    }

    /// <summary>The piece itself lies in the stores by then.</summary>
    [Fact]
    public void A_won_piece_has_its_own_quality_in_the_result_and_in_the_alert_and_a_tap_explains_it()
    {
        const int Harpoon = 30011;
        // The reward and the stored piece are tied by the key "won"; the quality is set on the
        // stored piece alone, so a cell that shows SSR must have looked it up there.
        Model.Widgets["won"] = new() { Id = "won", WidgetConfigId = Harpoon, QualityType = WidgetQualityType.SSR };
        List<ProtoViewItem> rewards = [new() { Id = Harpoon, Num = 1, StuffType = StuffType.Widget, WidgetId = "won" }];
        // The page gets a list of its own, so the alert further down starts from rewards that the
        // page has not touched.
        Model.protoView = [.. rewards];
        Show(isWin: true);
        Tap("btn_next");
        Explain("itemListPanel/frame");

        OLUIPage.ShowPage<AwardAlertPage>(rewards);
        Explain("AwardAlertPageUI/awordItem");

        // Runs the same check on either page. Closing the tips at the end is part of it, since
        // tips left open would satisfy the next call's wait before its tap had done anything.
        void Explain(string cell)
        {
            Until(() => ScreenQuery.Find(cell).Any() && Pointer.Enabled);
            Seconds(0.5f);
            var shown = ScreenQuery.Find(cell).Single().Node;
            Assert.Equal("SSR", shown.Require<Label>("Letter").Text);
            Hand.Tap(shown);
            Until(IsShown<EquipTipsPage>);
            Assert.Same(Model.Widgets["won"], OLUIPage.GetUIPage<EquipTipsPage>()!.ui.pw);
            OLUIPage.ClosePage<EquipTipsPage>();
            Until(() => !IsShown<EquipTipsPage>());
        }
    }

    [Theory]
    [InlineData(1, "MAX")]
    [InlineData(0, "<color=#88ACCC>EXP</color> +0")]
    public void Who_can_rise_no_further_reads_that_in_place_of_what_would_bring_her_nothing(int share, string gain)
    {
        // A share of 1 gives the highest level. A share of 0 gives the product 0, which Math.Max
        // lifts to level 1.
        Model.User.Level = Math.Max(1, DatasManager.DataUtils.userLevelExpTool.Levels * share);
        // The outcome is made anew after the level is set, so that the change does not count as a
        // level won in this fight. The test of a risen level relies on the opposite order.
        outcome = Fought(new Exit(this));
        Show(isWin: true);
        Assert.Equal(gain, World.Find("getTeamExp")!.Get<Label>()!.Text);
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void Gold_beyond_the_days_limit_is_marked_as_cut_unless_a_bonus_has_raised_the_limit(float bonus, bool isCut)
    {
        // The day's total lies 100 above the limit, so the 50 gold of this fight fall wholly
        // beyond it.
        Model.todayTotalInfo = new() { TodayTotalCoin = (int)DataTools.CoinTodayMax + 100 };
        // The activity exists in both cases and only its bonus differs, so it is the value that
        // lifts the limit and not the mere presence of a row.
        Define(new MapActivitiesData { ID = 900, ActivityOpenContent = new[,] { { (int)UpTypes.DailyMaxCoin, bonus } } });
        Model.protoView = [new() { Id = ItemIds.Gold, Num = 50 }, new() { Id = Salvage, Num = 1 }];
        Show(isWin: true);
        Tap("btn_next");
        // Two rewards are shown, but the mark is expected once: the salvage next to the gold must
        // not carry it.
        Assert.Equal(isCut ? 1 : 0, ScreenQuery.Texts().Count(text => text == "-50%"));
    }

    [Fact]
    public void A_risen_level_is_reported_and_cannot_be_tapped_past()
    {
        var reports = new List<string>();
        // Subscribed before the page opens, because the report is sent on the way to the new
        // level's page. The final comparison with a list of one also catches a second report.
        Analytics.Reported += (kind, particulars) => reports.Add($"{kind} {particulars[0]}");
        // The outcome already exists here, so raising the level now looks like a level gained in
        // the fight.
        Model.User.Level++;
        OLUIPage.ShowPage<BattleEndPage>(outcome);
        Until(() => ScreenQuery.Find("btn_next").Any());
        Seconds(0.2f);
        Hand.Tap(ScreenQuery.Find("btn_next").Single().Node);

        Until(() => IsShown<TeamLevelUPPage>() && Pointer.Enabled);
        Assert.Null(wayBack);
        Assert.Equal([$"AccountLevel {Model.User.Level}"], reports);
    }

    /// <summary>
    /// Two questions choose the opening: whether the stage is a story mission, which brings the
    /// stars and the tap hint, and whether any experience was gained. Zero experience has its own
    /// state for either kind.
    /// </summary>
    [Theory]
    [InlineData(SceneType.DailyMission, 5, "battleend")]
    [InlineData(SceneType.DailyMission, 0, "battleend_exp_null2")]
    [InlineData(SceneType.StoryMission, 5, "battleend_sanxing")]
    [InlineData(SceneType.StoryMission, 0, "battleend_exp_null")]
    public void The_opening_fits_the_stars_and_the_experience_and_ends_with_the_way_on(SceneType kind, int gained, string state)
    {
        Stage(Prologue).SceneType = kind;
        Model.User.Exp += gained;
        // Without a stored mark even a story mission would show no stars, and the rows for it
        // would fail.
        Model.Stages[Prologue] = new() { Id = Prologue, StarMark = 1 };
        Show(isWin: true);
        Assert.Equal(kind == SceneType.StoryMission, ScreenQuery.Find("tapHint").Any());

        // The tap gets past the stars where they are shown; the daily missions receive the same
        // tap without a hint. After 1.5 seconds the animation has to stand in the expected state
        // with the way on visible.
        InputFeed.Tap(Screen.Size / 2);
        Seconds(1.5f);
        Assert.Equal(state, World.Find("mainPanel")!.Get<StateMachine>()!.Current().Name);
        Assert.NotEmpty(ScreenQuery.Find("btn_next"));
    }

    /// <summary>The season has ended during the fight, and its records with it.</summary>
    [Fact]
    public void A_win_of_which_no_mark_is_left_shows_no_stars()
    {
        // The stage is a story mission, but no record of it is put into the player's stages, which
        // is what keeps the stars away.
        Stage(Prologue).SceneType = SceneType.StoryMission;
        Show(isWin: true);
        Assert.Empty(ScreenQuery.Find("tapHint"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_a_mission_that_was_won_tells_what_became_of_it(bool isWon)
    {
        Stage(Prologue).DoneDisc = "門開了。";
        Show(isWon);
        Assert.Equal(isWon, ScreenQuery.Texts().Contains("門開了。"));
    }

    [Fact]
    public void The_stars_of_a_shadow_mission_are_those_in_its_events_record()
    {
        // The mark is found in two steps: this row leads from the stage to activity 1 and mission
        // 2, and the player's record of that activity holds the number. Before the record exists
        // the answer is 0.
        Define(new ActivityRevozudData { ID = 2, ActivityID = 1, StageID = Weekly });
        Assert.Equal(0, StarJudge.StoredMark(Weekly));
        Model.activity[1] = new() { ActivityMissions = { [2] = new() { StarMark = 5 } } };
        Assert.Equal(5, StarJudge.StoredMark(Weekly));
    }

    /// <summary>She was still firing when the fight ended, and never pauses.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_goes_on_hammering_sees_the_result_for_a_second_and_fights_no_lost_battle_again(bool isWin)
    {
        // The copy changes the result of the fight and leaves the shared outcome as it was.
        OLUIPage.ShowPage<BattleEndPage>(outcome with { IsWon = isWin });
        float? cameAt = null;
        // The condition itself does the hammering: each time it is asked it strikes the pad key,
        // taps, and runs twelve frames. The retry button is the preferred target, so a page that
        // answered too early would start the lost battle again.
        Until(() =>
        {
            InputFeed.Tap(Key.PadA);
            InputFeed.Tap(ScreenQuery.Find("btn_retry").FirstOrDefault()?.ScreenRect.Center ?? Screen.Size / 2);
            for (var frames = 0; frames < 12; frames++)
            {
                Frames(1);
                if (ScreenQuery.Find("btn_next").Any())
                    cameAt ??= Clock.RealTime;
            }

            return wayBack is not null || IsShown<DialogPage>();
        });
        // Measured from the first frame with the button in sight: less than one second would mean
        // the result was clicked away unseen, more than five that the hammering had blocked the
        // way.
        Assert.InRange(Clock.RealTime - cameAt!.Value, 1, 5);
    }

    /// <summary>Whoever clicks to get on waits for what the pages show, and for a second on each that comes by itself.</summary>
    [Theory]
    [InlineData(3, null)]
    [InlineData(4, null)]
    [InlineData(5, null)]
    [InlineData(3, Key.Enter)]
    [InlineData(5, Key.PadA)]
    public void Who_clicks_on_and_on_gets_through_result_new_level_and_talk(int clicksPerSecond, Key? key)
    {
        const int Pages = 3, Talk = 11;
        Stage(Prologue).SceneType = SceneType.StoryMission;
        Model.Stages[Prologue] = new() { Id = Prologue, StarMark = 1, CompleteCount = 2 };
        Model.User.Level++;
        // The first run gives the time without the waiting periods, the second the time with them.
        // At four clicks a second the second run may take at most 3 + 0.25 seconds longer: one
        // second for each of three pages and one interval until the next click falls.
        var free = SecondsThrough(isHeldUp: false);
        Assert.InRange(SecondsThrough(isHeldUp: true), free, free + Pages + 1f / clicksPerSecond);

        float SecondsThrough(bool isHeldUp)
        {
            (wayBack, var spot, var isTold) = (null, Screen.Size / 2, false);
            OLUIPage.ShowPage<BattleEndPage>(outcome);
            var began = Clock.RealTime;
            ClickUntil(() => wayBack is true);
            // The result pages go first, so that no button of theirs draws the clicks meant for
            // the talk.
            OLUIPage.DestroyAllPage();
            DialogPage.ShowDialogPage(Talk, endAction: () => isTold = true);
            // A choice also counts as the end, since the talk then asks for more than clicking on.
            ClickUntil(() => isTold || OLUIPage.GetUIPage<DialogPage>()?.ui.Current is DialogOption);
            DialogPage.DestoryImmediate();
            return Clock.RealTime - began;

            void ClickUntil(Func<bool> isThrough)
            {
                // The first click falls at once. Later ones are planned from the previous due time
                // and not from the actual one, so frame lengths do not add up to a slower rhythm.
                for (var next = Clock.RealTime; !isThrough(); Frames(1))
                {
                    Assert.True(Clock.RealTime - began < 60, $"She clicks for ever on {OLUIPage.GetLastPage()}.");
                    // Repeated in each frame because new pages can bring new waiting periods. The
                    // list is copied before nodes are destroyed.
                    if (!isHeldUp)
                        World.Roots.ToList().ForEach(root => root.GetBelow<Lull>()?.Node.Destroy());
                    if (Clock.RealTime < next)
                        continue;
                    next += 1f / clicksPerSecond;
                    // When the button is gone the clicks go on at its last place, as a hand would.
                    spot = ScreenQuery.Find("btn_next").FirstOrDefault()?.ScreenRect.Center ?? spot;
                    if (key is { } stroke)
                        InputFeed.Tap(stroke);
                    else
                        InputFeed.Tap(spot);
                }
            }
        }
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.33f)]
    public void After_the_stars_the_page_answers_as_soon_to_who_clicks_all_the_time(float pause)
    {
        Stage(Prologue).SceneType = SceneType.StoryMission;
        Model.Stages[Prologue] = new() { Id = Prologue, StarMark = 1 };
        Assert.Equal(SecondsUntilItAnswers(click: null), SecondsUntilItAnswers(pause), 0.1f);

        // Returns the seconds until the page takes presses again after the stars. With null the
        // next click lies at infinity, so the loop never reaches the lines that read the interval.
        float SecondsUntilItAnswers(float? click)
        {
            Show(isWin: true);
            Assert.NotEmpty(ScreenQuery.Find("tapHint"));
            InputFeed.Tap(Screen.Size / 2);
            Frames(3);
            var (began, next) = (Clock.RealTime, click ?? float.PositiveInfinity);
            var page = OLUIPage.GetUIPage<BattleEndPage>()!;
            while (!page.ui.TakesPresses)
            {
                Frames();
                if (Clock.RealTime - began < next)
                    continue;
                next += click!.Value;
                InputFeed.Tap(Screen.Size / 2);
            }

            var seconds = Clock.RealTime - began;
            // The page is removed so that the second measurement starts from a new one.
            OLUIPage.DestroyAllPage();
            Frames(2);
            return seconds;
        }
    }
}
