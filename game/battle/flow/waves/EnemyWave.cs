/*
 * Creates the monsters of one wave and reports when they are all there or given up. InitMonsters
 * places the born points and starts CreateEnemys, which asks for each monster in order of delay
 * through CreateNextEnemy. The answer comes back through Receive, which registers the unit or
 * marks its post as lost. The list awaited links the two: the wave is complete only once it is
 * empty or the level is won, and after a short settling time. UnitDieHandler later takes the dead
 * out of units and the team.
 */
namespace Tideward.Battles.Flow;

/// <summary>Brings one wave onto the field, each monster after its delay, and keeps its team together.</summary>
public sealed class EnemyWave : Component
{
    private const float SettleSeconds = 0.5f;

    /// <summary>A monster that is not ready this long after the last was asked for is given up.</summary>
    private const float PatienceSeconds = 10;

    /// <summary>How long before an enemy comes from behind the edge of the picture says so.</summary>
    private const float WarningSeconds = 2;

    /// <summary>
    /// Points whose monster has been asked for; Receive takes them out, whether it came or not.
    /// </summary>
    private readonly List<ChuguaiData.Monsters.BornPoint> awaited = [];
    private readonly HashSet<ChuguaiData.Monsters.BornPoint> ambushes = [];
    private ChuguaiData.Monsters wave = null!;
    private AITeamManager? teamAI;
    private Action<MonsterUnit> colletUnit = null!;
    private bool showMonster;

    /// <summary>Its living units of every camp.</summary>
    public List<BaseUnit> units { get; } = [];

    /// <summary>How many enemies it has brought; traps, obstacles and friends do not count.</summary>
    public int EnemyCount { get; private set; }

    private static LevelController Level => Battle.instance.levelController;

    /// <summary>Monsters that have not come by then stay away, so that the script can end.</summary>
    private static bool IsWon => Level.levelStatus == LevelStatus.Won;

    public void InitMonsters(
        Pos pos, ChuguaiData.Monsters monsters, bool showMonster, Action<MonsterUnit> colletUnit, Action action)
    {
        // Cloned because Place shifts the points and CreateEnemys changes delays, while a plan may
        // send the same row again.
        wave = monsters.Clone();
        this.showMonster = showMonster;
        this.colletUnit = colletUnit;
        foreach (var point in wave.BornPoints)
            Place(point, pos);
        if (wave.TeamAI.Length > 0 && Game.Load<BehaviourTree>(wave.TeamAI) is { } tree)
        {
            teamAI = Node.Add<AITeamManager>();
            teamAI.SetBehaviorData(tree);
        }

        // Last, as the points must be in place and the team must exist before a monster can
        // arrive.
        Run(CreateEnemys(action));
    }

    private static IEnumerator<Wait> WaitForGameTime(float time)
    {
        // Paused frames add nothing, and the wait does not end during a pause even if its time is
        // up. A time of 1 with frames of 0.4 takes three frames; zero or less takes none unless
        // paused.
        for (var elapsed = 0f; elapsed < time || Battle.IsTimePaused; elapsed += Battle.IsTimePaused ? 0 : Clock.Delta)
        {
            if (IsWon)
                yield break;
            yield return Wait.Frame;
        }
    }

    private void Place(ChuguaiData.Monsters.BornPoint point, Pos pos)
    {
        var pilot = Battle.CurrentPlayerPosition;
        var screen = GameTools.GetCameraEdgeX(Battle.SceneCamera, new Vector3(point.X, pilot.Y, point.Y));
        var limit = Battle.instance.cameraManager.cameraFollower.areaPointCamera;
        // ToPlayer shifts both axes; the other relative modes shift X alone and keep the point's
        // own Y.
        Vector2 origin = wave.RelatedType switch
        {
            RelativeMode.ToPlayer => pilot.XZ(),
            RelativeMode.ToTrigger => new(pilot.X, 0),
            RelativeMode.ToScreenLeft => new(screen.X, 0),
            RelativeMode.ToScreenRight => new(screen.Y, 0),
            RelativeMode.ToCameraLimitLeft => new(limit.X, 0),
            RelativeMode.ToCameraLimitRight => new(limit.Y, 0),
            _ => new(pos.X, pos.Y),
        };
        // The cast cuts towards zero, so an origin of -3.7 shifts by -3.
        point.X += (int)origin.X;
        point.Y += (int)origin.Y;
    }

