/*
 * Plays through recruiting against the test server: the sea chart with its ports, the waiting
 * queues, the letters sent singly or in tens, the free tens, and the page that presents whoever
 * arrives. Most tests call Open, which logs in and returns the view at a chosen tab, then act by
 * taps, by Press or by StepOn, and judge by the texts on screen and by Model, the client's copy of
 * the server's state. Clock changes and edits of Model reach an open page when it is read again or
 * when time passes, so the waits between the steps are part of the tests.
 */
using Tideward.Features.Recruiting;

namespace Tideward.Tests.Recruiting;

public sealed class RecruitingTests : OnlineTest
{
    /// <summary>
    /// A pilot's notice has her own number plus 5000: Mio is 12 and her notice 5012, Ruby is 14 and
    /// hers 5014.
    /// </summary>
    private const int Mio = 12, Ruby = 14, MioNotice = 5012, RubyNotice = 5014, TamsinNotice = 5024;
    private const int Ticket = 3001, Slip = 3003, Letter = 3002, FirstLetter = 45;

    /// <summary>
    /// Is null while no presentation is open, so waits match it with a pattern instead of reading
    /// IsIdle directly.
    /// </summary>
    private static RecruitShowPage? Show => OLUIPage.GetUIPage<RecruitShowPage>();

    [Fact]
    public void The_chart_opens_with_a_port_in_the_sonar_and_leads_from_one_to_the_next()
    {
        var page = Open(RecruitCharapterUI.ChartTab);
        // The list starts with the port that the chart opened on, so the four taps make five
        // entries.
        List<int> ports = [RecruitCharapterUI.zhaomudianIndex];
        foreach (var way in new[] { "nextBtn", "nextBtn", "nextBtn", "lastBtn" })
        {
            Hand.Tap(World.Find(way)!);
            Seconds(1);
            ports.Add(RecruitCharapterUI.zhaomudianIndex);
        }

        // The three ports form a ring: next leads from 2 round to 0, and last leads from 0 back to
        // 2.
        Assert.Equal([0, 1, 2, 0, 2], ports);
        // Dragging the chart 160 away from the middle of the circle leaves no port inside. The
        // index is then -1, and the recruit button answers with a hint instead of the panel.
        Hand.Drag(World.Find("saomiaoquan")!.Get<Box>()!.ScreenRect.Center, new Vector2(0, -160));
        Hand.Release();
        Seconds(0.5f);
        Assert.Equal(-1, RecruitCharapterUI.zhaomudianIndex);
        Press(page.zhaomuBtn);
        Assert.Contains("拖動海圖，讓一座碼頭進到圈裡。", ScreenQuery.Texts());
    }

    /// <summary>A battle destroys all views.</summary>
    [Fact]
    public void The_chart_lies_again_where_she_has_last_sent_for_somebody()
    {
        var page = Open(RecruitCharapterUI.ChartTab);
        Give(Ticket, 1);
        // One step back from port 0 wraps to port 2, so the index checked at the end can't be the
        // one that the chart first opened with.
        Hand.Tap(World.Find("lastBtn")!);
        Seconds(1);
        Press(page.zhaomuBtn);
        Assert.Contains("外海碼頭", ScreenQuery.Texts());
        Press(page.selectCountPanel.queBtn);
        Until(() => page.pageType == RecruitCharapterUI.QueuesTab);
        OLUIPage.DestroyAllPage();
        // Logs in and opens a fresh page, as the old one is destroyed. The port has to come from
        // something that outlives the view.
        Open(RecruitCharapterUI.ChartTab);
        Assert.Equal(2, RecruitCharapterUI.zhaomudianIndex);
    }

    [Fact]
    public void A_ferry_that_waits_while_she_looks_elsewhere_leaves_from_the_port_that_she_had_chosen()
    {
        var page = Open(RecruitCharapterUI.ChartTab);
        Hand.Tap(World.Find("lastBtn")!);
        Seconds(1);
        Press(page.zhaomuBtn);
        // Another page now covers the chart while the panel for the chosen port is still open;
        // going back has to restore both the panel and its port.
        OLUIPage.ShowPage<BackpackPage>();
        Until(IsShown<BackpackPage>);
        OLUIPage.GoBack();
        Until(IsShown<RecruitCharapterPage>);
        Seconds(1);
        // Fetched anew, so that the check looks at the view now on screen even if going back has
        // built another one.
        page = OLUIPage.GetUIPage<RecruitCharapterPage>()!.rcu;
        Assert.Equal((true, "外海碼頭"), (page.selectCountPanel.Node.Active, page.selectCountPanel.Port.RecruitName));
    }

