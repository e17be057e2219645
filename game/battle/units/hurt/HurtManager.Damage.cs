/*
 * Turns the raw power of a hit into the damage that Take goes on with. WorkOutFinalDamage gets a
 * base figure, from Evaluate or from a flat extra attack, and leads it through reduction, the
 * fatal strike, the block, the factors for skills, summons and strong monsters, and a random
 * spread. The result stays in hit.FinalDamage, and hit.IsBlocked keeps the block for the number on
 * screen.
 */
namespace Tideward.Battles.Units;

// From the formula's damage to the figure that counts: reductions, fatal strikes, blocks, kinds of foes, and the spread.
public sealed partial class HurtManager
{
    private const string FatalMultiplier = "致命一击伤害倍率";

    private UnitProperty Own => unit.propertys.battleProperty;

    /// <summary>
    /// The factor for a fatal strike, which is separate from IsCritical and leaves that flag alone.
    /// A damageRatio of 1.2 with a multiplier of 0.5 gives 1.7 without a roll.
    /// </summary>
    private static float GetDamageRatio(HurtData hit, IPropertys? source)
    {
        if (source is null)
            return hit.damageRatio;
        var extra = source.GetProperty(FatalMultiplier);
        if (hit.damageRatio > 1)
            return hit.damageRatio + extra;

        var chance = source.GetProperty("致命一击几率");
        // The bonus only adds to a chance that exists: 0 with a bonus of 0.3 does not roll at all,
        // 0.2 with 0.1 rolls at 0.3.
        if (chance == 0 || !GameTools.Probability(chance + source.GetProperty("总效果命中")))
            return hit.damageRatio;
        if (extra == 0)
            Log.Error("触发了致命一击但属性致命一击伤害倍率为0！");
        return hit.damageRatio + extra;
    }

    private static MonsterType KindOf(BaseUnit? fighter) => (fighter as MonsterUnit)?.monsterData.MonsterType ?? MonsterType.None;

    private void WorkOutFinalDamage(HurtData hit)
    {
        var (data, result) = (hit.DamageData, hit.FinalDamage);
        var power = data.powerData ?? InjuryData.DefaultPowerData;
        // Direct damage, or a hit without a source's properties, skips the formula and starts from
        // the flat figure.
        if (data is { directDamage: false, propertys: { } source })
            Evaluate(source, power, hit);
        else
            result.Damage = power.extraAttack;

        var damage = (1 - Own.TotalDamageReduceRatio) * GetDamageRatio(hit, data.propertys) * result.Damage;
        damage *= hit.DamageEffect.damageRatio;
        damage = ProgressSpecialTypeDamage(hit, ProgressBlockDamage(hit, damage));
        if (data is { isDot: false, directDamage: false })
            damage *= Rng.Range(Battle.configData.randomDamageRange.x, Battle.configData.randomDamageRange.y);
        // The floor of 1 survives the cast to int in Take, so a 0 further on comes from listeners,
        // armour or an ambush.
        result.Damage = MathF.Max(damage, 1);
    }

    private void Evaluate(IPropertys source, InjuryData power, HurtData hit)
    {
        var bonuses = source.SpecialStateAdditionProperty;
        power.GetCurrentPower(hit.DamageEffect.hittedUnitsNum);
        var earned = bonuses.IsEmpty ? null : bonuses.GetProps(unit.buffManager.GetBuffEffectTypes(), unit.HPData.HpRatio);
        source.GetFinalDamage(Own.Propertys, power, earned, hit.FinalDamage);
    }

    private float ProgressBlockDamage(HurtData hit, float damage)
    {
        hit.IsBlocked = GameTools.Probability(Own.GetProperty("格挡率"));
        return hit.IsBlocked ? (1 - Own.GetProperty("格挡值")) * damage : damage;
    }

    private float ProgressSpecialTypeDamage(HurtData hit, float damage)
    {
        if (hit.Attacker is not { propertys.battleProperty: { } theirs } attacker)
            return damage;
        // The two ratios add up around 1: 1.3 and 1.2 make 1.5, not 1.56.
        if (hit.SourceData?.sourceType == SourceType.Driver)
            damage *= theirs.SkillDamageRatio + Own.BeSkillDamageRatio - 1;
        if (attacker.Summoner is { } summoner)
            damage = MathF.Truncate(damage * summoner.propertys.battleProperty.SummonsDamageRatio);

        damage = KindOf(unit) switch
        {
            MonsterType.BOSS => MathF.Truncate(damage * theirs.DamageRatioToBoss),
            MonsterType.Elite => MathF.Truncate(damage * theirs.DamageRatioToElite),
            _ => damage,
        };
        return KindOf(attacker) switch
        {
            MonsterType.BOSS => MathF.Truncate(damage * Own.DamageRatioFromBoss),
            MonsterType.Elite => MathF.Truncate(damage * Own.DamageRatioFromElite),
            _ => damage,
        };
    }
}
