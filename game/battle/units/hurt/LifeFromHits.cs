namespace Tideward.Battles.Units;

/// <summary>The life that a unit wins from the hits that it deals and takes.</summary>
public static class LifeFromHits
{
    public static void StealLife(this BaseUnit unit, int hurtValue)
    {
        var own = unit.propertys.battleProperty;
        var stealsLife = own.lifeStealRatio != 0 || own.regenLifeOnHit != 0;
        if (own.LifeStealChance > 0 && stealsLife && GameTools.Probability(own.LifeStealChance))
            unit.HealSelf(own.lifeStealRatio * hurtValue + own.regenLifeOnHit);
    }

    public static void RecoverLifeOnHurt(this BaseUnit unit, int hurtValue)
    {
        var own = unit.propertys.battleProperty;
        if (own.lifeRecoverRatioOnHurt != 0 || own.lifeRecoverValueOnHurt != 0)
            unit.HealSelf(own.lifeRecoverRatioOnHurt * hurtValue + own.lifeRecoverValueOnHurt);
    }

    // A shot can land after its shooter has fallen, and must not put life back into her.
    private static void HealSelf(this BaseUnit unit, float amount)
    {
        if (unit.isDead)
            return;
        var own = unit.propertys.battleProperty;
        unit.HPData.Mend((int)MathF.Max(1, amount * own.BeTreatRatio * own.TreatRatio), unit);
    }
}
