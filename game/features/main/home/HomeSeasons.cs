namespace Tideward.Features.Main;

/// <summary>
/// Shows one thing of each season that runs. Its children bear the names of the seasons, so another season is another child.
/// </summary>
public sealed class HomeSeasons : Component
{
    public void Refresh()
    {
        foreach (var thing in Node.Children)
            thing.Active = IsOn(thing.Name);
    }

    /// <summary>The anniversary has dates, but no door: its page belongs to the gifts.</summary>
    private static bool IsOn(string season) => Enum.TryParse<ActivityType>(season, out var type)
        ? Doors.Of(type)?.IsInSeason(out _) == true
        : DataTools.GetAccumulateLoginActivity()
            .Any(id => DatasManager.Get<ActivityAccumulateLoginData>(id)?.ActivityType.ToString() == season);
}
