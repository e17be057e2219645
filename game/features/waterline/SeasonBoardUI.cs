/*
 * Runs a season's prize board, where tokens buy draws and the board can be replaced. OnCreate sets
 * the cells round the water, and RefreshData fills them from the data in DataCenter. Draw and
 * Reset each send a request, wait for it, animate the result and then show the new state, with
 * input locked and IsBusy set meanwhile. ShowControls sets buttons, prices and texts and works out
 * tenCostTime, so it has to run whenever tokens, board or free boards change. Subclasses add their
 * help text and extend ShowLuck.
 */
using Tideward.Features.Lottery;
using static Tideward.Data.DataTools;

namespace Tideward.Features.Waterline;

/// <summary>
/// Twelve prizes round some water, which grows with the player's luck. When it fills the dashed rim, the next board is the best.
/// </summary>
/// <param name="season">Its row in the registry.</param>
public abstract class SeasonBoardUI(int season) : BaseUI
{
    private const int BoardText = 10050780, DrawsText = 10050781, FreeText = 10014054;
    private const int EmptyText = 10013521, OkText = 10010047;
    private const int AskFreeText = 10013514, AskText = 10013515;
    private const int TooPoorText = 10013517, TooPoorEnd = 10013518;
    private const int HelpTitle = 10013520;
    private const int DropSound = 100210000, FillSound = 100350000;

    /// <summary>There is a free board, or no longer.</summary>
    private const string FreeBoardMessage = "CriticalPoint_RreshFreeTime";

    private const int Slots = 12;
    private const float SlotsWide = 424, SlotsHigh = 187, GreatSlot = 1.3f;
    private const float FallSeconds = 0.16f, RunSeconds = 0.24f, luckDrawTimerDelay = 0.1f, showAlertTime = 0.2f;
    private const float GrowSeconds = 0.5f, FallHeight = 220;

    /// <summary>The share of the rim that the water fills without any luck, by the grade of the board.</summary>
    private static readonly float[] LeastWater = [0.7f, 0.6f, 0.5f];

    [Part] public Button backBtn = null!;
    [Part] private Button changeOne = null!, changeTen = null!, resetBtn = null!, jieShao = null!, diamondBtn = null!;
    [Part] private Label daibiText = null!, boardText = null!, luckText = null!, resetPrice = null!;
    [Part("diamondBtn/Amount")] private Label diamondtext = null!;
    [Part] private Label lbl_oneCostTxt = null!, lbl_tenCostTxt = null!, lbl_ChangeTenBtnTxt = null!;
    [Part] private Node[] names = [];
    [Part("resetBtn/Salt")] private Node salt = null!;
    [Part] private Node itemParentList = null!;
    [Part] private CriticalPointItemCell awardItemCell = null!;
    [Part] private Box water = null!, drop = null!, ring = null!;
    [Part] private WatersEdge edge = null!;

    /// <summary>
    /// Kept in the order of the places, which is also the order of Board. RewardIndexList points
    /// into this list, so it must not be sorted.
    /// </summary>
    private readonly List<CriticalPointItemCell> cells = [];
    /// <summary>
    /// The share of the rim drawn last. Fill keeps it up to date during a tween, so the next Glide
    /// starts where the water stands.
    /// </summary>
    private float filled;
    /// <summary>
    /// How many draws the second button makes. ShowControls sets it, and the button reads it when
    /// pressed, not when it is set up.
    /// </summary>
    private int tenCostTime;

    /// <summary>While prizes are drawn or the board is changed, the player stays.</summary>
    public bool IsBusy { get; private set; }

    protected abstract int HelpText { get; }

    private static CriticalPointBasicData Basic => DataCenter.Data.CriticalPointBasicDatas;

    /// <summary>
    /// Read anew at each use, so after a successful request it gives the new counts or the new
    /// board.
    /// </summary>
    private static List<CriticalPointRewardPoolCell> Board => DataCenter.Data.CriticalPointCurrentRewardPool;

    private int Tokens => DataTools.GetItemNum(CriticalPoints.TokenOf(season));

    public override void RefreshData(object? data)
    {
        Refresh();
        // The water is set at once here; it glides after a draw or a reset.
        Fill(Water);
    }

    /// <summary>Enter draws as many as there can be.</summary>
    public void StepOn() => (changeTen.Node.Active ? changeTen : changeOne).Press();

