/*
 * Uses up spare pieces to fill the current storey of the selected piece, then spends materials to
 * finish that storey. Begin chooses between the two by whether the piece is full, and
 * breakPanel.Active carries that choice for the main button and for Refresh. Choose maintains
 * widgetMatList, from which Refresh derives the progress, the count and the gold. Both requests
 * wait for the server, play their animation under locked input, and end in GoOn, which reads the
 * piece again and either re-enters this state or returns to the choice.
 */
using Tideward.Features.Building;

namespace Tideward.Features.Garage;

/// <summary>
/// The list offers pieces that light the windows of a storey, and are used up. When all are lit, materials finish the storey.
/// </summary>
public sealed class FeedingState : LoopState
{
    private const int FeedText = 10070102, NoneLeftText = 10070104, GrownText = 10013835;
    private const int PreciousText = 10070532, UsedUpText = 10070533;
    private const int StoreyFullText = 10070110, RewardText = 10070111, MissingText = 10070112;

    /// <summary>
    /// Holds at most AtOnce.Fed pieces, which CanSpare has allowed as a set. End empties it, so a
    /// new visit starts with nothing chosen.
    /// </summary>
    private readonly List<ProtoWidget> widgetMatList = [];

    [Part] private Button btn_tunshi = null!, btn_widgetBreak = null!;
    [Part] private Label tunshiNum = null!, intensifyGoldText = null!, breakTitle = null!, breakTip = null!;
    [Part] private Node breakPanel = null!;
    [Part("short")] private Label missing = null!;
    [Part("btn_widgetBreak/Text")] private Box breakWord = null!;
    [Part("looplist2")] private StoreyMaterial[] materials = [];

    /// <summary>Whether the chosen pieces already fill the storey.</summary>
    private bool isExpMax;

    public override int TitleText => FeedText;

    public override int NothingText => NoneLeftText;

    protected override Button MainButton => breakPanel.Active ? btn_widgetBreak : btn_tunshi;

    /// <summary>
    /// Needs a selected piece. It is looked up at each use, so after ReadAgain it gives what the
    /// window then holds.
    /// </summary>
    private ProtoWidget Grown => window.selectWidget!;

    /// <summary>What exceeds the storey is lost, and costs nothing.</summary>
    private int Cost => Grown.Windows() is [.., var last]
        ? GoldFor(Math.Min(Math.Max(0, last.Exp - Grown.ModuleExp), DataTools.GetHeresyExp(widgetMatList, Grown)))
        : 0;

    /// <summary>
    /// Whether what lies in the stores lights the next window of a piece, and the gold is there for that and for the strengthening
    /// before it.
    /// </summary>
    public static bool CanFill(ProtoWidget piece, List<ProtoWidget> pieces)
    {
        if (!piece.CanBeBuiltOn() || piece.IsBuilt() || piece.IsFull())
            return false;
        // The first window above the present experience counts, so the windows must come in
        // ascending order. With windows at 100, 250 and 400 and experience 120, the need is 130.
        // If no window is left it is null, and the comparison below is then false.
        var need = piece.Windows().Find(window => window.Exp > piece.ModuleExp)?.Exp - piece.ModuleExp;
        // Only as many pieces count as one feeding can take, in the order of the list handed in;
        // that order can therefore decide the answer.
        var fed = pieces.Where(other => other.Id != piece.Id && DataTools.IsSpare(other)).Take(AtOnce.Fed);
        // A piece must reach its strength limit before it can be fed, so the gold for those levels
        // is added to the gold for the window. At or above the limit this is 0.
        var levels = Math.Max(0, ChoosingState.LimitOf(piece) - piece.StrengthLevel);
        return DataTools.GetHeresyExp(fed, piece) >= need
            && HoldStrengthening.GoldFor(piece, levels) + GoldFor(need ?? 0) <= DataTools.GetGold();
    }

    public override void Begin()
    {
        btn_tunshi.Node.Active = tunshiNum.Node.Active = true;
        // Decided here and not in Refresh, so a storey that has just become full shows its
        // materials only once the state is entered again, as GoOn does.
        breakPanel.Active = Grown.IsFull();
        window.rightPanel1.Active = !breakPanel.Active;
    }

    public override void End()
    {
        widgetMatList.Clear();
        btn_tunshi.Node.Active = tunshiNum.Node.Active = breakPanel.Active = false;
        window.rightPanel1.Active = true;
    }

    public override bool Offers(ProtoWidget piece) => piece.Id != Grown.Id && DataTools.IsSpare(piece);

    public override bool IsChosen(ProtoWidget piece) => widgetMatList.Contains(piece);

    public override void Choose(ProtoWidget piece)
    {
        // Remove doubles as the test: a chosen piece is taken out, even when the storey or the
        // list is full. Only a piece that was not chosen has to pass the limits below.
        if (!widgetMatList.Remove(piece))
        {
            if (isExpMax || widgetMatList.Count >= AtOnce.Fed)
                return;
            // Offers judges each piece by itself. Here the whole set is tested with the new piece
            // in it, since together they could take the last one.
            if (!DataTools.CanSpare([.. widgetMatList, piece]))
            {
                UGUITools.ShowFloatWords(DataTools.LastPieceReason);
                return;
            }

            widgetMatList.Add(piece);
        }

        // Comes after the list has changed, so that isExpMax is up to date for the next tap, and
        // the cells are redrawn with the new marks.
        Refresh();
        window.looplist.Refresh();
    }

    public override void Mark(ProtoWidget piece, Node cell)
    {
        base.Mark(piece, cell);
        cell.Find("same")!.Active = piece.WidgetConfigId == Grown.WidgetConfigId;
        cell.Find("precious")!.Active = DismantlePanel.IsPrecious(piece);
    }

