/*
 * Follows tasks through the task page, the tickets on it and the notices about finished work. Most
 * tests put tasks straight into Model and wait for the page to notice, so the client can believe
 * in work of which the server knows nothing. Taps, waits and the clock then show the order of
 * tickets, where they lead, which tab stays open and when a notice comes. The waits between steps
 * matter, as pages open and redraw over several frames.
 */
using Tideward.Features.Tasks;
using Tideward.Harness.Tours;

namespace Tideward.Tests.Tasks;

public sealed class TaskPageTests : OnlineTest
{
    private const int LastOfTheDay = 24, LastOfTheWeek = 14, Ticket = 3001, SupplyDay = 16, Dungeon = 25;

    [Fact]
    public void What_is_ready_comes_first_and_what_is_claimed_sinks_to_the_end()
    {
        LogIn();
        LocalUserStorage.Init(Model.User.UserId);
        OLUIPage.ShowPage<DailyTaskPage>(DailyTaskUI.DayTab);
        Until(IsShown<DailyTaskPage>);
        Seconds(2);

        // After noon, one of the tasks of the day is done by itself.
        foreach (var task in Model.protoAreaDailyMission.Values)
            task.RewardState = RewardGetState.Uncompleted;
        var ui = OLUIPage.GetUIPage<DailyTaskPage>()!.ui;
        Hand.Tap(World.Find("toggleTools/week")!);
        Seconds(2);
        Assert.False(ui.btn_all.Node.Active);
        Assert.Contains("剩 6 天", ScreenQuery.Texts());
        // Only the client's copy changes, so the page has to find out by itself within the half
        // second.
        Model.protoAreaDailyMission[LastOfTheDay].RewardState = RewardGetState.Completed;
        Seconds(0.5f);
        Assert.True(ui.btn_all.Node.Active, "It can be fetched from the week's list, too.");
        Hand.Tap(World.Find("toggleTools/day")!);
        Seconds(2);
        // Positions grow upwards, so the ticket with the greatest Y is the first in the list.
        Assert.True(ui.Node.GetAllBelow<TaskTicket>().MaxBy(ticket => ticket.Node.Position.Y)!.IsReady);

        // The server knows better, and the ticket stays whole.
        ui.btn_all.Press();
        Seconds(1);
        Assert.False(IsShown<AwardAlertPage>());
        // The task was completed in Model alone, so the server grants nothing and the count stays
        // at zero.
        Assert.Equal(0, DataTools.GetItemNum(Ticket));
        AnswerAlert("確定");

        Model.protoAreaDailyMission[LastOfTheDay].RewardState = RewardGetState.Received;
        Seconds(0.5f);
        Assert.DoesNotContain(ui.Node.GetAllBelow<TaskTicket>(), ticket => ticket.IsReady);
    }

    [Theory]
    [InlineData(SupplyDay, nameof(WeekActivityPage))]
    [InlineData(Dungeon, nameof(ChapterPage))]
    public void A_task_leads_to_where_it_is_done(int id, string page)
    {
        const int firstDungeon = 97021;
        LogIn();
        LocalUserStorage.Init(Model.User.UserId);
        DataTools.GetOpenFunctionDataByStr("物资筹备")!.OpenCondition = 3;
        // The stage and its area have to be in Model, or the way to the dungeon would have no
        // goal.
        Model.Stages[firstDungeon] = new() { Id = firstDungeon };
        Model.areas[2] = new() { Id = 2, AreaBlock = [203] };
        OLUIPage.ShowPage<DailyTaskPage>(DailyTaskUI.DayTab);
        Until(IsShown<DailyTaskPage>);
        Seconds(2);
        // With a single task left, the first ticket is surely the one under test.
        Model.protoAreaDailyMission.Clear();
        Model.protoAreaDailyMission[id] = new() { Id = id };
        Seconds(0.5f);
        OLUIPage.GetUIPage<DailyTaskPage>()!.ui.Node.GetAllBelow<TaskTicket>()[0].btn_Go.Press();
        Until(() => OLUIPage.GetTopPage()?.GetType().Name == page);
        // Reaching the page isn't enough for the dungeon; its stage must be chosen there, too.
        if (OLUIPage.GetTopPage() is ChapterPage)
            Until(() => UICommonData.stageId == firstDungeon);
    }

