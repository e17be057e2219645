namespace Tideward.Battles.ActionTree;

/// <summary>A leaf that deals damage at its start.</summary>
public abstract class DamageAction : UnitAction
{
    public DamageEffect.DamageEffectData damageData = new();
    public SkillPowerData? powerData;

    /// <summary>Shown on every unit that is hit.</summary>
    public PrefabData[] hitSpark = [];

    /// <summary>Given to every unit that is hit and lives on.</summary>
    [RefersTo(typeof(BuffData))]
    public int buffID;

    /// <param name="together">How many the same blow hits, which a trigger may ask for.</param>
    protected void Hit(BaseUnit victim, InjuryData power, int together = 1)
    {
        damageData.sourceData = actionData.SourceData;
        damageData.sourceUnit = actionData.Caster;
        damageData.SetPower(actionData.Caster.propertys, power);
        foreach (var spark in hitSpark)
        {
            Game.CreateDisplayEffect(new EffectCreation
            {
                path = spark,
                position = victim.mainSubCollider.bounds.Center,
                sortingOrder = victim.equipManager.highestSortingOrder,
                extraSortingOrder = 1,
                faceDirection = victim.Direction,
                camp = actionData.Target.camp,
                unit = actionData.Target,
            });
        }

        using var damage = DamageEffect.Take(damageData);
        damage.hittedUnitsNum = together;
        damage.isBackAttack = victim.TurnsItsBackOn(actionData.Caster.Position);

        // A crab's crate stops bullets alone: a blow reaches in.
        if (victim is MonsterUnit && Battle.instance.unitManager.IsEnemy(victim))
            damage.Cast(victim);
        else
            damage.CastOpenly(victim);
        if (buffID != 0 && !damage.missed && !victim.isDead)
            victim.buffManager.Add(buffID, actionData.Caster.Entity, actionData.SourceData);
    }

    protected void HitAround(Vector3 centre, float range, InjuryData power) =>
        HitAll(Battle.Finder.GetOpponentUnitsInRange(centre, actionData.Target.camp, range), power);

    /// <param name="struck">All that one blow reaches.</param>
    protected void HitAll(List<BaseUnit> struck, InjuryData power)
    {
        using var victims = struck.Lent();
        actionData.Caster.eventDispatcher.DispatchEvent(UnitEvent.BLOW, actionData.SourceData);
        foreach (var victim in victims)
            Hit(victim, power, victims.Items.Count);
    }
}
