namespace Tideward.Battles.Effects;

/// <summary>
/// A hit whose size comes from properties. Parameters: a property of the caster and its ratio, a property of the target and
/// its ratio, above 0 to pass by the damage formula, and the radius around the target to hit instead of the target alone.
/// </summary>
public sealed class CreateDamageEffect : OneShotEffect
{
    protected override void OnCast()
    {
        var own = CasterUnit.propertys;
        var amount = Param(1) == 0 ? 0 : own.GetProperty(IntParam(0)) * Param(1);

        // Without the cap, a share of a boss's HP would outdo every weapon.
        if (Param(3) != 0)
            amount =
                MathF.Max(1, MathF.Min(amount + TargetUnit.propertys.GetProperty(IntParam(2)) * Param(3), own.GetProperty("总攻击")));

        var damage = new DamageEffect(new DamageEffect.DamageEffectData
        {
            powerData = new InjuryData { powers = InjuryData.ZeroPowers, extraAttack = (int)amount },
            propertys = own,
            sourceData = SourceData,
            sourceUnit = CasterUnit,
            triggerHurtEvent = false,
            directDamage = Param(4) > 0,
        });
        BaseUnit[] victims = Param(5) > 0
            ? [.. Battle.GetOpponentUnitsInRange(TargetUnit.Position, CasterUnit.camp, Param(5))]
            : [TargetUnit];
        foreach (var victim in victims)
            damage.Cast(victim);
        CallOnCastSucces();
    }
}
