namespace Tideward.Features.PersonalStory;

/// <summary>
/// A part of a story at a glance: its place, and whether the pilot has told it, could tell it, or keeps it for later.
/// </summary>
public sealed class StoryThumb : Component
{
    [Part] private Label index = null!;
    [Part] private StagePicture picture = null!;
    [Part] private RawImageLoader thing = null!;
    [Part] private Node shade = null!, told = null!;

    public void Show(RoleStageData part)
    {
        index.Text = $"{part.RoleStageSubID}";
        picture.AssetName = DatasManager.Get<StageData>(part.RoleStageID)!.Image;
        picture.ShowMonsters(null);
        thing.AssetName = part.Thing;
        told.Active = DataTools.JudgeStageComplate(part.RoleStageID);
        shade.Active = part.CheckOpenByStage() != "";
    }
}
