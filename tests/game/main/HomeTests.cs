/*
 * Checks the home page as a whole: its windows and greetings, the pilot who speaks, the voyages
 * that come back, the chat, the notices, and the state to which it returns after all of them.
 * GoToHomePage comes first in most tests. After it they write into Model, the tables or
 * LocalUserStorage, let time run, and look at the screen. The methods at the end are shared: Win
 * enters stages as won, SetGate and SetAllGates change the conditions of the doors, and IsLit
 * waits for the next look at the dots before it answers.
 */
using Tideward.Features.Recruiting;

namespace Tideward.Tests.Main;

public sealed partial class HomeTests : OnlineTest
{
    /// <summary>
    /// The OpenCondition under which a door is open whatever the player has reached. With 0 it
    /// stays shut.
    /// </summary>
    private const int AlwaysOpen = 3;

    /// <summary>
    /// The time of the server as a Unix timestamp, read anew at each use.
    /// </summary>
    private static long Now => DataTools.ToUnixTimestamp(Model.ServerTime);

    [Fact]
    public void The_voyages_open_from_other_pages_and_count_who_waits_for_a_crew()
    {
        GoToHomePage();
        SetAllGates(AlwaysOpen);
        OLUIPage.ShowPage<CharacterPage>();
        Until(IsShown<CharacterPage>);
        Seconds(1);
        Doors.Open(ButtonOpenType.Expedition);
        Until(IsShown<ExpeditionPage>);
        Seconds(1);
        // One step back from the voyages must lead to the page from which they were opened, and
        // not home.
        OLUIPage.GetLastPage()!.StepBack();
        Until(IsShown<CharacterPage>);
        OLUIPage.ShowPage<MainPage>();
        Until(IsShown<MainPage>);
        Doors.Open(ButtonOpenType.Expedition);
        Seconds(1);

        // Whoever comes back to the console finds home marked in the bar that it hides, and not the page that she was on.
        OLUIPage.ShowPage<CharacterPage>();
        Until(IsShown<CharacterPage>);
        Seconds(1);
        OLUIPage.GetLastPage()!.StepBack();
        Until(IsShown<MainPage>);
        Seconds(1);
        // Home stands aside for the console and the bar is hidden, yet its index is already 0, the
        // place of home.
        Assert.Equal((true, false, 0), (OLUIPage.GetUIPage<MainPage>()!.IsAside, MenuBar.enabled, MenuBar.currentIndex));

        OLUIPage.ShowPage<ExpeditionPage>();
        Until(IsShown<ExpeditionPage>);
        Seconds(1);
        Model.protoExpeditionMission.Clear();
        Model.protoExpeditionMission[1] = new() { Id = 1, MissionId = 1001, AreaId = 1 };
        // The first voyage is still on offer and this one is accepted. Only the first waits for a
        // crew, so the count must be 1.
        Model.protoExpeditionMission[2] = new() { Id = 2, MissionId = 1002, MissionStatus = ExpeditionMissionStatus.Accepted };
        Hand.Tap(World.Find("btn_areas")!.GetBelow<Button>()!.Node);
        Seconds(1);
        Assert.Contains("1 篇文章在等人", ScreenQuery.Texts());
    }

    /// <summary>After one minute and after three. While another window is in front, she waits.</summary>
    [Fact]
    public void The_pilot_at_home_speaks_ever_more_rarely_to_an_empty_chair()
    {
        GoToHomePage();
        Model.User.Level = 10;
        // The group around the name fades in when she speaks, so its alpha tells whether a line is
        // shown.
        var bubble = World.Find("voicePliotName")!.Parent!.Get<Group>()!;
        // The tap starts the idle time anew, and the twenty seconds let an answer to it pass.
        InputFeed.Tap(Screen.Size / 2);
        Seconds(20);
        // The count runs from second 20 to 220 after the tap. The lines at about 60 and 180 fall
        // within it, and a third would come later.
        Assert.Equal(2, LinesIn(seconds: 200));

        App.HasFocus = false;
        Assert.Equal(0, LinesIn(seconds: 300));

        int LinesIn(int seconds)
        {
            var (lines, wasSeen) = (0, bubble.Alpha > 0);
            for (var second = 0; second < seconds; second++)
            {
                Seconds(1);
                var isSeen = bubble.Alpha > 0;
                // Counts only the change from hidden to shown. A line that stays for five seconds
                // counts once, and one that is already there at the start does not count.
                lines += isSeen && !wasSeen ? 1 : 0;
                wasSeen = isSeen;
            }

            return lines;
        }
    }

