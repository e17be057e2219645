namespace Tideward.Battles.ActionTree;

/// <summary>Hits the selected enemy, the harder the further away it stands.</summary>
public sealed class DamageByDistance : DamageAction
{
    /// <summary>The share that is added at the far end of the skill's range.</summary>
    public float bonus = 1;

    public override void OnStart()
    {
        status = ActionStatus.Success;
        if (actionData.GetTarget(BattleTargetType.SelectedTarget) is not { } victim)
            return;
        var distance = Battle.GetGroundDistance(actionData.Target.Position, victim.Position);
        var power = actionData.GetPowerRatio();
        power.powerRatio *= 1 + bonus * MathF.Min(1, distance / actionData.AttackRangeData!.rangeX);
        Hit(victim, power);
    }

    public override string ToString() => "距离伤害";
}
