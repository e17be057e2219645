namespace Tideward.Features.Lottery;

/// <summary>The level at which the player wants her pieces. Shown with an action that is told its position in the list.</summary>
public sealed class SelectAwardLevelPage : OLUIPage<SelectAwardLevelUI>
{
    public SelectAwardLevelPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/ActivityUI/SelectAwardLevelUI";

    public override void StepBack() => ui.btn_close.Press();

    public override void StepOn() => ui.btn_queAwordLevel.Press();
}

/// <summary>A row for each level. The one that was chosen last is marked.</summary>
public sealed class SelectAwardLevelUI : BaseUI
{
    private const int LevelText = 10011577;

    [Part] public Button btn_close = null!, btn_queAwordLevel = null!;
    [Part] private Button btn_close2 = null!;
    [Part] private Node selectAwordLevelList = null!;
    [Part] private Button selectItem = null!;

    private readonly List<Button> itemList = [];
    private int selectLevelIndex;

    public override void RefreshData(object? data)
    {
        if (data is not Action<int> callback)
            return;
        selectAwordLevelList.DestroyChildren();
        itemList.Clear();
        foreach (var (index, level) in DataTools.GetAwardLevels().Index())
        {
            var item = UGUITools.CloneUIGameObject(selectItem, selectAwordLevelList);
            item.Node.Require<Label>("rankLevelTxt").Text = $"{level}";
            item.Node.Require<Label>("desc").Text = DataTools.GetLanguageString(LevelText, level);
            item.OnClick = _ => Select(index);
            itemList.Add(item);
        }

        btn_queAwordLevel.IsAnswer = true;
        btn_queAwordLevel.OnClick = _ => callback(selectLevelIndex);
        Select(selectLevelIndex);
    }

    protected override void OnCreate() => btn_close.OnClick = btn_close2.OnClick = _ => OLUIPage.ClosePage(page);

    private void Select(int index)
    {
        selectLevelIndex = index;
        foreach (var (place, item) in itemList.Index())
            item.Selected = place == index;
    }
}
