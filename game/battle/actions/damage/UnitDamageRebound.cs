namespace Tideward.Battles.ActionTree;

/// <summary>While it runs, attackers take a share of the damage they deal. That damage is never sent back in turn.</summary>
public sealed class UnitDamageRebound : HoldingAction
{
    public float ratio = 1;

    private readonly DamageEffect.DamageEffectData rebound = new()
    {
        powerData = new() { powers = InjuryData.DefaultPowers },
        getPowerRatio = 0,
        directDamage = true,
        canBeRebound = false,
        triggerHurtEvent = false,
    };

    public override string ToString() => $"伤害反弹:{ratio}";

    protected override void Hold(BaseUnit unit) => unit.eventDispatcher.AddListener(UnitEvent.TO_GET_HURT, SendBack);

    protected override void Release(BaseUnit unit) =>
        unit.eventDispatcher.RemoveListener(UnitEvent.TO_GET_HURT, SendBack);

    private void SendBack(UnitEvent hit)
    {
        if (hit is not { hurtData.DamageData.canBeRebound: true, unit: { } attacker })
            return;
        // All of it, also what a shield has taken before this is heard.
        rebound.powerData!.extraAttack = (int)(ratio * hit.attackValue);
        rebound.propertys = actionData.Target.propertys;
        rebound.sourceUnit = actionData.Target;
        rebound.sourceData = actionData.SourceData;
        rebound.sortingOrder = attacker.equipManager.highestSortingOrder;
        DamageEffect.Deal(rebound, attacker);
    }
}
