/*
 * Sets up the shared road screen for the season whose row is CriticalPoints.Mark. The page and its
 * UI pass that row to their base classes, which load and draw the road; the overrides here supply
 * the season's texts, stall, prize board and battle. The door opens the same page.
 */
namespace Tideward.Features.Waterline;

/// <summary>A village round its first puddle in three years. Shown with a stage, it comes back from that battle.</summary>
public sealed class CriticalPointActivityPage() : SeasonRoadPage<CriticalPointActivityUI>(CriticalPoints.Mark);

public sealed class CriticalPointActivityUI() : SeasonRoadUI(CriticalPoints.Mark)
{
    private const int LockedText = 10013513;

    protected override int AskHeld => 10013510;

    protected override string LockedNotice => DataTools.GetLanguageString(LockedText);

    protected override SeasonShelf.Stall Stall { get; } =
        new(2010, WelcomeText: 10050783, SoldText: 10050784, TooFewText: 10050785, "angie_bust");

    protected override void ShowBoard() => OLUIPage.ShowPage<CriticalPointLucklyDrowPage>();

    /// <summary>
    /// The type argument decides which page is preloaded and then shown after the battle, with a
    /// FoughtStop as its data.
    /// </summary>
    protected override Sortie SortieTo(StageData stage, Squads squads) =>
        new RoadSortie<CriticalPointActivityPage>(stage, squads);
}

public sealed class CriticalPointDoor() : SeasonRoadDoor(ButtonOpenType.CriticalPoint, ActivityType.CriticalPoint)
{
    public override LinkPage Link => LinkPage.CriticalPoint;

    public override bool LeadsTo(OLUIPage page) => page is CriticalPointActivityPage;

    public override void Open() => OLUIPage.ShowPage<CriticalPointActivityPage>();
}
