/*
 * Sells extra daily attempts and grants the nightmare reward. Each purchase takes its price before
 * it raises the count, and ExtraAttempts works out that price.
 */
namespace Tideward.Server;

/// <summary>More attempts for the stages that limit them by the day, and the daily reward of the nightmares.</summary>
[Operations]
internal static class AttemptOperations
{
    public static void BuyPersonalStoryDailyCount(Player player)
    {
        Refusal.If(!ExtraAttempts.IsStoryOffered(player.Profile), ErrorCode.MaxBuyTimesLimit);
        // The price is taken from the profile as it stands before this purchase, so the count must
        // go up afterwards.
        player.Pay(ExtraAttempts.StoryPrice(player.Profile, player.CountOf(ItemIds.StoryTicket)));
        player.Profile.MaxPersonalStoryDailyCount++;
    }

    public static void BuyPersonalCopyDailyCount(Player player)
    {
        player.Pay(ExtraAttempts.DungeonPrice(player.Profile));
        player.Profile.MaxPersonalCopyDailyCount++;
    }

    public static void BuyDailyStageCount(Player player, RequestOperation request)
    {
        var line = WeekdayStage.OpenLineOf(player, request.I32_1);
        var count = WeekdayStage.CountOf(player, line);
        var more = request.I32_2;
        // Needed besides the limit below, which a negative number would pass.
        Refusal.If(more < 1, ErrorCode.ParamError);
        // Used and left attempts together are what the day has given so far. With a maximum of 6,
        // 2 used and 1 left, 3 more are allowed and 4 refused.
        Refusal.If(more > line.DailyChallengeMax - count.UsedCount - count.LeftCount, ErrorCode.DailyStageMaxBuyTimesLimit);
        player.Pay(ExtraAttempts.WeekdayPrice(more));
        count.LeftCount += more;
    }

    public static void GetNightmareFirstCompleteReward(Player player, RequestOperation request)
    {
        var nightmare = player.All<ProtoNightmareStage>().Find(request.I32_1);
        // The pattern also fails for null, so a nightmare without a record is refused.
        Refusal.If(nightmare is not { DailyCompleteCount: > 0 }, ErrorCode.StageNotComplete);
        Refusal.If(nightmare.IsGetFirstCompleteReward, ErrorCode.RewardGeted);
        nightmare.IsGetFirstCompleteReward = true;
        player.Receive(Settings.NightmareReward);
    }
}
