/*
 * Checks that open pages keep up when a day, a week or a season ends, without being closed and
 * opened again. The constructor opens all gates for each test, and GoToHomePage then logs in.
 * Opens goes to a page from a tidy home, and Turn moves the clock, tells the game and gives it
 * five seconds to react. The two long tests walk through many pages and gather what they find, so
 * that one run names every page that fails.
 */
using Tideward.Features.Garage;
using Tideward.Features.Building;
using Tideward.Features.Chapters;
using Tideward.Features.Collaboration;
using Tideward.Features.Shop;
using Tideward.Features.Summer;
using Tideward.Features.Tasks;
using Tideward.Features.Waterline;

namespace Tideward.Tests.Main;

/// <summary>A day turns or a season ends while the player looks at something that belongs to it.</summary>
public sealed class DayTurnTests : OnlineTest
{
    /// <summary>A team is set up for a fight of the season.</summary>
    private static readonly GaragePage.InitData Hangar = new() { state = GaragePage.Purpose.StageMap };

    private const int AlwaysOpen = 3;

    /// <summary>
    /// xUnit makes a new instance for each test, so the gates are opened before each of them.
    /// </summary>
    public DayTurnTests() => OpenEverything();

    [Fact]
    public void Whatever_page_lies_open_as_the_day_turns_reads_soon_as_if_it_had_just_been_opened()
    {
        GoToHomePage();
        Give(ItemIds.Diamonds, 100_000);
        // The doors are found by their type, so a new one is tested without being listed here.
        // Those of events are left out, as they would depend on the date.
        var doors = TypeCatalog.All(typeof(Door)).Select(type => (Door)Activator.CreateInstance(type)!)
            .Where(door => door.Event == ActivityType.None).OrderBy(door => door.Feature);
        List<string> outdated = [];
        foreach (var open in doors.Select<Door, Action>(door => () => Doors.Open(door.Feature))
            .Append(() => OLUIPage.ShowPage<RecruitWidgetPage>(RecruitWidgetUI.ExchangeTab)))
        {
            // Goes to 23:00 on a Sunday. From a Wednesday (3) that is 4 days on, and from a Sunday
            // (0) it is 7, so the clock moves forward in each round. Seven hours later it is
            // Monday, 6:00, and both the day and the week have turned.
            Calendar.Now = new(Model.ServerTime.Date.AddDays(7 - (int)Model.ServerTime.DayOfWeek).AddHours(23), TimeSpan.FromHours(8));
            // Moves nothing, and only tells the game the time that was set above.
            Turn(TimeSpan.Zero);
            // What is still untouched would read the same before and after the turn. Used counters
            // make a missed renewal visible.
            UseUp();
            if (!Opens(open))
                continue;
            Turn(TimeSpan.FromHours(7));
            // Read before the page is opened anew. The list keeps this state for the comparison
            // below.
            var (page, read) = (OLUIPage.GetTopPage()!.name, ScreenQuery.Texts().ToList());

            // What differs between two openings is a clock, or said by chance.
            Opens(open);
            var anew = ScreenQuery.Texts().ToList();
            Opens(open);
            // A text counts if both new openings show it and the page that lay open did not. A
            // clock that reads 59 once and 54 the next time drops out at Intersect, and so does a
            // line said by chance.
            outdated.AddRange(anew.Intersect(ScreenQuery.Texts()).Except(read).Select(text => $"{page} lacks {text}"));
        }

        Assert.True(outdated.Count == 0, string.Join('\n', outdated));
    }

