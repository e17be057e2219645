/*
 * Stands for the way into HalloweenPage: it is lit while a completed task waits to be claimed, and
 * opening it passes no tab, so the page keeps the one it had.
 */
namespace Tideward.Features.Lanterns;

public sealed class LanternsDoor() : Door(ButtonOpenType.HalloweenCarnival)
{
    public override bool IsLit => HalloweenUI.TasksDone > 0;

    /// <summary>
    /// IsLit counts the missions that this request is named for.
    /// </summary>
    public override OperationCode[] News => [OperationCode.GetGhostMissionList];

    public override LinkPage Link => LinkPage.HalloweenCarnival;

    public override ActivityType Event => ActivityType.HalloweenCarnival;

    /// <summary>The dots go by the chapters that she has heard.</summary>
    public override bool RemembersStory => true;

    public override bool LeadsTo(OLUIPage page) => page is HalloweenPage;

    public override void Open() => OLUIPage.ShowPage<HalloweenPage>();
}
