/*
 * Builds the messages for the collaboration event and hands them over for sending. Each method
 * fills a new request object with an operation code and its arguments, then returns the Operation
 * it gets back. The read-only queries, named for some Info, go through Fetch, while calls that
 * start, finish, spend or claim something go through Request. Arguments travel in generic slots
 * such as I32_1 or Byte_1 whose meaning depends on the operation code, so the slot order in each
 * method is part of the protocol. No state is kept here between calls.
 */
using static Tideward.Net.HttpManager;
using static Tideward.Net.ServerManager;

namespace Tideward.Net;

/// <summary>The requests for the collaboration event.</summary>
public static class CollaborationRequests
{
    /// <summary>
    /// The block names a type and no receiver variable, so its members are static and are called as
    /// ServerManager.VestaBattleStart(...), with no instance.
    /// </summary>
    extension(ServerManager)
    {
        public static Operation GetProtoVestaChapterInfo(int chapterId) =>
            Fetch(new() { OpCode = OperationCode.GetProtoVestaChapterInfo, I32_1 = chapterId });

        // The level is a byte and takes Byte_1, so it uses up no I32 slot and stageIndex follows
        // chapterId directly. Chapter 3, level 2, stage index 4 gives I32_1 = 3, Byte_1 = 2 and
        // I32_2 = 4.
        public static Operation VestaBattleStart(
            int chapterId, byte level, int stageIndex, int stageId, int battleId, int teamId) =>
            Request(new()
            {
                OpCode = OperationCode.VestaBattleStart,
                I32_1 = chapterId,
                Byte_1 = level,
                I32_2 = stageIndex,
                I32_3 = stageId,
                I32_4 = battleId,
                I32_5 = teamId,
            });

        // The message holds just the outcome and its counters, with no chapter, stage or battle
        // id. Five int arguments stand side by side, so two swapped by a caller still compile and
        // land in the wrong slots.
        public static Operation VestaBattleEnd(
            bool isWin, byte star, int killNum, int battleDamage, int stageDamage, int skillCount, int completeSecond) =>
            Request(new()
            {
                OpCode = OperationCode.VestaBattleEnd,
                Bool_1 = isWin,
                Byte_1 = star,
                I32_1 = killNum,
                I32_2 = battleDamage,
                I32_3 = stageDamage,
                I32_4 = skillCount,
                I32_5 = completeSecond,
            });

        // Here the level is an int in I32_2, unlike in VestaBattleStart, which pushes stageIndex
        // to I32_3. The operation code is the plain SweepStage, so search for that name when
        // tracing this call.
        public static Operation VestaSweepStage(int chapterId, int level, int stageIndex, int count) =>
            Request(new()
            {
                OpCode = OperationCode.SweepStage,
                I32_1 = chapterId,
                I32_2 = level,
                I32_3 = stageIndex,
                I32_4 = count,
            });

        public static Operation GetProtoVestaTechRoomInfo() =>
            Fetch(new() { OpCode = OperationCode.GetProtoVestaTechRoomInfo });

        // The dictionary goes into the single slot Int32_Dic, so several pairs travel in one
        // request instead of one request per pair.
        public static Operation AddTechRoomExp(Dictionary<int, int> items) =>
            Request(new() { OpCode = OperationCode.AddTechRoomExp, Int32_Dic = items });

        public static Operation PlaceTechRoomOrder(int pos, int orderId) =>
            Request(new() { OpCode = OperationCode.PlaceTechRoomOrder, I32_1 = pos, I32_2 = orderId });

        public static Operation ReduceCompleteCycle(int pos, int number) =>
            Request(new() { OpCode = OperationCode.ReduceCompleteCycle, I32_1 = pos, I32_2 = number });

        public static Operation CompleteTechOrder(int pos) =>
            Request(new() { OpCode = OperationCode.CompleteTechOrder, I32_1 = pos });

        public static Operation GetVestaGirlsInfo() =>
            Fetch(new() { OpCode = OperationCode.GetVestaGirlsInfo });

        public static Operation GiveGiftsToVestaGirl(int pilotId, int count) =>
            Request(new() { OpCode = OperationCode.GiveGiftsToVestaGirl, I32_1 = pilotId, I32_2 = count });

        public static Operation RecieveVestaLikeabilityAward(int pilotId, int vestaPilotDataId) =>
            Request(new() { OpCode = OperationCode.RecieveVestaLikeabilityAward, I32_1 = pilotId, I32_2 = vestaPilotDataId });

        public static Operation PhyExchange(bool withItems, int count) =>
            Request(new() { OpCode = OperationCode.PhyExchange, Bool_1 = withItems, I32_1 = count });

        // The level takes I32_2 here because it is an int, so the ids after it sit in the same
        // slots as in VestaBattleStart, while I32_1 holds a boss id instead of a chapter id.
        public static Operation VestaBossBattleStart(int bossId, int level, int stageId, int battleId, int teamId) =>
            Request(new()
            {
                OpCode = OperationCode.VestaBossBattleStart,
                I32_1 = bossId,
                I32_2 = level,
                I32_3 = stageId,
                I32_4 = battleId,
                I32_5 = teamId,
            });

        // Uses the same slots as VestaBattleEnd, with destroyNum where that one puts killNum. Only
        // the operation code tells the two reports apart, so it must match the kind of battle that
        // was started.
        public static Operation VestaBossBattleEnd(
            bool isWin, byte star, int destroyNum, int battleDamage, int stageDamage, int skillCount, int completeSecond) =>
            Request(new()
            {
                OpCode = OperationCode.VestaBossBattleEnd,
                Bool_1 = isWin,
                Byte_1 = star,
                I32_1 = destroyNum,
                I32_2 = battleDamage,
                I32_3 = stageDamage,
                I32_4 = skillCount,
                I32_5 = completeSecond,
            });

        public static Operation BuyVestaBossTicket(int num) =>
            Request(new() { OpCode = OperationCode.BuyVestaBossTicket, I32_1 = num });

        public static Operation GetProtoVestaBaseInfo() =>
            Fetch(new() { OpCode = OperationCode.GetProtoVestaBaseInfo });

        public static Operation GetAreaRepairInfo() =>
            Fetch(new() { OpCode = OperationCode.GetAreaRepairInfo });

        public static Operation RecieveAreaRepairAward(int areaId) =>
            Request(new() { OpCode = OperationCode.RecieveAreaRepairAward, I32_1 = areaId });

        // The area id and the items use different slot types, so both fit in one message and one
        // call covers one area.
        public static Operation DonateAction(int areaId, Dictionary<int, int> items) =>
            Request(new() { OpCode = OperationCode.DonateAction, I32_1 = areaId, Int32_Dic = items });

        public static Operation RecieveShopAward(int id) =>
            Request(new() { OpCode = OperationCode.RecieveShopAward, I32_1 = id });

        public static Operation RecieveAreaStarsAward(int areaStarsAwardId) =>
            Request(new() { OpCode = OperationCode.RecieveAreaStarsAward, I32_1 = areaStarsAwardId });
    }
}