    [Fact]
    public void A_recruit_whom_the_player_has_not_seen_is_introduced_once()
    {
        const int mio = 12;
        GoToHomePage();
        LocalUserStorage.unseenRecruit = mio;
        Game.instance.Run(RecruitShowPage.WelcomeUnseen());
        // Waits for the name as well as the close button, so that the page is fully there before
        // it is told to go on.
        Until(
            () => ScreenQuery.Texts().Contains(DatasManager.Get<GirlData>(mio)!.Name) && ScreenQuery.Find("RecruitShowUI/closeBtn").Any(),
            seconds: 10);
        OLUIPage.GetUIPage<RecruitShowPage>()!.StepOn();
        Until(() => OLUIPage.GetUIPage<RecruitShowPage>() is null);
        // 0 means that nobody is left to introduce. Otherwise she would be welcomed again at the
        // next start.
        Assert.Equal(0, LocalUserStorage.unseenRecruit);
    }

    /// <summary>The window would show what they bring, and not what the player has just bought.</summary>
    [Fact]
    public void A_crew_that_is_back_is_not_welcomed_while_another_window_opens()
    {
        GoToHomePage();
        // An empty message will do. It only has to lie in front, so that the returning crew must
        // wait.
        UGUITools.Tell("");
        Until(IsShown<GeneralAlertPage>);
        // Without an EndTime it is 0, long past, so the accepted voyage counts as back at once.
        Model.protoExpeditionMission[1] = new() { Id = 1, MissionId = 1001, MissionStatus = ExpeditionMissionStatus.Accepted };
        Seconds(6);

        // The award window lists what stands here. A welcome that came in between would put the
        // goods of the voyage in its place.
        Model.protoView = [new() { Id = ItemIds.Gold, Num = 100 }];
        OLUIPage.DestoryPage<GeneralAlertPage>();
        // Holds the award window halfway open for half a second, just when the message no longer
        // keeps the crew waiting. The count must be taken down again below, or windows would go on
        // waiting.
        OLUIPage.waitForAnim++;
        OLUIPage.ShowPage<AwardAlertPage>();
        Seconds(0.5f);
        OLUIPage.waitForAnim--;
        Until(IsShown<AwardAlertPage>);
        Seconds(1);
        Assert.Contains(ScreenQuery.Texts(), text => text.EndsWith("x100"));
    }

    /// <summary>The machine's clock has been changed, say, so that they seem to be back.</summary>
    [Fact]
    public void A_crew_that_the_server_does_not_let_in_keeps_neither_home_nor_the_next_crew_waiting()
    {
        GoToHomePage();
        // Only the game knows these two voyages, and the server does not. It therefore refuses to
        // close each of them.
        foreach (var id in (int[])[1, 2])
            Model.protoExpeditionMission[id] = new() { Id = id, MissionId = 1001, MissionStatus = ExpeditionMissionStatus.Accepted };
        for (var refusals = 0; refusals < 2; refusals++)
        {
            Until(IsShown<GeneralAlertPage>);
            OLUIPage.GetLastPage()!.StepBack();
            // Waits until the message has gone, so that the same one is not taken for the second
            // refusal.
            Until(() => !IsShown<GeneralAlertPage>());
        }

        // Each crew may be refused once. In these three seconds a repeated attempt would show
        // itself.
        Seconds(3);
        Assert.False(IsShown<GeneralAlertPage>());
    }

