/*
 * Previews a shot for as long as the node runs. OnStart takes the weapon and its range and spawns
 * the optional sign. OnUpdate redoes the selection on one tick in four but moves the sign on every
 * tick, so it keeps up with the unit in between. SelectTarget spends the weapon's penetration on
 * enemies from near to far, drawn one by one from TakeNearest, and sizes the sign to match.
 */
namespace Tideward.Battles.ActionTree;

/// <summary>Marks the enemies that the weapon's next shot would pierce, and lays its lane on the ground up to the last.</summary>
public sealed class SelectZPosTargetUnitForWeapon : UnitAction
{
    private const int TicksBetweenSelections = 4;

    /// <summary>A lane looks this much deeper than the range, since a body is hit by its edge too.</summary>
    private const float LaneMargin = 2.5f;

    /// <summary>A template with a <see cref="SnipeSign"/>; without one the enemies are only marked.</summary>
    public PrefabData? sign;

    private readonly Selection selection = new();
    private BaseShootFSM weaponFSM = null!;
    private RangeData range = null!;
    private SnipeSign? snipeSign;
    private int ticks;

    private BaseUnit Unit => actionData.Target;

    public override void OnStart()
    {
        // Failure stands when the unit has no shooting weapon or the weapon has no range data; no
        // sign is spawned then.
        status = ActionStatus.Failure;
        if (Unit.equipManager.weapon is not { FSM: BaseShootFSM weapon, equipInfo.AttackRangeData: { } reach })
            return;

        status = ActionStatus.Running;
        weaponFSM = weapon;
        range = reach;
        ticks = 0;
        // Stays null without a template, or when the spawned object has no SnipeSign; the
        // conditional accesses then skip the sign and marking goes on.
        snipeSign = sign is null ? null : Game.instance.resourcePool.Spawn(sign.asset)?.Get<SnipeSign>();
        snipeSign?.weaponFSM = weapon;
        snipeSign?.Node.SetParent(EffectManager.Instance.Node, keepWorld: false);
    }

    public override ActionStatus OnUpdate()
    {
        // The old count is tested, so ticks 0, 4, 8 and so on select, and the first update already
        // does.
        if (ticks++ % TicksBetweenSelections == 0)
            SelectTarget();

        snipeSign?.Node.Position = Unit.GroundPosition;
        snipeSign?.Node.LocalScale = new Vector3((int)Unit.Direction, 1, 1);
        return ActionStatus.Running;
    }

    public override void OnEnd()
    {
        selection.Clear();
        if (snipeSign.IsAlive())
            Game.Despawn(snipeSign.Node);

        snipeSign = null;
    }

    public override string ToString() => "选择Z轴敌人";

    private void SelectTarget()
    {
        selection.Clear();
        using var inLane = Battle.Finder.GetUnitsOnZ(
            Unit, range.rangeX, range.minRangeX, 2 * range.rangeZ, RangeData.SelectUnitType.Enemies).Lent();
        // A penetration of 0 or less means no limit: infinity stays infinite after every
        // subtraction, so the loop ends when the lane is empty.
        var budget = weaponFSM.BulletPenetration > 0
            ? weaponFSM.BulletPenetration + Unit.propertys.battleProperty.extraBulletPenetration
            : float.PositiveInfinity;
        BaseUnit? last = null;
        // The budget is tested before an enemy is taken, so the one that uses it up is still
        // marked. With a budget of 3 and resistances 1, 1, 2, 1 it goes 3, 2, 1, -1: three are
        // marked and the fourth is not.
        while (budget > 0 && TakeNearest(inLane.Items) is { } enemy)
        {
            selection.Add(enemy);
            last = enemy;
            budget -= enemy.propertys.battleProperty.BulletResistance;
        }

        // A shot that is stopped ends the lane at its last enemy; one with budget left flies the
        // full range.
        var length = budget <= 0 && last is not null ? DistanceTo(last) : range.rangeX;
        snipeSign?.Size = new Vector2(length, 2 * range.rangeZ + LaneMargin);
        snipeSign?.IsSelected = selection.Count > 0;
    }

    private BaseUnit? TakeNearest(List<BaseUnit> candidates)
    {
        BaseUnit? nearest = null;
        foreach (var candidate in candidates)
        {
            if (nearest is null || DistanceTo(candidate) < DistanceTo(nearest))
                nearest = candidate;
        }

        // Taking it out lets the next call find the next nearest. On an empty list this removes
        // nothing, and the null returned ends the caller's loop.
        candidates.Remove(nearest!);
        return nearest;
    }

    private float DistanceTo(BaseUnit enemy) => MathF.Abs(enemy.Position.X - Unit.Position.X);
}
