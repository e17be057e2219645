namespace Tideward.Features.Chapters;

/// <summary>
/// The postcard of a stage: the place at large, what is told of it, and the stars won there. Show it with a <see cref="Card"/>.
/// </summary>
public sealed class LevelInfoPage : OLUIPage<LevelInfoUI>
{
    public LevelInfoPage()
        : base(UIType.Normal, UIMode.NeedBack, UICollider.Normal) => uiPath = "Prefabs/UI/MapUI/LevelInfoUI";

    public override void StepBack() => ui.btn_Back.Press();

    /// <summary>The chart still lies below as the player left it, unless the day has turned since.</summary>
    public void PutAway()
    {
        if (IsComingBack)
        {
            ClosePage(this);
            return;
        }

        RemoveFromCurrentPageNodes(this);
        Hide();
    }

    public sealed record Card(StageData Stage) : IPurpose;
}

/// <summary>The card lies on frosted glass over the chart, and the glass draws together when it is put away.</summary>
public sealed class LevelInfoUI : BaseUI
{
    private static readonly Vector2 Open = new(5000);

    [Part] public Button btn_Back = null!;
    [Part] private Button btn_Home = null!, bgButton = null!;
    [Part] private LevelInfoBtn level = null!;
    [Part] private StagePicture picture = null!;
    [Part] private Label number = null!, line = null!;
    [Part] private MapPageGlass glass = null!;
    [Part("glass")] private RawImage backdrop = null!;
    [Part] private Box iris = null!;
    [Part] private Node won = null!;

    /// <summary>The chart has the bar, and a season's page hasn't.</summary>
    private bool hadBar;

    public override void RefreshData(object? data)
    {
        var stage = ((LevelInfoPage.Card)data!).Stage;
        level.SetObject();
        (level.lbl_LevelName.Text, number.Text, line.Text) = (stage.Name, stage.Title, stage.Disc);
        foreach (var (index, star) in level.stars.Index())
            star.Active = stage.IsStarComplate(index);
        won.Active = DataTools.JudgeStageComplate(stage.ID);
        picture.AssetName = stage.Image;
        picture.ShowMonsters(stage);
        iris.Size = Open;
        glass.RefreshBackground(backdrop);
    }

    protected override void OnEnable()
    {
        hadBar = MenuBar.enabled;
        MenuBar.SetEnabled(false);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        MenuBar.SetEnabled(hadBar);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        (glass.camera, glass.backgroundImage, glass.maskImage) = (OLUIRoot.Create().fixedCamera, backdrop, iris);
        btn_Back.OnClick = bgButton.OnClick = _ => PutAway();
        btn_Home.OnClick = _ => OLUIPage.ShowPage<MainPage>();
    }

    /// <summary>A second tap while the glass draws together does nothing.</summary>
    private void PutAway()
    {
        if (iris.Size == Open)
            Run(glass.Narrow(((LevelInfoPage)page!).PutAway));
    }
}
