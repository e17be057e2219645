/*
 * Sells packs of tea in a pop-up. RefreshData works out how many packs can be bought and hands
 * that limit to Offer in SummerTimesUI, which calls ShowTimes at each change of the number.
 * Confirm checks the limits again, buys, and starts over through RefreshData. Stock, tea and money
 * are read from the shared data at each use, so no copy here has to be kept up to date.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Summer;

/// <summary>More tea for the flask, for a price.</summary>
public sealed class SummerActivityPowerExchange : OLUIPage<SummerActivityPowerExchangeUI>
{
    public SummerActivityPowerExchange()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) =>
        uiPath = "Prefabs/UI/SummerActivity/SummerActivityPowerExchangePanel";

    protected override OperationCode[] Needs => [OperationCode.GetShopList];

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.btn_Confirm.Press();
}

/// <summary>How many packs, what they cost and how much tea they are.</summary>
public sealed class SummerActivityPowerExchangeUI : SummerTimesUI
{
    private const int FullText = 10050407, NoRoomText = 10058007, SoldOutText = 10050408, TooPoorText = 10014118, ShopText = 10010905;
    private const int LimitsText = 18859;

    private const int MostAtOnce = 50;

    private static readonly Color defaultColor = Palette.Text, alertColor = Palette.Short;

    [Part] private Label txt_ApNum = null!, txt_UseNum = null!, txt_HaveNum = null!, txt_Tips = null!;
    [Part] private Image moneyIcon = null!;

    public static ShopData Offered => DatasManager.Get<ShopData>(GetSystemId("Bikini2020EnergyShopId"))!;

    /// <summary>The shop sells no pack that would spill over.</summary>
    private static int Room => SummerLine.PacksThatFit(Offered, Tea);

    private static int Bought => DataTools.GetShopItemBuyCount(Offered.ID);

    private static int Tea => DataTools.GetSummerActivityTicketNum(DataTools.SummerActivityPowerID);

    private static int MostTea => DatasManager.Get<ItemData>(DataTools.SummerActivityPowerID)!.OverlyingLimit;

    private static int Money => DataTools.GetMoneyValue(Offered.MoneyType);

    public override void RefreshData(object? data)
    {
        moneyIcon.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(DataTools.GetMoneyId(Offered.MoneyType)) ?? "");
        txt_HaveNum.Text = DataTools.GetMoneyValue(Money);
        txt_HaveNum.Color = Money >= Offered.Price ? defaultColor : alertColor;
        txt_Tips.Text = GetLanguageString(LimitsText, Offered.BuyLimitNum, Bought, MostTea, Tea);

        // Whole packs count, so the division drops the remainder; a price of 0 is caught first, as
        // dividing by it would throw.
        var affordable = Offered.Price > 0 ? Money / Offered.Price : 0;
        // The tightest limit wins: 250 money at a price of 60 affords 4, and with 10 left to buy
        // and room for 3, the chooser stops at 3. Offer raises a limit of 0 to 1, which is why
        // Confirm has to check again.
        Offer(new[] { Purchases.Left(Offered, Bought), affordable, Room, MostAtOnce }.Min());
    }

    protected override void ShowTimes()
    {
        btn_Confirm.Price = Offered.Payment;
        txt_ApNum.Text = $"+{Times * Offered.Count}";
        txt_UseNum.Text = $"{Times * Offered.Price}";
    }

    protected override IEnumerator<Wait> Confirm()
    {
        // The first reason that applies is the one told, so a lack of room is named even when the
        // pack is also sold out or too dear.
        if (Room < 1)
        {
            // No room need not mean full: with 95 of 100 and packs of 10, no pack fits and
            // NoRoomText is told.
            UGUITools.Tell(Tea < MostTea ? NoRoomText : FullText, refusal: InterfaceSound.Locked);
        }
        else if (Purchases.Left(Offered, Bought) < 1)
        {
            UGUITools.Tell(SoldOutText, refusal: InterfaceSound.Locked);
        }
        else if (Money < Offered.Price)
        {
            UGUITools.Ask(TooPoorText, ok: ShopText, refusal: InterfaceSound.Error, yes: () =>
            {
                OLUIPage.ClosePage(page);
                ShopPage.OpenAt(ShopUI.SaltTab);
            });
        }
        else
        {
            var purchase = ServerManager.BuyShopItem(Offered.ID, Times);
            yield return purchase;
            if (!purchase.IsSuccess())
                yield break;
            // Works out the limits again after the purchase and sets the number back to 1.
            RefreshData(null);
            OLUIPage.ShowPage<AwardAlertPage>();
        }
    }
}
