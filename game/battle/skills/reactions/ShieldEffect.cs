/*
 * Puts a shield on a unit and lets it pay for hits out of a store of power. Cast registers the
 * shield with the unit and listens for two events: OnGetAttack decides whether the coming hit is
 * covered, and OnGetHurt then splits the damage, so the attack must be announced before the hurt.
 * OnStep runs the duration and the decay. A spent store, a run-out duration and Reverse all end in
 * RemoveShield, which undoes what Cast registered; targetUnit is set just while the shield is up.
 */
namespace Tideward.Battles.Skills;

/// <summary>The hits that a shield stands against.</summary>
public enum ShieldDefenceType
{
    Front,
    AllRound,
}

/// <summary>An energy shield: takes a share of each announced hit until its power is spent, and keeps its bearer steady.</summary>
public sealed class ShieldEffect : MonoEffect
{
    public static readonly EventName<ShieldEffect> SHIELD_BREAK = new("shieldBreak");
    public static readonly EventName<int> LOSE_POWER = new("losePower");
    public const string AI_SHIELD_BREAK_EVENT = "屏障破碎";

    private const string IgnoresShields = "无视护盾", ExtraAgainstShields = "对护盾额外伤害系数";

    public readonly IEventDispatcher eventDispatcher = new EventDispatcher();

    private ShieldEffectData data = null!;
    private BaseUnit? targetUnit;
    private AddEffectsFollowUnit rise = null!, look = null!, afterLook = null!;
    private bool enableToDefence, isStanding;
    private float time, decayTime;
    private float readyAt;

    public int currentPower { get; private set; }

    public int withstoodDamage { get; private set; }

    /// <summary>What it can still take of the hit that is on its way.</summary>
    public int PowerAgainstHit => enableToDefence ? currentPower : 0;

    public override void InitData(EffectData record, IEffectContainer? container)
    {
        data = (ShieldEffectData)record;
        rise = new(data.preEffectDatas);
        rise.OnEffectPlayEnd += _ => Stand();
        look = new(data.effectDatas);
        afterLook = new(data.afterEffectDatas);
        currentPower = data.shieldValue;
    }

    public override void Cast(Node target)
    {
        // A shield that broke by itself still has IsCasting set, so it needs a Reverse as well as
        // the end of its cool-down before it can be cast again.
        if (IsCasting || Battle.Time < readyAt)
            return;
        var unit = targetUnit = target.Get<BaseUnit>()!;
        IsCasting = Enabled = true;
        currentPower = data.shieldValue;
        time = decayTime = withstoodDamage = 0;
        enableToDefence = isStanding = false;
        unit.HPData.shields.Add(this);
        unit.stateManager.AddStateFlag(UnitStates.SuperArmor, this);
        unit.eventDispatcher.AddListener(UnitEvent.TO_GET_DAMAGE_EFFECT, OnGetAttack);
        unit.eventDispatcher.AddListener(UnitEvent.TO_GET_HURT, OnGetHurt);
        unit.HPData.UpdateShieldValue();
        rise.AddEffects(unit);
        // Without rising looks there is no end of play to wait for, so the shield stands at once;
        // otherwise its duration would not start to count.
        if (rise.Count == 0)
            Stand();

        using var raised = UnitEvent.Take(new(UnitEvent.ADD_SHIELD), unit);
        unit.eventDispatcher.DispatchEvent(UnitEvent.ADD_SHIELD, raised, this);
    }

    public override void Reverse(Node target)
    {
        // Does nothing if the shield has already gone; clearing IsCasting is still needed then, to
        // allow the next cast.
        RemoveShield();
        IsCasting = false;
    }

    protected override void OnStep()
    {
        // The duration counts from Stand, but the decay below counts from the cast and runs on the
        // unit's own battle clock.
        time += isStanding ? Clock.Delta : 0;
        decayTime += targetUnit!.BattleTime.GetDeltaTime(false);
        if (decayTime > 1 && data.attenuationRatioPerSecond > 0)
        {
            // Keeps the fraction of a second for the next round. The loss is a share of the full
            // shieldValue, not of what is left: with 200 and a ratio of 0.25 the power goes 200,
            // 150, 100, 50, 0.
            decayTime %= 1;
            currentPower = (int)MathF.Max(0, currentPower - data.attenuationRatioPerSecond * data.shieldValue);
            targetUnit.HPData.UpdateShieldValue();
        }

        if (currentPower == 0 || data.shieldDuration > 0 && time >= data.shieldDuration)
            RemoveShield();
    }

    private void Stand()
    {
        isStanding = true;
        // The count keeps a repeated call from adding the looks twice, and the null test ignores a
        // rising look that ends after the shield is gone.
        if (targetUnit is { } unit && look.Count == 0)
            look.AddEffects(unit);
    }

    /// <summary>
    /// MathF.Round takes halves to the even neighbour: 2.5 gives 2 and 3.5 gives 4.
    /// </summary>
    private static int Nearest(float value) => (int)MathF.Round(value);

