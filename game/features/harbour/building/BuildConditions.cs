/*
 * Turns one unlock row into the list of conditions that a build must meet. Of yields them one at a
 * time, with OfPilot and OfRoom for the longer cases, and compares each with the player's records
 * as it is enumerated, so a new enumeration sees the present state. The objection is worded even
 * for a condition that is met; callers look at IsMet first.
 */
namespace Tideward.Features.Harbour;

/// <summary>A condition for building, in words, and what the player is told when it is not met.</summary>
public readonly record struct BuildCondition(string Text, bool IsMet, string Objection)
{
    private const int PlayerLevelText = 10013503, PilotText = 10013217, PilotLevelText = 10013218;
    private const int BaseLevelText = 10013219, RoomLevelText = 10013221, LevelEndText = 10013220;
    private const int PlayerTooLow = 10013229, PilotMissing = 10013230, PilotTooLow = 10013231, PilotNeeds = 10013232;
    private const int BaseTooLow = 10013233, RoomMissing = 10013234, RoomTooLow = 10012446, RoomNeeds = 10013235;

    private static DataCenter_Data Model => DataCenter.Data;

    /// <summary>
    /// The order matters: Build.Objection reports the first unmet condition, so player level comes
    /// before pilot, base level and rooms.
    /// </summary>
    public static IEnumerable<BuildCondition> Of(int unlockId)
    {
        // An id without a row yields nothing, so it prevents nothing.
        if (DatasManager.TryGet1<MCVUnlockData>(unlockId) is not { } need)
            yield break;
        if (need.PlayerLevel > 0)
        {
            yield return new(
                DataTools.GetLanguageString(PlayerLevelText, need.PlayerLevel), Model.User.Level >= need.PlayerLevel,
                Word(PlayerTooLow));
        }

        if (need.GirlID > 0)
            yield return OfPilot(need);
        if (need.MCVLevel > 0)
        {
            // Without base data the comparison with null is false, and the condition counts as
            // unmet.
            yield return new(
                $"{Word(BaseLevelText)}{need.MCVLevel}{Word(LevelEndText)}", Model.MCVData?.CurLevel >= need.MCVLevel,
                $"{Word(BaseTooLow)}{need.MCVLevel}");
        }

        foreach (var (kind, level) in Goods.In(need.RoomCondition).Where(room => room is { Id: > 0, Count: > 0 }))
            yield return OfRoom(kind, level);
    }

    private static BuildCondition OfPilot(MCVUnlockData need)
    {
        var name = DatasManager.Get<GirlData>(need.GirlID)?.Name;
        // A pilot the player lacks is null here, which fails the level test and selects the
        // objection that she is missing.
        var pilot = Model.Girls.GetValueOrDefault(need.GirlID);
        var level = need.GirlLevel > 0 ? $"{Word(PilotLevelText)}{need.GirlLevel}" : "";
        return new(
            $"{Word(PilotText)}{name}{level}", pilot?.Level >= need.GirlLevel,
            pilot is null ? $"{Word(PilotMissing)}{name}" : $"{Word(PilotTooLow)}{name}{Word(PilotNeeds)}{need.GirlLevel}");
    }

    private static BuildCondition OfRoom(int kind, int level)
    {
        var name = DatasManager.Get<MCVRoomData>(kind)?.RoomName;
        // One room of the kind is enough: with levels 2 and 4 owned, a required 3 is met.
        var owned = Model.MCVRoomsDic.Values.Where(room => room.RoomID == kind).ToList();
        return new(
            $"{name}{Word(RoomLevelText)}{level}{Word(LevelEndText)}", owned.Exists(room => room.RoomLevel >= level),
            owned.Count == 0 ? $"{Word(RoomMissing)}{name}" : $"{Word(RoomTooLow)}{name}{Word(RoomNeeds)}{level}");
    }

    private static string Word(int id) => DataTools.GetLanguageString(id);
}
