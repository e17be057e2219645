/*
 * Lets the player set how many pieces to build and, for ordinary orders, choose a drawing, then
 * sends the order. RefreshData must come first, since it sets the row that nearly everything else
 * reads. Count, drawing and event are shared fields; a change to count or drawing ends in
 * RefreshOrder, which redraws docks, costs and texts from Ordered and Costs. Confirm checks
 * stores, event, docks and drawings in turn, and Pay then asks for the currencies and sends the
 * request. DevelopTZCell shows one owned drawing in the chooser.
 */
using Tideward.Features.Garage;
using Tideward.Features.Recruiting;
using Tideward.Features.Shop;

namespace Tideward.Features.Building;

/// <summary>An order for the works. Each piece takes a dock; a drawing decides for whom it is made.</summary>
public sealed class DevelopAlertUI : BaseUI
{
    private const int HeldText = 10070602, ExtraText = 10070603, ChooseText = 10070604, DropText = 10070605;
    private const int NoBlueprintText = 10011075, NoneOwnedText = 10011076, FewBlueprintsText = 10011078;
    private const int EndedText = 10055052;
    private const int DocksFullText = 10010407, FewPlacesText = 10011080;
    private const int FullBagText = 10011749, NeedsText = 10011745, HintText = 10011746, CoinsText = 10011747;
    private const int BillText = 10011748;
    private const int PiecesText = 10011983, UsedText = 10011984, OfText = 10011985, RestText = 10056001;
    private const string Enough = nameof(Palette.Accent), TooFew = nameof(Palette.Short);
    private const string Action = "normalDevelopWidget", LimitedAction = "LimitBuildDevelop";

    /// <summary>The steps of the two lessons about building that point at the button.</summary>
    private static readonly FunnelStep[] OrderSteps =
        [new("39_Tutorial_excute_MakeGear", Guide: 8, Step: 4), new("43_Tutorial_MakeGear_BluePrint", Guide: 9, Step: 6)];

    [Part] public Button btn_QueKaifa = null!, xuanzetuzhiBtn = null!;
    [Part] private Button bgButton = null!, closeBtn_Use = null!, closeBtn_selectTuZhi = null!;
    [Part] private Button addBtn_Common = null!, reduceBtn_Common = null!, commonMaxBtn = null!;
    [Part] private Node kaifa = null!, selectTuZhi = null!, Grid = null!, blueprint = null!;
    [Part] private DevelopTZCell xuanzetuzhiItem = null!;
    [Part] private FerrySeat[] docks = [];
    [Part] private Image plan = null!, tuzhiIcon = null!;
    [Part("Coins")] private Node coinsCard = null!;
    [Part] private Node extra = null!;
    [Part("Parts/Frame")] private ItemFrame partsIcon = null!;
    [Part("Parts/Frame")] private Button partsTips = null!;
    [Part("Coins/Frame")] private Button coinsTips = null!;
    [Part("Parts/Name")] private Label partsName = null!;
    [Part] private Label titleTxt = null!, fubiaotiTxt = null!, full_Common = null!, xiaohaoTxt_Common = null!;
    [Part] private Label partsNeed = null!, partsHave = null!, coinsNeed = null!, coinsHave = null!;
    [Part] private Label tishiTxt_Common = null!, tuzhiNameTxt = null!, choice = null!;

    private RecruitData order = null!;
    private int buildWidgetCount = 1;
    /// <summary>
    /// Item id of the drawing, 0 for none. It also steers Ordered, so setting it changes the row,
    /// the name and the costs, and RefreshOrder has to follow.
    /// </summary>
    private int chosenBlueprint;

    /// <summary>The event that takes the order; 0 for the works themselves.</summary>
    private int offer;

    /// <summary>
    /// A null row never matches, not even before an order has been set.
    /// </summary>
    public bool IsFor(RecruitData? row) => row is not null && row == order;

    /// <summary>It is made by a drawing.</summary>
    public bool HasBlueprint => chosenBlueprint != 0;

