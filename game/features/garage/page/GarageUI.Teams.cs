namespace Tideward.Features.Garage;

// The teams that are formed here: the player's own, or some that exist for one occasion only.
public sealed partial class GarageUI
{
    private const int NoSuchTeamText = 10011106, LastOfFirstTeamText = 10010884, LeftPlaceText = 10073201;

    private readonly Dictionary<int, ProtoBattleGroup> tempBattleGroup = [];

    [Part] private Node rightTop = null!;
    [Part("rightTop")] public GarageTeamTab[] btn_teamList = [];

    /// <summary>The number of the team that is shown.</summary>
    public int currentActiveTeam { get; private set; } = 1;

    /// <summary>Whether only this page knows the teams.</summary>
    public bool IsTempBattleGroup
    {
        get;
        set
        {
            field = value;
            if (!value)
                tempBattleGroup.Clear();
        }
    }

    /// <summary>The team that the door of the hangar speaks for.</summary>
    public bool ShowsFirstTeam => !IsTempBattleGroup && currentActiveTeam == 1;

    public Dictionary<int, ProtoBattleGroup> GetBattleGroups() =>
        IsTempBattleGroup ? tempBattleGroup : DataCenter.Data.BattleGroup;

    /// <param name="team">0 is the one that is shown.</param>
    public ProtoBattleGroup? GetBattleGroup(int team = 0) =>
        GetBattleGroups().GetValueOrDefault(team == 0 ? currentActiveTeam : team);

    /// <summary>The pilots of every team, in the order of their bays.</summary>
    public Dictionary<int, List<int>> GetBattleGirls() => GetBattleGroups().Keys.ToDictionary(team => team, PilotsOf);

    /// <summary>The mecha that is looked at.</summary>
    public ProtoWidgetGroup? GetRole() =>
        DataCenter.Data.WidgetGroup.GetValueOrDefault(GetBattleGroup()?.WidgetGroups.ElementAtOrDefault(cameraIndex) ?? "");

    /// <summary>The chosen pilot; 0 for none.</summary>
    public int GetRoleId() => GetRole()?.GirlId ?? 0;

    public void SetTempBattleGroup(Dictionary<int, List<int>> girlArr, int teamCount)
    {
        tempBattleGroup.Clear();
        for (var team = 1; team <= teamCount; team++)
        {
            var mecha = girlArr.GetValueOrDefault(team, [])
                .Select(id => DataCenter.Data.Girls.GetValueOrDefault(id)?.WidgetGroupId).OfType<string>().ToList();
            tempBattleGroup[team] = new ProtoBattleGroup { Id = team, WidgetGroups = [.. TeamBays.Form([[]], 0, mecha)[0]] };
        }
    }

    /// <summary>True, after an alert, when a pilot cannot go out as she is.</summary>
    public bool HasEmptyWidget() => isFriendMode
        ? WidgetGroupTools.CheckEmptyFriendWidget()
        : WidgetGroupTools.CheckEmptyWidget(!IsTempBattleGroup ? null : GetBattleGirls().ToDictionary(
            team => team.Key, team => new ProtoRoleBattleGroup { BattleGroupId = team.Key, Girls = team.Value }));

    /// <summary>Whether the pilot's team is out on a stage, so that she has to stay where she is.</summary>
    public bool CheckBattleState(int id) => DataCenter.Data.User.Battle_StageId != 0
        && (!DataCenter.Data.Girls.TryGetValue(id, out var pilot) || GetBattleGroups().Values.Any(team =>
            team.FightingStatus != BattleGroupFightingStatus.None && team.WidgetGroups.Contains(pilot.WidgetGroupId)));

