/*
 * Lets the player choose between one pilot and as many as there are free places, shows the price
 * and sends the request. Board has to come first, since it sets the port and the free places on
 * which count, seats and costs rest. Each change of the count goes through Choose, which redraws
 * all that depends on it. Confirm takes the costs to the currency alert, and once the server
 * reports success, Depart plays the farewell and calls Departed. The panel doesn't hide itself:
 * its owner does that through Left and Departed.
 */
namespace Tideward.Features.Recruiting;

/// <summary>How many pilots the next ferry brings, and what that costs. Each taken seat lights a window.</summary>
public sealed class FerryPanel : BaseUI
{
    // Each is followed by the text for a player who has enough.
    private const int TicketsText = 10011731, GoldText = 10011733, GoldName = 10010400;
    private const float DepartSeconds = 0.9f, PopSeconds = 0.2f, PopSize = 1.25f;
    private const string Action = "RecruitGirl";
    private const int HornSound = 100300200;

    [Part] public Button queBtn = null!, quxiaoBtn = null!;
    [Part] private Button btn_leave = null!, addBtn = null!, reduceBtn = null!;
    [Part] private Label selectCountTxt = null!, full = null!, portName = null!;
    [Part] private Label xiaohaoTxt = null!, xiaohaoCoinTxt = null!, ownTickets = null!, ownCoins = null!;
    [Part] private FerrySeat[] girls = [];
    [Part(".")] private StateMachine motion = null!;

    private int free;

    public Action? Left { private get; set; }

    /// <summary>Runs when the ferry has left, and the new pilots are in the waiting room.</summary>
    public Action? Departed { private get; set; }

    public RecruitData Port { get; private set; } = null!;

    public int zhaomuCount { get; private set; }

    public void Board(RecruitData port, int freeQueues, int count)
    {
        (Port, free) = (port, freeQueues);
        portName.Text = port.RecruitName;
        motion.Play(ViewMotion.Show);
        full.Alpha = 0;
        Choose(count);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_leave.OnClick = quxiaoBtn.OnClick = _ => Left?.Invoke();
        reduceBtn.OnClick = _ => Choose(zhaomuCount - 1);
        addBtn.OnClick = _ => Add();
        queBtn.OnClick = _ => Confirm();
        foreach (var seat in girls)
            seat.button.OnClick = _ => Take(seat);
    }

    private void Take(FerrySeat seat)
    {
        // A dark window adds one pilot, however far along the row it is: with 2 taken, a press on
        // the fifth makes 3. A taken one does nothing.
        if (Array.IndexOf(girls, seat) >= zhaomuCount)
            Add();
    }

    private void Add()
    {
        if (zhaomuCount < free)
        {
            Choose(zhaomuCount + 1);
            return;
        }

        // A fade may still be running from the last press, and would go on dimming the notice that
        // is shown again here.
        Tweens.StopAll(full);
        full.Alpha = 1;
        full.FadeTo(0, 1).After(0.6f);
    }

    private void Choose(int count)
    {
        // Math.Clamp throws if its upper bound is below the lower one, so the bound stays at 1
        // even when nothing is free.
        zhaomuCount = Math.Clamp(count, 1, Math.Max(1, free));
        selectCountTxt.SetNumber(zhaomuCount);
        Tween.To(PopSize, 1, PopSeconds, size => selectCountTxt.Box.Swell = size).On(selectCountTxt);
        reduceBtn.Interactable = zhaomuCount > 1;
        // With 3 free places and a count of 2, seats 0 and 1 are taken, seat 2 is free and the
        // rest are closed.
        foreach (var (index, seat) in girls.Index())
            seat.Show(index < zhaomuCount ? SeatState.Taken : index < free ? SeatState.Free : SeatState.Closed);

        var costs = Costs().ToList();
        queBtn.Price = Payment.Of(costs);
        // Relies on the ticket being the first of the costs; gold is found by its id instead.
        var ticket = costs[0];
        Write(xiaohaoTxt, ownTickets, ticket, TicketsText, DataTools.GetItemName(ticket.Id));
        Write(xiaohaoCoinTxt, ownCoins, costs.Find(cost => cost.Id == ItemIds.Gold), GoldText,
            DataTools.GetLanguageString(GoldName));
    }

    private IEnumerable<Goods> Costs() => Prices.Recruiting(Port.RecruitNeed, zhaomuCount, DataCenter.Data.protoTechTree);

    private static void Write(Label price, Label owned, Goods cost, int text, string name)
    {
        var has = DataTools.GetItemNum(cost.Id);
        price.Text = DataTools.GetLanguageString(has < cost.Count ? text : text + 1, $"{cost.Count:N0}", name);
        owned.Text = DataTools.GetMoneyValue(has);
    }

    private void Confirm() => CurrencyExchangeAlert.ShowCurrencyExchangeAlert(
        Action, Costs().ToDictionary(cost => cost.Id, cost => cost.Count),
        () => ServerManager.RecruitGirl(Port.ID, zhaomuCount).successAction = _ => Run(Depart()));

    private IEnumerator<Wait> Depart()
    {
        using var inputLock = OLUIRoot.LockInput();
        // MapDragControl reads this when it is created, to lay the chart at the port last used.
        LocalUserStorage.recruitingPort = Port.ID;
        LocalUserStorage.Flush();
        Game.Play(HornSound);
        motion.Play("Depart");
        yield return Wait.Seconds(DepartSeconds);
        Departed?.Invoke();
    }
}
