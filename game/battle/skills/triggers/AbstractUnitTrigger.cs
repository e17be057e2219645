namespace Tideward.Battles.Skills;

/// <summary>Something that fires when the event that it waits for has come.</summary>
public interface ITrigger
{
    event Action<TriggerInfo>? OnTrigger;

    /// <summary>The condition that made it fire no longer holds.</summary>
    event Action<TriggerInfo>? OnDisTrigger;

    event Action<ITrigger>? OnTriggerDestroy;

    bool Enabled { get; set; }
}

/// <summary>
/// The gate that all of a unit's triggers fire through: its owner lives, the chance is drawn, the conditions hold, the
/// cool-down is over and the level runs. A kind only says what it listens to and what it records.
/// </summary>
public abstract class AbstractUnitTrigger : ITrigger, IDestroy, IUpdate
{
    private const string EffectHit = "总效果命中";

    private readonly AndCondition multiCondition = new();
    private int counter;
    private bool isFiring, isInVain, isDestroyed;

    public event Action<TriggerInfo>? OnTrigger, OnDisTrigger;

    public event Action<ITrigger>? OnTriggerDestroy;

    public bool Enabled
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            if (value)
                OnEnable();
            else
                OnDisable();
        }
    }

    /// <summary>What the log calls it.</summary>
    public string? Label { get; init; }

    protected BaseUnit Unit { get; private set; } = null!;

    protected TriggerCreation TriggerCreation { get; private set; } = null!;

    protected TriggerInfo TriggerInfo => TriggerCreation.triggerInfo;

    protected IEventDispatcher UnitDispatcher => Unit.eventDispatcher;

    protected static bool IsTimeFlowing => Battle.instance.levelController.IsLevelRunningAndNoTimePaused;

    public AbstractUnitTrigger Init(TriggerCreation creation, IEntity unitEntity)
    {
        TriggerCreation = creation;
        Unit = unitEntity.AsUnit();
        multiCondition.Add(TriggerCondition.Create(creation, creation.conditionType, creation.conditionParams));
        multiCondition.Add(TriggerCondition.Create(creation, creation.conditionType2, creation.conditionParams2));
        if (creation.triggerCD > 0)
            multiCondition.Add(new CDCondition(creation.triggerCD, Unit.BattleTime));
        OnInit(creation);
        return this;
    }

    public void Update()
    {
        multiCondition.Update();
        if (Enabled)
            OnUpdate();
    }

    public void Destroy()
    {
        if (isDestroyed)
            return;
        isDestroyed = true;
        Enabled = false;
        OnTriggerDestroy?.Invoke(this);
        OnDestroy();
        OnTrigger = OnDisTrigger = null;
    }

    /// <summary>For a listener who could do nothing with it: this firing costs neither a rest nor one of its times.</summary>
    public void TakeBack() => isInVain = true;

    public override string ToString() => Label ?? GetType().Name;

    protected virtual void OnInit(TriggerCreation creation) { }

    protected virtual void OnEnable() { }

    protected virtual void OnDisable() { }

    protected virtual void OnUpdate() { }

    protected virtual void OnDestroy() { }

    /// <summary>Returns whether it fired. It does not fire from within its own effect, which could go on endlessly.</summary>
    protected bool CallOnTrigger(bool isPassDead = false)
    {
        if (isFiring || isDestroyed || Unit.isDead && !isPassDead)
            return false;
        if (!Probability() || !CheckCondition() || Battle.instance.levelController.levelStatus != LevelStatus.Running)
            return false;
        isFiring = true;
        isInVain = false;
        try
        {
            OnTrigger?.Invoke(TriggerInfo);
        }
        finally
        {
            isFiring = false;
        }

        if (isInVain)
            return true;
        multiCondition.Reset();
        if (++counter == TriggerCreation.triggerTimes)
            Destroy();
        return true;
    }

    protected void CallOnDisTrigger() => OnDisTrigger?.Invoke(TriggerInfo);

    protected bool CheckCondition() => multiCondition.IsTrue;

    /// <summary>A trigger that asks for a skill's damage means its own skill's.</summary>
    protected bool CompareSourceType(SourceData? sourceData)
    {
        var wanted = TriggerCreation.sourceType;
        if (sourceData is null || wanted == SourceType.Driver && sourceData.skillID != TriggerCreation.skillID)
            return false;
        return wanted == SourceType.All || sourceData.sourceType == SourceType.All || sourceData.sourceType == wanted;
    }

    private bool Probability()
    {
        var chance = TriggerCreation.probability;
        if (TriggerCreation.addSkillProbability)
        {
            var hit = TriggerInfo.beatedUnit?.AsUnit();
            chance += Unit.propertys.GetProperty(EffectHit, hit?.buffManager.GetBuffEffectTypes(), hit?.HPData.HpRatio ?? 0);
        }

        return GameTools.Probability(chance);
    }
}
