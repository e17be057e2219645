/*
 * Sells a dungeon's goods for challenge coins. Show stores the dungeon and refreshes if the shop
 * is visible; otherwise OnEnable does so when it appears. Refresh sets the coin count and icon and
 * hands the sorted goods to the loop list, which fills its cells through RefreshShopItemCell. A
 * cell's button leads to Buy, which checks coins, unlocking and opening hours before it asks the
 * server, and a purchase refreshes the list.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Chapters;

/// <summary>A dungeon's goods, which are paid in challenge coins.</summary>
public sealed class DungeonShop : Component
{
    private const int TooPoorText = 10011682;
    private const int TooPoorTitle = 10011130;
    private const int ClosedText = 10011128;
    private const int OpensAtText = 10013462;
    private const float CellsASecond = 60;

    [Part] private Label count = null!;
    [Part] private RawImageLoader coinIcon = null!;
    [Part] private LoopList loopList = null!;

    /// <summary>
    /// Null until Show is called. OnEnable can come earlier, so Refresh and Buy return while it is
    /// null.
    /// </summary>
    private DungeonData? dungeon;

    private static int Coins => DataTools.GetMoneyValue(MoneyType.ChallengeCoin);

    public void Show(DungeonData shown)
    {
        dungeon = shown;
        if (Node.ActiveInTree)
            Refresh();
    }

    protected override void OnCreate() => loopList.DataChangeCallback = (cell, good) => RefreshShopItemCell(cell, (ShopData)good);

    protected override void OnEnable() => Refresh();

    private void Refresh()
    {
        if (dungeon is null)
            return;
        count.SetNumber(Coins);
        // Must be set before the list gets its data, because the cells copy their price icon from
        // here.
        coinIcon.AssetName = DatasManager.GetIcon(DataTools.GetMoneyId(MoneyType.ChallengeCoin));
        loopList.data = DatasManager.Gets<ShopData>()
            .Where(good => good.ShopID == dungeon.DungeonShopID && good.IfDisplay)
            .OrderBy(good => good.Array)
            .ToList();
        loopList.PlayCellShowAnim(CellsASecond);
    }

    private void RefreshShopItemCell(Node cell, ShopData good)
    {
        cell.Require<Label>("nameTxt").Text = DataTools.GetItemName(good.ItemID);
        cell.Require<Label>("priceTxt").Text = $"x {good.Price}";
        cell.Require<RawImageLoader>("icon").AssetName = coinIcon.AssetName;
        // A single item passes -1 in place of its count; 5 items pass 5.
        cell.Require<BackPackCell>("dropItem").ShowDropItem(good.ItemID, good.Count > 1 ? good.Count : -1);

        var exchange = cell.Find("ExchangeBtn")!;
        var bought = DataTools.GetShopItemBuyCount(good.ID);
        var isSoldOut = Purchases.Left(good, bought) < 1;
        cell.Require<Label>("limitTxt").Text = good.LimitText(bought);
        exchange.Get<Button>()!.Interactable = !isSoldOut;
        // A good that is too dear looks faded but can still be pressed, so that Buy can say why.
        // Only selling out disables the button.
        exchange.Get<Group>()!.Alpha = isSoldOut || Coins < good.Price ? 0.5f : 1;
        exchange.Get<Button>()!.Price = Payment.Goods;
        exchange.Get<Button>()!.OnClick = _ => Buy(good);
    }

    private void Buy(ShopData good)
    {
        if (dungeon is null)
            return;
        // The first obstacle found is the one told: too few coins, then a locked dungeon, then the
        // wrong hour.
        if (Coins < good.Price)
            UGUITools.ShowGeneralAlter(GetLanguageString(TooPoorText), GetLanguageString(TooPoorTitle));
        else if (!DataTools.CheckDungeonUnlocked(dungeon))
            UGUITools.Tell(ClosedText);
        else if (!DataTools.CheckDungeonOpenTime(dungeon))
            UGUITools.Tell(OpensAtText, dungeon.DungeonName, DataTools.GetDungeonOpenTime());
        else
            ServerManager.BuyShopItem(good.ID, 1).successAction = _ => ShowPurchase();
    }

    private void ShowPurchase()
    {
        // Spending coins can make other goods too dear, so the whole list is drawn again and not
        // just the cell bought from.
        Refresh();
        OLUIPage.ShowPage<AwardAlertPage>();
    }
}
