namespace Tideward.Data;

/// <summary>The power and the leader of a team. A team that does not exist has no power.</summary>
public static class TeamPower
{
    extension(DataTools)
    {
        public static int CombatEffectivenessValue(int groupID)
        {
            if (DataCenter.Data.ClientData is { personalStoryMode: true } client)
                return CombatEffectivenessValue(client.personalStoryDeployDictionary.GetValueOrDefault(groupID));
            if (DataCenter.Data.BattleGroup.TryGetValue(groupID, out var team))
                return PowerOf(team);

            Log.Error($"groupID-{groupID} do not exist");
            return 0;
        }

        public static int CombatEffectivenessValue(IEnumerable<int>? girlIds) =>
            girlIds?.Sum(id => PowerOfMecha(DataCenter.Data.Girls.GetValueOrDefault(id)?.WidgetGroupId ?? "")) ?? 0;

        /// <summary>The first pilot of the team; null for an empty one.</summary>
        public static ProtoGirl? GetLeaderGirlDataByGroup(int groupID) =>
            DataCenter.Data.Girls.GetValueOrDefault(DataCenter.GetBattleGroupByIndex(groupID).FirstOrDefault(id => id != 0));
    }

    internal static int PowerOf(ProtoBattleGroup team) => team.WidgetGroups.Sum(PowerOfMecha);

    private static int PowerOfMecha(string id) => DataCenter.Data.WidgetGroup.GetValueOrDefault(id)?.BattlePower ?? 0;
}
