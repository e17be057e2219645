/*
 * Lists the pieces that can be spared, lets the player mark some, and sends the marked ones off to
 * be taken apart. The wishes in choice and the taps on single cells both end up in
 * selectWidget_list, and ShowChoice must follow each change to it, since it draws the gains, the
 * button and the numbers on the cells. RefreshChaijie begins a fresh visit and loads the pieces.
 * Place can only be set after that, because it looks its ids up among them. Confirm asks about
 * precious pieces, Dismantle sends the requests, and OfferAnew then starts over with what is left.
 */
using Tideward.Features.Garage;
using Tideward.Features.Strength;

namespace Tideward.Features.Building;

/// <summary>
/// Turns pieces that are no longer needed into parts. They are chosen one by one, or by what they have in common.
/// </summary>
public sealed class DismantlePanel : BaseUI
{
    private const int NothingText = 10011287, ConfirmText = 10011288, SuitMark = 10011764, AccessoryMark = 10011766;
    private const int WantedMark = 10073102, GrownMark = 10073103;
    private const int NoneText = 10074702, KeptText = 10074703, LockedText = 10074704;
    private const int WarningText = 10011767, CeilingText = 10011768, ChosenText = 10011769;
    private const int HammerSound = 100310000;
    /// <summary>
    /// Lesson 7 is the one in WorksLessons that leads to this button; both numbers go into the
    /// report that Confirm makes.
    /// </summary>
    private const int Lesson = 7, LessonStep = 4;
    private const float FlightSeconds = 0.55f;
    private const float CellsPerSecond = 60;

    [Part] public Button btn_queDis = null!;
    [Part] private Button[] QualityTypes = [], EquipPositionTypes = [];
    [Part] private Button levelSelectTrans = null!, suitSelectTrans = null!;
    [Part] private Slider levelSlider = null!;
    [Part] private Label lbl_SelectLevelHintTxt = null!, selectWidgetCount = null!;
    [Part] private LoopList loopList = null!;
    [Part] private BackPackCell getLingjianItem = null!, getCoinItem = null!;
    [Part] private BackPackCell[] getScrap = [];
    [Part] private Node Gains = null!;
    [Part] private Label nullHintTxt = null!, refusal = null!;

    private DismantleChoice choice = new();
    private List<ProtoWidget> widgets = [];
    /// <summary>
    /// The order matters: a piece's place in this list, plus one, is the number on its cell.
    /// </summary>
    private List<ProtoWidget> selectWidget_list = [];

    /// <summary>What she has taken out by hand, by id. No wish brings it back.</summary>
    private HashSet<string> kept = [];

    /// <summary>Where parts fly to.</summary>
    public Box PartsCounter { private get; set; } = null!;

    /// <summary>The least valuable first.</summary>
    public IReadOnlyList<ProtoWidget> Offered => widgets;

    public IReadOnlyList<ProtoWidget> Chosen => selectWidget_list;

    /// <summary>What the player wants to get rid of: by her wishes, and piece by piece. Some may be gone when she is back.</summary>
    public override object? Place
    {
        // The pieces go by id, as the objects may have been replaced by the time the place is
        // restored.
        get => (choice, levelSlider.Value, selectWidget_list.ConvertAll(piece => piece.Id), kept);
        set
        {
            (choice, var ceiling, var chosen, kept) = ((DismantleChoice, float, List<string>, HashSet<string>))value!;
            // The slider comes before the selection: if setting it raises Changed while a ceiling
            // is chosen, Filter runs and rebuilds the selection, which the next line then replaces
            // with the stored one.
            levelSlider.Value = ceiling;
            // Ids that are no longer on offer find nothing and drop out; the rest keep their order
            // and so their numbers.
            selectWidget_list = [.. chosen.Select(id => widgets.Find(piece => piece.Id == id)).OfType<ProtoWidget>()];
            ShowFilters();
            ShowChoice();
        }
    }

    public Node? CellOf(ProtoWidget? piece) => loopList.Seek(piece);

    public void RefreshChaijie()
    {
        // A new set rather than an emptied one, because a Place read earlier still holds the old
        // set. OfferAnew leaves this set alone, so what she took out by hand stays out after a
        // round of dismantling.
        kept = [];
        OfferAnew();
    }

