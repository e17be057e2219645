/*
 * Runs the capsule machine: it shows what is left and what a draw costs, asks the server for a
 * draw, and plays it out. StartGacya checks stock and coins and starts Draw, which waits for the
 * server, turns the crank, drops a capsule and calls ShowPrizes; Skip cuts this short and goes to
 * ShowPrizes itself. The prize page gets EndDraw as its callback, and EndDraw puts crank, hatch
 * and buttons back and reads all numbers anew. Show ends in the same EndDraw, so opening the page
 * and finishing a draw lead to the same resting state.
 */
using Tideward.Features.Shop;
using static Tideward.Data.DataTools;

namespace Tideward.Features.Summer;

/// <summary>
/// The machine on the beach: its glass holds exactly what is left. A turn of the crank brings one capsule, or as many as the coins
/// pay for.
/// </summary>
public sealed class SummerActivityGacya : BaseUI
{
    private const int ShortText = 10011800, SeveralText = 10011801, ListText = 10011267, NoRecordText = 10011268;
    private const int AllEmptyText = 10011797, EmptyText = 10011798, TwoText = 10060027;

    private const int CrankSound = 309001700, DropSound = 100170000;
    private const float CrankSeconds = 0.8f, DropSeconds = 0.45f, GlanceSeconds = 0.35f;

    [Part] public Button btn_back = null!;
    [Part] private Button btn_one = null!, btn_ten = null!, btn_skip = null!, btn_info = null!;
    [Part] private Label btn_one_txt = null!, btn_mul_desc = null!, btn_mul_txt = null!;
    [Part] private Label gameCoinText = null!, gacyaNameTxt = null!, gacyaDescTxt = null!, gacyaNumTxt = null!, gacyaTotalTxt = null!;
    [Part] private Label pilotNameText = null!;
    [Part] private Node pilotParent = null!, draws = null!;
    [Part] private Image coinIcon = null!, lid = null!;
    [Part] private CapsuleHeap heap = null!;
    [Part] private Box crank = null!, hatch = null!;

    /// <summary>
    /// The routine of the last draw, null before the first one. IsDrawing asks it whether the step
    /// buttons should skip or draw.
    /// </summary>
    private Routine? drawing;

    /// <summary>The crank turns, and what comes has not been shown yet.</summary>
    public bool IsDrawing => drawing is { IsDone: false };

    /// <summary>
    /// Looked up again at each use and not kept, so Row, Price and the number left follow the data
    /// that is there now.
    /// </summary>
    private static ProtoGacya? Machine => DataCenter.Data.protoGacyaDic.GetValueOrDefault(BikiniGacyaType.Swimsuit2020);

    /// <summary>
    /// Needs a machine: Show turns back when there is none, before anything reads Row or Price.
    /// </summary>
    private static GacyaData Row => DatasManager.Get<GacyaData>(Machine!.GacyaId)!;

    /// <summary>
    /// OnceNeed holds the item's id first and the number for one turn second.
    /// </summary>
    private static Goods Price => new(Row.OnceNeed[0], Row.OnceNeed[1]);

    public void Show()
    {
        if (Machine is null)
        {
            // With these hidden, nothing is on offer that would read Row without a machine.
            // Closing the message closes the page too.
            draws.Active = btn_info.Node.Active = btn_skip.Node.Active = false;
            UGUITools.Tell(NoRecordText, () => OLUIPage.ClosePage(page));
            return;
        }

        pilotNameText.Text = SummerGuest.Show(Row.ShowGirl, pilotParent);
        EndDraw();
    }

    public void StepBack()
    {
        if (IsDrawing)
            btn_skip.Press();
        else
            btn_back.Press();
    }

    public void StepOn()
    {
        if (IsDrawing)
            btn_skip.Press();
        else
            (btn_ten.Node.Active ? btn_ten : btn_one).Press();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_back.OnClick = _ => OLUIPage.ClosePage(page);
        btn_one.OnClick = _ => StartGacya(isSingle: true);
        btn_ten.OnClick = _ => StartGacya(isSingle: false);
        btn_skip.OnClick = _ => Skip();
        btn_info.OnClick = _ => OLUIPage.ShowPage<DropListPage>(new DropListPage.DropList(
            GetLanguageString(ListText), [.. CapsuleStock.Of(Row).Select(prize => prize.Id).OrderBy(CapsuleHeap.QualityOf)]));
    }

