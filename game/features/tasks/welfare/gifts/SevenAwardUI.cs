/*
 * Gives a newcomer the seven-day gifts, joining the table's rows with the states in
 * protoSevenLogins. The tab closes once each recorded day is received. Tab and view both claim
 * through SevenAwardUI.Take, so a claim has the same side effects from either.
 */
namespace Tideward.Features.Tasks;

public sealed class SevenAwardTab() : WelfareTab(RechargeActivePageName.SevenDayLogin, nameof(SevenAwardUI))
{
    public override int Order => 2;
    public override bool IsOpen =>
        DataCenter.Data.protoSevenLogins.Values.Any(day => day.SevenSigninStatus != RewardGetState.Received);
    public override bool IsLit => DataTools.CheckSevenAward();

    /// <summary>
    /// If no day is ready the pattern fails on null and there is no claim. Otherwise the day's id
    /// is captured now, and the request is made only when the function is called.
    /// </summary>
    public override Func<HttpManager.Operation>? NextClaim => DataCenter.Data.protoSevenLogins.Values.FirstOrDefault(day =>
        day.SevenSigninStatus == RewardGetState.Completed) is { Id: var ready } ? () => SevenAwardUI.Take(ready) : null;
}

/// <summary>What the crew has left for a newcomer, one gift a day.</summary>
public sealed class SevenAwardUI : GiftsUI
{
    private const int DayText = 10070406;
    private const string FirstClaim = "67_Tutorial_GetReword_Checkin_1";

    /// <summary>
    /// A day with no record from the server counts as not yet reachable.
    /// </summary>
    protected override IReadOnlyList<Gift> Gifts =>
    [
        .. DatasManager.Gets<SevenDayData>().OrderBy(row => row.Day).Select(row => new Gift(
            DataTools.GetLanguageString(DayText, DataTools.GetChinaeseNummber(row.Day)), row.Name, row.Note, row.Giver,
            [.. Goods.In(row.Reward)],
            DataCenter.Data.protoSevenLogins.GetValueOrDefault(row.Day)?.SevenSigninStatus ?? RewardGetState.Uncompleted)),
    ];

    protected override HttpManager.Operation Claim(int day) => Take(day);

    /// <summary>
    /// Reports the first day's claim before sending it, so the report does not depend on the
    /// request's success.
    /// </summary>
    internal static HttpManager.Operation Take(int day)
    {
        if (day == 1)
            ZEVavaDor.SendFunnel(FirstClaim, true);
        return ServerManager.GetSevenLoginReward(day);
    }
}
