/*
 * Sells goods for the tokens of one season. RefreshData takes the season's row, picks the Keeper
 * that belongs to it and shows the clerk, then Fill writes the player's tokens and lays out the
 * goods. Each good shown gets Thank as its callback, which changes the clerk's line and runs Fill
 * again. Both keeper and season must therefore be set before Fill runs.
 */
using Tideward.Features.Shop;

namespace Tideward.Features.Waterline;

/// <summary>The shop of a season, which takes the tokens that are left. Show it with that season's row.</summary>
public sealed class CriticalPointShopPage : OLUIPage<CriticalPointShopUI>
{
    public CriticalPointShopPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = nameof(CriticalPointShopUI);

    protected override OperationCode[] Needs => [OperationCode.GetShopList];

    public override void StepBack() => ClosePage(this);
}

public sealed class CriticalPointShopUI : BaseUI
{
    [Part] private Button backBtn = null!, outside = null!;
    [Part] private Image clerk = null!, moneyIcon = null!;
    [Part] private Label shopName = null!, clerkLine = null!, money = null!;
    [Part] private SuiPianShopItemCell[] goods = [];

    private Keeper keeper = null!;
    private int season;

    public override void RefreshData(object? data)
    {
        season = (int)data!;
        // Any row other than CriticalPoints.Moon gets the second keeper, so a further season needs
        // its own case here.
        keeper = season == CriticalPoints.Moon
            ? new(2011, "vivi_bust", Name: 10050786, Welcome: 10050787, Sold: 10050788)
            : new(2010, "angie_bust", Name: 10050783, Welcome: 10050784, Sold: 10050785);
        clerk.Sprite = Game.Load<Sprite>(keeper.Picture);
        shopName.TextId = keeper.Name;
        clerkLine.TextId = keeper.Welcome;
        moneyIcon.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(CriticalPoints.TokenOf(season)) ?? "");
        Fill();
    }

    protected override void OnCreate() => backBtn.OnClick = outside.OnClick = _ => OLUIPage.ClosePage(page);

    private void Fill()
    {
        money.SetNumber(DataTools.GetItemNum(CriticalPoints.TokenOf(season)));
        var shelf = ShopUI.GetShopDataList(keeper.Shop);
        // The slots are fixed: spare ones are hidden, and goods beyond the last slot are not
        // shown.
        foreach (var (place, good) in goods.Index())
        {
            good.Node.Active = place < shelf.Count;
            if (place < shelf.Count)
                good.Refresh(shelf[place], Thank);
        }
    }

    /// <summary>
    /// Fill runs again because a purchase changes both the tokens held and what the goods show.
    /// </summary>
    private void Thank()
    {
        clerkLine.TextId = keeper.Sold;
        Fill();
    }

    /// <param name="Shop">Its number on the goods.</param>
    /// <param name="Picture">Who stands behind the counter.</param>
    private sealed record Keeper(int Shop, string Picture, int Name, int Welcome, int Sold);
}