    private void RefreshData()
    {
        var (coins, left) = (DataTools.GetItemNum(Price.Id), Machine!.LeftNum);
        gacyaNameTxt.Text = Row.GacyaName;
        gacyaDescTxt.Text = Row.GacyaDesc;
        gacyaNumTxt.Text = $"{left}";
        gacyaTotalTxt.Text = $"/ {DataTools.GetTotalGachaNum(Row)}";
        lid.Sprite = Game.Load<Sprite>(Row.ResourceName);
        coinIcon.Sprite = Game.Load<Sprite>(DatasManager.GetIcon(Price.Id) ?? "");
        gameCoinText.Text = $"× {coins}";
        heap.Show(Machine, Row);

        // The number of turns that the larger button offers; CountFor weighs the coins, the price
        // of one turn and what is left.
        var count = CapsuleStock.CountFor(coins, Price.Count, left);
        // The name of the Palette member itself becomes the value of the colour tag, so renaming
        // the member changes the text that the label gets.
        var colour = coins < Price.Count ? nameof(Palette.ShortOnDark) : "white";
        // For a single turn the first button is enough. StepOn looks at this flag to choose which
        // of the two it presses.
        btn_ten.Node.Active = count > 1;
        btn_one_txt.Text = $"<color={colour}>{Price.Count}</color>";
        btn_mul_txt.Text = $"<color={colour}>{Price.Count * count}</color>";
        btn_mul_desc.Text = GetLanguageString(
            SeveralText, count == 2 ? GetLanguageString(TwoText) : DataTools.GetChinaeseNummber(count));
    }

    private void StartGacya(bool isSingle)
    {
        // The row with the highest Number among the machines of this type. It only decides which
        // message an empty machine gives. Stock is checked before coins, so an empty machine says
        // so even to a player who cannot pay.
        var isLast = DatasManager.Gets<GacyaData>().Where(row => row.BikiniGacyaType == Row.BikiniGacyaType).MaxBy(row => row.Number);
        if (Machine!.LeftNum < 1)
            UGUITools.Tell(Row == isLast ? AllEmptyText : EmptyText);
        else if (!Price.IsHeld)
            UGUITools.Tell(DatasManager.Get<ItemData>(Price.Id)!.Name + GetLanguageString(ShortText), refusal: InterfaceSound.Error);
        else
            drawing = Run(Draw(isSingle));
    }

    private IEnumerator<Wait> Draw(bool isSingle)
    {
        var draw = ServerManager.GacyaRaffleAction(BikiniGacyaType.Swimsuit2020, isSingle);
        // Input is locked only while the answer is awaited; it must be free again afterwards, or
        // the skip button could not be pressed. If the draw fails, nothing on the page has been
        // changed yet.
        using (OLUIRoot.LockInput())
            yield return draw;
        if (!draw.IsSuccess())
            yield break;

        // From here until EndDraw there is neither a way back nor a second draw.
        draws.Active = btn_back.Node.Active = false;
        btn_skip.Node.Active = true;
        Game.Play(CrankSound);
        heap.Slide(CrankSeconds);
        yield return Wait.For(Animate(CrankSeconds, share => crank.Node.LocalAngles = new(0, 0, -28 - 360 * share), Ease.InOutQuad));

        // How many capsules leave the heap follows from the awards that came, not from the number
        // on the button. Unfold builds new entries and leaves protoView as it is for
        // GacyaAlertPage, which takes the awards later.
        var prizes = GacyaAlertPage.Unfold(DataCenter.Data.protoView);
        heap.TakeOut(prizes.Count);
        Game.Play(DropSound);
        hatch.Node.Active = true;
        // One capsule drops even for several prizes, in the colour of the best of them.
        hatch.Node.Require<Image>("capsule").Sprite =
            Game.Load<Sprite>($"capsule_{prizes.Select(prize => CapsuleHeap.QualityOf(prize.Id)).Max()}");
        var floor = hatch.At;
        yield return Wait.For(Animate(DropSeconds, share =>
        {
            // At share 0 the capsule is 24 to the left of its resting place and 70 above it,
            // turned by 300 degrees; at share 1 all three are 0.
            hatch.At = floor + new Vector2(-24 * (1 - share), 70 * (1 - share));
            hatch.Node.LocalAngles = new(0, 0, 300 * (1 - share));
        }, Ease.OutBounce));
        yield return Wait.RealSeconds(GlanceSeconds);
        ShowPrizes();
    }

    /// <summary>The machine stands still at once, and the capsules open.</summary>
    private void Skip()
    {
        // The routine has to stop first, or it would run on to its own ShowPrizes and open the
        // page a second time.
        drawing?.Stop();
        ShowPrizes();
    }

    private void ShowPrizes()
    {
        btn_skip.Node.Active = false;
        OLUIPage.ShowPage<GacyaAlertPage>((Action)EndDraw);
    }

    private void EndDraw()
    {
        // Animate ties its tweens to this object, and after a skip they may still be under way;
        // they would go on turning the crank after it was set back.
        Tweens.StopAll(this);
        crank.Node.LocalAngles = new(0, 0, 28);
        hatch.Node.Active = btn_skip.Node.Active = false;
        draws.Active = btn_back.Node.Active = true;
        RefreshData();
    }

    private IEnumerator<Wait> Animate(float seconds, Action<float> set, Ease ease)
    {
        var tween = Tween.To(0, 1, seconds, set).Eased(ease).On(this).InRealTime();
        yield return Wait.Until(() => tween.IsComplete);
    }
}
