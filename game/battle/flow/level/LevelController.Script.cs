namespace Tideward.Battles.Flow;

// Walks the script. A step either acts at once, or holds the script until whatever it started calls NextNode.
public sealed partial class LevelController
{
    /// <summary>The plans that have been reached, by the place of their step.</summary>
    public readonly Dictionary<int, Chuguais> chuguaiss = [];

    /// <summary>The script's own limit, which comes back when a plan has ended.</summary>
    internal StagePartData.CameraLimit? outterCameraLimit { get; private set; }

    public int currNodeId { get; private set; } = -1;
    public Chuguais? lastChuguais { get; private set; }
    public bool HasNexeMonsterWave => FindMonsters(from: currNodeId + 1) is not null;

    internal bool IsWonBefore => DataTools.JudgeStageComplate(Battle.instance.sortie.Stage.ID);
    private Targets? targets => judges.targets;

    public StagePartData.Monsters? GetNextMonstersWave() => FindMonsters(from: Math.Max(currNodeId, 0));

    /// <summary>Enemies who wait beyond the picture's right edge, and come into view as the squad walks.</summary>
    internal List<BaseUnit> Unseen { get; } = [];

    /// <summary>
    /// The x that the squad must pass for the stage to go on: the next enemy who waits out of sight, the script's own line, a ring,
    /// or the next plan's.
    /// </summary>
    public int? NextLine
    {
        get
        {
            if (Unseen.Count > 0)
                return (int)NearestUnseen;
            if (script.Nodes.ElementAtOrDefault(currNodeId) is StagePartData.XTrigger { RightSide: false } trigger)
                return trigger.X;
            if (script.Nodes.ElementAtOrDefault(currNodeId) is StagePartData.Targets { RoleId: 0 } ring)
                return (int)ring.target.pos.X;
            return GetNextMonstersWave() is { } wave
                && DatasManager.TryGet1<ChuguaiData>(wave.ChuguaiID) is { } plan
                && (plan.UseTriggerX || plan.RightSideTriggerEach)
                    ? wave.pos.X + (plan.UseTriggerX ? plan.GetTriggerX() : 0)
                    : null;
        }
    }

    private float NearestUnseen
    {
        get
        {
            var nearest = float.PositiveInfinity;
            foreach (var enemy in Unseen)
                nearest = MathF.Min(nearest, enemy.Position.X);
            return nearest;
        }
    }

    /// <summary>The place that wins the stage lies behind the one who has to reach it.</summary>
    public bool IsPastTarget => targets is { LiesBehind: true };

    /// <summary>The x that the whole squad has to pass now, enemies or not; null while the stage waits for more.</summary>
    public int? AwaitedLine { get; private set; }

    /// <summary>That line once the player has walked past it. The stage then waits for the pilots still before it.</summary>
    public int? LineLeftBehind =>
        AwaitedLine is { } x && targets is null && Battle.CurrentPlayer is { IsAutobot: false, isDead: false } leader
        && XTriggered(leader, rightSide: false, x)
            ? x
            : null;

    /// <summary>
    /// A plan that was over before its first enemy came, since it begins with whom she guards. The next one may come at any time, but
    /// nobody is called on to it from the midst of a fight.
    /// </summary>
    internal Chuguais? Overtaken { get; set; }

    public void NextNode()
    {
        for (currNodeId++; currNodeId < script.Nodes.Count && targets?.IsArrived != true; currNodeId++)
        {
            var node = script.Nodes[currNodeId];
            if (!node.Enabled)
                continue;
            if (Begin(node))
                return;
            Perform(node);
        }

        if (targets?.IsArrived != false)
            Run(ending.WaitForDispatchWinEvent());
    }

    /// <summary>Skips all steps that are left.</summary>
    public void EndScript()
    {
        currNodeId = script.Nodes.Count;
        NextNode();
    }

    public IEnumerator<Wait> XTrigger(bool rightSide, int x, Action onTrigger)
    {
        AwaitedLine = rightSide ? null : x;
        while (!HasSquadPassed(rightSide, x) && !AwaitsResult)
            yield return Wait.Frame;
        AwaitedLine = null;
        onTrigger();
    }

    public bool XTriggered(BaseUnit unit, bool rightSide, int x)
    {
        if (!rightSide)
            return unit.Position.X > x + Follower.GetSceneCornerOffestX(unit.Position.Z);
        var edge = Battle.GetRightEdgeAt(unit.Position.X);
        if (edge >= x)
            Game.battleLogger.Info($"右边界触发：{edge} >= {x}\n");
        return edge >= x;
    }

    /// <summary>Seconds that only count while the level runs.</summary>
    internal IEnumerator<Wait> WhileRunning(float seconds)
    {
        for (var elapsed = 0f; elapsed < seconds; elapsed += IsLevelRunningAndNoTimePaused ? Clock.Delta : 0)
            yield return Wait.Frame;
    }

    internal void SetCameraLimit(StagePartData.CameraLimit limit) =>
        battle.cameraManager.SetCameraLimit(limit.Left, limit.Right, limit.fixAction);

