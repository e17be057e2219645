namespace Tideward.Features.Voyages;

/// <summary>Which crews are out, who could go, and what is waiting.</summary>
public static class Crews
{
    private static IEnumerable<ProtoExpeditionMission> Posts => DataCenter.Data.protoExpeditionMission.Values;

    public static int Out => Posts.Count(post => post.MissionStatus == ExpeditionMissionStatus.Accepted);

    public static int Waiting => Posts.Count(post =>
        post is { MissionType: ExpeditionMissionTypes.RefreshMission, MissionStatus: ExpeditionMissionStatus.NoAccept });

    public static IEnumerable<ProtoExpeditionMission> Running =>
        Posts.Where(post => post.MissionStatus == ExpeditionMissionStatus.Accepted);

    /// <summary>Pilots without a team, a room or a voyage.</summary>
    public static List<ProtoGirl> Free() =>
    [
        .. DataCenter.Data.Girls.Values.Where(pilot =>
            pilot.RoomPos < 1 && WidgetGroupTools.GetWidgetGroup(pilot) is { IsExpedition: false, BattleGroupId: <= 0 }),
    ];

    public static string NameOf(string card) => card.Split(',')[0];
}
