namespace Tideward.UI;

// Small questions about the tables and the player's teams.
public static partial class UGUITools
{
    /// <summary>"Item" or "Widget": the table that holds the id.</summary>
    public static string GetDataType(int findid) =>
        DatasManager.Has<ItemData>(findid) ? "Item"
        : DatasManager.Has<WidgetData>(findid) ? "Widget"
        : throw new ArgumentException($"无法根据ID确定类型：{findid}");

    public static int GetCurrentAreaIndex(int areaId) =>
        Array.FindIndex(DatasManager.Gets<AreaData>(), area => area.ID == areaId);

    public static GirllevelData? GetGirlLevelData(int girlId, int girlLevel) =>
        DatasManager.DataUtils.GetGirlLevelData(girlId, girlLevel);

    public static bool CheckLevelIsOpen(StageData stageData) => stageData.PreScene == 0;

    /// <summary>
    /// From the number of each filled slot of a team, counted from 1, to its pilot; in a personal story, its own cast.
    /// </summary>
    public static Dictionary<int, int> GetGroupBattle(int group)
    {
        var client = DataCenter.Data.ClientData;
        return client.personalStoryMode
            ? client.personalStoryDeployDictionary.GetValueOrDefault(group, []).Index()
                .ToDictionary(slot => slot.Index + 1, slot => slot.Item)
            : GetGroupBattle(group, DataCenter.Data.BattleGroup);
    }

    public static Dictionary<int, int> GetGroupBattle(int group, Dictionary<int, ProtoBattleGroup> battleGroups) =>
        (battleGroups.GetValueOrDefault(group)?.WidgetGroups ?? [])
            .Select((name, slot) => (Slot: slot + 1, Mecha: DataCenter.Data.WidgetGroup.GetValueOrDefault(name)))
            .Where(each => each.Mecha is not null)
            .ToDictionary(each => each.Slot, each => each.Mecha!.GirlId);

    /// <summary>The pilot in a slot of the player's team, counted from 0; 0 when there is none.</summary>
    public static int GetGirlId(int group, int index) =>
        GetGroupBattle(group, DataCenter.Data.BattleGroup).GetValueOrDefault(index + 1);

    public static int GetTeamRoleCount(int team, Dictionary<int, ProtoBattleGroup> battleGroups) =>
        GetGroupBattle(team, battleGroups).Count;

    /// <summary>Monday is 1, Sunday 7.</summary>
    public static int SystemWeekToInt(DayOfWeek day) => day == DayOfWeek.Sunday ? 7 : (int)day;
}
