/*
 * Gives out the rewards of the monthly sign-in sheet, the login gifts and the rewards for diamonds
 * spent. A request that isn't due is refused before its claim is recorded. Both ways of signing
 * end in Sign, where the sheet's Count tells which rewards come next.
 */
namespace Tideward.Server;

/// <summary>What a player gets for logging in.</summary>
[Operations]
internal static class GreetingOperations
{
    public static void FreeSign(Player player)
    {
        var (sheet, today) = (player.Only<ProtoSignInMonth>(), player.Now.WallClock);
        Refusal.If(sheet.IsSigned(today), ErrorCode.HaveSignedToday);
        sheet.SignDay = today.Day;
        Sign(player, sheet, days: 1);
    }

    /// <summary>Makes up one missed day, or all of them.</summary>
    public static void ExtraSign(Player player, RequestOperation request)
    {
        var (sheet, today) = (player.Only<ProtoSignInMonth>(), player.Now.WallClock);
        // Today must be signed on this month's sheet before missed days can be made up.
        var isOfToday = sheet.IsSigned(today) && (sheet.Year, sheet.Month) == (today.Year, today.Month);
        Refusal.If(!isOfToday || sheet.Missed() == 0, ErrorCode.HaveNoSignTimes);
        var days = request.Bool_1 ? sheet.Missed() : 1;
        player.Pay(SignInSheet.PriceOf(days));
        Sign(player, sheet, days);
    }

    public static void GetSevenLoginReward(Player player, RequestOperation request)
    {
        var day = player.All<ProtoSevenLogin>().Require(request.I32_1);
        Refusal.If(day.SevenSigninStatus != RewardGetState.Completed, ErrorCode.NotGetSevenLoginReward);
        // A second request finds Received instead of Completed and is refused.
        day.SevenSigninStatus = RewardGetState.Received;
        player.ReceiveAll(
            DatasManager.Gets<SevenDayData>().Where(row => row.Day == day.Id).SelectMany(row => Goods.In(row.Reward)));
    }

    public static void RecieveSeriesLoginAward(Player player, RequestOperation request)
    {
        var series = player.All<ProtoSeriesLogin>().Require(request.I32_1);
        Refusal.If(series.EndActivityTS <= player.Now.Milliseconds, ErrorCode.ActivityNotOpen);
        // One gift a day: after one on day 10, day 10 is refused and day 11 passes.
        Refusal.If(
            (player.Now with { Milliseconds = series.LastRecievedTS }).Day >= player.Now.Day, ErrorCode.HaveRecievedLoginAward);
        // Looked up before CurDay moves on, so a refusal leaves the series as it was.
        var gift = SeriesLogins.GiftOf(series) ?? throw new Refusal(ErrorCode.NoCurDayAwardConf);
        series.CurDay++;
        series.LastRecievedTS = player.Now.Milliseconds;
        player.ReceiveAll(Goods.In(gift.Award));
    }

    /// <summary>The rewards for diamonds spent are taken in their order.</summary>
    public static void GetTotalChargeReward(Player player)
    {
        // After two rewards taken, this finds the rows of Day 3, and the first row's sum decides
        // for them all.
        var rows = DatasManager.Gets<SumRechargeData>().Where(row => row.Day == player.Profile.GetTotalRewardDays + 1).ToList();
        Refusal.If(rows.Count == 0, ErrorCode.AllRewardGeted);
        Refusal.If(player.Profile.TotalRecharge < rows[0].SumRecharge, ErrorCode.DiamondNotEnough);
        player.Profile.GetTotalRewardDays++;
        player.Profile.LastGetTotalRechargeRewardTime = player.Now.Milliseconds;
        player.ReceiveAll(rows.Select(row => new Goods(row.StuffID, row.StuffAmount)));
    }

    private static void Sign(Player player, ProtoSignInMonth sheet, int days)
    {
        var rewards = SignInSheet.RewardsOf(sheet.Year, sheet.Month);
        // With a Count of 4 and two days, the fifth and sixth rewards are given and Count becomes
        // 6. It never passes the last reward.
        player.ReceiveAll(rewards.Skip(sheet.Count).Take(days).SelectMany(row => Goods.In(row.Reward)));
        sheet.Count = Math.Min(sheet.Count + days, rewards.Count);
    }
}
