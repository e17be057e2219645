/*
 * Tells a tour what the open dialogue waits for and where the guide stands, through two properties
 * that look both up anew at each call.
 */
namespace Tideward.Harness.Tours;

internal sealed class StoryValues : TourValues
{
    protected override Dictionary<string, Func<double?>> Values => new()
    {
        ["story.waiting"] = () => Flag(Story?.Reading is { IsTyping: false }),
        ["story.asking"] = () => Flag(Story?.Current is DialogOption),
        ["story.staged"] = () => Flag(Story?.Current is DialogPlotTheater),
        ["story.ringing"] = () => Flag(Story?.Current is DialogVideoCall),
        ["story.won"] = () => DatasManager.Gets<StageData>()
            .Count(stage => stage.SceneType == SceneType.StoryMission && DataTools.JudgeStageComplate(stage.ID)),
        ["guide.step"] = () => Guide is { group: { } group } cmd ? group.id * 100 + cmd.line : 0,
        ["guide.hint"] = () => Flag(GuideManager.instance?.AwaitedHint is { } hint && Guide == hint),
    };

    private static PlayDialogManage? Story => OLUIPage.GetUIPage<DialogPage>()?.ui;

    /// <summary>
    /// Null until the overlay has settled, so a step that is still moving in reads as none.
    /// </summary>
    private static GuideCommand? Guide => GuideUI.instance is { IsSettled: true } overlay ? overlay.cmd : null;
}
