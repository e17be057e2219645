namespace Tideward.Server;

/// <summary>Something of hers that takes hours, and for so long leaves no place for the next of its kind.</summary>
/// <param name="Kind">Jobs of one kind share their places.</param>
/// <param name="Id">No other job ever has it.</param>
/// <param name="Start">When it begins. It lies ahead if the place is still taken, see <see cref="TakenPlace"/>.</param>
/// <param name="End">When it is done.</param>
/// <param name="Move">Lets it begin and end that much later.</param>
internal sealed record Job(string Kind, string Id, long Start, long End, Action<long> Move)
{
    public const string Recruit = "recruit", Build = "build", Voyage = "voyage";

    public static List<Job> AllOf(Player player) =>
    [
        .. player.All<ProtoRecruit>().Select(job => new Job(Recruit, job.Id, job.StartTime, job.EndTime, time =>
            (job.StartTime, job.EndTime) = (job.StartTime + time, job.EndTime + time))),
        .. player.All<ProtoBuild>().Select(job => new Job(Build, job.Id, job.StartTime, job.EndTime, time =>
            (job.StartTime, job.EndTime) = (job.StartTime + time, job.EndTime + time))),
        .. player.All<ProtoExpeditionMission>().Where(post => post.MissionStatus == ExpeditionMissionStatus.Accepted)
            .Select(post => new Job(Voyage, $"{post.Id}", post.StartTime, post.EndTime, time =>
                (post.StartTime, post.EndTime) = (post.StartTime + time, post.EndTime + time))),
        .. from workshop in player.All<ProtoSuitDevelop>()
           from rest in workshop.DevelopCoolDown
           let refit = DatasManager.TryGet1<SuitDevelopData>(rest.Key)
           where refit is not null
           let start = rest.Value - (refit.RecruitCoolDown * 1000L)
           select new Job($"refit {rest.Key}", $"{rest.Key} {rest.Value}", start, rest.Value, time =>
                workshop.DevelopCoolDown[rest.Key] += time),
    ];

    /// <summary>How many of a kind can go on at once.</summary>
    public static int PlacesFor(Player player, string kind) => kind switch
    {
        Recruit => player.Profile.OpenedRecruitQueueNum,
        Build => player.Profile.OpenedBuildQueueNum,
        Voyage => Board.Boats(player),
        _ => 1,
    };
}
