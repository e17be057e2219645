using ProtoBuf;

namespace Tideward.Data;

/// <summary>An expedition (dispatch) mission.</summary>
[ProtoContract]
public sealed class ProtoExpeditionMission : ProtoBase, IStoredRecord
{
    public static string TableName => "expeditionMission";

    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int MissionId { get; set; }
    [ProtoMember(3)] public long StartTime { get; set; }
    [ProtoMember(4)] public long EndTime { get; set; }
    [ProtoMember(5)] public bool IsBigSuccess { get; set; }
    [ProtoMember(6)] public Dictionary<string, ProtoGirlLevelInfo> WidgetGroups { get; set; } = [];
    [ProtoMember(7)] public int AreaId { get; set; }
    [ProtoMember(8)] public ExpeditionMissionGetTypes MissionGetTypes { get; set; }
    [ProtoMember(9)] public ExpeditionMissionStatus MissionStatus { get; set; }
    [ProtoMember(10)] public ExpeditionMissionTypes MissionType { get; set; }
    [ProtoMember(11)] public long MissionTime { get; set; }
    [ProtoMember(12)] public ObjState State { get; set; }
}

/// <summary>The reply with which an expedition was closed.</summary>
public enum ExpeditionMissionGetTypes : byte
{
    None = 0,
    Normal = 1,
    Response1 = 2,
    Response2 = 3,
}

/// <summary>How far an expedition has come.</summary>
public enum ExpeditionMissionStatus : byte
{
    NoAccept = 0,
    Accepted = 1,
    Completed = 2,
}

/// <summary>Whether a post on the expedition board is on offer or history.</summary>
public enum ExpeditionMissionTypes : byte
{
    RefreshMission = 0,
    HistoryMission = 1,
}
