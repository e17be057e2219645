/*
 * Turns events of a unit into runs of a child node. OnStart parks the child index and calls
 * Listen, where each subclass signs up through Hear; a matching event calls Fire, which points the
 * index at the first child. OnChildExecuted counts the finished run and parks the index again, and
 * canExecute turns false once the count is reached. OnEnd undoes the subscriptions that Hear has
 * noted. The subclasses differ in the dispatcher they listen to and in how they filter what they
 * hear.
 */
namespace Tideward.Battles.ActionTree;

/// <summary>
/// Runs its first child each time that something happens, and ends after so many runs. What happens during a run is passed over.
/// </summary>
public abstract class EventTrigger : ParentAction
{
    /// <summary>
    /// An index that no child can have, so none is chosen until an event fires.
    /// </summary>
    private const int Waiting = int.MaxValue;

    public int count = 1;
    public bool repeatForever;

    private readonly List<Action> signOffs = [];
    private int executionNumber;

    protected UnitActionData actionData = null!;

    /// <summary>
    /// Finished runs are counted, not events: with count 2 it holds at 0 and 1 and stops at 2,
    /// unless repeatForever is set.
    /// </summary>
    public override bool canExecute => status == ActionStatus.Running && (repeatForever || executionNumber < count);

    /// <summary>It has something to wait for.</summary>
    protected abstract bool HasEvents { get; }

    /// <summary>
    /// Listen reads this data, so it must be fetched before OnStart.
    /// </summary>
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

        // Without an event to hear, Fire would never be called, so the node fails instead of
        // waiting for good.
        Log.Error($"{this}: 事件组 eventTypes 为空!!");
        status = ActionStatus.Failure;
    }

    public override void OnChildExecuted(ActionStatus childStatus)
    {
        executionNumber++;
        // This also drops a Fire that came during the run, so events don't queue: three hits while
        // the child runs add no further run.
        currentChildIndex = Waiting;
    }

    public override void OnEnd()
    {
        // Without this the next OnStart would add its listeners on top of the old ones, and they
        // would keep firing after the node has ended.
        signOffs.ForEach(static leave => leave());
        signOffs.Clear();
        status = ActionStatus.Inactive;
    }

    protected abstract void Listen();

    protected void Fire() => currentChildIndex = 0;

    /// <summary>
    /// Adding and removing use the same delegate instance, which is what lets a lambda made in
    /// Listen be taken off again. Subscribe through Hear only, or OnEnd won't know of the listener.
    /// </summary>
    protected void Hear(IEventDispatcher source, EventName name, Action listener)
    {
        source.AddListener(name, listener);
        signOffs.Add(() => source.RemoveListener(name, listener));
    }

    protected void Hear<T, U>(IEventDispatcher source, EventName<T, U> name, Action<T, U> listener)
    {
        source.AddListener(name, listener);
        signOffs.Add(() => source.RemoveListener(name, listener));
    }

    protected void Hear<T>(IEventDispatcher source, EventName<T> name, Action<T> listener)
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

/// <summary>
/// Waits for something that happens to the unit, whose other side the leaves then find as hit target or attacker.
/// </summary>
public sealed class UnitEventTrigger : EventTrigger
{
    public RoleEventType[] eventTypes = [RoleEventType.KillUnit];

    /// <summary>The buffs whose end counts, for <see cref="RoleEventType.RemoveBuff"/>.</summary>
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
                    Hear(events, UnitEvent.TURN_AROUND, _ => Fire());
                    break;
                case RoleEventType.StartShoot:
                    Hear(events, UnitEvent.START_SHOOT, _ => Fire());
                    break;
                case RoleEventType.StopShoot:
                    Hear(events, UnitEvent.STOP_SHOOT, _ => Fire());
                    break;
                case RoleEventType.Reload:
                    Hear(events, UnitEquipEvent.BULLET_USE_UP, Fire);
                    break;
                case RoleEventType.RemoveBuff:
                    Hear(events, UnitEvent.REMOVE_BUFF, NoteBuff);
                    break;
                default:
                    // These kinds share one event type and go through Note, which records who was
                    // involved before it fires.
                    Hear(events, NameOf(kind), news => Note(kind, news));
                    break;
            }
        }
    }

    /// <summary>
    /// KillUnit has no arm of its own but takes the last one. A new kind needs an arm here or a
    /// case in Listen, or it would be heard as KILL_UNIT.
    /// </summary>
    private static EventName<UnitEvent> NameOf(RoleEventType kind) => kind switch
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
        // With an empty buffIDs no ended buff passes, so RemoveBuff never fires.
        if (!buffIDs.Contains(ended.ID))
            return;
        actionData.TriggerInfo?.RecordBuff(UnitEvent.REMOVE_BUFF, ended);
        Fire();
    }

    private void Note(RoleEventType kind, UnitEvent news)
    {
        // A change of HP fires without recording a hit, and so does any kind when there is no
        // trigger info.
        if (kind != RoleEventType.HpChange && actionData.TriggerInfo is { } info)
        {
            var strikes = kind is RoleEventType.HurtEnemy or RoleEventType.KillUnit or RoleEventType.BreakEnemyArmor;
            var (self, other) = (news.triggerUnit, news.unit);
            // The order of the two units depends on who acts: for HurtEnemy triggerUnit comes
            // first and unit second, for GetHurt the other way round.
            info.RecordHit(NameOf(kind), news, strikes ? self : other, strikes ? other : self);
            // Read after RecordHit, so that beatedUnit belongs to this event and not to an earlier
            // one.
            if (kind is RoleEventType.KillUnit or RoleEventType.GoingToDie or RoleEventType.Die)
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

    /// <summary>
    /// Motion events come from the equipManager's dispatcher, not the unit's own. Names must match
    /// exactly, including case.
    /// </summary>
    protected override void Listen() => Hear(
        actionData.Target.equipManager.eventDispatcher, EquipManager.MOVIE_EVENT, (raised, _) =>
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

    /// <summary>
    /// The end of a motion that isn't listed is ignored, and the node goes on waiting.
    /// </summary>
    protected override void Listen() => Hear(
        actionData.Target.equipManager.eventDispatcher, EquipManager.PLAY_END, (raised, _) =>
        {
            if (animationNames.Contains(raised.animationName))
                Fire();
        });
}
