/*
 * Runs one plan of monster waves, from its trigger to the script's next node. Arm leads to start,
 * which sends the first wave and registers the judge of the whole plan. Each wave goes from
 * StartWave through EnemyWave, which calls Enlist for a monster that arrives and CompleteWave at
 * the end; that registers the wave's judge, whose success calls EndWave and so the next StartWave.
 * The plan's own judge calls End. Judges rest while level.isCreatingMonstersNum is above zero, so
 * StartWave and CompleteWave must keep it balanced.
 */
namespace Tideward.Battles.Flow;

/// <summary>The run of one plan: it waits for its trigger, sends wave after wave, and hands back to the script.</summary>
public sealed class Chuguais(LevelController level, StagePartData.Monsters monsters, ChuguaiData chuguaiData)
{
    private const int WaveSound = 307000200;
    private const float RevealMargin = 5;

    /// <summary>
    /// The posts of all waves in one row, which is how the plan's condition counts them: after a
    /// first wave of three points, index 3 is the first point of the second wave.
    /// </summary>
    private readonly List<BornPost> posts = [.. chuguaiData.MonstersList.SelectMany(wave => PostsOf(level, wave))];
    private int groupMonsterNum;
    private bool isStop;

    /// <summary>The wave on the field; -1 before the first and after the last.</summary>
    public int waveIndex { get; private set; } = -1;

    /// <summary>Starts the plan, or its wait for the trigger.</summary>
    public void Arm()
    {
        if (chuguaiData.UseTriggerX)
            level.Run(level.XTrigger(rightSide: false, monsters.pos.X + chuguaiData.GetTriggerX(), start));
        else if (chuguaiData.RightSideTriggerEach)
            level.Run(level.XTrigger(rightSide: true, monsters.pos.X, start));
        else
            start();
    }

    public void Stop()
    {
        // Only StartWave asks for this, so a wave that is already arriving still comes in full.
        isStop = true;
        Game.battleLogger.Info("出波停止\n");
    }

    public void Remove()
    {
        // Set before the killing, since these deaths can fulfil a wave's judge, and EndWave would
        // send the next wave.
        isStop = true;
        foreach (var unit in LivingOf(posts))
            unit.DieCompel(Battle.CurrentPlayer, false, false);
    }

    private static List<BornPost> PostsOf(LevelController level, ChuguaiData.Monsters wave) =>
        wave.BornPoints.ConvertAll(point => level.posts[point.index]);

    /// <summary>A copy, since whoever dies leaves the posts.</summary>
    private static List<MonsterUnit> LivingOf(List<BornPost> posts) => [.. posts.SelectMany(post => post.Living)];

    private IEnumerator<Wait> CheckRightSideTrigger(List<BaseUnit> units)
    {
        // The list comes from FindAll, so emptying it here leaves the wave's own units alone.
        level.Unseen.AddRange(units);
        while (units.Count > 0)
        {
            var edge = Battle.GetRightEdgeAt(Battle.CurrentPlayerPosition.X);
            for (var i = units.Count - 1; i >= 0; i--)
            {
                // With the edge at 200, a unit at 206 stays hidden and one at 205 is shown. The
                // dead leave the list without being shown.
                if (units[i].Position.X > edge + RevealMargin && !units[i].isDead)
                    continue;
                if (!units[i].isDead)
                    units[i].Show();
                level.Unseen.Remove(units[i]);
                units.RemoveAt(i);
            }

            yield return Wait.Frame;
        }
    }

    private void start()
    {
        level.eventDispatcher.DispatchEvent(BattleEvent.CREATE_MONSTER_WAVE);
        level.eventDispatcher.DispatchEvent(BattleEvent.CREATE_MONSTER_GROUP);
        level.outterMonsterGroupNum++;
        Game.Play(WaveSound);
        if (chuguaiData.UseCameraLimit)
            level.SetCameraLimit(chuguaiData.CameraLimit.MovedBy(monsters.pos.X));
        // A plan without waves gets no judge, so End would not be reached; the script goes on from
        // here.
        if (chuguaiData.MonstersList.Count == 0)
        {
            level.NextNode();
            return;
        }

        // The wave goes first, because it raises isCreatingMonstersNum and so keeps the plan's
        // judge from finding an empty field.
        StartWave(0);
        var judge = new Panduan("组结束条件判断", chuguaiData.Condition, () => groupMonsterNum, null, posts, End);
        level.AddPanduan(Panduan.PlanPriority, judge);
    }