    [Fact]
    public void A_season_that_ends_takes_all_its_pages_and_windows_with_it_and_says_so_once()
    {
        // Goes from the page of the season to the preparation of an ordinary stage, which does not
        // itself belong to the season.
        static void Prepare() =>
            OLUIPage.ShowPage<ReadinessPage>(new Readiness(DatasManager.Get<StageData>(DataTools.FirstStage)!));
        static void LookAtAPilot()
        {
            OLUIPage.ShowPage<GaragePage>(Hangar);
            Seconds(2);
            OLUIPage.ShowPage<CharacterPage>(
                new CharacterShowData(Model.Girls.Values.First(), isShare: false, CharacterShowData.FromHangar));
        }

        (ActivityType Season, Action Further)[] cases =
        [
            .. Enum.GetValues<ActivityType>().Where(season => Doors.Of(season) is not null).Select(season => (season, (Action)Prepare)),
            (ActivityType.VestaOverall, () => OLUIPage.ShowPage<VestaAreaRepairPage>()),
            (ActivityType.VestaOverall, () => OLUIPage.ShowPage<VestaJackpotPage>()),
            (ActivityType.VestaOverall, () => OLUIPage.ShowPage<VestaShopPage>()),
            (ActivityType.Bikini1, () => OLUIPage.ShowPage<SummerGacyaPage>()),
            (ActivityType.Bikini1, () => OLUIPage.ShowPage<SummerShopPage>()),
            (ActivityType.Bikini1, () => OLUIPage.ShowPage<SummerVolleyBallPage>()),
            (ActivityType.LunarSurface, () => OLUIPage.ShowPage<LunarSurfaceLucklyDrowPage>()),
            (ActivityType.Christmas, () => OLUIPage.ShowPage<GaragePage>(Hangar)),
            (ActivityType.Christmas, LookAtAPilot),
        ];
        GoToHomePage();
        List<string> faults = [];
        foreach (var (season, further) in cases.OrderBy(each => EventOpening.GetActivityListData(each.Season)!.Sort))
        {
            // Goes to one minute before the end. If the season has already ended in an earlier
            // case, the difference is negative and the clock goes back.
            Turn(EventOpening.GetActivityListData(season)!.Window.Closes.AddMinutes(-1) - Model.ServerTime);
            Opens(() => Doors.Open(Doors.Of(season)!.Feature));
            var door = OLUIPage.GetLastPage();
            further();
            Seconds(2);
            var page = OLUIPage.GetLastPage()!;
            // If the second step led nowhere, the page of the door would be tested again in its
            // place. That is reported as a fault of its own.
            if (OLUIPage.Way.Count < 2 || page == door)
                faults.Add($"{season}: {page.name} is as far as it goes");
            Turn(TimeSpan.FromMinutes(1));
            if (OLUIPage.GetTopPage() is not MainPage || page.isActive())
                faults.Add($"{season}: {page.name} stays");
            // The window must be idle and carry the farewell of just this season. Only then is the
            // variable farewell set, and the code below relies on it.
            if (OLUIPage.GetLastPage() is not GeneralAlertPage { IsIdle: true, alertData.Msg: { Length: > 0 } words } farewell
                || words != EventOpening.GetActivityListData(season)!.Farewell)
            {
                faults.Add($"{season}: {page.name} goes without a word");
                continue;
            }

            farewell.StepBack();
            Seconds(1);
            // The farewell has been closed, so another message here means that it was said twice
            // or that something else complained.
            if (OLUIPage.GetLastPage() is GeneralAlertPage { alertData: { } other })
                faults.Add($"{season}: {page.name} goes on: {other.Msg}");
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void Nobody_gets_ready_any_more_for_the_supplies_of_a_day_that_is_over()
    {
        GoToHomePage();
        foreach (var stage in DatasManager.Gets<StageData>().Where(stage => stage.SceneType == SceneType.WeekdayDungeon))
            stage.PreScene = 0;
        Opens(() => OLUIPage.ShowPage<WeekActivityPage>());
        OLUIPage.GetTopPage()!.StepOn();
        Seconds(1);
        Assert.True(IsShown<ReadinessPage>());

        Turn(TimeSpan.FromDays(1));
        // Only the upper page belongs to the day that is over. The list beneath it must stay open.
        Assert.Equal((false, true), (IsShown<ReadinessPage>(), IsShown<WeekActivityPage>()));
    }

    /// <summary>On Sundays all are open, and a material leads to its own.</summary>
    [Fact]
    public void Supplies_of_a_Sunday_give_way_to_those_of_the_Monday()
    {
        GoToHomePage();
        var lines = DatasManager.Gets<DailyStageData>();
        // Always goes to a coming Sunday: from a Friday (5) it is 2 days on, from a Sunday the
        // full 7.
        Turn(TimeSpan.FromDays(7 - (int)Model.ServerTime.DayOfWeek));
        Opens(() => OLUIPage.ShowPage<WeekActivityPage>(lines[3]));
        Assert.Contains(lines[3].StageName, ScreenQuery.Texts());
        Turn(TimeSpan.FromDays(1));
        // The page was opened for the fourth line, which is closed on Mondays. It has to change to
        // the first by itself.
        Assert.Contains(lines[0].StageName, ScreenQuery.Texts());
    }

    /// <summary>She never closes the game.</summary>
    [Fact]
    public void News_gifts_and_wishes_of_a_new_day_come_by_themselves_without_another_login()
    {
        GoToHomePage();
        Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = "newcomer" }));
        // The first gift is taken today, so the page that opens after the turn can only come from
        // the new day.
        Do(ServerManager.GetSevenLoginReward(1));
        UICommonData.isShowNotice = true;
        DatasManager.Gets<NoticeInGameData>()[0].PublishDate = $"{Model.ServerTime.AddDays(1):yyyy/M/d}";
        // The notice is due tomorrow and the birthday the day after, so each turn brings its own
        // news. The year 2000 had a 29 February, so that day would be a valid birthday too.
        Do(ServerManager.SetPlayerBirthday($"2000-{Model.ServerTime.AddDays(2):MM-dd}"));

