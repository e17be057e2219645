/*
 * Builds the requests that start, end and prepare battles of the ability test and the talent
 * tower, along with their lookups. A battle start empties BattleDrop before it queues its request;
 * the matching end reports the figures of the fight, and the caller must pass them, since nothing
 * is kept here in between. Starts, ends and other changes go through Request, which also empties
 * protoView, while lookups go through Fetch and leave it alone. Slots such as I32_1 change their
 * meaning from one operation to the next, so a new argument must match what the server reads for
 * that operation.
 */
using static Tideward.Net.HttpManager;
using static Tideward.Net.ServerManager;

namespace Tideward.Net;

/// <summary>The requests for the ability test and the talent tower.</summary>
public static class ChallengeRequests
{
    extension(ServerManager)
    {
        public static Operation ATChallengeBattleStart(int atConfId, int mode, int battleGroupId)
        {
            // Cleared at once, not when the answer comes, so drops left by an earlier battle are
            // gone even if the server refuses this start.
            DataCenter.Data.BattleDrop.Clear();
            return Request(new()
            {
                OpCode = OperationCode.ATChallengeBattleStart,
                I32_1 = atConfId,
                I32_2 = mode,
                I32_3 = battleGroupId,
            });
        }

        // The four figures are optional and go out as 0 when left out. They are neighbouring ints,
        // so named arguments guard against a swap that the compiler can't see.
        public static Operation ATChallengeBattleEnd(
            bool isWin, Dictionary<int, int> monsterDamageInfo, int killEnemyCount = 0, int battleDamage = 0,
            int stageDamage = 0, int skillCount = 0) =>
            Request(new()
            {
                OpCode = OperationCode.ATChallengeBattleEnd,
                Bool_1 = isWin,
                Int32_Dic = monsterDamageInfo,
                I32_1 = killEnemyCount,
                I32_2 = battleDamage,
                I32_3 = stageDamage,
                I32_4 = skillCount,
            });

        // The boss is addressed by a long in I64_1, which moves the battle group to I32_1; in
        // ATChallengeBattleStart the group is in I32_3.
        public static Operation ATAssistBattleStart(long bossUid, int battleGroupId)
        {
            DataCenter.Data.BattleDrop.Clear();
            return Request(new() { OpCode = OperationCode.ATAssistBattleStart, I64_1 = bossUid, I32_1 = battleGroupId });
        }

        // Unlike ATChallengeBattleEnd, this carries no win flag: the server gets the boss id, the
        // damage table and the four figures.
        public static Operation ATAssistBattleEnd(
            long bossId, Dictionary<int, int> monsterDamageInfo, int killEnemyCount = 0, int battleDamage = 0,
            int stageDamage = 0, int skillCount = 0) =>
            Request(new()
            {
                OpCode = OperationCode.ATAssistBattleEnd,
                I64_1 = bossId,
                Int32_Dic = monsterDamageInfo,
                I32_1 = killEnemyCount,
                I32_2 = battleDamage,
                I32_3 = stageDamage,
                I32_4 = skillCount,
            });

        public static Operation ATGetAssistRecord(bool isManualRefresh) =>
            Fetch(new() { OpCode = OperationCode.ATGetAssistRecord, Bool_1 = isManualRefresh });

        public static Operation ATInitiateAssistBattle(int bossConfId, int mode) =>
            Request(new() { OpCode = OperationCode.ATInitiateAssistBattle, I32_1 = bossConfId, I32_2 = mode });

        public static Operation ATSearchBoss(long roomNum) =>
            Fetch(new() { OpCode = OperationCode.ATSearchBoss, I64_1 = roomNum });

        // The operation is ATGetRankInfo, so that is the name to search for when looking for its
        // message or its entry in getedDataOperations.
        public static Operation ATBossKillRankView(long bossId) =>
            Fetch(new() { OpCode = OperationCode.ATGetRankInfo, I64_1 = bossId });

        // Difficulty has its own byte slot, so the ints after it move up by one place: (3, 2, 5,
        // 101, 7, 1) sends I32_1 = 3, Byte_1 = 2, I32_2 = 5, I32_3 = 101, I32_4 = 7 and I32_5 = 1.
        public static Operation TalentTowerBattleStart(
            int towerId, byte difficulty, int tier, int stageId, int battleId, int battleGroupId)
        {
            DataCenter.Data.BattleDrop.Clear();
            return Request(new()
            {
                OpCode = OperationCode.TalentTowerBattleStart,
                I32_1 = towerId,
                Byte_1 = difficulty,
                I32_2 = tier,
                I32_3 = stageId,
                I32_4 = battleId,
                I32_5 = battleGroupId,
            });
        }

        // Leaves GirlsStatus and MonsterStatus unset; use the longer overload when the state of
        // both sides has to be reported. The operation is the same, so a listener can't tell from
        // the message which one was called.
        public static Operation TalentTowerBattleEnd(
            bool isWin, byte starMark, int killEnemyCount, int battleDamage, int stageDamage, int skillCount,
            int completeSecond) =>
            Request(new()
            {
                OpCode = OperationCode.TalentTowerBattleEnd,
                Bool_1 = isWin,
                Byte_1 = starMark,
                I32_1 = killEnemyCount,
                I32_2 = battleDamage,
                I32_3 = stageDamage,
                I32_4 = skillCount,
                I32_5 = completeSecond,
            });

        // The slots shared with the shorter overload are filled alike. A change to one must be
        // made in the other, because both reach the server as the same operation.
        public static Operation TalentTowerBattleEnd(
            bool isWin, byte starMark, Dictionary<int, ProtoGirlBattleStatus> girlsStatus,
            List<ProtoBattleMonsterStatus> monsterStatus, int killEnemyCount, int battleDamage, int stageDamage, int skillCount,
            int completeSecond) =>
            Request(new()
            {
                OpCode = OperationCode.TalentTowerBattleEnd,
                Bool_1 = isWin,
                Byte_1 = starMark,
                GirlsStatus = girlsStatus,
                MonsterStatus = monsterStatus,
                I32_1 = killEnemyCount,
                I32_2 = battleDamage,
                I32_3 = stageDamage,
                I32_4 = skillCount,
                I32_5 = completeSecond,
            });

        // Leaves I32_1 unset, so the request names no tower; the overload below asks about one.
        public static Operation GetTalentTowerInfo() =>
            Fetch(new() { OpCode = OperationCode.GetTalentTowerInfo });

        public static Operation GetTalentTowerInfo(int towerId) =>
            Fetch(new() { OpCode = OperationCode.GetTalentTowerInfo, I32_1 = towerId });

        public static Operation ResetTalentTower(int towerId) =>
            Request(new() { OpCode = OperationCode.ResetTalentTower, I32_1 = towerId });

        // The tower's groups travel in the field named PersonalStoryBattleGroup. The dictionary is
        // encoded only when the request's turn comes, so don't change it before then.
        public static Operation SetTalentTowerBattleGroup(int towerId, Dictionary<int, ProtoRoleBattleGroup> battleGroup) =>
            Request(new()
            {
                OpCode = OperationCode.SetTalentTowerBattleGroup,
                I32_1 = towerId,
                PersonalStoryBattleGroup = battleGroup,
            });

        // Goes through Request although it selects something, so awards of an earlier answer that
        // haven't been shown yet are forgotten here.
        public static Operation SelectDifficulty(int towerId, byte difficulty, bool isUseTicket) =>
            Request(new()
            {
                OpCode = OperationCode.SelectDifficulty,
                I32_1 = towerId,
                Byte_1 = difficulty,
                Bool_1 = isUseTicket,
            });
    }
}
