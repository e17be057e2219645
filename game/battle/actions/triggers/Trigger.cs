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

    private BaseUnit unit = null!;

    public override void OnAwake() => unit = GetComponent<UnitActionData>()!.Target;

    public override void OnStart()
    {
        base.OnStart();
        unit = GetComponent<UnitActionData>()!.Target;
        currentChildIndex = Waiting;
        foreach (var condition in triggerEvents)
            condition.Reset();
        StartCoroutine(Watch());
    }

    public override string ToString() => "触发器";

    private IEnumerator<Wait> Watch()
    {
        while (true)
        {
            var holds = false;
            foreach (var condition in triggerEvents)
                holds |= condition.IsSatisfied(unit, isSustainCondition);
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

/// <summary>Something that a <see cref="Trigger"/> asks about the unit of its tree.</summary>
public abstract class TriggerCondition
{
    /// <summary>Once it has come true so often it stays true; 0 is no limit.</summary>
    public int maxTriggerNum;

    private int currentTriggerNum;
    private bool isSatisfied;

    internal void Reset() => (currentTriggerNum, isSatisfied) = (0, false);

    internal bool IsSatisfied(BaseUnit unit, bool isSustained)
    {
        if (isSatisfied && (!isSustained || currentTriggerNum == maxTriggerNum && maxTriggerNum > 0))
            return true;
        var holds = Holds(unit);
        if (holds && !isSatisfied)
            currentTriggerNum++;
        return isSatisfied = holds;
    }

    protected abstract bool Holds(BaseUnit unit);
}

/// <summary>Compares the unit's share of life with a number.</summary>
public sealed class UnitLifeRatioEvent : TriggerCondition
{
    public float ratio = 0.3f;
    public CompareType type = CompareType.Less;

    protected override bool Holds(BaseUnit unit) => AIBehaviorTools.CompareNumber(unit.HPData.HpRatio, type, ratio);
}

/// <summary>The unit is casting one of these skills, which are named by the rows of what they do.</summary>
public sealed class UnitSkillStateCondition : TriggerCondition
{
    [RefersTo(typeof(SkillEffectData))]
    public int[] skillIDs = [];

    protected override bool Holds(BaseUnit unit)
    {
        for (var index = 0; index < unit.skillManager.Count; index++)
        {
            if (unit.skillManager.IsSkillCasting(index) && skillIDs.Contains(unit.skillManager.GetSkillEffectData(index)!.ID))
                return true;
        }

        return false;
    }
}

/// <summary>The unit is in one of these states.</summary>
public sealed class UnitStateCondition : TriggerCondition
{
    public UnitStates[] states = [];

    protected override bool Holds(BaseUnit unit)
    {
        foreach (var state in states)
        {
            if (unit.stateManager[state])
                return true;
        }

        return false;
    }
}