    protected override void OnCreate()
    {
        for (var place = 0; place < Slots; place++)
        {
            // Places run clockwise from the top, since sine gives X and cosine Y: place 0 is at
            // (0, 187), place 3 at (424, 0) and place 6 at (0, -187). The ellipse is wider than it
            // is high.
            var (sin, cos) = MathF.SinCos(place * MathF.Tau / Slots);
            var cell = UGUITools.CloneUIGameObject(awardItemCell, itemParentList);
            cell.Node.Get<Box>()!.At = new Vector2(sin * SlotsWide, cos * SlotsHigh);
            cell.Node.LocalScale = new Vector3(place == 0 ? GreatSlot : 1);
            cells.Add(cell);
        }

        backBtn.OnClick = _ => OLUIPage.ClosePage(page);
        changeOne.OnClick = _ => Run(Draw(1));
        changeTen.OnClick = _ => Run(Draw(tenCostTime));
        changeOne.Node.Get<GreyButton>()!.Explain = () => DrawObstacle.Explain(Board.DrawsLeft, CriticalPoints.TokenOf(season));
        resetBtn.OnClick = _ => AskForReset();
        jieShao.OnClick = _ => OLUIPage.ShowPage<HelpAlertPage>(
            string.Join('|', new[] { HelpTitle, HelpText, OkText }.Select(DataTools.GetLanguageString)));
        diamondBtn.OnClick = _ => ShopPage.OpenAt(ShopUI.SaltTab);
    }

    /// <summary>
    /// Registered while enabled and removed when disabled, so a hidden board does not react. Both
    /// calls must name the same method.
    /// </summary>
    protected override void OnEnable() => MessageBus.AddListener(FreeBoardMessage, ShowControls);

    protected override void OnDisable() => MessageBus.RemoveListener(FreeBoardMessage, ShowControls);

    protected virtual void ShowLuck(int luck) => luckText.Text = $"{luck}/{CriticalPoints.MostLuck}";

    private static float Water
    {
        get
        {
            // Luck fills what the grade leaves of the rim. For grade 2 the least is 0.5, so no
            // luck gives 0.5, half of MostLuck gives 0.75 and all of it gives 1. The grade is an
            // index, so each one needs an entry in LeastWater.
            var least = LeastWater[(int)Basic.JackpotType];
            return least + (1 - least) * Basic.LuckyValue / CriticalPoints.MostLuck;
        }
    }

    private void Refresh()
    {
        // A mismatch is logged and the page goes on: Zip stops at the shorter list, so surplus
        // cells keep what they showed before.
        if (Board.Count != cells.Count)
            Log.Error($"奖池中数量与返回数据不对应itemParentList.Count:{cells.Count},cells.Count:{Board.Count}!");
        foreach (var (cell, prize) in cells.Zip(Board))
            cell.Refresh(prize);
        ShowControls();
    }

    private void ShowControls()
    {
        var left = Board.DrawsLeft;
        var canDraw = left > 0 && Tokens >= CriticalPoints.DrawPrice;
        tenCostTime = CriticalPoints.DrawsAtOnce(Tokens, left);
        changeOne.Interactable = changeTen.Interactable = canDraw;

        // With enough for one draw, the second button would do the same.
        changeTen.Node.Active = tenCostTime > 1;
        // With two buttons the first mirrors the second about the middle; alone, it stands in the
        // middle.
        changeOne.Box.At = changeOne.Box.At with { X = tenCostTime > 1 ? -changeTen.Box.At.X : 0 };
        lbl_oneCostTxt.Text = $"{CriticalPoints.DrawPrice}";
        lbl_tenCostTxt.Text = $"{CriticalPoints.DrawPrice * tenCostTime}";
        lbl_ChangeTenBtnTxt.Text = GetLanguageString(DrawsText, DataTools.GetChinaeseNummber(tenCostTime));
        daibiText.SetNumber(Tokens);
        diamondtext.SetNumber(DataTools.GetCrystal());
        // An empty board is replaced for nothing, even with no free boards left. AskForReset tests
        // the same conditions in the same order, so change both together or the price shown will
        // differ from the one asked.
        var isFree = left == 0 || Basic.IsHaveFreeResetTimes;
        resetBtn.Price = isFree ? Payment.None : Payment.Salt;
        salt.Active = !isFree;
        resetPrice.Text = isFree ? GetLanguageString(FreeText) : $"{CriticalPoints.BoardPrice}";
        foreach (var (grade, name) in names.Index())
            name.Active = grade == (int)Basic.JackpotType;
        // Boards are counted from 1: after two free resets and one paid one this is the fourth.
        boardText.Text = GetLanguageString(BoardText, Basic.RewardPoolFreeResetTimes + Basic.RewardPoolGoldResetTimes + 1, left);
        ShowLuck(Basic.LuckyValue);
    }

    private void Fill(float share)
    {
        filled = edge.Scale = share;
        water.Node.LocalScale = new Vector3(share);
    }

