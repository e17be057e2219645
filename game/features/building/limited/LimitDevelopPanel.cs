/*
 * Presents the limited building events and the order behind the selected one. RefreshLimitDevelop
 * picks the event, lists the offers and calls Show, which fills in cost, points, time, picture and
 * previews. A click on an offer runs Turn, which plays one animation, changes the selection,
 * refreshes, and plays the other. The selection is kept in selectProtoLimitRecurit, which Currency
 * also reads, and the build button opens the alert with the order row and the event id.
 */
using Tideward.Features.Garage;
using Tideward.Features.Recruiting;

namespace Tideward.Features.Building;

/// <summary>
/// An order that the works take for a limited time: whose suit it makes, what else may come of it, and until when.
/// </summary>
public sealed class LimitDevelopPanel : BaseUI
{
    private const int PointsText = 10011762;
    private const string PointsKey = "限定建造点数上限";

    /// <summary>An offer that lasts longer has no end worth showing.</summary>
    private const int LongestYears = 20;

    [Part] public Button btn_limitDevelop = null!;
    [Part] private Button btn_limitDevelopInfo = null!;
    [Part] private OfferItem offerItem = null!;
    [Part] private Node limitDevelopLoopList = null!, limitDevelopBackground = null!;
    [Part("Sheet/title")] private Label title = null!;
    [Part] private Label about = null!, limitDevelopCost = null!, limitDevelopTime = null!;
    [Part] private ItemFrame costIcon = null!;
    [Part("costIcon")] private Button costTips = null!;
    [Part] private Meter points = null!;
    [Part] private Label pointsLeft = null!;
    [Part] private EquipPreviewUI mecha = null!;
    [Part] private GirlCampImage girlCampImg = null!;
    [Part] private Node film = null!;
    [Part] private Image gun = null!;
    [Part] private MoviePlayer limitDevelopMovie = null!;
    [Part("preview_limit_equp_list")] private BackPackCell[] preview_limit_equp_list = [];

    /// <summary>
    /// Null until an event with an order row has been shown. It is compared by ID on each refresh,
    /// so the selection survives when the events are read again.
    /// </summary>
    private ProtoTenRecruitConfig? selectProtoLimitRecurit;

    public static IEnumerable<ProtoTenRecruitConfig> Events =>
        DataTools.OffersOf(RecruitActivityType.LimitedDevelopment).OrderBy(offer => offer.ListOrder);

    /// <summary>Whether the player has what one of them takes.</summary>
    public static bool IsAffordable => Events.Any(offer => OrderOf(offer) is { } order
        && Prices.Building(order.RecruitNeed, 1, DataCenter.Data.protoTechTree).All(cost => cost.IsHeld));

    /// <summary>The special part that the order takes.</summary>
    public int Currency =>
        selectProtoLimitRecurit is { } offer && OrderOf(offer) is { } order ? order.RecruitNeed[0, 0] : ItemIds.GoldPart;

    /// <summary>An event that has run out gives way to the next.</summary>
    public void RefreshLimitDevelop()
    {
        // Copied to a list, so that the search and the row of offers work on the same events.
        var events = Events.ToList();
        // The selected event stays while it is still listed. With nothing selected the comparison
        // fails for every offer, and the first by ListOrder is taken.
        var shown = events.Find(offer => offer.ID == selectProtoLimitRecurit?.ID) ?? events.FirstOrDefault();
        OfferItem.List(limitDevelopLoopList, offerItem, events, shown, offer => Run(Turn(offer)));
        // With no event, or one without an order row, the details and the selection stay as they
        // were.
        if (shown is not null && OrderOf(shown) is { } order)
            Show(shown, order);
    }

    /// <summary>The film runs only while the panel is open.</summary>
    protected override void OnStep()
    {
        base.OnStep();
        // Starting the film again whenever it has ended makes it loop.
        if (limitDevelopMovie.Status == MovieStatus.PlayEnd)
            limitDevelopMovie.Play();
    }

    /// <summary>The old order leaves before the new one comes.</summary>
    private IEnumerator<Wait> Turn(ProtoTenRecruitConfig offer)
    {
        // Held across both waits and released when the routine ends or is disposed, so no second
        // offer can be clicked during the change.
        using var inputLock = OLUIRoot.LockInput();
        yield return Wait.For(AnimatorUtils.Play(Node.Get<StateMachine>(), "SwitchAnim1"));
        // Set only after the first animation, so the contents change between the two.
        // RefreshLimitDevelop then finds this offer by its ID.
        selectProtoLimitRecurit = offer;
        RefreshLimitDevelop();
        yield return Wait.For(AnimatorUtils.Play(Node.Get<StateMachine>(), "SwitchAnim2"));
    }

