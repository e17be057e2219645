/*
 * Packs stage and battle actions into messages for the server, one op code per method. The
 * arguments are copied into generic slots such as I32_1 or Str_1, whose meaning depends on the op
 * code, and the Operation from Request or Fetch is returned. The slot numbers are therefore part
 * of the protocol, and the compiler accepts two swapped ints without complaint. BattleStart also
 * empties a collection in DataCenter; the other methods touch no shared state themselves.
 */
using static Tideward.Net.HttpManager;
using static Tideward.Net.ServerManager;

namespace Tideward.Net;

/// <summary>The requests for stages, their battles and their daily and weekly limits.</summary>
public static class StageRequests
{
    extension(ServerManager)
    {
        public static Operation TestDrop(int[] dropIds) =>
            Request(new() { OpCode = OperationCode.TestDrop, Int32_Array = dropIds });

        // Without a personal story group an empty dictionary goes out, so that field of the
        // message is not null. An activityId left out is sent as 0.
        public static Operation BattleStart(
            int stageId, int battleId, int battleGroupId, int activityId = 0,
            Dictionary<int, ProtoRoleBattleGroup>? personalStoryBattleGroup = null)
        {
            // Runs before the request is made, so drops held from an earlier battle are gone even
            // when this request fails.
            DataCenter.Data.BattleDrop.Clear();
            return Request(new()
            {
                OpCode = OperationCode.BattleStart,
                I32_1 = stageId,
                I32_2 = battleId,
                I32_3 = battleGroupId,
                I32_4 = activityId,
                PersonalStoryBattleGroup = personalStoryBattleGroup ?? [],
            });
        }

        // The star count travels as a byte in Byte_1 here, whereas StageComplete sends it as an
        // int in I32_2. The remaining numbers fill I32_1 to I32_6 in parameter order, and those
        // the caller omits go out as 0.
        public static Operation BattleEnd(
            bool win, byte star, Dictionary<int, ProtoGirlBattleStatus> girlsStatus, int killEnemyCount = 0,
            int battleDamage = 0, int stageDamage = 0, int skillCount = 0, int completeSecond = 0, int activityId = 0) =>
            Request(new()
            {
                OpCode = OperationCode.BattleEnd,
                Bool_1 = win,
                Byte_1 = star,
                GirlsStatus = girlsStatus,
                I32_1 = killEnemyCount,
                I32_2 = battleDamage,
                I32_3 = stageDamage,
                I32_4 = skillCount,
                I32_5 = completeSecond,
                I32_6 = activityId,
            });

        // A missing battle group becomes an empty dictionary, but a missing authCode stays null in
        // Str_1.
        public static Operation EnterStage(
            int stageId, Dictionary<int, ProtoRoleBattleGroup>? personalStoryBattleGroup = null, string? authCode = null) =>
            Request(new()
            {
                OpCode = OperationCode.EnterStage,
                I32_1 = stageId,
                PersonalStoryBattleGroup = personalStoryBattleGroup ?? [],
                Str_1 = authCode,
            });

        public static Operation ExitStage() =>
            Request(new() { OpCode = OperationCode.ExitStage });

        // The ints start at I32_2 and I32_1 is left unset, so killEnemyCount sits in I32_3 here
        // but in I32_1 for BattleEnd.
        public static Operation StageComplete(bool isWin, int star, int killEnemyCount, int stageDamage, int skillCount) =>
            Request(new()
            {
                OpCode = OperationCode.StageComplete,
                Bool_1 = isWin,
                I32_2 = star,
                I32_3 = killEnemyCount,
                I32_4 = stageDamage,
                I32_5 = skillCount,
            });

        public static Operation DeployBattleGroup(int battleGroupId, int pos) =>
            Request(new() { OpCode = OperationCode.DeployBattleGroup, I32_1 = battleGroupId, I32_2 = pos });

        public static Operation QuickDeployBattleGroup(int count) =>
            Request(new() { OpCode = OperationCode.QuickDeployBattleGroup, I32_1 = count });

        public static Operation RefreshChapterMission(int chapterId) =>
            Request(new() { OpCode = OperationCode.RefreshChapterMission, I32_1 = chapterId });

        // Sent as ResetNightmareStageCd; the op code does not share the method's name.
        public static Operation ResetHellCD(int stageId) =>
            Request(new() { OpCode = OperationCode.ResetNightmareStageCd, I32_1 = stageId });

        public static Operation GetNightmareFirstCompleteReward(int stageId) =>
            Request(new() { OpCode = OperationCode.GetNightmareFirstCompleteReward, I32_1 = stageId });

        public static Operation BuyPersonalStoryDailyCount() =>
            Request(new() { OpCode = OperationCode.BuyPersonalStoryDailyCount });

        public static Operation BuyPersonalCopyDailyCount() =>
            Request(new() { OpCode = OperationCode.BuyPersonalCopyDailyCount });

        public static Operation GetWeeklyStageList(int weeklyMapIndex) =>
            Fetch(new() { OpCode = OperationCode.GetWeeklyStageList, I32_1 = weeklyMapIndex });

        public static Operation GetWeeklyShopList(int weeklyMapIndex) =>
            Fetch(new() { OpCode = OperationCode.GetWeeklyShopList, I32_1 = weeklyMapIndex });

        public static Operation RefreshWeeklyShop(int weeklyMapIndex) =>
            Request(new() { OpCode = OperationCode.RefreshWeeklyShop, I32_1 = weeklyMapIndex });

        // DayOfWeek runs from Sunday = 0 to Saturday = 6, so it fits the byte slot: Wednesday goes
        // out as Byte_1 = 3.
        public static Operation BuyDailyStageCount(DayOfWeek dayOfWeek, int stageId, int num) =>
            Request(new() { OpCode = OperationCode.BuyDailyStageCount, Byte_1 = (byte)dayOfWeek, I32_1 = stageId, I32_2 = num });
    }
}
