namespace Tideward.Features.Waterline;

/// <summary>A village round its first puddle in three years. Shown with a stage, it comes back from that battle.</summary>
public sealed class CriticalPointActivityPage() : SeasonRoadPage<CriticalPointActivityUI>(CriticalPoints.Mark);

public sealed class CriticalPointActivityUI() : SeasonRoadUI(CriticalPoints.Mark)
{
    private const int LockedText = 10013513;

    protected override string LockedNotice => DataTools.GetLanguageString(LockedText);

    protected override void ShowBoard() => OLUIPage.ShowPage<CriticalPointLucklyDrowPage>();

    protected override Sortie SortieTo(StageData stage, Squads squads) => new RoadSortie<CriticalPointActivityPage>(stage, squads);
}

public sealed class CriticalPointDoor() : SeasonRoadDoor(ButtonOpenType.CriticalPoint, ActivityType.CriticalPoint)
{
    public override LinkPage Link => LinkPage.CriticalPoint;

    public override bool LeadsTo(OLUIPage page) => page is CriticalPointActivityPage;

    public override void Open() => OLUIPage.ShowPage<CriticalPointActivityPage>();
}
