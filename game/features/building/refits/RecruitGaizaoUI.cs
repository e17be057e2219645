/*
 * Lets the player pick a refit, see what it takes, and either make it or pay to end its rest.
 * Refresh loads the open group and its refits and has to run before there is anything to choose;
 * it ends in ShowChoice, which draws cells, needs and prices from datas and selectIndex. A press
 * on a cell, a purchase and a finished request come back to ShowChoice as well. Between those,
 * OnStep calls ShowPrice, which swaps the make button for the speed-up button as the rest starts
 * or runs out.
 */
namespace Tideward.Features.Building;

/// <summary>
/// The workshop's refits: one piece for each slot, made of parts and gold. The workbench rests afterwards, and diamonds cut that
/// short.
/// </summary>
public sealed class RecruitGaizaoUI : BaseUI
{
    private const int SureText = 10011991, SureEndText = 10011992, HelpTitleText = 10010635, HelpText = 10011757, FullBagText = 10011749;
    private const string OpenKey = "一体机改造开启时间", CloseKey = "一体机改造关闭时间";
    private const string ExchangeKey = "RecruitGaizao";

    /// <summary>Where the mecha stands: between the pieces and the panel, which is wider once a refit is looked at.</summary>
    private const float Alone = 50, BesideNeeds = 16, SlideSeconds = 0.25f;

    [Part("equips")] private RecruitGaizaoCell1[] equips = [];
    [Part("needItems")] private RecruitGaizaoCell2[] needItems = [];
    [Part] private Button btn_help = null!, btn_ok = null!, btn_speed = null!, btn_test = null!;
    [Part] private EquipPreviewUI spineContent = null!;
    [Part] private Label goldText = null!, costText = null!, title = null!, suitName = null!;
    [Part] private Node openPanel = null!, noSpeedContent = null!, suit = null!;
    [Part] private SuitBonuses bonuses = null!;
    [Part] private Box stand = null!;

    private SuitDevelopGroupData? group;
    private SuitDevelopData[] datas = [];
    /// <summary>
    /// The price last drawn; -1 makes the next ShowPrice draw again whatever the price is.
    /// </summary>
    private int shownCost = -1;

    /// <summary>What the new pieces are together.</summary>
    private SuitData? whole;

    /// <summary>The refit that is looked at; below 0 none is.</summary>
    public int selectIndex { get; private set; } = -1;

    /// <summary>
    /// A missing opening or closing row counts as closed, as does having no group marked open.
    /// </summary>
    public static bool IsOpen => Group is not null && DatasManager.GetSysdata(OpenKey) is { } opening
        && DatasManager.GetSysdata(CloseKey) is { } closing
        && Timestamps.IsOnOffer(DataCenter.Data.UTCServerTime, opening.Value, closing.Value);

    /// <summary>The refit that is looked at. With null the player looks at none.</summary>
    public override object? Place
    {
        get => selectIndex;
        set
        {
            // Anything that is not an int, null included, becomes -1. While the node is inactive
            // only the index is kept, and the next ShowChoice, for example the one at the end of
            // Refresh, draws it.
            selectIndex = value as int? ?? -1;
            if (Node.ActiveInTree)
                ShowChoice();
        }
    }

    /// <summary>
    /// If several groups are open, the last one in the table wins.
    /// </summary>
    private static SuitDevelopGroupData? Group =>
        DatasManager.Gets<SuitDevelopGroupData>().LastOrDefault(group => group.IsOpen > 0);

    /// <summary>
    /// ElementAtOrDefault gives null for -1 and for an index past the end, so a test for null is
    /// enough for callers, even after a Refresh that left fewer refits.
    /// </summary>
    private SuitDevelopData? Selected => datas.ElementAtOrDefault(selectIndex);

    /// <summary>
    /// Time is sold in whole steps: with a step of 60 seconds at a price of 2, a rest of 150
    /// seconds is 2.5 steps, rounded up to 3, and costs 6. No selection or no rest gives 0, which
    /// ShowPrice reads as ready to make.
    /// </summary>
    private int SpeedUpPrice => Selected is { AccelerateDiamond: [var step, var price] } refit
        ? (int)Math.Ceiling(RecruitGaizaoCell1.RestOf(refit).TotalSeconds / step) * price
        : 0;

    public void Refresh()
    {
        group = Group;
        // Cut to the number of cells, so that one index fits both datas and equips.
        datas = [.. DatasManager.Gets<SuitDevelopData>().Where(refit => refit.GroupId == group?.ID).Take(equips.Length)];
        // Keyed by EquipType for the preview. ToDictionary throws on a repeated key, so a group
        // must not hold two refits for the same slot.
        var pieces = datas.Select(refit => refit.RecruitPrew)
            .ToDictionary(piece => (WidgetType)DatasManager.Get<WidgetData>(piece)!.EquipType);
        spineContent.Fill(model: 0, pieces);
        // The suit is read from the first refit's piece alone; the other pieces are not checked
        // against it.
        whole = DatasManager.TryGet1<SuitData>(
            datas.Select(refit => DatasManager.Get<WidgetData>(refit.RecruitPrew)!.SuitID).FirstOrDefault());
        if (whole is not null)
        {
            suitName.Text = whole.SuitName;
            bonuses.Show(whole);
        }

        btn_test.Node.Active = DatasManager.TryGet1<StageData>(group?.TestBattleId ?? 0) is not null;
        ShowChoice();
    }