    private void OnGetAttack(UnitEvent attack)
    {
        var damage = (DamageEffect)attack.Object!;
        // Holds for one hit: OnGetHurt uses it up, and PowerAgainstHit reads it in between. A
        // Front shield lets attacks from behind through.
        enableToDefence = data.defenceType == ShieldDefenceType.AllRound || !damage.isBackAttack;
        if (enableToDefence)
        {
            damage.blocked = true;
            damage.shieldBoomEff = Array.FindLast(data.effectDatas, static look => look.shieldBoomEff is not null)?.shieldBoomEff;
        }
    }

    private void OnGetHurt(UnitEvent hurt)
    {
        if (!enableToDefence || targetUnit is not { } unit)
            return;
        enableToDefence = false;
        var property = unit.propertys.battleProperty;
        var attacker = hurt.hurtData?.DamageData?.propertys;
        // Extra wear makes the shield pay more power for the same damage; a hit without attacker
        // data wears it at the plain rate of 1.
        var wear = 1 + (attacker?.GetProperty(ExtraAgainstShields) ?? 0);
        var cost = Nearest(wear * data.damageReduceRatio * hurt.hurtValue);
        // With a hurt of 80, a ratio of 0.75 and a wear of 1.5 the cost is 90. A power of 200
        // drops to 110 and 20 damage gets through. A power of 30 can pay for only 30 / 1.5 = 20
        // damage, so 60 gets through and the power is 0.
        var rest = currentPower >= cost
            ? Nearest((1 - data.damageReduceRatio) * hurt.hurtValue)
            : hurt.hurtValue - Nearest(currentPower / wear);
        currentPower = Math.Max(0, currentPower - cost);
        // An attacker with this property above 0 still wears the shield down, but the hurt stays
        // whole and nothing is added to withstoodDamage.
        if (attacker?.GetProperty(IgnoresShields) is not > 0)
        {
            withstoodDamage += hurt.hurtValue - rest;
            hurt.hurtValue = rest;
            hurt.hurtData?.Damage = rest;
        }

        if (data.recoverLifeRatio > 0)
        {
            // The cast to int cuts the fraction, and a covered hit heals at least 1: a cost of 90
            // at a ratio of 0.25, with both treat ratios at 1, gives 22.
            var heal = Math.Max(1, (int)(data.recoverLifeRatio * cost * property.BeTreatRatio * property.TreatRatio));
            unit.HPData.Mend(heal, unit);
        }

        unit.HPData.UpdateShieldValue();
        eventDispatcher.DispatchEvent(LOSE_POWER, currentPower);
        if (currentPower == 0)
            RemoveShield();
    }

    private void RemoveShield()
    {
        if (targetUnit is not { } unit)
            return;
        // Cleared before anything else is called, so that a second call, even from a listener
        // further down, returns at the test above.
        targetUnit = null;
        currentPower = 0;
        Enabled = false;
        unit.HPData.shields.Remove(this);
        unit.eventDispatcher.RemoveListener(UnitEvent.TO_GET_DAMAGE_EFFECT, OnGetAttack);
        unit.eventDispatcher.RemoveListener(UnitEvent.TO_GET_HURT, OnGetHurt);
        readyAt = Battle.Time + data.coolDownTime;
        rise.RemoveEffects();
        look.RemoveEffects();
        // A dead unit gets no state change, AI event or closing looks, but SHIELD_BREAK is still
        // sent below, whatever ended the shield.
        if (unit.IsAlive())
        {
            unit.stateManager.RemoveStateFlag(UnitStates.SuperArmor, this);
            unit.aiManager.SendAIEvent(AI_SHIELD_BREAK_EVENT);
            unit.HPData.UpdateShieldValue();
            afterLook.AddEffects(unit);
            Burst(unit);
        }

        eventDispatcher.DispatchEvent(SHIELD_BREAK, this);
    }

    private void Burst(BaseUnit unit)
    {
        foreach (var burst in data.breakEffect?.resourceIDs ?? [])
        {
            unit.equipManager.CreateEffectAtBone(new()
            {
                effect = { path = burst, extraSortingOrder = data.breakEffect!.extraSotingOrder },
                boneName = data.breakEffect.positionBone,
                followBonePosition = true,
                followBoneRotation = data.breakEffect.followBoneRotation,
            });
        }
    }

    /// <summary>A shield's strength and looks.</summary>
    public sealed class ShieldEffectData : EffectData
    {
        public int shieldValue;

        /// <summary>The share of each hit that the shield takes.</summary>
        public float damageReduceRatio = 1;

        public ShieldDefenceType defenceType = ShieldDefenceType.AllRound;

        /// <summary>In seconds; 0 for no limit.</summary>
        public float shieldDuration;

        /// <summary>Seconds after its end before it can rise again.</summary>
        public float coolDownTime;

        /// <summary>HP healed for each point of power spent.</summary>
        public float recoverLifeRatio;

        public float attenuationRatioPerSecond;

        /// <summary>Shown as it rises, then while it stands, and when it goes.</summary>
        public ShieldEffectDisplayData[] preEffectDatas = [], effectDatas = [], afterEffectDatas = [];

        /// <summary>Explosions at a bone when it goes.</summary>
        public EffectsAtBone? breakEffect;

        protected override IEffect CreateEffect(Node owner) => owner.Add<ShieldEffect>();
    }
}
