/*
 * Sets up the shared road screen for the season whose row is CriticalPoints.Moon. The base classes
 * load and draw the road from that row; the overrides here supply the texts, stall, prize board
 * and battle, and the door opens the page.
 */
namespace Tideward.Features.Waterline;

/// <summary>The same village at night. The moon has not had a day off for three years.</summary>
public sealed class LunarSurfaceActivityPage() : SeasonRoadPage<LunarSurfaceActivityUI>(CriticalPoints.Moon);

public sealed class LunarSurfaceActivityUI() : SeasonRoadUI(CriticalPoints.Moon)
{
    /// <summary>
    /// LockedNotice puts the stop's name and a closing colour tag after this text, so a translation
    /// has to open that tag and end where the name goes.
    /// </summary>
    private const int LockedText = 10014046;

    protected override int AskHeld => 10014045;

    /// <summary>It names the last stop of the story.</summary>
    protected override string LockedNotice =>
        $"{DataTools.GetLanguageString(LockedText)}{NameOf(Line(CriticalPointMissionType.Story).Last())}</color>";

    protected override SeasonShelf.Stall Stall { get; } =
        new(2011, WelcomeText: 10050786, SoldText: 10050787, TooFewText: 10050788, "vivi_bust");

    protected override void ShowBoard() => OLUIPage.ShowPage<LunarSurfaceLucklyDrowPage>();

    protected override Sortie SortieTo(StageData stage, Squads squads) =>
        new RoadSortie<LunarSurfaceActivityPage>(stage, squads);
}

public sealed class LunarSurfaceDoor() : SeasonRoadDoor(ButtonOpenType.LunarSurfaceRampage, ActivityType.LunarSurface)
{
    public override LinkPage Link => LinkPage.LunarSurfaceRampage;

    public override bool LeadsTo(OLUIPage page) => page is LunarSurfaceActivityPage;

    public override void Open() => OLUIPage.ShowPage<LunarSurfaceActivityPage>();
}