    private bool Call(StagePartData.CallMethod call)
    {
        // Whatever else bears the name, such as the rain of a pilot's cloud, can't be called.
        var targets = World.Roots.SelectMany(static root => root.GetAllBelow<IScriptTarget>())
            .Where(target => target.Node.Name == call.TargetName)
            .ToList();
        if (targets.Count == 0)
        {
            Game.battleLogger.Error($"找不到目标：{call.TargetName}\n");
            return false;
        }

        Game.battleLogger.Info($"调用方法：{call}\n");
        if (targets.Exists(target => target.TryCall(call.MethodName, NextNode)))
            return true;
        Game.battleLogger.Error($"{call.TargetName}找不到方法：{call.MethodName}\n");
        return false;
    }

    private bool HasSquadPassed(bool rightSide, int x)
    {
        if (targets is not null)
            return targets.GetUnit() is { } traveller && XTriggered(traveller, rightSide, x);

        // The script does not wait for fallen pilots, but a squad of which all have fallen has not arrived either.
        var isAnybodyThere = battle.unitManager.players.Count == 0;
        foreach (var pilot in battle.unitManager.players)
        {
            if (pilot.isDead)
                continue;
            if (!XTriggered(pilot, rightSide, x))
                return false;
            isAnybodyThere = true;
        }

        return isAnybodyThere;
    }

    private IEnumerator<Wait> Delay(float Sec)
    {
        yield return Wait.For(WhileRunning(Sec));
        Game.battleLogger.Info($"时间到：{Sec} 秒\n");
        NextNode();
    }

    /// <summary>A hint also ends because its battle was given up.</summary>
    private void AfterHint()
    {
        if (!IsGone && levelStatus != LevelStatus.Failed)
            NextNode();
    }

    private void Perform(StagePartData.Node node)
    {
        switch (node)
        {
            case StagePartData.Music music:
                Run(PlayBGM(music.MusicId));
                break;
            case StagePartData.Sound sound:
                Game.Play(sound.SoundId);
                break;
            case StagePartData.CameraPos place:
                battle.cameraManager.SetCameraPos(place.X);
                break;
            case StagePartData.CameraLimit limit:
                outterCameraLimit = limit.MovedBy(0);
                SetCameraLimit(limit);
                break;
            case StagePartData.OpenCameraLimit when outterCameraLimit is not null:
                SetCameraLimit(outterCameraLimit);
                break;
            case StagePartData.Resume:
                Battle.SetPlayersControlable(true);
                break;
            case StagePartData.Pause pause:
                Battle.SetPlayersControlable(false, pause.invincible);
                break;
            case StagePartData.StopMonsters stop:
                GetChuguais(stop.Index)?.Stop();
                break;
            case StagePartData.RemoveMonsters remove:
                GetChuguais(remove.Index)?.Remove();
                break;
            case StagePartData.ActivateAllMonsters:
                foreach (var monster in battle.unitManager.allUnits.OfType<MonsterUnit>().Where(unit => !unit.isDead))
                    monster.isActive = true;
                break;
            case StagePartData.KIllAllMonsters:
                Battle.KillAllMonsters();
                break;
            case StagePartData.Win:
                canWin = true;
                break;
            case StagePartData.ShowBossHead or StagePartData.BossWarning:
                Game.battleLogger.Info($"不支持的 node.Type：{node.Type}");
                break;
        }
    }

    /// <summary>Starts a step that holds the script; false for all others.</summary>
    private bool Begin(StagePartData.Node node)
    {
        switch (node)
        {
            case StagePartData.Delay delay:
                Run(Delay(delay.Sec));
                return true;
            case StagePartData.XTrigger trigger:
                Run(XTrigger(trigger.RightSide, trigger.X, NextNode));
                return true;
            case StagePartData.Start:
                Run(opening.BattleStart());
                return true;
            case StagePartData.PlayReadyAni:
                Run(opening.ShowReadyAniNode(NextNode));
                return true;
            case StagePartData.PlayerBorn:
                battle.unitManager.CreateNextGroupGirls(NextNode);
                return true;
            case StagePartData.Monsters monsters when plans.TryGetValue(currNodeId, out var plan):
                chuguaiss[currNodeId] = lastChuguais = new Chuguais(this, monsters, plan);
                lastChuguais.Arm();
                return true;
            case StagePartData.Condition condition:
                var judge = new Panduan("外部结束条件", condition, () => outterMonsterNum, lastLeader, posts, NextNode);
                AddPanduan(Panduan.ScriptPriority, judge);
                return true;
            case StagePartData.Targets destination:
                _ = new Targets(this, destination.RoleId, destination.target, NextNode);
                return true;
            case StagePartData.CallMethod call:
                return Call(call);
            case StagePartData.Plots plots:
                Run(story.Dialog(plots));
                return true;
            case StagePartData.BattleGuide hint:
                return !IsOver && !IsWonBefore && FloorAbove.Instance.Teach(hint, AfterHint);
            default:
                return false;
        }
    }

    private StagePartData.Monsters? FindMonsters(int from)
    {
        for (var i = from; i < script.Nodes.Count; i++)
        {
            if (script.Nodes[i] is StagePartData.Monsters monsters)
                return monsters;
        }

        return null;
    }

    /// <summary>The run of the script's n-th plan, if it has started.</summary>
    private Chuguais? GetChuguais(int index)
    {
        var nodeIds = script.Nodes.Index().Where(node => node.Item is StagePartData.Monsters).Select(node => node.Index).ToList();
        if (index >= 0 && index < nodeIds.Count && chuguaiss.TryGetValue(nodeIds[index], out var run))
            return run;
        Game.battleLogger.Error($"木有出怪索引：{index}\n");
        return null;
    }
}
