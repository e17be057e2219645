namespace Tideward.Battles.Effects;

/// <summary>Deals the target a share of the damage that triggered it. Parameter: the share.</summary>
public sealed class ReverseDamage : OneShotEffect
{
    private readonly DamageEffect.DamageEffectData damage =
        new() { powerData = new(), directDamage = true, triggerHurtEvent = false };

    public override string ToString() => $"反弹伤害{Param(0) * 100}%";

    protected override void OnCast()
    {
        damage.powerData!.extraAttack = (int)(Param(0) * (TriggerInfo?.damage ?? 0));
        damage.sourceUnit = CasterUnit;
        DamageEffect.Deal(damage, TargetUnit);
        CallOnCastSucces();
    }
}