    /// <summary>
    /// Null when the event's LibraryID leads to no row; callers test for that and leave such an
    /// event out.
    /// </summary>
    private static RecruitData? OrderOf(ProtoTenRecruitConfig offer) => DatasManager.Get<RecruitData>(offer.LibraryID);

    private void Show(ProtoTenRecruitConfig offer, RecruitData order)
    {
        // The first refresh may have fallen back to another event than the remembered one, so the
        // choice is stored here.
        selectProtoLimitRecurit = offer;
        (title.Text, about.Text) = (offer.Name, order.RecruitSecondTile);
        // The first row of RecruitNeed is the special part: column 0 holds its id, column 1 the
        // count for one piece.
        costIcon.ShowGoods(order.RecruitNeed[0, 0]);
        costTips.OnClick = _ => OLUIPage.ShowPage<ItemTipsPage>(order.RecruitNeed[0, 0]);
        limitDevelopCost.Text = $"×{order.RecruitNeed[0, 1]}";

        // Every time so many pieces have been ordered, the best kind is certain.
        var (have, full) = (DataCenter.Data.User.LimitBuildValue, DataTools.GetSystemId(PointsKey));
        // The cast keeps the fraction, which whole-number division would cut to 0. With 30 points
        // of 100 the meter stands at 0.3 and the label says 70 are left.
        points.Value = (float)have / full;
        pointsLeft.Text = DataTools.GetLanguageString(PointsText, full - have);
        // Only the calendar years are compared: a window from 2020 to 2040 still shows its dates,
        // one to 2041 counts as always open.
        var (start, end) = Timestamps.WindowNow(offer.AndOpenTime, offer.AndCloseTime);
        limitDevelopTime.Text = end.Year - start.Year > LongestYears
            ? "ALWAYS OPEN"
            : SeasonDates.Written(offer.AndOpenTime, offer.AndCloseTime);
        ShowPicture(offer, order);
        // Cells beyond the previewed pieces are hidden, and pieces beyond the cells are not shown.
        // Each pass has its own piece, so every click opens the tips of the right one.
        foreach (var (index, cell) in preview_limit_equp_list.Index())
        {
            cell.Node.Active = index < order.RecruitPrew.Length;
            if (!cell.Node.Active)
                continue;
            var piece = new ProtoWidget { QualityType = WidgetQualityType.SR, WidgetConfigId = order.RecruitPrew[index] };
            cell.Refresh(piece);
            cell.button.OnClick = _ => OLUIPage.ShowPage<EquipTipsPage>(piece);
        }

        btn_limitDevelopInfo.OnClick = _ => OLUIPage.ShowPage<LimitDevelopEquipPreviewPage>(order);
        // The docks are counted at the click, not when the panel is filled. With two docks opened
        // and two builds in them, the player is told why instead of being shown the alert.
        btn_limitDevelop.OnClick = _ =>
        {
            if (DataCenter.Data.User.OpenedBuildQueueNum <= DataCenter.Data.protoBuild.Count)
                UGUITools.Tell(BuildYard.WhyNoDock);
            else
                OLUIPage.ShowPage<DevelopAlertPage>(new DevelopAlertPage.LimitedOrder(order, offer.ID));
        };
    }

    /// <summary>Pilot, background and film of an event are named in one text; the mecha wears what the order previews.</summary>
    private void ShowPicture(ProtoTenRecruitConfig offer, RecruitData order)
    {
        if (offer.ResourceName.Split(',') is not [var pilotId, var background, var movie, ..]
            || DatasManager.Get<GirlData>(int.Parse(pilotId)) is not { } pilot)
            return;
        girlCampImg.Refresh(pilot);
        // One piece for each equipment type: if two previews are of the same type, the earlier one
        // is worn. Ids without a row are dropped.
        var pieces = order.RecruitPrew.Select(id => DatasManager.Get<WidgetData>(id)).OfType<WidgetData>()
            .GroupBy(piece => (WidgetType)piece.EquipType).ToDictionary(slot => slot.Key, slot => slot.First().ID);
        mecha.Fill(DatasManager.Get<GirlSkinData>(pilot.BasicSkin)!.ModelID, pieces);
        // The third part of the text may be empty, as in "7,hall,", and then the film is hidden.
        film.Active = movie.Length > 0;
        // The path is set only when it differs, so a refresh of the same event leaves the film
        // alone.
        if (film.Active && limitDevelopMovie.Path != movie)
            limitDevelopMovie.Path = movie;
        if (pieces.TryGetValue(WidgetType.Weapon, out var weapon))
            gun.Sprite = Game.Load<Sprite>(DatasManager.Get<WidgetData>(weapon)!.Icon_Large);
        // The background is created under its own name, which lets the next refresh find it and
        // keep it rather than build it again.
        if (limitDevelopBackground.Find(background) is null)
        {
            UGUITools.ClearChild(limitDevelopBackground);
            UGUITools.CreateGameObject(background, background, limitDevelopBackground);
        }
    }
}