    [Fact]
    public void A_full_bar_says_where_somebody_new_is_to_be_met()
    {
        Open(RecruitCharapterUI.ChartTab);
        // Sets the value to exactly the upper limit, the point from which the bar counts as full.
        Model.User.RecruitValue = DataTools.GetSystemId("招募点数总上限");
        Seconds(1);
        Assert.Contains("滿了！有新人就先上船", ScreenQuery.Texts());

        // Bibi would come to this port, Halle to the next one.
        Model.areas[2] = new() { Id = 2 };
        Meet(17, 29);
        Assert.Contains("新的引水人在中繼碼頭", ScreenQuery.Texts());
        // One point below the limit is enough to change the words: the port is still named, but
        // now with what is lacking.
        Model.User.RecruitValue--;
        Seconds(1);
        Assert.Contains("中繼碼頭的新人還差", ScreenQuery.Texts());
        Model.User.RecruitValue++;
        // With the whole crew aboard no port has a newcomer left, so the full bar falls back to
        // words that name no place.
        Meet([.. GirlTools.Crew.Select(pilot => pilot.ID)]);
        Assert.Contains("滿了！最難得的先上船", ScreenQuery.Texts());

        void Meet(params int[] pilots)
        {
            // TryAdd leaves pilots who are aboard as they are, so the later call with the whole
            // crew can repeat 17 and 29.
            foreach (var pilot in pilots)
                Model.Girls.TryAdd(pilot, new() { Id = pilot, CurrentSKinId = DatasManager.Get<GirlData>(pilot)!.BasicSkin });
            Seconds(1);
        }
    }

    [Fact]
    public void The_door_leads_to_what_its_dot_calls_for()
    {
        LogInOn(5, 16);
        // The free ten depends on what the server says is running today, so this is asked for
        // before EntryTab is tried.
        Do(ServerManager.GetDataByOperationCode(OperationCode.GetCurTenRecruitId, waitLoading: false));
        // This recruit is an hour away and calls for nothing yet, so the free ten decides the tab.
        Model.Recruits["1"] = new() { EndTime = DataTools.ToUnixTimestamp(Model.ServerTime.AddHours(1)) };
        Assert.Equal(RecruitCharapterUI.FreeTab, RecruitCharapterUI.EntryTab(RecruitCharapterUI.LeaderTab));
        // An end time of 0 lies in the past: somebody has arrived, and that goes before the free
        // ten, which is still unused here.
        Model.Recruits["1"].EndTime = 0;
        Assert.Equal(RecruitCharapterUI.QueuesTab, RecruitCharapterUI.EntryTab(RecruitCharapterUI.LeaderTab));
        Model.Recruits.Clear();
        // Uses up today's free ten. EntryTab must then turn away from the free tab even when that
        // is the very tab handed to it.
        Model.protoDailyFlag!.FreeTenRecruitTimes++;
        Assert.NotEqual(RecruitCharapterUI.FreeTab, RecruitCharapterUI.EntryTab(RecruitCharapterUI.FreeTab));
    }

