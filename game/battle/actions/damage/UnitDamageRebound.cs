namespace Tideward.Battles.ActionTree;

/// <summary>While it runs, attackers take a share of the damage they deal. That damage is never sent back in turn.</summary>
public sealed class UnitDamageRebound : HoldingAction
{
    public float ratio = 1;

    public override string ToString() => $"伤害反弹:{ratio}";

    protected override void Hold(BaseUnit unit) => unit.eventDispatcher.AddListener<UnitEvent>(UnitEvent.TO_GET_HURT, SendBack);

    protected override void Release(BaseUnit unit) =>
        unit.eventDispatcher.RemoveListener<UnitEvent>(UnitEvent.TO_GET_HURT, SendBack);

    private void SendBack(UnitEvent hit)
    {
        if (hit is not { hurtData.DamageData.canBeRebound: true, unit: { } attacker })
            return;
        new DamageEffect(new DamageEffect.DamageEffectData
        {
            powerData = new InjuryData { powers = InjuryData.DefaultPowers, extraAttack = (int)(ratio * hit.hurtValue) },
            propertys = actionData.Target.propertys,
            sourceUnit = actionData.Target,
            sourceData = actionData.SourceData,
            sortingOrder = attacker.equipManager.highestSortingOrder,
            getPowerRatio = 0,
            directDamage = true,
            canBeRebound = false,
            triggerHurtEvent = false,
        }).Cast(attacker);
    }
}
