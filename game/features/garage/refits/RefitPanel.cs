/*
 * Lets the player choose an attribute of a piece, roll it, and take or decline the results. `Show`
 * stores the piece's id, and `Refresh` redraws the panel from the record found under it. The
 * buttons ask their questions first, then run a routine that calls the server; on success `Fly`
 * hands over the redraw and `Changed`. Automatic rolls belong to `autoHeresy`, which runs outside
 * this component, so `OnStep` watches for their end.
 */
namespace Tideward.Features.Garage;

/// <summary>
/// Rolls single attributes of a piece again. Results wait on the piece until one is accepted or all are declined, and the page
/// cannot be left before that.
/// </summary>
public sealed class RefitPanel : Component
{
    private const int Keep = -1;
    private const int FixedText = 10013542, CannotText = 10013543, KeepText = 10013541, HeldText = 10011962;
    private const int AllHintText = 10013525, AddedHintText = 10013524, ToComeText = 10013532;
    private const int TakeText = 10021029, ChooseText = 10021026, NothingText = 10021034;
    private const int PlaceText = 10013539, RollText = 10013544, GoOnText = 10013540;
    private const int GoOnWithoutEnd = 10070511, HaltText = 10070512, RollOnText = 10070531;
    private const int GiveUpText = 10073100;

    private static readonly Color Chosen = Color.FromHex(0xCFE6E4), Waiting = Color.FromHex(0xFFE08A);

    private readonly GarageAutoHeresy autoHeresy = new();

    [Part] public Button btn_addRefine = null!, btn_refineExpend1 = null!, btn_refineExpend2 = null!, btn_completeRefine = null!;

    [Part] private Button btn_question3 = null!, btn_auto = null!;
    [Part("btn_auto/Text")] private Label autoCaption = null!;
    [Part("btn_completeRefine/Text")] private Label completeCaption = null!;
    [Part("currentRefineAttributes")] private RefitLine[] current = [];
    [Part("randomRefineAttributes")] private RefitLine[] random = [];
    [Part("refineBottomObjs")] private Node bottoms = null!;
    [Part] private Node cost = null!;
    [Part] private Box currentRefineAttributes = null!, refineicon = null!, background = null!;
    [Part] private Label refineTimesText = null!, propertyRefineNum = null!, refineItemCost = null!, refineItemNum = null!;
    [Part] private Label hint = null!;
    [Part("Bottom0/Text")] private Label invitation = null!;

    private string id = "";

    /// <summary>The place of the chosen attribute on the piece; below 0 none is.</summary>
    private int refindAttributeIndex;

    private int chosenResult = Keep;

    /// <summary>The server has changed the piece or the stores.</summary>
    public event Action? Changed;

    /// <summary>Whether no results are waiting for an answer.</summary>
    public bool IsSettled => !Piece.RefineAttributes.Values.Any(results => results.Count > 0);

    private static Goods Roll => GoodsCost.Of("RefineExpend");

    private static Goods Place => GoodsCost.Of("PropertyRefineNum");

    /// <summary>
    /// Looked up on each read instead of being kept, so that a record replaced in the data is seen
    /// at the next redraw.
    /// </summary>
    private ProtoWidget Piece => DataCenter.Data.Widgets[id];

    private WidgetData Row => DatasManager.Get<WidgetData>(Piece.WidgetConfigId)!;

    private List<ProtoAttribute> Results => Piece.RefineAttributes.GetValueOrDefault(refindAttributeIndex) ?? [];

    /// <summary>
    /// One place more than `OpenPositionNum` is there from the start. A key in `RefineAttributes`
    /// takes a place even when its list is empty: with `OpenPositionNum` 1 there are two places,
    /// and two keys fill them.
    /// </summary>
    private bool HasFreePlace => Piece.RefineAttributes.Count < Piece.OpenPositionNum + 1;