    /// <summary>She clicks on at the spot where one reward after the other lay.</summary>
    [Fact]
    public void The_first_click_after_the_last_reward_leads_nowhere_unless_she_has_moved_the_pointer_or_looked_for_a_while()
    {
        LogIn();
        LocalUserStorage.Init(Model.User.UserId);
        DataTools.GetOpenFunctionDataByStr("物资筹备")!.OpenCondition = 3;
        OLUIPage.ShowPage<DailyTaskPage>(DailyTaskUI.DayTab);
        Until(IsShown<DailyTaskPage>);
        Seconds(2);
        Model.protoAreaDailyMission.Clear();
        Model.protoAreaDailyMission[SupplyDay] = new() { Id = SupplyDay };
        Seconds(0.5f);
        var go = OLUIPage.GetUIPage<DailyTaskPage>()!.ui.Node.GetAllBelow<TaskTicket>()[0].btn_Go;
        // The case that leads nowhere comes last, as the tap after the loop needs the task page
        // still open and the pointer unmoved.
        foreach (var (hasMoved, secondsOfLooking) in ((bool, float)[])[(true, 1), (false, 3), (false, 1)])
        {
            // A move is enough by itself, and so are three seconds of looking; one second without
            // a move is not.
            var isMeant = hasMoved || secondsOfLooking > 1;
            OLUIPage.ShowPage<AwardAlertPage>(new List<ProtoViewItem> { new() { Id = Ticket, Num = 1 } });
            Until(IsShown<AwardAlertPage>);
            Seconds(1);
            // The pointer rests on the button before the reward is dismissed, as it would after a
            // row of clicks.
            Hand.MoveTo(Hand.CenterOf(go.Node));
            OLUIPage.GetUIPage<AwardAlertPage>()!.StepOn();
            Seconds(secondsOfLooking);

            // She may come back to the same spot.
            if (hasMoved)
                Hand.MoveTo(Vector2.One);
            Hand.Tap(go.Node);
            Seconds(2);
            // If the click counts, another page covers the tasks; if it's swallowed, they stay in
            // front.
            Assert.Equal(!isMeant, IsShown<DailyTaskPage>());
            // Returns to the tasks for the next case.
            if (isMeant)
                OLUIPage.ClosePage(OLUIPage.GetTopPage());
            Seconds(2);
        }

        // Only the first click is held back: a second one at the same spot opens the page.
        Hand.Tap(go.Node);
        Seconds(2);
        Assert.False(IsShown<DailyTaskPage>());
    }

    /// <summary>Who crawls through the pages in a tour must see the difference.</summary>
    [Fact]
    public void The_tab_of_an_event_outlasts_the_night_below_another_page_and_goes_with_the_event()
    {
        const string lost = "the tab of";
        LogInOn(3, 27);
        LocalUserStorage.Init(Model.User.UserId);
        OLUIPage.ShowPage<DailyTaskPage>(DailyTaskUI.SeasonTab);
        Until(IsShown<DailyTaskPage>);
        Seconds(2);
        var ui = OLUIPage.GetUIPage<DailyTaskPage>()!.ui;
        // Missing tells what this sight had and a later one lacks, or null if nothing is gone.
        var onEvent = Sight.Now()!;
        SpendNightOnAnotherPage();
        Assert.Equal(DailyTaskUI.SeasonTab, ui.pageType);
        Assert.Null(onEvent.Missing(Sight.Now()));

        Hand.Tap(World.Find("toggleTools/week")!);
        var onWeek = Sight.Now()!;
        Assert.Contains(lost, onEvent.Missing(onWeek));
        // Hiding the toggle while the event still runs must be reported as a loss, unlike its end
        // below. It's shown again before the test goes on.
        World.Find("toggleTools/season")!.Active = false;
        Assert.Contains(lost, onEvent.Missing(Sight.Now()));
        World.Find("toggleTools/season")!.Active = true;

        Hand.Tap(World.Find("toggleTools/season")!);
        // The first night led from the 27th to the 28th, with the event still on. This one leads
        // to the 29th, when it's over and the page falls back to the day's list.
        SpendNightOnAnotherPage();
        Assert.Equal(DailyTaskUI.DayTab, ui.pageType);
        // The event took its tab along, so that isn't a loss. Missing may be null here, hence the
        // empty text.
        Assert.DoesNotContain(lost, onEvent.Missing(Sight.Now()) ?? "");
        // The week's tab still exists but is no longer chosen, and that does count.
        Assert.Contains(lost, onWeek.Missing(Sight.Now()));

        // Another page may have kept the event's open meanwhile.
        Assert.Equal(0, AskForKnotsOfEvent());

        // Covers the task page with the achievements, moves the clock by a day and uncovers it
        // again. The first line both opens the covering page and makes sure that the event is
        // still on; without it, the ClosePage below would close the task page itself.
        void SpendNightOnAnotherPage()
        {
            Assert.NotEqual(0, AskForKnotsOfEvent());
            Calendar.Now += TimeSpan.FromDays(1);
            // The clock moved without the client, so a request is sent and some seconds pass
            // before the pages are judged.
            Do(ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false));
            Seconds(5);
            OLUIPage.ClosePage(OLUIPage.GetTopPage());
            Until(() => Sight.Front is DailyTaskPage { IsIdle: true });
            Seconds(2);
        }

