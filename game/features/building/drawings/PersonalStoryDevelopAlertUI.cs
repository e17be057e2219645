/*
 * Lets the player choose a slot, a level and a number, shows the price, and orders the pieces from
 * the server. RefreshData must come first, as it loads the rows and levels that nearly everything
 * else reads. Every choice of slot, level or sheet passes through Choose, which sets equipPos and
 * rank, redraws the slots and pieces and puts the number back to 1. ShowCosts then draws what
 * depends on the number, and Develop checks room and materials before it sends the order.
 */
namespace Tideward.Features.Building;

/// <summary>Which piece of the set, for which level and how many; and what that takes.</summary>
public sealed class PersonalStoryDevelopAlertUI : BaseUI, NumberChooserView.IOnButtonClick
{
    private const int ShortText = 10010618, FullBagText = 10011749, LevelText = 10011584;
    private const float PaleTab = 0.5f;

    /// <summary>The step of the lesson about own gear that points at the button.</summary>
    private const int Lesson = 23, LessonStep = 3;

    /// <summary>What <see cref="RoleDevelopData.RoleDevelopPos"/> calls the slots, in the order of their buttons.</summary>
    private static readonly int[] Positions = [4, 1, 2, 3];

    /// <summary>
    /// Public because the page presses them for StepBack and StepOn.
    /// </summary>
    [Part] public Button btn_close = null!, btn_confirm = null!;
    [Part] private Button bgButton = null!;
    [Part("Container/Tag/Title")] private Label title = null!;
    [Part("equipMenu")] private Button[] equipMenu = [];
    [Part] private ToggleGroupHandler btn_Toggle = null!;
    [Part] private NumberChooserView exchange = null!;
    [Part("pieces")] private BackPackCell[] pieces = [];
    [Part("materialList")] private SkillCostCard[] materialList = [];
    [Part("materialList")] private Node costs = null!;
    [Part("Price")] private Node costsCaption = null!;

    /// <summary>Stands in place of the price while the player couldn't wear the piece.</summary>
    [Part] private Label tooEarly = null!;

    /// <summary>Offered to a player who has one.</summary>
    [Part] private Toggle keySheet = null!;

    private RoleDevelopFrontData? front;
    private RoleDevelopData[] rows = [];
    private int[] levels = [];
    /// <summary>
    /// Both are indices, not values from the tables: equipPos counts the buttons in equipMenu, rank
    /// the entries in levels.
    /// </summary>
    private int equipPos, rank;

    /// <summary>Null where the set has no such piece at this level.</summary>
    private RoleDevelopData? Chosen => RowOf(equipPos);

    private bool CanWear => IsReached(levels[rank]);

    /// <summary>
    /// Without a row the table has no lines, so there is no cost, and only room and
    /// AtOnce.Exchanged limit the number.
    /// </summary>
    private IEnumerable<Goods> CostsOfOne => Goods.In(Chosen?.RoleDevelopCost ?? new int[0, 2]);

    private IEnumerable<Goods> Costs => CostsOfOne.Select(cost => cost with { Count = cost.Count * exchange.number });

    /// <summary>As many as the player can pay, and the stores have room for.</summary>
    private int Most => Math.Clamp(
        CostsOfOne.Select(cost => DataTools.GetItemNum(cost.Id) / cost.Count).Append(DataTools.GetBackPackAvailableVolume()).Min(),
        1, AtOnce.Exchanged);

    /// <summary>The piece and its level, by which sheet it is made, and how many.</summary>
    public override object? Place
    {
        get => (equipPos, rank, keySheet.IsOn, exchange.number);
        set
        {
            var (slot, level, bySheet, number) = ((int, int, bool, int))value!;
            // Must precede Choose, as the switch changes the rows that Choose reads. It stays off
            // if the sheet is no longer offered.
            keySheet.IsOn = bySheet && keySheet.Node.Active;
            Choose(slot, level);
            // Comes after Choose, which would set the number back to 1.
            exchange.SetNumber(number);
            ShowCosts();
        }
    }

    public override void RefreshData(object? data)
    {
        if (data is not int set)
            return;
        front = Array.Find(DatasManager.Gets<RoleDevelopFrontData>(), front => front.RoleDevelopFrontID == set);
        title.Text = front?.RoleDevelopFrontTitle ?? "";
        // Quietly, or the handler would load rows and choose before this set is ready.
        keySheet.SetQuietly(false);
        keySheet.Node.Active = front is { RoleDevelopKeyID: > 0 } && DataTools.GetItemNum(ItemIds.KeySheet) > 0;
        rows = RoleDevelopData.Of(set);
        levels = [.. rows.Select(row => row.RoleDevelopGrade).Distinct().Order()];
        // No action is attached while the tabs are built, so that building them can't call
        // ChooseLevel.
        btn_Toggle.action = null;
        btn_Toggle.RegisterButton([.. levels.Select(level => $"LV {level}")], autoSelect: -1);
        foreach (var (level, tab) in levels.Zip(btn_Toggle.toggles))
            tab.Node.Get<Group>()!.Alpha = IsReached(level) ? 1 : PaleTab;
        btn_Toggle.action = ChooseLevel;
        // Opens at the highest level reached: with levels 10, 20 and 30, a player of level 25
        // starts at index 1. If none is reached, the search gives -1, which becomes 0.
        Choose(0, Math.Max(0, Array.FindLastIndex(levels, IsReached)));
    }

    public void OnAddClick(Button button) => ShowCosts();

    public void OnReduceClick(Button button) => ShowCosts();

