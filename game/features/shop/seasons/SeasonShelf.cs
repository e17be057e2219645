using Tideward.Features.Items;

namespace Tideward.Features.Shop;

/// <summary>The goods of a season's stall, and what its keeper says about them.</summary>
public sealed class SeasonShelf : Component
{
    [Part] private Label clerkLine = null!;
    [Part] private Node shopItemGameObject = null!, shopItemParent = null!;

    private Stall stall = null!;

    /// <summary>Sets the goods out, with a greeting.</summary>
    public void Show(Stall shown)
    {
        stall = shown;
        Refresh();
        Say(stall.WelcomeText);
    }

    /// <summary>Shows how many are left of each.</summary>
    public void Refresh()
    {
        var goods = ShopUI.GetShopDataList(stall.Shop);
        while (shopItemParent.Children.Count < goods.Count)
            UGUITools.CloneUIGameObject(shopItemGameObject, shopItemParent);
        foreach (var (index, cell) in shopItemParent.Children.Index())
        {
            cell.Active = index < goods.Count;
            if (cell.Active)
                cell.Get<SeasonGood>()!.Show(goods[index], Offer);
        }
    }

    private void Say(int text) => clerkLine.Text = DataTools.GetLanguageString(text);

    private void Offer(ShopData good, Action recount)
    {
        if (DataTools.GetMoneyValue(good.MoneyType) < good.Price)
        {
            Say(stall.TooFewText);
            return;
        }

        clerkLine.Text = good.Note;
        OLUIPage.ShowPage<ExChangeAlertPage>(new ExchangeData { changeId = good.ID, exchangeCallBack = recount + Thank });

        void Thank() => Say(stall.SoldText);
    }

    /// <param name="Shop">The number of its goods' shop.</param>
    /// <param name="WelcomeText">What the keeper says at first, after a sale, and when she has too little for a good.</param>
    public sealed record Stall(int Shop, int WelcomeText, int SoldText, int TooFewText);
}

/// <summary>One good of a season's stall.</summary>
public sealed class SeasonGood : Component
{
    [Part] private BackPackCell backPackCell = null!;
    [Part] private Label nameText = null!, countText = null!, pointCountText = null!;
    [Part] private Image money = null!;
    [Part] private Button exchangeButton = null!;

    private ShopData? shopData;

    /// <param name="offer">Gets the good, and what to do when it is sold.</param>
    public void Show(ShopData good, Action<ShopData, Action> offer)
    {
        if (shopData != good)
        {
            shopData = good;
            backPackCell.ShowDropItem(good.ItemID, good.Count);
            nameText.Text = DatasManager.Get<ItemData>(good.ItemID)?.Name ?? "";
            money.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(DataTools.GetMoneyId(good.MoneyType)) ?? "");
            pointCountText.Text = $"X{good.Price}";
            exchangeButton.OnClick = _ => offer(good, Recount);
        }

        Recount();
    }

    private void Recount()
    {
        var left = Purchases.Left(shopData!, DataTools.GetShopItemBuyCount(shopData!.ID));
        countText.Text = $"<color=#945148>{left}</color>/{shopData.BuyLimitNum}";
        exchangeButton.Interactable = left > 0;
    }
}
