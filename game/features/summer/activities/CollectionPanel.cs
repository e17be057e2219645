/*
 * Shows the finds of the summer as sets in a list, along with a grand prize. Refresh groups the
 * rows and the list hands each set to a FindSet, which gives its finds to FindPrize cells. The
 * claim action travels down the same way and ends in ClaimRow, which asks the server. StateOf, fed
 * with the exchange record, decides what can be claimed.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Summer;

/// <summary>Pieces to find, set by set, and a last prize for all of them.</summary>
public sealed class CollectionPanel : SummerTab
{
    private const int HintText = 10011792;

    /// <summary>A set with fewer finds isn't shown.</summary>
    private const int FindsOfASet = 3;

    [Part] private LoopList machine_loop = null!;
    [Part] private Label hint = null!;
    [Part] private Node bubble = null!;
    [Part] private FindPrize awardItem1 = null!, awardItem2 = null!;

    protected override void OnCreate() => machine_loop.DataChangeCallback = (cell, set) =>
        cell.Get<FindSet>()!.Show((List<WidgetChangeData>)set, ClaimRow);

    protected override void Refresh()
    {
        // Rows with the same MissionID make a set. A group of two is dropped, one of three or more
        // is kept.
        var sets = SummerFinds.Finds.GroupBy(row => row.MissionID).Select(set => set.ToList())
            .Where(set => set.Count >= FindsOfASet).ToList();

        // What the dot speaks of lies in sight.
        machine_loop.data = sets;
        // Has to follow the assignment of data, and passes the very list that is in it, since
        // lists compare by reference.
        if (sets.Find(set => set.Exists(IsWaiting)) is { } waiting)
            machine_loop.TweenToData(waiting);
        // Without a grand prize the bubble, the hint and both prizes stay as they are.
        if (SummerFinds.GrandPrize is not { } last)
            return;
        var state = SummerFinds.StateOf(DataCenter.Data.protoWidgetExchange, last);
        bubble.Active = state != RewardGetState.Received;
        hint.Text = GetLanguageString(HintText);
        // Zip pairs cells and goods in order, so a third good would not be shown.
        foreach (var (prize, goods) in new[] { awardItem1, awardItem2 }.Zip(Goods.In(last.Award)))
            prize.Show(goods, state, () => ClaimRow(last));
    }

    private static bool IsWaiting(WidgetChangeData row) =>
        SummerFinds.StateOf(DataCenter.Data.protoWidgetExchange, row) == RewardGetState.Completed;

    private void ClaimRow(WidgetChangeData row) => Run(Claim(() => ServerManager.GetWidgetExchangeAward(row.ID)));
}

/// <summary>A set: the mecha that it makes, its three finds, and how many the player has.</summary>
public sealed class FindSet : Component
{
    private const int TagText = 10010887;

    [Part] private Label unlock_desc = null!, equipName = null!, progressText = null!;
    [Part] private Meter progress = null!;
    [Part] private EquipPreviewUI Equip = null!;
    [Part] private Node finds = null!;

    public void Show(List<WidgetChangeData> set, Action<WidgetChangeData> claim)
    {
        var (first, record) = (set[0], DataCenter.Data.protoWidgetExchange);
        unlock_desc.Text = GetLanguageString(TagText);
        equipName.Text = first.WidgetName;
        foreach (var (row, find) in set.Zip(finds.Children))
        {
            // The text holds the backslash sequence as plain characters, which become a real line
            // break here.
            find.Require<Label>("desc").Text = row.Desc.Replace(@"\r\n", "\r\n");
            find.Require<FindPrize>("awordItem").Show(
                Goods.In(row.Award).First(), SummerFinds.StateOf(record, row), () => claim(row));
        }

        // Counts pieces, of which a find may have several.
        var found = set.Sum(row => row.Widget.Count(piece => record?.ExchangeInfo.ContainsKey(piece) == true));
        // With three children, two pieces fill 0.67 of the bar, and more pieces than children stop
        // at 1. The cast keeps the division from dropping the fraction.
        progress.Value = Math.Min(1, found / (float)finds.Children.Count);
        progressText.Text = $"{found}/{finds.Children.Count}";
        // Only a preview of exactly four entries, in this order, is drawn.
        if (first.Preview is [var weapon, var body, var back, var legs])
        {
            Equip.Fill(0, new Dictionary<WidgetType, int>
            {
                [WidgetType.Weapon] = weapon,
                [WidgetType.Lorica] = body,
                [WidgetType.Back] = back,
                [WidgetType.Legs] = legs,
            });
        }
    }
}

/// <summary>Goods that wait until something is found, and are then there for the taking.</summary>
public sealed class FindPrize : Component
{
    [Part] private BackPackCell goods = null!;
    [Part] private Node black = null!, dot = null!, clear = null!;

    public void Show(Goods prize, RewardGetState state, Action claim)
    {
        goods.ShowDropItem(prize.Id, prize.Count, showTips: state != RewardGetState.Completed);
        black.Active = state == RewardGetState.Uncompleted;
        dot.Active = state == RewardGetState.Completed;
        clear.Active = state == RewardGetState.Received;
        // The claim is attached only in the state for which tips were turned off above.
        if (state == RewardGetState.Completed)
            goods.button.OnClick = _ => claim();
    }
}
