namespace Tideward.Battles.Weapons;

/// <summary>
/// The one road by which damage reaches a unit. It keeps the outcome of its last cast for sparks and reactions.
/// </summary>
public sealed class DamageEffect
{
    public readonly BulletDamage? bulletDamage;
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

    private List<(object Key, float Ratio)>? damageRatios;

    public DamageEffect(DamageEffectData damageData, BulletDamage? bulletDamage = null)
    {
        this.bulletDamage = bulletDamage;
        DamageData = damageData.Clone();
        if (damageData.damageRatio != 1)
            AddRatio(this, damageData.damageRatio);
    }

    /// <summary>This effect's own copy of the record.</summary>
    public DamageEffectData DamageData { get; }

    public float damageRatio { get; private set; } = 1;

    public static bool CheckEnabledByMonsterType(DamageEffectData data, BaseUnit unit) =>
        unit is not MonsterUnit monster || data.monsterTypesInvalid?.Contains(monster.monsterData.MonsterType) != true;

    /// <summary>Multiplies the damage; a second ratio of the same key replaces the first.</summary>
    public void AddRatio(object key, float ratio)
    {
        RemoveRatio(key);
        (damageRatios ??= []).Add((key, ratio));
    }

    public void RemoveRatio(object key) => damageRatios?.RemoveAll(entry => entry.Key == key);

    public void UpdateDamageRatio() => damageRatio = damageRatios?.Aggregate(1f, (product, entry) => product * entry.Ratio) ?? 1;

    public void Cast(BaseUnit tarUnit)
    {
        if (tarUnit.isInvincible || !CheckEnabledByMonsterType(DamageData, tarUnit))
            return;

        UpdateDamageRatio();
        var data = DamageData.Clone();
        data.damageRatio = damageRatio;
        var bars = tarUnit.HPData.currentHpCount;
        missed = !tarUnit.hurtManager.CreateDamage(bulletDamage, this, data);
        isBreak |= tarUnit.HPData.currentHpCount < bars;
    }

    /// <summary>How hard a damage is, whom it comes from and which rules it follows.</summary>
    public class DamageEffectData
    {
        public bool isEnabled = true;

        /// <summary>Staggers a target whose solidness is lower.</summary>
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

        /// <summary>The copy shares its lists and records with this one.</summary>
        public DamageEffectData Clone() => (DamageEffectData)MemberwiseClone();
    }
}
