namespace Tideward.Battles.Effects;

/// <summary>Deals the target a share of the damage that triggered it. Parameter: the share.</summary>
public sealed class ReverseDamage : OneShotEffect
{
    protected override void OnCast()
    {
        new DamageEffect(new DamageEffect.DamageEffectData
        {
            powerData = new InjuryData { extraAttack = (int)(Param(0) * (TriggerInfo?.damage ?? 0)) },
            sourceUnit = CasterUnit,
            directDamage = true,
            triggerHurtEvent = false,
        }).Cast(TargetUnit);
        CallOnCastSucces();
    }
}
