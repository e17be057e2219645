using Tideward.Features.Items;

namespace Tideward.Features.Shop;

/// <summary>The goods of a season's stall, and what its keeper says about them.</summary>
public sealed class SeasonShelf : Component
{
    [Part] private Label clerkLine = null!, purse = null!;
    [Part("Clerk")] private Image clerk = null!;
    [Part] private Image purseIcon = null!;
    [Part] private Button purseTip = null!;
    [Part] private Node shopItemGameObject = null!, shopItemParent = null!;

    private Stall stall = null!;

    /// <summary>Told whenever the goods have been counted.</summary>
    public Action? Counted;

    /// <summary>Sets the goods out, with a greeting.</summary>
    public void Show(Stall shown)
    {
        stall = shown;
        if (stall.Keeper is { } keeper)
            clerk.Sprite = Game.Load<Sprite>(keeper);
        Refresh();
        Say(stall.WelcomeText);
    }

    /// <summary>Shows how many are left of each.</summary>
    public void Refresh()
    {
        var goods = ShopUI.GetShopDataList(stall.Shop);
        var money = DatasManager.Get<ShopListData>(stall.Shop)!.MoneyID;
        purseIcon.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(money) ?? "");
        purse.SetNumber(DataTools.GetItemNum(money), "N0");
        purseTip.OnClickDown = _ =>
        {
            if (DatasManager.TryGet1<ItemData>(money) is { } item)
                TopBarAlertUI.CreateFor(item, purseTip.Node.Get<Box>()!);
        };
        while (shopItemParent.Children.Count < goods.Count)
            UGUITools.CloneUIGameObject(shopItemGameObject, shopItemParent);
        foreach (var (index, cell) in shopItemParent.Children.Index())
        {
            cell.Active = index < goods.Count;
            if (!cell.Active)
                continue;
            cell.Name = $"Good{goods[index].ID}";
            cell.Get<SeasonGood>()!.Show(goods[index], Offer);
        }

        Counted?.Invoke();
    }

    private void Say(int text) => clerkLine.Text = DataTools.GetLanguageString(text);

    private void Offer(ShopData good)
    {
        if (DataTools.GetMoneyValue(good.MoneyType) < good.Price)
        {
            Say(stall.TooFewText);
            PressSound.Refuse(InterfaceSound.Error);
            return;
        }

        clerkLine.Text = good.Note;
        OLUIPage.ShowPage<ExChangeAlertPage>(new ExchangeData { changeId = good.ID, exchangeCallBack = Thank });

        void Thank()
        {
            Refresh();
            Say(stall.SoldText);
        }
    }

    /// <param name="Shop">The number of its goods' shop.</param>
    /// <param name="WelcomeText">
    /// What the keeper says at first, after a sale, and when the player has too little for a good.
    /// </param>
    /// <param name="Keeper">The keeper's picture, where the view does not name it.</param>
    public sealed record Stall(int Shop, int WelcomeText, int SoldText, int TooFewText, string? Keeper = null) : IPurpose;
}

/// <summary>One good of a season's stall.</summary>
public sealed class SeasonGood : Component
{
    [Part] private BackPackCell backPackCell = null!;
    [Part] private Label nameText = null!, countText = null!, pointCountText = null!;
    [Part] private Image money = null!;
    [Part] private Button exchangeButton = null!;

    public void Show(ShopData good, Action<ShopData> offer)
    {
        backPackCell.ShowDropItem(good.ItemID, good.Count);
        nameText.Text = good.Name;
        money.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(DataTools.GetMoneyId(good.MoneyType)) ?? "");
        pointCountText.Text = $"×{good.Price}";
        exchangeButton.OnClick = _ => offer(good);
        var bought = DataTools.GetShopItemBuyCount(good.ID);
        var left = Purchases.Left(good, bought);
        countText.Text = good.IsRenewed || (left > 0 && good.IsUseless)
            ? good.LimitText(bought)
            : $"<color=accent>{left}</color>/{good.BuyLimitNum}";
        exchangeButton.Interactable = left > 0;
    }
}
