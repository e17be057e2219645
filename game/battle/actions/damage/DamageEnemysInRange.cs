namespace Tideward.Battles.ActionTree;

/// <summary>Hits every enemy in the range ahead of the unit, so that what a skill's area shows is what it hits.</summary>
public sealed class DamageEnemysInRange : DamageAction
{
    /// <summary>So long a rush takes from the near end of the range to the far one, and hits each on the way; 0 hits all at once.</summary>
    public float rushTime;

    private readonly List<BaseUnit> struck = [];
    private Bounds lane;
    private float ahead;
    private float time;

    private Predicate<BaseUnit> IsStruck => field ??= struck.Contains;

    public override void OnStart()
    {
        var unit = actionData.Target;
        lane = actionData.AttackRangeData!.GetFaceBounds(unit.Position, (int)unit.Direction);
        ahead = (int)unit.Direction;
        time = 0;
        struck.Clear();
        status = rushTime > 0 ? ActionStatus.Running : ActionStatus.Success;
        if (status == ActionStatus.Success)
            Strike(lane);
    }

    public override ActionStatus OnUpdate()
    {
        time += UnitDelta;
        var passed = lane.Size.X * MathF.Min(1, time / rushTime);
        Strike(new Bounds(
            lane.Center - Vector3.UnitX * ahead * (lane.Size.X - passed) / 2, lane.Size with { X = passed }));
        return RunsFor(rushTime, time);
    }

    public override string ToString() => "技能范围伤害";

    private void Strike(Bounds area)
    {
        var victims = Battle.Finder.GetUnitsOnWorldArea(
            area.Center, area.Extents, actionData.Target, RangeData.SelectUnitType.Enemies);
        victims.RemoveAll(IsStruck);
        struck.AddRange(victims);
        HitAll(victims, actionData.GetPower(powerData));
    }
}