        // Opens the achievements at the season's tab and returns the index that was really chosen,
        // 0 when the event is gone. The page stays open, and the caller has to close it if it's in
        // the way.
        int AskForKnotsOfEvent()
        {
            OLUIPage.ShowPage<AchievementPage>(DailyTaskUI.SeasonTab);
            Until(IsShown<AchievementPage>);
            Seconds(1);
            return World.Find("typeToggleGroupHandler")!.Get<ToggleGroupHandler>()!.CurrentIndex;
        }
    }

    [Fact]
    public void A_card_of_an_event_lists_all_that_it_brings_but_no_title_that_she_has()
    {
        const int deed = 4034;
        LogIn();
        TaskEntry task = new(1, "", "", 0, 1, RewardGetState.Uncompleted, [new(deed, 1), Goods.Diamonds(30)], () => null!);
        Assert.Equal(task.Reward, AchievementDataView.Of(task, "").Reward);
        // Gives her the titles that the deed would bring, which makes it worthless to her and
        // leaves only the diamonds on the card.
        Model.User.Titles.AddRange(DatasManager.Get<ItemData>(deed)!.UsedGetPara);
        Assert.Equal([Goods.Diamonds(30)], AchievementDataView.Of(task, "").Reward);
    }

    [Fact]
    public void Of_many_tasks_that_are_done_together_the_fourth_is_announced_later()
    {
        LogIn();
        LocalUserStorage.Init(Model.User.UserId);
        DataTools.GetOpenFunctionDataByStr("章节任务")!.OpenCondition = 3;
        OLUIPage.ShowPage<ChapterPage>();
        Until(IsShown<ChapterPage>);
        // Notices that wait from the login would take up places among the first three.
        Model.changedDailyMissions.Clear();
        var done = Model.protoAreaDailyMission.Values.Take(4).ToList();
        foreach (var task in done)
        {
            (task.Process, task.RewardState) = (1, RewardGetState.Completed);
            Model.changedDailyMissions.Add(task);
        }

        Until(IsShown<TaskAlertPage>);
        // The first notice takes three of the four from the list, so just the last one is still
        // waiting.
        Assert.Equal(done[^1].Id, Assert.Single(Model.changedDailyMissions).Id);
    }

    [Fact]
    public void The_notice_of_a_weeks_task_waits_for_a_free_hand_comes_again_when_it_is_cut_off_and_leads_to_its_list()
    {
        LogIn();
        LocalUserStorage.Init(Model.User.UserId);
        DataTools.GetOpenFunctionDataByStr("章节任务")!.OpenCondition = 3;
        OLUIPage.ShowPage<ChapterPage>();
        Until(IsShown<ChapterPage>);
        var task = new ProtoWeeklyMission { Id = LastOfTheWeek, Day = 7, Process = 1 };
        Model.protoWeeklyMission[task.Id] = task;
        Model.changedDailyMissions.Clear();
        // The pointer goes down before the task is added, so the notice has no moment in which it
        // could slip through.
        InputFeed.PressPointer();
        Model.changedWeeklyMissions.Add(task);
        Seconds(2);
        Assert.False(IsShown<TaskAlertPage>());
        InputFeed.ReleasePointer();
        Until(IsShown<TaskAlertPage>);
        Frames(2);
        // Day 7 is Sunday, and the notice names it before the task.
        Assert.StartsWith("星期日", OLUIPage.GetUIPage<TaskAlertPage>()!.ui.Node.FindDeep("lbl_NameTxt")!.Get<Label>()!.Text);

        // Another page cuts the notice off. It must return once that page is closed, so being
        // shown for a moment doesn't use it up.
        new Readiness(DatasManager.Get<StageData>(DataTools.FirstStage)!).Show();
        Until(IsShown<ReadinessPage>);
        Assert.False(IsShown<TaskAlertPage>());
        OLUIPage.ClosePage(OLUIPage.GetUIPage<ReadinessPage>());
        Until(IsShown<TaskAlertPage>);
        OLUIPage.ShowPage<AchievementPage>();
        Until(IsShown<AchievementPage>);
        Assert.False(IsShown<TaskAlertPage>());
        OLUIPage.ClosePage(OLUIPage.GetTopPage());
        Until(IsShown<TaskAlertPage>);
        Seconds(0.8f);
        Hand.Tap(OLUIPage.GetUIPage<TaskAlertPage>()!.ui.Node.FindDeep("awardItem")!);
        Until(IsShown<DailyTaskPage>);
        // The notice leads to the week's list because its task came from the weekly ones, not to
        // the tab of the day.
        Assert.Equal(DailyTaskUI.WeekTab, OLUIPage.GetUIPage<DailyTaskPage>()!.ui.pageType);
        // After the tap the task is off the list, so it won't be announced again.
        Assert.Empty(Model.changedWeeklyMissions);
    }
}