    /// <summary>Puts a pilot into a bay of this team, as <see cref="TeamBays.Place"/> says, or takes her out.</summary>
    /// <param name="done">Runs once it is so. After a refusal the player has been told, and everything is as it was.</param>
    public IEnumerator<Wait> Embattle(int girlId, int bay, Action done)
    {
        var mecha = DataCenter.Data.Girls[girlId].WidgetGroupId;
        var teams = GetBattleGroups().Where(team => isFriendMode == (team.Key == DataCenter.FriendTeam)).ToList();
        var shown = teams.FindIndex(team => team.Key == currentActiveTeam);
        var after = TeamBays.Place([.. teams.Select(team => team.Value.WidgetGroups)], shown, mecha, bay);
        var left = teams.FindIndex(team => team.Value.WidgetGroups.Contains(mecha));
        var leavesGap = left >= 0 && left != shown && Count(after[left]) < Count(teams[left].Value.WidgetGroups);
        if (!isFriendMode && !IsTempBattleGroup && after[teams.FindIndex(team => team.Key == 1)].All(id => id == ""))
        {
            UGUITools.Tell(LastOfFirstTeamText);
            yield break;
        }

        if (IsTempBattleGroup)
        {
            foreach (var (team, bays) in teams.Zip(after))
                team.Value.WidgetGroups = [.. bays];
            MessageCenter.Dispatch(MsgType.Embattle);
        }
        else
        {
            var request = isFriendMode
                ? ServerManager.FriendEmbattle(girlId, bay)
                : ServerManager.Embattle(girlId, currentActiveTeam, bay);
            yield return request;
            if (!request.IsSuccess())
                yield break;
        }

        done();
        if (leavesGap)
        {
            UGUITools.ShowFloatWords(
                DataTools.GetLanguageString(LeftPlaceText, DatasManager.Get<GirlData>(girlId)!.Name, teams[left].Key));
        }

        static int Count(IEnumerable<string> bays) => bays.Count(id => id != "");
    }

    /// <summary>The number of the team in which a pilot stands, among those that are formed here; 0 for none.</summary>
    public int TeamOf(int girlId) => GetBattleGirls()
        .FirstOrDefault(team => isFriendMode == (team.Key == DataCenter.FriendTeam) && team.Value.Contains(girlId)).Key;

    /// <summary>Turns to the bay of a pilot in one of these teams, and brings the bar with her pieces out.</summary>
    public void ShowPiecesOf(int girlId)
    {
        CloseWindows();
        currentActiveTeam = TeamOf(girlId);
        RefreshTeam(PilotsOf(currentActiveTeam).IndexOf(girlId));
        SwitchEquipBar(null);
    }

    /// <summary>Shows the team as it is now, and looks at one of its bays.</summary>
    public void RefreshTeam(int bay)
    {
        cameraIndex = bay;
        ActiveTeam(currentActiveTeam);
    }

    private List<int> PilotsOf(int team) => [.. UGUITools.GetGroupBattle(team, GetBattleGroups()).Values];

    private void ActiveTeam(int team)
    {
        currentActiveTeam = team;
        foreach (var (index, tab) in btn_teamList.Index())
            tab.Show(IsOpen(index + 1), isSelected: index + 1 == team);

        cameraIndex = Math.Clamp(cameraIndex, 0, Math.Max(0, PilotsOf(team).Count - 1));
        RefreshAllEquipChange();
        garageRoleManage.RefreshIcon(team);
        StartCameraMove(cameraIndex);
    }

    private bool IsOpen(int team) => IsTempBattleGroup
        ? tempBattleGroup.ContainsKey(team)
        : team == 1 || DataTools.CheckButtonOpen(ButtonOpenType.SecondTeam + team - 2);

    private void SwitchTeam(int team)
    {
        if (team == currentActiveTeam || switching is { IsDone: false } || !CheckChangeEquip())
            return;
        if (IsOpen(team))
            switching = Run(PlaySwitchTeamAnimation(team));
        else if (IsTempBattleGroup)
            UGUITools.Tell(NoSuchTeamText);
        else
            DataTools.ShowButtonLockAlert(DataTools.GetButtonOpenTypeString(ButtonOpenType.SecondTeam + team - 2));
    }
}
