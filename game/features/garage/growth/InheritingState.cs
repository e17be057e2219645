/*
 * Keeps one chosen piece and a toggle, and together they decide what the house, the deed and the
 * main button show. A tap in the list reaches Choose, which refuses, asks first or takes the
 * piece; a new choice or a turn of the toggle redraws both window and list. The main button checks
 * the cost, asks the player and runs WidgetInherit, which waits for the server and then plays the
 * flight and the fall. Begin swaps the panels in with the toggle off, and End swaps them back and
 * drops the piece.
 */
namespace Tideward.Features.Garage;

/// <summary>
/// The list offers pieces whose storeys could move over to the one that grows. That can happen only once, and uses the other up.
/// </summary>
public sealed class InheritingState : LoopState
{
    private const int InheritText = 10013535, NoneFitsText = 10070105;
    private const int OtherPlaceText = 10013523, WornText = 10013528, PlainerText = 10013529, LockedText = 10013527;
    private const int ResultText = 10013536, WindowsText = 10013537, UsedUpText = 10013538;
    private const int PerfectText = 10073107;

    [Part] private Toggle btn_perfect = null!;
    [Part] private Button btn_widgetInherit = null!;
    [Part] private HandOverDeed deed = null!;
    [Part("deed/equip_mat")] private GarageEquipWinCell equip_mat = null!;
    [Part] private Node jicheng_bottom = null!, meters = null!, plan = null!;
    [Part] private Label inheritItemNum = null!;

    private ProtoWidget? material;

    public override int TitleText => InheritText;

    public override int NothingText => NoneFitsText;

    protected override Button MainButton => btn_widgetInherit;

    private static Goods PerfectCost => GoodsCost.Of("PerfcetAdvance");

    /// <summary>
    /// Read from the window at each use, so a selection must exist while this state is active.
    /// </summary>
    private ProtoWidget Heir => window.selectWidget!;

    private EquipType Place => GarageHeresyWin.RowOf(Heir)!.EquipType;

    private bool isPerfectInherit => btn_perfect.IsOn;

    public override void Begin()
    {
        Show(true);
        btn_perfect.SetQuietly(false);
        window.ShowPlace(Place);
    }

    public override void End()
    {
        Show(false);
        material = null;
    }

    /// <summary>
    /// Tested as if the toggle were on, so the list can hold pieces that raise nothing while it is
    /// off; Mark flags those as lost.
    /// </summary>
    public override bool Offers(ProtoWidget piece) => piece.Id != Heir.Id && !piece.Locked
        && HandOver.IsSameQuality(Heir, piece) && HandOver.Raises(Heir, piece, perfect: true);

    public override bool IsChosen(ProtoWidget piece) => piece == material;

    public override void Choose(ProtoWidget piece)
    {
        // Flat refusals come first and the lock last, because a lock only asks and the player can
        // agree to go on.
        if (piece.WidgetGroupId.Length > 0)
            UGUITools.Tell(WornText);
        else if (piece.QualityType < Heir.QualityType)
            UGUITools.Tell(PlainerText);
        else if (!DataTools.CanSpare([piece]))
            UGUITools.Tell(DataTools.LastPieceReason);
        else if (piece.Locked)
            UGUITools.Ask(LockedText, () => SelectInheritWidget(piece));
        else
            SelectInheritWidget(piece);
    }

    public override bool Allows(EquipType place)
    {
        if (place == Place)
            return true;
        UGUITools.Tell(OtherPlaceText);
        return false;
    }

    public override void Mark(ProtoWidget piece, Node cell)
    {
        // The base hides all three marks, so it has to run before the lost one is set again.
        base.Mark(piece, cell);
        cell.Find("lost")!.Active = !Raises(piece);
    }

    public override void Refresh()
    {
        inheritItemNum.Text = $"{PerfectCost.Held}/{PerfectCost.Count}";
        // Depends on the toggle too: a piece that only raises the heir the perfect way disables
        // the button when the toggle goes off.
        btn_widgetInherit.Interactable = material is not null && Raises(material);
        deed.Show(material, material is null ? 0 : HandOver.StoreysOf(material, isPerfectInherit));
        // A piece that would not raise the heir gets no preview, and the house shows the heir as
        // it stands.
        if (material is not null && Raises(material))
            window.house.Foresee(Heir, HandOver.StoreysOf(material, isPerfectInherit), material.ModuleLevel);
        else
            window.house.Show(Heir);
    }

    protected override void OnCreate()
    {
        btn_widgetInherit.Price = Payment.Goods;
        // The toggle changes the result of Raises, so the marks in the list need redrawing along
        // with the house.
        btn_perfect.Changed += _ => ShowOutcome();
        equip_mat.button.OnClick = _ => SelectInheritWidget(null);
        btn_widgetInherit.OnClick = _ => StartWidgetInherit();
    }

    private void Show(bool shown)
    {
        jicheng_bottom.Active = deed.Node.Active = shown;
        meters.Active = plan.Active = !shown;
    }

    private bool Raises(ProtoWidget piece) => HandOver.Raises(Heir, piece, isPerfectInherit);

    /// <param name="piece">The one that is chosen already is taken back, and so is any for null.</param>
    private void SelectInheritWidget(ProtoWidget? piece)
    {
        material = piece == material ? null : piece;
        ShowOutcome();
    }

    private void ShowOutcome()
    {
        Refresh();
        window.looplist.Refresh();
    }

    private void StartWidgetInherit()
    {
        // The cost matters only with the toggle on, and is checked before the player is asked
        // anything.
        if (material is null || (isPerfectInherit && !PerfectCost.IsHeldOrTell()))
            return;
        // StoreysOf counts whole storeys, and the windows belong to the one above, hence the + 1.
        // With 2 whole storeys and a ModuleLevel of 3, the question names storey 3 and 3 windows,
        // just as Foresee fills floors 0 and 1 and marks 3 windows on floor 2.
        var words = new[] { ResultText, WindowsText, UsedUpText }.Select(DataTools.GetLanguageString).ToArray();
        UGUITools.Ask(
            isPerfectInherit
                ? DataTools.GetLanguageString(PerfectText, PerfectCost.Name, PerfectCost.Count)
                : $"{words[0]}{HandOver.StoreysOf(material, perfect: false) + 1}{words[1]}{material.ModuleLevel}{words[2]}",
            () => Run(WidgetInherit(material)));
    }

    private IEnumerator<Wait> WidgetInherit(ProtoWidget given)
    {
        // Held in a local, since Heir follows the window's selection and this routine spans
        // several waits.
        var heir = Heir;
        var inheriting = ServerManager.WidgetInherit(heir.Id, given.Id, isPerfectInherit);
        yield return inheriting;
        // On failure nothing has been animated or reset, so the choice stays as it was.
        if (!inheriting.IsSuccess())
            yield break;

        // Input stays locked until the flight and the fall are over, and is released when the
        // block ends.
        using (OLUIRoot.LockInput())
        {
            AwardBulletEffect.Create(equip_mat.Node.Get<Box>()!, window.house.Site(heir), mode: NoBurst);
            deed.Show(null, 0);
            yield return Wait.RealSeconds(FlightSeconds);
            // Looked up again by id, so that the house drops to the state the data holds after the
            // answer.
            yield return Wait.For(Run(window.house.Drop(DataCenter.Data.Widgets[heir.Id])));
        }

        window.ReadAgain();
        window.ShowChoice();
        GarageHeresyWin.ShowRefund();
    }
}
