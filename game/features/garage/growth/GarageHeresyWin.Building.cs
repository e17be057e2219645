/*
 * Feeds chosen pieces into the current storey of selectWidget, then closes a full storey with
 * break materials. SelectTunshiWidget edits widgetMatList, and RefreshTunshiExp turns that list
 * into the progress, the price and isExpMax, which in turn decides whether another piece may be
 * added. AskToFeed leads through the payment to WidgetModuleLevelUp; WidgetBreak is its
 * counterpart for a full storey. Both wait for the server, play their effects under an input lock,
 * and end in GoOn, which reads the changed piece and picks the next state.
 */
namespace Tideward.Features.Garage;

// What the builders use: other pieces for the windows of a storey, and materials to finish it.
public sealed partial class GarageHeresyWin
{
    private const int GrownText = 10013835;
    private const int NoBurst = -1;
    /// <summary>
    /// The wait between launching the effects and moving the house, so that the house changes only
    /// after the flight. WidgetInherit uses it too.
    /// </summary>
    private const float FlightSeconds = 0.55f;

    private static readonly Color Full = Color.FromHex(0xC77A00), Ink = Color.FromHex(0x1A2138);

    /// <summary>
    /// Holds up to AtOnce.Fed pieces of food while feeding, but at most one piece while inheriting,
    /// where Material reads it.
    /// </summary>
    private readonly List<ProtoWidget> widgetMatList = [];

    [Part] private Label tunshiNum = null!, tunshiExpText = null!, intensifyGoldText = null!, breakTitle = null!;
    [Part] private Label breakTip = null!;
    [Part("short")] private Label missing = null!;
    [Part("btn_widgetBreak/Text")] private Box breakWord = null!;
    [Part("Progress")] private Label storeyName = null!;
    [Part] private Meter tunshiProgress = null!, ghost = null!;
    [Part("looplist2")] private StoreyMaterial[] materials = [];

    /// <summary>Whether the chosen pieces already fill the storey.</summary>
    private bool isExpMax;

    /// <summary>
    /// Experience the storey still takes: the threshold of its last window minus what the piece
    /// has. A chosen piece must have windows here, since [^1] throws on an empty list.
    /// </summary>
    private int Left => selectWidget is { } piece ? piece.Windows()[^1].Exp - piece.ModuleExp : 0;

    /// <summary>What exceeds the storey is lost, and costs nothing.</summary>
    private int Cost => (int)(DataTools.GetSystemData<float>("HeresyIntensify")
        * Math.Min(Math.Max(0, Left), DataTools.GetHeresyExp(widgetMatList, selectWidget)));

    /// <summary>
    /// Whether what lies in the stores lights the next window of any piece, and the gold is there for that and for the
    /// strengthening before it.
    /// </summary>
    public static bool CanFillAWindow()
    {
        var pieces = DataTools.GetAllWidgetList();
        // Worn and locked pieces don't count as food.
        var food = pieces.FindAll(piece => piece.WidgetGroupId.Length == 0 && !piece.Locked);
        return pieces.Exists(piece => piece.CanBeBuiltOn() && !piece.IsBuilt() && !piece.IsFull() && CanFill(piece));

        bool CanFill(ProtoWidget piece)
        {
            // With thresholds 100 and 250 and a ModuleExp of 120, need is 130. It is null when no
            // threshold lies above ModuleExp; the comparison below is then false, and the piece is
            // passed over.
            var need = piece.Windows().Find(window => window.Exp > piece.ModuleExp)?.Exp - piece.ModuleExp;
            // A piece can't feed itself, and one feeding takes no more than AtOnce.Fed. The first
            // ones in list order are counted, not the richest.
            var fed = food.Where(other => other.Id != piece.Id).Take(AtOnce.Fed);
            var levels = Math.Max(0, LimitOf(piece) - piece.StrengthLevel);
            return DataTools.GetHeresyExp(fed, piece) >= need
                && HoldStrengthening.GoldFor(piece, levels) + DataTools.GetSystemData<float>("HeresyIntensify") * need
                    <= DataTools.GetGold();
        }
    }

    private void SelectTunshiWidget(ProtoWidget piece)
    {
        // Removing is tried before the limits are checked, so a second press takes a piece out
        // even when the storey or the list is full.
        if (!widgetMatList.Remove(piece))
        {
            // isExpMax dates from the last RefreshTunshiExp, which therefore has to run after
            // every change to the list.
            if (isExpMax || widgetMatList.Count >= AtOnce.Fed)
                return;
            widgetMatList.Add(piece);
        }

        RefreshTunshiExp();
        looplist.Refresh();
    }

