/*
 * Lets the player browse the tech sheets and learn a blueprint. Tabs lead to ShowTab and icons to
 * Select; both end in Refresh, which redraws the points, the icons and lines of the current sheet,
 * and the panel if something is chosen. selectTabIndex and selectTechId hold the state, with 0
 * meaning no choice. Learn relies on the objection that the panel worked out at its last Show, and
 * refreshes again once the server has agreed.
 */
namespace Tideward.Features.Harbour;

/// <summary>The blueprints: three sheets with what the base can learn.</summary>
public sealed class BaseCarDevelopPage : OLUIPage<BaseCarDevelop>
{
    public BaseCarDevelopPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = nameof(BaseCarDevelop);

    protected override OperationCode[] Needs => [OperationCode.GetTechTreeInfo];

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.StepOn();
}

public sealed class BaseCarDevelop : BaseUI
{
    public const int FirstTech = 1001;

    private const int LearnSound = 100280000;
    private const float GlideSeconds = 0.25f;

    /// <summary>How much further to the right the drawing is while there is no panel beside it.</summary>
    private const float Middle = 160;

    /// <summary>Texts of the tabs.</summary>
    private static readonly int[] PageNames = [10012035, 10012036, 10012037];

    [Part] public Button btn_upgrade = null!;
    [Part] private Button backButton = null!, paper = null!, Points = null!;
    [Part] private ToggleGroupHandler tabs = null!;
    [Part] private Node iconPages = null!;
    [Part("Points/Amount")] private Label pointValue = null!;
    [Part] private BlueprintPanel right = null!;

    private int selectTabIndex;
    private int selectTechId;

    /// <summary>
    /// Looked up anew at each use, so it follows the current tab.
    /// </summary>
    private IEnumerable<BaseCarDevelopIcon> Icons => iconPages.Children[selectTabIndex].GetAllBelow<BaseCarDevelopIcon>();

    /// <summary>What a lesson points at.</summary>
    public BaseCarDevelopIcon GetFirstIcon() =>
        iconPages.GetAllBelow<BaseCarDevelopIcon>(includeInactive: true).First(icon => icon.techId == FirstTech);

    /// <summary>The chosen blueprint; 0 for none.</summary>
    public override object? Place
    {
        get => selectTechId;
        // Opens or closes the panel as a tap would. The tab is not part of the place.
        set => Select((int)value!);
    }

    public override void RefreshData(object? data)
    {
        // Keeps RegisterButton from setting off the handler; ShowTab is called once below instead.
        tabs.action = null;
        tabs.RegisterButton([.. PageNames.Select(DataTools.GetLanguageString)], selectTabIndex);
        tabs.action = ShowTab;
        ShowTab(selectTabIndex);
    }

    public void StepOn()
    {
        // The panel is open only while a blueprint is chosen, so without a choice this does
        // nothing.
        if (right.Node.Active)
            btn_upgrade.Press();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        backButton.OnClick = _ => OLUIPage.ClosePage(page);
        paper.OnClick = _ => Select(0);
        Points.OnClick = _ => OLUIPage.ShowPage<ItemTipsPage>(ItemIds.TechPoint);
        btn_upgrade.Price = Payment.Goods;
        btn_upgrade.OnClick = _ => Learn();
        // Hidden sheets are included because handlers are set only here, not when a tab opens.
        foreach (var icon in iconPages.GetAllBelow<BaseCarDevelopIcon>(includeInactive: true))
            icon.button.OnClick = _ => Select(icon.techId);
    }

    private void ShowTab(int index)
    {
        selectTabIndex = index;
        foreach (var (tab, sheet) in iconPages.Children.Index())
            sheet.Active = tab == index;
        // The choice belonged to the sheet that was left, so it is dropped. This also refreshes
        // the new sheet.
        Select(0);
    }

    private void Select(int techId)
    {
        // Has to come before Refresh, which reads it to mark the icon and fill the panel.
        selectTechId = techId;
        right.Node.Active = techId != 0;
        Refresh();
        var box = iconPages.Get<Box>()!;
        // A glide that is still running would pull the box towards its old target. The new one
        // starts from wherever the box is now.
        Tweens.StopAll(box);
        Tween.To(box.At.X, techId == 0 ? Middle : 0, GlideSeconds, x => box.At = new(x, 0))
            .Eased(Ease.OutCubic).On(box).InRealTime();
    }

    private void Refresh()
    {
        pointValue.Text = DataTools.GetMoneyValue(DataTools.GetItemNum(ItemIds.TechPoint));
        foreach (var icon in Icons)
            icon.Refresh(icon.techId == selectTechId);
        foreach (var line in iconPages.Children[selectTabIndex].GetAllBelow<BaseCarDevelopLine>())
            line.Refresh();
        if (selectTechId != 0)
            right.Show(DatasManager.Get<MCVTechTreeData>(selectTechId)!);
    }

    private void Learn()
    {
        if (right.Objection is { } objection)
        {
            UGUITools.Tell(objection);
            return;
        }

        // The player may choose another blueprint before the answer comes, so the effect needs its
        // own copy of the id.
        var learned = selectTechId;
        ServerManager.TechTreeNodeLevelUp(learned).successAction = _ =>
        {
            InterfaceSound.Play(LearnSound);
            Refresh();
            Icons.First(icon => icon.techId == learned).LevelUpEffect();
        };
    }
}