    [Fact]
    public void One_ticket_takes_one_place_and_who_is_there_already_keeps_it()
    {
        var page = Open(RecruitCharapterUI.ChartTab);
        Give(Ticket, 1);
        // Counted after the gift, so the later check for one less holds whatever number of tickets
        // the account began with.
        var tickets = DataTools.GetItemNum(Ticket);
        Press(page.zhaomuBtn);

        // As at midnight: the ferry waits, and nothing lies over it.
        OLUIPage.ReadAgain();
        Seconds(1);
        // The panel is still open after the page has been read again, and the menu bar has stayed
        // disabled.
        Assert.Equal((true, false), (page.selectCountPanel.Node.Active, MenuBar.enabled));
        Press(page.selectCountPanel.queBtn);
        Until(() => page.pageType == RecruitCharapterUI.QueuesTab);
        Seconds(1.5f);
        Assert.Equal((tickets - 1, 1), (DataTools.GetItemNum(Ticket), Model.Recruits.Count));

        // A day is twenty-four hours more.
        var cell = page.GetFirstGirRecruitCell()!;
        cell.EndTime = DataTools.ToUnixTimestamp(Model.ServerTime.AddHours(25).AddSeconds(30));
        Frames(2);
        // The 30 spare seconds keep the clock within 25:00 while the frames pass. Hours that
        // started over after a day would read 01:00.
        Assert.Contains(ScreenQuery.Texts(), text => text.StartsWith("25:00:", StringComparison.Ordinal));

        // The page thinks that the recruit is there, and the server knows better.
        cell.EndTime = 0;
        Seconds(0.2f);
        Press(cell.btn_complate);
        // Changing the cell alone leaves the recruit in Model. The early press must not remove it,
        // must leave the button usable for another try, and must not open a presentation.
        Assert.Equal((1, true, null), (Model.Recruits.Count, cell.btn_complate.Interactable, Show));
        AnswerAlert("確定");

        page.toggleTools.Click(RecruitCharapterUI.ChartTab, force: true);
        Seconds(1);
        Press(page.zhaomuBtn);
        // The one place is taken by somebody who is still on the way, so the refusal suggests
        // hurrying her or buying another place.
        Assert.Contains("人還在路上。可以請她插隊，或多拉一條纜線。", ScreenQuery.Texts());
        AnswerAlert("確定");

        // Here Model itself is changed, so the recruit counts as arrived and the same press gets
        // the other refusal: greet who is waiting first.
        Model.Recruits.Values.Single().EndTime = 0;
        Press(page.zhaomuBtn);
        Assert.Contains("候船室坐滿了。先迎接到站的人，或多拉一條纜線。", ScreenQuery.Texts());
    }

    [Fact]
    public void All_who_have_arrived_are_welcomed_one_after_another()
    {
        var page = Open(RecruitCharapterUI.ChartTab);
        Give(ItemIds.Diamonds, 500);
        Give(Ticket, 3);
        Give(Slip, 3);
        Give(ItemIds.Gold, 5000);
        // One place is there from the start, so two more are bought to let three recruits set out
        // in a single call.
        Do(ServerManager.BuyRecruitQueue());
        Do(ServerManager.BuyRecruitQueue());
        Do(ServerManager.RecruitGirl(1, 3));
        // Taken before the notice is given below, hence the separate Add for the pilot whom that
        // notice brings.
        var aboard = Model.Girls.Keys.ToHashSet();
        var waiting = Model.Recruits.Values.ToList();
        // The second recruit's pilot now comes aboard by other means, so at least one of the three
        // arrivals is no newcomer.
        Give(NoticeOf(waiting[1]), 1);
        aboard.Add(DataTools.PilotOf(NoticeOf(waiting[1]))!.ID);
        page.toggleTools.Click(RecruitCharapterUI.QueuesTab, force: true);
        Seconds(2);

        // An impatient player presses twice.
        var hurry = page.GetFirstGirRecruitCell()!.btn_QuickBtn;
        hurry.Press();
        hurry.Press();
        Seconds(2);
        // The second press must have been swallowed: had it been sent as well, an alert would now
        // lie over the page.
        Assert.False(OLUIPage.IsUIPageActive(typeof(GeneralAlertPage)));
        Do(ServerManager.QuickCompleteRecruitGirl(true));
        Seconds(1);
        Press(page.duiliePanel.btn_GetAll);
        // Counts the recruits that remain, 2, 1 and 0. Each round waits until one has left Model
        // and her presentation has come to rest.
        for (var left = 2; left >= 0; left--)
        {
            Until(() => Model.Recruits.Count == left && Show is { IsIdle: true });

            // Were the game closed now, the next start would introduce her, but nobody who was aboard already.
            var stepsOut = waiting.Single(recruit => !Model.Recruits.ContainsKey(recruit.Id));
            waiting.Remove(stepsOut);
            var pilot = DataTools.PilotOf(NoticeOf(stepsOut))!.ID;
            // Add returns true just for a pilot who was not aboard yet. For her the stored number
            // must be her own; for a known one, or a second arrival of the same pilot, it must be
            // 0.
            Assert.Equal(aboard.Add(pilot) ? pilot : 0, LocalUserStorage.unseenRecruit);
            Welcome();
        }

        Until(IsShown<RecruitCharapterPage>);
        // The presentations are over, so the music has to belong to the recruiting page again.
        Assert.True(Game.instance.criManager.IsPlayBGM(OLUIPage.GetUIPage<RecruitCharapterPage>()!));
    }

