/*
 * Folds the blocks about the mobile base into DataCenter.Data. Fold stores the single records
 * directly and keeps the held one when a block is empty, while rooms and repair tasks go record by
 * record to their own methods. Rooms are held both by position and by kind, and FoldRoom is where
 * the two views are kept in agreement.
 */
namespace Tideward.Data;

/// <summary>Folds the blocks about the mobile base.</summary>
internal static class BaseFold
{
    private static DataCenter_Data Model => DataCenter.Data;

    public static void Fold(DataTypes kind, RecordBlock block)
    {
        switch (kind)
        {
            case DataTypes.ProtoMCVBase:
                block.FirstInto(ref Model.MCVData);
                break;
            case DataTypes.ProtoMCVRoom:
                block.All<ProtoMCVRoom>().ForEach(FoldRoom);
                break;
            case DataTypes.ProtoGirlBubble:
                block.Into(Model.MCVProtoGirlBubbleDic, r => r.Id);
                break;
            case DataTypes.ProtoTechTree:
                block.FirstInto(ref Model.protoTechTree);
                break;
            case DataTypes.ProtoMCVPreTaskActivity:
                block.All<ProtoMCVPreTaskActivity>().ForEach(FoldRepairTask);
                break;
            case DataTypes.ProtoQuickCollectBubble:
                block.FirstInto(ref Model.protoQuickBubble);
                break;
            case DataTypes.ProtoQuickCollectMCV:
                block.FirstInto(ref Model.protoQuickMCV);
                break;
        }
    }

    private static void FoldRoom(ProtoMCVRoom room)
    {
        // A rebuilt room keeps its position and changes its kind, so it must leave the list of the old kind.
        if (Model.MCVRoomsDic.TryGetValue(room.RoomPos, out var held) && held.RoomID != room.RoomID)
            Model.MCVRoomsDic_KeyRoomId[held.RoomID].Remove(held);
        Model.MCVRoomsDic[room.RoomPos] = room;

        // The first room of a kind creates the list for it.
        if (!Model.MCVRoomsDic_KeyRoomId.TryGetValue(room.RoomID, out var ofKind))
            Model.MCVRoomsDic_KeyRoomId[room.RoomID] = ofKind = [];

        // A room of the same kind at the same position is an update and takes the old one's place
        // in the list; FindIndex answers -1 if there is none.
        var place = ofKind.FindIndex(other => other.RoomPos == room.RoomPos);
        if (place < 0)
            ofKind.Add(room);
        else
            ofKind[place] = room;
    }

    private static void FoldRepairTask(ProtoMCVPreTaskActivity task)
    {
        Model.FistPlayPreMCVPlot = task.IsFistPlayPlot;
        foreach (var room in task.RoomsInfo)
            Model.PreBaseCarRoomDic[room.Id] = room;

        // The stage list is replaced whole, while the rooms above are only added or overwritten. A
        // text such as "101,102," gives 101 and 102, and a part that is not a number throws.
        Model.PreBaseCarStageList.Clear();
        Model.PreBaseCarStageList.AddRange(task.StageIds.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse));
    }
}
