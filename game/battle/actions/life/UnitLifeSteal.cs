namespace Tideward.Battles.ActionTree;

/// <summary>Gives back a share of the hit that triggered its tree to the unit that dealt it, and a number of HP on top.</summary>
public sealed class UnitLifeSteal : UnitAction
{
    public int lifeRegen;
    public float ratio = 0.01f;
    public float probability = 1;

    public override void OnStart()
    {
        status = ActionStatus.Success;
        if (actionData.TriggerInfo is not { attackUnit: { } attacker, damage: var damage } || !GameTools.Probability(probability))
            return;
        var thief = attacker.AsUnit();
        Life.Heal(thief, MathF.Max(1, Life.Treated(lifeRegen + ratio * damage, thief, thief)), thief);
    }

    public override string ToString() => $"生命偷取:{lifeRegen}/{ratio}";
}