    private void Glide(float share) =>
        Tween.To(filled, share, GrowSeconds, Fill).On(water).Eased(Ease.InOutCubic).InRealTime();

    private IEnumerator<Wait> Draw(int count)
    {
        // The lock covers request and animation and ends with this block, on failure too, so the
        // award page below opens with input released.
        using (OLUIRoot.LockInput())
        {
            IsBusy = true;
            var request = ServerManager.ExchangeRewardRazavivActivity(season, count);
            yield return request;
            if (request.IsSuccess())
            {
                // Tokens, luck and draws left change at once, while the cells keep their old
                // counts so that Hop can count them up one by one.
                ShowControls();
                // Each entry is one draw, so a place that is listed twice gets two drops and hops
                // twice.
                foreach (var place in Basic.RewardIndexList)
                    yield return Wait.For(Find(cells[place]));
                Glide(Water);
                yield return Wait.RealSeconds(showAlertTime);
                // Puts the server's counts in place of those that Hop added up.
                Refresh();
            }

            IsBusy = false;
            if (!request.IsSuccess())
                yield break;
        }

        // The offer of a new board waits until the awards have been closed, so that its message
        // does not cover them.
        OLUIPage.ShowPage<AwardAlertPage>(initCallBack: alert => alert.closeHandler = OfferNext);
    }

    /// <summary>A drop falls into the water, and its ring runs to the prize.</summary>
    private IEnumerator<Wait> Find(CriticalPointItemCell cell)
    {
        drop.Node.Active = true;
        Tween.To(FallHeight, 0, FallSeconds, height => drop.At = new Vector2(0, height)).On(drop).Eased(Ease.InQuad).InRealTime();
        yield return Wait.RealSeconds(FallSeconds);
        drop.Node.Active = false;
        Game.Play(DropSound);
        ring.Node.Active = true;
        // The ring starts at the middle and moves along a straight line: at way 0.5 it is halfway
        // to the cell.
        Tween.To(0, 1, RunSeconds, way => ring.At = cell.Place * way).On(ring).Eased(Ease.OutQuad).InRealTime();
        yield return Wait.RealSeconds(RunSeconds);
        ring.Node.Active = false;
        cell.Hop();
        yield return Wait.RealSeconds(luckDrawTimerDelay);
    }

    /// <summary>When the last prize has been drawn, the next board comes by itself.</summary>
    private void OfferNext()
    {
        if (Board.DrawsLeft == 0)
            UGUITools.Tell(EmptyText, () => Run(Reset(ECriticalPointRest.System)));
    }

    private void AskForReset()
    {
        var (held, price) = (DataTools.GetCrystal(), CriticalPoints.BoardPrice);
        var name = DatasManager.Get<ItemData>(ItemIds.Diamonds)!.Name;
        // The order matters: an empty board must not use up a free reset, and a free reset must
        // not cost Salt. The price is compared only when neither applies.
        if (Board.DrawsLeft == 0)
            Run(Reset(ECriticalPointRest.System));
        else if (Basic.IsHaveFreeResetTimes)
            UGUITools.Ask(AskFreeText, () => Run(Reset(ECriticalPointRest.FreeTimes)));
        else if (held < price)
            UGUITools.Ask(
                $"{name}{GetLanguageString(TooPoorText)}{name}{GetLanguageString(TooPoorEnd)}{name}",
                () => ShopPage.OpenAt(ShopUI.SaltTab),
                refusal: InterfaceSound.Error);
        else
            UGUITools.Ask(GetLanguageString(AskText, price, held), () => Run(Reset(ECriticalPointRest.Crystal)));
    }

    /// <summary>The water runs off, the prizes turn over, and new water comes.</summary>
    private IEnumerator<Wait> Reset(ECriticalPointRest kind)
    {
        // Held until the method ends, so a failed request also gives the input back.
        using var inputLock = OLUIRoot.LockInput();
        IsBusy = true;
        var request = ServerManager.ResetRazavivActivityRewardPool(season, kind);
        yield return request;
        if (request.IsSuccess())
        {
            Glide(0);
            // The water has to be gone before the cells turn. By now Fill has brought filled down
            // to 0, from where the second Glide starts.
            yield return Wait.RealSeconds(GrowSeconds);
            Game.Play(FillSound);
            // The cells turn side by side, not one after another. A turn takes twice 0.18 seconds,
            // less than the 0.5 waited below, so the new prizes are in view before input returns.
            foreach (var (cell, prize) in cells.Zip(Board))
                Run(cell.TurnOver(prize));
            Glide(Water);
            yield return Wait.RealSeconds(GrowSeconds);
            ShowControls();
        }

        IsBusy = false;
    }
}
