/*
 * Checks the doors of the home page: when they appear, what a closed one says, when its dot is
 * lit, and which banners hang beside them. The tests set the gates in the loaded tables through
 * SetGate and SetAllGates, and put the state of the player straight into Model. The page looks at
 * both only about once a second, hence the many waits of 1.1 seconds. Events are mostly played by
 * FestivalDoor with rows of id 99, so that they do not depend on the date.
 */
using Tideward.Features.AbilityTest;
using Tideward.Features.Lanterns;
using Tideward.Features.PersonalStory;
using Tideward.Features.Shop;
using Tideward.Features.TalentTower;
using Tideward.Features.Tasks;

namespace Tideward.Tests.Main;

// Which doors stand open, and what they say of what lies behind.
public sealed partial class HomeTests
{
    [Fact]
    public void Each_dot_is_lit_by_what_waits_behind_its_door_and_only_while_that_is_open()
    {
        const RewardGetState earned = RewardGetState.Completed;
        // Filled in below with the present day. Until then it would count as a day not signed in,
        // and welfare would be lit too early.
        var signedIn = new ProtoSignInMonth();
        (string Door, Action Arrange)[] cases =
        [
            ("emailButton", () => Model.protoMail["m"] = new()),
            ("tasks", () => Model.protoWeeklyMission[1] = new() { RewardState = earned }),
            ("shop", Model.protoShop.Clear),
            ("recruit", () => Model.Recruits["r"] = new() { EndTime = Now - 1 }),
            ("friends", () => Model.protoFriends[1] = new() { FriendType = FriendTypes.ByRequest }),
            ("achievements", () => Model.protoAchievements[1] = new() { AchvState = earned }),
            ("welfare", () => Model.protoSeriesLoginDic[1] = new() { Id = 1, CurDay = 1, EndActivityTS = Now + 100_000 }),
        ];
        GoToHomePage();
        // From here on, whatever the login has brought that could light one of the dots is taken
        // away. Otherwise a door would be lit before its own case arranges anything.
        Model.protoMail.Clear();

        // After noon, one of the tasks of the day is done by itself.
        Model.protoAreaDailyMission.Clear();
        // Free goods that have not been taken light the shop. They are entered as bought once, and
        // the case of the shop clears these entries again.
        foreach (var free in DatasManager.Gets<ShopData>().Where(good => good.Price == 0))
            Model.protoShop[free.ID] = new() { Id = free.ID, BuyCount = 1 };
        Model.protoSevenLogins.Clear();
        Model.User.FunctionVal = 0;
        Model.protoSignInMonth = signedIn;
        (signedIn.Year, signedIn.Month, signedIn.SignDay) = Model.ServerLocalTime;

        SetAllGates(AlwaysOpen);
        Seconds(1.1f);
        // Some of these doors lie in the folded menu and could not be found there.
        Hand.Tap(World.Find("fold")!);
        foreach (var (door, arrange) in cases)
        {
            // The dots of the earlier cases are still lit here, so a door that answers to the news
            // of another is caught as well.
            Assert.False(IsLit(door), door);
            arrange();
            Assert.True(IsLit(door), door);
        }

        SetAllGates(0);
        // All the news is still in the model. Only the gates have closed, and that alone must put
        // out every dot.
        Assert.DoesNotContain(cases, each => IsLit(each.Door));
    }

    [Theory]
    [InlineData(1, 2, "提督 2 級", "機庫在提督 2 級時開放。")]
    [InlineData(2, 10102, "第 1-2 話之後", "機庫在通過「1-2」之後開放。")]
    public void A_closed_door_says_what_opens_it(int condition, int value, string hint, string message)
    {
        GoToHomePage();
        // Condition 1 compares the level, so 2 means admiral level 2. Condition 2 names a stage,
        // and 10102 is read as 1-2. The door carries the short hint, and a tap gives the whole
        // sentence.
        SetGate(ButtonOpenType.Mecha, condition, value);
        Seconds(1.1f);
        Assert.Equal(hint, World.Find("hangar")!.Require<Label>("until").Text);

        Hand.Tap(World.Find("hangar")!);
        Seconds(0.5f);
        Assert.Contains(message, ScreenQuery.Texts());
    }

