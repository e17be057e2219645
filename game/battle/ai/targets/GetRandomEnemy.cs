namespace Tideward.Battles.AI;

/// <summary>Chooses any opponent that can be hurt.</summary>
public sealed class GetRandomEnemy : TargetFind
{
    protected override BaseUnit? FindTarget() =>
        Battle.Finder.GetRandomOpponentUnitInRange(unit.position, role.camp, radius.Value, UnitFinderOptions.ExcludeInvincible);
}