    /// <summary>While the drawings are offered.</summary>
    public Node? FirstBlueprint => selectTuZhi.Active ? Grid.Children.FirstOrDefault() : null;

    /// <summary>
    /// Docks opened so far less the builds that occupy them: 4 opened and 1 build leave 3.
    /// </summary>
    private static int FreeDocks => DataCenter.Data.User.OpenedBuildQueueNum - DataCenter.Data.protoBuild.Count;

    /// <summary>What is made needs a place in the stores, too.</summary>
    private static bool AreStoresTighter => DataTools.GetBackPackAvailableVolume() < FreeDocks;

    /// <summary>
    /// The smaller of free docks and free places, but at least 1: 3 docks and 2 places allow 2.
    /// With no dock free it is still 1, so the page can show an order, and Confirm has to test the
    /// docks itself.
    /// </summary>
    private static int Most => Math.Max(1, Math.Min(FreeDocks, DataTools.GetBackPackAvailableVolume()));

    /// <summary>The row that is ordered: a drawing leads to that of its profession.</summary>
    private RecruitData Ordered => chosenBlueprint == 0
        ? order
        : DatasManager.Gets<RecruitData>()
            .FirstOrDefault(row => Goods.In(row.RecruitNeed).Any(need => need.Id == chosenBlueprint)) ?? order;

    /// <summary>
    /// Worked out on each read from the present row and count, so nothing has to be renewed when
    /// either changes.
    /// </summary>
    private IEnumerable<Goods> Costs =>
        Prices.Building(Ordered.RecruitNeed, buildWidgetCount, DataCenter.Data.protoTechTree);

    /// <summary>
    /// Taken from the order that opened the page, not from Ordered, so the part card keeps its item
    /// when a drawing leads to another row.
    /// </summary>
    private int PartNeeded => order.RecruitNeed[0, 0];

    /// <summary>
    /// The drawing's count in the row it leads to, times the pieces: 1 for each piece and 3 pieces
    /// need 3. It is meant to be read while a drawing is chosen.
    /// </summary>
    private int BlueprintsNeeded =>
        buildWidgetCount * Goods.In(Ordered.RecruitNeed).FirstOrDefault(need => need.Id == chosenBlueprint).Count;

    /// <summary>How many are ordered, by which drawing, and whether she is choosing one.</summary>
    public override object? Place
    {
        // The getter's tuple must keep the types and order that the setter unpacks.
        get => (buildWidgetCount, chosenBlueprint, selectTuZhi.Active);
        set
        {
            var (count, drawing, isChoosing) = ((int, int, bool))value!;
            // A drawing used up in the meantime is dropped. This comes before Choose, which
            // redraws by the drawing.
            chosenBlueprint = DataTools.GetItemNum(drawing) > 0 ? drawing : 0;
            // Cut to Most beforehand, because Choose refuses a larger count and keeps the old one:
            // a saved 5 with room for 3 becomes 3.
            Choose(Math.Min(count, Most));
            if (isChoosing)
                OfferBlueprints();
        }
    }

    public override void RefreshData(object? data)
    {
        var limited = data as DevelopAlertPage.LimitedOrder;
        // Takes a LimitedOrder or the id of a row. Anything else is looked up as id 0, and when no
        // row is found the page stays as it is.
        if ((limited?.Row ?? DatasManager.Get<RecruitData>(data as int? ?? 0)) is not { } row)
            return;
        (order, buildWidgetCount, chosenBlueprint, offer) = (row, 1, 0, limited?.Offer ?? 0);
        partsIcon.ShowGoods(PartNeeded);
        partsName.Text = DatasManager.Get<ItemData>(PartNeeded)!.Name;
        full_Common.Alpha = 0;
        // Limited builds take no drawing, so their choice is hidden.
        blueprint.Active = !row.IsLimitedBuild;
        ShowBlueprints(false);
        RefreshOrder();
    }

    /// <summary>From the drawings back to the order, from there to the page.</summary>
    public void StepBack() => (selectTuZhi.Active ? closeBtn_selectTuZhi : closeBtn_Use).Press();