    private void OfferAnew()
    {
        // Without a ceiling, moving the slider below can't trigger a filter.
        choice = new();
        selectWidget_list = [];
        widgets = DismantleChoice.Candidates();
        nullHintTxt.Node.Active = widgets.Count == 0;
        nullHintTxt.TextId = WhyNothing();
        // Min would throw on an empty list, hence the 1.
        levelSlider.Value = widgets.Count == 0 ? 1 : widgets.Min(piece => piece.Level);
        loopList.data = widgets;
        loopList.ResetPosition();
        loopList.PlayCellShowAnim(CellsPerSecond);
        ShowFilters();
        ShowChoice();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        loopList.DataChangeCallback = (cell, piece) => CellDataChange(cell.Get<BackPackCell>()!, (ProtoWidget)piece);
        // A button's index is cast straight to the enum, so the buttons must stand in the order of
        // its values. The same holds for the positions.
        foreach (var (index, button) in QualityTypes.Index())
            button.OnSwitch = _ => Filter(() => Flip(choice.Qualities, (WidgetQualityType)index));
        foreach (var (index, button) in EquipPositionTypes.Index())
            button.OnSwitch = _ => Filter(() => Flip(choice.Positions, (EquipType)index));
        // Switching the ceiling on takes over the level at which the slider rests.
        levelSelectTrans.OnSwitch = _ => Filter(() => choice.Ceiling = choice.Ceiling is null ? (int)levelSlider.Value : null);
        suitSelectTrans.OnSwitch = _ => Filter(() => choice.OwnSuits = !choice.OwnSuits);
        levelSlider.Changed += LevelSliderAction;
        btn_queDis.OnClick = _ => Confirm();
        btn_queDis.Price = Payment.Goods;
    }

    /// <summary>Says why no piece is offered.</summary>
    private static int WhyNothing()
    {
        // A locked piece that could otherwise go is named first, since she can unlock it. Then
        // come pieces that can't be spared, and an empty store ends at NoneText.
        var stored = DataTools.GetAllWidgetList().FindAll(piece => !DataTools.JudgeWidgetUsed(piece));
        return stored.Exists(piece => piece.Locked && DataTools.CanSpare([piece])) ? LockedText
            : stored.Exists(piece => !DataTools.CanSpare([piece])) ? KeptText
            : NoneText;
    }

    /// <summary>
    /// A wish that returns goes to the end, so the lists keep the order of the taps.
    /// </summary>
    private static void Flip<T>(List<T> wishes, T wish)
    {
        if (!wishes.Remove(wish))
            wishes.Add(wish);
    }

    /// <summary>Whether the player is asked before it goes.</summary>
    public static bool IsPrecious(ProtoWidget piece) => MarksOf(piece).Any();

    /// <summary>Names what the player may regret, each kind once.</summary>
    public static string WarningFor(IEnumerable<ProtoWidget> pieces) => string.Concat(pieces.SelectMany(MarksOf).Distinct());

    /// <summary>
    /// The marks are worked out one by one as they are asked for. IsPrecious stops at the first, so
    /// the check of all teams runs only for a piece without an earlier mark.
    /// </summary>
    private static IEnumerable<string> MarksOf(ProtoWidget piece)
    {
        if (UGUITools.GetPreciousMark((ItemQualityType)piece.QualityType) is { } quality)
            yield return quality;
        if (DismantleChoice.IsOfOwnSuit(piece))
            yield return DataTools.GetLanguageString(SuitMark);
        if (DismantleChoice.RowOf(piece)?.EquipType == EquipType.Accessory)
            yield return DataTools.GetLanguageString(AccessoryMark);
        if (Enumerable.Range(1, DataCenter.FightingTeams).Any(team => UnusedStrength.Of(team).Wants(piece)))
            yield return DataTools.GetLanguageString(WantedMark);
        if (piece.HasGrown())
            yield return DataTools.GetLanguageString(GrownMark);
    }

    private static void ShowReward(BackPackCell cell, int item, int count)
    {
        cell.Node.Active = count > 0;
        cell.ShowDropItem(item, count);
    }

    private void LevelSliderAction(float value)
    {
        // A value between two stops is written back snapped, and the change that this raises does
        // the filtering. So 7 goes to 4, while 8 goes to 9.
        var level = DismantleChoice.Snap(value);
        lbl_SelectLevelHintTxt.Text = DataTools.GetLanguageString(CeilingText, level);
        if (level != value)
            levelSlider.Value = level;
        else if (choice.Ceiling is not null)
            Filter(() => choice.Ceiling = level);
    }

    /// <summary>
    /// Builds the selection anew from the wishes. Pieces added by hand that no wish covers are
    /// lost, and those taken out by hand stay out.
    /// </summary>
    private void Filter(Action change)
    {
        change();
        selectWidget_list = choice.Of(widgets).FindAll(piece => !kept.Contains(piece.Id));
        ShowFilters();
        ShowChoice();
    }

    private void ShowFilters()
    {
        foreach (var (index, button) in QualityTypes.Index())
            button.Selected = choice.Qualities.Contains((WidgetQualityType)index);
        foreach (var (index, button) in EquipPositionTypes.Index())
            button.Selected = choice.Positions.Contains((EquipType)index);
        // The slider can be moved only while a ceiling is chosen.
        levelSelectTrans.Selected = levelSlider.Interactable = choice.Ceiling is not null;
        suitSelectTrans.Selected = choice.OwnSuits;
        lbl_SelectLevelHintTxt.Text = DataTools.GetLanguageString(CeilingText, (int)levelSlider.Value);
    }

