/*
 * Moves the storeys of one piece to selectWidget, either plainly or, with btn_perfect on, for
 * PerfectCost. ShowInheritPanel opens the list at the target's place, ChooseHeir screens a pressed
 * piece, and SelectInheritWidget stores it in widgetMatList, where Material finds it for
 * RefreshInheritInfo. StartWidgetInherit asks for consent or checks the price, then runs
 * WidgetInherit, which sends the request, moves the house and returns to the choice. A target must
 * be selected throughout.
 */
namespace Tideward.Features.Garage;

// Everything that another piece has been built up to moves over to this one. That can happen only once.
public sealed partial class GarageHeresyWin
{
    private const int InheritText = 10013535, OtherPlaceText = 10013523, WornText = 10013528, PlainerText = 10013529;
    private const int LockedText = 10013527, ResultText = 10013536, WindowsText = 10013537, UsedUpText = 10013538;

    [Part] public Toggle btn_perfect = null!;
    [Part] public Button btn_widgetInherit = null!;

    [Part] private HandOverDeed deed = null!;
    [Part("deed/equip_mat")] private GarageEquipWinCell equip_mat = null!;
    [Part] private Node jicheng_bottom = null!, meters = null!;
    [Part] private Label inheritItemNum = null!;

    private bool isPerfectInherit => btn_perfect.IsOn;

    private static Goods PerfectCost => GrowthCost.Of("PerfcetAdvance");

    /// <summary>
    /// Null outside the Inherit state, so that food in the shared widgetMatList isn't taken for a
    /// material.
    /// </summary>
    private ProtoWidget? Material => loopState == LoopState.Inherit ? widgetMatList.FirstOrDefault() : null;

    private void ShowInheritPanel()
    {
        btn_perfect.SetQuietly(false);
        var place = RowOf(selectWidget!)!.EquipType;
        places.Click((int)place, mute: true);
        head.ShowTabs(TabsOf(place));
        RefreshWidgetList(defaultSelect: false);
        RefreshInheritInfo();
    }

    private bool Raises(ProtoWidget piece) => HandOver.Raises(selectWidget!, piece, isPerfectInherit);

    /// <summary>
    /// Tests the perfect way whatever the toggle says. A piece that helps only that way passes
    /// here, while Raises keeps the button off until the toggle is on.
    /// </summary>
    private bool CanHandOver(ProtoWidget piece) => piece.Id != selectWidget!.Id && !piece.Locked
        && HandOver.IsSameQuality(selectWidget, piece) && HandOver.Raises(selectWidget, piece, perfect: true);

    private void RefuseOtherPlace(int chosen)
    {
        var place = (int)RowOf(selectWidget!)!.EquipType;
        // Also ends the matter if the Click below leads back here with the target's own place.
        if (chosen == place)
            return;
        places.Click(place, mute: true);
        UGUITools.ShowGeneralAlter(Say(OtherPlaceText));
    }

    private void ChooseHeir(ProtoWidget piece)
    {
        // The first match decides: a piece both worn and locked gets only WornText. A lock alone
        // doesn't refuse, as confirming goes on to select the piece.
        if (piece.WidgetGroupId.Length > 0)
            UGUITools.ShowGeneralAlter(Say(WornText));
        else if (piece.QualityType < selectWidget!.QualityType)
            UGUITools.ShowGeneralAlter(Say(PlainerText));
        else if (piece.Locked)
            UGUITools.ShowGeneralAlter(Say(LockedText), cancel: "", okEvent: _ => SelectInheritWidget(piece));
        else
            SelectInheritWidget(piece);
    }

    /// <param name="piece">The one that is chosen already is taken back, and so is any for null.</param>
    private void SelectInheritWidget(ProtoWidget? piece)
    {
        // Decided before Clear, since Material reads widgetMatList and would be null afterwards.
        var isTakenBack = piece is null || piece == Material;
        widgetMatList.Clear();
        if (!isTakenBack)
            widgetMatList.Add(piece!);
        RefreshInheritInfo();
    }

    /// <summary>The house shows what would come over.</summary>
    private void RefreshInheritInfo()
    {
        var target = selectWidget!;
        inheritItemNum.Text = $"{PerfectCost.Held}/{PerfectCost.Count}";
        btn_widgetInherit.Interactable = Material is { } chosen && Raises(chosen);
        deed.Show(Material, Material is { } given ? HandOver.StoreysOf(given, isPerfectInherit) : 0);
        // Without a gain the house shows the target as it is, though the deed still shows the
        // chosen material.
        if (Material is { } material && Raises(material))
            house.Foresee(target, HandOver.StoreysOf(material, isPerfectInherit), material.ModuleLevel);
        else
            house.Show(target);
        looplist.Refresh();
    }

    private void StartWidgetInherit()
    {
        if (Material is not { } material)
            return;
        if (!isPerfectInherit)
        {
            // StoreysOf counts from zero, so the text adds one: 2 is told as 3.
            UGUITools.ShowGeneralAlter(
                $"{Say(ResultText)}{HandOver.StoreysOf(material, perfect: false) + 1}{Say(WindowsText)}{material.ModuleLevel}{Say(UsedUpText)}",
                cancel: "", okEvent: _ => Run(WidgetInherit()));
        }
        else if (PerfectCost.IsHeldOrTell())
        {
            Run(WidgetInherit());
        }
    }

    private IEnumerator<Wait> WidgetInherit()
    {
        // Material is worked out anew from the state and the list at each read, so both pieces are
        // kept in locals across the waits.
        var (target, material) = (selectWidget!, Material!);
        DataCenter.Data.protoView = [];
        var inheriting = ServerManager.WidgetInherit(target.Id, material.Id, isPerfectInherit);
        yield return inheriting;
        if (!inheriting.IsSuccess())
            yield break;

        using (OLUIRoot.LockInput())
        {
            // The effect takes its start from the cell before the deed is emptied.
            AwardBulletEffect.Create(equip_mat.Node.Get<Box>()!, house.Site(target), mode: NoBurst);
            deed.Show(null, 0);
            yield return Wait.RealSeconds(FlightSeconds);
            yield return Wait.For(Run(house.Drop(DataCenter.Data.Widgets[target.Id])));
        }

        // Renews selectWidget and the gold before ShowChoice fills the list again.
        ReadAgain();
        ShowChoice();
        ShowRefund();
    }

    /// <summary>The gold that had strengthened what is used up.</summary>
    private static void ShowRefund()
    {
        // The requests that end here empty protoView first, so an empty one means that nothing
        // came back and no page is needed.
        if (DataCenter.Data.protoView.Count > 0)
            OLUIPage.ShowPage<AwardAlertPage>();
    }
}
