/*
 * Sells the two tickets and hands out the daily snack of the one that runs. Each redraw takes one
 * path: RefreshWindow clicks the toggle, the toggle calls SwitchTypeUI, and that stores the chosen
 * product and calls RefreshCard. Whether a ticket runs, and whether a snack waits, is worked out
 * from the user's data at each reading, so the tab's light and the window follow the same rule.
 * Buying and receiving both lead back to a refresh of the surrounding page.
 */
namespace Tideward.Features.Tasks;

/// <summary>The tickets are sold at the ferry line's counter in the shop.</summary>
public sealed class TradeContractTab() : WelfareTab(RechargeActivePageName.TradeContract, nameof(MonthAwardUI))
{
    public override int Order => 3;

    public override bool IsOpen => DataTools.CheckButtonOpen(ButtonOpenType.Shop);

    public override bool IsLit => MonthAwardUI.IsServed;

    /// <summary>
    /// The request is offered only while the tab is lit, and is the same one that the window's own
    /// button sends.
    /// </summary>
    public override Func<HttpManager.Operation>? NextClaim => IsLit ? ServerManager.GetMonthCardReward : null;
}

/// <summary>
/// The player's seat by the window: the ticket for it, the days that are left, and the snack that is served each day.
/// </summary>
public sealed class MonthAwardUI : RAUI
{
    private const int RunningText = 10010848, AboardText = 10070409, GoAboardText = 10070410;
    private const int SnackText = 10070411, WindowText = 10070412, FreeSeatText = 10070413;
    private const int PlateSound = 100330000;

    /// <summary>The products, in the order of the tabs: the longer one first, as it is the better one.</summary>
    private static readonly int[] Tickets = [12, 11];

    private static readonly Color Bought = Color.FromHex(0x2E8799), Offered = Palette.Buoy;

    [Part] private ToggleGroupHandler btn_selectToggle = null!;
    [Part] private Button btn_buy = null!, btn_Receive = null!;
    [Part] private Label ticketName = null!, lbl_priceTxt = null!, length = null!, SurplusDayTxt = null!;
    [Part("btn_buy/Text")] private Label aboard = null!;
    [Part] private SpeechBubble bubble = null!;
    [Part] private Node SurplusHintTxt = null!, noHintTxt = null!, diaLog = null!, Effects = null!;
    [Part] private BackPackCell GetAward = null!;
    [Part] private BackPackCell[] everyGetAwardList = [], GetedAwardList = [];
    [Part] private Image coupon = null!, photo = null!;

    /// <summary>
    /// An index into Tickets, not a product ID: 0 means product 12 and 1 means product 11. It keeps
    /// the player's tab over a refresh while no ticket runs.
    /// </summary>
    private int pageType;
    /// <summary>
    /// Null until the toggle has been clicked once, so RefreshWindow has to run before the card is
    /// drawn or a ticket bought.
    /// </summary>
    private RechargeData rechargeData = null!;

    /// <summary>Whether today's snack is on the ledge.</summary>
    public static bool IsServed => HasTicket && !DataTools.JudgeTimeInToday(DataCenter.Data.User.LastGetMonthCardRewardTime);

    private static bool HasTicket => !Timestamps.IsPast(DataCenter.Data.User.MonthCardTimeout);

    private static RechargeData Running =>
        HarbourTicket.TicketUntil(DataCenter.Data.User.MonthCardTimeout, DataCenter.Data.protoCharges.Values);

    /// <summary>The ticket that runs lies on top.</summary>
    public override void RefreshWindow() =>
        btn_selectToggle.Click(HasTicket ? Array.IndexOf(Tickets, Running.ID) : pageType, mute: true);

