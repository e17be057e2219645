namespace Tideward.Features.PersonalStory;

/// <summary>A part in the list: its place, its stars, or what is still missing for it.</summary>
public sealed class StoryPartCell : Component
{
    private const int StoryText = 10011714, ExplorationText = 10011715;

    [Part(".")] private Button button = null!;
    [Part] private Label index = null!, title = null!, ornament = null!, line = null!, missionType = null!;
    [Part] private StagePicture picture = null!;
    [Part] private RawImageLoader thing = null!;
    [Part("black")] private Node shade = null!;
    [Part] private Node stars = null!, fresh = null!;

    public void Show(RoleStageData part, Action<RoleStageData> choose)
    {
        Node.Name = $"Part{part.RoleStageSubID}";
        var stage = DatasManager.Get<StageData>(part.RoleStageID)!;
        var missing = part.CheckOpenByStage();
        var isOpen = missing == "";
        index.Text = $"{part.RoleStageSubID}";
        title.Text = stage.Name;
        ornament.Text = part.RoleStageEngTitle;
        line.Text = isOpen ? stage.Disc : missing;
        picture.AssetName = stage.Image;
        picture.ShowMonsters(null);
        thing.AssetName = part.Thing;
        shade.Active = !isOpen;
        missionType.Node.Parent!.Active = isOpen;
        var isStory = part.RoleStageType == RoleStageData.Story;
        missionType.Text = DataTools.GetLanguageString(isStory ? StoryText : ExplorationText);
        fresh.Active = isOpen && isStory && !DataTools.JudgeStageComplate(stage.ID);
        stars.Active = isOpen && !fresh.Active;
        foreach (var (place, star) in stars.Children.Index())
            star.Get<IconSwitcher>()!.SelectIndex = stage.IsStarComplate(place) ? 1 : 0;
        button.OnClick = _ =>
        {
            if (isOpen)
                choose(part);
            else
                UGUITools.ShowGeneralAlter(missing);
        };
    }
}
