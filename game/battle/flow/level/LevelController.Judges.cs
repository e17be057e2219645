/*
 * Turns the script's win and fail flags into watchers that run side by side and report to
 * CallWinFunc or CallFailFunc. StartJudges sets them up, but leaves out a level against an enemy
 * team, which judges itself. canWin is the gate they share: a win called while it is false waits
 * in WinFunc until the gate opens. CheckBossFrantic stands apart and strengthens bosses as the
 * fight drags on.
 */
using FailedCond = Tideward.Battles.Flow.StagePartData.FailedCond;
using WinCond = Tideward.Battles.Flow.StagePartData.WinCond;

namespace Tideward.Battles.Flow;

// The watchers of the script's ways to win and to lose. The squad itself reports that all its pilots have fallen.
public sealed partial class LevelController
{
    private const int FrenzyBuff = 990000002;

    private Targets? targets;

    /// <summary>False until the script has reached its Win step, or the traveller the destination.</summary>
    public bool canWin { get; set; }

    public int killNum { get; private set; }
    public int killTotal { get; private set; }

    private void StartJudges()
    {
        // With no monsters to beat, the announcement of the win need not wait for WinFunc to
        // finish its scene.
        winAnimFinish = FindMonsters(from: 0) is null && level is not EnemyTeamLevel;
        if (level is EnemyTeamLevel)
            return;
        // Must come before WatchDestination, which shuts the gate again.
        canWin = !Has<StagePartData.Win>();
        if (script.winCond.HasFlag(WinCond.KillCount))
            Run(KillNum());
        if (script.winCond.HasFlag(WinCond.KillTarget))
            Run(KillIndex());
        if ((script.winCond & (WinCond.ReachDestination | WinCond.ReachDestination2)) != 0)
            WatchDestination();
        if (script.winCond.HasFlag(WinCond.TimeUp) && timeLimit > 0)
            Run(TimeLimit(isWin: true));
        if (script.failedCond.HasFlag(FailedCond.EnemiesReachDestination))
            _ = new Defences(this, script.defendMonsterNum, script.defendTargets);
        if (script.failedCond.HasFlag(FailedCond.ProtectedDead))
            Run(Protect());
        if (script.failedCond.HasFlag(FailedCond.TimeUp) && timeLimit > 0)
            Run(TimeLimit(isWin: false));
    }

    private IEnumerator<Wait> KillNum()
    {
        killTotal = script.UseKillNum ? script.KillNum : monsterBornPoints.Count;
        var enemies = monsterBornPoints.FindAll(IsEnemy);
        battleLogger.Info($"胜利条件：消灭敌人数 >= {killTotal}\n");
        for (; ; )
        {
            if (IsLevelRunningAndNoTimePaused)
            {
                // Counted as points minus living enemies: 10 points with 3 enemies above 0 HP give
                // 7. Points that IsEnemy rejects are not waited for, so a total of all points can
                // still be reached.
                killNum = monsterBornPoints.Count;
                foreach (var point in enemies)
                    killNum -= point.status!.HP > 0 ? 1 : 0;
                if (killNum >= killTotal)
                    break;
            }

            yield return Wait.Frame;
        }

        battleLogger.Info($"消灭敌人数 {killNum} >= {killTotal}，胜利！\n");
        CallWinFunc();

        static bool IsEnemy(ChuguaiData.Monsters.BornPoint point) =>
            point.camp == Camp.Evil
            && DatasManager.TryGet1<MonsterData>(point.monsterID) is { } row
            && DatasManager.TryGet1<MonsterModelData>(row.ModelID)?.unitModelType == UnitModelType.Normal;
    }

    private IEnumerator<Wait> KillIndex()
    {
        battleLogger.Info("胜利条件：消灭指定目标\n");
        // Judged while the level runs; timePassOnPaused lets the kill count during a pause too.
        yield return Wait.Until(() => (script.timePassOnPaused || IsLevelRunningAndNoTimePaused) && HasFallen(script.KillIndex));
        battleLogger.Info($"消灭指定目标 {GetUnitByIndex(script.KillIndex)}，胜利！\n");
        CallWinFunc();
    }

    private IEnumerator<Wait> Protect()
    {
        var wards = script.ProtectIndexs;
        Predicate<int> hasFallen = HasFallen;
        battleLogger.Info($"失败条件：被保护对象（{wards.Count}个）死亡\n");
        yield return Wait.Frame;
        // All wards must have fallen; one is not enough. An empty list passes this test, so the
        // script must name at least one.
        yield return Wait.Until(() => wards.TrueForAll(hasFallen));
        battleLogger.Info($"被保护对象（{wards.Count}个）死亡，失败！\n");
        CallFailFunc();
    }

    private IEnumerator<Wait> TimeLimit(bool isWin)
    {
        isCountdown = true;
        yield return Wait.Until(() => GameTime > timeLimit);
        if (isWin)
        {
            // Both routines may wait: WinFunc for canWin, the announcement also for the
            // winAnimFinish that WinFunc sets at its end.
            CallWinFunc();
            Run(WaitForDispatchWinEvent());
        }
        else
        {
            CallFailFunc();
        }
    }

    private void WatchDestination()
    {
        canWin = false;
        targets = new Targets(this, script.targetRoleId, script.arriveTarget, () =>
        {
            // Another judge may have called the win already; its WinFunc has been waiting and goes
            // on now. A stage with a kill goal and a destination thus needs both, in either order.
            canWin = true;

            // With no other judge to call it, the win would be allowed but never come.
            if (!winAnimFinish && (script.winCond & (WinCond.KillCount | WinCond.KillTarget | WinCond.TimeUp)) == 0)
                CallWinFunc();
            NextNode();
        });
    }

    /// <summary>A boss that lives too long hits harder and harder.</summary>
    private IEnumerator<Wait> CheckBossFrantic()
    {
        var frenzy = Battle.configData.bossFrantic;
        if (!frenzy.franticSceneTypes.Contains(Battle.SceneType))
            yield break;
        var bosses = battle.unitManager.bosses;
        yield return Wait.Until(() => bosses.Count > 0);
        yield return Wait.For(WhileRunning(frenzy.bossFranticStartTime));
        foreach (var boss in bosses.Where(boss => !boss.isDead))
            UnitManager.GiveBuff(boss, FrenzyBuff);

        for (var ratio = frenzy.damageRatio; ;)
        {
            while (!IsLevelRunningAndNoTimePaused)
                yield return Wait.Frame;
            // ratio rises with each boss served, so a lone boss with a damageRatio of 5 is given
            // 5, then 6, then 7. The list is read anew each round, so a boss that came after the
            // buff is included.
            foreach (var boss in bosses.Where(boss => !boss.isDead))
                boss.propertys.AddProperty("伤害加成", ratio++);
            yield return Wait.Seconds(frenzy.damageIncreaceInterval);
        }
    }
}