    /// <summary>If results are waiting, their attribute is chosen from the start.</summary>
    public void Show(ProtoWidget piece)
    {
        // Must come first, because `Piece` finds the record by it.
        id = piece.Id;
        refindAttributeIndex = Piece.RefineAttributes.Where(results => results.Value.Count > 0).Select(results => results.Key)
            .DefaultIfEmpty(Keep).First();
        Refresh();
    }

    /// <summary>A key only points the button out: a result that is taken gives up the others, which were paid for.</summary>
    public void StepOn() => (Results.Count > 0 ? btn_completeRefine : btn_refineExpend1).Press();

    protected override void OnCreate()
    {
        foreach (var button in new[] { btn_addRefine, btn_refineExpend1, btn_refineExpend2, btn_completeRefine, btn_auto })
            button.Price = Payment.Goods;
        btn_question3.OnClick = _ => OLUIPage.ShowPage<RefineAttributeHelpAlertPage>();
        btn_addRefine.OnClick = _ => Ask(PlaceText, Place, () => Run(AddPlace()));
        // Up to two questions come before a roll: whether to give up a good result that waits,
        // then whether to pay.
        btn_refineExpend1.OnClick = btn_refineExpend2.OnClick = _ => GiveUpResults(() => AskOnce(
            RollText, UICommonData.refineAttributeTip, asks => UICommonData.refineAttributeTip = asks, () => Run(RollAnew())));
        btn_completeRefine.OnClick = _ =>
        {
            // Keeping the old attribute declines all results, so a good one among them is asked
            // about; taking a result goes straight to the server.
            if (chosenResult == Keep)
                GiveUpResults(() => Run(Settle()));
            else
                Run(Settle());
        };
        btn_auto.OnSwitch = _ => SwitchAutomatic();
    }

    /// <summary>She may be back from the shop.</summary>
    protected override void OnEnable() => ShowCosts();

    protected override void OnStep()
    {
        // The caption remembers that a run was on display: `Refresh` puts up `HaltText` while one
        // is going. Once it has ended, the caption still says so for one step, which leads to the
        // single redraw below; that redraw changes the caption and closes this way again.
        if (autoHeresy.IsRunning || autoCaption.TextId != HaltText)
            return;
        // Has to precede the choice of the found result, because `ShowResults` sets the choice
        // back to `Keep`.
        Refresh();
        if (autoHeresy.Found is { } found && (found.Piece, found.Attribute) == (id, refindAttributeIndex))
            ChoiceRefindAttributeIndex(found.Result);
    }

    private static string Say(int text) => DataTools.GetLanguageString(text);

    private static string HeldOf(Goods goods) => $"{Say(HeldText)}{goods.Held})";

    /// <summary>Primary attributes stay as they came, and are not offered.</summary>
    private static bool IsOffered(ProtoAttribute attribute, out VicePropertyValueData row)
    {
        // The row may be null despite the `!`; the pattern below then fails, so callers may use
        // `row` only after a true answer.
        row = DataTools.GetVicePropetyValueByName(attribute.AttributeName)!;
        return row is { VicePropertyType: VicePropertyType.Secondary or VicePropertyType.NewSecondary };
    }

    private static void Ask(int opening, Goods cost, Action go, Action<bool>? remind = null)
    {
        // Without enough goods no question appears and `go` is not called.
        if (cost.IsHeldOrTell())
            UGUITools.ShowGeneralAlter(
                $"{Say(opening)}{cost.Name}</color>×{cost.Count}{Say(GoOnText)}", cancel: "", remindAction: remind, okEvent: _ => go());
    }

    /// <summary>
    /// On a piece of the fixed type only attributes marked `IsNew` can be rolled.
    /// </summary>
    private bool IsFixed(ProtoAttribute attribute) => Row.PropertyType == PropertyType.Fixed && !attribute.IsNew;

