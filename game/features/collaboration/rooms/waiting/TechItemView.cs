/*
 * Draws one chair and decides what a press on it does. SetProtoVestaOrder derives the state from
 * the order and the server time, and SetState applies what hangs on it: markers, colours, picture,
 * text and click handler. After that OnStep counts a running order down and turns it to finished
 * by itself, without a new order being set.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Features.Collaboration;

/// <summary>What can be done with a chair of the waiting room.</summary>
public enum TechItemViewState
{
    Locked,
    Idle,
    InProgress,
    Finished,
}

/// <summary>A chair with its order. The sign below it says how long that takes, or what else it waits for.</summary>
public sealed class TechItemView : Component
{
    private const int LevelText = 10014104, PlaceText = 10050730, ClaimText = 10011183;

    private static readonly Color Dark = Palette.PanelOnScene;
    private static readonly Color Bright = Color.White, Dim = Color.FromHex(0x8E97C4);

    [Part(".")] private Button itemViewBtn = null!;
    [Part] private Image picture = null!, sign = null!;
    [Part] private Label timeTx = null!;
    [Part] private Node plus = null!, padlock = null!, glow = null!;

    private ProtoVestaOrder? protoVestaOrder;
    private int pos;
    /// <summary>
    /// Reset to -1 with each order. A running order has 0 or more whole seconds left, so the first
    /// step redraws in any case.
    /// </summary>
    private long shownSecond;

    public TechItemViewState State { get; private set; }

    /// <summary>
    /// Needs an order, so it is read in states that have one.
    /// </summary>
    private TimeSpan TimeLeft => TechRoom.GetOrderRemainingTime(protoVestaOrder!, DataCenter.Data.UTCServerTime);

    public void SetProtoVestaOrder(ProtoVestaOrder? order, int place)
    {
        (protoVestaOrder, pos, shownSecond) = (order, place, -1);
        // The order of the tests matters: a missing or locked order must be caught before OrderID
        // is read, and an empty chair before its time is asked for.
        SetState(order is not { IsUnlock: true } ? TechItemViewState.Locked
            : order.OrderID == TechRoom.NoOrder ? TechItemViewState.Idle
            : TimeLeft > TimeSpan.Zero ? TechItemViewState.InProgress
            : TechItemViewState.Finished);
    }

    public void Press() => itemViewBtn.Press();

    protected override void OnStep()
    {
        if (State != TechItemViewState.InProgress)
            return;
        var left = TimeLeft;
        // With 0.4 seconds left the order still runs and shows second 0; it is finished once
        // nothing is left.
        if (left <= TimeSpan.Zero)
            SetState(TechItemViewState.Finished);
        else if ((long)left.TotalSeconds is var second && second != shownSecond)
            (shownSecond, timeTx.Text) = (second, GuestTexts.Clock(left));
    }

    private void SetState(TechItemViewState state)
    {
        State = state;
        plus.Active = state == TechItemViewState.Idle;
        padlock.Active = state == TechItemViewState.Locked;
        glow.Active = state == TechItemViewState.Finished;
        sign.Color = state == TechItemViewState.Finished ? Palette.Coral : Dark;
        timeTx.Color = state == TechItemViewState.Locked ? Dim : Bright;
        picture.Sprite = Game.Load<Sprite>(state switch
        {
            TechItemViewState.Locked => "guest_chair_locked",
            TechItemViewState.Idle => "guest_chair_free",
            TechItemViewState.InProgress => "guest_chair_busy",
            _ => "guest_chair_done",
        });
        timeTx.Text = state switch
        {
            TechItemViewState.Locked => GetLanguageString(LevelText, TechRoom.LevelOfChair(pos)),
            TechItemViewState.Idle => GetLanguageString(PlaceText),
            TechItemViewState.InProgress => GuestTexts.Clock(TimeLeft),
            _ => GetLanguageString(ClaimText),
        };
        // A view is used again for later orders, so each state replaces the handler. Null takes
        // the old one away from a locked chair.
        itemViewBtn.OnClick = state switch
        {
            TechItemViewState.Idle => _ => OLUIPage.ShowPage<DelegatedTaskListPopPage>(pos),
            TechItemViewState.InProgress => _ => OLUIPage.ShowPage<ScientificTaskSpeedUpPopPage>(pos),
            TechItemViewState.Finished => _ => Run(Collect()),
            _ => null,
        };
    }

    /// <summary>
    /// Take gets the request and a follow-up. The follow-up asks the server for the room again, and
    /// its answer sets all chairs anew.
    /// </summary>
    private IEnumerator<Wait> Collect() => GuestAwards.Take(
        () => ServerManager.CompleteTechOrder(pos), () => OLUIPage.GetUIPage<VestaTechTaskPage>()?.RestPage());
}