    [Fact]
    public void What_a_crew_has_brought_is_listed_once_also_when_the_day_turns_meanwhile()
    {
        GoToHomePage();
        Model.protoExpeditionMission[1] = new() { Id = 1, MissionId = Expeditions.FirstVoyage };
        OLUIPage.ShowPage<ExpeditionAlertPage>(1);
        Until(IsShown<ExpeditionAlertPage>);
        var listed = Listed();
        // Two empty lists would be equal too, and the last check would then prove nothing.
        Assert.NotEqual(0, listed);
        // Makes the open pages read their data again, as a new day does. A list that is not
        // emptied first would then show everything twice.
        OLUIPage.ReadAgain();
        Seconds(1);
        Assert.Equal(listed, Listed());

        static int Listed() => OLUIPage.GetUIPage<ExpeditionAlertPage>()!.ui.Node.GetAllBelow<BackPackCell>().Count();
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void A_crew_sails_again_only_while_a_boat_is_free(int taken, bool canSail)
    {
        const int back = 3;
        GoToHomePage();
        var pilot = Model.Girls.Values.First();
        // Takes the pilot out of the squad, so that only the number of boats can decide about the
        // button.
        WidgetGroupTools.GetWidgetGroup(pilot)!.BattleGroupId = 0;
        var boats = DataTools.GetExpeditionQueue();
        // With 4 boats, for example, 3 are at sea if taken is 0, and one is free for the crew that
        // is back. If taken is 1, all 4 are out.
        for (var voyage = 0; voyage < boats - 1 + taken; voyage++)
        {
            // The ids start at 10 and so never meet that of the returned crew, which is 3. The end
            // lies two hours ahead, so these voyages stay at sea.
            Model.protoExpeditionMission[10 + voyage] = new()
            {
                Id = 10 + voyage,
                MissionId = 1001,
                MissionStatus = ExpeditionMissionStatus.Accepted,
                EndTime = DataTools.ToUnixTimestamp(DataCenter.Data.ServerTime.AddHours(2)),
            };
        }

        Model.protoExpeditionMission[back] = new()
        {
            Id = back,
            MissionId = 1001,
            WidgetGroups = new() { [pilot.WidgetGroupId] = new() { Level = 1 } },
        };
        OLUIPage.ShowPage<ExpeditionAlertPage>(back);
        Until(IsShown<ExpeditionAlertPage>);
        Assert.Equal(canSail, World.Find("btn_again")!.Get<Button>()!.Interactable);
    }

    [Fact]
    public void Levels_that_a_pilot_has_eaten_at_sea_are_not_the_voyages()
    {
        GoToHomePage();
        var pilot = Model.Girls.Values.First();
        var earned = DatasManager.Get<ExpeditionMissionData>(Expeditions.FirstVoyage)!.GirlEXP;
        (pilot.Level, pilot.Exp) = (20, earned);
        // She left with level 5 and now has 20, but her experience is just what the voyage brings.
        // So the voyage has begun level 20 from 0 and lifted her over none, and the page must not
        // speak of a rise.
        Model.protoExpeditionMission[1] = new()
        {
            Id = 1,
            MissionId = Expeditions.FirstVoyage,
            WidgetGroups = new() { [pilot.WidgetGroupId] = new() { Level = 5 } },
        };
        OLUIPage.ShowPage<ExpeditionAlertPage>(1);
        Until(IsShown<ExpeditionAlertPage>);
        Seconds(3);
        Assert.Contains("LV.20", ScreenQuery.Texts());
        Assert.DoesNotContain("升級", ScreenQuery.Texts());
    }

    [Fact]
    public void Whoever_leaves_at_the_loot_of_the_last_stage_reads_the_storys_last_page_at_the_next_start_and_then_no_more()
    {
        // Set by GoOnUntil as soon as the dialog reaches its ending, and cleared before each new
        // start.
        var hasRead = false;
        GoToHomePage();
        Game.instance.Run(Battle.StartBattle(new StageSortie(ShortenStory(), Squads.Of(1))));
        GoOnUntil(() => Game.battle?.levelController.levelStatus == LevelStatus.Running);
        // Wins at once through the interface of the battle. Only what follows the victory matters
        // here.
        Game.battle!.battleUI.Win();
        // Stops at the loot, before the story's last page. The restart below then plays the player
        // who leaves at this point.
        GoOnUntil(() => ScreenQuery.Find("itemListPanel").Any());
        Assert.False(hasRead);

        // The first start owes her the page. The second must not show it again.
        foreach (var isDue in new[] { true, false })
        {
            hasRead = false;
            Restart();
            ReachTitle();
            // The change to the table is made again after the restart and before the login, so
            // that the stage is the same as when it was won.
            ShortenStory();
            InputFeed.Tap(Screen.Size / 2);
            GoOnUntil(() => MainPage.isLoaded);
            Assert.Equal(isDue, hasRead);
        }

        static StageData ShortenStory()
        {
            var first = DatasManager.Get<StageData>(DataTools.FirstStage)!;
            first.ProcessID = 0;
            return first;
        }

        void GoOnUntil(Func<bool> isThere) => Until(() =>
        {
            var story = OLUIPage.GetUIPage<DialogPage>()?.ui;
            // Noted before the click below, which may already lead past the ending.
            hasRead |= story?.Current is DialogEndingAction;
            // Clicks are held back while the game itself has switched off input.
            if (OLUIRoot.IsEventSventSystemEnabled())
                story?.SkipClick();

            // The result waits for a hand that has come to rest.
            if (Clock.Frame % 50 == 0)
                InputFeed.Tap(Key.Space);
            return isThere();
        }, seconds: 60);
    }

    [Fact]
    public void A_pilot_on_her_way_is_known_before_any_piece_can_be_built()
    {
        LogIn();
        SetAllGates(0);
        // All gates are shut but this one, so a list that is fetched now is fetched for its sake.
        DataTools.GetOpenFunctionDataByStr("招募")!.OpenCondition = AlwaysOpen;
        Game.instance.Run(ServerManager.GetServerData());
        Until(() => DataTools.HasOperation(OperationCode.GetRecruitList));
        // The list of the recruits has come and that of the pieces has not been asked for. So the
        // first does not hang on the second.
        Assert.False(DataTools.CheckOperation(OperationCode.GetBuildList));
    }

    [Fact]
    public void A_folded_menu_tells_what_waits_in_it_and_shells_are_sold_on_the_spot()
    {
        GoToHomePage();
        SetAllGates(AlwaysOpen);
        // Friends and achievements lie in the folded menu. Both are emptied, so that its dot
        // starts dark and can be lit by the one entry below.
        Model.protoFriends.Clear();
        Model.protoAchievements.Clear();
        Assert.False(IsLit("fold"));
        Model.protoAchievements[1] = new() { AchvState = RewardGetState.Completed };
        Assert.True(IsLit("fold"));
        Hand.Tap(World.Find("fold")!);
        Frames(2);
        Assert.NotNull(World.Find("foldedButtons"));
        OLUIPage.GetUIPage<MainPage>()!.StepBack();
        // With the menu open, a step back only folds it again.
        Assert.Null(World.Find("foldedButtons"));

        var shells = World.Find("goldBar")!.GetBelow<ItemBar>()!;
        shells.Change();
        Hand.Tap(shells.Node);
        Seconds(1);
        // A tap on the bar itself must not open the exchange. Only its plus does.
        Assert.False(IsShown<ExChangeAlertPage>());
        Hand.Tap(shells.Node.Find("Plus")!);
        Until(IsShown<ExChangeAlertPage>);
    }

    [Fact]
    public void The_sign_in_sheet_is_fetched_for_its_dot_and_running_login_events_with_the_first_lists()
    {
        GoToHomePage();
        DatasManager.ReceiveFromBaseDatas([
            new ActivityAccumulateLoginData[] { new() { ID = 1, ActivityOpenTime = "2000/1/1", ActivityCloseTime = "2999/1/1" } },
        ]);
        // Without these gifts the dot of welfare must come from the sign-in sheet.
        Model.protoSevenLogins.Clear();
        SetAllGates(AlwaysOpen);
        OLUIPage.GetUIPage<MainPage>()!.Refresh();

        Seconds(1);
        Assert.True(IsLit("welfare"));
        // The entry for the event defined above shows that its progress was fetched without a
        // visit to any page.
        Until(() => Model.protoAccumulateLoginDic.ContainsKey(1));
        Assert.True(DataTools.HasOperation(OperationCode.GetTaskInfoByFunction));

        // Signed in before a journey west, where that day is still to come.
        var tomorrow = Model.ServerLocalTime.AddDays(1);
        // The sheet carries tomorrow's date, as after a journey over the date line. A day later
        // than today must count as signed in, and not as a day still open.
        Model.protoSignInMonth = new() { Year = tomorrow.Year, Month = tomorrow.Month, SignDay = tomorrow.Day };
        Assert.False(DataTools.CheckSignInMonth());
    }

    [Fact]
    public void Who_idles_is_shown_the_way_out_until_the_gifts_of_her_first_days_open()
    {
        GoToHomePage();
        Seconds(6);
        // Six seconds without a tap are enough for the guide to appear.
        Assert.NotEmpty(ScreenQuery.Find("battleGuide"));
        SetGate(ButtonOpenType.SevenDayAward, AlwaysOpen);
        Frames(2);
        // Two frames are given, so the guide has to go at once and not at the next look a second
        // later.
        Assert.Empty(ScreenQuery.Find("battleGuide"));
    }

    [Theory]
    [InlineData("5", "2000/1/1", "母港在提督 5 級時開放。")]
    [InlineData("1", "2998/6/15", "母港在 2998/06/1")]
    public void The_event_in_which_the_base_is_repaired_holds_it_back(string level, string opening, string objection)
    {
        GoToHomePage();
        Define(new ActivityListData
        {
            ID = 99,
            ActivityType = ActivityType.BaseCarPrelude,
            ActivityOpenTime = opening,
            ActivityOpenLimitPara = level,
        });
        SetAllGates(AlwaysOpen);
        Doors.Open(ButtonOpenType.Base);
        Seconds(0.5f);
        Assert.Contains(ScreenQuery.Texts(), text => text.StartsWith(objection));
    }

    [Fact]
    public void A_stage_that_is_still_held_keeps_her_out_of_the_hangar_until_it_is_closed()
    {
        GoToHomePage();
        SetAllGates(AlwaysOpen);
        // Begins a stage on the server without entering the battle, as if the game had been left
        // in the middle of it.
        Do(ServerManager.BattleStart(DataTools.FirstStage, 103, 1));
        Seconds(1.1f);
        Assert.NotEmpty(ScreenQuery.Find("sortie/running"));

        Hand.Tap(World.Find("hangar")!);
        AnswerAlert("確定");
        Until(IsShown<ChapterPage>);
        // After her yes no stage is held any longer, and she stands on the page of the chapters
        // instead of the hangar.
        Assert.Equal(0, DataTools.GetFightingStageIndex());
    }

    [Fact]
    public void A_mecha_that_lacks_a_piece_shuts_the_way_out()
    {
        GoToHomePage();
        // Taken away only in the model. The message must come before the way out opens, and it
        // names the pilot concerned.
        WidgetGroupTools.GetWidgetGroup(Model.Girls[13])!.Widgets.Remove(WidgetType.Legs);

        Hand.Tap(World.Find("sortie")!);
        Seconds(1);

        Assert.Contains(ScreenQuery.Texts(), text => text.StartsWith("小隊裡的墨汐，港機還沒裝齊"));
        Assert.Null(OLUIPage.GetUIPage<ChapterPage>());
    }

    [Fact]
    public void A_bar_that_was_lent_to_a_page_comes_back_with_the_next_one_and_lights_its_door()
    {
        GoToHomePage();
        var bar = MenuBar.instance!.ui.Node;
        var behind = World.Find("pilot")!;
        MenuBar.MoveTo(behind.Parent, behind);
        MenuBar.SetBackgroundColor(Color.White, 0.2f);
        // The bar now lies directly over the part it was moved behind in the list, since later
        // siblings are drawn on top.
        Assert.Equal(behind.SiblingIndex + 1, bar.SiblingIndex);

        Doors.Open(ButtonOpenType.Sortie);
        Seconds(1);
        // The next page must bring back all three: the parent of the bar, its colour without the
        // faint 0.2, and the mark, which passes from the first button to the second.
        Assert.Same(OLUIRoot.Create().fixedRoot, bar.Parent);
        Assert.Equal(Color.White, bar.Require<Image>("rail").Color);
        Assert.Equal((false, true), (World.Find("btn_1")!.Get<Button>()!.Selected, World.Find("btn_2")!.Get<Button>()!.Selected));
    }

    [Fact]
    public void Dated_notices_open_the_board_at_every_login_until_it_is_put_away_for_the_day()
    {
        LogInWithNews();
        Until(IsShown<NoticePage>);
        // Puts the board away for the day. The second login below falls on the same day and must
        // not open it.
        Hand.Tap(World.Find("tishiicon")!);

        Restart();
        LogInWithNews();
        Assert.False(OLUIPage.IsUIPageActive(typeof(NoticePage)));

        void LogInWithNews()
        {
            ReachTitle();
            // Set at the title, once the tables are loaded and before the login reads them. A
            // restart needs it again.
            DatasManager.Gets<NoticeInGameData>()[0].PublishDate = "2026/1/1";
            GoToHomePage();
        }
    }

    [Fact]
    public void The_board_is_read_anew_whenever_the_player_opens_it()
    {
        const string past = "已經結束的活動";
        GoToHomePage();
        SetAllGates(AlwaysOpen);
        // An old notice lies in the store of the machine. If the board showed what is stored
        // without asking the server, it would appear.
        UICommonData.SaveNoticeData([new() { title = past }]);
        Doors.Open(ButtonOpenType.Notice);
        Until(IsShown<NoticePage>);
        Assert.DoesNotContain(past, ScreenQuery.Texts());
    }

    [Theory]
    [InlineData(0.2f, true)]
    [InlineData(0.4f, false)]
    public void Thirty_taps_on_the_corner_are_greeted_only_without_a_pause(float pause, bool isGreeted)
    {
        GoToHomePage();
        for (var tap = 0; tap < 30; tap++)
        {
            // Two pixels in from both edges, so that the tap falls on the corner itself.
            InputFeed.Tap(new Vector2(2, Screen.Height - 2));
            // Pauses of 0.2 seconds are allowed and those of 0.4 are not, so the limit lies
            // between them. The number of taps is the same in both cases.
            Seconds(pause);
        }

        Seconds(0.5f);
        Assert.Equal(isGreeted, ScreenQuery.Texts().Contains("OK！"));
    }

    [Fact]
    public void A_new_background_is_marked_all_the_way_to_it_until_it_is_looked_at()
    {
        GoToHomePage();
        Assert.False(IsLit("playerBtn"));
        Model.protoCgs[7].IsNew = true;
        // The mark is followed step by step: from the button of the player to the one behind it,
        // and on to the tab with the backgrounds.
        Assert.True(IsLit("playerBtn"));
        Hand.Tap(World.Find("playerBtn")!);
        Assert.True(IsLit("btn_libao"));
        Hand.Tap(World.Find("btn_libao")!);
        Seconds(1);
        Assert.NotEmpty(ScreenQuery.Find("cgHuangdian"));

        // Opening the tab is the look that clears the mark. The last check asks the data too, and
        // not only the screen.
        Hand.Tap(ScreenQuery.Find("tabs/Button1").Single().Node);
        Seconds(1);
        Assert.Empty(ScreenQuery.Find("cgHuangdian"));
        Assert.False(DataTools.CheckBackGroundNew());
    }

    [Fact]
    public void From_the_last_scene_on_the_harbour_stands_at_the_sea_and_wears_one_thing_of_every_season()
    {
        // A day in July, so that the summer thing is due and the one of Christmas is not.
        Calendar.Now = new(2030, 7, 2, 12, 0, 0, TimeSpan.FromHours(8));
        GoToHomePage();
        // Before the story is won there is neither the sea nor a thing of the season, although the
        // date would already allow it.
        Assert.Null(World.Find("Tide"));
        Assert.Null(World.Find(nameof(ActivityType.Bikini1)));

        Win(DataTools.GetStoryStages(0));
        OLUIPage.GetUIPage<MainPage>()!.Refresh();
        Frames(2);
        Assert.NotNull(World.Find("Tide"));
        Assert.NotNull(World.Find(nameof(ActivityType.Bikini1)));
        Assert.Null(World.Find(nameof(ActivityType.Christmas)));

        // The children include hidden things, which World.Find does not return. Christmas is
        // absent above for that reason, but must be in this list.
        var things = World.Find("Seasons")!.Children.Select(thing => thing.Name);
        Assert.Empty(Enum.GetValues<ActivityType>().Where(season => Doors.Of(season) is not null).Select(season => $"{season}")
            .Except(things));
    }

    [Fact]
    public void Whatever_the_neighbours_say_can_be_read_without_opening_the_street_corner()
    {
        GoToHomePage();
        var strip = World.Find("btn_chat")!.Require<Label>("Text");
        var cut = DatasManager.Gets<GuestLineData>().Where(line =>
        {
            // Each line is really set into the strip, and one frame lets it be laid out before
            // IsCut is asked. ToList runs this for every line at once.
            strip.Text = $"{DatasManager.Get<GuestData>(line.Guest)!.Name}：{line.Text}";
            Frames();
            return strip.IsCut;
        }).Select(line => line.Text).ToList();
        Assert.True(cut.Count == 0, string.Join('\n', cut));
    }

    [Fact]
    public void The_name_field_takes_her_whole_name_without_pictographs_and_she_is_greeted_on_her_birthday()
    {
        ReachTitle();
        InputFeed.Tap(Screen.Size / 2);
        // The field may be there before the pointer works again, so both are awaited before the
        // tap.
        Until(() => ScreenQuery.Find("nameField").Any() && Pointer.Enabled);
        Seconds(0.5f);
        var field = World.Find("nameField")!.Get<TextField>()!;
        Hand.Tap(field.Node);
        // Ten characters, all of which the field must take.
        InputFeed.Type("三號碼頭的管理員小海");
        Frames(2);
        Assert.Equal("三號碼頭的管理員小海", field.Text);
        field.Text = "";
        // The face takes two UTF-16 units and the aeroplane only one, so both kinds are tried. Of
        // the four signs only the two letters may remain.
        InputFeed.Type("小😀海✈");
        Frames(2);
        Hand.Tap(World.Find("btn_name")!);
        Until(() => MainPage.isLoaded);
        Assert.Equal("小海", Model.User.Name);

        // Her birthday is today, whatever the day of the test. The year 2000 would also have a 29
        // February.
        Do(ServerManager.SetPlayerBirthday($"2000-{Model.ServerTime:MM-dd}"));
        Restart();
        GoToHomePage();
        OLUIPage.ShowPage<NoticePage>();
        Seconds(3);
        // While a page covers home nobody congratulates her, as she would not see it.
        Assert.False(IsCongratulated());

        // Other gifts of the day cover the home page.
        OLUIPage.ClosePage<NoticePage>();
        OLUIPage.ShowPage<MailPage>();
        Seconds(2);
        InputFeed.Tap(Key.Escape);
        Until(IsCongratulated, seconds: 3);

        static bool IsCongratulated() => ScreenQuery.Texts().Any(text => text.Contains("生日快樂"));
    }

    [Fact]
    public void The_page_is_whole_again_whatever_was_opened_and_closed_in_any_order_and_at_any_speed()
    {
        GoToHomePage();
        SetAllGates(AlwaysOpen);
        Seconds(2);
        var home = OLUIPage.GetUIPage<MainPage>()!.ui;
        var picture = DatasManager.Gets<BackGroundData>().First(row => row.BackGroundType == BackGroundType.CG).ID;
        // The collection is built at once, so it keeps the state of the untouched page for all
        // comparisons below.
        var whole = Parts();
        (string Name, Action Do)[] steps =
        [
            ("chat", () => home.ChatMode = true), ("chat closed", home.chatUI.BtnBackClicked),
            ("console", () => home.ConsoleMode = true), ("console closed", () => home.ConsoleMode = false),
            ("picture", () => ShowBackground(picture)), ("landscape", () => ShowBackground(0)),
        ];
        List<string> faults = [];
        // The short pause lets a step fall into the movement of the one before it. The long one
        // gives that movement more time.
        foreach (var pause in new[] { 0.05f, 0.25f })
        {
            foreach (var order in from one in steps from two in steps from three in steps select new[] { one, two, three })
            {
                // Three different steps out of six make 6 * 5 * 4 = 120 orders, each tried at both
                // speeds. A step may thus also close what was never opened.
                if (order.Distinct().Count() < order.Length)
                    continue;
                foreach (var step in order)
                {
                    step.Do();
                    Seconds(pause);
                }

                // Puts everything away and goes back to the landscape. The 0.8 seconds after it
                // let the last movements come to rest.
                home.Tidy();
                ShowBackground(0);
                Seconds(0.8f);
                // Each part is described by one line, so whatever differs in place, size, alpha or
                // visibility appears here with the steps that led to it.
                faults.AddRange(Parts().Except(whole).Select(part => $"{string.Join(", ", order.Select(step => step.Name))}: {part}"));
            }
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));

        void ShowBackground(int id)
        {
            Model.User.BgId = id;
            home.LoadBG();
        }

        // Looks at the parts of home and their direct children, and at the harbour and the bar
        // besides.
        IEnumerable<string> Parts() =>
        [
            .. World.Find("home")!.Children.SelectMany(part => part.Children.Prepend(part)).Append(World.Find("Harbour")!).Select(part =>
                $"{part.Name} {part.ActiveInTree} {part.Get<Box>()!.At} {part.LocalScale.X} {part.Parent!.Get<Group>()?.Alpha}"),
            $"bar {MenuBar.enabled}",
        ];
    }

