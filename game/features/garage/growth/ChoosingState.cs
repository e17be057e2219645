/*
 * Runs the step in which a piece is selected, strengthened, refitted, or passed on to feeding or
 * inheriting. The choice lives in window.selectWidget: Choose sets it through window.Select, and
 * Refresh derives the buttons from it. Below its strength limit a piece gets btn_upgrade, and at
 * the limit btn_gaizao; Grow checks the limit again and offers to buy the missing levels together.
 * While btn_upgrade is busy, choosing, growing, opening the refits and stepping back do nothing,
 * so the piece stays the same until the hold has ended.
 */
namespace Tideward.Features.Garage;

/// <summary>
/// The list offers pieces to build on to. The one that is chosen is strengthened to its limit here, and then goes on to be fed or
/// to take over another one's storeys.
/// </summary>
public sealed class ChoosingState : LoopState
{
    private const int ChooseText = 10070101, NonePossibleText = 10070103;
    private const int StrengthenFirstText = 10013526, CostText = 10070121, StrengthenText = 10070114, HoldText = 10070113,
        NotYetText = 10011959, UndecidedText = 10021039;

    [Part] public HoldStrengthening btn_upgrade = null!;
    [Part] public Button btn_gaizao = null!, btn_startHeresyInherit = null!, btn_showAttribu = null!;

    [Part] private Node ways = null!, refindLock = null!;
    [Part] private Label costLevelGold = null!;
    [Part("btn_upgrade/Text")] private Label nextLevel = null!;
    [Part("costLevelGold")] private Box price = null!;
    [Part] private RefitPanel rightPanel5 = null!;
    [Part(".")] private FeedingState feeding = null!;
    [Part(".")] private InheritingState inheriting = null!;

    public override int TitleText => ChooseText;

    public override int NothingText => NonePossibleText;

    public override bool PrefersWorn => true;

    /// <summary>
    /// Refresh shows either this button or btn_upgrade, so there is no main button while a piece
    /// still needs strengthening.
    /// </summary>
    protected override Button? MainButton => btn_gaizao.Node.ActiveInTree ? btn_gaizao : null;

    private static int RefinedFromLevel => DataTools.GetSystemId("PropertyRefineUnlock");

    /// <summary>
    /// A piece without a main property has the limit 0 and so counts as fully strengthened at once.
    /// FeedingState uses the same limit to work out the gold for a piece.
    /// </summary>
    public static int LimitOf(ProtoWidget piece) => DataTools.GetWidgetMainProperty(piece)?.IntensifyMax ?? 0;

    public override void Begin() => ways.Active = true;

    public override void End() => ways.Active = btn_upgrade.Node.Active = btn_gaizao.Node.Active = false;

    public override bool Offers(ProtoWidget piece) => piece.CanBeBuiltOn();

    public override bool IsChosen(ProtoWidget piece) => piece.Id == window.selectWidget?.Id;

    public override void Choose(ProtoWidget piece)
    {
        if (!IsChosen(piece) && !btn_upgrade.IsBusy)
            window.Select(piece);
    }

    public override void Refresh()
    {
        var piece = window.selectWidget;
        // False without a piece, so the test of IsInherit below is reached only when there is one.
        var grows = piece is not null && piece.CanBeBuiltOn() && !piece.IsBuilt();
        btn_gaizao.Interactable = grows;
        btn_startHeresyInherit.Interactable = grows && !piece!.IsInherit;
        refindLock.Active = DataCenter.Data.User.Level < RefinedFromLevel;

        // Until a piece is strengthened to its limit, strengthening comes first.
        var isStrengthened = piece is null || piece.StrengthLevel >= LimitOf(piece);
        // Exactly one of the two buttons shows. With limit 20, a piece at level 15 gets
        // btn_upgrade and one at 20 btn_gaizao. Without a piece it is btn_gaizao, which was
        // disabled above.
        btn_upgrade.Node.Active = !isStrengthened;
        btn_gaizao.Node.Active = isStrengthened;
        btn_upgrade.Piece = piece;
        btn_showAttribu.Interactable = piece is not null;
        // Nothing is fed in this state, so the storey is drawn with an empty list of pieces.
        window.ShowStorey([]);
        if (!isStrengthened)
            ShowNextLevel(piece!);
    }

    public override void StepOn()
    {
        if (rightPanel5.Node.Active)
            rightPanel5.StepOn();
        else
            base.StepOn();
    }

