namespace Tideward.Data;

/// <summary>
/// The teams of challenges that are formed apart from the player's own, and how worn out their pilots are. The server owns
/// both; this is the last that it has sent.
/// </summary>
public static class QuickFormationTools
{
    private static DataCenter_Data Model => DataCenter.Data;

    /// <param name="girlBattleGroup">Without any, there are empty teams.</param>
    /// <param name="girlBattleStatus">Pilots who are not in it are fresh.</param>
    /// <param name="maxGroupNum">How many empty teams; there is always one.</param>
    public static void SaveQFGirlBattleInfo(
        Dictionary<int, ProtoRoleBattleGroup>? girlBattleGroup,
        Dictionary<int, ProtoGirlBattleStatus>? girlBattleStatus,
        int maxGroupNum)
    {
        Model.QFGirlBattleGroup = girlBattleGroup is { Count: > 0 }
            ? girlBattleGroup
            : Enumerable.Range(1, Math.Max(1, maxGroupNum))
                .ToDictionary(team => team, team => new ProtoRoleBattleGroup { BattleGroupId = team });
        Model.QFGirlBattleStatus = girlBattleStatus ?? [];
    }

    public static ProtoGirlBattleStatus GetQFGirlBattleStatusByGirlID(int girlID) =>
        Model.QFGirlBattleStatus.GetValueOrDefault(girlID) ?? new ProtoGirlBattleStatus { Hp = 100 };

    public static ProtoRoleBattleGroup? GetQFGirlBattleGroupByGroupID(int groupID) =>
        Model.QFGirlBattleGroup.GetValueOrDefault(groupID);

    /// <summary>The pilot whose portrait stands for the team: the one whose row comes first.</summary>
    public static GirlData? GetQFLeaderGirlDataByGroupID(int groupID) =>
        GetQFGirlBattleGroupByGroupID(groupID) is { Girls: { Count: > 0 } pilots } ? DatasManager.Get<GirlData>(pilots.Min()) : null;

    public static List<int> GetQFGroupIDList() => [.. Model.QFGirlBattleGroup.Keys];
}