    protected override void OnCreate()
    {
        base.OnCreate();
        bgButton.OnClick = closeBtn_Use.OnClick = _ => OLUIPage.ClosePage(page);
        closeBtn_selectTuZhi.OnClick = _ => ShowBlueprints(false);
        xuanzetuzhiBtn.OnClick = _ => ChangeBlueprint();
        btn_QueKaifa.OnClick = _ => Confirm();
        addBtn_Common.OnClick = _ => Choose(buildWidgetCount + 1);
        reduceBtn_Common.OnClick = _ => Choose(buildWidgetCount - 1);
        // Most itself never exceeds the limit, so Choose stays silent here; the notice is given
        // separately when the stores, not the docks, hold the number down.
        commonMaxBtn.OnClick = _ =>
        {
            Choose(Most);
            if (AreStoresTighter)
                SayLimit();
        };
        partsTips.OnClick = _ => OLUIPage.ShowPage<ItemTipsPage>(PartNeeded);
        coinsTips.OnClick = _ => OLUIPage.ShowPage<ItemTipsPage>(ItemIds.Gold);
        foreach (var (index, dock) in docks.Index())
            dock.button.OnClick = _ => Choose(index + 1);
    }

    private static string Say(int text) => DataTools.GetLanguageString(text);

    /// <summary>
    /// Holding exactly the cost is enough: 40 held for 40 stays plain, while 39 puts the need in
    /// the colour for too few.
    /// </summary>
    private static void Write(Label need, Label have, Goods cost)
    {
        var held = DataTools.GetItemNum(cost.Id);
        need.Text = held < cost.Count ? $"<color={TooFew}>{cost.Count:N0}</color>" : $"{cost.Count:N0}";
        have.Text = DataTools.GetLanguageString(HeldText, DataTools.GetMoneyValue(held));
    }

    private static string ColourOf(Goods cost) => cost.IsHeld ? Enough : TooFew;

    private void Choose(int count)
    {
        // Too many leaves the count untouched and shows why; too few is raised to 1 below.
        if (count > Most)
        {
            SayLimit();
            return;
        }

        buildWidgetCount = Math.Max(1, count);
        RefreshOrder();
    }

    private void SayLimit()
    {
        // An earlier fade is stopped first, or it would go on dimming the notice that is shown
        // anew.
        Tweens.StopAll(full_Common);
        // Equal numbers of places and docks count as full docks, since the stores must be strictly
        // tighter to be named.
        full_Common.TextId = AreStoresTighter ? FewPlacesText : DocksFullText;
        full_Common.Alpha = 1;
        full_Common.FadeTo(0, 1).After(0.6f);
    }

    /// <summary>
    /// An item that the order does not cost comes back with count 0, so callers need no null check.
    /// </summary>
    private Goods CostOf(int item) => Costs.FirstOrDefault(cost => cost.Id == item, new(item, 0));

