namespace Tideward.Battles.Effects;

/// <summary>
/// A hit whose size comes from properties. Parameters: a property of the caster and its ratio, a property of the target and
/// its ratio, above 0 to pass by the damage formula, and the radius around the target to hit instead of the target alone.
/// </summary>
public sealed class CreateDamageEffect : OneShotEffect
{
    private readonly DamageEffect.DamageEffectData damage =
        new() { powerData = new() { powers = InjuryData.ZeroPowers }, triggerHurtEvent = false };

    protected override void OnCast()
    {
        var own = CasterUnit.propertys;
        var amount = Param(1) == 0 ? 0 : own.GetProperty(IntParam(0)) * Param(1);

        // Without the cap, a share of a boss's HP would outdo every weapon.
        if (Param(3) != 0)
        {
            var share = TargetUnit.propertys.GetProperty(IntParam(2)) * Param(3);
            amount = MathF.Max(1, MathF.Min(amount + share, own.GetProperty("总攻击")));
        }

        damage.propertys = own;
        damage.sourceData = SourceData;
        damage.sourceUnit = CasterUnit;
        damage.directDamage = Param(4) > 0;
        if (Param(5) > 0)
            HitAround(Param(5), (int)amount);
        else
            Hit(TargetUnit, (int)amount);
        CallOnCastSucces();
    }

    private void HitAround(float radius, int amount)
    {
        using var victims = Battle.Finder.GetOpponentUnitsInRange(TargetUnit.Position, CasterUnit.camp, radius).Lent();
        foreach (var victim in victims)
            Hit(victim, amount);
    }

    private void Hit(BaseUnit victim, int amount)
    {
        damage.powerData!.extraAttack = amount;
        DamageEffect.Deal(damage, victim);
    }
}
