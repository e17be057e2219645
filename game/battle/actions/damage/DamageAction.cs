namespace Tideward.Battles.ActionTree;

/// <summary>A leaf that deals damage at its start.</summary>
public abstract class DamageAction : UnitAction
{
    public DamageEffect.DamageEffectData damageData = new();
    public SkillPowerData? powerData;

    /// <summary>Shown on every unit that is hit.</summary>
    public PrefabData[] hitSpark = [];

    protected void Hit(BaseUnit victim, InjuryData power)
    {
        var damage = damageData.Clone();
        damage.sourceData = actionData.SourceData;
        damage.sourceUnit = actionData.Caster;
        damage.SetPower(actionData.Caster.propertys, power);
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
        new DamageEffect(damage).Cast(victim);
    }

    protected void HitAround(Vector3 centre, float range, InjuryData power)
    {
        foreach (var victim in Battle.GetOpponentUnitsInRange(centre, actionData.Target.camp, range).ToArray())
            Hit(victim, power);
    }
}
