namespace Tideward.Features.Garage;

// The teams that are formed here: the player's own, or some that exist for one occasion only.
public sealed partial class GarageUI
{
    private readonly Dictionary<int, ProtoBattleGroup> tempBattleGroup = [];
    private bool isTempBattleGroup;

    /// <summary>The number of the team that is shown.</summary>
    public int currentActiveTeam { get; private set; } = 1;

    /// <summary>Nobody but this page knows the teams.</summary>
    public bool IsTempBattleGroup
    {
        get => isTempBattleGroup;
        set
        {
            isTempBattleGroup = value;
            if (!value)
                tempBattleGroup.Clear();
        }
    }

    public Dictionary<int, ProtoBattleGroup> GetBattleGroups() =>
        IsTempBattleGroup ? tempBattleGroup : DataCenter.Data.BattleGroup;

    /// <param name="team">0 is the one that is shown.</param>
    public ProtoBattleGroup? GetBattleGroup(int team) =>
        GetBattleGroups().GetValueOrDefault(team == 0 ? currentActiveTeam : team);

    /// <summary>The pilots of every team, in the order of their bays.</summary>
    public Dictionary<int, List<int>> GetBattleGirls() => GetBattleGroups().ToDictionary(
        team => team.Key, team => UGUITools.GetGroupBattle(team.Key, GetBattleGroups()).Values.ToList());

    /// <summary>The mecha that is looked at.</summary>
    public ProtoWidgetGroup? GetRole() => DataCenter.Data.WidgetGroup.GetValueOrDefault(
        GetBattleGroup(currentActiveTeam)?.WidgetGroups.ElementAtOrDefault(cameraIndex) ?? "");

    /// <summary>The pilot who is looked at; 0 for nobody.</summary>
    public int GetRoleId() => GetRole()?.GirlId ?? 0;

    public void SetTempBattleGroup(Dictionary<int, List<int>> girlArr, int teamCount)
    {
        tempBattleGroup.Clear();
        for (var team = 1; team <= teamCount; team++)
        {
            tempBattleGroup[team] = new ProtoBattleGroup
            {
                Id = team,
                WidgetGroups = [.. girlArr.GetValueOrDefault(team, [])
                    .Select(id => DataCenter.Data.Girls.GetValueOrDefault(id)?.WidgetGroupId ?? "")
                    .Where(id => id != "")
                    .Concat(Enumerable.Repeat("", DataCenter.TeamPlaces)).Take(DataCenter.TeamPlaces)],
            };
        }
    }

    /// <summary>True, after an alert, when somebody cannot go out as she is.</summary>
    public bool HasEmptyWidget() => isFriendMode
        ? WidgetGroupTools.CheckEmptyFriendWidget()
        : IsTempBattleGroup
            ? WidgetGroupTools.CheckEmptyWidget(GetBattleGirls().ToDictionary(
                team => team.Key, team => new ProtoRoleBattleGroup { BattleGroupId = team.Key, Girls = team.Value }))
            : WidgetGroupTools.CheckEmptyWidget();

    /// <summary>Shows a team as it is now.</summary>
    public void RefreshTeam(int team) => ActiveTeam(team);

    private void ActiveTeam(int team)
    {
        currentActiveTeam = team;
        var pilots = UGUITools.GetGroupBattle(team, GetBattleGroups()).Values.ToList();
        cameraIndex = Math.Clamp(cameraIndex, 0, Math.Max(0, pilots.Count - 1));
        ShowMecha(pilots);
    }
}
