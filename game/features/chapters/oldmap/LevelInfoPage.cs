namespace Tideward.Features.Chapters;

/// <summary>A page for the details of the stage that it is shown with. The chart shows them in a box instead.</summary>
public sealed class LevelInfoPage : OLUIPage<LevelInfoUI>
{
    public LevelInfoPage()
        : base(UIType.Normal, UIMode.NeedBack, UICollider.Normal) => uiPath = "Prefabs/UI/MapUI/LevelInfoUI";

    public override void StepBack() => ClosePage(this);
}

/// <summary>One stage on a page of its own, with the ways back and home.</summary>
public sealed class LevelInfoUI : BaseUI
{
    [Part] private Button btn_Back = null!, btn_Home = null!;
    [Part] private LevelInfoBtn level = null!;

    public override void RefreshData(object? data)
    {
        var stage = (StageData)data!;
        level.SetObject();
        level.lbl_LevelName.Text = stage.Name;
        foreach (var (index, star) in level.stars.Index())
            star.Active = stage.IsStarComplate(index);
    }

    protected override void OnCreate()
    {
        btn_Back.OnClick = _ => OLUIPage.ShowPage<ChapterPage>();
        btn_Home.OnClick = _ => OLUIPage.ShowPage<MainPage>();
    }
}