    [Fact]
    public void An_old_friend_brings_what_she_is_exchanged_for()
    {
        Open(RecruitCharapterUI.ChartTab);
        // Num 0 marks a pilot who was aboard before, as against 1 for a newcomer, and so leads to
        // the exchange being shown.
        Model.protoView = [new() { Id = RubyNotice, Num = 0 }];
        OLUIPage.ShowPage<RecruitShowPage>(DatasManager.Get<GirlData>(Ruby), initCallBack: page => page.isShowCard = false);
        Until(() => Show is { IsIdle: true });
        Assert.Single(ScreenQuery.Find("RecruitShowUI/skipBtn"));
        Seconds(2.5f);
        Assert.Contains("老朋友！", ScreenQuery.Texts());
        Assert.Contains($"×{DatasManager.Get<GirlData>(Ruby)!.RepeatTransform[0, 1]}", ScreenQuery.Texts());
        // The presentation has used up the list of arrivals, so nothing is left in it to be shown
        // a second time.
        Assert.Empty(Model.protoView);
        Assert.Empty(ScreenQuery.CutOff());
        // There was a skip button while the scene ran. It has to go once there is nothing left to
        // skip, and Escape then leads back.
        Assert.Empty(ScreenQuery.Find("RecruitShowUI/skipBtn"));
        InputFeed.Tap(Key.Escape);
        Until(IsShown<RecruitCharapterPage>);
    }

    [Fact]
    public void Whoever_comes_aboard_after_the_sea_has_returned_knows_of_it()
    {
        const int tamsin = 24;
        Open(RecruitCharapterUI.ChartTab);
        // With these two lines the first stage counts as completed. The greeting then has to be
        // the one that says the sea was there before her.
        DatasManager.Get<StageData>(DataTools.FirstStage)!.ProcessID = 0;
        Model.Stages[DataTools.FirstStage] = new() { Id = DataTools.FirstStage, CompleteCount = 1 };
        OLUIPage.ShowPage<RecruitShowPage>(DatasManager.Get<GirlData>(tamsin), initCallBack: page => page.isShowCard = false);
        Until(() => Show is { IsIdle: true });
        Seconds(2.5f);
        Assert.Contains("浪花報到！海先到了？沒關係，我也到了！", ScreenQuery.Texts());
    }

    [Fact]
    public void While_nobody_waits_the_hostess_says_what_can_be_read_beside_her()
    {
        Open(RecruitCharapterUI.QueuesTab);
        // The expected words are looked up through the skin of the background pilot and its
        // standby voice, so the test doesn't depend on who she is.
        var line = DataTools.GetGirlSkinDataByGrilId(Model.User.BgGirlId)!.GetVoiceIdFrom((int)VoiceInner._standby);
        Assert.Contains(DatasManager.Get<VoiceData>(line)!.GetText(), ScreenQuery.Texts());
        // The hostess may not speak again until this pause has passed. Reading the page again
        // afterwards gives her the occasion.
        Seconds(RecruitCharapterUI.playVoiceTimeCD);
        OLUIPage.ReadAgain();
        Until(() => Game.instance.criManager.Node.GetAllBelow<SoundSource>()
            .Any(source => source.CueName.EndsWith("_standby", StringComparison.Ordinal)));
    }

    [Fact]
    public void Among_several_letters_only_newcomers_step_forward()
    {
        Open(RecruitCharapterUI.ChartTab);
        // Mio comes twice with Num 0, and Tamsin, with Num 1, is the one newcomer between them.
        List<ProtoViewItem> came = [new() { Id = MioNotice }, new() { Id = TamsinNotice, Num = 1 }, new() { Id = MioNotice }];
        OLUIPage.ShowPage<RecruitShowPage>(came);
        Until(() => Show is { IsIdle: true });
        Seconds(1.5f);
        Show!.StepOn();
        // The first step opens the letters and leads straight to Tamsin, past the first Mio. The
        // next two finish her scene and turn to the summary.
        Until(() => ScreenQuery.Texts().Contains("新人上船！"));
        Assert.Contains("浪花", ScreenQuery.Texts());
        Assert.Empty(ScreenQuery.Find("infoBtn"));
        Seconds(2.5f);
        Show!.StepOn();
        Seconds(1.5f);
        // Both letters of Mio are added up into one amount, twice what a single repeat brings.
        Assert.Contains($"×{2 * DatasManager.Get<GirlData>(Mio)!.RepeatTransform[0, 1]}", ScreenQuery.Texts());
        Show!.StepOn();
        Until(IsShown<RecruitCharapterPage>);
    }