    private void ShowChoice()
    {
        var parts = selectWidget_list.Sum(DataTools.GetWidgetResolveNum);
        selectWidgetCount.Text = DataTools.GetLanguageString(ChosenText, selectWidget_list.Count);
        ShowReward(getLingjianItem, ItemIds.Part, parts);
        ShowReward(getCoinItem, ItemIds.Gold, selectWidget_list.Sum(DataTools.GetWidgetResolveCoin));
        // Parts have a cell of their own above. The rest is summed by item and sorted by id, so
        // that the cells don't change places with the order of selection.
        var scrap = selectWidget_list.SelectMany(DataTools.GetWidgetResolveGoods).Where(goods => goods.Id != ItemIds.Part)
            .GroupBy(goods => goods.Id, goods => goods.Count).OrderBy(kind => kind.Key).ToList();
        foreach (var (index, cell) in getScrap.Index())
        {
            cell.Node.Active = index < scrap.Count;
            if (cell.Node.Active)
                cell.ShowDropItem(scrap[index].Key, scrap[index].Sum());
        }

        // Asked of the whole selection, as pieces that could each go alone may not all go
        // together.
        var isAllowed = DataTools.CanSpare(selectWidget_list);
        Gains.Active = isAllowed;
        refusal.Text = isAllowed ? "" : DataTools.LastPieceReason;
        btn_queDis.Interactable = parts > 0 && isAllowed;
        // Removing one piece shifts the numbers of those behind it, so the other cells need
        // drawing too.
        loopList.Refresh();
    }

    private void CellDataChange(BackPackCell cell, ProtoWidget piece)
    {
        cell.Refresh(piece);
        cell.Node.Find("precious")!.Active = IsPrecious(piece);
        // IndexOf gives -1 for a piece that isn't selected, so its hidden number is 0 and the
        // first selected one shows 1.
        var place = selectWidget_list.IndexOf(piece);
        cell.Node.Find("select_")!.Active = cell.button.Selected = place >= 0;
        cell.Node.Require<Label>("select_/fenjieIndexTxt").SetNumber(place + 1);
        // A tap overrules the wishes: taking a piece out records it in kept, and putting it back
        // erases that.
        cell.button.OnSwitch = _ =>
        {
            Flip(selectWidget_list, piece);
            if (!selectWidget_list.Contains(piece))
                kept.Add(piece.Id);
            else
                kept.Remove(piece.Id);
            ShowChoice();
        };
    }

    private void Confirm()
    {
        if (selectWidget_list.Count == 0)
        {
            UGUITools.Tell(NothingText);
            return;
        }

        new FunnelStep("38_Tutorial_execute_dismantle", Guide: Lesson, Step: LessonStep).Report();
        // An empty warning means that nothing precious is selected, and the work starts without a
        // question.
        if (WarningFor(selectWidget_list) is not { Length: > 0 } warning)
        {
            Run(Dismantle());
            return;
        }

        UGUITools.Ask(DataTools.GetLanguageString(WarningText, warning), () => Run(Dismantle()), ok: ConfirmText);
    }

    /// <summary>A refusal ends it; what went before has brought its parts all the same.</summary>
    private IEnumerator<Wait> Dismantle()
    {
        List<ProtoViewItem> gained = [];
        using (OLUIRoot.LockInput())
        {
            Game.Play(HammerSound);
            // The ids are copied first and sent in batches: with a limit of 10, 25 pieces would go
            // as 10, 10 and 5.
            foreach (var batch in selectWidget_list.Select(piece => piece.Id).ToList().Chunk(AtOnce.Dismantled))
            {
                var request = ServerManager.WidgetResolve(batch);
                yield return request;
                if (!request.IsSuccess())
                    break;
                gained.AddRange(DataCenter.Data.protoView);
            }

            if (gained.Count > 0)
            {
                // The cells are looked up by piece, so this must happen before OfferAnew replaces
                // the list. Pieces without a cell are skipped.
                foreach (var cell in selectWidget_list.Select(loopList.GetCellByData).OfType<Node>())
                    AwardBulletEffect.Create(cell.Get<Box>()!, PartsCounter);
                yield return Wait.Seconds(FlightSeconds);
            }
        }

        // Runs after a refusal as well, since earlier batches may have gone through.
        OfferAnew();
        if (gained.Count > 0)
            OLUIPage.ShowPage<AwardAlertPage>(Merge(gained));
    }

    /// <summary>
    /// If two batches bring 3 and 5 of one item, the award page gets a single entry of 8.
    /// </summary>
    private static List<ProtoViewItem> Merge(List<ProtoViewItem> gained) =>
        [.. gained.GroupBy(award => award.Id, award => award.Num)
            .Select(all => new ProtoViewItem { Id = all.Key, Num = all.Sum() })];
}