    /// <summary>Pages that a player of 0-4 can't have reached ask the gates like all others.</summary>
    [Fact]
    public void No_way_leads_past_a_closed_door()
    {
        const int lunch = 3010;
        GoToHomePage();
        // Without the item there would be no cell for OpenLunch to press.
        Give(lunch, 1);
        (Action From, string[] Presses, string Door)[] ways =
        [
            (() => OLUIPage.ShowPage<BackpackPage>(), ["btn_piliangfenjie"], "造機"),
            (OpenLunch, ["btn_guanli_item", "Btn01"], "引水人"),
            (() => OLUIPage.ShowPage<FriendPage>(), ["Button5", "support/editButton"], "機庫"),
            (() => OLUIPage.ShowPage<AbilityTestPage>(), ["btn_weekActivity"], "物資日"),
            (() => OLUIPage.ShowPage<TalentTowerPage>(), ["btn_WeekActivtiy"], "物資日"),
        ];
        foreach (var (from, presses, door) in ways)
        {
            from();
            Seconds(3);
            foreach (var button in presses)
            {
                // Names the missing button, where First alone would only fail on an empty list.
                Assert.True(ScreenQuery.Find(button).Any(), button);
                Hand.Tap(ScreenQuery.Find(button).First().Node);
                Seconds(1);
            }

            // Only the beginning and the end are compared, because the condition in between comes
            // from the gate and differs from door to door.
            Assert.Contains(ScreenQuery.Texts(), text => text.StartsWith($"{door}在") && text.EndsWith("開放。"));
            AnswerAlert("確定");
            // Closes the page from which this way began, so that the next one does not start on
            // top of it.
            OLUIPage.ClosePage(OLUIPage.GetTopPage());
            Seconds(1);
        }

        void OpenLunch()
        {
            OLUIPage.ShowPage<BackpackPage>((int)ItemClassify.Consumable);
            Until(IsShown<BackpackPage>);
            Seconds(1);
            // The buttons of the backpack act on the chosen item, so the cell of the lunch is
            // pressed first.
            OLUIPage.GetUIPage<BackpackPage>()!.ui.Node.GetAllBelow<BackPackCell>()
                .First(cell => cell.cellItemDataId == $"{lunch}").button.Press();
        }
    }

    [Fact]
    public void A_door_keeps_back_until_what_opens_it_is_near()
    {
        GoToHomePage();
        // A stage of the second area, too far off for this player. As a condition it must hide the
        // door, while the nearer stage of the last case shows it.
        Define(new StageData { ID = 20101, AreaID = 2 });
        (int Condition, int Value, bool IsThere)[] cases =
            [(0, 0, false), (1, 30, false), (1, 6, true), (2, 20101, false), (2, 4, true)];
        foreach (var (condition, value, isThere) in cases)
        {
            SetGate(ButtonOpenType.Mecha, condition, value);
            Seconds(1.1f);
            // Condition and value stand on both sides only so that a failure names its case.
            Assert.Equal((condition, value, isThere), (condition, value, ScreenQuery.Find("hangar").Any()));
        }
    }

    [Fact]
    public void A_banner_hangs_only_while_the_door_that_it_leads_to_is_open()
    {
        GoToHomePage();
        // With the gates as the tables set them, one banner is left. Its neighbour joins as soon
        // as its own gate opens.
        Assert.Equal(LinkPage.Chart, Assert.Single(MainUI.BannersNow).LinkPage);
        SetGate(ButtonOpenType.Recruit, AlwaysOpen);
        Assert.Equal([LinkPage.Chart, LinkPage.Recruit], MainUI.BannersNow.Select(banner => banner.LinkPage));

        // Also while the page lies open, as after a start, when the lists are still on their way.
        Seconds(1.1f);
        // The marker covers the share of one banner: with two of them it ends at 1/2 of the track.
        Assert.Equal(0.5f, World.Find("banners/Track/marker")!.Get<Box>()!.AnchorMax.X);

        // She wants to talk once the story has come as far, and until she is heard.
        SetGate(ButtonOpenType.PersonalStory, AlwaysOpen);
        // The open gate is not enough. The banner also waits for the stages of the story, which
        // Win enters next.
        Assert.DoesNotContain(MainUI.BannersNow, banner => banner.LinkPage == LinkPage.EvelynStory);
        Win(DataTools.GetStoryStages(0));
        Assert.Contains(MainUI.BannersNow, banner => banner.LinkPage == LinkPage.EvelynStory);
        // With all her parts won there is nothing left to hear, and the banner goes although its
        // gate is still open.
        Win(StoryParts.Stories(13).Select(part => DatasManager.Get<StageData>(part.RoleStageID)!));
        Assert.DoesNotContain(MainUI.BannersNow, banner => banner.LinkPage == LinkPage.EvelynStory);
    }

    [Fact]
    public void The_cross_of_a_gamepad_leads_to_the_banner()
    {
        GoToHomePage();
        var banner = World.Find("banners/swipes")!.Get<Box>()!;
        // Asks the navigation directly what comes after the shop in this direction, without
        // pressing a button.
        Assert.Equal(banner, PadHand.After(World.Find("shop")!.Get<Box>()!, -Vector2.UnitY));
    }