    [Fact]
    public void The_pilot_says_nothing_while_the_player_reads_the_chat()
    {
        GoToHomePage();
        SetAllGates(AlwaysOpen);
        Model.User.Level = 2;
        var words = World.Find("voicePliotMessage")!.Get<Label>()!;
        Hand.Tap(World.Find("btn_chat")!);
        // Longer than the minute after which she would speak to an idle player. The same wait
        // after the chat is closed must bring a line.
        Seconds(65);
        Assert.Equal("", words.Text);
        OLUIPage.GetUIPage<MainPage>()!.StepBack();
        Seconds(65);
        Assert.NotEqual("", words.Text);
    }

    [Fact]
    public void The_chat_folds_the_buttons_that_few_need()
    {
        GoToHomePage();
        SetAllGates(AlwaysOpen);
        var home = OLUIPage.GetUIPage<MainPage>()!.ui;
        // Unfolded by hand first, so that the last check can only pass if the chat has folded the
        // menu.
        home.IsUnfolded = true;
        Hand.Tap(World.Find("btn_chat")!);
        Seconds(1);
        home.chatUI.BtnBackClicked();
        Seconds(1);
        Assert.False(home.IsUnfolded);
    }

    /// <summary>Home has room for half a line, and must not cut it in the middle of its colours.</summary>
    [Fact]
    public void The_line_of_the_chat_at_home_never_shows_its_markup()
    {
        const int piece = 30161, item = 3062;
        GoToHomePage();
        SetAllGates(AlwaysOpen);
        var line = World.Find("btn_chat")!.Find("Text")!.Get<Label>()!;
        ProtoChatMessage[] said =
        [
            new() { ChatType = ChatChannels.World, Widget = new() { WidgetConfigId = piece, QualityType = WidgetQualityType.SSR } },
            new() { ChatType = ChatChannels.World, Girl = new() { Id = 12 } },
            new() { ChatType = ChatChannels.World, ItemId = item },
            new() { ChatType = ChatChannels.Notice, NoticeType = NoticeTypes.WidgetDevelop, Param1 = "小海", Param2 = "4",
                Param3 = $"{piece}" },
        ];

        // The last to speak is heard as she leaves the chat. A moment later it could be a neighbour.
        foreach (var (index, message) in said.Index())
        {
            (message.FromName, message.SendTime) = ("小海", long.MaxValue - said.Length + index);
            // The times rise from long.MaxValue - 4 to long.MaxValue - 1. Each message is thus
            // newer than the one before, and newer than any real one.
            Hand.Tap(World.Find("btn_chat")!);
            DataCenter.SaveChatMessage(message);
            OLUIPage.GetUIPage<MainPage>()!.StepBack();
            // The text still has its colours, but none of the marks may reach the reader, even
            // where the line is cut.
            Assert.Contains("<color", line.Text);
            Assert.DoesNotContain("<", line.PlainText);
            Assert.Contains("小海", line.PlainText);
        }
    }

