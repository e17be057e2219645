/*
 * Offers the festival shop on a SeasonShelf and lets the player pay to renew its goods. OnCreate
 * writes the fixed texts and wires the refresh button; Show hands the shelf its shop and lines at
 * each opening. A renewal goes from the button through AskToPay to the server, and the shelf is
 * refreshed only once that has succeeded.
 */
using Tideward.Features.Shop;
using static Tideward.Data.DataTools;

namespace Tideward.Features.SpringFestival;

public sealed class SpringFestivalShopPage : SpringFestivalWindowPage<SpringFestivalShopUI>
{
    protected override OperationCode[] Needs => [OperationCode.GetShopList];
}

/// <summary>The window that takes couplets in exchange, open on the first day of the year as on any other.</summary>
public sealed class SpringFestivalShopUI : SpringFestivalChildWindow
{
    private const int RefreshStart = 10013569, RefreshEnd = 10013570, RefreshText = 12848, FullText = 10073909;
    private const int WelcomeLine = 10034011, SoldLine = 10034012, TooFewLine = 10034013;

    [Part] private Label refreshTipText = null!, crystalCostText = null!;
    [Part] private Button refreshButton = null!;
    [Part] private SeasonShelf shelf = null!;

    public override void Show()
    {
        base.Show();
        shelf.Show(new(FestivalTower.ShopID, WelcomeLine, SoldLine, TooFewLine));
    }

    protected override void OnCreate()
    {
        refreshTipText.Text = $"{GetLanguageString(RefreshStart)}{FestivalTower.RefreshTime}{GetLanguageString(RefreshEnd)}";
        crystalCostText.SetNumber(FestivalTower.ShopRefreshCost);
        // Checked anew each time the shelf invokes Counted: the button can be pressed only while
        // IsShopPicked accepts the bought counts.
        shelf.Counted = () => refreshButton.Interactable = FestivalTower.IsShopPicked(DataTools.GetShopItemBuyCount);
        refreshButton.Price = Payment.Salt;
        refreshButton.OnClick = _ => CurrencyExchangeAlert.AskToPay(
            FestivalTower.ShopRefreshCost,
            GetLanguageString(
                RefreshText, FestivalTower.ShopRefreshCost, string.Join('、', FestivalTower.RenewedGoods.Select(good => good.Name))),
            () => ServerManager.FreshTowerShop().successAction = _ => shelf.Refresh());
        // The button's node must carry a GreyButton, or this throws.
        refreshButton.Node.Get<GreyButton>()!.Explain = () => UGUITools.ShowFloatWords(GetLanguageString(FullText));
    }
}
