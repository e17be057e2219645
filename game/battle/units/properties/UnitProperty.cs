namespace Tideward.Battles.Units;

/// <summary>Answers questions about a unit's fighting numbers. A damage carries those of its attacker as one of these.</summary>
public interface IPropertys
{
    BasePropSource Propertys { get; }
    SpecialStateAdditionProperty SpecialStateAdditionProperty { get; }

    void AddProperty(string proName, float value);

    float GetProperty(string proName);

    /// <summary>Counts only in the next hit that the unit deals or takes.</summary>
    void AddAdditionProp(string proName, float value);

    void GetFinalDamage(BasePropSource enemyProps, InjuryData powerData, PropertyMap? additionProps, FinalDamage result);
}

/// <summary>
/// A unit's numbers. Named properties are stored or follow from the formulas; the plain fields are modifiers that effects add to
/// when they begin and take from when they end.
/// </summary>
public class UnitProperty(BasePropSource source) : IPropertys
{
    private const float Huge = 1e8f;

    /// <summary>The stage map's factor on attack, armour and life.</summary>
    public float propRatio = 1;

    /// <summary>How much of a bullet's penetration a hit on this unit uses up.</summary>
    public float BulletResistance = 1;

    public float HitBackResist;
    public float mainWeaponBulletNumRatio = 1;
    public bool mainWeaponInfiniteBullets;
    public int extraBulletPenetration;

    public float extraArmorGrade;
    public float armorGradeDownWhenBreaked;
    public float armorBreakRatio = 1;
    public float armorBreakDamageChangeValue;
    public float enduranceRecoverTimeRatio = 1, enduranceRecoverTimeOnBreakRatio = 1, enduranceMaxValueRatio = 1;

    public float extraPowerRegenPerSecond, extraPowerRegenRatio;
    public float extraRageRegenPerSecond, extraRageRegenRatio, rageSpendDecrease;

    public int regenLifeOnHit;
    public float lifeRecoverRatioOnHurt;
    public int lifeRecoverValueOnHurt;

    public BasePropSource Propertys => source;
    public SpecialStateAdditionProperty SpecialStateAdditionProperty { get; } = new();

    public float TotalAttack => GetProperty("总攻击") * propRatio;
    public float TotalDefence => GetProperty("总护甲") * propRatio;
    public float TotalHP => GetProperty("总耐久") * propRatio;

    public int ExtraBulletNum => (int)GetProperty("额外弹量");
    public float AttackSpeedRatio => GetProperty("攻击速度比例");
    public float MoveSpeedRatio => GetProperty("移动速度比例");
    public float armroGradeIncreaseRatio => GetProperty("硬直抗性提高");
    public float hitBackPowerIncreaseRatio => GetProperty("击退能力提高");
    public float accumulationTimeReduceRatio => Share("减少武器蓄能时间");
    public float relaodTimeReduceRatio => MathF.Min(Share("减少换弹时间"), 0.9999f);

    public float LifeRagenRatioPerSecond => GetProperty("自我修复");
    public float lifeStealRatio => NotNegative(GetProperty("吸血比例"));
    public float LifeStealChance => NotNegative(GetProperty("吸血概率"));
    public float BeTreatRatio => Raised("自身治疗效果提示百分比");
    public float TreatRatio => NotNegative(1 + GetProperty("治疗效果") + GetProperty("等级系数"));

    public float PowerIncreaseRatio => GetProperty("能量获取速度");
    public float PowerExpendReduceRatio => Share("能量消耗减少百分比");
    public float PowerExpendReduceValue => GetProperty("降低大招能量消耗值");

    public float TotalDamageReduceRatio => Share("整体减伤");
    public float SkillDamageRatio => Raised("技能伤害提升百分比");
    public float BeSkillDamageRatio => Raised("受到技能伤害增加百分比");
    public float DamageRatioToBoss => Raised("对BOSS增伤百分比");
    public float DamageRatioFromBoss => Lowered("受BOSS伤害减少百分比");
    public float DamageRatioToElite => Raised("对精英增伤百分比");
    public float DamageRatioFromElite => Lowered("受精英伤害减少百分比");
    public float ShieldValueRatio => 1 + GetProperty("护盾值额外比例");
    public float DotDamageRatio => 1 + GetProperty("持续伤害系数");
    public float DotDamageResistanceRatio => GetProperty("持续伤害抵抗");

    public float SummonsExtraHpRatio => GetProperty("召唤单位耐久增加百分比");
    public float SummonsDamageRatio => 1 + GetProperty("召唤物伤害提升百分比");
    public float SummonsExtraLifeTime => GetProperty("召唤物存在时间");
    public int SummonsMaxNumber => (int)GetProperty("召唤物个数上限");

    public float SummonsLevel =>
        GetProperty("召唤物等级上限") is not 0 and var cap ? MathF.Min(cap, GetProperty("召唤物等级")) : GetProperty("召唤物等级");

    /// <summary>Takes over the named properties and the map's factor.</summary>
    public void CopyFrom(UnitProperty other)
    {
        source.Props.Clear();
        source.Props.Add(other.Propertys.Props);
        propRatio = other.propRatio;
    }

    public float GetProperty(string proName) => source.GetPropValue(proName);

    public float GetProperty(string proName, PropertyMap propB) => source.GetPropValue(proName, propB);

    /// <summary>The value against a target that is in these states and has this share of its life.</summary>
    public float GetProperty(string proName, IReadOnlyList<int>? states, float hpRatio) =>
        GetProperty(proName)
        + (states is { Count: > 0 } ? SpecialStateAdditionProperty.GetProperty(proName, states, hpRatio) : 0);

    public void AddProperty(string proName, float value) => source.AddProp(proName, value);

    public void AddAdditionProp(string proName, float value) => source.AddAdditionProps(proName, value);

    public void GetFinalDamage(BasePropSource enemyProps, InjuryData powerData, PropertyMap? additionProps, FinalDamage result)
    {
        // Stored totals replace their formulas in this hit, which is how the map's factor gets into it.
        AddAdditionProp("技能攻击力加成", powerData.CurrentPower * (1 + GetProperty("等级系数")));
        AddAdditionProp("总攻击", TotalAttack);
        AddAdditionProp("总护甲", TotalDefence);
        AddAdditionProp("附加技能攻击力", powerData.extraAttack);
        if (additionProps is not null)
            source.AdditionProps.Add(additionProps);
        BasePropSource.GetDamage(source, enemyProps, result);
    }

    private static float NotNegative(float value) => Math.Clamp(value, 0, Huge);

    private float Share(string name) => Math.Clamp(GetProperty(name), 0, 1);

    private float Raised(string name) => NotNegative(1 + GetProperty(name));

    private float Lowered(string name) => NotNegative(1 - GetProperty(name));
}
