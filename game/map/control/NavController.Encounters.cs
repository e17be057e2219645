using static Tideward.Data.MapBattleData;

namespace Tideward.Map;

// From the first touch to the battles, and from their results back to the map.
public sealed partial class NavController
{
    private const int EncounterSound = 307001000;

    /// <summary>
    /// Set while the events of an encounter play. A squad that touches another enemy in the meantime has to wait.
    /// </summary>
    private Encounter? open;

    /// <summary>What has to happen before a restored map runs again, given the action that follows.</summary>
    private Action<Action>? startAction;

    /// <summary>The pieces that join a fight there, the nearest first.</summary>
    public List<NavEnemy> GetContinuousFighting(Vector3 center) => [.. GetPieces(center, ContinuousFightingRange)];

    /// <summary>
    /// The others who may join a fight with that one. They gather round the point where a squad touches it, on whichever side of it.
    /// </summary>
    public List<NavEnemy> GetCompanions(NavEnemy enemy) =>
    [
        .. GetPieces(enemy.Node.Position, ContinuousFightingRange + enemy.BattleTriggerRadius).Where(piece => piece != enemy),
    ];

    /// <summary>The row of <see cref="BattleData"/> that a piece stands for.</summary>
    public int BattleOf(NavEnemy piece)
    {
        if (piece.customIndex < 1 || stageData.BattleID is [])
            return 0;
        return stageData.BattleID[Math.Min(piece.customIndex, stageData.BattleID.Length) - 1];
    }

    public void BattleTrigger(NavPlayer squad, NavEnemy enemy)
    {
        if (workingPeriod != MapPeriod.Running || open is not null)
            return;
        var center = squad.Node.Position
            + (enemy.Node.Position - squad.Node.Position).Normalized() * squad.BattleTriggerRadius;
        var pieces = GetContinuousFighting(center);
        if (pieces.Count == 0)
        {
            Log.Info($"连续战斗成员为空引起的,进入战斗失败\tAI:{enemy.Node.Name}\tstageData.ID:{stageData.ID}");
            enemy.RemoveMe();
            return;
        }

        squad.DisableProtect = true;
        squad.RemoveNavTarget(enemy);
        squad.Play(VoiceInner._findEnemy);
        Game.Play(EncounterSound);
        open = new(squad, pieces.ConvertAll(piece => BattleWith(piece, squad)), center, enemy.exclamatoryed);
        navSceneData!.meetings.AddRange([center.X, center.Z]);
        foreach (var piece in pieces)
        {
            piece.DisableProtect = true;

            // Whoever was taken from behind has noticed nothing.
            if (piece != enemy || enemy.exclamatoryed)
                piece.DrawExclamatoryMark();
            piece.Pin.Flash(MapPin.Harmed);
        }

        RunAll(pieces.ConvertAll(piece => (piece.agentName, NavEventTriggerCondition.EncounterMonster)), HandOver);
    }

    /// <summary>Starts the events that wait for this, and then runs the action; at once if there are none.</summary>
    public void EventTriggerOn(string name, NavEventTriggerCondition condition, Action? ended = null) => Operate(
        navEventTriggers.FindAll(trigger => trigger.navEventTriggerCondition == condition
            && (condition == NavEventTriggerCondition.BeforeEnd || (name.Length > 0 && trigger.referenceName == name))),
        NavEventOpertion.On, ended);

    /// <summary>Applies an operation to all events of a name.</summary>
    public void EventTriggerOperatioin(string eventName, NavEventOpertion operation) =>
        Operate(navEventTriggers.FindAll(trigger => trigger.eventName == eventName), operation, ended: null);

    /// <summary>Two squads meet, and fight the battle to which they have been led.</summary>
    internal void Meet(NavPlayer squad, int battle, NavPlayer other)
    {
        var center = (squad.Node.Position + other.Node.Position) / 2;
        Game.Play(EncounterSound);
        open = new(squad, [BattleAt(center, battle, squad, other)], center, IsSurprise: false);
        HandOver();
    }

    private static void Operate(List<NavEventTrigger> triggers, NavEventOpertion operation, Action? ended)
    {
        var left = triggers.Count;
        if (left == 0)
            ended?.Invoke();
        foreach (var trigger in triggers)
        {
            trigger.Operation(operation, () =>
            {
                if (--left == 0)
                    ended?.Invoke();
            });
        }
    }

