/*
 * Turns the win and loss flags of a stage script into routines that wait for their condition and
 * then call CallWinFunc or CallFailFunc on the level. Start reads the flags once and launches the
 * matching watchers, which then wait side by side. A win also hangs on the shared level.canWin,
 * for which LevelEnding.WinFunc waits. CheckBossFrantic judges nothing: it strengthens bosses that
 * live too long.
 */
using FailedCond = Tideward.Battles.Flow.StagePartData.FailedCond;
using WinCond = Tideward.Battles.Flow.StagePartData.WinCond;

namespace Tideward.Battles.Flow;

/// <summary>Watches the script's ways to win and to lose. The squad itself reports that all its pilots have fallen.</summary>
internal sealed class LevelJudges(LevelController level, StagePartData script)
{
    /// <summary>
    /// BattlePreloadManager loads what this buff shows as the battle opens, so both must use the
    /// same id.
    /// </summary>
    internal const int FrenzyBuff = 990000002;

    private const int WardFellText = 10019606, TimeUpText = 10019607;

    /// <summary>The destination that wins the stage, if it has one.</summary>
    public Targets? targets { get; private set; }

    public bool isCountdown { get; private set; }

    public void Start()
    {
        // This must come before WatchDestination, which bars the win; in the other order this line
        // could allow it again before the traveller arrives.
        level.canWin = !level.Has<StagePartData.Win>();
        if (script.winCond.HasFlag(WinCond.KillCount))
            level.Run(KillNum());
        if (script.winCond.HasFlag(WinCond.KillTarget))
            level.Run(KillIndex());
        if ((script.winCond & (WinCond.ReachDestination | WinCond.ReachDestination2)) != 0)
            WatchDestination();
        // Without the test for a positive limit, a limit of 0 would be passed as soon as GameTime
        // moves.
        if (script.winCond.HasFlag(WinCond.TimeUp) && script.timeLimit > 0)
            level.Run(TimeLimit(isWin: true));
        if (script.failedCond.HasFlag(FailedCond.EnemiesReachDestination))
            _ = new Defences(level, script.defendMonsterNum, script.defendTargets);
        if (script.failedCond.HasFlag(FailedCond.ProtectedDead))
            level.Run(Protect());
        if (script.failedCond.HasFlag(FailedCond.TimeUp) && script.timeLimit > 0)
            level.Run(TimeLimit(isWin: false));
    }

    /// <summary>A boss that lives too long hits harder and harder.</summary>
    public IEnumerator<Wait> CheckBossFrantic()
    {
        var frenzy = Battle.configData.bossFrantic;
        if (!frenzy.franticSceneTypes.Contains(Battle.SceneType))
            yield break;
        // The list is held by reference, so the wait sees bosses that join later. The buff goes
        // once to those alive at that moment, while the loop below also reaches bosses that come
        // after it.
        var bosses = Battle.instance.unitManager.bosses;
        yield return Wait.Until(() => bosses.Count > 0);
        yield return Wait.For(level.WhileRunning(frenzy.bossFranticStartTime));
        foreach (var boss in bosses.Where(boss => !boss.isDead))
            SceneBuffs.Give(boss, FrenzyBuff);

        var ratio = frenzy.damageRatio;
        while (true)
        {
            while (!level.IsLevelRunningAndNoTimePaused)
                yield return Wait.Frame;
            // With one living boss and a damageRatio of 5, the rounds pass 5, then 6, then 7. The
            // loop has no end of its own.
            foreach (var boss in bosses.Where(boss => !boss.isDead))
                boss.propertys.AddProperty("伤害加成", ratio++);
            yield return Wait.Seconds(frenzy.damageIncreaceInterval);
        }
    }

    /// <summary>
    /// A missing post counts as not fallen, because null == true is false, so the judge goes on
    /// waiting.
    /// </summary>
    private bool HasFallen(int index) => level.GetPost(index)?.HasFirstFallen == true;

    private IEnumerator<Wait> KillNum()
    {
        var killTotal = script.UseKillNum ? script.KillNum : level.monsterBornPoints.Count;
        var enemies = level.monsterBornPoints.FindAll(IsEnemy);
        Game.battleLogger.Info($"胜利条件：消灭敌人数 >= {killTotal}\n");
        yield return Wait.Until(() => level.IsLevelRunningAndNoTimePaused && DealtWith() >= killTotal);
        Game.battleLogger.Info($"消灭敌人数 {DealtWith()} >= {killTotal}，胜利！\n");
        level.CallWinFunc();

        // Starts from all born points and takes off the enemies still alive, so points that are no
        // enemies count from the start. With 10 points, 8 of them enemies and 3 of those alive, it
        // gives 7; a total of 10 needs all 8 fallen.
        int DealtWith()
        {
            var count = level.monsterBornPoints.Count;
            foreach (var point in enemies)
                count -= point.status!.HP > 0 ? 1 : 0;
            return count;
        }

        static bool IsEnemy(ChuguaiData.Monsters.BornPoint point) =>
            point.camp == Camp.Evil
            && DatasManager.TryGet1<MonsterData>(point.monsterID) is { } row
            && DatasManager.TryGet1<MonsterModelData>(row.ModelID)?.unitModelType == UnitModelType.Normal;
    }

    private IEnumerator<Wait> KillIndex()
    {
        Game.battleLogger.Info("胜利条件：消灭指定目标\n");
        yield return Wait.Until(
            () => (script.timePassOnPaused || level.IsLevelRunningAndNoTimePaused) && HasFallen(script.KillIndex));
        Game.battleLogger.Info($"消灭指定目标 {level.GetUnitByIndex(script.KillIndex)}，胜利！\n");
        level.CallWinFunc();
    }

    private IEnumerator<Wait> Protect()
    {
        var wards = script.ProtectIndexs;
        Predicate<int> hasFallen = HasFallen;
        Game.battleLogger.Info($"失败条件：被保护对象（{wards.Count}个）死亡\n");
        yield return Wait.Frame;
        yield return Wait.Until(() => wards.TrueForAll(hasFallen));
        Game.battleLogger.Info($"被保护对象（{wards.Count}个）死亡，失败！\n");
        // The posts exist by now, since HasFallen is false without one. Wards that share a monster
        // id are named once.
        var names = wards.Select(ward => level.GetPost(ward)!.bornPoint.monsterID).Distinct()
            .Select(id => DatasManager.TryGet1<MonsterData>(id)?.Name);
        level.CallFailFunc(
            cause: DataTools.GetLanguageString(WardFellText, string.Join('、', names)), lostBy: FailedCond.ProtectedDead);
    }

    private IEnumerator<Wait> TimeLimit(bool isWin)
    {
        isCountdown = true;
        yield return Wait.Until(() => level.GameTime > script.timeLimit);
        if (isWin)
        {
            level.CallWinFunc();
            level.Run(level.ending.WaitForDispatchWinEvent());
        }
        else
        {
            level.CallFailFunc(cause: DataTools.GetLanguageString(TimeUpText), lostBy: FailedCond.TimeUp);
        }
    }

    private void WatchDestination()
    {
        level.canWin = false;
        // Targets also reports when the level already awaits its result, so this can run without
        // an arrival; the check of winAnimFinish then keeps a win that has been shown from being
        // called again.
        targets = new Targets(level, script.targetRoleId, script.arriveTarget, () =>
        {
            level.canWin = true;

            // With no other judge to call it, the win would be allowed but never come.
            if (!level.ending.winAnimFinish && (script.winCond & (WinCond.KillCount | WinCond.KillTarget | WinCond.TimeUp)) == 0)
                level.CallWinFunc();
            level.NextNode();
        });
    }
}
