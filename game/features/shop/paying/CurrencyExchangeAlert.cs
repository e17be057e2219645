namespace Tideward.Features.Shop;

/// <summary>
/// Comes before every action that costs items, and offers to buy what the player is short of for diamonds. The operation that
/// follows tells the server to do so, by the same <see cref="Shortfall"/>.
/// </summary>
public sealed class CurrencyExchangeAlert : OLUIPage<CurrencyExchangePanel>
{
    private const int TooFewText = 10011616, SoldOutText = 10073761;
    private const int TooFewDiamondsText = 10010904;
    private const int GoText = 10010905;

    static CurrencyExchangeAlert() => UICommonData.Cleared += tipList.Clear;

    public CurrencyExchangeAlert()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = nameof(CurrencyExchangeAlert);
        destoryOnDisable = true;
    }

    /// <summary>
    /// The actions that no longer ask after a tap, each up to the price in diamonds that the player has agreed to. They ask again after
    /// the next login.
    /// </summary>
    public static Dictionary<string, int> tipList { get; } = [];

    /// <summary>
    /// Goes on at once when nothing is short, or when this action no longer asks and the diamonds suffice. Nothing happens when
    /// something is not for sale, but that the player is told.
    /// </summary>
    /// <param name="tipkey">Names the action, for the mark "do not ask again".</param>
    /// <param name="lackItemDic">How many of each item it costs, whether she has them or not.</param>
    /// <param name="completeAction">Sends the request.</param>
    /// <param name="failAction">Gets the diamonds' row when she leaves to buy some.</param>
    /// <returns>Whether the player is asked.</returns>
    public static bool ShowCurrencyExchangeAlert(
        string tipkey, IReadOnlyDictionary<int, int> lackItemDic, Action? completeAction, Action<ItemData>? failAction = null)
    {
        if (lackItemDic.Count == 0)
            throw new ArgumentException("lackItemDic 为空", nameof(lackItemDic));

        var shortfall = Shortfall.Of(Goods.In(lackItemDic));
        if (shortfall.NotForSale is { } lacking)
        {
            UGUITools.Tell(
                DataTools.GetLanguageString(IsSoldOut(lacking) ? SoldOutText : TooFewText, lacking.Name),
                refusal: InterfaceSound.Error);
        }
        else if (shortfall.Missing.Count > 0 && (IsGoingOn || CheckExchangeAlertEnable(tipkey, shortfall.Price)))
        {
            PressSound.Refuse(InterfaceSound.Error);
            ShowPage<CurrencyExchangeAlert>(new Exchange(tipkey, lackItemDic, completeAction, failAction));
            return true;
        }
        else if (ChecCrystal(shortfall.Diamonds, failAction))
        {
            completeAction?.Invoke();
        }

        return false;
    }

    /// <summary>Whether the player is still to be asked before the action costs her so many diamonds.</summary>
    public static bool CheckExchangeAlertEnable(string tipkey, int price = 0) =>
        !tipList.TryGetValue(tipkey, out var agreed) || price > agreed;

    /// <summary>
    /// Asks whether the player will pay so many diamonds. Who has fewer is offered the way to the shop instead, and not after her yes.
    /// </summary>
    /// <param name="hint">Heads either: why it costs something at all.</param>
    /// <param name="key">Of the question, for whoever takes it back.</param>
    public static void AskToPay(int price, string question, Action agreed, string ok = "", string hint = "", string? key = null)
    {
        if (ChecCrystal(price, hint: hint))
            UGUITools.ShowGeneralAlter(hint + question, ok: ok, cancel: "", key: key, okEvent: _ => agreed());
    }

    /// <summary>Offers the way to the shop when the player has fewer diamonds.</summary>
    /// <param name="hint">Heads the offer: why it costs something at all.</param>
    public static bool ChecCrystal(int needPrice, Action<ItemData>? failAction = null, string hint = "")
    {
        if (DataTools.GetCrystal() >= needPrice)
            return true;

        UGUITools.Ask(hint + DataTools.GetLanguageString(TooFewDiamondsText), ok: GoText, refusal: InterfaceSound.Error, yes: () =>
        {
            failAction?.Invoke(DatasManager.Get<ItemData>(ItemIds.Diamonds)!);
            ShopPage.OpenAt(ShopUI.SaltTab);
        });
        return false;
    }

    /// <summary>The shop would sell it, and has sold her all of this week's.</summary>
    private static bool IsSoldOut(ItemData item) =>
        Shortfall.PurchaseOf(new(item.ID, 1)) is ({ BuyLimitType: BuyLimitType.Weekly } good, _)
        && Purchases.Left(good, DataTools.GetShopItemBuyCount(good.ID)) == 0;

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.btn_ok.Press();

    /// <summary>What the alert is shown with.</summary>
    internal sealed record Exchange(
        string Action, IReadOnlyDictionary<int, int> Needs, Action? Complete, Action<ItemData>? Fail);
}
