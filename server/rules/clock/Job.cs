namespace Tideward.Server;

/// <summary>Something of hers that takes hours, and for so long leaves no place for the next of its kind.</summary>
/// <param name="Kind">Jobs of one kind share their places.</param>
/// <param name="Id">No other job ever has it, unless there is only one of its kind at once.</param>
/// <param name="Start">When it begins. It lies ahead if the place is still taken, see <see cref="TakenPlace"/>.</param>
/// <param name="End">When it is done.</param>
/// <param name="Move">Lets it begin and end that much later.</param>
internal sealed record Job(string Kind, string Id, long Start, long End, Action<long> Move)
{
    public const string Recruit = "recruit", Build = "build", Voyage = "voyage", NextLevel = "next level";

    private const long Minute = 60_000;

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
           select Alone(RefitOf(rest.Key), rest.Value - (refit.RecruitCoolDown * 1000L), rest.Value, time =>
                workshop.DevelopCoolDown[rest.Key] += time),
        .. from harbour in player.All<ProtoMCVBase>()
           let minutes = harbour.BuildMinutes()
           where minutes is not null
           let start = harbour.StartTimestamp
           select Alone(NextLevel, start, start + (minutes.Value * Minute), time => harbour.StartTimestamp += time),
        .. from room in player.All<ProtoMCVRoom>()
           let minutes = room.BuildMinutes()
           where minutes is not null
           let start = room.StartTimestamp
           select Alone(BuildIn(room), start, start + (minutes.Value * Minute), time => room.StartTimestamp += time),
        .. from room in player.All<ProtoMCVRoom>()
           let order = room.ProduceOrderInfo is { } orders ? RoomWork.Running(orders) : null
           where order is not null
           let start = order.StartCountDownTS
           select Alone(OrderIn(room), start, start + order.OrderCompleteCycle, time => order.StartCountDownTS += time),
        .. from room in player.All<ProtoVestaTechRoom>()
           from chair in room.ResearchInfo.Values
           where chair.OrderID != TechRoom.NoOrder
           let left = (long)TechRoom.GetOrderRemainingTime(chair, player.Now.Utc).TotalMilliseconds
           select Alone(OrderOn(chair), chair.StartTimestamp, player.Now.Milliseconds + left, time =>
                chair.StartTimestamp += time),
    ];

    public static string RefitOf(int row) => $"refit {row}";

    /// <summary>A room's next level, or its change into another.</summary>
    public static string BuildIn(ProtoMCVRoom room) => $"build in room {room.Id}";

    public static string OrderIn(ProtoMCVRoom room) => $"order in room {room.Id}";

    public static string OrderOn(ProtoVestaOrder chair) => $"order on chair {chair.ID}";

    /// <summary>How many of a kind can go on at once.</summary>
    public static int PlacesFor(Player player, string kind) => kind switch
    {
        Recruit => player.Profile.OpenedRecruitQueueNum,
        Build => player.Profile.OpenedBuildQueueNum,
        Voyage => Board.Boats(player),
        _ => 1,
    };

    /// <summary>There is only one of its kind at once.</summary>
    private static Job Alone(string kind, long start, long end, Action<long> move) => new(kind, kind, start, end, move);
}
