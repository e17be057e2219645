namespace Tideward.Data;

/// <summary>Who is still to be met at the ports. Pages and server ask it, each of its own lists.</summary>
/// <param name="IsExpected">Whether the pilot of a notice is aboard or on her way.</param>
/// <param name="LastArea">The last area that the player has reached.</param>
public sealed record Newcomers(Func<int, bool> IsExpected, int LastArea)
{
    /// <summary>The logged-in player's.</summary>
    public static Newcomers Hers
    {
        get
        {
            var coming = DataCenter.Data.Recruits.Values
                .Select(job => DatasManager.Get<RecruitLibraryData>(job.RecruitLibraryId)?.StuffID).ToHashSet();
            return new(
                notice => coming.Contains(notice) || DataCenter.Data.Girls.ContainsKey(DataTools.PilotOf(notice)?.ID ?? 0),
                DataCenter.Data.areas.Keys.DefaultIfEmpty().Max());
        }
    }

    /// <summary>Nobody new is left, not even in an area that is still to be reached.</summary>
    public bool AreAllAboard => !Ports.Any(port => All(port.ID).Any());

    /// <summary>Whether somebody new would come now, from any port.</summary>
    public bool CanBeMet => Ports.Any(port => At(port.ID).Any());

    private static IEnumerable<RecruitData> Ports =>
        DatasManager.Gets<RecruitData>().Where(port => port.RecruitType == RecruitType.PilotRecruit);

    /// <summary>Those who would come now.</summary>
    public IEnumerable<RecruitLibraryData> At(int port) => All(port).Where(entry => entry.Area <= LastArea);

    /// <summary>A pilot without an area comes with the story, not by a port.</summary>
    private IEnumerable<RecruitLibraryData> All(int port) => DatasManager.Gets<RecruitLibraryData>()
        .Where(entry => entry.Pool == port && entry.Area > 0 && !IsExpected(entry.StuffID));
}
