namespace Tideward.Battles.AI;

/// <summary>Chooses the nearest opponent, even one that cannot be hurt just now.</summary>
public sealed class GetCloestEnemy : TargetFind
{
    protected override BaseUnit? FindTarget() =>
        Battle.Finder.GetClosestOpponentUnitInRange(unit.position, role.camp, radius.Value);
}
