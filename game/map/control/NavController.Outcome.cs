using System.Globalization;

namespace Tideward.Map;

// How a map ends, and what it is worth.
public sealed partial class NavController
{
    private const int FullPercent = 100, SquadLostText = 10019703, SquadRetreatedText = 10019797;
    private const int MostKills = 5000, MostDamage = 10_000_000, MostCasts = 1000;

    /// <summary>Seconds spent in battles.</summary>
    public static float battleTime => navSceneData?.navStatisticsDatas.Sum(battle => battle.time) ?? 0;

    /// <summary>Besides events, only the win condition of the map's kind counts. The first end is final.</summary>
    public void Win(MapWinCondition condition) =>
        End(condition == MapWinCondition.None || condition == mapTypeData?.WinCondition, isWon: true);

    public void Lose(MapFailCondition condition) => End(
        condition is MapFailCondition.None or MapFailCondition.AllDead || condition == mapTypeData?.FailCondition, isWon: false);

    public MapDoors Doors => field ??= new(this);

    /// <summary>Whether those who are left can no longer hold the doors open for each other.</summary>
    public bool LacksSquads => navPlayers.Count > 0 && !Doors.LetThrough(navPlayers.Select(squad => squad.Node.Position));

    /// <summary>Nobody is left on the map because the player has broken the last squad's battle off.</summary>
    public bool HasWithdrawn { get; private set; }

    /// <summary>The place of the star that depends on whom the player brings; null when there is none.</summary>
    public int? StarForPilots
    {
        get
        {
            StarRequestType[] stars = [stageData.StarRequest1, stageData.StarRequest2, stageData.StarRequest3];
            var place = Array.FindIndex(stars, star => star is StarRequestType.CarryPilot or StarRequestType.CarryProfession);
            return place < 0 ? null : place;
        }
    }

    public bool MeetsStarForPilots(IEnumerable<int> teams) => StarForPilots switch
    {
        0 => IsAmong(PilotsOf(teams), stageData.StarRequest1, stageData.StarRequestCount1),
        1 => IsAmong(PilotsOf(teams), stageData.StarRequest2, stageData.StarRequestCount2),
        2 => IsAmong(PilotsOf(teams), stageData.StarRequest3, stageData.StarRequestCount3),
        _ => false,
    };

    /// <summary>Bit 0 is the first condition.</summary>
    public int GetStarCount(bool isWon)
    {
        var stage = stageData;
        return Judge(stage.StarRequest1, stage.StarRequestCount1, 0) | Judge(stage.StarRequest2, stage.StarRequestCount2, 1)
            | Judge(stage.StarRequest3, stage.StarRequestCount3, 2);

        int Judge(StarRequestType type, string parameter, int place) =>
            JudgeStarComplate(type, parameter, isWon) ? 1 << place : 0;
    }

    /// <summary>Tells the server of the end.</summary>
    public HttpManager.Operation ServerManager_StageComplete(bool isWin)
    {
        var battles = navSceneData!.navStatisticsDatas;
        var (kills, casts) = (battles.Sum(battle => battle.enemyKilledNum), battles.Sum(battle => battle.skillCastTimes));
        var damage = battles.Max(battle => (int?)battle.maximumDamage) ?? 0;
        if (kills > MostKills || damage > MostDamage || casts > MostCasts)
            Log.Error($"过大的数据： killEnemyCount {kills} stageDamage {damage} SkillCount {casts}");
        return ServerManager.StageComplete(isWin, isWin ? GetStarCount(isWon: true) : 0, kills, damage, casts);
    }

    /// <summary>A map is lost as soon as its last squads are shut in for good.</summary>
    internal void CheckDoors()
    {
        if (IsLive && LacksSquads)
            Lose(MapFailCondition.AllDead);
    }

    internal void HurtSquad(NavPlayer squad)
    {
        if (squad == selected)
            SquadsChanged?.Invoke();
    }

    internal void SettleSquad(NavPlayer squad)
    {
        if (!navPlayers.Remove(squad))
            return;
        if (selected == squad)
            SelectedNavPlayer = navPlayers.FirstOrDefault();
        SquadsChanged?.Invoke();
        HasWithdrawn = navPlayers.Count == 0 && squad.HasRetreated;
        if (navPlayers.Count == 0 || LacksSquads)
            Lose(MapFailCondition.AllDead);
        else if (squad.CurHP == 0)
            TellOfLoss(DataTools.GetLanguageString(squad.HasRetreated ? SquadRetreatedText : SquadLostText, squad.Name));
    }

