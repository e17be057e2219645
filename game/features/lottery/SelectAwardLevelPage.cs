namespace Tideward.Features.Lottery;

/// <summary>The level at which the player wants her pieces. It is opened with a <see cref="Question"/>.</summary>
public sealed class SelectAwardLevelPage : OLUIPage<SelectAwardLevelUI>
{
    /// <param name="Season">The one whose pieces they are.</param>
    /// <param name="Confirmed">Is told the level's position in the list.</param>
    public sealed record Question(int Season, Action<int> Confirmed);

    public SelectAwardLevelPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/ActivityUI/SelectAwardLevelUI";

    public override void StepBack() => ui.btn_close.Press();

    public override void StepOn() => ui.btn_queAwordLevel.Press();
}

/// <summary>
/// A row for each level. The one for which the season's pool is set is marked, or else the highest at which the player can wear a piece.
/// </summary>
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
        if (data is not SelectAwardLevelPage.Question question)
            return;
        selectAwordLevelList.DestroyChildren();
        itemList.Clear();
        var levels = DataTools.GetAwardLevels();
        foreach (var (index, level) in levels.Index())
        {
            var item = UGUITools.CloneUIGameObject(selectItem, selectAwordLevelList);
            item.Node.Require<Label>("rankLevelTxt").Text = $"{level}";
            item.Node.Require<Label>("desc").Text = DataTools.GetLanguageString(LevelText, level);
            item.OnClick = _ => Select(index);
            itemList.Add(item);
        }

        btn_queAwordLevel.IsAnswer = true;
        btn_queAwordLevel.OnClick = _ => question.Confirmed(selectLevelIndex);
        Select(DataCenter.Data.activity.GetValueOrDefault(question.Season)?.CurrentRewardPool is { SelectLevelIndex: >= 0 and var chosen }
            ? chosen
            : Math.Max(0, Array.FindLastIndex(levels, level => level <= DataCenter.Data.User.Level)));
    }

    protected override void OnCreate() => btn_close.OnClick = btn_close2.OnClick = _ => OLUIPage.ClosePage(page);

    private void Select(int index)
    {
        selectLevelIndex = index;
        foreach (var (place, item) in itemList.Index())
            item.Selected = place == index;
    }
}
