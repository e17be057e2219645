namespace Tideward.Features.Items;

/// <summary>The player chooses what is in a box. Shown with a <see cref="ChosenItem"/>.</summary>
public sealed class OptionalPage : OLUIPage<OptionalUI>
{
    public OptionalPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/OptionalUI/OptionalUI";

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.btn_OK.Press();
}

/// <summary>As many boxes as there are, spread over their options.</summary>
public sealed class OptionalUI : BaseUI
{
    private const int AboardText = 10055017, AskText = 10055050, ExpertsText = 10055053, NoExpertText = 10055054, AndOthersText = 10019609;
    private const int MostNames = 3;
    private const float CellsPerSecond = 20, NameRise = 12;

    [Part] public Button btn_OK = null!;
    [Part] private Button btn_Close = null!, bgButton = null!;
    [Part] private BackPackCell item = null!;
    [Part] private LoopList loopList = null!;
    [Part] private Label txt_Title = null!, txt_ItemNum = null!, reason = null!;

    private ChosenItem choice = null!;
    private WidgetQualityType quality;

    /// <summary>How often each option was taken, in the order in which they were chosen.</summary>
    private readonly OrderedDictionary<Goods, int> _itemDict = [];

    private int Total => _itemDict.Values.Sum();

    /// <summary>What she has chosen so far.</summary>
    public override object? Place
    {
        get => _itemDict.ToArray();
        set
        {
            foreach (var (option, count) in (KeyValuePair<Goods, int>[])value!)
                _itemDict[option] = count;
            ShowTotal();
        }
    }

    /// <summary>The box that she opens.</summary>
    public ItemData Box => DatasManager.Get<ItemData>(choice.Item.Id)!;

    /// <summary>What the player taps next: that option, until she has chosen something.</summary>
    public Node? WayToChoose(Goods? best) => Total > 0 ? btn_OK.Node : loopList.Seek(best)?.Find("btn_Add");

    /// <summary>Each option in the amount that one box gives.</summary>
    public static List<Goods> OptionsOf(ItemData box) =>
    [
        .. box.UsedGetPara.Where(group => group > 0)
            .Select(group => DatasManager.Get<GetGropData>(group)).OfType<GetGropData>()
            .SelectMany(group => group.Offered(DataCenter.Data.Girls.ContainsKey))
            .OrderBy(IsAboard),
    ];

    /// <summary>The pilot whom it brings is here already, so that only stubs would come of it.</summary>
    private static bool IsAboard(Goods option) => DataCenter.Data.Girls.ContainsKey(option.Pilot);

    public override void RefreshData(object? data)
    {
        choice = (ChosenItem)data!;
        _itemDict.Clear();
        quality = (WidgetQualityType)Box.ItemQualityType;
        item.ShowDropItem(Box.ID, showTips: false);
        txt_Title.Text = Box.Name;
        reason.Text = choice.Reason;
        loopList.data = OptionsOf(Box);
        loopList.ResetPosition();
        loopList.PlayCellShowAnim(CellsPerSecond);
        ShowTotal();
    }

    protected override void OnCreate()
    {
        btn_OK.Price = Payment.Goods;
        btn_Close.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
        btn_OK.OnClick = _ => Run(OnOK());
        loopList.DataChangeCallback = (cell, option) => ShowOption(cell, (Goods)option);
    }

    private void ShowOption(Node cell, Goods option)
    {
        var chosen = _itemDict.GetValueOrDefault(option);
        cell.Require<BackPackCell>("goods").ShowDropItem(option.Id, option.Count, quality: quality);
        cell.Require<Label>("name").Text = (DatasManager.GetInfo<string>(option.Id, nameof(BaseData.Name)) ?? "")
            + (IsAboard(option) ? DataTools.GetLanguageString(AboardText) : "");
        ShowExperts(cell.Require<Label>("name"), cell.Require<Label>("expert"), DatasManager.TryGet1<WidgetData>(option.Id));
        cell.Require<Label>("txt_Num").SetNumber(chosen);
        var (add, reduce) = (cell.Require<Button>("btn_Add"), cell.Require<Button>("btn_Reduce"));

        // A second letter to somebody whom the first one brings would only be worth stubs.
        add.Interactable = Total < choice.Limit && (chosen == 0 || option.Pilot == 0 || IsAboard(option));
        reduce.Interactable = chosen > 0;
        add.OnClick = _ =>
        {
            if (chosen == 0 && IsAboard(option))
                AskForStubs(option);
            else
                AddElements(option, chosen + 1);
        };
        reduce.OnClick = _ => AddElements(option, chosen - 1);
    }

    /// <summary>A piece is worth most to those who are at home in its class.</summary>
    private static void ShowExperts(Label name, Label experts, WidgetData? piece)
    {
        experts.Node.Active = piece is not null;
        name.Box.At = name.Box.At with { Y = piece is null ? 0 : NameRise };
        if (piece is null)
            return;
        var names = DataCenter.Data.Girls.Values
            .OrderByDescending(pilot => pilot.Level)
            .Select(pilot => DatasManager.Get<GirlData>(pilot.Id)!)
            .Where(pilot => DataTools.GetRecommendEquipType(pilot, piece.EquipType) == piece.EquipSubType)
            .Select(pilot => pilot.Name)
            .ToList();
        var few = string.Join('、', names.Take(MostNames));
        experts.Text = names.Count == 0
            ? DataTools.GetLanguageString(NoExpertText)
            : DataTools.GetLanguageString(ExpertsText, names.Count > MostNames ? DataTools.GetLanguageString(AndOthersText, few) : few);
    }

    private void AskForStubs(Goods option)
    {
        var pilot = DataTools.PilotOf(option.Id)!;
        var stubs = Stubs.BroughtBy(pilot).Select(goods => $"{DatasManager.Get<ItemData>(goods.Id)?.Name} ×{goods.Count}");
        UGUITools.Ask(DataTools.GetLanguageString(AskText, pilot.Name, string.Join('、', stubs)), () => AddElements(option, 1));
    }

    private void AddElements(Goods option, int count)
    {
        if (count > 0)
            _itemDict[option] = count;
        else
            _itemDict.Remove(option);
        ShowTotal();
    }

    private void ShowTotal()
    {
        txt_ItemNum.Text = $"{Total} / {choice.Limit}";
        btn_OK.Interactable = Total > 0;
        loopList.Refresh();
    }

    private IEnumerator<Wait> OnOK()
    {
        var (done, count) = (choice.Done, Total);
        var list = string.Join(';', _itemDict.Select(taken => $"{taken.Key.Id},{taken.Key.Count},{taken.Value}"));
        var request = ServerManager.ItemUse(choice.Item.Id, count, list);
        yield return request;
        if (!request.IsSuccess())
            yield break;
        page!.closeHandler = () => done?.Invoke(count);
        OLUIPage.ClosePage(page);
    }
}
