/*
 * Builds the messages for recruiting pilots and developing equipment. The two sides mirror each
 * other: an order is placed with an int id and a count, then finished with a string id, either
 * normally or quickly. Only GetCurTenRecruitId and SuitDevelopGetData read through Fetch; the rest
 * go through Request.
 */
using static Tideward.Net.HttpManager;
using static Tideward.Net.ServerManager;

namespace Tideward.Net;

/// <summary>The requests for recruiting pilots and developing equipment.</summary>
public static class RecruitingRequests
{
    extension(ServerManager)
    {
        // The int recruitId here is not the string recruitId that CompleteRecruitGirl takes: the
        // types differ, and they travel in I32_1 and Str_1.
        public static Operation RecruitGirl(int recruitId, int count) =>
            Request(new() { OpCode = OperationCode.RecruitGirl, I32_1 = recruitId, I32_2 = count });

        public static Operation CompleteRecruitGirl(string recruitId) =>
            Request(new() { OpCode = OperationCode.CompleteRecruitGirl, Str_1 = recruitId });

        public static Operation BuyRecruitQueue() =>
            Request(new() { OpCode = OperationCode.BuyRecruitQueue });

        // Both the flag and the id are sent in every case, so a call for all orders can leave the
        // id out, while a call for one order names it. QuickCompleteBuildWidget follows the same
        // pattern.
        public static Operation QuickCompleteRecruitGirl(bool isAll, string recruitId = "") =>
            Request(new() { OpCode = OperationCode.QuickCompleteRecruitGirl, Bool_1 = isAll, Str_1 = recruitId });

        public static Operation BuildWidget(int recruitId, int count) =>
            Request(new() { OpCode = OperationCode.BuildWidget, I32_1 = recruitId, I32_2 = count });

        public static Operation CompleteBuildWidget(string recruitId) =>
            Request(new() { OpCode = OperationCode.CompleteBuildWidget, Str_1 = recruitId });

        public static Operation BuyBuildQueue() =>
            Request(new() { OpCode = OperationCode.BuyBuildQueue });

        public static Operation QuickCompleteBuildWidget(bool isAll, string recruitId = "") =>
            Request(new() { OpCode = OperationCode.QuickCompleteBuildWidget, Bool_1 = isAll, Str_1 = recruitId });

        public static Operation PersonalStoryBuildWidget(int developId, int count) =>
            Request(new() { OpCode = OperationCode.PersonalStoryBuildWidget, I32_1 = developId, I32_2 = count });

        public static Operation GetCurTenRecruitId() =>
            Fetch(new() { OpCode = OperationCode.GetCurTenRecruitId });

        // The size of the draw is a bool in Bool_1, not a count as in RecruitGirl, so this message
        // can express just two sizes. The operation code is TenRecruitAction.
        public static Operation TenRecruit(int configId, bool isTen) =>
            Request(new() { OpCode = OperationCode.TenRecruitAction, I32_1 = configId, Bool_1 = isTen });

        public static Operation LimitBuildWidget(int configId, int count) =>
            Request(new() { OpCode = OperationCode.LimitBuildWidget, I32_1 = configId, I32_2 = count });

        public static Operation WidgetExchange(int roleDevelopDataId, int num) =>
            Request(new() { OpCode = OperationCode.WidgetExchange, I32_1 = roleDevelopDataId, I32_2 = num });

        public static Operation SuitDevelopGetData() =>
            Fetch(new() { OpCode = OperationCode.SuitDevelopGetData });

        public static Operation SuitDevelopExecute(int id) =>
            Request(new() { OpCode = OperationCode.SuitDevelopExecute, I32_1 = id });

        public static Operation SuitDevelopAccelerate(int id) =>
            Request(new() { OpCode = OperationCode.SuitDevelopAccelerate, I32_1 = id });

        public static Operation CompleteBuildAllWidget() =>
            Request(new() { OpCode = OperationCode.CompleteBuildAllWidget });

        // Adds isFree in Bool_2 to the slots of TenRecruit, and sends false when it is left out.
        // The two bools stand side by side, so naming them at the call keeps a swap from slipping
        // through.
        public static Operation NoTurnTenRecruit(int configId, bool isTen, bool isFree = false) =>
            Request(new() { OpCode = OperationCode.NoTurnTenRecruit, I32_1 = configId, Bool_1 = isTen, Bool_2 = isFree });
    }
}
