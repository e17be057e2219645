/*
 * Lets the player pick a quantity of one good and buy it. RefreshData loads the row and starts at
 * one piece; the buttons and a restored Place then go through Choose, which stores the count and
 * redraws all that depends on it. Buy runs as a coroutine that checks the cost, waits for the
 * server and moves on to the shop and the award page.
 */
namespace Tideward.Features.Shop;

/// <summary>
/// One good for stubs or diamonds, with what the player has beside what it costs. Its data is the row of the good.
/// </summary>
public sealed class BuyFragmentAlertPage : OLUIPage<BuyFragmentAlertUI>
{
    public BuyFragmentAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/ShopUI/BuyFragmentAlertUI";

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.btn_QueBuyItem.Press();
}

/// <summary>How many, and whether the player has what they cost.</summary>
public sealed class BuyFragmentAlertUI : BaseUI
{
    private const int HeldText = 10011773, TooFewText = 10010715;

    [Part] public Button btn_QueBuyItem = null!;
    [Part] private Button closeBtn = null!, bgButton = null!, addBtn = null!, reduceBtn = null!;
    [Part("Title")] private Label itemTitleName = null!;
    [Part] private Label BuyshuliangTxt = null!, HaveshuliangTxt = null!;
    [Part] private BackPackCell icon = null!;

    private ShopData good = null!;
    private int buyCount;

    /// <summary>How many she is about to buy.</summary>
    public override object? Place
    {
        get => buyCount;
        // A restored count is cut to what is left now: 8 with 3 left becomes 3. The inner Max
        // keeps the upper bound at 1 when nothing is left, since Math.Clamp throws if the maximum
        // is below the minimum. It reads the good, so RefreshData has to come first.
        set => Choose(Math.Clamp((int)value!, 1, Math.Max(1, Purchases.Left(good, Bought))));
    }

    private int Bought => DataTools.GetShopItemBuyCount(good.ID);

    /// <summary>
    /// Computed at each read from the present buyCount, for the whole quantity and not for one
    /// piece.
    /// </summary>
    private Goods Cost => Purchases.PriceOf(good, Bought, buyCount);

    public override void RefreshData(object? data)
    {
        good = DatasManager.Get<ShopData>((int)data!)!;
        itemTitleName.Text = DataTools.GetItemName(good.ItemID);
        icon.ShowDropItem(good.ItemID, good.Count);
        btn_QueBuyItem.Price = good.Payment;
        // Comes last because Choose reads the good and the title text set above.
        Choose(1);
    }

    protected override void OnCreate()
    {
        closeBtn.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
        addBtn.OnClick = _ => Choose(buyCount + 1);
        reduceBtn.OnClick = _ => Choose(buyCount - 1);
        btn_QueBuyItem.OnClick = _ => Run(Buy());
    }

    private void Choose(int count)
    {
        // Stored before Cost is read, as Cost depends on it. The count is not clamped here; the
        // two button states below keep taps between 1 and what is left.
        buyCount = count;
        var isEnough = Cost.IsHeld;
        BuyshuliangTxt.SetNumber(count);
        HaveshuliangTxt.Text = DataTools.GetLanguageString(
            HeldText, count, itemTitleName.Text, isEnough ? nameof(Palette.Accent) : nameof(Palette.Short), Cost.Count,
            DatasManager.Get<ItemData>(Cost.Id)?.Name);
        addBtn.Interactable = count < Purchases.Left(good, Bought);
        reduceBtn.Interactable = count > 1;
    }

    private IEnumerator<Wait> Buy()
    {
        if (!Cost.IsHeld)
        {
            UGUITools.Tell(TooFewText);
            yield break;
        }

        var purchase = ServerManager.BuyShopItem(good.ID, buyCount);
        yield return purchase;
        // After a failed purchase the window stays open with the chosen count.
        if (!purchase.IsSuccess())
            yield break;
        OLUIPage.ClosePage(page);
        OLUIPage.ShowPage<ShopPage>();
        OLUIPage.ShowPage<AwardAlertPage>();
    }
}