    private void RunAll(List<(string Name, NavEventTriggerCondition Condition)> calls, Action then)
    {
        var left = calls.Count;
        if (left == 0)
            then();
        foreach (var (name, condition) in calls)
        {
            EventTriggerOn(name, condition, () =>
            {
                if (--left == 0)
                    then();
            });
        }
    }

    private IEnumerable<NavEnemy> GetPieces(Vector3 center, float range) => navAIs.OfType<NavEnemy>()
        .Where(piece => piece.BattleId > 0 && Vector3.Distance(piece.Node.Position, center) < range)
        .OrderBy(piece => Vector3.DistanceSquared(piece.Node.Position, center));

    private MapBattleData BattleWith(NavEnemy piece, NavPlayer squad) =>
        BattleAt(piece.Node.Position, piece.BattleId, squad, piece);

    private MapBattleData BattleAt(Vector3 place, int battle, NavPlayer squad, NavAgent enemy) => new()
    {
        enemyIndex = enemy.uniqueIndex,
        battleIndex = battle,
        sceneName = prefabChecker.GetSceneName(place),
        sceneMusic = prefabChecker.battleCriTableIndex,
        enemyBuffvalues = enemy.Property,
        playerBuffvalues = squad.Property,
    };

    private void HandOver()
    {
        var encounter = open!;
        open = null;

        // Its events may have ended the map, or removed the squad.
        if (workingPeriod == MapPeriod.Ended || !navPlayers.Contains(encounter.Squad))
        {
            encounter.Battles.ForEach(battle => GetAI(battle.enemyIndex)?.DisableProtect = false);
            return;
        }

        workingPeriod = MapPeriod.Battle;
        SystemPause(this);
        SaveNavSceneData(encounter.Squad, encounter.Battles);
        Met?.Invoke(encounter with { Battles = navSceneData!.mapBattleDatas });
    }

    /// <summary>
    /// Settles the battles that were fought since the map was saved: the beaten pieces leave it, and so does a squad that has
    /// lost.
    /// </summary>
    private void BattleFinish()
    {
        var record = navSceneData!;
        if (record.navMapData.playerIndex < 0 || record.mapBattleDatas is not { Count: > 0 } battles)
            return;
        if (prologueManager is not null)
        {
            startAction = goOn =>
            {
                if (prologueManager.BattleFinish(battles[0]))
                    return;
                CloseFight();
                goOn();
            };
            return;
        }

        var won = battles.TakeWhile(battle => battle.isBattleWin == Won).ToList();
        var lost = battles.ElementAtOrDefault(won.Count);

        // The player left before the end. Beaten enemies stay beaten, and the others wait where they are.
        if (lost is { isBattleWin: Unfought } && won.Count == 0)
        {
            CloseFight();
            return;
        }

        var calls = new List<(string, NavEventTriggerCondition)>();
        var ends = new List<Action>();
        foreach (var battle in won)
        {
            if (GetAI(battle.enemyIndex) is not { } beaten)
                continue;
            calls.Add((beaten.agentName, NavEventTriggerCondition.SingleBattleWin));
            ends.Add(beaten.RemoveMe);
        }

        if (lost is { isBattleWin: not Unfought })
        {
            if (GetAI(lost.enemyIndex) is { } victor)
                calls.Add((victor.agentName, NavEventTriggerCondition.SingleBattleLoss));
            if (GetPlayer(record.navMapData.playerIndex) is { } squad)
            {
                squad.HasRetreated = lost.isBattleWin == BrokenOff;
                ends.Add(squad.RemoveMe);
            }
        }
        else if (GetPlayer(record.navMapData.playerIndex) is { } winner)
            winner.CurBulletNumber -= won.Count;

        // The events after a battle are played before it can end the map.
        startAction = goOn => RunAll(calls, () =>
        {
            workingPeriod = MapPeriod.Running;
            ends.ForEach(leave => leave());

            // Until the server has been told of an end, the save keeps the fight that led to it.
            if (workingPeriod == MapPeriod.Ended)
                return;
            CloseFight();
            SaveNavSceneData(null, null);
            goOn();
        });
    }

    private static void CloseFight()
    {
        var map = navSceneData!.navMapData;
        navSceneData.navMapData = map with { playerIndex = -1 };
        navSceneData.mapBattleDatas = [];
    }
}
