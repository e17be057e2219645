using ProtoBuf;

namespace Tideward.Server;

/// <summary>
/// A wrong clock has ended a job too early. What it brought is hers, but its place stays taken until it would have been done, and
/// the next job there begins then. So trips save her no time, however many she makes.
/// </summary>
[ProtoContract]
internal sealed class TakenPlace : IStoredRecord
{
    /// <summary>Jobs that are ordered together begin one after another, by less than this.</summary>
    private const long AtOnce = 60_000;

    public static string TableName => "takenPlace";

    /// <summary>The job that has taken it.</summary>
    [ProtoMember(1)] public string Id { get; set; } = "";

    [ProtoMember(2)] public string Kind { get; set; } = "";
    [ProtoMember(3)] public long Until { get; set; }

    /// <summary>All that are taken by jobs now.</summary>
    public static List<TakenPlace> Of(Player player) =>
        Job.AllOf(player).ConvertAll(job => new TakenPlace { Id = job.Id, Kind = job.Kind, Until = job.End });

    /// <summary>When a job that she orders now can begin.</summary>
    public static long Next(Player player, string kind) =>
        Next(player, kind, player.Now.Milliseconds, Job.AllOf(player).Count(job => job.Kind == kind));

    /// <summary>
    /// She was away for long, or is under a wrong clock again. What she owes is paid by the time that she lives through, so that
    /// much is left of a job that had not begun.
    /// </summary>
    public static void Hold(Player player, long last)
    {
        var now = player.Now.Milliseconds;
        foreach (var place in player.All<TakenPlace>().Where(place => place.Until > last))
            place.Until += now - last;
        foreach (var job in Job.AllOf(player).Where(job => Math.Min(job.Start, job.End) > last + AtOnce))
            job.Move(now - last + job.Start - job.End);
    }

    /// <summary>Jobs that are not due by the right clock keep their places, and those that she began since wait for one.</summary>
    /// <param name="player">Whose clock is right again.</param>
    /// <param name="before">What was taken before it was wrong.</param>
    public static void SetRight(Player player, List<TakenPlace> before)
    {
        var (now, jobs) = (player.Now.Milliseconds, Job.AllOf(player));
        foreach (var place in before.Where(place => place.Until > now && !jobs.Exists(job => job.Id == place.Id)))
            player.All<TakenPlace>().FindOrAdd(place);
        foreach (var job in jobs.Where(job => job.Start <= now && job.End > now && !before.Exists(place => place.Id == job.Id)))
            job.Move(Next(player, job.Kind, job.Start, jobs.Count(other => other != job && other.Kind == job.Kind)) - job.Start);
    }

    private static long Next(Player player, string kind, long earliest, int running)
    {
        var places = player.All<TakenPlace>();
        places.RemoveAll(place => place.Until <= player.Now.Milliseconds);
        var taken = places.Where(place => place.Kind == kind).OrderBy(place => place.Until).ToList();
        if (taken.Count == 0 || running + taken.Count < Job.PlacesFor(player, kind))
            return earliest;
        places.Remove(taken[0]);
        return taken[0].Until;
    }
}
