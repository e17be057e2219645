namespace Tideward.Features.Garage;

/// <summary>
/// Strengthens a piece for as long as the button on its node is held, faster and faster, until it has had its share of the shells.
/// Held again, it goes on to the next fifth level. What the player sees meanwhile is a preview: one request at the end asks for all
/// levels, and only its answer changes the piece and the gold.
/// </summary>
public sealed class HoldStrengthening : Component
{
    private const float FirstWait = 0.5f, ShortestWait = 0.1f, Acceleration = 0.8f;

    /// <summary>Past its share, a hold ends at every fifth level, so that no purse is emptied by a long press.</summary>
    private const int LevelsToAHold = 5;

    private const int LimitText = 10011282, NoLevelText = 10011283;

    private static readonly FunnelStep FirstTime = new("92_Tutorial_Execute_Gear_Levelup", From: 89, To: 91);

    [Part(".")] private Button button = null!;

    private Routine? strengthening;

    /// <summary>The piece as it would be, and the gold that would be left.</summary>
    public event Action<ProtoWidget, int>? Stepped;

    /// <summary>Raised when the server has answered, whatever it said.</summary>
    public event Action? Ended;

    /// <summary>The piece that is being strengthened.</summary>
    public ProtoWidget? Piece { get; set; }

    public bool IsBusy => strengthening is { IsDone: false };

    /// <summary>The price of a number of levels.</summary>
    public static int GoldFor(ProtoWidget piece, int levels) =>
        Prices.Strengthening(piece, levels, DataCenter.Data.protoTechTree).Count;

    public static bool CanGrow(ProtoWidget piece) =>
        piece.StrengthLevel < (DataTools.GetWidgetMainProperty(piece)?.IntensifyMax ?? 0)
        && DataTools.GetWidgetIntensifData(piece, piece.StrengthLevel + 1)?.IntensifyLevel > piece.StrengthLevel;

    protected override void OnCreate()
    {
        button.Price = Payment.Goods;
        button.OnClickDown = _ =>
        {
            if (!IsBusy && Piece is { } piece && button is { Interactable: true } && button.LockFunction?.Invoke() != false)
                strengthening = Run(Strengthen(piece));
        };
    }

    private IEnumerator<Wait> Strengthen(ProtoWidget piece)
    {
        FirstTime.Report();
        var levels = 0;
        var end = EndOfHold(piece);
        for (var wait = FirstWait; button.IsDown && Affords(piece, levels); wait = MathF.Max(ShortestWait, wait * Acceleration))
        {
            levels++;
            var stronger = piece.Strengthened(piece.StrengthLevel + levels);
            var isEnough = stronger.StrengthLevel == end || !CanGrow(stronger);
            Stepped?.Invoke(stronger, DataTools.GetGold() - GoldFor(piece, levels));
            var held = 0f;
            yield return Wait.Until(() => !button.IsDown || (held += Clock.RealDelta) >= wait);
            if (isEnough)
                break;
        }

        if (levels == 0)
            yield break;
        yield return ServerManager.WidgetIntensify(piece.Id, levels);
        Ended?.Invoke();
    }

    private static int EndOfHold(ProtoWidget piece)
    {
        var shares = UnusedStrength.OfTeamOf(piece).Shares;
        return shares.IsOwed(piece)
            ? shares.With(piece).StrengthLevel
            : piece.StrengthLevel - piece.StrengthLevel % LevelsToAHold + LevelsToAHold;
    }

    /// <summary>Whether the player can pay for one more level. If not, she is told what is missing.</summary>
    private bool Affords(ProtoWidget piece, int levels)
    {
        var soFar = piece.Strengthened(piece.StrengthLevel + levels);
        if (!CanGrow(soFar))
        {
            var isAtLimit = soFar.StrengthLevel >= (DataTools.GetWidgetMainProperty(soFar)?.IntensifyMax ?? 0);
            UGUITools.Tell(isAtLimit ? LimitText : NoLevelText);
            return false;
        }

        var missing = GoldFor(piece, levels + 1) - DataTools.GetGold();
        if (missing <= 0)
            return true;

        // What the player could pay for is enough for one hold. More is offered when she asks for more.
        if (levels > 0)
            return false;
        ExChangeAlertPage.ShowGoldExchange(null, () => Ended?.Invoke(), missing);
        return false;
    }
}
