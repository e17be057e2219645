using ProtoBuf;

namespace Tideward.Server;

/// <summary>
/// A wrong clock ends jobs too early. What they brought is hers, but a place stays taken until its job would have been done, and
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
    [ProtoMember(4)] public long Since { get; set; }
    [ProtoMember(3)] public long Until { get; set; }

    /// <summary>All that are taken now.</summary>
    public static List<TakenPlace> Of(Player player) =>
    [
        .. Job.AllOf(player).Select(job => new TakenPlace { Id = job.Id, Kind = job.Kind, Since = job.Start, Until = job.End }),
        .. player.All<TakenPlace>().Select(place => new TakenPlace { Id = place.Id, Kind = place.Kind, Until = place.Until }),
    ];

    /// <summary>
    /// She orders a job, which may have to wait for its place. Perhaps the clock has been wrong since one of her absences, so
    /// each remembers when the job would go on without it.
    /// </summary>
    /// <returns>When it begins.</returns>
    public static long Begin(Player player, string kind, string id, TimeSpan length)
    {
        var (now, places) = (player.Now.Milliseconds, Job.PlacesFor(player, kind));
        var start = FirstFree(Of(player), kind, now, places);
        player.All<TakenPlace>().RemoveAll(place => place.Kind == kind && place.Until <= now);
        foreach (var absence in player.All<Absence>().Reverse())
        {
            now -= absence.Leap;
            var since = FirstFree(absence.Places, kind, now, places);
            absence.Places.RemoveAll(place => place.Kind == kind && (place.Id == id || place.Until <= now));
            absence.Places.Add(new() { Id = id, Kind = kind, Since = since, Until = since + (long)length.TotalMilliseconds });
        }

        return start;
    }

    /// <summary>The only one of its kind.</summary>
    /// <inheritdoc cref="Begin(Player, string, string, TimeSpan)"/>
    public static long Begin(Player player, string kind, TimeSpan length) => Begin(player, kind, kind, length);

    /// <summary>She has called a job off, or paid for its end. So by no clock has it taken its place any longer.</summary>
    public static void Free(Player player, string id)
    {
        foreach (var place in player.All<Absence>().SelectMany(absence => absence.Places).Where(place => place.Id == id))
            place.Until = place.Since;
    }

    /// <summary>She has paid for so much time of a job, or of the wait for it, by any clock.</summary>
    /// <param name="player">Who has paid.</param>
    /// <param name="kind">There is only one of it at once.</param>
    /// <param name="time">In milliseconds.</param>
    public static void Pay(Player player, string kind, long time)
    {
        foreach (var place in player.All<Absence>().SelectMany(absence => absence.Places).Concat(player.All<TakenPlace>()))
        {
            if (place.Kind == kind)
                place.Until = Math.Max(place.Since, place.Until - time);
        }
    }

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

    /// <summary>Jobs go on as if the clock had never been wrong. The places of those that are gone or done stay taken as long.</summary>
    /// <param name="player">Whose clock is right again.</param>
    /// <param name="places">What would be taken now.</param>
    /// <param name="older">The jobs that had begun before the clock was wrong.</param>
    public static void SetRight(Player player, List<TakenPlace> places, HashSet<string> older)
    {
        var (now, jobs) = (player.Now.Milliseconds, Job.AllOf(player));
        player.All<TakenPlace>().RemoveAll(_ => true);
        foreach (var place in places.Where(place => place.Until > now))
        {
            var isOlder = older.Contains(place.Id);
            if (jobs.Find(job => job.Id == place.Id) is not { } job || (job.End <= now && !isOlder))
            {
                Take(place, place.Until);
                continue;
            }

            // The only one of its kind could be called off, and the next would have to wait as long.
            var wait = isOlder ? 0 : Math.Max(0, place.Until - job.End);
            job.Move(wait);
            if (place.Id == place.Kind && job.Start + wait > now)
                Take(place, job.Start + wait);
        }

        void Take(TakenPlace place, long until)
        {
            var id = place.Id == place.Kind ? $"last {place.Kind}" : place.Id;
            var taken = player.All<TakenPlace>().FindOrAdd(new() { Id = id, Kind = place.Kind });
            taken.Until = Math.Max(taken.Until, until);
        }
    }

    /// <summary>
    /// A job that a wrong clock has dated beyond this moment begins now, unless it waits for a place. One that is alone of its
    /// kind has nothing else to wait for, and may not lie ahead at all.
    /// </summary>
    public static void ForgetBeyond(Player player, Moment moment)
    {
        var now = player.Now.Milliseconds;
        foreach (var job in Job.AllOf(player))
        {
            var latest = player.All<TakenPlace>().Where(place => place.Kind == job.Kind).Select(place => place.Until)
                .Append(job.Id == job.Kind ? now : moment.Milliseconds).Max();
            if (job.Start > latest + AtOnce)
                job.Move(now - job.Start);
        }
    }

    /// <summary>When one of so many places is free. Who waits for a place has the rest of its time, too.</summary>
    private static long FirstFree(List<TakenPlace> taken, string kind, long earliest, int places)
    {
        var ofKind = taken.FindAll(place => place.Kind == kind && place.Until > earliest);
        var ends = ofKind.Select(place => place.Until).Order().ToList();
        ofKind.ForEach(place => ends.Remove(ends.FindLast(end => end <= place.Since && place.Since < end + AtOnce)));
        return ends.Count < places ? earliest : ends[^places];
    }
}