    /// <summary>Shows how far the storey is, and how far it would be with the chosen pieces.</summary>
    private void RefreshTunshiExp()
    {
        tunshiNum.Text = $"{widgetMatList.Count}/{AtOnce.Fed}";
        btn_tunshi.Interactable = widgetMatList.Count > 0;
        var windows = selectWidget?.Windows() ?? [];
        storeyName.Text = selectWidget is null ? "" : $"{StoreyHouse.Numbers[selectWidget.StoreyIndex()]}樓進度";
        // This return also protects the code below, which indexes the last window and divides by
        // its threshold.
        if (selectWidget is not { } piece || windows.Count == 0)
        {
            tunshiExpText.Text = "";
            tunshiProgress.Value = ghost.Value = 0;
            house.Show(selectWidget);
            Array.ForEach(lines, line => line.Node.Active = false);
            return;
        }

        var need = windows[^1].Exp;
        var total = piece.ModuleExp + DataTools.GetHeresyExp(widgetMatList, piece);
        var isDone = piece.IsBuilt() || piece.IsFull();
        isExpMax = isDone || total >= need;
        tunshiExpText.Text = isExpMax ? "MAX" : $"{total}/{need}";
        tunshiExpText.Color = isExpMax ? Full : Ink;
        tunshiProgress.Value = isDone ? 1 : (float)piece.ModuleExp / need;
        ghost.Value = isDone ? 1 : Math.Min(1, (float)total / need);
        // Food beyond the storey isn't billed: with 100 experience left and food worth 130, Cost
        // is the rate times 100, cut to a whole number.
        intensifyGoldText.SetNumber(Cost, "N0");

        // Counts the windows that would be lit. With thresholds 100, 250 and 400, a ModuleExp of
        // 120 and food worth 150, total is 270 and next is 2, while the bar stands at 0.3 and the
        // ghost at 0.675.
        var next = windows.Count(window => window.Exp <= total);
        house.Show(piece, next);
        foreach (var (index, line) in lines.Index())
        {
            // Hides spare lines, and keeps windows[index] below in range.
            line.Node.Active = index < windows.Count;
            if (line.Node.Active)
                line.Show(windows[index], isDone || index < piece.ModuleLevel, index < next);
        }
    }

    private void AskToFeed()
    {
        if (widgetMatList.Exists(piece => piece.HasGrown()))
            UGUITools.ShowGeneralAlter(Say(GrownText), cancel: "", okEvent: _ => PayAndFeed());
        else
            PayAndFeed();
    }

    private void PayAndFeed() => CurrencyExchangeAlert.ShowCurrencyExchangeAlert(
        nameof(WidgetModuleLevelUp), new Dictionary<int, int> { [ItemIds.Gold] = Cost }, () => Run(WidgetModuleLevelUp()));

    private IEnumerator<Wait> WidgetModuleLevelUp()
    {
        var before = selectWidget!;
        // Emptied before the request, so that what ShowRefund finds afterwards comes from this
        // feeding.
        DataCenter.Data.protoView = [];
        var feeding = ServerManager.WidgetModuleLevelUp(before.Id, [.. widgetMatList.Select(piece => piece.Id)]);
        yield return feeding;
        if (!feeding.IsSuccess())
            yield break;

        using (OLUIRoot.LockInput())
        {
            // A chosen piece may have no cell in the list at the moment; OfType drops those nulls,
            // and no effect flies for them.
            foreach (var cell in widgetMatList.Select(looplist.GetCellByData).OfType<Node>())
            {
                AwardBulletEffect.Create(cell.Get<Box>()!, house.Site(before), mode: NoBurst);
                cell.Active = false;
            }

            yield return Wait.RealSeconds(FlightSeconds);
            // The new level is looked up by id, because selectWidget isn't read again until GoOn.
            yield return Wait.For(Run(house.Light(before, DataCenter.Data.Widgets[before.Id].ModuleLevel)));
        }

        GoOn();
        ShowRefund();
    }

    private void RefreshBreakMatList()
    {
        var piece = selectWidget!;
        // End() must not be null, so this may be called only for a piece that has one.
        var end = piece.End()!;
        var costs = Goods.In(end.BreakItem).ToList();
        breakTitle.Text = $"{StoreyHouse.Numbers[piece.StoreyIndex()]}樓蓋滿了";
        breakTip.Text = $"封頂以後，{end.Reward()}";
        foreach (var (index, material) in materials.Index())
        {
            material.Node.Active = index < costs.Count;
            if (material.Node.Active)
                material.Show(costs[index]);
        }

        // Holding exactly enough is no lack: of a cost of 5, a player with 3 sees it listed as
        // missing, and one with 5 doesn't. One lack is enough to disable the button.
        var lacks = costs.FindAll(cost => DataTools.GetItemNum(cost.Id) < cost.Count);
        btn_widgetBreak.Interactable = lacks.Count == 0;
        // The last inset grows from 4 to 20 exactly when the missing label has text.
        breakWord.Inset = new Vector4(10, 4, 10, lacks.Count == 0 ? 4 : 20);
        missing.Text = lacks.Count == 0
            ? ""
            : $"還少{string.Join("、", lacks.Select(lack => DatasManager.Get<ItemData>(lack.Id)?.Name))}";
    }

    private IEnumerator<Wait> WidgetBreak()
    {
        var before = selectWidget!;
        var breaking = ServerManager.WidgetBreakThrough(before.Id);
        yield return breaking;
        if (!breaking.IsSuccess())
            yield break;

        using (OLUIRoot.LockInput())
        {
            foreach (var material in materials.Where(material => material.Node.Active))
                AwardBulletEffect.Create(material.Node.Get<Box>()!, house.Site(before), mode: NoBurst);
            yield return Wait.RealSeconds(FlightSeconds);
            yield return Wait.For(Run(house.Drop(DataCenter.Data.Widgets[before.Id])));
        }

        GoOn();
    }

    /// <summary>Goes on to the next windows, to the end of the storey, or back to the list when the house is finished.</summary>
    private void GoOn()
    {
        // Has to come first, since IsBuilt and the refresh of the list must judge the piece as it
        // is after the request.
        ReadAgain();
        if (selectWidget!.IsBuilt())
        {
            ShowChoice();
            return;
        }

        SetLoopState(LoopState.Strengthen);
        RefreshWidgetList(defaultSelect: false);
    }
}