    /// <summary>
    /// True means that the step was dealt with here, and false leaves it to the caller. A busy hold
    /// swallows the step, and an open refit panel closes only once it is settled; until then the
    /// player is told that a decision is due.
    /// </summary>
    public override bool StepBack()
    {
        if (btn_upgrade.IsBusy)
            return true;
        if (!rightPanel5.Node.Active)
            return false;
        if (rightPanel5.IsSettled)
            ShowRefits(false);
        else
            UGUITools.ShowFloatWords(DataTools.GetLanguageString(UndecidedText));
        return true;
    }

    protected override void OnCreate()
    {
        // Each step of a hold only foresees the stronger piece on the screen. The window reads the
        // real state when the hold has ended, and likewise after a refit.
        btn_upgrade.Stepped += ShowStep;
        btn_upgrade.Ended += window.ReadAgain;
        btn_gaizao.OnClick = _ => Grow(feeding);
        btn_startHeresyInherit.OnClick = _ => Grow(inheriting);
        btn_showAttribu.OnClick = _ => OpenRefits();
        rightPanel5.Changed += window.ReadAgain;
    }

    /// <summary>A piece can grow once it is strengthened to its limit.</summary>
    private void Grow(LoopState way)
    {
        if (btn_upgrade.IsBusy)
            return;
        // Refresh enables both growing buttons only for a selected piece, so this is not null.
        var piece = window.selectWidget!;
        var limit = LimitOf(piece);
        // btn_startHeresyInherit can be pressed below the limit, so the limit is tested here too.
        // At level 15 of 20 the question names the gold for 5 levels. Agreeing only strengthens
        // the piece; the player then chooses the way again.
        if (piece.StrengthLevel >= limit)
            window.LeaveChoice(way);
        else
            UGUITools.Ask(
                $"{DataTools.GetLanguageString(StrengthenFirstText)}{limit}</color>"
                    + DataTools.GetLanguageString(CostText, HoldStrengthening.GoldFor(piece, limit - piece.StrengthLevel)),
                () => PayAndStrengthen(piece, limit),
                ok: StrengthenText,
                refusal: InterfaceSound.Locked);
    }

    /// <summary>
    /// At level 7 of 20 this shows 8 and 20 with the gold for one level. A piece that cannot grow
    /// shows +7 and N/A instead.
    /// </summary>
    private void ShowNextLevel(ProtoWidget piece)
    {
        var canGrow = HoldStrengthening.CanGrow(piece);
        nextLevel.Text = canGrow
            ? DataTools.GetLanguageString(HoldText, piece.StrengthLevel + 1, LimitOf(piece))
            : $"+{piece.StrengthLevel}";
        window.ShowStrength(piece);
        costLevelGold.Text = canGrow ? $"{HoldStrengthening.GoldFor(piece, 1):N0}" : "N/A";
    }

    /// <summary>
    /// Draws from the piece handed in, which is ahead of the window's own until Ended makes it read
    /// again.
    /// </summary>
    private void ShowStep(ProtoWidget stronger, int gold)
    {
        AwardBulletEffect.Create(price, window.picture.Node.Get<Box>()!, mode: NoBurst);
        window.Foresee(stronger, gold);
        ShowNextLevel(stronger);
    }

    private void PayAndStrengthen(ProtoWidget piece, int limit)
    {
        var levels = limit - piece.StrengthLevel;
        // The price is worked out for all missing levels together and takes the tech tree into
        // account. The request itself is only a callback of the currency alert.
        var cost = Prices.Strengthening(piece, levels, DataCenter.Data.protoTechTree);
        CurrencyExchangeAlert.ShowCurrencyExchangeAlert(
            nameof(Strengthen), new Dictionary<int, int> { [cost.Id] = cost.Count }, () => Run(Strengthen(piece, levels)));
    }

    private IEnumerator<Wait> Strengthen(ProtoWidget piece, int levels)
    {
        var strengthening = ServerManager.WidgetIntensify(piece.Id, levels);
        yield return strengthening;
        if (strengthening.IsSuccess())
            window.ReadAgain();
    }

    private void OpenRefits()
    {
        if (btn_upgrade.IsBusy)
            return;
        // The lock is only a sign and does not disable the button, so a tap below the level has to
        // be answered here with the level that is needed.
        if (DataCenter.Data.User.Level < RefinedFromLevel)
        {
            UGUITools.Tell($"{DataTools.GetLanguageString(NotYetText)}{RefinedFromLevel}</color>");
            return;
        }

        ShowRefits(true);
        rightPanel5.Show(window.selectWidget!);
    }

    /// <summary>
    /// The refit panel takes the place of rightPanel1 and the ways, so the three are always
    /// switched together.
    /// </summary>
    private void ShowRefits(bool shown)
    {
        rightPanel5.Node.Active = shown;
        window.rightPanel1.Active = ways.Active = !shown;
    }
}