    private void StartWave(int waveIndex)
    {
        // An index past the last wave also ends here, with the property waveIndex untouched;
        // EndWave relies on that.
        if (isStop || level.AwaitsResult || chuguaiData.MonstersList.ElementAtOrDefault(waveIndex) is not { } row)
            return;
        this.waveIndex = waveIndex;
        level.isCreatingMonstersNum++;
        Battle.instance.battleUI.RefreshEnemyCount();
        var wave = level.CreateComponentOnNewChild<EnemyWave>($"EnemyWave {waveIndex}");
        wave.InitMonsters(
            monsters.pos, row, !chuguaiData.RightSideTriggerEach, unit => Enlist(unit, row), () => CompleteWave(waveIndex, wave));
    }

    private void Enlist(MonsterUnit unit, ChuguaiData.Monsters row)
    {
        var index = unit.bornPoint!.index;
        level.posts[index].Add(unit);
        unit.unitIndex = index;
        unit.InitDrop(index);
        var isTarget = index == level.script.KillIndex && level.script.winCond.HasFlag(StagePartData.WinCond.KillTarget);
        if (isTarget)
            unit.propertys.groupType = UnitGroupType.Boss;
        if (level.script.ProtectIndexs.Contains(index))
            unit.marks.SetAsProtectTarget();
        // LeaderId counts from 1, so 1 means BornPoints[0], and 0 finds no leader.
        if ((isTarget || row.EndsWithLeader) && row.BornPoints.ElementAtOrDefault(row.LeaderId - 1)?.index == index)
            unit.marks.SetAsLeader();
    }

    private void CompleteWave(int waveIndex, EnemyWave wave)
    {
        var row = chuguaiData.MonstersList[waveIndex];
        var wavePosts = PostsOf(level, row);
        var leader = wavePosts.ElementAtOrDefault(row.LeaderId - 1);
        level.isCreatingMonstersNum--;
        // A wave without a leader leaves the last one in place.
        level.lastLeader = leader ?? level.lastLeader;
        level.outterMonsterNum += wave.EnemyCount;
        groupMonsterNum += wave.EnemyCount;
        // EnemyWave has hidden just the enemies of such a wave, so only they wait to be revealed.
        if (chuguaiData.RightSideTriggerEach)
            level.Run(CheckRightSideTrigger(wave.units.FindAll(unit => unit.camp == Camp.Evil)));
        var judge = new Panduan("波结束条件判断", row.Condition, () => wave.EnemyCount, leader, wavePosts, () => EndWave(waveIndex));
        level.AddPanduan(Panduan.WavePriority, judge);
        level.eventDispatcher.DispatchEvent(BattleEvent.CREATE_MONSTER_WAVE_OVER);
    }

    private void EndWave(int waveIndex)
    {
        var row = chuguaiData.MonstersList[waveIndex];
        if (row.EndsWithLeader)
        {
            foreach (var follower in LivingOf(PostsOf(level, row)))
                follower.DieCompel(null, isExplode: true, immediately: false);
        }

        // Reset first: if StartWave sends nothing, the -1 stays and tells that the waves are over.
        this.waveIndex = -1;
        // The count is used up in the plan's own row. With NextWaveIndex 0 and two times on wave
        // 1, the waves run 0, 1, 0, 1, 0, 1 and then 2.
        StartWave(row.UseNextWaveIndex && row.NextWaveIndexTimes-- > 0 ? row.NextWaveIndex : waveIndex + 1);
        if (this.waveIndex < 0)
            Game.battleLogger.Info("出波结束\n");
    }

    private void End()
    {
        // No completed wave has brought an enemy that counts.
        if (groupMonsterNum == 0)
            level.Overtaken = this;
        level.eventDispatcher.DispatchEvent(BattleEvent.CREATE_MONSTER_GROUP_OVER);
        Game.battleLogger.Info($"出怪组：{chuguaiData.ID}结束！");
        if (chuguaiData is { UseCameraLimit: true, CameraLimitEndUnset: true } && level.outterCameraLimit is { } limit)
        {
            // The outer limit returns, but its left side stays where the plan had it: 100 + 10
            // gives 110.
            if (chuguaiData.CameraLimitSyncLeft)
                limit.Left = monsters.pos.X + chuguaiData.CameraLimit.Left;
            level.SetCameraLimit(limit);
        }

        level.NextNode();
    }
}
