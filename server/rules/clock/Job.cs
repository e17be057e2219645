namespace Tideward.Server;

/// <summary>Something of hers that takes hours, and for so long leaves no place for the next of its kind.</summary>
/// <param name="Kind">Jobs of one kind share their places.</param>
/// <param name="Id">No other job ever has it, unless there is only one place for its kind.</param>
/// <param name="Start">When it begins. It lies ahead if the place is still taken, see <see cref="TakenPlace"/>.</param>
/// <param name="End">When it is done.</param>
/// <param name="Move">Lets it begin and end that much later.</param>
internal sealed record Job(string Kind, string Id, long Start, long End, Action<long> Move)
{
    private const long Minute = 60_000;

    public const string Recruit = "recruit", Build = "build", Voyage = "voyage", NextLevel = "next level";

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
           select new Job(RefitOf(rest.Key), RefitOf(rest.Key), start, rest.Value, time =>
                workshop.DevelopCoolDown[rest.Key] += time),
        .. from harbour in player.All<ProtoMCVBase>()
           let length = harbour.BuildMinutes() * Minute
           where length is not null
           select new Job(NextLevel, NextLevel, harbour.StartTimestamp, harbour.StartTimestamp + length.Value, time =>
                harbour.StartTimestamp += time),
        .. from room in player.All<ProtoMCVRoom>()
           let length = room.BuildMinutes() * Minute
           where length is not null
           select new Job(BuildIn(room), BuildIn(room), room.StartTimestamp, room.StartTimestamp + length.Value, time =>
                room.StartTimestamp += time),
        .. from room in player.All<ProtoMCVRoom>()
           let order = room.ProduceOrderInfo is { } orders ? RoomWork.Running(orders) : null
           where order is not null
           let start = order.StartCountDownTS
           select new Job(OrderIn(room), OrderIn(room), start, start + order.OrderCompleteCycle, time =>
                order.StartCountDownTS += time),
    ];

    public static string RefitOf(int row) => $"refit {row}";

    /// <summary>A room's next level, or its change into another.</summary>
    public static string BuildIn(ProtoMCVRoom room) => $"build in {room.Id}";

    public static string OrderIn(ProtoMCVRoom room) => $"order in {room.Id}";

    /// <summary>How many of a kind can go on at once.</summary>
    public static int PlacesFor(Player player, string kind) => kind switch
    {
        Recruit => player.Profile.OpenedRecruitQueueNum,
        Build => player.Profile.OpenedBuildQueueNum,
        Voyage => Board.Boats(player),
        _ => 1,
    };
}