    private void Refresh()
    {
        ShowCurrent();
        ShowResults();
        var piece = Piece;
        refineTimesText.Text = $"{piece.RefineAttributes.Count}/{piece.OpenPositionNum + 1}";
        ShowCosts();
        invitation.TextId = piece.DeputyAttributes.Exists(each => IsOffered(each, out _)) ? ChooseText : NothingText;
        hint.TextId = Row.PropertyType == PropertyType.Fixed ? AddedHintText : AllHintText;

        var (isChosen, waits, runs) = (refindAttributeIndex >= 0, Results.Count > 0, autoHeresy.IsRunning);
        // Waiting results come before a mere choice: they show child 2, a chosen attribute without
        // results child 1, and no choice child 0.
        foreach (var (index, bottom) in bottoms.Children.Index())
            bottom.Active = index == (waits ? 2 : isChosen ? 1 : 0);
        cost.Active = isChosen;
        btn_refineExpend1.Node.Active = !waits;
        btn_refineExpend2.Node.Active = btn_completeRefine.Node.Active = waits;
        btn_refineExpend1.Interactable = isChosen && !runs;
        btn_refineExpend2.Interactable = btn_completeRefine.Interactable = !runs;
        btn_auto.Node.Active = isChosen;
        autoCaption.TextId = runs ? HaltText : GoOnWithoutEnd;
    }

    /// <summary>
    /// Reads costs and stores but not `Piece`, so `OnEnable` can call it even while `id` is still
    /// empty.
    /// </summary>
    private void ShowCosts()
    {
        propertyRefineNum.Text = $"{Place.Name}×{Place.Count} {HeldOf(Place)}";
        refineItemCost.Text = $"{Roll.Name}×{Roll.Count}";
        refineItemNum.Text = HeldOf(Roll);
    }

    private void ShowCurrent()
    {
        var (piece, shown, open) = (Piece, 0, 0);
        foreach (var (index, attribute) in piece.DeputyAttributes.Index())
        {
            if (!IsOffered(attribute, out var row) || shown == current.Length)
                continue;
            var line = current[shown++];
            var words = DataTools.VicePropertyDesc2(attribute, row, Row, checkMax: false, showRandomRange: false);
            var holdsPlace = piece.RefineAttributes.ContainsKey(index);
            var isFixed = IsFixed(attribute);
            // An attribute that already holds a place can be rolled again even when no place is
            // free for another.
            var isOpen = holdsPlace || HasFreePlace;
            open += isFixed ? 0 : 1;
            line.Show(
                isFixed ? Say(FixedText) + words : words, row.VicePropertyType == VicePropertyType.NewSecondary,
                isFixed || !isOpen, holdsPlace);
            // A fixed attribute stays clickable so that a tap can tell why it cannot be rolled.
            line.button.Interactable = isFixed || isOpen;
            line.button.OnClick = _ => SelectRefindAttribute(index, isFixed);
            // Comes after `Show`, which switches the mark's background off.
            if (index == refindAttributeIndex)
                line.Choose(Results.Count > 0 ? Waiting : Chosen);
        }

        // The lines left over announce attributes still to come. With five lines, three shown and
        // one to come, the fourth announces it and the fifth is hidden; the hiding must follow
        // `Show`, which activates the node.
        var toCome = piece.AttributesToCome();
        foreach (var (index, line) in current.Skip(shown).Index())
        {
            line.Show(Say(ToComeText), isDull: true);
            line.button.Interactable = false;
            line.Node.Active = index < toCome;
        }

        // A place can be added only while there are fewer places than attributes to roll: with
        // three of them, `OpenPositionNum` 1 makes 2 < 3 and allows it, 2 makes 3 < 3 and does
        // not.
        btn_addRefine.Interactable = piece.OpenPositionNum + 1 < open;
    }

    private void ShowResults()
    {
        random[0].Show(Say(KeepText));
        random[0].button.OnClick = _ => ChoiceRefindAttributeIndex(Keep);
        foreach (var (index, line) in random.Skip(1).Index())
        {
            line.Node.Active = index < Results.Count;
            if (!line.Node.Active || !IsOffered(Results[index], out var row))
                continue;
            line.Show(
                DataTools.VicePropertyDesc2(Results[index], row, Row, checkMax: true, showRandomRange: true),
                row.VicePropertyType == VicePropertyType.NewSecondary);
            line.button.OnClick = _ => ChoiceRefindAttributeIndex(index);
        }

        // Every redraw thus drops the player's choice of a result and marks the first line.
        ChoiceRefindAttributeIndex(Keep);
    }

