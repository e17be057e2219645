namespace Tideward.Battles.Skills;

/// <summary>
/// One buff on one unit. It holds a state on the unit, runs one tree for what it does and one for how it looks, and ends
/// by time, by its end rule or with its tree.
/// </summary>
public sealed class Buff : Component, IBuff
{
    /// <summary>Lets the tick that falls exactly on the duration come before the end.</summary>
    private const float LastTickGrace = 0.05f;

    private readonly List<UnitPlayAnimation> stunMotions = [];
    private BaseUnit caster = null!, target = null!;
    private AbstractBuffActionCreator? creator;
    private LifeTimer timer = null!;
    private BuffHalo aura = null!;

    /// <summary>A tree's node is active from a start of the buff's effects to their stop.</summary>
    private ActionBehaviorTree actionTree = null!, displayBehavior = null!;

    private bool isActing;
    private bool endsWithTree;

    /// <summary>It listens for as long as the buff lives, so a new layer must not run it again.</summary>
    private bool hasRunScript;
    private BuffEndTrigger? buffEnd;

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
            target.eventDispatcher.DispatchEvent(UnitEvent.BUFF_OVERlAY_NUM_CHANGE, this);
            if (field == 0)
                Stop();
            else if (field != before)
                Restart();
        }
    } = 1;

    private BuffHalo? Halo => Info.IsHaloOwner ? aura : null;

    public bool ActsOnHolder => !IsHarmfulAura && (Halo is not { } halo || halo.ContainsTarget(caster.Entity));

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
            LifeTimer = timer;
            timer.Enabled = true;
            timer.InitData(Info.Duration > 0 ? Info.Duration + LastTickGrace : 0, Info.Interval, target.BattleTime);
        }

        if (Info.IsHaloChildBuff)
            buffEnd = null;
        buffEnd?.Arm(this, target);
        return this;
    }

    public void StartBuff()
    {
        if (IsRemoved)
            return;
        LifeTimer?.StartTimer();
        OpenEffect();
        Halo?.Start();
        if (Info.Interval <= 0)
            Cast();
        if (IsRemoved)
            return;
        OpenDisplay();
        if (!hasRunScript && ScriptData.Of(Info.data.Scripts, Info.data.ScriptParams) is { } script)
        {
            hasRunScript = true;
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
        Close(displayBehavior);
        Halo?.Stop();
        isActing = endsWithTree = false;
        Close(actionTree);
        if (Info.State != UnitStates.None)
            target.stateManager.RemoveStateFlag(Info.State, this);
    }

    public void ResetTime() => LifeTimer?.Reset();

    public void ChangeByGameEffect() => OnChangeByGameEffect?.Invoke(this);

    /// <summary>Makes all that the row asks for. Nothing here may depend on who gives or holds the buff.</summary>
    internal Buff Build(BuffData row)
    {
        timer = Node.Add(new LifeTimer { Enabled = false });
        timer.eventDispatcher.AddListener(LifeTimerEvent.ON_TIMER, Cast);
        timer.eventDispatcher.AddListener(LifeTimerEvent.LIFE_TIMER_END, RunOut);
        buffEnd = BuffEndTrigger.For(row);
        aura = new BuffHalo(this);
        creator = AbstractBuffActionCreator.For(row);
        actionTree = CreateTree("Effect", creator?.Create(row));
        actionTree.OnComplete += EndWithTree;

        // A shield's row is its effect tree, and shows itself.
        var isShown = row.BuffArtEffectID != 0 && (UnitStates)row.BuffState != UnitStates.Shield;
        displayBehavior = CreateTree("显示特效", isShown ? DatasManager.Get<BuffEffectData>(row.BuffArtEffectID)?.action : null);
        if ((UnitStates)row.BuffState == UnitStates.Stun)
            stunMotions.AddRange(GameAction.GetActions<UnitPlayAnimation>(displayBehavior.actionData));
        return this;
    }

    protected override void OnStep() => Halo?.Update();

    // A buff that goes down with its battle is not stopped: no listener is left.
    protected override void OnDisable() => endsWithTree = false;

    protected override void OnDestroy()
    {
        IsRemoved = true;
        if (Battle.HasInstance)
            Info.Despawn();
    }

    private static void Close(ActionBehaviorTree tree)
    {
        tree.Disable();
        tree.Node.Active = false;
    }

    private void Cast()
    {
        if (IsRemoved || IsHarmfulAura)
            return;
        if (Info.State != UnitStates.None)
            target.stateManager.AddStateFlag(Info.State, this);
        if (isActing)
            actionTree.Enable();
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

    private ActionBehaviorTree CreateTree(string name, GameAction? action)
    {
        var node = new Node(name, Node) { Active = false };
        var tree = node.Add<ActionBehaviorTree>();
        tree.UnitActionData = node.Add<BuffActionData>();
        tree.actionData = action;
        return tree;
    }

    private BuffActionData Open(ActionBehaviorTree tree)
    {
        var context = (BuffActionData)tree.UnitActionData!;
        context.Init(caster, target, Info);
        tree.Enabled = tree.Node.Active = true;
        return context;
    }

    private void OpenEffect()
    {
        if (actionTree.Node.Active)
            return;
        Info.BuffEffectInfo.BuffActionData = Open(actionTree);
        isActing = ActsOnHolder;
        endsWithTree = Info.Interval == 0;
        if (isActing && actionTree.actionData is { } action)
            creator!.Tune(action, Info.BuffEffectInfo);
    }

    private void EndWithTree()
    {
        if (endsWithTree)
            Stop();
    }

    private void OpenDisplay()
    {
        if (displayBehavior.actionData is null || displayBehavior.Node.Active || !ActsOnHolder)
            return;
        Open(displayBehavior);
        if (Info.State == UnitStates.Stun)
            FitStunLoop();
        displayBehavior.Enable();
    }

    // The loop fills the time between falling into the stun and waking from it.
    private void FitStunLoop()
    {
        if (stunMotions.FindLast(motion => motion.loop) is not { } loop)
        {
            Log.Error($"眩晕buff{ID}效果没有配置眩晕动画!");
            return;
        }

        var others = 0f;
        foreach (var motion in stunMotions)
            others += motion.loop ? 0 : target.equipManager.GetMinAnimationLength(motion.animationName, true);
        loop.lifeTime = Info.Duration - others;
    }
}