    private static void Win(IEnumerable<StageData> stages)
    {
        // Enters the stages as won in the model alone. No battle is fought, and the server does
        // not hear of it.
        foreach (var stage in stages)
            Model.Stages[stage.ID] = new() { CompleteCount = 1 };
    }

    private static void SetGate(ButtonOpenType feature, int condition, int value = 0)
    {
        // Changes the row of the loaded table. An open page sees it at its next look, so most
        // callers wait 1.1 seconds.
        var gate = DatasManager.Get<OpenFunctionData>((int)feature)!;
        (gate.OpenCondition, gate.Value) = (condition, value);
    }

    private static void SetAllGates(int condition)
    {
        // With all gates open, the gifts of the first days could open by themselves and cover
        // home. A day that never comes, entered as already shown, keeps them away.
        LocalUserStorage.giftsShownOn = int.MaxValue;
        foreach (var gate in DatasManager.Gets<OpenFunctionData>())
            gate.OpenCondition = condition;
    }

    /// <summary>Dots are looked at once a second.</summary>
    private static bool IsLit(string door)
    {
        // A little more than one second, so that at least one look falls into it. Each call
        // therefore costs game time, also where the answer is no.
        Seconds(1.1f);
        return ScreenQuery.Find($"{door}/huangdian").Any();
    }
}
