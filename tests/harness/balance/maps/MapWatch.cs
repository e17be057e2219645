using Tideward.Map;

namespace Tideward.Harness.Balance.Maps;

/// <summary>
/// Sees each frame of a map. It makes the player's squads so much stronger or weaker that her first team has the power which the
/// story asks for, and notes how their battles go.
/// </summary>
internal sealed class MapWatch
{
    private const int Team = 1, Percent = 100;

    private readonly StageData stage;
    private readonly float strength;

    /// <summary>The battles that squads have come to, and how much the map favours the enemies there.</summary>
    private readonly Dictionary<MapBattleData, float> odds = [];

    private Battle? battle;
    private MapBattleData? fought;
    private float life;

    /// <param name="stage">To a personal story she comes as she is.</param>
    public MapWatch(StageData stage)
    {
        this.stage = stage;
        strength = stage.SceneType is SceneType.StoryMission or SceneType.GuideMission
            ? (float)stage.GetRecommendedPower() / DataTools.CombatEffectivenessValue(Team)
            : 1;
    }

    public List<MapFight> Fights { get; } = [];

    public void Look()
    {
        if (NavController.navSceneData is not { } run)
            return;
        foreach (var met in run.mapBattleDatas.Where(met => met.isBattleWin == MapBattleData.Unfought))
        {
            if (!odds.TryAdd(met, met.enemyBuffvalues / met.playerBuffvalues))
                continue;
            if (NavController.instance?.GetPlayer(run.navMapData.playerIndex) is { Dummy: false })
                met.playerBuffvalues *= strength;
        }

        if (Game.battle is not { levelController: { } level } now)
            return;
        if (now != battle && level.levelStatus == LevelStatus.Running)
            (battle, fought, life) = (now, run.mapBattleDatas.Find(met => met.isBattleWin == MapBattleData.Unfought), LifeIn(now));
        if (now != battle || fought is null || !level.IsOver)
            return;
        var share = odds[fought];
        Fights.Add(new(stage.ID, fought.battleIndex, level.GameTime / share, Percent * (life - LifeIn(now)) / (share * share)));
        fought = null;
    }

    private static float LifeIn(Battle battle) => battle.unitManager.players.Average(pilot => pilot.HPData.HpRatio);
}