    [Theory]
    [InlineData(LinkPage.SkinSale, 0, typeof(RechargeActivePage), RechargeActivePageName.SkinOffer)]
    [InlineData(LinkPage.AccumulatedRecharge, 0, typeof(RechargeActivePage), RechargeActivePageName.SpecialAgreement)]
    [InlineData(LinkPage.MonthSeasonCard, 0, typeof(RechargeActivePage), RechargeActivePageName.TradeContract)]
    [InlineData(LinkPage.SevenDayLogin, 0, typeof(RechargeActivePage), RechargeActivePageName.SevenDayLogin)]
    [InlineData(LinkPage.EvelynStory, 13, typeof(PersonalStoryPage), 13)]
    [InlineData(LinkPage.GiftShop, 1, typeof(ShopPage), 1)]
    public void A_banner_leads_to_the_very_thing_that_it_shows(LinkPage link, int place, Type page, object wanted)
    {
        GoToHomePage();
        SetAllGates(AlwaysOpen);
        // This entry and the next two serve different links, each of which needs something to
        // show. They are made for all cases alike, as they do not disturb one another.
        Model.User.TotalRecharge = 1;
        Model.protoSevenLogins[1] = new();
        Win(DataTools.GetStoryStages(0));
        // The banner is made here and followed at once, so it need not hang at home or be in the
        // tables.
        new BannerContentData { LinkPage = link, Place = place }.Follow();
        Until(() => OLUIPage.GetUIPage(page) is not null);
        // Several links share one page. Only its data tells whether the right tab or pilot was
        // opened.
        Assert.Equal(wanted, OLUIPage.GetUIPage(page)!.data);
    }

    [Fact]
    public void A_season_that_has_begun_hangs_first_and_is_news_until_she_has_been_there()
    {
        GoToHomePage();
        SetAllGates(AlwaysOpen);
        var festival = new FestivalDoor();
        Define(new BannerContentData { ID = 99, LinkPage = festival.Link });
        Define(new ActivityListData
        {
            ID = 99,
            ActivityType = festival.Event,
            ActivityOpenTime = "2000/1/1",
            ActivityCloseTime = "2999/1/1",
            ActivityIcon = "icon_party-flags",
            ResourcesName = "isle_2",
        });
        // It hangs before the banners that were there already, although its row was added last.
        Assert.Equal(festival.Link, MainUI.BannersNow.First().LinkPage);
        Assert.True(SeasonNews.IsAny);

        // It tells its story anew each year, and once in each.
        const int itsScene = 929901, another = 920101;
        // Both scenes count as heard, but only the first belongs to the festival. The first visit
        // must forget that one and keep the other.
        LocalUserStorage.heardScenes.AddRange([itsScene, another]);
        Doors.Open(festival.Feature);
        Assert.False(SeasonNews.IsAny);
        Assert.Equal([another], LocalUserStorage.heardScenes);
        LocalUserStorage.heardScenes.Add(itsScene);
        // The second visit in the same year must forget nothing, or the story would begin again at
        // every visit.
        Doors.Open(festival.Feature);
        Assert.Contains(itsScene, LocalUserStorage.heardScenes);

        // Until she has taken what waits there, the way shows dots again.
        FestivalDoor.Waits = true;
        Assert.True(Doors.Of(ButtonOpenType.Sortie)!.IsLit);
        OLUIPage.ShowPage<MainPage>();
        Until(IsShown<MainPage>);
        // The dot is looked for on the banner that is shown at the moment. The long wait gives the
        // festival time to have its turn.
        Until(() => ScreenQuery.Find("banners/shown/huangdian").Any(), seconds: 60);
        FestivalDoor.Waits = false;
        Seconds(2);
        Assert.Empty(ScreenQuery.Find("banners/shown/huangdian"));
    }

    /// <summary>The dots of its list go by them.</summary>
    [Fact]
    public void The_lanterns_still_know_next_year_which_chapters_she_has_heard()
    {
        LogInOn(8, 20);
        SetAllGates(AlwaysOpen);
        var (season, chapter) = (EventOpening.GetActivityListData(ActivityType.HalloweenCarnival)!, LanternStory.Chapters[0].Scene);
        LocalUserStorage.heardScenes.Add(chapter);
        Assert.True(SeasonNews.IsLit(season));
        SeasonNews.See(Doors.Of(season.ActivityType)!);
        // The visit puts out the news but leaves the chapter heard. That differs from the festival
        // above, whose scene is forgotten at the first visit.
        Assert.Equal((false, true), (SeasonNews.IsLit(season), LocalUserStorage.heardScenes.Contains(chapter)));
    }

