namespace Tideward.UI;

/// <summary>The options of a sort alert, at most seven, and who hears the choice.</summary>
public sealed class SortData
{
    private const int SortText = 10010436;
    private const int FilterText = 10014096;

    private static readonly int[] SkinOrders = [10010276, 10010437, 10010438, 10010439, 10010440];
    private static readonly int[] Professions = [10010095, 10010093, 10010240, 10010241, 10010242, 10010243, 10010244];

    /// <summary>The option that is marked at first.</summary>
    public int index;

    public string title = "";
    public List<string> texts = [];
    public Action<int>? callBack;

    /// <summary>0 offers the orders of skins, any other the professions.</summary>
    public SortData Init(int type)
    {
        title = DataTools.GetLanguageString(type == 0 ? SortText : FilterText);
        texts = [.. (type == 0 ? SkinOrders : Professions).Select(id => DataTools.GetLanguageString(id))];
        return this;
    }
}

/// <summary>Lets the player pick one of a few options; shown with a <see cref="SortData"/>.</summary>
public sealed class SortAlertPage : OLUIPage<SortAlertUI>
{
    public SortAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "SortAlertUI";
        destoryOnDisable = true;
    }

    public override void StepBack() => ui.closeBtn.Press();
}

/// <summary>The orders that a list can be put in, to choose one from.</summary>
public sealed class SortAlertUI : BaseUI
{
    private const int TitleText = 10010436;

    [Part] internal Button closeBtn = null!;
    [Part] private Button queButton = null!, bgButton = null!;
    [Part("Title")] private Label titletxt = null!;
    [Part] private Button[] types = [];
    private int typeIndex;

    public override void RefreshData(object? data)
    {
        if (data is not SortData sort)
            return;
        titletxt.TextId = TitleText;
        foreach (var (index, slot) in types.Index())
        {
            slot.Node.Active = index < sort.texts.Count;
            slot.Node.Require<Label>("Text").Text = sort.texts.ElementAtOrDefault(index) ?? "";
            slot.OnClick = _ => Select(index);
        }

        Select(sort.index);
        queButton.OnClick = _ =>
        {
            sort.callBack?.Invoke(typeIndex);
            OLUIPage.ClosePage(page);
        };
    }

    protected override void OnCreate() => closeBtn.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);

    private void Select(int option)
    {
        typeIndex = option;
        foreach (var (index, slot) in types.Index())
            slot.Node.Find("select")!.Active = slot.Selected = index == option;
    }
}
