using Tideward.Features.Building;
using Tideward.Features.Chapters;
using Tideward.Features.Shop;

namespace Tideward.Tests.Main;

/// <summary>A day turns or a season ends while the player looks at something that belongs to it.</summary>
public sealed class DayTurnTests : OnlineTest
{
    private const int AlwaysOpen = 3;

    public DayTurnTests()
    {
        ReachTitle();
        foreach (var gate in DatasManager.Gets<OpenFunctionData>())
            gate.OpenCondition = AlwaysOpen;
        foreach (var season in DatasManager.Gets<ActivityListData>())
            season.ActivityOpenLimitType = 0;
    }

    [Fact]
    public void Whatever_page_lies_open_as_the_day_turns_reads_soon_as_if_it_had_just_been_opened()
    {
        GoToHomePage();
        Give(ItemIds.Diamonds, 100_000);
        var doors = TypeCatalog.All(typeof(Door)).Select(type => (Door)Activator.CreateInstance(type)!)
            .Where(door => door.Event == ActivityType.None).OrderBy(door => door.Feature);
        List<string> outdated = [];
        foreach (var open in doors.Select<Door, Action>(door => () => Doors.Open(door.Feature))
            .Append(() => OLUIPage.ShowPage<RecruitWidgetPage>(RecruitWidgetUI.ExchangeTab)))
        {
            Calendar.Now = new(Model.ServerTime.Date.AddDays(7 - (int)Model.ServerTime.DayOfWeek).AddHours(23), TimeSpan.FromHours(8));
            Turn(TimeSpan.Zero);
            UseUp();
            if (!Opens(open))
                continue;
            Turn(TimeSpan.FromHours(7));
            var (page, read) = (OLUIPage.GetTopPage()!.name, ScreenQuery.Texts().ToList());

            // What differs between two openings is a clock, or said by chance.
            Opens(open);
            var anew = ScreenQuery.Texts().ToList();
            Opens(open);
            outdated.AddRange(anew.Intersect(ScreenQuery.Texts()).Except(read).Select(text => $"{page} lacks {text}"));
        }

        Assert.True(outdated.Count == 0, string.Join('\n', outdated));
    }

    [Fact]
    public void A_season_that_ends_takes_all_its_pages_and_windows_with_it_and_says_so_once()
    {
        GoToHomePage();
        List<string> faults = [];
        foreach (var season in DatasManager.Gets<ActivityListData>().Where(row => Doors.Of(row.ActivityType) is not null).OrderBy(row => row.Sort))
        {
            Turn(season.Window.Closes.AddMinutes(-1) - Model.ServerTime);
            Opens(() => Doors.Open(Doors.Of(season.ActivityType)!.Feature));
            OLUIPage.ShowPage<ReadinessPage>(new Readiness(DatasManager.Get<StageData>(DataTools.FirstStage)!));
            Seconds(2);
            if (OLUIPage.Way.Count < 2 || !IsShown<ReadinessPage>())
                faults.Add($"{season.ActivityType} does not open");
            Turn(TimeSpan.FromMinutes(1));
            if (OLUIPage.GetTopPage() is not MainPage || OLUIPage.IsUIPageActive(typeof(ReadinessPage)))
                faults.Add($"{season.ActivityType} stays: {OLUIPage.GetTopPage()}");
            if (!IsShown<GeneralAlertPage>())
                faults.Add($"{season.ActivityType} says no farewell");
            OLUIPage.GetLastPage()!.StepBack();
            Seconds(1);
            if (OLUIPage.IsUIPageActive(typeof(GeneralAlertPage)))
                faults.Add($"{season.ActivityType} says it again: {OLUIPage.GetUIPage<GeneralAlertPage>()!.alertData!.Msg}");
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>Whatever is given away or sold a few times a day or a week.</summary>
    private void UseUp()
    {
        foreach (var counter in PartsExchange.Shops)
            Give(counter.MoneyID, 10_000);
        var sold = PartsExchange.Shops.Select(counter => counter.ShopID).ToHashSet();
        foreach (var good in DatasManager.Gets<ShopData>().Where(good => good.BuyLimitNum > 0 && sold.Contains(good.ShopID)))
            Ask(ServerManager.BuyShopItem(good.ID, good.BuyLimitNum));
        Ask(ServerManager.BuyPersonalStoryDailyCount());
        foreach (var line in DatasManager.Gets<DailyStageData>())
            Ask(ServerManager.BuyDailyStageCount((DayOfWeek)line.OpenTime, line.StageID[0], 1));
        Ask(ServerManager.GetDataByOperationCode(OperationCode.GetChargeList, waitLoading: false));
        var gifts = Game.instance.Run(FreeGoods.TakeAll());
        Until(() => gifts.IsDone);
        DataCenter.errorQueue.Clear();

        void Ask(HttpManager.Operation request) => Until(() => request.finish);
    }

    /// <summary>The game hears at once what time it is.</summary>
    private static void Turn(TimeSpan time)
    {
        Calendar.Now += time;
        ServerManager.GetDataByOperationCode(OperationCode.Ping, waitLoading: false);
        Seconds(5);
    }

    /// <summary>Goes there from home. False if that is no page of its own.</summary>
    private static bool Opens(Action open)
    {
        OLUIPage.ShowPage("MainPage");
        Seconds(2);
        while (OLUIPage.GetLastPage() is { type: UIType.PopUp } window)
        {
            OLUIPage.ClosePage(window);
            Seconds(1);
        }

        open();
        Seconds(3);
        return OLUIPage.Way.Count == 2;
    }
}
