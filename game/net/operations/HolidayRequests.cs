/*
 * Builds the messages for the seasonal events: raffles, volleyball, missions, dice, the tower and
 * login awards. Lists and status are read through Fetch, while playing, claiming, sweeping and
 * refreshing go through Request. Methods named Get are found on both sides, so the name alone does
 * not tell which path a call takes. Nearly all methods only fill a message; TowerBattleStart also
 * empties the shared BattleDrop collection in DataCenter before it sends.
 */
using static Tideward.Net.HttpManager;
using static Tideward.Net.ServerManager;

namespace Tideward.Net;

/// <summary>The requests for the summer event and the holiday events.</summary>
public static class HolidayRequests
{
    extension(ServerManager)
    {
        // The enum travels as a byte, so its values must fit 0 to 255; in an unchecked context 257
        // would arrive as 1. Without a second argument a single draw is asked for.
        public static Operation GacyaRaffleAction(BikiniGacyaType type, bool isSingle = true) =>
            Request(new() { OpCode = OperationCode.GacyaRaffleAction, Byte_1 = (byte)type, Bool_1 = isSingle });

        public static Operation GetCurGacyaInfo(BikiniGacyaType type) =>
            Fetch(new() { OpCode = OperationCode.GetCurGacyaInfo, Byte_1 = (byte)type });

        public static Operation GetBikiniStageList() =>
            Fetch(new() { OpCode = OperationCode.GetBikiniStageList });

        public static Operation GetCurBeachVolleyballInfo() =>
            Fetch(new() { OpCode = OperationCode.GetCurBeachVolleyballInfo });

        public static Operation PassBeachVolleyballAction(int progressIndex) =>
            Request(new() { OpCode = OperationCode.PassBeachVolleyballAction, I32_1 = progressIndex });

        public static Operation GetWidgetExchangeInfo() =>
            Fetch(new() { OpCode = OperationCode.GetWidgetExchangeInfo });

        // Uses Request because it claims an award; the matching read is GetWidgetExchangeInfo.
        public static Operation GetWidgetExchangeAward(int awardId) =>
            Request(new() { OpCode = OperationCode.GetWidgetExchangeAward, I32_1 = awardId });

        public static Operation GetBikniRefreshMissionList() =>
            Fetch(new() { OpCode = OperationCode.GetBikiniRefreshMissionList });

        public static Operation GetBikiniTaskList() =>
            Fetch(new() { OpCode = OperationCode.GetBikiniTaskList });

        // All ids go in one array, so several rewards are claimed with a single request.
        // GetGhostMissionReward and GetChristmasMissionReward use the same slot for theirs.
        public static Operation GetBikiniTaskReward(int[] ids) =>
            Request(new() { OpCode = OperationCode.GetBikiniTaskReward, Int32_Array = ids });

        // Sends only the operation code, so the message itself does not say which task is meant.
        public static Operation GetBikiniBackGroundTaskIDReward() =>
            Request(new() { OpCode = OperationCode.GetBikiniBackGroundTaskIDReward });

        public static Operation GetBikiniBigSaleAward(int awardId) =>
            Request(new() { OpCode = OperationCode.GetBikiniBigSaleAward, I32_1 = awardId });

        public static Operation AcceptBikiniBackGroundTask() =>
            Request(new() { OpCode = OperationCode.AcceptBikiniBackGroundTask });

        public static Operation GetGhostMissionReward(int[] ids) =>
            Request(new() { OpCode = OperationCode.GetGhostMissionReward, Int32_Array = ids });

        public static Operation GetChristmasInfo() =>
            Fetch(new() { OpCode = OperationCode.GetChristmasInfo });

        public static Operation PlayDice(int customIndex) =>
            Request(new() { OpCode = OperationCode.PlayDice, I32_1 = customIndex });

        public static Operation PlayComplete(int parameter) =>
            Request(new() { OpCode = OperationCode.PlayComplete, I32_1 = parameter });

        public static Operation GetChristmasMissionList() =>
            Fetch(new() { OpCode = OperationCode.GetChristmasMissionList });

        public static Operation GetChristmasMissionReward(int[] taskIds) =>
            Request(new() { OpCode = OperationCode.GetChristmasMissionReward, Int32_Array = taskIds });

        public static Operation RefreshChristmasMission() =>
            Request(new() { OpCode = OperationCode.RefreshChristmasMission });

        public static Operation GetCellPrize(int stepCount) =>
            Request(new() { OpCode = OperationCode.GetCellPrize, I32_1 = stepCount });

