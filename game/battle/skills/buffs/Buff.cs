namespace Tideward.Battles.Skills;

/// <summary>
/// One buff on one unit. It holds a state on the unit, runs one tree for what it does and one for how it looks, and ends
/// by time, by its end rule or with its tree.
/// </summary>
public sealed class Buff : Component, IBuff
{
    /// <summary>Lets the tick that falls exactly on the duration come before the end.</summary>
    private const float LastTickGrace = 0.05f;

    private BaseUnit caster = null!, target = null!;
    private ActionBehaviorTree? actionTree, displayBehavior;
    private BuffEndTrigger? buffEnd;
    private BuffHalo? halo;

    public event Action<IBuff>? OnEnd, OnChangeByGameEffect;

    public int ID { get; private set; }

    public BuffInfo Info { get; private set; } = null!;

    public LifeTimer? LifeTimer { get; private set; }

    public bool IsRemoved { get; private set; }

    public int OverlayNumber
    {
        get;
        set
        {
            if (IsRemoved)
                return;
            var before = field;
            field = Math.Clamp(value, 0, Info.OverlayLimit > 0 ? Info.OverlayLimit : int.MaxValue);
            Info.BuffEffectInfo.OverlayNumber = field;
            target.eventDispatcher.DispatchEvent<IBuff>(UnitEvent.BUFF_OVERlAY_NUM_CHANGE, this);
            if (field == 0)
                Stop();
            else if (field != before)
                Restart();
        }
    } = 1;

    private bool ActsOnHolder => halo is null || halo.ContainsTarget(caster.Entity);

    private bool IsHarmfulAura => Info is { IsHaloOwner: true, IsPositive: false };

    public Buff Init(BuffInfo buffInfo, IEntity casterEntity, IEntity holder)
    {
        Info = buffInfo;
        ID = buffInfo.ID;
        caster = casterEntity.AsUnit();
        target = holder.AsUnit();
        Info.Caster = casterEntity;
        Info.Entity = holder;
        if (Info.Duration > 0 || Info.Interval > 0)
        {
            LifeTimer = Node.Add<LifeTimer>();
            LifeTimer.InitData(Info.Duration > 0 ? Info.Duration + LastTickGrace : 0, Info.Interval, target.BattleTime);
            LifeTimer.eventDispatcher.AddListener(LifeTimerEvent.ON_TIMER, Cast);
            LifeTimer.eventDispatcher.AddListener(LifeTimerEvent.LIFE_TIMER_END, RunOut);
        }
        if (!Info.IsHaloChildBuff)
            buffEnd = BuffEndTrigger.For(this, target);
        if (Info.IsHaloOwner)
            halo = new BuffHalo(this, caster);
        return this;
    }

    public void StartBuff()
    {
        if (IsRemoved)
            return;
        LifeTimer?.StartTimer();
        actionTree ??= CreateEffectTree();
        halo?.Start();
        if (Info.Interval <= 0)
            Cast();
        if (IsRemoved)
            return;
        CreateDisplay();
        if (ScriptData.Of(Info.data.Scripts, Info.data.ScriptParams) is { } script)
        {
            SkillScriptManager.RunScript(
                script with { caster = caster, target = target, buff = this, triggerInfo = Info.TriggerInfo });
        }
    }

    public void Stop()
    {
        if (IsRemoved)
            return;
        IsRemoved = true;
        buffEnd?.RemoveEvent();
        StopEffect();
        target.buffManager.RemoveBuff(this);
        OnEnd?.Invoke(this);
        Node.Destroy();
    }

    public void StopEffect()
    {
        Discard(ref displayBehavior);
        halo?.Stop();
        actionTree?.OnComplete -= Stop;
        Discard(ref actionTree);
        if (Info.State != UnitStates.None)
            target.stateManager.RemoveStateFlag(Info.State, this);
    }

    public void ResetTime() => LifeTimer?.Reset();

    public void ChangeByGameEffect() => OnChangeByGameEffect?.Invoke(this);

    protected override void OnStep() => halo?.Update();

    // A buff that goes down with its battle is not stopped: there is nobody left to tell.
    protected override void OnDisable() => actionTree?.OnComplete -= Stop;

    protected override void OnDestroy()
    {
        IsRemoved = true;
        if (Battle.HasInstance)
            Info.Despawn();
    }

    private static void Discard(ref ActionBehaviorTree? tree)
    {
        var old = tree;
        tree = null;
        old?.Disable();
        old?.Node.Destroy();
    }

    private void Cast()
    {
        if (IsRemoved || IsHarmfulAura)
            return;
        if (Info.State != UnitStates.None)
            target.stateManager.AddStateFlag(Info.State, this);
        actionTree?.Enable();
    }

    private void RunOut()
    {
        if (!Info.data.DisapearByOverlay || OverlayNumber <= 1)
        {
            Stop();
            return;
        }
        OverlayNumber--;
        LifeTimer!.StartTimer();
    }

    private void Restart()
    {
        if (IsRemoved)
            return;
        StopEffect();
        var elapsed = LifeTimer?.Time ?? 0;
        StartBuff();
        if (Info.data.NoResetTimeWhenOverlay)
            LifeTimer?.Time = elapsed;
    }

    private ActionBehaviorTree CreateEffectTree()
    {
        var tree = CreateTree("Effect");
        Info.BuffEffectInfo.BuffActionData = (BuffActionData)tree.UnitActionData!;
        if (ActsOnHolder)
            tree.actionData = AbstractBuffActionCreator.CreateAction(Info.BuffEffectInfo);
        if (Info.Interval == 0)
            tree.OnComplete += Stop;
        return tree;
    }

    // A shield's row is its effect tree, and shows itself.
    private void CreateDisplay()
    {
        var id = Info.BuffEffectInfo.BuffEffectDataID;
        if (id == 0 || Info.State == UnitStates.Shield || !ActsOnHolder || displayBehavior is not null)
            return;
        displayBehavior = CreateTree("显示特效");
        displayBehavior.actionData = DatasManager.Get<BuffEffectData>(id)?.action;
        if (Info.State == UnitStates.Stun)
            FitStunLoop(displayBehavior.actionData);
        displayBehavior.Enable();
    }

    private ActionBehaviorTree CreateTree(string name)
    {
        var node = new Node(name, Node);
        var context = node.Add<BuffActionData>();
        context.Init(caster, target, Info);
        var tree = node.Add<ActionBehaviorTree>();
        tree.UnitActionData = context;
        return tree;
    }

    // The loop fills the time between falling into the stun and waking from it.
    private void FitStunLoop(GameAction? display)
    {
        var motions = GameAction.GetActions<UnitPlayAnimation>(display).ToList();
        if (motions.FindLast(motion => motion.loop) is not { } loop)
        {
            Log.Error($"眩晕buff{ID}效果没有配置眩晕动画!");
            return;
        }
        motions.RemoveAll(motion => motion.loop);
        loop.lifeTime = Info.Duration - motions.Sum(once => target.equipManager.GetMinAnimationLength(once.animationName, true));
    }
}
