namespace Tideward.Battles.ActionTree;

/// <summary>Passes a share of the hit that triggered its tree on to every enemy around the unit that was hit.</summary>
public sealed class SplashDamage : DamageAction
{
    public float range;
    public float ratio = 0.3f;

    private readonly InjuryData power = new();

    public override void OnStart()
    {
        status = ActionStatus.Running;
        if (actionData.TriggerInfo is not { beatedUnit: { } struck } trigger)
            return;
        damageData.directDamage = true;
        damageData.canBeRebound = false;

        // A copy, as the weapon's own power may be meant.
        var given = actionData.GetPower(powerData);
        (power.powers, power.powerRatio) = (given.powers, given.powerRatio);
        power.extraAttack = (int)(ratio * trigger.damage);
        HitAround(struck.AsUnit().Position, range, power);
    }

    public override string ToString() => "范围伤害";
}
