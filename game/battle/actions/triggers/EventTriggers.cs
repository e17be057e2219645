namespace Tideward.Battles.ActionTree;

/// <summary>
/// Runs its first child each time that something happens, and ends after so many runs. What happens during a run is passed over.
/// </summary>
public abstract class EventTrigger : ParentAction
{
    private const int Waiting = int.MaxValue;

    public int count = 1;
    public bool repeatForever;

    private readonly List<Action> signOffs = [];
    private int executionNumber;

    protected UnitActionData actionData = null!;

    public override bool canExecute => status == ActionStatus.Running && (repeatForever || executionNumber < count);

    /// <summary>It has something to wait for.</summary>
    protected abstract bool HasEvents { get; }

    public override void OnAwake() => actionData = GetComponent<UnitActionData>()!;

    public override void OnStart()
    {
        base.OnStart();
        currentChildIndex = Waiting;
        executionNumber = 0;
        if (HasEvents)
        {
            Listen();
            return;
        }
        Log.Error($"{this}: 事件组 eventTypes 为空!!");
        status = ActionStatus.Failure;
    }

    public override void OnChildExecuted(ActionStatus childStatus)
    {
        executionNumber++;
        currentChildIndex = Waiting;
    }

    public override void OnEnd()
    {
        signOffs.ForEach(static leave => leave());
        signOffs.Clear();
        status = ActionStatus.Inactive;
    }

    protected abstract void Listen();

    protected void Fire() => currentChildIndex = 0;

    protected void Hear(IEventDispatcher source, string name, Action listener)
    {
        source.AddListener(name, listener);
        signOffs.Add(() => source.RemoveListener(name, listener));
    }

    protected void Hear<T>(IEventDispatcher source, string name, Action<T> listener)
    {
        source.AddListener(name, listener);
        signOffs.Add(() => source.RemoveListener(name, listener));
    }

    protected void Hear<T, U>(IEventDispatcher source, string name, Action<T, U> listener)
    {
        source.AddListener(name, listener);
        signOffs.Add(() => source.RemoveListener(name, listener));
    }
}

/// <summary>What can happen to a unit.</summary>
public enum RoleEventType
{
    GoingToDie,
    Die,
    GetAttack,
    GetHurt,
    HpChange,
    TurnAround,
    StartShoot,
    StopShoot,
    Reload,
    HurtEnemy,
    KillUnit,
    BreakEnemyArmor,
    RemoveBuff,
}

/// <summary>Waits for something that happens to the unit, whose other side the leaves then find as hit target or attacker.</summary>
public sealed class UnitEventTrigger : EventTrigger
{
    public RoleEventType[] eventTypes = [RoleEventType.KillUnit];

    /// <summary>Whose end counts, for <see cref="RoleEventType.RemoveBuff"/>.</summary>
    [RefersTo(typeof(BuffData))]
    public int[] buffIDs = [];

    protected override bool HasEvents => eventTypes.Length > 0;

    public override string ToString() => "角色事件触发";

    protected override void Listen()
    {
        var events = actionData.Target.eventDispatcher;
        foreach (var kind in eventTypes)
        {
            switch (kind)
            {
                case RoleEventType.TurnAround:
                    Hear<BaseUnit>(events, UnitEvent.TURN_AROUND, _ => Fire());
                    break;
                case RoleEventType.StartShoot:
                    Hear<UnitEquip>(events, UnitEvent.START_SHOOT, _ => Fire());
                    break;
                case RoleEventType.StopShoot:
                    Hear<UnitEquip>(events, UnitEvent.STOP_SHOOT, _ => Fire());
                    break;
                case RoleEventType.Reload:
                    Hear(events, UnitEquipEvent.BULLET_USE_UP, Fire);
                    break;
                case RoleEventType.RemoveBuff:
                    Hear<IBuff>(events, UnitEvent.REMOVE_BUFF, NoteBuff);
                    break;
                default:
                    Hear<UnitEvent>(events, NameOf(kind), Note);
                    break;
            }
        }
    }

    private static string NameOf(RoleEventType kind) => kind switch
    {
        RoleEventType.GoingToDie => UnitEvent.GOING_TO_DIE,
        RoleEventType.Die => UnitEvent.DIE,
        RoleEventType.GetAttack => UnitEvent.GET_ATTACK,
        RoleEventType.GetHurt => UnitEvent.GET_HURT,
        RoleEventType.HpChange => UnitEvent.HP_CHANGE,
        RoleEventType.HurtEnemy => UnitEvent.HURT_ENEMY,
        RoleEventType.BreakEnemyArmor => UnitEvent.BREAK_ENEMY_ARMOR,
        _ => UnitEvent.KILL_UNIT,
    };

    private void NoteBuff(IBuff ended)
    {
        if (!buffIDs.Contains(ended.ID))
            return;
        actionData.TriggerInfo?.RecordBuff(UnitEvent.REMOVE_BUFF, ended);
        Fire();
    }

    private void Note(UnitEvent news)
    {
        if (actionData.TriggerInfo is { } info)
        {
            var (self, other) = (news.triggerUnit, news.unit);
            if (news.Type is UnitEvent.HURT_ENEMY or UnitEvent.KILL_UNIT or UnitEvent.BREAK_ENEMY_ARMOR)
                info.RecordHit(news.Type, news, self, other);
            else if (news.Type != UnitEvent.HP_CHANGE)
                info.RecordHit(news.Type!, news, other, self);
            if (news.Type is UnitEvent.KILL_UNIT or UnitEvent.GOING_TO_DIE or UnitEvent.DIE)
                info.deadUnit = info.beatedUnit;
        }
        Fire();
    }
}

/// <summary>Waits for an event that an animator has set in a motion of the unit, such as the shot.</summary>
public sealed class UnitSpineEventTrigger : EventTrigger
{
    public string[] eventTypes = ["fire_1"];

    protected override bool HasEvents => eventTypes.Length > 0;

    public override string ToString() => "动画事件触发";

    protected override void Listen() => Hear<UnitEquipEvent, EquipManager>(
        actionData.Target.equipManager.eventDispatcher, UnitEquipEvent.MOVIE_EVENT, (raised, _) =>
        {
            if (eventTypes.Contains(raised.eventName))
                Fire();
        });
}

/// <summary>Waits for a motion of the unit to end.</summary>
public sealed class UnitAnimationEndTrigger : EventTrigger
{
    public string[] animationNames = ["idle"];

    protected override bool HasEvents => animationNames.Length > 0;

    public override string ToString() => $"动画结束:{animationNames.FirstOrDefault()}";

    protected override void Listen() => Hear<UnitEquipEvent, EquipManager>(
        actionData.Target.equipManager.eventDispatcher, UnitEquipEvent.PLAY_END, (raised, _) =>
        {
            if (animationNames.Contains(raised.animationName))
                Fire();
        });
}
