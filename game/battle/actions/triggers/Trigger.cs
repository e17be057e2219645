namespace Tideward.Battles.ActionTree.Triggers;

/// <summary>
/// Runs its first child over and over while any of its conditions holds, and cuts it short when none does. It never ends by
/// itself.
/// </summary>
public sealed class Trigger : ParentAction
{
    private const int Waiting = int.MaxValue;

    public TriggerCondition[] triggerEvents = [];

    /// <summary>The other way round: the child runs while none of them holds.</summary>
    public bool excuteWhenAllConditionsNoSatisfied;

    /// <summary>Off: a condition that has held once counts as holding from then on.</summary>
    public bool isSustainCondition = true;

    public override void OnStart()
    {
        base.OnStart();
        var unit = GetComponent<UnitActionData>()!.Target;
        currentChildIndex = Waiting;
        foreach (var condition in triggerEvents)
            condition.Begin(unit, isSustainCondition);
        StartCoroutine(Watch());
    }

    public override void OnEnd()
    {
        foreach (var condition in triggerEvents)
            condition.Stop();
    }

    public override string ToString() => "触发器";

    private IEnumerator<Wait> Watch()
    {
        while (true)
        {
            var holds = false;
            foreach (var condition in triggerEvents)
                holds |= condition.IsSatisfied;
            if (holds != excuteWhenAllConditionsNoSatisfied)
            {
                currentChildIndex = 0;
            }
            else if (currentChildIndex == 0)
            {
                currentChildIndex = Waiting;
                owner.PopAction(childActions[0]);
            }

            yield return Wait.Frame;
        }
    }
}

/// <summary>
/// Something that can come true for the unit of a tree. It is judged when the unit tells of a change, so what holds from the
/// start doesn't count yet.
/// </summary>
public abstract class TriggerCondition
{
    /// <summary>Once it has come true so often it stays as it is; 0 is no limit.</summary>
    public int maxTriggerNum;

    private int currentTriggerNum;

    internal bool IsSatisfied { get; private set; }

    protected BaseUnit Unit { get; private set; } = null!;

    protected bool IsSustained { get; private set; }

    internal void Begin(BaseUnit unit, bool isSustained)
    {
        (Unit, IsSustained, currentTriggerNum, IsSatisfied) = (unit, isSustained, 0, false);
        Listen(unit.eventDispatcher);
    }

    internal void Stop() => StopListening(Unit.eventDispatcher);

    protected abstract void Listen(IEventDispatcher events);

    protected abstract void StopListening(IEventDispatcher events);

    protected void Judge(bool holds)
    {
        if (holds == IsSatisfied || (IsSatisfied && !IsSustained))
            return;
        IsSatisfied = holds;
        if (holds && ++currentTriggerNum == maxTriggerNum)
            Stop();
    }
}

/// <summary>Compares the unit's share of life with a number.</summary>
public sealed class UnitLifeRatioEvent : TriggerCondition
{
    public float ratio = 0.3f;
    public CompareType type = CompareType.Less;

    private float lastHpRatio = 1;

    protected override void Listen(IEventDispatcher events) => events.AddListener(UnitEvent.HP_CHANGE, Compare);

    protected override void StopListening(IEventDispatcher events) => events.RemoveListener(UnitEvent.HP_CHANGE, Compare);

    private void Compare(UnitEvent change)
    {
        var before = lastHpRatio;
        lastHpRatio = Unit.HPData.HpRatio;
        Judge(Holds(lastHpRatio) && (IsSustained || !Holds(before)));
    }

    private bool Holds(float share) => AIBehaviorTools.CompareNumber(share, type, ratio);
}

/// <summary>The unit is casting one of these skills, which are named by the rows of what they do.</summary>
public sealed class UnitSkillStateCondition : TriggerCondition
{
    [RefersTo(typeof(SkillEffectData))]
    public int[] skillIDs = [];

    protected override void Listen(IEventDispatcher events)
    {
        events.AddListener(SkillEvent.SKILL_START, Begun);
        events.AddListener(SkillEvent.SKILL_END, Ended);
    }

    protected override void StopListening(IEventDispatcher events)
    {
        events.RemoveListener(SkillEvent.SKILL_START, Begun);
        events.RemoveListener(SkillEvent.SKILL_END, Ended);
    }

    private void Begun(SkillEvent cast)
    {
        if (skillIDs.Contains(cast.SkillInfo?.ID ?? 0))
            Judge(true);
    }

    private void Ended(SkillEvent cast) => Judge(IsSatisfied && IsCastingAny());

    private bool IsCastingAny()
    {
        for (var index = 0; index < Unit.skillManager.Count; index++)
        {
            if (Unit.skillManager.IsSkillCasting(index) && skillIDs.Contains(Unit.skillManager.GetSkillEffectData(index)!.ID))
                return true;
        }

        return false;
    }
}

/// <summary>The unit is in one of these states.</summary>
public sealed class UnitStateCondition : TriggerCondition
{
    public UnitStates[] states = [];

    protected override void Listen(IEventDispatcher events) => events.AddListener(UnitEvent.STATE_CHANGE, Note);

    protected override void StopListening(IEventDispatcher events) => events.RemoveListener(UnitEvent.STATE_CHANGE, Note);

    private void Note(UnitEvent change)
    {
        if (states.Contains(change.state))
            Judge(Array.Exists(states, state => Unit.stateManager[state]));
    }
}