    /// <summary>While results are waiting, no other attribute can be chosen.</summary>
    private void SelectRefindAttribute(int index, bool isFixed)
    {
        if (isFixed)
        {
            UGUITools.Tell(CannotText);
        }
        else if (IsSettled && !autoHeresy.IsRunning)
        {
            // Reached only with no results waiting and no automatic run, since both belong to the
            // attribute chosen before.
            refindAttributeIndex = index;
            Refresh();
        }
    }

    private void ChoiceRefindAttributeIndex(int result)
    {
        chosenResult = result;
        completeCaption.TextId = result == Keep ? KeepText : TakeText;
        foreach (var line in random)
            line.Release();
        random[result + 1].Choose(Chosen);
    }

    /// <summary>Asks before a roll, until the player has had enough of that question.</summary>
    private static void AskOnce(int opening, bool asks, Action<bool> goOnAsking, Action go)
    {
        // The mark is stored reversed: a ticked reminder box saves false, and the next call takes
        // the second branch, which still checks the goods.
        if (asks)
            Ask(opening, Roll, go, isMarked => goOnAsking(!isMarked));
        else if (Roll.IsHeldOrTell())
            go();
    }

    /// <summary>The results that wait are lost with whatever comes next, so nobody gives a good one up without having read it.</summary>
    private void GiveUpResults(Action go)
    {
        // Compares with the attribute at the chosen index, so one must be chosen; `Refresh` hides
        // or greys the buttons that lead here while none is.
        if (GarageAutoHeresy.GoodResult(Piece, refindAttributeIndex) is null)
            go();
        else
            UGUITools.Ask(GiveUpText, go);
    }

    private IEnumerator<Wait> AddPlace()
    {
        var adding = ServerManager.AddWidgetRefinePosition(id);
        yield return adding;
        if (adding.IsSuccess())
            Fly(btn_addRefine.Node.Get<Box>()!, currentRefineAttributes);
    }

    private IEnumerator<Wait> RollAnew()
    {
        var rolling = ServerManager.WidgetRefine(id, refindAttributeIndex);
        yield return rolling;
        if (rolling.IsSuccess())
            Fly(refineicon, background);
    }

    private IEnumerator<Wait> Settle()
    {
        var settling = ServerManager.CompleteWidgetRefine(id, refindAttributeIndex, chosenResult);
        // Fixed before the wait, because a redraw in the meantime would set `chosenResult` back
        // and the flight would start from another line.
        var from = random[chosenResult + 1].Node.Get<Box>()!;
        yield return settling;
        if (settling.IsSuccess())
            Fly(from, currentRefineAttributes);
    }

    private void Fly(Box from, Box to) => AwardBulletEffect.Create(from, to, lockInput: true, action: () =>
    {
        Refresh();
        Changed?.Invoke();
    });

    private void SwitchAutomatic()
    {
        // Stopping takes effect only after the roll under way, so the caption is left for `OnStep`
        // to change.
        if (autoHeresy.IsRunning)
            autoHeresy.Stop();
        else
            GiveUpResults(() => AskOnce(
                RollOnText, UICommonData.refineOnAndOnTip, asks => UICommonData.refineOnAndOnTip = asks, RollOnAndOn));
    }

    private void RollOnAndOn()
    {
        autoHeresy.Start(id, refindAttributeIndex, () =>
        {
            // The run goes on when the panel is closed or destroyed, and then there is nothing
            // here to redraw.
            if (IsGone || !Node.ActiveInTree)
                return;
            Refresh();
            Changed?.Invoke();
        });
        // Shows the run at once instead of after its first roll, and puts up the caption that
        // `OnStep` waits for.
        Refresh();
    }
}