    private void RefreshOrder()
    {
        var free = FreeDocks;
        // Seats fill from the first: with 3 free docks and 2 pieces, seats 0 and 1 are taken, 2 is
        // free and the rest are closed. With none free all are closed, though the count is 1.
        foreach (var (index, dock) in docks.Index())
            dock.Show(
                index < Math.Min(buildWidgetCount, free) ? SeatState.Taken : index < free ? SeatState.Free : SeatState.Closed);
        reduceBtn_Common.Interactable = buildWidgetCount > 1;

        titleTxt.Text = Ordered.RecruitName;
        fubiaotiTxt.Text = Ordered.RecruitSecondTile;
        plan.Sprite = Game.Load<Sprite>($"{Ordered.RecruitImage}_plan");
        btn_QueKaifa.Price = Payment.Of(Costs);
        var (parts, coins) = (CostOf(PartNeeded), CostOf(ItemIds.Gold));
        Write(partsNeed, partsHave, parts);
        Write(coinsNeed, coinsHave, coins);
        coinsCard.Active = coins.Count > 0;
        // What remains beside the part, the coins and the drawing. Only the first gets a card, but
        // the bill of an ordinary order names them all.
        var extras = Costs.Where(cost => cost.Id != parts.Id && cost.Id != coins.Id && cost.Id != chosenBlueprint).ToList();
        ShowExtra(extras.FirstOrDefault());
        if (offer != 0)
        {
            var used = DataTools.GetLanguageString(UsedText, ColourOf(parts));
            // The price of the missing parts is added only if some are missing and nothing keeps
            // them from being sold.
            xiaohaoTxt_Common.Text = $"{Say(PiecesText)}{buildWidgetCount}{used}{parts.Count}{Say(OfText)}{partsName.Text}</color>"
                + (Shortfall.Of(parts) is { Missing.Count: > 0, NotForSale: null } lack
                    ? DataTools.GetLanguageString(RestText, lack.Price)
                    : "");
            // An order of an event has its own wording and ends here, without the bill and the
            // drawing below.
            return;
        }

        var coinWords = coins.Count < 1 ? "" : DataTools.GetLanguageString(CoinsText, ColourOf(coins), $"{coins.Count:N0}");
        xiaohaoTxt_Common.Text = DataTools.GetLanguageString(
                BillText, Enough, buildWidgetCount, ColourOf(parts), parts.Count, coinWords)
            + string.Concat(extras.Select(cost => DataTools.GetLanguageString(
                ExtraText, ColourOf(cost), cost.Count, DatasManager.Get<ItemData>(cost.Id)?.Name)));
        RefreshBlueprint();
    }

    private void ShowExtra(Goods cost)
    {
        // When there are no extras the default value arrives, whose count of 0 hides the card.
        extra.Active = cost.Count > 0;
        if (!extra.Active)
            return;
        extra.Require<Image>("Icon").Sprite = Game.Load<Sprite>(DatasManager.GetIcon(cost.Id) ?? "");
        extra.Require<Label>("Count").Text = cost.IsHeld
            ? $"{cost.Count}"
            : $"<color={TooFew}>{DataTools.GetItemNum(cost.Id)}/{cost.Count}</color>";
    }

    private void RefreshBlueprint()
    {
        // Without a drawing the icon is hidden and the button offers to choose one; with a drawing
        // the same button offers to drop it, as ChangeBlueprint does.
        var item = chosenBlueprint == 0 ? null : DatasManager.Get<ItemData>(chosenBlueprint);
        tuzhiIcon.Node.Active = item is not null;
        choice.TextId = item is null ? ChooseText : DropText;
        tuzhiNameTxt.Text = item?.Name ?? DataTools.GetLanguageString(NoBlueprintText);
        tishiTxt_Common.Text = DataTools.GetLanguageString(HintText);
        if (item is null)
            return;
        tuzhiIcon.Sprite = Game.Load<Sprite>(item.Icon);
        var need = new Goods(chosenBlueprint, BlueprintsNeeded);
        // Replaces the general hint set above with the number of drawings needed, coloured by
        // whether she holds enough.
        tishiTxt_Common.Text = DataTools.GetLanguageString(NeedsText, item.Name, ColourOf(need), need.Count);
    }

    private void ChangeBlueprint()
    {
        // One button does both: a chosen drawing is dropped at once, and only without one does the
        // chooser open.
        if (chosenBlueprint != 0)
        {
            chosenBlueprint = 0;
            RefreshOrder();
        }
        else
        {
            OfferBlueprints();
        }
    }

    private void OfferBlueprints()
    {
        // Stacks with nothing left, and items without a row or of another type, are left out.
        var owned = DataCenter.Data.Items.Values
            .Where(stack => stack.Num > 0 && DatasManager.Get<ItemData>(stack.Id)?.ItemType == ItemType.RecruitBlueprint)
            .ToList();
        if (owned.Count == 0)
        {
            UGUITools.Tell(NoneOwnedText);
            return;
        }

        // The cells of the last visit are removed, so the chooser shows the present stacks once.
        UGUITools.ClearChild(Grid);
        foreach (var stack in owned)
        {
            var cell = UGUITools.CloneUIGameObject(xuanzetuzhiItem, Grid);
            cell.Show(stack);
            cell.thisBtn.OnClick = _ =>
            {
                chosenBlueprint = stack.Id;
                ShowBlueprints(false);
                RefreshOrder();
            };
        }

        ShowBlueprints(true);
    }

