namespace Tideward.Battles.Effects;

/// <summary>Hears of a turn in the life of a game effect.</summary>
public delegate void GameEffectCompletedFun(IGameEffect gameEffect);

/// <summary>One thing that a skill or a buff does to a unit: initialised, cast, and, if it lasts, stopped.</summary>
public interface IGameEffect
{
    event GameEffectCompletedFun? OnCompleted;

    event GameEffectCompletedFun? OnFailed;

    /// <summary>After a completion, a failure or a stop.</summary>
    event GameEffectCompletedFun? OnEnd;

    /// <summary>Each time the effect really acts. Only these listeners outlive an end.</summary>
    event GameEffectCompletedFun? OnCastSucces;

    AddEffectType AddEffectType { get; }

    bool IsCasting { get; }

    void Init(IEntity entity, IEntity caster, SourceData? sourceData, TriggerInfo? triggerInfo);

    void Cast();

    void Stop();
}

/// <summary>
/// An effect that stays in force from its cast until it is stopped or ends itself. Instances are pooled, so a cast starts
/// from whatever the last one left.
/// </summary>
public abstract class AbstractGameEffect : IGameEffect
{
    public event GameEffectCompletedFun? OnCompleted;
    public event GameEffectCompletedFun? OnFailed;
    public event GameEffectCompletedFun? OnEnd;
    public event GameEffectCompletedFun? OnCastSucces;

    public GameEffectCreation Creation { get; private set; } = null!;
    public bool IsCasting { get; private set; }
    public IEntity Caster { get; private set; } = null!;
    public IEntity Entity { get; private set; } = null!;
    public SourceData? SourceData { get; private set; }
    public TriggerInfo? TriggerInfo { get; private set; }

    public AddEffectType AddEffectType => Creation?.skillAssistType ?? AddEffectType.None;

    protected BaseUnit CasterUnit => Caster.AsUnit();

    protected BaseUnit TargetUnit => Entity.AsUnit();

    protected IReadOnlyList<double> Params => Creation.paramArray;

    public AbstractGameEffect SetCreation(GameEffectCreation creation)
    {
        Creation = creation;
        return this;
    }

    public void Init(IEntity entity, IEntity caster, SourceData? sourceData, TriggerInfo? triggerInfo)
    {
        Entity = entity;
        Caster = caster;
        SourceData = sourceData;
        TriggerInfo = triggerInfo;
    }

    public void Cast()
    {
        IsCasting = true;
        OnCast();
        OnCastEnd();
    }

    public void Stop()
    {
        if (IsCasting)
            OnStop();
        End(null);
    }

    /// <summary>
    /// Asked when the same special effect is cast again on a unit that it already affects. A kind that must not apply twice
    /// starts again, and returns true.
    /// </summary>
    protected internal virtual bool Renew() => false;

    protected abstract void OnCast();

    protected virtual void OnCastEnd() { }

    /// <summary>Undoes what the cast did. It runs only while the effect is in force.</summary>
    protected virtual void OnStop() { }

    /// <summary>A parameter that the row leaves out is 0.</summary>
    protected float Param(int index) => index < Params.Count ? (float)Params[index] : 0;

    /// <summary>Ids have more digits than a float holds.</summary>
    protected int IntParam(int index) => index < Params.Count ? (int)Params[index] : 0;

    protected string PropertyParam(int index) => UnitPropertyManager.GetPropertyName(IntParam(index));

    protected IBuff? AddBuff(int id) => TargetUnit.buffManager.Add(id, Caster, SourceData);

    protected BuffInfo NewBuff(int id, BattleTargetType haloTargetType)
    {
        var info = BuffInfo.Create();
        info.Init(id, SourceData, false, haloTargetType);
        info.TriggerInfo = Creation.triggerInfo;
        return info;
    }

    /// <summary>Acts on each buff that a parameter names and the target holds; false when it holds none.</summary>
    protected bool ForEachHeldBuff(Action<IBuff> act)
    {
        var found = false;
        for (var i = 0; i < Params.Count; i++)
        {
            if (TargetUnit.buffManager.GetBuffByID(IntParam(i)) is not { } buff)
                continue;
            act(buff);
            found = true;
        }

        return found;
    }

    protected void CallOnCastSucces() => OnCastSucces?.Invoke(this);

    protected void CallOnCompleted() => End(OnCompleted);

    protected void CallOnFailed() => End(OnFailed);

    // The listeners go first: one of them gives the effect back to its pool, and another may take it out again.
    private void End(GameEffectCompletedFun? outcome)
    {
        var ended = OnEnd;
        IsCasting = false;
        OnCompleted = OnFailed = OnEnd = null;
        outcome?.Invoke(this);
        ended?.Invoke(this);
    }
}

/// <summary>An effect that acts and is over within its cast.</summary>
public abstract class OneShotEffect : AbstractGameEffect
{
    protected sealed override void OnCastEnd()
    {
        if (IsCasting)
            CallOnCompleted();
    }
}
