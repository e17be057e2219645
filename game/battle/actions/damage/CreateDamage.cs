/*
 * Fetches the skill's power once at its start and passes it to Hit for each target, rescaled per
 * victim when the damage is over time and not direct.
 */
namespace Tideward.Battles.ActionTree;

/// <summary>Hits each of its targets. Together they use one share of the skill's power.</summary>
public sealed class CreateDamage : DamageAction
{
    public BattleTargetType targetType = BattleTargetType.BuffTarget;

    private readonly InjuryData tick = new();

    public override void OnStart()
    {
        status = ActionStatus.Success;
        var power = actionData.GetPower(powerData);
        using var targets = actionData.GetTargets(targetType);
        foreach (var victim in targets)
            Hit(victim, damageData is { isDot: true, directDamage: false } ? OverTime(power, victim) : power);
    }

    public override string ToString() => "创建伤害";

    private InjuryData OverTime(InjuryData power, BaseUnit victim)
    {
        var buff = (actionData as BuffActionData)?.BuffInfo.BuffEffectInfo;
        // Without a buff's effect info, the power's own extraAttack is the base.
        var amount = buff?.GetPropertySourceMultiOverlayNum() ?? power.extraAttack;
        // An amount of 100, ratio 1.5 and resistance 0.5 give 75.
        var factor = actionData.Caster.propertys.battleProperty.DotDamageRatio
            * (1 - victim.propertys.battleProperty.DotDamageResistanceRatio);
        // Writing into power instead would carry one victim's resistance over to the next.
        tick.powers = power.powers;
        tick.powerRatio = power.powerRatio;
        tick.extraAttack = (int)(amount * factor);
        return tick;
    }
}