    /// <summary>
    /// Chooser and order share the page, and exactly one of them is active.
    /// </summary>
    private void ShowBlueprints(bool shown) => (selectTuZhi.Active, kaifa.Active) = (shown, !shown);

    private void Confirm()
    {
        // StepOn presses this button even while the drawings are shown, and that must not send an
        // order.
        if (selectTuZhi.Active)
            return;
        if (DataTools.AreStoresFull)
        {
            OLUIPage.ClosePage(page);
            DataTools.ShowBackPackLimitAlert(DataTools.GetLanguageString(FullBagText));
            return;
        }

        // Its last day may have passed while she was choosing.
        if (offer != 0 && LimitDevelopPanel.Events.All(other => other.ID != offer))
        {
            OLUIPage.ClosePage(page);
            UGUITools.Tell(EndedText, order.RecruitName);
            return;
        }

        // Reported once stores and event have passed, and before docks and drawings are checked.
        Array.ForEach(OrderSteps, step => step.Report());
        // Needed although the count was limited when chosen: Most is never below 1, and docks may
        // have filled since. The drawings are counted here as well, because Pay leaves them out of
        // its bill.
        if (FreeDocks < buildWidgetCount)
            UGUITools.Tell(BuildYard.WhyNoDock);
        else if (chosenBlueprint != 0 && DataTools.GetItemNum(chosenBlueprint) < BlueprintsNeeded)
            UGUITools.Tell(FewBlueprintsText);
        else
            Pay();
    }

    /// <summary>
    /// An ordinary order sends the row that the drawing leads to; an event sends its own id instead
    /// of a row.
    /// </summary>
    private HttpManager.Operation Send() => offer == 0
        ? ServerManager.BuildWidget(Ordered.ID, buildWidgetCount)
        : ServerManager.LimitBuildWidget(offer, buildWidgetCount);

    /// <summary>A refusal leaves the order as it is.</summary>
    private void Pay()
    {
        // The drawing is left out of the costs, as Confirm has already counted it. Each remaining
        // item id may occur only once in Costs, since it becomes a key.
        CurrencyExchangeAlert.ShowCurrencyExchangeAlert(
            offer == 0 ? Action : LimitedAction,
            Costs.Where(cost => cost.Id != chosenBlueprint).ToDictionary(cost => cost.Id, cost => cost.Count),
            () => Send().successAction = _ =>
            {
                // Runs only when the request succeeds. The page closes before the awards of an
                // event open, and the queue tab is refreshed only if the works' page exists.
                OLUIPage.ClosePage(page);
                if (offer != 0 && DataCenter.Data.protoView.Count > 0)
                    OLUIPage.ShowPage<AwardAlertPage>();
                OLUIPage.GetUIPage<RecruitWidgetPage>()?.rwu.RefreshWindow(RecruitWidgetUI.QueuesTab);
            },
            _ => OLUIPage.ClosePage(page));
    }
}

/// <summary>A drawing that the player owns.</summary>
public sealed class DevelopTZCell : Component
{
    [Part(".")] public Button thisBtn = null!;
    [Part] private Label Itemname = null!, count = null!, desc = null!;
    [Part] private Image icon = null!;

    public void Show(ProtoItem stack)
    {
        // The item row must exist; OfferBlueprints passes only stacks whose row it has found.
        var item = DatasManager.Get<ItemData>(stack.Id)!;
        (Itemname.Text, desc.Text, count.Text) = (item.Name, item.Description, $"×{stack.Num}");
        icon.Sprite = Game.Load<Sprite>(item.Icon);
    }
}
