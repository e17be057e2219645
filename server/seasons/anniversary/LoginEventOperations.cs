/*
 * Hands out login gifts and notes that the opening scene was played, both on the event's
 * ProtoAccumulateLogin record, which is sent back after each change. LoginEvents.Visit turns a
 * day's gift to Completed; only then can it be fetched here, which turns it to Received.
 */
namespace Tideward.Server;

/// <summary>The gifts of the anniversary, and the scene with which it opens.</summary>
[Operations]
internal static class LoginEventOperations
{
    public static void GetAnniversaryLoginAward(Player player, RequestOperation request)
    {
        var (login, day) = (player.All<ProtoAccumulateLogin>().Require(request.I32_1), request.I32_2);
        var state = login.AwardSequence.GetValueOrDefault(day);
        // Tested first, so that a second request is told the gift was already taken.
        Refusal.If(state == RewardGetState.Received, ErrorCode.HaveRecievedLoginAward);
        Refusal.If(state != RewardGetState.Completed, ErrorCode.NoCurDayAwardConf);
        login.AwardSequence[day] = RewardGetState.Received;
        login.LastGetAwardTime = player.Now.Milliseconds;
        player.ReceiveAll([LoginEvents.GoodsOf(login.Id, day)]);
        player.Send(login);
    }

    public static void AnniversaryAnimationEnd(Player player, RequestOperation request)
    {
        var login = player.All<ProtoAccumulateLogin>().Require(request.I32_1);
        login.IsPlayedAnimation = true;
        player.Send(login);
    }
}
