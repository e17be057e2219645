namespace Tideward.Battles.Weapons;

/// <summary>
/// The only way in which damage reaches a unit: <see cref="Deal"/>, or <c>using var damage = DamageEffect.Take(data)</c> and <see
/// cref="Cast"/> for a caller that needs the outcome. It is pooled, so it must not be kept.
/// </summary>
public sealed class DamageEffect : IReset, IDisposable
{
    public BulletDamage? bulletDamage;
    public bool blocked;

    /// <summary>The spark of the shield that blocked.</summary>
    public PrefabData? shieldBoomEff;

    public bool missed;

    /// <summary>The hit took away one of the target's bars.</summary>
    public bool isBreak;

    public int hittedUnitsNum = 1;
    public int bulletGroupIndex = -1;
    public bool isBackAttack;
    public bool isBulletFirstHit;

    private readonly Dictionary<object, float> damageRatios = [];

    private DamageEffect() { }

    /// <summary>The caller's record, not to be changed.</summary>
    public DamageEffectData DamageData { get; private set; } = null!;

    public float damageRatio { get; private set; } = 1;

    public static DamageEffect Take(DamageEffectData damageData, BulletDamage? bulletDamage = null)
    {
        var effect = BattleInstancePool.Spawn<DamageEffect>();
        effect.DamageData = damageData;
        effect.bulletDamage = bulletDamage;
        return effect;
    }

    public static void Deal(DamageEffectData damageData, BaseUnit victim)
    {
        using var effect = Take(damageData);
        effect.Cast(victim);
    }

    public static bool CheckEnabledByMonsterType(DamageEffectData data, BaseUnit unit) =>
        unit is not MonsterUnit monster || data.monsterTypesInvalid?.Contains(monster.monsterData.MonsterType) != true;

    /// <summary>Multiplies the damage; a second ratio of the same key replaces the first.</summary>
    public void AddRatio(object key, float ratio) => damageRatios[key] = ratio;

    public void RemoveRatio(object key) => damageRatios.Remove(key);

    public void UpdateDamageRatio()
    {
        damageRatio = DamageData.damageRatio;
        foreach (var (_, ratio) in damageRatios)
            damageRatio *= ratio;
    }

    public void Cast(BaseUnit tarUnit)
    {
        using var hit = HurtData.Take(tarUnit, this);
        Cast(hit);
    }

    /// <summary>Tells the target first, so that a shield can stand against it.</summary>
    public void CastOpenly(BaseUnit tarUnit)
    {
        using var hit = HurtData.Take(tarUnit, this);
        using (var raised = UnitEvent.Take(UnitEvent.TO_GET_DAMAGE_EFFECT, tarUnit))
        {
            raised.Object = this;
            raised.hurtData = hit;
            raised.Send();
        }

        Cast(hit);
    }

    private void Cast(HurtData hit)
    {
        var tarUnit = hit.BeAttackedUnit;
        if (tarUnit.isInvincible || !CheckEnabledByMonsterType(DamageData, tarUnit))
            return;

        UpdateDamageRatio();
        var bars = tarUnit.HPData.currentHpCount;
        missed = !tarUnit.hurtManager.CreateDamage(hit);
        isBreak |= tarUnit.HPData.currentHpCount < bars;
        if (missed || tarUnit.isDead || DamageData.sourceUnit is not { } attacker)
            return;

        foreach (var debuff in DamageData.debuffIDs)
            tarUnit.buffManager.Add(debuff.buffID, attacker.Entity, debuff.sourceData ?? DamageData.sourceData);
    }

    public void Reset()
    {
        blocked = missed = isBreak = isBackAttack = isBulletFirstHit = false;
        hittedUnitsNum = 1;
        bulletGroupIndex = -1;
        shieldBoomEff = null;
        damageRatios.Clear();
    }

    public void Dispose() => BattleInstancePool.Despawn(this);

    /// <summary>How hard a damage is, whom it comes from and which rules it follows.</summary>
    public class DamageEffectData
    {
        public bool isEnabled = true;

        /// <summary>Staggers a target that is less solid than this.</summary>
        public float powerLevel = 1;

        public float armorBreak = 1;
        public float damageRatio = 1;

        /// <summary>Scales the skill power that the attacker earns.</summary>
        public float getPowerRatio = 1;

        /// <summary>The damage is the power's flat attack as it stands, without formula or spread.</summary>
        public bool directDamage;

        public bool canBeRebound = true;
        public bool triggerHurtEvent = true;
        public bool isDot;
        public List<MonsterType>? monsterTypesInvalid;
        public BulletFilterType bulletFilterType;
        public InjuryData? powerData;
        [NonSerialized] public IPropertys? propertys;
        [NonSerialized] public SourceData? sourceData;
        [NonSerialized] public Camp camp;
        [NonSerialized] public FaceDirectionType faceDirection;
        [NonSerialized] public int sortingOrder;

        private BaseUnit? attacker;

        /// <summary>Given to each unit that it hurts.</summary>
        public List<BuffInstanceData> debuffIDs { get; } = [];

        /// <summary>The attacker. Setting it takes the camp that it is in now.</summary>
        public BaseUnit? sourceUnit
        {
            get => attacker;
            set
            {
                attacker = value;
                camp = value?.camp ?? Camp.None;
            }
        }

        public void SetPower(IPropertys? propertys, InjuryData? powerData)
        {
            this.propertys = propertys;
            this.powerData = powerData;
        }

        protected void CopyFrom(DamageEffectData other)
        {
            isEnabled = other.isEnabled;
            directDamage = other.directDamage;
            isDot = other.isDot;
            canBeRebound = other.canBeRebound;
            triggerHurtEvent = other.triggerHurtEvent;
            powerLevel = other.powerLevel;
            armorBreak = other.armorBreak;
            damageRatio = other.damageRatio;
            getPowerRatio = other.getPowerRatio;
            monsterTypesInvalid = other.monsterTypesInvalid;
            bulletFilterType = other.bulletFilterType;
            powerData = other.powerData;
            propertys = other.propertys;
            sourceData = other.sourceData;
            attacker = other.attacker;
            camp = other.camp;
            faceDirection = other.faceDirection;
            sortingOrder = other.sortingOrder;
            debuffIDs.Clear();
            debuffIDs.AddRange(other.debuffIDs);
        }
    }
}
