/*
 * Builds the messages for point events: drawing from reward pools, resetting them, converting
 * points and claiming rewards. Except in GetActivityPointReward, I32_1 holds the activity id, so
 * one set of methods serves several activities and the caller chooses which. Information is read
 * through Fetch, and draws, purchases, resets and claims go through Request.
 */
using static Tideward.Net.HttpManager;
using static Tideward.Net.ServerManager;

namespace Tideward.Net;

/// <summary>The requests for the point events and the critical point event.</summary>
public static class LotteryRequests
{
    extension(ServerManager)
    {
        // Sends two bytes and no activity id. The level index goes out as 0 when the caller leaves
        // it out, and the operation code is GetRevozudPointReward.
        public static Operation GetActivityPointReward(byte activityPointRewardId, byte widgetLevelIndex = 0) =>
            Request(new()
            {
                OpCode = OperationCode.GetRevozudPointReward,
                Byte_1 = activityPointRewardId,
                Byte_2 = widgetLevelIndex,
            });

        // The operation code is ExchangeActivityRewardPool, so a draw is sent as an exchange on
        // the pool of that activity. Activity 7 with count 10 gives I32_1 = 7 and I32_2 = 10.
        public static Operation ActivityLuckDraw(int activityId, int count) =>
            Request(new() { OpCode = OperationCode.ExchangeActivityRewardPool, I32_1 = activityId, I32_2 = count });

        public static Operation ResetActivityRewardPool(int activityId) =>
            Request(new() { OpCode = OperationCode.ResetActivityRewardPool, I32_1 = activityId });

        public static Operation GetActivityDailyReward(int activityId, int dailyId) =>
            Request(new() { OpCode = OperationCode.GetActivityDailyReward, I32_1 = activityId, I32_2 = dailyId });

        public static Operation GetActivityAchiReward(int activityId, int achievementIndex) =>
            Request(new() { OpCode = OperationCode.GetActivityAchiReward, I32_1 = activityId, I32_2 = achievementIndex });

        public static Operation SetRewardPoolLvIndex(int activityId, int lvIndex) =>
            Request(new() { OpCode = OperationCode.SetRewardPoolLvIndex, I32_1 = activityId, I32_2 = lvIndex });

        // The conversion id sits between the activity and the count, and all three are ints, so
        // only their order keeps them apart. BuyPointConversionCount names the conversion with the
        // same first two slots.
        public static Operation ActivityPointConversion(int activityId, int pointConversionId, int count) =>
            Request(new()
            {
                OpCode = OperationCode.ActivityPointConversion,
                I32_1 = activityId,
                I32_2 = pointConversionId,
                I32_3 = count,
            });

        public static Operation BuyPointConversionCount(int activityId, int pointConversionId) =>
            Request(new() { OpCode = OperationCode.BuyPointConversionCount, I32_1 = activityId, I32_2 = pointConversionId });

        public static Operation GetRazavivActivityInfo(int activityId) =>
            Fetch(new() { OpCode = OperationCode.GetRazavivActivityInfo, I32_1 = activityId });

        public static Operation BuyRazavivActivityChallengeCount(int activityId, int num) =>
            Request(new() { OpCode = OperationCode.BuyRazavivActivityChallengeCount, I32_1 = activityId, I32_2 = num });

        // The kind of reset is an enum sent as a byte in Byte_1, so its values must stay within 0
        // to 255. ResetActivityRewardPool sends no such kind.
        public static Operation ResetRazavivActivityRewardPool(int activityId, ECriticalPointRest type) =>
            Request(new() { OpCode = OperationCode.ResetRazavivActivityRewardPool, I32_1 = activityId, Byte_1 = (byte)type });

        public static Operation ExchangeRewardRazavivActivity(int activityId, int num) =>
            Request(new() { OpCode = OperationCode.ExchangeRewardRazavivActivity, I32_1 = activityId, I32_2 = num });

        // Claims through Request, whereas GetRazavivAchiInfo below reads through Fetch.
        public static Operation GetRazavivActivityAchiReward(int activityId, int activityAchiId) =>
            Request(new() { OpCode = OperationCode.GetRazavivActivityAchiReward, I32_1 = activityId, I32_2 = activityAchiId });

        public static Operation GetRazavivAchiInfo(int activityId) =>
            Fetch(new() { OpCode = OperationCode.GetRazavivAchiInfo, I32_1 = activityId });

        public static Operation GetRazavivJackpotInfo(int activityId) =>
            Fetch(new() { OpCode = OperationCode.GetRazavivJackpotInfo, I32_1 = activityId });
    }
}
