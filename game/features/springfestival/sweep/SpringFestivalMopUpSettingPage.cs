/*
 * Lets the player choose a number of runs and begins the sweep on the server. RefreshData takes
 * the stage and its cost from the caller, and the add and sub buttons change CurrentMopupCount,
 * which redraws the needs. Confirm works out what is missing in energy and coupons: if that costs
 * nothing it calls Begin at once, otherwise it asks first, or offers the shop when the player's
 * crystals don't cover the price. Begin sends the request, and only its success runs the caller's
 * action and opens the timer page.
 */
using Tideward.Features.Shop;
using static Tideward.Data.DataTools;

namespace Tideward.Features.SpringFestival;

/// <summary>How often a stage is to be swept.</summary>
public sealed class SpringFestivalMopUpSettingPage : OLUIPage<SpringFestivalMopUpSettingUI>
{
    public SpringFestivalMopUpSettingPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/SpringFestival/SpringFestivalMopUpSettingUI";
        destoryOnDisable = true;
    }

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.confirmButton.Press();

    /// <param name="cost">The energy that one run takes.</param>
    /// <param name="confirmAction">Runs when the sweep has begun.</param>
    public sealed record InitializationData(int tier, int stageIndex, int cost, Action? confirmAction);
}

/// <summary>The number of runs, and what they take. What is missing can be bought, and is named first.</summary>
public sealed class SpringFestivalMopUpSettingUI : BaseUI
{
    private const int EnergyText = 10013565, CouponsText = 10013560, NeedEnergyText = 10013558, NeedCouponsText = 10013559;
    private const int PriceStart = 10013607, PriceEnd = 10013608, EnergyUnit = 10014069, And = 10011205, CouponUnit = 10013610;
    private const int TooPoorText = 10013611, AskText = 10014070;

    [Part] public Button confirmButton = null!;
    [Part] private Button closeButton = null!, bgButton = null!, addButton = null!, subButton = null!;
    [Part] private Label mopupCountText = null!, totalPowerText = null!, needPowerText = null!;
    [Part] private Label totalMutipleCouponText = null!, needMutipleCouponText = null!;
    [Part] private Toggle toggle = null!;

    private SpringFestivalMopUpSettingPage.InitializationData shown = null!;

    /// <summary>
    /// The setter holds the lower bound, so subButton at 1 stays at 1; it sets no upper one. It
    /// reads shown.cost, so shown must be set first. With a cost of 12, 3 runs show 36 energy and 3
    /// coupons.
    /// </summary>
    private int CurrentMopupCount
    {
        get;
        set
        {
            field = Math.Max(1, value);
            mopupCountText.SetNumber(field);
            needPowerText.Text = $"{GetLanguageString(NeedEnergyText)}{field * shown.cost}";
            needMutipleCouponText.Text = $"{GetLanguageString(NeedCouponsText)}{field}";
        }
    }

    public override void RefreshData(object? data)
    {
        shown = (SpringFestivalMopUpSettingPage.InitializationData)data!;
        // Paired with the removal in OnDisable. A ProtoTower message redraws only the energy held,
        // so the chosen count survives it.
        MessageCenter.AddListener(MsgType.ProtoTower, ShowEnergy);
        ShowEnergy();
        totalMutipleCouponText.Text =
            $"{GetLanguageString(CouponsText)}{DataTools.GetItemNum(FestivalTower.MutipleCouponItemIndex)}";
        CurrentMopupCount = 1;
    }

    protected override void OnCreate()
    {
        closeButton.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
        addButton.OnClick = _ => CurrentMopupCount++;
        subButton.OnClick = _ => CurrentMopupCount--;
        confirmButton.Price = Payment.Goods;
        confirmButton.OnClick = _ => Confirm();
    }

    protected override void OnDisable() => MessageCenter.RemoveListener(MsgType.ProtoTower, ShowEnergy);

    /// <summary>
    /// Lacking 20 energy and 2 coupons, the text names both with the joining word between them;
    /// lacking one kind, it leaves out the other and the joining word.
    /// </summary>
    private static string MessageOf(SweepShortfall lack, int end) => string.Concat(
        GetLanguageString(PriceStart), lack.Diamonds, GetLanguageString(PriceEnd),
        lack.Energy > 0 ? $"<color=accent>{lack.Energy}{GetLanguageString(EnergyUnit)}" : "",
        lack is { Energy: > 0, Coupons: > 0 } ? GetLanguageString(And) : "",
        lack.Coupons > 0 ? $"<color=accent>{lack.Coupons}{GetLanguageString(CouponUnit)}" : "",
        GetLanguageString(end));

    private void ShowEnergy() => totalPowerText.Text = $"{GetLanguageString(EnergyText)}{FestivalTower.EnergyNow}";

    private void Confirm()
    {
        // Worked out at the press, so it uses the count, toggle, energy and coupons as they are
        // then.
        var lack = SweepShortfall.Of(
            CurrentMopupCount, shown.cost, toggle.IsOn, FestivalTower.EnergyNow,
            DataTools.GetItemNum(FestivalTower.MutipleCouponItemIndex));
        if (lack.Diamonds > DataTools.GetCrystal())
        {
            // The page closes before the shop is offered. In the branch below it stays open,
            // because Begin still reads the count and the toggle when the player agrees.
            OLUIPage.ClosePage(page);
            UGUITools.Ask(MessageOf(lack, TooPoorText), () => ShopPage.OpenAt(ShopUI.SaltTab), refusal: InterfaceSound.Error);
        }
        else if (lack.Diamonds > 0)
        {
            UGUITools.Ask(MessageOf(lack, AskText), Begin);
        }
        else
        {
            Begin();
        }
    }

    private void Begin() =>
        ServerManager.SweepOutTowerStage(shown.tier, shown.stageIndex, CurrentMopupCount, toggle.IsOn).successAction = _ =>
        {
            shown.confirmAction?.Invoke();
            OLUIPage.ClosePage(page);
            OLUIPage.ShowPage<SpringFestivalMopUpTimerPage>();
        };
}
