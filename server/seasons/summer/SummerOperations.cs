/*
 * Passes the summer pages' requests on to the classes that hold the rules: SummerStage,
 * SummerTasks, Reporter and Volleyball. The list requests only send what the player's records say.
 * The two awards for finds and outfits are settled here: SummerFinds.StateOf judges them from the
 * player's ProtoWidgetExchange, the row's id is noted there, and then the goods are paid.
 */
namespace Tideward.Server;

/// <summary>What the pages of the summer line ask for. The lists are never refused, whether the season runs or not.</summary>
[Operations]
internal static class SummerOperations
{
    private const int MostTasksAtOnce = 100;

    public static void GetBikiniStageList(Player player) => SummerStage.SendAll(player);

    /// <summary>
    /// Gets the same answer as GetBikiniStageList: SendAll sends stages and missions together, each
    /// ordered by id.
    /// </summary>
    public static void GetBikiniRefreshMissionList(Player player) => SummerStage.SendAll(player);

    public static void GetBikiniTaskList(Player player) => player.SendAll<ProtoBikiniTask>();

    public static void GetBikiniBackGroundTaskList(Player player) => player.SendAll<ProtoBikiniBackground>();

    public static void GetCurBeachVolleyballInfo(Player player) => player.Send(Volleyball.MatchOf(player));

    public static void GetWidgetExchangeInfo(Player player) => player.Send(player.Only<ProtoWidgetExchange>());

    /// <summary>
    /// Only the stage's row is looked up here. Sweep itself refuses a number of runs out of range,
    /// a closed stop, a stage without all stars, and too little to pay for all runs.
    /// </summary>
    public static void BikiniSweepStage(Player player, RequestOperation request) =>
        SummerStage.Sweep(player, Refusal.UnlessRow<StageData>(request.I32_1), runs: request.I32_2);

    public static void PassBeachVolleyballAction(Player player, RequestOperation request) =>
        Volleyball.Win(player, opponent: request.I32_1);

    public static void GetBikiniTaskReward(Player player, RequestOperation request)
    {
        // A missing list counts as an empty one, and is refused just like it.
        var tasks = request.Int32_Array ?? [];
        Refusal.If(tasks.Length is < 1 or > MostTasksAtOnce, ErrorCode.ParamError);
        foreach (var task in tasks)
            SummerTasks.Claim(player, player.All<ProtoBikiniTask>().Require(task));
    }

    public static void AcceptBikiniBackGroundTask(Player player)
    {
        // Accept may carry the day straight on to Completed when its tasks were done beforehand.
        // The list is therefore sent after it, with the state that results.
        Refusal.If(!Reporter.Accept(player), ErrorCode.CanNotAcceptRookieTask);
        player.SendAll<ProtoBikiniBackground>();
    }

    public static void GetBikiniBackGroundTaskIDReward(Player player) => Reporter.Claim(player);

    public static void GetWidgetExchangeAward(Player player, RequestOperation request)
    {
        var (record, row) = (player.Only<ProtoWidgetExchange>(), Refusal.UnlessRow<WidgetChangeData>(request.I32_1));
        Refusal.If(SummerFinds.StateOf(record, row) != RewardGetState.Completed, ErrorCode.GetWidgetExchangeAwardFailed);
        // SummerCollection.Reached notes ids in this same list when it hands out what was left
        // unclaimed, so both ways of paying share one record.
        record.GetAwardInfo.Add(row.ID);
        player.ReceiveAll(Goods.In(row.Award));
    }

    public static void GetBikiniBigSaleAward(Player player, RequestOperation request)
    {
        var (record, row) = (player.Only<ProtoWidgetExchange>(), Refusal.UnlessRow<BikiniBigSaleData>(request.I32_1));
        Refusal.If(SummerFinds.StateOf(record, row) != RewardGetState.Completed, ErrorCode.GetWidgetExchangeAwardFailed);
        // Outfits have a list apart from GetAwardInfo, as their ids come from another table and
        // could be equal to those of the finds.
        record.GetBigSaleInfo.Add(row.ID);
        player.ReceiveAll(Goods.In(row.ReturnItem));
    }
}
