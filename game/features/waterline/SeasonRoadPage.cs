namespace Tideward.Features.Waterline;

/// <summary>The page with the road of a season.</summary>
public abstract class SeasonRoadPage<T>(int season) : FreshPage<T>
    where T : SeasonRoadUI
{
    public override void StepBack() => ui.backButton.Press();

    public override void StepOn() => ui.StepOn();

    /// <summary>Every time: the other season leaves its own records behind.</summary>
    protected override IEnumerable<HttpManager.Operation> Ask() => SeasonRoadDoor.Ask(season);
}

public abstract class SeasonRoadDoor(ButtonOpenType feature, ActivityType season) : Door(feature)
{
    public override ActivityType Event => season;

    public override bool HasBegun => EventOpening.GetActivityListData(season) is { } entry
        && CriticalPoints.MissionsOf(entry.ID).Any(mission => DataCenter.Data.CriticalPointActivityMissions.ContainsKey(mission.ID));

    public override IEnumerable<HttpManager.Operation> AskForNews() =>
        EventOpening.GetActivityListData(season) is { } entry ? Ask(entry.ID) : [];

    /// <param name="row">Of the season in the registry.</param>
    public static IEnumerable<HttpManager.Operation> Ask(int row)
    {
        yield return ServerManager.GetRazavivActivityInfo(row);
        yield return ServerManager.GetRazavivAchiInfo(row);
    }

    /// <summary>While there is something to claim.</summary>
    public override bool IsLit =>
        EventOpening.GetActivityListData(season) is { } entry && CriticalPointAchievements.IsAnyReady(entry.ID);
}

/// <summary>A fight on the road, after which the page shows how it goes on.</summary>
public sealed class RoadSortie<TPage>(StageData stage, Squads squads) : Sortie(stage, squads)
    where TPage : OLUIPage, new()
{
    public override void PreLoad() => OLUIPage.PreLoadPage<TPage>();

    public override IEnumerator<Wait> Return(bool won) => Show<TPage>(new FoughtStop(Stage.ID, won));
}

/// <summary>The stage from which the player comes back to the road.</summary>
public sealed record FoughtStop(int Stage, bool IsWon);
