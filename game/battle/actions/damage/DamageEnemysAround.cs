namespace Tideward.Battles.ActionTree;

/// <summary>Hits every enemy within a circle.</summary>
public sealed class DamageEnemysAround : DamageAction
{
    public float range;

    /// <summary>The unit or point that the circle lies around.</summary>
    public BattleTargetType positionType = BattleTargetType.BuffTarget;

    /// <summary>Its x is mirrored with the unit's facing.</summary>
    public Float3 positionOffset;

    public override void OnStart()
    {
        status = ActionStatus.Running;
        var centre = actionData.GetTargetPosition(positionType) + Mirrored(positionOffset, actionData.Target);
        HitAround(centre, range, actionData.GetPower(powerData));
    }

    public override string ToString() => "范围伤害";
}