    /// <summary>Enter presses the red button.</summary>
    public void StepOn() => btn_ok.Press();

    protected override void OnCreate()
    {
        base.OnCreate();
        foreach (var (index, cell) in equips.Index())
            cell.button.OnSwitch = _ => Select(index);
        btn_help.OnClick = _ => UGUITools.ShowGeneralAlter(
            DataTools.GetLanguageString(HelpText), DataTools.GetLanguageString(HelpTitleText), scroll: true, refusal: PressSound.None);
        (btn_ok.Price, btn_speed.Price) = (Payment.Goods, Payment.Salt);
        btn_ok.OnClick = _ => Develop();
        btn_speed.OnClick = _ => AskToSpeedUp();
        btn_test.OnClick = _ =>
        {
            // A second press while a battle is starting does nothing. The group is there by now,
            // since Refresh hides this button unless the group names a stage that exists.
            if (!Battle.IsStarting && DatasManager.Get<StageData>(group!.TestBattleId) is { } stage)
                Game.instance.Run(Battle.StartBattle(new FittingSortie(stage)));
        };
    }

    protected override void OnStep()
    {
        base.OnStep();
        // The rest runs down while the panel is open, so the price is worked out at every step;
        // ShowPrice returns early until it changes.
        if (Selected is not null)
            ShowPrice();
    }

    private void Select(int index)
    {
        // Pressing the selected refit again puts it away.
        selectIndex = index == selectIndex ? -1 : index;
        ShowChoice();
    }

    /// <summary>The refits, and what the one that is looked at takes of what she has.</summary>
    public void ShowChoice()
    {
        foreach (var (index, cell) in equips.Index())
        {
            cell.Node.Active = index < datas.Length;
            if (cell.Node.Active)
                cell.Show(datas[index], index == selectIndex);
        }

        openPanel.Active = Selected is not null;
        suit.Active = Selected is null && whole is not null;
        stand.MoveTo(stand.At with { X = openPanel.Active ? BesideNeeds : Alone }, SlideSeconds).InRealTime();
        if (Selected is not { } refit)
            return;
        title.Text = refit.RecruitName;
        goldText.SetNumber(refit.RecruitMoney, "N0");
        var needs = Goods.In(refit.RecruitNeed).ToList();
        // RecruitStages and RecruitShopOpens are matched to the needs by position. Where either
        // list is shorter, the default of 0 means no stage to go to, or not for sale.
        foreach (var (index, cell) in needItems.Index())
        {
            cell.Node.Active = index < needs.Count;
            if (cell.Node.Active)
                cell.Show(
                    needs[index], refit.RecruitStages.ElementAtOrDefault(index),
                    refit.RecruitShopOpens.ElementAtOrDefault(index) > 0, ShowChoice);
        }

        shownCost = -1;
        ShowPrice();
    }

    private void ShowPrice()
    {
        var cost = SpeedUpPrice;
        if (cost == shownCost)
            return;
        shownCost = cost;
        btn_speed.Node.Active = cost > 0;
        btn_ok.Node.Active = noSpeedContent.Active = cost == 0;
        costText.SetNumber(cost);
    }

    private void Develop()
    {
        if (Selected is not { } refit)
            return;
        if (DataTools.AreStoresFull)
        {
            DataTools.ShowBackPackLimitAlert(DataTools.GetLanguageString(FullBagText));
            return;
        }

        var costs = Goods.In(refit.RecruitNeed).ToDictionary(cost => cost.Id, cost => cost.Count);
        // Gold comes from RecruitMoney. The indexer sets the entry, so it would replace a gold
        // amount in RecruitNeed and not add to it.
        costs[ItemIds.Gold] = refit.RecruitMoney;
        // The request is sent from the callback, so nothing is spent by opening the alert.
        CurrencyExchangeAlert.ShowCurrencyExchangeAlert(
            ExchangeKey, costs, () => ServerManager.SuitDevelopExecute(refit.ID).successAction = _ => ShowAward());
    }

    private void ShowAward()
    {
        // Drawn first, so the new rest and what is left of the materials already stand behind the
        // page with the piece. If nothing was awarded, no page opens.
        ShowChoice();
        if (DataCenter.Data.AwardedPieces.Take(1).ToList() is { Count: > 0 } made)
            OLUIPage.ShowPage<GetWidgetPanelPage>(made);
    }

    private void AskToSpeedUp()
    {
        if (Selected is not { } refit)
            return;
        // The callback holds on to this refit, so the request goes to it even if the selection
        // changes while the question is open.
        CurrencyExchangeAlert.AskToPay(
            SpeedUpPrice, $"{DataTools.GetLanguageString(SureText)}{SpeedUpPrice}{DataTools.GetLanguageString(SureEndText)}",
            () => ServerManager.SuitDevelopAccelerate(refit.ID).successAction = _ => ShowChoice());
    }
}
