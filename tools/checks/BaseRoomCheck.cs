namespace Tideward.Tools;

/// <summary>Finds what the rules of the base rely on and no column can say.</summary>
internal sealed class BaseRoomCheck : ContentCheck
{
    private const int CostsOfRepair = 3;
    private const int MostInRepairTalk = 4;

    public override IEnumerable<string> Find(BuiltContent content) =>
    [
        .. Faults(content.Rows<MCVUpgradeData>(), row => row.ID != BaseRules.JoinedId(row.RoomID, row.RoomLevel),
            "The id must join the digits of RoomID and RoomLevel."),
        .. Faults(content.Rows<MCVReformData>(), row => row.ID != BaseRules.JoinedId(row.SrcRoom, row.DesRoom),
            "The id must join the digits of SrcRoom and DesRoom."),
        .. Faults(content.Rows<MCVTechTreeLevelData>(), row => row.ID != BaseRules.JoinedId(row.TechId, row.TechLevel),
            "The id must join the digits of TechId and TechLevel."),
        .. Faults(content.Rows<MCVCenterData>(), row => row.ID != row.MCVLevel, "The id must be MCVLevel."),
        .. Faults(content.Rows<MCVCenterData>(), row => row.CostSource.GetLength(0) != CostsOfRepair,
            "CostSource must name all three supplies, or rooms would take nothing of the others."),
        .. Faults(
            content.Rows<MCVRoomData>(), row => row.RoomGroup != (int)row.RoomType, "RoomGroup must be the number of RoomType."),
        .. RoomsOfTwoMinds(content),
        .. Faults(content.Rows<MCVPreTaskData>(),
            row => row.ItemCost.GetLength(0) != CostsOfRepair || row.Stage.Length != CostsOfRepair,
            "A repair takes exactly three things, each from one Stage."),
        .. Faults(content.Rows<MCVPreTaskData>(),
            row => row.TaskSpine.GetLength(0) is var speakers && (speakers > MostInRepairTalk
                || speakers != row.TaskSpinePos.GetLength(0) || speakers != row.TaskSpineJump.Length),
            "TaskSpine, TaskSpinePos and TaskSpineJump must be of one length, four at most."),
    ];

    private static IEnumerable<string> RoomsOfTwoMinds(BuiltContent content)
    {
        var rooms = content.Rows<MCVRoomData>().ToDictionary(room => room.ID, room => room.RoomFunction);
        return Faults(content.Rows<MCVUpgradeData>(), row => rooms.GetValueOrDefault(row.RoomID) != row.ProduceType,
            "ProduceType must be the RoomFunction of its room.");
    }

    private static IEnumerable<string> Faults<T>(IEnumerable<T> rows, Func<T, bool> isFaulty, string fault) where T : BaseData =>
        rows.Where(isFaulty).Select(row => $"{typeof(T).Name}.table: row {row.ID}: {fault}");
}