    public void OnMinClick(Button button) => ShowCosts();

    public void OnMaxClick(Button button) => ShowCosts();

    protected override void OnCreate()
    {
        btn_close.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
        btn_confirm.OnClick = _ => Develop();
        exchange.onButtonClick = this;
        keySheet.Changed += isOn =>
        {
            // Only the rows change; tabs and levels stay. A slot without a row in the other set
            // gets a disabled button.
            rows = RoleDevelopData.Of(isOn ? front!.RoleDevelopKeyID : front!.RoleDevelopFrontID);
            Choose(equipPos, rank);
        };
        foreach (var (slot, button) in equipMenu.Index())
            button.OnClick = _ => Choose(slot, rank);
    }

    private static bool IsReached(int level) => level <= DataCenter.Data.User.Level;

    /// <summary>
    /// Slot 0 looks for position 4, slot 1 for position 1.
    /// </summary>
    private RoleDevelopData? RowOf(int slot) =>
        Array.Find(rows, row => row.RoleDevelopPos == Positions[slot] && row.RoleDevelopGrade == levels[rank]);

    private static IEnumerable<(WidgetData Piece, WidgetQualityType Quality)> PiecesOf(RoleDevelopData? row)
    {
        // A missing row makes the comparison false, so nothing is returned. Column 0 holds the
        // piece, column 1 its quality.
        for (var piece = 0; piece < row?.RoleDevelopShow.GetLength(0); piece++)
        {
            var (id, quality) = (row.RoleDevelopShow[piece, 0], row.RoleDevelopShow[piece, 1]);
            yield return (DatasManager.Get<WidgetData>(id)!, (WidgetQualityType)quality);
        }
    }

    private void ChooseLevel(int level)
    {
        if (IsReached(levels[level]))
        {
            Choose(equipPos, level);
            return;
        }

        // The tab tapped is out of reach, so the mark returns to the level still chosen.
        btn_Toggle.SetQuietly(rank);
        UGUITools.ShowFloatWords(DataTools.GetLanguageString(LevelText, levels[level]), refusal: InterfaceSound.Locked);
    }

    private void Choose(int slot, int level)
    {
        (equipPos, rank) = (slot, level);
        // Quietly, so that marking the tab doesn't lead back here through ChooseLevel.
        btn_Toggle.SetQuietly(level);
        foreach (var (index, button) in equipMenu.Index())
        {
            button.Selected = index == equipPos;
            button.Interactable = RowOf(index) is not null;
            var icon = button.Node.Require<DevelopIconLoopSwitch>("equipIcon");
            icon.isUpdate = button.Selected;
            icon.Show([.. PiecesOf(RowOf(index))]);
        }

        foreach (var (index, cell) in pieces.Index())
        {
            cell.Node.Active = index < Chosen?.RoleDevelopShow.GetLength(0);
            if (!cell.Node.Active)
                continue;
            // Exists only to be shown in the cell and its tips; the player doesn't own it.
            var piece = new ProtoWidget
            {
                WidgetConfigId = Chosen!.RoleDevelopShow[index, 0],
                QualityType = (WidgetQualityType)Chosen.RoleDevelopShow[index, 1],
                Level = Chosen.RoleDevelopGrade,
                UseLevel = Chosen.RoleDevelopGrade,
            };
            cell.ShowDropItem(piece.WidgetConfigId, quality: piece.QualityType);
            cell.button.OnClick = _ => OLUIPage.ShowPage<EquipTipsPage>(piece);
        }

        // The scarcest material decides: at 10 for each piece, 35 held allow 3. Most never falls
        // below 1, so the price of one is shown even to a player who can't pay it.
        exchange.numberMax = CanWear ? Most : 1;
        exchange.SetNumber(1);
        ShowCosts();
    }

    private void ShowCosts()
    {
        var price = Costs.ToList();
        btn_confirm.Price = Payment.Of(price);
        // Cards beyond the last cost get null.
        foreach (var (index, card) in materialList.Index())
            card.Show(index < price.Count ? price[index] : null);
        costs.Active = costsCaption.Active = CanWear;
        tooEarly.Text = CanWear ? "" : DataTools.GetLanguageString(LevelText, levels[rank]);
        btn_confirm.Interactable = CanWear && Chosen is not null;
        exchange.ShowLimits();
    }

    private void Develop()
    {
        if (Chosen is not { } row)
            return;
        // Room is checked before materials, and this way out closes the page first.
        if (DataTools.AreStoresFull)
        {
            OLUIPage.ClosePage(page);
            DataTools.ShowBackPackLimitAlert(DataTools.GetLanguageString(FullBagText));
            return;
        }

        // Her story brings drawings, but no shells.
        if (Costs.Any(cost => cost.Id != ItemIds.Gold && !cost.IsHeld))
        {
            UGUITools.Tell(ShortText);
            return;
        }

        // What can still be missing here is gold, and IsHeldOrTell tells her so itself.
        if (!Costs.All(cost => cost.IsHeldOrTell()))
            return;

        new FunnelStep("125_Tutorial_Execute_Rezidiz_SpecialGear", Guide: Lesson, Step: LessonStep).Report();
        // The page closes only on success; otherwise it stays open with the choice intact.
        ServerManager.WidgetExchange(row.ID, exchange.number).successAction = _ =>
        {
            OLUIPage.ClosePage(page);
            OLUIPage.ShowPage<GetWidgetPanelPage>(DataCenter.Data.AwardedPieces.ToList());
        };
    }
}
