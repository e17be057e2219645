/*
 * Draws one story part as a list cell, for two lists. Show serves the playable list and ShowTold
 * the replay list; both hand Describe a text that is empty when the part may be chosen. That text
 * decides the line, the shade and whether a press chooses the part or tells the reason.
 */
namespace Tideward.Features.PersonalStory;

/// <summary>A part in the list: its place, its stars, or what is still missing for it.</summary>
public sealed class StoryPartCell : Component
{
    private const int StoryText = 10011714, ExplorationText = 10011715;
    private const int ClosedText = 10011009, UntoldText = 10011061;

    [Part(".")] private Button button = null!;
    [Part] private Label index = null!, title = null!, ornament = null!, line = null!, missionType = null!, level = null!;
    [Part] private StagePicture picture = null!;
    [Part] private RawImageLoader thing = null!;
    [Part("black")] private Node shade = null!;
    [Part] private Node stars = null!, fresh = null!;

    public void Show(RoleStageData part, Action<RoleStageData> choose)
    {
        // Covers only the stages to be won before; the opening time is checked when the part is
        // chosen.
        var missing = part.CheckOpenByStage();
        Describe(part, missing, choose);
        var isStory = part.RoleStageType == RoleStageData.Story;
        missionType.Text = DataTools.GetLanguageString(isStory ? StoryText : ExplorationText);
        level.Text = $"LV {DatasManager.Get<StageData>(part.RoleStageID)!.GetLevel()}";
        missionType.Node.Parent!.Active = missing == "";
        // An open story not yet won is fresh, any other open part shows stars, and a closed one
        // shows neither.
        fresh.Active = missing == "" && isStory && !DataTools.JudgeStageComplate(part.RoleStageID);
        stars.Active = missing == "" && !fresh.Active;

        // An exploration has none of its own, and stands where the player earned those of the story.
        var stage = DatasManager.Get<StageData>((part.InType(RoleStageData.Story) ?? part).RoleStageID)!;
        // Stars are counted from 0, in the order of the child nodes.
        foreach (var (place, star) in stars.Children.Index())
            star.Get<IconSwitcher>()!.SelectIndex = stage.IsStarComplate(place) ? 1 : 0;
    }

    /// <summary>As something that the pilot has told, or not yet.</summary>
    public void ShowTold(RoleStageData part, Action<RoleStageData> choose)
    {
        var isTold = DataTools.JudgeStageComplate(part.RoleStageID);
        // Here missing is a text number: an open part that was not won is untold, any other
        // closed. It is used only when isTold is false.
        var missing = part.CheckOpenByStage() == "" ? UntoldText : ClosedText;
        Describe(part, isTold ? "" : DataTools.GetLanguageString(missing), choose);
        level.Text = "";
        missionType.Node.Parent!.Active = fresh.Active = stars.Active = false;
    }

    /// <param name="missing">What keeps the player out; empty for nothing.</param>
    private void Describe(RoleStageData part, string missing, Action<RoleStageData> choose)
    {
        Node.Name = $"Part{part.RoleStageSubID}";
        var stage = DatasManager.Get<StageData>(part.RoleStageID)!;
        index.Text = $"{part.RoleStageSubID}";
        title.Text = stage.Name;
        ornament.Text = part.RoleStageEngTitle;
        line.Text = missing == "" ? stage.Disc : missing;
        picture.AssetName = stage.Image;
        picture.ShowMonsters(null);
        thing.AssetName = part.Thing;
        shade.Active = missing != "";
        // The handler keeps the part and reason of this drawing, so the cell must be shown again
        // after progress changes.
        button.OnClick = _ =>
        {
            if (missing == "")
                choose(part);
            else
                UGUITools.Tell(missing);
        };
    }
}
