namespace Tideward.Harness.Tours;

/// <summary>
/// What a player does of whom only the outcome matters: requests to the real server, and battles that are reported as won. It
/// notes whatever comes into her bags.
/// </summary>
internal sealed class TourDeeds(TourClock clock)
{
    public const int Team = 1;
    public const byte AllStars = 0b111;

    /// <summary>The enemies and skills of a usual battle, which some tasks count.</summary>
    public const int Foes = 12, Skills = 6;

    private const float AnswerSeconds = 20;

    /// <summary>How many of each item she has been given since the first day, whatever became of them.</summary>
    public Dictionary<int, long> Earned { get; } = [];

    private static DataCenter_Data Model => DataCenter.Data;

    /// <summary>What comes too early, or is not there, is refused, and she goes on with something else.</summary>
    public bool Do(HttpManager.Operation request)
    {
        var before = Model.Items.Values.ToDictionary(item => item.Id, item => item.Num);
        clock.Await(() => request.finish ? null : "the server does not answer", AnswerSeconds);
        foreach (var item in Model.Items.Values)
        {
            if (item.Num - before.GetValueOrDefault(item.Id) is > 0 and var more)
                Earned[item.Id] = Earned.GetValueOrDefault(item.Id) + more;
        }

        return request.IsSuccess();
    }

    /// <summary>So many of them as can be done now.</summary>
    public void DoSome(int count, IEnumerable<RequestOperation> requests) =>
        _ = requests.ToList().Where(request => Do(ServerManager.Request(request))).Take(count).Count();

    /// <summary>Pieces that nobody wears in her first team have room for it when those of the team have none.</summary>
    public void Strengthen(int times) => DoSome(times, Model.Widgets.Values.OrderBy(piece => piece.StrengthLevel)
        .Select(piece => new RequestOperation { OpCode = OperationCode.WidgetIntensify, Str_1 = piece.Id, I32_1 = 1 }));

    public bool Win(StageData stage)
    {
        if (stage.MapID != 0 && !(Do(ServerManager.QuickDeployBattleGroup(Team)) && Do(ServerManager.EnterStage(stage.ID))))
            return false;
        return Do(ServerManager.BattleStart(stage.ID, stage.BattleID[0], Team))
            && Do(ServerManager.BattleEnd(win: true, AllStars, [], Foes, skillCount: Skills))
            && (stage.MapID == 0
                || Do(ServerManager.StageComplete(isWin: true, AllStars, killEnemyCount: 0, stageDamage: 0, skillCount: 0)));
    }

    /// <summary>
    /// Goes along a shelf, where the best lies first, and buys what she can pay for. For the first thing that she can't she
    /// saves the rest.
    /// </summary>
    public void Buy(IEnumerable<ShopData> shelf)
    {
        var donated = AreaRepairs.DonationLevel(Model.protoVestaBase);
        foreach (var good in shelf.Where(good => Purchases.IsUnlocked(good, donated)))
        {
            var left = Purchases.Left(good, DataTools.GetShopItemBuyCount(good.ID));
            while (left > 0 && Purchases.PriceOf(good, DataTools.GetShopItemBuyCount(good.ID), 1) is var price)
            {
                if (DataTools.GetItemNum(price.Id) < price.Count || !Do(ServerManager.BuyShopItem(good.ID, 1)))
                    return;
                left--;
            }
        }
    }

    /// <summary>What is sold there once a season.</summary>
    public static IEnumerable<ShopData> Shelf(int shop) => DatasManager.Gets<ShopData>()
        .Where(good => good.ShopID == shop && good.BuyLimitType == BuyLimitType.PerAccount).OrderBy(good => good.Array);
}