    [Fact]
    public void Ten_letters_bring_ten_pilots_and_the_award_of_the_round()
    {
        var page = Open(RecruitCharapterUI.LimitedTab);
        Give(Letter, 10);
        page.StepOn();
        Seconds(1);
        // Ten letters are sent after a confirmation, so without this answer the presentation would
        // not open.
        AnswerAlert("確定");
        Until(() => Show is { IsIdle: true });
        Assert.Equal(10, World.Find("parentCardList")!.Children.Count);
        // All ten letters are spent, and the full round has brought its extra award, item 1008.
        Assert.Equal((0, 1008), (DataTools.GetItemNum(Letter), RecruitCharapterUI.extraTenRecruitAward?.Id));
    }

    [Fact]
    public void A_single_letter_says_before_it_is_sent_that_it_counts_towards_no_round()
    {
        Open(RecruitCharapterUI.LimitedTab);
        Give(Letter, 1);
        // The alert is read but not answered, so the letter stays unsent.
        Press(Shown("btn_recruit"));
        Assert.Contains(ScreenQuery.Texts(), text => text.StartsWith("要寄出 1 封") && text.EndsWith("單寄不算進輪次。"));
    }

    [Fact]
    public void An_offer_features_only_who_can_come_and_says_of_the_others_from_when_on_they_do()
    {
        const int regina = 34, lastArea = 7;
        var page = Open(RecruitCharapterUI.LeaderTab);
        var name = DatasManager.Get<GirlData>(regina)!.Name;
        // Her chapter isn't open yet, so the offer must not show her name, while the page of
        // chances tells from which chapter on she comes.
        Assert.DoesNotContain(name, ScreenQuery.Texts());
        Press(Shown("btn_gailvxiangxi"));
        Assert.Contains("第七章起", ScreenQuery.Texts());
        OLUIPage.ClosePage(OLUIPage.GetUIPage<ChancePage>()!);
        Seconds(1);

        Model.areas[lastArea] = new() { Id = lastArea };
        // The tab is the current one already; force makes the click build it again, now with the
        // seventh area open.
        page.toggleTools.Click(RecruitCharapterUI.LeaderTab, force: true);
        Seconds(1);
        Assert.Contains(name, ScreenQuery.Texts());
    }

    [Fact]
    public void The_anniversary_sends_ten_pilots_once_a_day()
    {
        // The activity has to be in the tables before Open logs in, so they are loaded here and
        // the record is added first.
        TestContent.LoadTables();
        Define(new TenRecruitTimeData
        {
            ID = 9,
            Name = "週年",
            RecruitActivityType = RecruitActivityType.FreeTenRecruit,
            LibraryID = 1,
            AndOpenTime = "2020-01-01 00:00:00",
            AndCloseTime = "2999-01-01 00:00:00",
            ResourceName = "17,home_departure,,",
        });
        var page = Open(RecruitCharapterUI.FreeTab);
        Assert.Contains("週年期間，每天一次十連，不收推薦信。", ScreenQuery.Texts());
        Assert.True(DataTools.JudgeAnniversaryCanRecruit());
        page.StepOn();
        Until(() => Show is { IsIdle: true });
        Assert.Equal(10, World.Find("parentCardList")!.Children.Count);
        Assert.False(DataTools.JudgeAnniversaryCanRecruit());

        // The page stays open over midnight, and hears of the new day with whatever the server answers next.
        OLUIPage.ClosePage(Show!);
        Until(IsShown<RecruitCharapterPage>);
        // This button is kept and checked again after midnight, so the open page has to refresh it
        // in place.
        var again = page.freeDevelopPanel.Node.FindDeep("btn_recruit_ten")!.Get<Button>()!;
        Assert.False(again.Interactable);
        Calendar.Now += TimeSpan.FromDays(1);
        Give(ItemIds.Gold, 1);
        Seconds(1);
        Assert.True(again.Interactable);
        page.StepOn();
        Until(() => Show is { IsIdle: true });
        Assert.Equal(10, World.Find("parentCardList")!.Children.Count);
    }

