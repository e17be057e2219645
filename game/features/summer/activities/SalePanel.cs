using static Tideward.Data.DataTools;

namespace Tideward.Features.Summer;

/// <summary>The outfits of the summer. A player who buys one gets something back.</summary>
public sealed class SalePanel : SummerTab
{
    private const int AllOwnedText = 10060034, NextLaterText = 10060035;

    [Part] private LoopList skine_loop = null!;
    [Part] private Label nothing = null!;

    /// <summary>One that the player had before this summer can't be bought again, so it brings no gift.</summary>
    public static IEnumerable<BikiniBigSaleData> Offered => DatasManager.Gets<BikiniBigSaleData>().Where(row => SummerLine.OutfitPacks.Any(
        pack => pack.ItemID == row.GirlSkin && SummerSkinActiveUI.IsCurrent(pack)
            && (StateOf(row) != RewardGetState.Uncompleted || !SummerSkinActiveUI.IsOwned(pack))));

    public static RewardGetState StateOf(BikiniBigSaleData row) => SummerFinds.StateOf(DataCenter.Data.protoWidgetExchange, row);

    protected override void OnCreate() => skine_loop.DataChangeCallback = (cell, row) => cell.Get<SaleCell>()!.Show(
        (BikiniBigSaleData)row, offer => Run(Claim(() => ServerManager.GetBikiniBigSaleAward(offer.ID))));

    /// <summary>First those whose gift is waiting, and last those whose gift was taken.</summary>
    protected override void Refresh()
    {
        skine_loop.data = Offered.OrderBy(row => StateOf(row) switch
        {
            RewardGetState.Completed => 0,
            RewardGetState.Uncompleted => 1,
            _ => 2,
        }).ThenBy(row => row.ID).ToList();
        nothing.Node.Active = skine_loop.data.Count == 0;
        nothing.TextId = SummerLine.OutfitPacks.All(SummerSkinActiveUI.IsOwned) ? AllOwnedText : NextLaterText;
    }
}

/// <summary>An outfit, and what comes back for it.</summary>
public sealed class SaleCell : Component
{
    [Part] private Label nametxt = null!;
    [Part] private Image icon = null!;
    [Part] private FindPrize awordItem = null!;
    [Part] private Button btn_go = null!;
    [Part] private Node clear = null!;

    public void Show(BikiniBigSaleData row, Action<BikiniBigSaleData> claim)
    {
        var state = SalePanel.StateOf(row);
        var skin = DataTools.GirlSkinDataByItemUse(row.GirlSkin);
        nametxt.Text = skin?.SkinName ?? "";
        icon.Sprite = Game.Load<Sprite>(skin?.HeadIcon ?? "");
        awordItem.Show(Goods.In(row.ReturnItem).First(), state, () => claim(row));
        btn_go.Node.Active = state == RewardGetState.Uncompleted;
        clear.Active = state == RewardGetState.Received;
        btn_go.OnClick = _ => SummerSkinActiveUI.ShowOutfit(row.GirlSkin);
    }
}
