namespace Tideward.Battles.AI;

/// <summary>
/// Chooses the unit's target when a search is due: it has none, no skill is being aimed, and its last find is long
/// enough ago. Fails only when a search finds nobody.
/// </summary>
public abstract class TargetFind : UnitTask
{
    public Shared<bool> runWhenHasTarget = false;

    /// <summary>Seconds since any finder of this unit last found somebody.</summary>
    public Shared<float> coolTime = 0;

    /// <summary>0 means any distance.</summary>
    public Shared<float> radius = 0;

    public Shared<bool> returnSuccess = false;

    private readonly List<BaseUnit> opponents = [];

    // The aim of a cast that never came about must not keep the unit from fighting.
    private bool IsAiming =>
        role.aiManager is not { moveTargetPosition: null, targetPosition: null, skillTarget: null }
        && (role.aiManager.needToCastActiveSkill || unit.isCastingSkill);

    private bool IsDue =>
        !IsAiming
        && (unit.target == null || runWhenHasTarget.Value)
        && Battle.Time >= unit.prevFindTargetTime + coolTime.Value;

    protected abstract BaseUnit? FindTarget();

    protected sealed override TreeStatus OnTick()
    {
        if (!IsDue)
            return TreeStatus.Success;
        var found = unit.target = FindTarget();
        if (found != null)
            unit.prevFindTargetTime = Battle.Time;
        return found != null || returnSuccess.Value ? TreeStatus.Success : TreeStatus.Failure;
    }

    /// <summary>Those within the radius that can be hurt.</summary>
    protected List<BaseUnit> GetOpponents() => UnitFilterCache.MoveInto(
        opponents,
        Battle.Finder.GetOpponentUnitsInRange(unit.position, role.camp, radius.Value, UnitFinderOptions.ExcludeInvincible));
}