    /// <summary>Only a whole round ends in a promise.</summary>
    [Theory]
    [InlineData(9, "btn_recruit")]
    [InlineData(10, "btn_recruit_ten")]
    public void The_first_letter_is_sent_with_nine_others_if_she_has_them(int letters, string button)
    {
        Open(RecruitCharapterUI.LimitedTab);
        Give(Letter, letters);
        // Opens recruiting for this account, as the guide points at a button of that page.
        DatasManager.Get<OpenFunctionData>((int)ButtonOpenType.Recruit)!.OpenCondition = 3;
        GuideManager.Start();
        // Other groups could claim the screen first, so just the one about the first letter is
        // kept and started from its beginning.
        GuideManager.instance!.groups.RemoveAll(group => group.id != FirstLetter);
        GuideManager.instance.groups.Single().Restore(0);
        Until(() => GuideUI.instance?.target is not null);
        // Nine letters don't make a round, so the guide points at the single button; with ten it
        // points at the button for ten.
        Assert.Equal(button, GuideUI.instance!.target!.Name);
    }

    /// <summary>
    /// Takes the first match on screen, and throws if there is none.
    /// </summary>
    private static Button Shown(string name) => ScreenQuery.Find(name).First().Node.Get<Button>()!;

    [Fact]
    public void The_free_ten_of_the_birthday_leave_with_its_last_day()
    {
        // The day has to be set at login, so the page is opened by hand here, as Open would log in
        // by itself.
        LogInOn(month: 5, day: 28);
        LocalUserStorage.Init(Model.User.UserId);
        OLUIPage.ShowPage<RecruitCharapterPage>();
        Until(IsShown<RecruitCharapterPage>);
        Seconds(1);
        Hand.Tap(World.Find("freeTab")!);
        Seconds(1);
        Assert.Contains("港口的生日", ScreenQuery.Texts());

        Calendar.Now = Calendar.Now.AddHours(13);
        // The clock has passed the end of the last day, but the client hears of it with an answer
        // from the server. The ping fetches one, and ReadAgain then lets the page drop the tab.
        Do(ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false));
        OLUIPage.ReadAgain();
        Seconds(1);
        Assert.Contains("船長的推薦信", ScreenQuery.Texts());
        Assert.Equal(RecruitCharapterUI.LimitedTab, OLUIPage.GetUIPage<RecruitCharapterPage>()!.rcu.toggleTools.CurrentIndex);
    }

    /// <summary>
    /// Goes from the recruit's library row to the notice that it yields; DataTools.PilotOf then
    /// turns this notice into a pilot.
    /// </summary>
    private static int NoticeOf(ProtoRecruit recruit) => DatasManager.Get<RecruitLibraryData>(recruit.RecruitLibraryId)!.StuffID;

    /// <summary>
    /// The wait after the tap lets an alert or panel finish opening, so that callers can read the
    /// screen at once.
    /// </summary>
    private void Press(Button button)
    {
        Hand.Tap(button.Node);
        Seconds(1.2f);
    }

    /// <summary>Taps the letter, and lets the recruit in.</summary>
    private void Welcome()
    {
        Seconds(1);
        // The first step opens the letter and brings in the pilot's panel. The second, once her
        // scene has run, dismisses her and makes way for the next one.
        Show!.StepOn();
        Until(() => World.Find("characterPanel") is { ActiveInTree: true });
        Seconds(2.5f);
        Show!.StepOn();
        Seconds(0.5f);
    }

    /// <summary>
    /// Initialises the local storage for the user before the page is shown, since the page may read
    /// it. The forced click builds the tab even if the page has opened on it already.
    /// </summary>
    private RecruitCharapterUI Open(int tab)
    {
        LogIn();
        LocalUserStorage.Init(Model.User.UserId);
        OLUIPage.ShowPage<RecruitCharapterPage>();
        Until(IsShown<RecruitCharapterPage>);
        Seconds(0.5f);
        var view = OLUIPage.GetUIPage<RecruitCharapterPage>()!.rcu;
        view.toggleTools.Click(tab, force: true);
        Seconds(1);
        return view;
    }
}
