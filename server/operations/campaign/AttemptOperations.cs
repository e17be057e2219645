namespace Tideward.Server;

/// <summary>More attempts for the stages that limit them by the day, and the daily reward of the nightmares.</summary>
[Operations]
internal static class AttemptOperations
{
    private const int PilotStoryPriceStep = 10;

    public static void BuyPersonalStoryDailyCount(Player player)
    {
        var bought = player.Profile.MaxPersonalStoryDailyCount - Settings.PilotStoriesPerDay;
        Refusal.If(bought >= Settings.PilotStoryPurchases, ErrorCode.MaxBuyTimesLimit);
        player.Pay(PriceOf(PilotStoryPriceStep * (bought + 1)));
        player.Profile.MaxPersonalStoryDailyCount++;
    }

    public static void BuyPersonalCopyDailyCount(Player player)
    {
        var bought = player.Profile.MaxPersonalCopyDailyCount - Settings.DungeonsPerDay;
        player.Pay(PriceOf(Settings.LowestAttemptPrice * (bought + 1)));
        player.Profile.MaxPersonalCopyDailyCount++;
    }

    public static void BuyDailyStageCount(Player player, RequestOperation request)
    {
        var line = WeekdayStage.OpenLineOf(player, request.I32_1);
        var count = WeekdayStage.CountOf(player, line);
        var more = request.I32_2;
        Refusal.If(more < 1, ErrorCode.ParamError);
        Refusal.If(more > line.DailyChallengeMax - count.UsedCount - count.LeftCount, ErrorCode.DailyStageMaxBuyTimesLimit);
        player.Pay(Goods.Diamonds(Settings.WeekdayAttemptPrice * more));
        count.LeftCount += more;
    }

    public static void GetNightmareFirstCompleteReward(Player player, RequestOperation request)
    {
        var nightmare = player.All<ProtoNightmareStage>().Find(request.I32_1);
        Refusal.If(nightmare is not { DailyCompleteCount: > 0 }, ErrorCode.StageNotComplete);
        Refusal.If(nightmare.IsGetFirstCompleteReward, ErrorCode.RewardGeted);
        nightmare.IsGetFirstCompleteReward = true;
        player.Receive(Settings.NightmareReward);
    }

    /// <summary>Nightmares have no cool-down that could be bought off.</summary>
    public static void ResetNightmareStageCd(Player player) => throw new Refusal(ErrorCode.OverTheLimit);

    private static Goods PriceOf(int diamonds) =>
        Goods.Diamonds(Math.Clamp(diamonds, Settings.LowestAttemptPrice, Settings.HighestAttemptPrice));
}
