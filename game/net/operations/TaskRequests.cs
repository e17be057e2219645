/*
 * Builds the messages for selling and using items, claiming rewards, signing in and running
 * expeditions. Each method names an op code, places its arguments in the slots that go with that
 * code, and returns the Operation it gets from Request or, for the calls that read lists and info,
 * from Fetch. Nothing is checked or stored here, so ranges and ids are passed on as the caller
 * gave them.
 */
using static Tideward.Net.HttpManager;
using static Tideward.Net.ServerManager;

namespace Tideward.Net;

/// <summary>The requests for items, tasks, sign-in and expeditions.</summary>
public static class TaskRequests
{
    extension(ServerManager)
    {
        // Takes many ids but a single count, so one number in I32_1 goes with the whole array.
        public static Operation ItemSell(bool several, int[] itemIds, int count) =>
            Request(new() { OpCode = OperationCode.ItemSell, Bool_1 = several, Int32_Array = itemIds, I32_1 = count });

        // Despite the plural name, itemIds is one id and travels in I32_1; a list can only go as
        // text in itemList.
        public static Operation ItemUse(int itemIds, int count, string itemList = "") =>
            Request(new() { OpCode = OperationCode.ItemUse, I32_1 = itemIds, I32_2 = count, Str_1 = itemList });

        public static Operation GetAchievementReward(int achievementIndex) =>
            Request(new() { OpCode = OperationCode.GetAchievementReward, I32_1 = achievementIndex });

        public static Operation GetSevenLoginReward(int days) =>
            Request(new() { OpCode = OperationCode.GetSevenLoginReward, I32_1 = days });

        public static Operation AccetpExpeditionMission(int missionId, string[] widgetGroups) =>
            Request(new() { OpCode = OperationCode.AccetpExpeditionMission, I32_1 = missionId, Str_Array = widgetGroups });

        // The reply is narrowed to a byte to fit Byte_1, so values of ExpeditionMissionGetTypes
        // have to stay within 0 to 255 to arrive unchanged.
        public static Operation CompleteExpeditionMission(int missionId, ExpeditionMissionGetTypes reply) =>
            Request(new() { OpCode = OperationCode.CompleteExpeditionMission, I32_1 = missionId, Byte_1 = (byte)reply });

        public static Operation GetAreaDailyMissionReward(int areaId, int dailyMissionId) =>
            Request(new() { OpCode = OperationCode.GetAreaDailyMissionReward, I32_1 = areaId, I32_2 = dailyMissionId });

        public static Operation GetWeeklyMissionReward(int weeklyMissionId) =>
            Request(new() { OpCode = OperationCode.GetWeeklyMissionReward, I32_1 = weeklyMissionId });

        public static Operation CancelExpeditionMission(int missionId) =>
            Request(new() { OpCode = OperationCode.CancelExpeditionMission, I32_1 = missionId });

        public static Operation GetExpeditionMissionList() =>
            Fetch(new() { OpCode = OperationCode.GetExpeditionMissionList });

        // Passes wait: false, unlike the other Fetch calls in this class, which leave that
        // argument at its default.
        public static Operation GetRookieTaskList() =>
            Fetch(new() { OpCode = OperationCode.GetRookieTaskList }, wait: false);

        public static Operation GetRookieTaskReward(int taskIndex) =>
            Request(new() { OpCode = OperationCode.GetRookieTaskReward, I32_1 = taskIndex });

        public static Operation GetRookieTaskIDReward() =>
            Request(new() { OpCode = OperationCode.GetRookieTaskIDReward });

        public static Operation AcceptRookieTask() =>
            Request(new() { OpCode = OperationCode.AcceptRookieTask });

        public static Operation FreeSign() =>
            Request(new() { OpCode = OperationCode.FreeSign });

        public static Operation ExtraSign(bool all = false) =>
            Request(new() { OpCode = OperationCode.ExtraSign, Bool_1 = all });

        public static Operation GetSignInfo() =>
            Fetch(new() { OpCode = OperationCode.GetSignInfo });

        public static Operation GetComeBackReward(int num) =>
            Request(new() { OpCode = OperationCode.GetComeBackReward, I32_1 = num });

        // Shares its op code and slot with SeriesLogin: for the same activityId both send an
        // identical message, so the server cannot tell which of them was called.
        public static Operation GetSeriesLoginAward(int activityId) =>
            Request(new() { OpCode = OperationCode.RecieveSeriesLoginAward, I32_1 = activityId });

        public static Operation SeriesLogin(int activityId) =>
            Request(new() { OpCode = OperationCode.RecieveSeriesLoginAward, I32_1 = activityId });

        // The op code lacks the View of the method's name, and the id travels in I32_1.
        public static Operation GetTaskInfoByFunctionView(int id) =>
            Fetch(new() { OpCode = OperationCode.GetTaskInfoByFunction, I32_1 = id });

        // Uses the same slots as DiamondCompleteTask, id in I32_1 and taskId in I32_2, so the op
        // code alone tells the two messages apart.
        public static Operation GetRecieveTaskReaward(int id, int taskId) =>
            Request(new() { OpCode = OperationCode.RecieveTaskReaward, I32_1 = id, I32_2 = taskId });

        public static Operation DiamondCompleteTask(int id, int taskId) =>
            Request(new() { OpCode = OperationCode.DiamondCompleteTask, I32_1 = id, I32_2 = taskId });
    }
}
