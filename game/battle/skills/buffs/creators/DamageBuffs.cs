namespace Tideward.Battles.Skills;

/// <summary>Hurts at each tick: property, share, then switches for over time (on), direct and hurt events.</summary>
public sealed class BuffSpecialSourceDamage : AbstractBuffActionCreator
{
    protected override GameAction Create(BuffEffectInfo info) => new CreateDamage
    {
        damageData = new DamageEffect.DamageEffectData
        {
            isDot = info.Param.Length < 3 || info.ParamAt(2) > 0,
            directDamage = info.ParamAt(3) > 0,
            triggerHurtEvent = info.ParamAt(4) > 0,
        },
        powerData = new SkillPowerData
        {
            powerType = PowerDataType.FixedValue,
            extraAttack = (int)info.GetPropertySourceMultiOverlayNum(),
        },
    };
}

/// <summary>Sends a share of each hit back, once for each stack.</summary>
public sealed class BuffRebound : AbstractBuffActionCreator
{
    protected override GameAction Create(BuffEffectInfo info) =>
        new UnitDamageRebound { ratio = info.ParamAt(0) * info.OverlayNumber };
}