        Turn(TimeSpan.FromDays(1));
        Assert.True(IsShown<RechargeActivePage>());
        // The gifts cover home, and the notices wait until it is shown again.
        OLUIPage.ShowPage("MainPage");
        Until(IsShown<NoticePage>);
        OLUIPage.ClosePage<NoticePage>();

        Turn(TimeSpan.FromDays(1));
        OLUIPage.ShowPage("MainPage");
        Until(() => ScreenQuery.Texts().Any(text => text.Contains("生日快樂")));
    }

    [Fact]
    public void The_gifts_of_the_first_days_open_by_themselves_once_a_day_however_often_she_logs_in()
    {
        GoToHomePage();
        Do(ServerManager.Request(new() { OpCode = OperationCode.Gm, Str_1 = "newcomer" }));
        OLUIPage.ShowPage("MainPage");
        Until(IsShown<RechargeActivePage>);

        Restart();
        // The changes to the tables are made again after the restart, as the constructor made them
        // before the first login.
        OpenEverything();
        GoToHomePage();
        Seconds(1);
        // A gift still waits, so the page stays away because it was shown today, and not for lack
        // of a gift.
        Assert.True(DataTools.CheckSevenAward());
        Assert.False(IsShown<RechargeActivePage>());
    }

    private void OpenEverything()
    {
        // The tables are changed at the title, before the login, so that the first requests
        // already find the gates open.
        ReachTitle();
        foreach (var gate in DatasManager.Gets<OpenFunctionData>())
            gate.OpenCondition = AlwaysOpen;
        // Lifts only the limit for players. The dates stay as they are and decide which season
        // runs.
        foreach (var season in DatasManager.Gets<ActivityListData>())
            season.ActivityOpenLimitType = 0;
    }

    /// <summary>Whatever is given away or sold a few times a day or a week.</summary>
    private void UseUp()
    {
        foreach (var counter in PartsExchange.Shops)
            Give(counter.MoneyID, 10_000);
        var sold = PartsExchange.Shops.Select(counter => counter.ShopID).ToHashSet();
        // Only goods with a limit, and only those of the counters for which money was just given.
        // Each is bought up to its limit in one request.
        foreach (var good in DatasManager.Gets<ShopData>().Where(good => good.BuyLimitNum > 0 && sold.Contains(good.ShopID)))
            Ask(ServerManager.BuyShopItem(good.ID, good.BuyLimitNum));
        Ask(ServerManager.BuyPersonalStoryDailyCount());
        foreach (var line in DatasManager.Gets<DailyStageData>())
            Ask(ServerManager.BuyDailyStageCount((DayOfWeek)line.OpenTime, line.StageID[0], 1));
        Ask(ServerManager.GetDataByOperationCode(OperationCode.GetChargeList, waitLoading: false));
        var gifts = Game.instance.Run(FreeGoods.TakeAll());
        Until(() => gifts.IsDone);
        // Some of these requests may be refused. Their errors are dropped here, or they could
        // cover the page that is read next.
        DataCenter.errorQueue.Clear();

        // Waits until the request has finished, whether or not it has succeeded.
        void Ask(HttpManager.Operation request) => Until(() => request.finish);
    }

    /// <summary>The game hears at once what time it is.</summary>
    private static void Turn(TimeSpan time)
    {
        Calendar.Now += time;
        ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false);
        // The ping is not waited for by itself. These seconds cover its answer and what the pages
        // then do.
        Seconds(5);
    }

    /// <summary>Goes there from home. False if that is no page of its own.</summary>
    private static bool Opens(Action open)
    {
        OLUIPage.ShowPage("MainPage");
        Seconds(2);
        // One window may give way to another, so the last page is asked for again after each that
        // is closed.
        while (OLUIPage.GetLastPage() is { type: UIType.PopUp } window)
        {
            OLUIPage.ClosePage(window);
            Seconds(1);
        }

        open();
        Seconds(3);
        // Two steps are home and one page. A door that opens only a window, or nothing, leaves the
        // way shorter.
        return OLUIPage.Way.Count == 2;
    }
}