    public override void Refresh()
    {
        // ShowStorey both draws the gain and reports whether the storey is filled; Choose relies
        // on that to refuse further pieces.
        isExpMax = window.ShowStorey(widgetMatList);
        tunshiNum.Text = $"{widgetMatList.Count}/{AtOnce.Fed}";
        btn_tunshi.Interactable = widgetMatList.Count > 0;
        // If the last window lies at 1000 and the piece has 900, food worth 250 costs only the
        // gold for 100. Without windows the cost is 0.
        intensifyGoldText.SetNumber(Cost, "N0");
        if (breakPanel.Active && Grown.End() is { } end)
            RefreshBreakMatList(end);
    }

    protected override void OnCreate()
    {
        btn_tunshi.Price = btn_widgetBreak.Price = Payment.Goods;
        btn_tunshi.OnClick = _ => AskToFeed();
        btn_widgetBreak.OnClick = _ => Run(WidgetBreak());
    }

    /// <summary>
    /// The cast cuts off the fraction: a factor of 1.5 and 3 experience give 4 gold, not 4.5.
    /// </summary>
    private static int GoldFor(int experience) => (int)(DataTools.GetSystemData<float>("HeresyIntensify") * experience);

    private void AskToFeed()
    {
        // Without a warning there is nothing to ask, and the payment follows directly. Otherwise a
        // single piece that has grown is enough to change the second half of the question.
        if (DismantlePanel.WarningFor(widgetMatList) is not { Length: > 0 } marks)
        {
            PayAndFeed();
            return;
        }

        var lost = widgetMatList.Exists(piece => piece.HasGrown()) ? GrownText : UsedUpText;
        UGUITools.Ask(DataTools.GetLanguageString(PreciousText, marks) + DataTools.GetLanguageString(lost), PayAndFeed);
    }

    private void PayAndFeed() => CurrencyExchangeAlert.ShowCurrencyExchangeAlert(
        nameof(WidgetModuleLevelUp), new Dictionary<int, int> { [ItemIds.Gold] = Cost }, () => Run(WidgetModuleLevelUp()));

    private IEnumerator<Wait> WidgetModuleLevelUp()
    {
        // Keeps the piece from before the request. The lighting starts from it and runs to the
        // ModuleLevel that DataCenter holds for the same id after the answer.
        var before = Grown;
        var feeding = ServerManager.WidgetModuleLevelUp(before.Id, [.. widgetMatList.Select(piece => piece.Id)]);
        yield return feeding;
        if (!feeding.IsSuccess())
            yield break;

        using (OLUIRoot.LockInput())
        {
            // A chosen piece may have no cell in the list at the moment. OfType drops those, and
            // only visible cells send out an effect.
            foreach (var cell in widgetMatList.Select(window.looplist.GetCellByData).OfType<Node>())
            {
                AwardBulletEffect.Create(cell.Get<Box>()!, window.house.Site(before), mode: NoBurst);
                cell.Active = false;
            }

            // The effects need this time to reach the house; the windows light up only afterwards.
            // Input stays locked until both are over.
            yield return Wait.RealSeconds(FlightSeconds);
            yield return Wait.For(Run(window.house.Light(before, DataCenter.Data.Widgets[before.Id].ModuleLevel)));
        }

        GoOn();
        GarageHeresyWin.ShowRefund();
    }

    private void RefreshBreakMatList(HeresyBreakData end)
    {
        var costs = Goods.In(end.BreakItem).ToList();
        breakTitle.Text = DataTools.GetLanguageString(StoreyFullText, DataTools.GetChinaeseNummber(Grown.StoreyIndex() + 1));
        breakTip.Text = DataTools.GetLanguageString(RewardText, end.Reward());
        foreach (var (index, material) in materials.Index())
        {
            // With two costs, the first two slots show and the rest are hidden. WidgetBreak later
            // sends its effects from the visible slots only.
            material.Node.Active = index < costs.Count;
            if (material.Node.Active)
                material.Show(costs[index]);
        }

        // Judged by all costs, not by the slots: one material that is not held disables the button
        // and is named in the text below.
        var lacks = costs.FindAll(cost => !cost.IsHeld);
        btn_widgetBreak.Interactable = lacks.Count == 0;
        breakWord.Inset = new Vector4(10, 4, 10, lacks.Count == 0 ? 4 : 20);
        missing.Text = lacks.Count == 0
            ? ""
            : DataTools.GetLanguageString(MissingText, string.Join("、", lacks.Select(lack => lack.Name)));
    }

    private IEnumerator<Wait> WidgetBreak()
    {
        var before = Grown;
        var breaking = ServerManager.WidgetBreakThrough(before.Id);
        yield return breaking;
        if (!breaking.IsSuccess())
            yield break;

        using (OLUIRoot.LockInput())
        {
            foreach (var material in materials.Where(material => material.Node.Active))
                AwardBulletEffect.Create(material.Node.Get<Box>()!, window.house.Site(before), mode: NoBurst);
            yield return Wait.RealSeconds(FlightSeconds);
            // Drop receives the piece as DataCenter holds it after the break, whereas the effects
            // above still aim at the site of the old one.
            yield return Wait.For(Run(window.house.Drop(DataCenter.Data.Widgets[before.Id])));
        }

        GoOn();
    }

    /// <summary>Goes on to the next windows, to the end of the storey, or back to the list when the house is finished.</summary>
    private void GoOn()
    {
        // Has to come first, because Grown reads the window's piece and IsBuilt must judge its new
        // state. If the house is not finished, entering this state again lets Begin choose between
        // feeding and materials.
        window.ReadAgain();
        if (Grown.IsBuilt())
            window.ShowChoice();
        else
            window.Turn(this);
    }
}
