namespace Tideward.Features.Main;

/// <summary>
/// When a season ends, the player is led out of all its pages and windows at once, and told why. A page belongs to the season of the
/// door that leads to it, or else to that of the page below.
/// </summary>
public sealed class SeasonExit : FeatureManager
{
    protected override void OnCreate() => OLUIPage.CountEnded = CountEnded;

    protected override void OnDestroy() => OLUIPage.CountEnded = null;

    /// <summary>How many pages the player leaves.</summary>
    private int CountEnded()
    {
        var way = OLUIPage.Way;
        for (var place = way.Count - 1; place >= 0 && ServerManager.IsPlaying; place--)
        {
            if (Doors.Before(OLUIPage.PageOf(way[place].Page)) is not { } door)
                continue;
            if (door.Event == ActivityType.None || (door.IsInSeason(out _) && door.HasBegun))
                return 0;
            Run(SayFarewell(EventOpening.GetActivityListData(door.Event)!.Farewell));
            return way.Count - place;
        }

        return 0;
    }

    /// <summary>Not before the player sees where she has been led.</summary>
    private static IEnumerator<Wait> SayFarewell(string words)
    {
        yield return Wait.Frame;
        yield return Wait.Until(() => OLUIPage.GetTopPage() is { IsIdle: true });
        UGUITools.Tell(words);
    }
}
