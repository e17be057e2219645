/*
 * Rewards total spending with a row of dishes, each with a target sum. GetTotalRewardDays counts
 * the dishes already taken, and together with TotalRecharge it decides each state, so nothing is
 * stored here. The tab lights for the next dish only, and the view sends the player to the shop
 * while a target is out of reach.
 */
using Tideward.Features.Shop;

namespace Tideward.Features.Tasks;

public sealed class SevenRechargeTab() : WelfareTab(RechargeActivePageName.SpecialAgreement, nameof(SevenRechargeUI))
{
    public override int Order => 4;

    /// <summary>From the player's first diamond spent until the last dish has been served.</summary>
    public override bool IsOpen => DataCenter.Data.User is { TotalRecharge: > 0, GetTotalRewardDays: var taken }
        && taken < DatasManager.Gets<SumRechargeData>().Select(row => row.Day).DefaultIfEmpty().Max();

    /// <summary>
    /// Looks only at the dish after the last one taken. If there is none, the comparison with null
    /// is false and the dot stays dark.
    /// </summary>
    public override bool IsLit => DatasManager.Gets<SumRechargeData>().FirstOrDefault(row =>
        row.Day == DataCenter.Data.User.GetTotalRewardDays + 1)?.SumRecharge <= DataCenter.Data.User.TotalRecharge;

    public override Func<HttpManager.Operation>? NextClaim => IsLit ? ServerManager.GetTotalChargeReward : null;
}

/// <summary>Another dish each time the player has spent enough diamonds.</summary>
public sealed class SevenRechargeUI : GiftsUI
{
    private const int SpentText = 10070407;
    private const int TakenText = 10011196, ReadyText = 10011197, MissingText = 10012147, QueuedText = 10060400;
    private const int Cook = 21;

    private static ProtoPlayer User => DataCenter.Data.User;

    /// <summary>
    /// A dish has one table row for each good in it. The name and target are read from the first
    /// row, so the rows of one day have to agree on them.
    /// </summary>
    protected override IReadOnlyList<Gift> Gifts =>
    [
        .. DatasManager.Gets<SumRechargeData>().GroupBy(row => row.Day).OrderBy(dish => dish.Key).Select(dish => new Gift(
            DataTools.GetLanguageString(SpentText, dish.First().SumRecharge / 100), dish.First().Name,
            NoteOf(dish.Key, dish.First().SumRecharge), Cook,
            [.. dish.Select(row => new Goods(row.StuffID, row.StuffAmount))], StateOf(dish.Key, dish.First().SumRecharge))),
    ];

    /// <summary>What counts here are crystals spent.</summary>
    protected override Action? WayOn(int day) =>
        User.TotalRecharge < TargetOf(day) ? () => ShopPage.OpenAt(ShopUI.PackTab) : null;

    /// <summary>
    /// The number is not needed, because only the next dish in order can be in the claimable state.
    /// </summary>
    protected override HttpManager.Operation Claim(int day) => ServerManager.GetTotalChargeReward();

    /// <summary>
    /// Needs a row for that day, and fails without one.
    /// </summary>
    private static int TargetOf(int day) => Array.Find(DatasManager.Gets<SumRechargeData>(), row => row.Day == day)!.SumRecharge;

    /// <summary>The gifts can only be taken in order.</summary>
    private static RewardGetState StateOf(int day, int target) => day <= User.GetTotalRewardDays ? RewardGetState.Received
        : day == User.GetTotalRewardDays + 1 && User.TotalRecharge >= target ? RewardGetState.Completed
        : RewardGetState.Uncompleted;

    /// <summary>
    /// The third case is a dish whose target is met while an earlier one still waits. The last
    /// rounds the missing sum up to whole hundreds: target 600 with 450 spent gives (150 + 99) /
    /// 100 = 2.
    /// </summary>
    private static string NoteOf(int day, int target) => StateOf(day, target) switch
    {
        RewardGetState.Received => DataTools.GetLanguageString(TakenText),
        RewardGetState.Completed => DataTools.GetLanguageString(ReadyText),
        _ when User.TotalRecharge >= target => DataTools.GetLanguageString(QueuedText),
        _ => DataTools.GetLanguageString(MissingText, (target - User.TotalRecharge + 99) / 100),
    };
}
