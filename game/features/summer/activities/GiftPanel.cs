/*
 * Sells summer packs through the shop: BikiniSalePackData says how a pack looks, and the ShopData
 * found by GoodOf says what it costs. Refresh lists what is on sale, and PackCell draws each pack
 * and reports a tap to Ask. That either has the purchase confirmed and sends it to the server or,
 * with too few tokens, lets OfferMore lead to where they are found.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Summer;

/// <summary>Packs for the tokens of the summer, a few of each.</summary>
public sealed class GiftPanel : SummerTab
{
    private const int FirstTitleText = 10010888, OtherTitleText = 10010892;
    private const int AskOpeningText = 10011995, AskClosingText = 10012001, TooFewText = 10012002, AskQuestsText = 10058006;

    [Part] private LoopList gift_loop = null!;
    [Part] private Label giftTitleText = null!;

    public static IEnumerable<BikiniSalePackData> OnSale =>
        DatasManager.Gets<BikiniSalePackData>().Where(pack => DataTools.JudgeShopDataOpen(GoodOf(pack)));

    public static ShopData GoodOf(BikiniSalePackData pack) => DatasManager.Get<ShopData>(pack.ShopID)!;

    public static bool IsSoldOut(BikiniSalePackData pack) => Purchases.Left(GoodOf(pack), DataTools.GetShopItemBuyCount(pack.ShopID)) < 1;

    public static bool CanPayFor(ShopData good) => DataTools.GetItemNum(DataTools.GetMoneyId(good.MoneyType)) >= good.Price;

    protected override void OnCreate() =>
        gift_loop.DataChangeCallback = (cell, pack) => cell.Get<PackCell>()!.Show((BikiniSalePackData)pack, Ask);

    protected override void Refresh()
    {
        // The flag goes down before the menu button is refreshed, so that the refresh finds it
        // cleared.
        UICommonData.summerActivityGiftDot = false;
        Activities.RefreshMenuButtonDot();
        // The distance from Bikini1: 0 to 3 are added to FirstTitleText, so 2 gives 10010890.
        // Anything else gets OtherTitleText.
        var stop = (SummerActivityUI.GetCurrentActivityData()?.ActivityType ?? 0) - ActivityType.Bikini1;
        giftTitleText.Text = GetLanguageString(stop is >= 0 and < 4 ? FirstTitleText + stop : OtherTitleText);
        // False sorts before true and the sort is stable, so sold-out packs sink to the end and
        // the rest keep their order.
        gift_loop.data = OnSale.OrderBy(IsSoldOut).ToList();
    }

    private void Ask(BikiniSalePackData pack)
    {
        var good = GoodOf(pack);
        var money = DatasManager.Get<ItemData>(DataTools.GetMoneyId(good.MoneyType))!;
        if (!CanPayFor(good))
        {
            OfferMore(money);
            return;
        }

        UGUITools.Ask(
            $"{GetLanguageString(AskOpeningText)}{money.Name}×{good.Price}{GetLanguageString(AskClosingText)}",
            () => Run(Claim(() => ServerManager.BuyShopItem(good.ID, 1))));
    }

    /// <summary>Each stop drops its own bowls. What none drops comes from quests.</summary>
    private static void OfferMore(ItemData money)
    {
        // The first chapter whose goods include this money; -1 if there is none, which sends the
        // player to the quests.
        var stop = Array.FindIndex(
            DatasManager.Gets<BikiniChapterData>(), each => Goods.In(each.ItemBuff).Any(goods => goods.Id == money.ID));
        var words = money.Name + GetLanguageString(stop < 0 ? AskQuestsText : TooFewText);
        UGUITools.Ask(words, refusal: InterfaceSound.Error, yes: () =>
        {
            if (stop < 0)
            {
                OLUIPage.ShowPage<SummerQuestPage>();
                return;
            }

            // Stored before the page opens, as its callback goes straight to the battle.
            SummerActivityBattle.Remember(stop);
            OLUIPage.ShowPage<SummerActivityPage>((Action<SummerActivityUI>)(beach => beach.ShowBattle()));
        });
    }
}

/// <summary>A pack with up to three things in it.</summary>
public sealed class PackCell : Component
{
    [Part(".")] private Button item = null!;
    [Part] private EnableSwitch pictures = null!;
    [Part] private Label title = null!, description = null!, price = null!;
    [Part] private Image moneyIcon = null!;
    [Part] private Node keep = null!, contents = null!;

    public void Show(BikiniSalePackData pack, Action<BikiniSalePackData> buy)
    {
        var good = GiftPanel.GoodOf(pack);
        var row = DatasManager.Get<ItemData>(good.ItemID)!;
        // Turn counts from 1, the pictures from 0. With four pictures, Turn 0 gives 0 and Turn 6
        // gives 3. There must be at least one picture, or Clamp throws.
        pictures.SetActive(Math.Clamp(pack.Turn - 1, 0, pictures.SwitchTargets.Length - 1));
        (title.Text, description.Text, price.Text) = (row.Name, row.Description, $"×{good.Price}");
        moneyIcon.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(DataTools.GetMoneyId(good.MoneyType)) ?? "");
        var goods = Goods.In(pack.ItemShow).ToList();
        // Inactive cells are included so that one switched off by an earlier Show can come back.
        foreach (var (index, cell) in contents.GetAllBelow<BackPackCell>(includeInactive: true).Index())
        {
            cell.Node.Active = index < goods.Count;
            if (cell.Node.Active)
                cell.ShowDropItem(goods[index].Id, goods[index].Count);
        }

        keep.Active = GiftPanel.IsSoldOut(pack);
        item.Interactable = !keep.Active;
        item.Price = good.Payment;
        item.OnClick = _ => buy(pack);
    }
}
