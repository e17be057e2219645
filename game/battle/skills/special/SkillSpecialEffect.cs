namespace Tideward.Battles.Skills;

/// <summary>A special effect alive on a unit: casts its game effect whenever its trigger fires.</summary>
public sealed class SkillSpecialEffect : Component
{
    /// <summary>Its own, then those that were added to it.</summary>
    private readonly List<MultiTargetEffect> gameEffects = [];

    private bool isDestroyed;

    public event Action? OnCastSucces;

    public SkillSpecialEffectInfo Info { get; private set; } = null!;

    public BaseUnit Unit { get; private set; } = null!;

    public AbstractUnitTrigger? EventTrigger { get; private set; }

    public bool HasTrigger => EventTrigger is not null;

    public bool NotStopWhenDie => Info.TriggerCreation.type == EffectTriggerEvent.SelfDie;

    /// <summary>Switching on an effect without trigger casts it; switching it off does not take that back.</summary>
    public bool Enable
    {
        get => Enabled;
        set
        {
            Enabled = value && !isDestroyed;
            if (EventTrigger is not null)
                EventTrigger.Enabled = Enabled;
            else if (Enabled)
                Cast();
        }
    }

    /// <summary>The effect starts switched off. One whose row cannot be run names the row in the log and stays so.</summary>
    public static SkillSpecialEffect Create(SkillSpecialEffectInfo info, Node owner, IEntity entity)
    {
        var effect = owner.Add<SkillSpecialEffect>();
        effect.Enabled = false;
        effect.Info = info;
        effect.Unit = entity.AsUnit();
        try
        {
            effect.Init(entity);
        }
        catch (Exception fault)
        {
            effect.Break(fault);
        }

        return effect;
    }

    /// <summary>Has another row's game effect cast with this one's, on the same event.</summary>
    public void AddExtraGameEffect(SkillSpecialEffectInfo info)
    {
        info.EffectCreation.triggerInfo = Info.TriggerCreation.triggerInfo;
        gameEffects.Add(new MultiTargetEffect(info.EffectCreation, Info.TriggerCreation, Unit.Entity, info.SourceData));
    }

    /// <summary>Ends the effect for good, and takes back what still lasts of it.</summary>
    public void Remove()
    {
        isDestroyed = true;
        EventTrigger?.Destroy();
        StopEffects();
        Destroy();
    }

    public override string ToString() => $"技能特效：{Info.ID}_{Node.Name}";

    protected override void OnStep() => EventTrigger?.Update();

    protected override void OnDestroy() => EventTrigger?.Destroy();

    private void Init(IEntity entity)
    {
        var triggerInfo = Info.TriggerCreation.triggerInfo;
        triggerInfo.caster = entity;
        var gameEffect = new MultiTargetEffect(Info.EffectCreation, Info.TriggerCreation, entity, Info.SourceData);
        gameEffects.Add(gameEffect);
        gameEffect.OnCastSucces += _ => OnCastSucces?.Invoke();
        triggerInfo.trigger = EventTrigger = Trigger.CreatTrigger(entity, Info.TriggerCreation);
        if (EventTrigger is not null)
        {
            EventTrigger.OnDisTrigger += _ => StopEffects();
            EventTrigger.OnTrigger += Fire;
            EventTrigger.OnTriggerDestroy += _ => EndWithTrigger();
        }

        if (Info.scriptData is { } script)
        {
            var skill = Unit.skillManager.GetSkillByTrunkSkillID(Info.TrunkSkillID);
            SkillScriptManager.RunScript(
                script with { caster = Unit, skill = skill, skillSpecialEffect = this, triggerInfo = triggerInfo });
        }
    }

    private void EndWithTrigger()
    {
        EventTrigger = null;
        isDestroyed = true;
        Enabled = false;
    }

    private bool Cast()
    {
        var hasActed = false;
        try
        {
            foreach (var gameEffect in gameEffects)
                hasActed |= gameEffect.Cast();
        }
        catch (Exception fault)
        {
            Break(fault);
        }

        return hasActed;
    }

    private void StopEffects()
    {
        foreach (var gameEffect in gameEffects)
            gameEffect.Stop();
    }

    private void Break(Exception fault)
    {
        Log.Exception(fault, $"{nameof(SkillSpecialEffectData)} {Info.ID} {EventTrigger}");
        EventTrigger?.Destroy();
        EndWithTrigger();
    }

    private void Fire(TriggerInfo triggerInfo)
    {
        // Who is about to strike shrugs off a stun. The next may still take it, so it costs no rest, and nothing follows from it.
        if (!Cast() && Info.AddEffectType == AddEffectType.AddBuff)
        {
            EventTrigger?.TakeBack();
            return;
        }

        using var fired = UnitEvent.Take(UnitEvent.TRIGGER_SPECIAL_EFFECT, Unit);
        fired.skillID = Info.TrunkSkillID;
        fired.skillSpecialEffectID = Info.ID;
        fired.triggerInfo = triggerInfo;
        fired.Send();
    }
}