    [Theory]
    [InlineData(9, 15, ButtonOpenType.LunarSurfaceRampage)]
    [InlineData(11, 5, ButtonOpenType.CriticalPoint)]
    public void A_login_already_knows_what_waits_on_the_road_of_a_season(int month, int day, ButtonOpenType season)
    {
        LogInOn(month, day);
        SetAllGates(AlwaysOpen);
        // Fetches the lists of a login once more, now that the gates are open. The page of the
        // season is never opened, so its dot can rely on these lists alone.
        Game.instance.Run(ServerManager.GetServerData());
        Until(() => Model.CriticalPointActivityAchi.Count > 0, seconds: 60);
        Assert.False(Doors.Of(season)!.IsLit);
        // One finished entry is enough to light the door. Both seasons read the same list, so the
        // same change serves both cases.
        Model.CriticalPointActivityAchi.Values.First().RewardState = RewardGetState.Completed;
        Assert.True(Doors.Of(season)!.IsLit);
    }

    [Fact]
    public void Whoever_stands_before_a_closed_door_reads_what_is_behind_it()
    {
        // Only the tables are needed here, and no login.
        TestContent.LoadTables();
        var doors = DatasManager.Gets<OpenFunctionData>();
        // An empty table would pass the next check without having tested anything.
        Assert.NotEmpty(doors);
        Assert.DoesNotContain(doors, door => string.IsNullOrEmpty(DataTools.GetOpenFunctionString(door.ID)));
    }

    [Fact]
    public void Every_button_whose_gate_opens_has_its_door()
    {
        GoToHomePage();
        // Hidden buttons count too, because a gate may open later and show them.
        var buttons = World.Roots.SelectMany(root => root.GetAllBelow<DoorButton>(includeInactive: true)).ToList();
        Assert.NotEmpty(buttons);
        Assert.All(
            buttons.Where(button => DatasManager.Get<OpenFunctionData>((int)button.feature)!.OpenCondition != 0),
            button => Assert.NotNull(Doors.Of(button.feature)));
    }

    [Fact]
    public void The_banner_and_the_button_of_an_event_are_there_only_while_it_runs()
    {
        GoToHomePage();
        SetAllGates(AlwaysOpen);
        var festival = new FestivalDoor();
        var button = World.Find("hangar")!;
        // Lends the button of the hangar to the festival, which has none of its own at home.
        button.Get<DoorButton>()!.feature = festival.Feature;
        Define(new BannerContentData { ID = 99, LinkPage = festival.Link });
        foreach (var (closes, isThere) in new[] { ("2999/1/1", true), ("2001/1/1", false) })
        {
            // The same id as in the round before, so the second row takes the place of the first.
            // An end in 2999 keeps the event running, and one in 2001 puts it in the past.
            Define(new ActivityListData
            {
                ID = 99,
                ActivityType = festival.Event,
                ActivityOpenTime = "2000/1/1",
                ActivityCloseTime = closes,
            });
            Seconds(1.1f);
            Assert.Equal(isThere, button.Active);
            Assert.Equal(isThere, MainUI.BannersNow.Any(banner => banner.LinkPage == festival.Link));
        }

        // The last round has left the event in the past. Its door must name the dates instead of
        // opening a page.
        Doors.Open(festival.Feature);
        Seconds(0.5f);
        Assert.Contains(ScreenQuery.Texts(), text => text.StartsWith("活動期間"));
    }

    /// <summary>Otherwise back would lead to where she was before, and not home.</summary>
    [Fact]
    public void A_door_of_the_rail_begins_a_new_way_although_she_presses_something_before_the_server_answers()
    {
        GoToHomePage();
        Define(new ActivityListData
        {
            ID = 99,
            ActivityType = ActivityType.BaseCarPrelude,
            ActivityOpenTime = "2000/1/1",
            ActivityOpenLimitPara = "1",
        });
        SetAllGates(AlwaysOpen);
        Do(ServerManager.SetFistPlayPreMCVPlot());
        // She starts from a page other than home. Without it, home would be the previous page in
        // any case, and the last check would prove nothing.
        OLUIPage.ShowPage<CharacterPage>();
        Until(IsShown<CharacterPage>);
        Seconds(1);

        // Holds back the replies of the server until SetResult, so that the second tap falls
        // between the request and its answer.
        var answers = HoldAnswers();
        Hand.Tap(MenuBar.instance!.GetButton(ButtonOpenType.Base)!);
        Seconds(0.5f);
        InputFeed.Tap(Screen.Size / 2);
        Seconds(0.5f);
        answers.SetResult();
        Until(IsShown<Features.Harbour.BaseCarRepairPage>);
        // The way back must lead home, although the character page was open when the door was
        // tapped.
        Assert.Equal(typeof(MainPage), OLUIPage.GetUIPage<Features.Harbour.BaseCarRepairPage>()!.prevPage);
    }
}