    private IEnumerator<Wait> CreateEnemys(Action complete)
    {
        yield return Wait.For(WaitForGameTime(wave.DelaySec));
        // Judged after the wave's delay, by where the pilots are then.
        ambushes.UnionWith(wave.BornPoints.Where(IsAmbush));
        foreach (var point in ambushes)
        {
            // Raised before the sorting below reads it, so that the warning gets its full time: a
            // delay of 0.5 becomes 2.
            point.delayTime = MathF.Max(point.delayTime, WarningSeconds);
            Run(Announce(point));
        }

        var clock = 0f;
        foreach (var point in wave.BornPoints.OrderBy(point => point.delayTime))
        {
            // The delays count from the same start, so only the difference is waited for: 1, 1 and
            // 3 give waits of 1, 0 and 2.
            yield return Wait.For(WaitForGameTime(point.delayTime - clock));
            clock = point.delayTime;
            // A failed level holds back the rest of the wave until its status changes.
            while (Level.levelStatus == LevelStatus.Failed)
                yield return Wait.Frame;

            // A wave that comes again brings fresh monsters, unless the stage keeps their wounds.
            if (!Battle.instance.sortie.KeepsWounds && !IsWon)
                point.status!.HP = 100;
            if (point.status!.HP > 0 && !IsWon)
                CreateNextEnemy(point);
        }

        for (var left = PatienceSeconds; awaited.Count > 0 && left > 0 && !IsWon; left -= Level.IsOver ? 0 : Clock.Delta)
            yield return Wait.Frame;
        // Receive takes the point out of the list, which ends this loop, and marks its post as
        // lost so that conditions on it can still be met.
        while (awaited.Count > 0 && !IsWon)
            Receive(awaited[0], null);

        teamAI?.StartAI();
        yield return Wait.For(WaitForGameTime(SettleSeconds));
        // Reached after a win too, since the waits then end at once; CompleteWave must run to
        // lower isCreatingMonstersNum.
        complete();
    }

    /// <summary>Whether somebody will come from there, behind all pilots.</summary>
    private static bool IsAmbush(ChuguaiData.Monsters.BornPoint point) =>
        point.camp == Camp.Evil && !(Battle.instance.sortie.KeepsWounds && point.status!.HP <= 0)
        && Battle.instance.unitManager.players is { Count: > 0 } pilots
        && pilots.TrueForAll(pilot => pilot.isDead || point.X < pilot.Position.X);

    private static IEnumerator<Wait> Announce(ChuguaiData.Monsters.BornPoint point)
    {
        // Runs beside CreateEnemys from the same moment. For a delay of 5 the sign appears after 3
        // seconds and goes when the monster is due.
        yield return Wait.For(WaitForGameTime(point.delayTime - WarningSeconds));
        var sign = EdgeSign.Warn(new Vector3(point.X, Battle.groundY, point.Y));
        yield return Wait.For(WaitForGameTime(WarningSeconds));
        sign?.Remove();
    }

    private void CreateNextEnemy(ChuguaiData.Monsters.BornPoint bornPoint)
    {
        // Entered before the request, as Receive has to find it there whenever the answer comes.
        awaited.Add(bornPoint);
        if (Level.GetMonsterGongshi(bornPoint.monsterID) is not { } propertys)
        {
            Receive(bornPoint, null);
            return;
        }

        var entrance = bornPoint.startMovieData.Clone();
        // Only the default entrance gives way to an idle wave; one chosen for the point stands.
        if (entrance.BornAction == StartMovieType.Default && wave.BornAction == BornActionType.Idle)
            entrance.BornAction = StartMovieType.None;
        var tree = bornPoint.SingleAI.Length > 0 ? bornPoint.SingleAI : wave.SingleAI;
        var position = new Vector3(bornPoint.X, Battle.groundY, bornPoint.Y);
        Battle.instance.unitManager.LoadMonster(
            bornPoint, tree, position, propertys, entrance, unit => Receive(bornPoint, unit), bornPoint.camp);
    }

    private void Receive(ChuguaiData.Monsters.BornPoint bornPoint, MonsterUnit? unit)
    {
        awaited.Remove(bornPoint);
        if (unit is null)
        {
            Game.battleLogger.Error($"{Node}: 创建怪物:{bornPoint.monsterID}失败~!");
            Level.GetPost(bornPoint.index)?.Lose();
            return;
        }

        unit.ambush = ambushes.Contains(bornPoint) ? new() : null;
        // Must come before colletUnit, where Enlist may turn the kill target into a boss.
        unit.propertys.groupType = wave.GroupType;
        unit.isCreating = false;
        units.Add(unit);
        colletUnit(unit);
        if (unit is { camp: Camp.Evil, UnitModelType: UnitModelType.Normal })
        {
            EnemyCount++;
            teamAI?.AddMember(unit, wave.BornPoints.IndexOf(bornPoint) == wave.LeaderId - 1);
        }

        unit.isActive = wave.Activate;
        unit.eventDispatcher.AddListener(UnitEvent.DIE, UnitDieHandler);
        // Enemies hidden here are shown later by the plan, once the picture's right edge gets near
        // them.
        if (showMonster || unit.camp != Camp.Evil)
            unit.Show();
        else
            unit.Hide();
    }

    private void UnitDieHandler(UnitEvent unitEvent)
    {
        var unit = unitEvent.triggerUnit!;
        // The unit may return from the pool as another monster, whose death must not reach this
        // wave.
        unit.eventDispatcher.RemoveListener(UnitEvent.DIE, UnitDieHandler);
        teamAI?.RemoveMember(unit);
        units.Remove(unit);
    }
}
