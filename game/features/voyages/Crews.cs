namespace Tideward.Features.Voyages;

/// <summary>Which crews are out, who could go, and what is waiting.</summary>
public static class Crews
{
    /// <summary>Voyages that were paid when their crews were called back. Home welcomes one after another.</summary>
    public static readonly Queue<int> Paid = [];

    static Crews() => UICommonData.Cleared += Paid.Clear;

    private static IEnumerable<ProtoExpeditionMission> Posts => DataCenter.Data.protoExpeditionMission.Values;

    /// <summary>How many are still under way. Whoever is back waits at home, and takes up no boat.</summary>
    public static int Out => UnderWay.Count();

    public static bool HasBoat => Out < DataTools.GetExpeditionQueue();

    public static int Waiting => Posts.Count(IsWaiting);

    /// <summary>Whether a boat and a crew are there for one of the posts that wait.</summary>
    public static bool CanSail
    {
        get
        {
            if (Waiting == 0 || !HasBoat)
                return false;
            var free = Free();
            return Posts.Where(IsWaiting).Select(post => DatasManager.TryGet1<ExpeditionMissionData>(post.MissionId))
                .OfType<ExpeditionMissionData>().Any(row => VoyageOdds.HasCrew(row, free));
        }
    }

    public static IEnumerable<ProtoExpeditionMission> UnderWay => Away.Where(post => !IsBack(post));

    /// <summary>The crews that wait to be welcomed.</summary>
    public static IEnumerable<ProtoExpeditionMission> Back => Away.Where(IsBack);

    /// <summary>All who have not been welcomed yet.</summary>
    public static IEnumerable<ProtoExpeditionMission> Away =>
        Posts.Where(post => post.MissionStatus == ExpeditionMissionStatus.Accepted);

    /// <summary>Pilots without a team, a room or a voyage.</summary>
    public static List<ProtoGirl> Free() =>
    [
        .. DataCenter.Data.Girls.Values.Where(pilot =>
            pilot.RoomPos < 1 && WidgetGroupTools.GetWidgetGroup(pilot) is { IsExpedition: false, BattleGroupId: <= 0 }),
    ];

    /// <summary>Whether the time of a voyage is over.</summary>
    public static bool IsBack(ProtoExpeditionMission voyage) =>
        DataTools.FromUnixTimestamp(voyage.EndTime) <= DataCenter.Data.ServerTime;

    /// <summary>
    /// Calls a crew back without pay. If their voyage is over by then, they bring everything, and are welcomed at home.
    /// </summary>
    public static void CallBack(ProtoExpeditionMission voyage, Action then) =>
        ServerManager.CancelExpeditionMission(voyage.MissionId).successAction = _ =>
        {
            if (DataCenter.Data.protoExpeditionMission.GetValueOrDefault(voyage.Id)
                is { MissionStatus: ExpeditionMissionStatus.Completed })
                Paid.Enqueue(voyage.Id);
            then();
        };

    public static string NameOf(string card) => card.Split(',')[0];

    private static bool IsWaiting(ProtoExpeditionMission post) =>
        post is { MissionType: ExpeditionMissionTypes.RefreshMission, MissionStatus: ExpeditionMissionStatus.NoAccept };
}