    public override void StepOn()
    {
        // The snack goes before a purchase. The node's state dates from the last RefreshCard.
        if (diaLog.Active)
            btn_Receive.Press();
        else
            btn_buy.Press();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // The names are in the order of Tickets, so SwitchTypeUI can use the toggle's index on
        // that array directly.
        btn_selectToggle.RegisterButton(
            [.. Tickets.Select(id => DatasManager.Get<RechargeData>(id)!.RechargeNameDruvel)], autoSelect: -1);
        btn_selectToggle.action = SwitchTypeUI;
        btn_buy.OnClick = _ => Buy();
        btn_Receive.OnClick = _ => Run(Receive());
    }

    private static void Serve(BackPackCell[] places, RechargeData ticket)
    {
        // Zip stops at the shorter side, so the numbers of cells and goods need not match.
        foreach (var (cell, goods) in places.Zip(HarbourTicket.SnackOf(ticket)))
            cell.ShowDropItem(goods.Id, goods.Count);
    }

    private void SwitchTypeUI(int index)
    {
        pageType = index;
        rechargeData = DatasManager.Get<RechargeData>(Tickets[index])!;
        RefreshCard();
    }

    private void RefreshCard()
    {
        // True only if the ticket on the chosen tab is the one that runs. While product 11 runs,
        // the tab of product 12 has HasTicket true but this false.
        var isRunning = HasTicket && rechargeData == Running;
        ticketName.Text = rechargeData.RechargeNameDruvel;
        length.SetNumber(rechargeData.Days);
        lbl_priceTxt.Text = rechargeData.PriceTag;
        btn_buy.Price = rechargeData.Payment;
        GetAward.ShowDropItem(DataTools.GetMoneyId(MoneyType.TradeCoupon), rechargeData.TicketGet);
        coupon.Color = isRunning ? Bought : Offered;

        var bonus = DataTools.GetMonthCardActivity();
        // The cell's position picks the row: column 0 holds the type, column 1 the amount.
        // Inactive cells are counted too, so a hidden one does not shift the rest, and there must
        // be a row for each cell.
        foreach (var (row, cell) in Effects.GetAllBelow<ChapterBuffCell>(includeInactive: true).Index())
            cell.SetData(bonus, (UpTypes)(int)bonus.ActivityOpenContent[row, 0], bonus.ActivityOpenContent[row, 1]);

        // The first row of cells shows the snack of the ticket that is looked at, the second that
        // of the ticket that runs.
        Serve(everyGetAwardList, rechargeData);
        Serve(GetedAwardList, Running);

        SurplusHintTxt.Active = isRunning;
        noHintTxt.Active = !isRunning;
        SurplusDayTxt.SetNumber(DataTools.GetSurplusDays());
        // This follows HasTicket and not isRunning, because Buy refuses both products while either
        // one runs.
        btn_buy.Selected = HasTicket;
        diaLog.Active = IsServed;
        aboard.TextId = isRunning ? AboardText : GoAboardText;
        // IsServed implies HasTicket, so it must be asked first; otherwise the text about the
        // snack would never be chosen.
        bubble.Say(DataTools.GetLanguageString(IsServed ? SnackText : HasTicket ? WindowText : FreeSeatText));
        photo.Sprite = Game.Load<Sprite>(DataTools.GetGirlSkinDataByGrilId(DataCenter.Data.User.BgGirlId)?.Cartoon ?? "");
    }

    private void Buy()
    {
        // Only one ticket can run at a time. Without one, the order carries the refresh that shows
        // the new state.
        if (HasTicket)
            UGUITools.Tell(RunningText);
        else
            OLUIPage.ShowPage<RechargeLoadingPage>(new RechargeOrder(rechargeData, rechargeActiveUI.RefreshWindow));
    }

    private IEnumerator<Wait> Receive()
    {
        var request = ServerManager.GetMonthCardReward();
        yield return request;
        // After a failed request nothing is redrawn, and the snack can be asked for again.
        if (!request.IsSuccess())
            yield break;
        Game.Play(PlateSound);
        // The window is refreshed before the award page opens over it.
        rechargeActiveUI.RefreshWindow();
        OLUIPage.ShowPage<AwardAlertPage>();
    }
}
