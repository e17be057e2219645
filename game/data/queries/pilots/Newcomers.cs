namespace Tideward.Data;

/// <summary>
/// Who comes to a player from the ports and for letters, and who is still to be met. Pages and server ask it, each of its own
/// lists.
/// </summary>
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

    public static IEnumerable<RecruitData> Ports =>
        DatasManager.Gets<RecruitData>().Where(port => port.RecruitType == RecruitType.PilotRecruit);

    /// <summary>Nobody new is left, not even in an area that is still to be reached.</summary>
    public bool AreAllAboard => !Ports.Any(port => All(port.ID).Any());

    /// <summary>
    /// Some come with the story, and are only met again at the ports. The others wait in an area that the player has to reach.
    /// </summary>
    public bool CanCome(RecruitLibraryData entry) =>
        IsExpected(entry.StuffID) || (entry.Area > 0 && entry.Area <= LastArea);

    /// <summary>
    /// Who answers if a pool has brought this quality. If nobody of it can come from there yet, somebody of another port does, so
    /// that the published rates hold for every player.
    /// </summary>
    public List<RecruitLibraryData> Answering(int pool, GirlQualityType quality) => Ports.Select(port => port.ID).Prepend(pool)
        .Select(from => DatasManager.Gets<RecruitLibraryData>()
            .Where(entry => entry.Pool == from && QualityOf(entry) == quality && CanCome(entry)).ToList())
        .FirstOrDefault(answering => answering.Count > 0) ?? [];

    /// <summary>Everybody who can come for a call to that pool, the rarest first, and how likely she is.</summary>
    public List<(GirlData Pilot, float Chance)> ChancesOf(int pool)
    {
        var all = Array.FindAll(DatasManager.Gets<RecruitLibraryData>(), entry => entry.Pool == pool);
        float total = all.Sum(entry => entry.Weight);
        return [.. from quality in all.GroupBy(QualityOf)
                   let answering = Answering(pool, quality.Key)
                   let share = quality.Sum(entry => entry.Weight) / total / answering.Sum(entry => entry.Weight)
                   from entry in answering
                   orderby quality.Key descending, entry.Weight
                   select (DataTools.PilotOf(entry.StuffID)!, entry.Weight * share)];
    }

    /// <summary>Those who would come now.</summary>
    public IEnumerable<RecruitLibraryData> At(int port) => All(port).Where(entry => entry.Area <= LastArea);

    /// <summary>A pilot without an area comes with the story, not by a port.</summary>
    private IEnumerable<RecruitLibraryData> All(int port) => DatasManager.Gets<RecruitLibraryData>()
        .Where(entry => entry.Pool == port && entry.Area > 0 && !IsExpected(entry.StuffID));

    private static GirlQualityType QualityOf(RecruitLibraryData entry) =>
        DataTools.PilotOf(entry.StuffID)?.GirlQualityType ?? default;
}
