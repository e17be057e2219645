/*
 * Checks the tables of the base against each other and reports each row that breaks a rule. Find
 * joins the results of simple tests on one row with those of helpers that first gather ids or rows
 * from another table. All of them end in Faults, which turns a predicate that is true for a bad
 * row into a line of text. Nothing is kept between calls.
 */
namespace Tideward.Tools;

/// <summary>Finds what the rules of the base rely on and no column can say.</summary>
internal sealed class BaseRoomCheck : ContentCheck
{
    private const int CostsOfRepair = 3;
    private const int MostInRepairTalk = 4;

    /// <summary>The lines that the sheet of a build has for its conditions.</summary>
    private const int MostConditions = 3;

    /// <summary>
    /// The spreads run each query to its end here, so the caller gets a finished list. CostSource,
    /// ItemCost and TaskSpine have two dimensions, and GetLength(0) counts their entries, not the
    /// numbers in them.
    /// </summary>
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
        .. Faults(content.Rows<MCVUnlockData>(), row => ConditionsOf(row) > MostConditions,
            "A build shows three conditions; another one would be hidden."),
        .. RoomsThatShutEachOtherOut(content),
        .. ReturnsThatNobodyGets(content),
        .. RoomsAlike(content),
    ];

    /// <summary>
    /// Zero or less means that a condition is not set, and a room counts only with both an id and a
    /// count. PlayerLevel 10, GirlID 0, MCVLevel 2 and two rooms make 1 + 1 + 2 = 4, one more than
    /// MostConditions.
    /// </summary>
    private static int ConditionsOf(MCVUnlockData row) =>
        new[] { row.PlayerLevel, row.GirlID, row.MCVLevel }.Count(each => each > 0)
        + Goods.In(row.RoomCondition).Count(room => room is { Id: > 0, Count: > 0 });

    /// <summary>The base brings both, so the rebuild would be closed from then on.</summary>
    private static IEnumerable<string> RoomsThatShutEachOtherOut(BuiltContent content)
    {
        // Rooms of all levels go into one set, so two rooms that shut each other out are found
        // even if different levels bring them.
        var brought = content.Rows<MCVCenterData>().SelectMany(level => level.UnlockRoom).ToHashSet();
        return Faults(content.Rows<MCVReformData>(),
            plan => brought.Contains(plan.DesRoom) && plan.OppsiteRoom.Any(brought.Contains),
            "OppsiteRoom names a room that the base brings, as it brings this one.");
    }

    /// <summary>On its first level, a room that its place began as cannot be pulled down.</summary>
    private static IEnumerable<string> ReturnsThatNobodyGets(BuiltContent content)
    {
        // A room can come to a place again only as the DesRoom of some plan, so a return on level
        // 1 is accepted for these rooms alone.
        var built = content.Rows<MCVReformData>().Select(plan => plan.DesRoom).ToHashSet();
        return Faults(content.Rows<MCVUpgradeData>(),
            row => row is { RoomLevel: 1, RoomRemoveReturn.Length: > 0 } && !built.Contains(row.RoomID),
            "RoomRemoveReturn is never paid: no place can become this room again.");
    }

    private static IEnumerable<string> RoomsAlike(BuiltContent content)
    {
        // ToDictionary throws if two rows share an id. Further down, each trait is counted over
        // all rows, its own included, so a count above 1 means a second owner, and both rows are
        // reported.
        var traits = content.Rows<MCVRoomTraitData>().ToDictionary(row => row.ID);
        return Faults(content.Rows<MCVRoomData>(),
            room => room is { RoomFunction: EBaseCarRoomClassify.eRoomRest, RoomType: not EBaseCarRoomType.None }
                && !traits.ContainsKey(room.ID),
            "A room for rest needs a row of MCVRoomTraitData of its own.")
            .Concat(Faults(traits.Values, row => traits.Values.Count(other => other.Trait == row.Trait) > 1,
                "Another room for rest has the same trait."));
    }

    private static IEnumerable<string> RoomsOfTwoMinds(BuiltContent content)
    {
        // A RoomID that no room has gives the zero value of the enum, which is then compared with
        // ProduceType like any other.
        var rooms = content.Rows<MCVRoomData>().ToDictionary(room => room.ID, room => room.RoomFunction);
        return Faults(content.Rows<MCVUpgradeData>(), row => rooms.GetValueOrDefault(row.RoomID) != row.ProduceType,
            "ProduceType must be the RoomFunction of its room.");
    }

    /// <summary>
    /// The name of the row class serves as the name of the table in the message, so T must be the
    /// class of the rows themselves and not BaseData.
    /// </summary>
    private static IEnumerable<string> Faults<T>(IEnumerable<T> rows, Func<T, bool> isFaulty, string fault) where T : BaseData =>
        rows.Where(isFaulty).Select(row => $"{typeof(T).Name}.table: row {row.ID}: {fault}");
}