        // Starts a tower battle and, unlike the other methods here, touches client state as well
        // as building a message.
        public static Operation TowerBattleStart(int tier, int stageId, int battleId, int battleGroupId)
        {
            // Clears before the request is made, so entries from an earlier battle do not carry
            // over into this one. The old entries are gone even if the request then fails, so read
            // them before calling this.
            DataCenter.Data.BattleDrop.Clear();
            return Request(new()
            {
                OpCode = OperationCode.TowerBattleStart,
                I32_1 = tier,
                I32_2 = stageId,
                I32_3 = battleId,
                I32_4 = battleGroupId,
            });
        }

        // The status of each girl travels in its own slot, GirlsStatus, next to the result. The
        // counters are optional: a caller that gives only win, star and girlsStatus sends 0 in
        // I32_1 to I32_5, which cannot be told from counters that were measured as 0.
        public static Operation TowerBattleEnd(
            bool win, byte star, Dictionary<int, ProtoGirlBattleStatus> girlsStatus, int killEnemyCount = 0,
            int battleDamage = 0, int stageDamage = 0, int skillCount = 0, int completeSecond = 0) =>
            Request(new()
            {
                OpCode = OperationCode.TowerBattleEnd,
                Bool_1 = win,
                Byte_1 = star,
                GirlsStatus = girlsStatus,
                I32_1 = killEnemyCount,
                I32_2 = battleDamage,
                I32_3 = stageDamage,
                I32_4 = skillCount,
                I32_5 = completeSecond,
            });

        public static Operation SetupUsedAwardTicketNum(int count) =>
            Request(new() { OpCode = OperationCode.SetupUsedAwardTicketNum, I32_1 = count });

        public static Operation GetTowerInfo() =>
            Fetch(new() { OpCode = OperationCode.GetTowerInfo });

        public static Operation FreshTowerShop() =>
            Request(new() { OpCode = OperationCode.FreshTowerShop });

        public static Operation RecoverTowerEnergy() =>
            Request(new() { OpCode = OperationCode.RecoverTowerEnergy });

        public static Operation GetTowerBossProperty() =>
            Fetch(new() { OpCode = OperationCode.GetTowerBossProperty });

        public static Operation CompleteTowerAchievement(int achieveId) =>
            Request(new() { OpCode = OperationCode.CompleteTowerAchievement, I32_1 = achieveId });

        public static Operation GetTowerStageInfo() =>
            Fetch(new() { OpCode = OperationCode.GetTowerStageInfo });

        // The stage is given by tier and index, not by a stage id as in BikiniSweepStage. Tier 2,
        // index 5, three times sends I32_1 = 2, I32_2 = 5 and I32_3 = 3, with the coupon choice in
        // Bool_1.
        public static Operation SweepOutTowerStage(int tier, int stageIndex, int times, bool useCoupon) =>
            Request(new()
            {
                OpCode = OperationCode.SweepOutTowerStage,
                I32_1 = tier,
                I32_2 = stageIndex,
                I32_3 = times,
                Bool_1 = useCoupon,
            });

        // The operation code has another name, TryRecieveRankingAward, and the message carries
        // neither a date nor an event id.
        public static Operation GetYesterdaySpringFestivalRankAward() =>
            Request(new() { OpCode = OperationCode.TryRecieveRankingAward });

        public static Operation CheckSweepOutClear() =>
            Request(new() { OpCode = OperationCode.CheckSweepOutClear });

        public static Operation RefreshFinalBossStage(int originalStageIndex) =>
            Request(new() { OpCode = OperationCode.RefreshFinalBossStage, I32_1 = originalStageIndex });

        // Two ints name the award: the id first, then the day index. Swapped arguments would
        // compile and ask for a different award.
        public static Operation GetAnniversaryLoginAward(int id, int dayIndex) =>
            Request(new() { OpCode = OperationCode.GetAnniversaryLoginAward, I32_1 = id, I32_2 = dayIndex });

        // Reads through Fetch under the code GetAnniversaryLoginDatas, with the id in I32_1 as in
        // GetAnniversaryLoginAward.
        public static Operation GetAccumulateLoginDatas(int id) =>
            Fetch(new() { OpCode = OperationCode.GetAnniversaryLoginDatas, I32_1 = id });

        public static Operation AnniversaryAnimationEnd(int id) =>
            Request(new() { OpCode = OperationCode.AnniversaryAnimationEnd, I32_1 = id });

        public static Operation BikiniSweepStage(int stageId, int sweepTimes) =>
            Request(new() { OpCode = OperationCode.BikiniSweepStage, I32_1 = stageId, I32_2 = sweepTimes });
    }
}
