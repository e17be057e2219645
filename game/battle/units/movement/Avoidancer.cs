namespace Tideward.Battles.Units;

/// <summary>
/// Moves a standing unit gently out of the circles of other standing units. Units that follow a path pass through.
/// </summary>
public sealed class Avoidancer(UnitMoveManager manager)
{
    private const float PushMuit = 10;
    private const int PilotPriority = 70;

    public float radius { get; private set; }

    /// <summary>Lower numbers push higher ones, and equal ones push each other.</summary>
    public int avoidancePriority { get; private set; }

    private Walker Nav => manager.UnitMove.Nav;

    private bool Stands =>
        radius > 0 && manager.avoidEnable && Nav is { IsStopped: true, IsRunning: true } && !manager.UnitThis.isDead
        && !manager.UnitThis.stateManager[UnitStates.DisableUnitHit];

    public void Reset(float newRadius)
    {
        radius = newRadius;
        avoidancePriority = manager.UnitThis is MonsterUnit monster ? 100 - 2 * monster.monsterData.BodySize : PilotPriority;
    }

    public void UpdatePosition()
    {
        var seconds = manager.UnitThis.BattleTime.GetDeltaTime(false);
        if (seconds == 0 || Battle.IsTimePaused || !Stands)
            return;
        var start = Nav.Node.Position;
        var place = start;
        foreach (var unit in Battle.instance.unitManager.allUnits)
        {
            var other = unit.moveManager.avoidancer;
            if (other == this || other.avoidancePriority > avoidancePriority || !other.Stands
                || AreFighting(manager.UnitThis, unit))
            {
                continue;
            }

            var away = (place - other.Nav.Node.Position) with { Y = 0 } * (radius / (radius + other.radius));
            if (away.Length() is > 0 and var gap && gap < radius)
                place += away / gap * MathF.Min(radius - gap, seconds * other.radius * (1 - gap / radius) * PushMuit / radius);
        }

        if (place != start)
            Nav.Warp(place);
    }

    // Whoever has walked up to her target would be pushed out of her own reach, and walk up again for ever.
    private static bool AreFighting(BaseUnit one, BaseUnit other) =>
        one.aiManager.target == other || other.aiManager.target == one;
}
