/*
 * Replays the story parts that a pilot has already told. RefreshData needs the pilot's ID as an
 * int and lists all her story parts; the cells call Select only for those already won. Select
 * looks up the scenes for the way stored for that part, and Tell plays them one by one.
 */
namespace Tideward.Features.PersonalStory;

/// <summary>The parts that a pilot has told, to be heard again without their fights. Its data is the pilot.</summary>
public sealed class AppreciatePage : OLUIPage<AppreciateUI>
{
    public AppreciatePage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/PersonalStoryUI/AppreciateUI";

    public override void StepBack() => ClosePage(this);
}

public sealed class AppreciateUI : BaseUI
{
    [Part] private Button btn_Back = null!;
    [Part] private LoopList stroylist = null!;
    [Part] private Label title2 = null!, title3 = null!, chapterDisc = null!;

    public override void RefreshData(object? data)
    {
        var story = DatasManager.Get<RoleStoryData>((int)data!)!;
        title2.Text = story.RoleStoryTitle;
        title3.Text = story.RoleStoryEngTitle;
        // The data holds a backslash and an n as two characters, and these are what is removed:
        // "one\ntwo" becomes "onetwo".
        chapterDisc.Text = story.RoleStoryDescripte.Replace(@"\n", "");
        stroylist.data = StoryParts.Stories(story.ID);
    }

    protected override void OnCreate()
    {
        btn_Back.OnClick = _ => OLUIPage.ClosePage(page!);
        stroylist.DataChangeCallback = (cell, part) => cell.Get<StoryPartCell>()!.ShowTold((RoleStageData)part, Select);
    }

    private void Select(RoleStageData part) =>
        Tell(new(DatasManager.Get<ScenarioData>(part.RoleStageID)!.ScenesOn(
            LocalUserStorage.storyWays.TryGetValue(part.ID, out var way) ? way : null)));

    /// <summary>Plays one scene after another.</summary>
    private void Tell(Queue<ScenarioData.Dialog> scenes)
    {
        // Each dialog's end calls Tell again with the same queue, now one scene shorter; an empty
        // queue ends the chain.
        if (scenes.TryDequeue(out var scene))
            DialogPage.ShowDialogPage(scene.dialogIndex, endAction: () => Tell(scenes));
    }
}