    /// <summary>What has sunk a squad on the way stops the map; a battle that was lost needs only a word.</summary>
    private void TellOfLoss(string words)
    {
        if (workingPeriod != MapPeriod.Running)
        {
            UGUITools.ShowFloatWords(words);
            return;
        }

        SystemPause(words);
        UGUITools.Tell(words, () => SystemResume(words));
    }

    internal void SettlePiece(NavAI piece)
    {
        if (!navAIs.Remove(piece) || piece.navOutcomeType == NavOutcomeType.Invalid || piece.AgentType == NavAgentType.Enemy102)
            return;
        Warnings.Remove(piece);
        var role = piece.navOutcomeType;
        var others = navAIs.Where(other => other.AgentType != NavAgentType.Enemy102).Select(other => other.navOutcomeType)
            .Concat(navEventTriggers.SelectMany(trigger => trigger.StillToCome()))
            .Concat(late.Select(data => data.navOutcomeType))
            .Where(other => other != NavOutcomeType.Invalid).ToList();
        if (role == NavOutcomeType.Win || (role == NavOutcomeType.WinAfterAll && !others.Contains(role)))
            Win(MapWinCondition.DefeatTarget);
        else if (role == NavOutcomeType.Lose || (role == NavOutcomeType.LoseAfterAll && !others.Contains(role)))
            Lose(MapFailCondition.AIDead);
        else if (role == NavOutcomeType.Default && others.Count == 0)
            Win(MapWinCondition.DefeatAll);
    }

    private void End(bool isAllowed, bool isWon)
    {
        if (!isAllowed)
        {
            Log.Info($"{(isWon ? "战斗胜利" : "战斗失败")}条件错误,当前玩法类型  {navData.strategyMapType}");
            return;
        }

        if (workingPeriod == MapPeriod.Ended)
            return;
        workingPeriod = MapPeriod.Ended;
        EventTriggerOn("", NavEventTriggerCondition.BeforeEnd, () =>
        {
            SystemPause(this);
            Finished?.Invoke(isWon);
        });
    }

    private bool JudgeStarComplate(StarRequestType type, string parameter, bool isWon)
    {
        var isNumber = float.TryParse(parameter, CultureInfo.InvariantCulture, out var number);
        switch (type)
        {
            case StarRequestType.None:
                return false;
            case StarRequestType.BattleWin:
                return isWon;
            case StarRequestType.DeathCount when isNumber:
                return States.Values.Count(state => state.Hp == 0) <= number;
            case StarRequestType.TimeLimit when isNumber:
                return (int)(navTime + battleTime) <= number;
            case StarRequestType.MinimumEndurance when isNumber:
                // A single battle writes it as a share of 1.
                return States.Values.All(state => state.Hp >= (number <= 1 ? number * FullPercent : number));
            case StarRequestType.CarryPilot or StarRequestType.CarryProfession:
                // Everybody who set out counts, including those who have fallen by now.
                return IsAmong(PilotsOf(DataCenter.Data.ClientData.deployDictionary.Values), type, parameter);
            default:
                Log.Error("星级条件格式错误");
                return false;
        }
    }

    private static IEnumerable<GirlData> PilotsOf(IEnumerable<int> teams) => teams.Where(team => team > 0)
        .SelectMany(DataCenter.GetBattleGroupByIndex)
        .Select(id => DatasManager.TryGet1<GirlData>(id)).OfType<GirlData>();

    /// <summary>Asks for a pilot's id, or for the name or number of a profession.</summary>
    private static bool IsAmong(IEnumerable<GirlData> pilots, StarRequestType type, string asked)
    {
        if (type == StarRequestType.CarryPilot && int.TryParse(asked, CultureInfo.InvariantCulture, out var id))
            return pilots.Any(pilot => pilot.ID == id);
        if (type == StarRequestType.CarryProfession && Enum.TryParse<ProfessionType>(asked, out var profession))
            return pilots.Any(pilot => pilot.ProfessionType == profession);
        Log.Error("星级条件格式错误");
        return false;
    }
}
