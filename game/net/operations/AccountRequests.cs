/*
 * Packs the arguments of profile, tutorial, mail and ranking calls into the numbered slots of a
 * RequestOperation and lets ServerManager stamp and queue it. Calls through Request empty
 * protoView first if the player waits; calls through Fetch leave awards that are still to be
 * shown. The returned Operation takes callbacks or can be yielded until the answer is in.
 */
using static Tideward.Net.HttpManager;
using static Tideward.Net.ServerManager;

namespace Tideward.Net;

/// <summary>The requests for the player's profile, tutorial progress, mail and rankings.</summary>
public static class AccountRequests
{
    extension(ServerManager)
    {
        public static Operation SetBgGirl(int girlId) =>
            Request(new() { OpCode = OperationCode.SetBgGirl, I32_1 = girlId });

        public static Operation SetPlayerNickName(string nickName) =>
            Request(new() { OpCode = OperationCode.SetPlayerNickName, Str_1 = nickName });

        public static Operation SetPlayerBirthday(string birthday) =>
            Request(new() { OpCode = OperationCode.SetPlayerBirthday, Str_1 = birthday });

        // With wait off there is no overlay, and Request leaves protoView alone, so saving a step
        // can't wipe awards that a page has yet to show.
        public static Operation SaveGuide(int id, int step) =>
            Request(new() { OpCode = OperationCode.SaveGuide, I32_1 = id, I32_2 = step }, wait: false);

        public static Operation SetPlayerTitle(int bountyId) =>
            Request(new() { OpCode = OperationCode.SetPlayerTitle, I32_1 = bountyId });

        public static Operation GetGiftByCode(string code) =>
            Request(new() { OpCode = OperationCode.GetGiftByCode, Str_1 = code });

        public static Operation ChangeCG(int cgId) =>
            Request(new() { OpCode = OperationCode.ChangeCG, I32_1 = cgId });

        public static Operation ReadMail(bool isReadAll, string mailId = "") =>
            Request(new() { OpCode = OperationCode.ReadMail, Bool_1 = isReadAll, Str_1 = mailId });

        // Runs without the overlay, so a page that needs the list must wait for the returned
        // Operation itself.
        public static Operation GetRanking(int rankingType, int id = 0) =>
            Fetch(new() { OpCode = OperationCode.GetRanking, I32_1 = rankingType, I32_2 = id }, wait: false);

        public static Operation GetHistoryView() =>
            Fetch(new() { OpCode = OperationCode.GetHistoryView });
    }
}
