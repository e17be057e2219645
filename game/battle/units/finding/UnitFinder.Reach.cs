/*
 * Finds the units that an attack or a skill can reach, and picks one of them as its target. The
 * list queries narrow the units of some camps by the range's own check, with the range deciding
 * which side is searched. The queries for a single unit build on those lists, choose by distance
 * or by score, and give the list back to the pool before they return.
 */
namespace Tideward.Battles.Units;

public sealed partial class UnitFinder
{
    private const int LaneBoundPilot = 1;
    private const float SameLaneBonus = 10;
    /// <summary>
    /// Weighs walking against the gain: at this rate the lane bonus of 10 makes up for 100 units of
    /// distance, at the locked rate for 10000.
    /// </summary>
    private const float CostOfDistance = 0.1f;
    private const float CostOfDistanceWhenLocked = 0.001f;

    /// <param name="ex">Widens the reach.</param>
    public List<BaseUnit> GetUnitsByRangeData(
        Vector3 position, int direction, RangeData? range, ReadOnlySpan<Camp> camps,
        UnitFinderOptions options = default, bool checkRange = true, float ex = 0)
    {
        var found = GetUnitsByCamps(camps, options);
        // With no range or no check, everybody in the camps is returned, however far away.
        return range == null || !checkRange
            ? found
            : found.Keep((range, position, direction, ex), static (unit, reach) =>
                reach.range.CheckRange(unit, reach.position, reach.direction, false, false, reach.ex));
    }

    /// <summary>Those whom the range is for: opponents, unless it selects the unit's own camp.</summary>
    public List<BaseUnit> GetOpponentUnitsByRangeData(
        BaseUnit unit, Vector3 position, int direction, Camp camp, RangeData? range,
        UnitFinderOptions options = default, bool checkRange = true, float ex = 0)
    {
        // A missing range counts as one for enemies.
        var side = range?.selectUnitType ?? RangeData.SelectUnitType.Enemies;
        if (side == RangeData.SelectUnitType.Enemies)
            return GetUnitsByRangeData(position, direction, range, Camps.GetOpponentCamps(camp), options, checkRange, ex);
        // Searches the unit's own camp alone, not the camps allied with it. Allies then leaves out
        // the unit itself, while the remaining choice keeps it.
        var friends = GetUnitsByRangeData(position, direction, range, [camp], options, checkRange, ex);
        if (side == RangeData.SelectUnitType.Allies)
            friends.Remove(unit);
        return friends;
    }

    public List<BaseUnit> GetOpponentUnitsByRangeData(
        BaseUnit unit, RangeData? range, UnitFinderOptions options = default, bool checkRange = true, float ex = 0) =>
        GetOpponentUnitsByRangeData(unit, unit.Position, (int)unit.Direction, unit.camp, range, options, checkRange, ex);

    /// <summary>Of those in reach from a position, the nearest to where the unit stands now.</summary>
    public BaseUnit? GetClosestOpponentUnitsByRangeData(
        BaseUnit unit, Vector3 position, int direction, Camp camp, RangeData? range,
        UnitFinderOptions options = default, bool checkRange = true, float ex = 0)
    {
        var found = GetOpponentUnitsByRangeData(unit, position, direction, camp, range, options, checkRange, ex);
        // Reach was measured from the given position, but nearness is measured from the unit, so
        // the two may differ. The nearest is chosen before Leaving gives up the list.
        return found.Leaving(found.NearestTo(unit.Position));
    }

    public BaseUnit? GetClosestOpponentUnitsByRangeData(
        BaseUnit unit, RangeData? range, UnitFinderOptions options = default, bool checkRange = true, float ex = 0) =>
        GetClosestOpponentUnitsByRangeData(unit, unit.Position, (int)unit.Direction, unit.camp, range, options, checkRange, ex);

    /// <summary>The target at which an attack would catch the most that matters, for the shortest walk.</summary>
    public BaseUnit? GetBestOpponentUnitsByRangeData(
        BaseUnit unit, RangeData range, UnitFinderOptions options = default, bool checkRange = true, bool sameBattleLine = false)
    {
        var found = GetOpponentUnitsByRangeData(unit, range, options, checkRange);
        var likesLane = sameBattleLine && (!range.NeedSelectTarget() || unit is PlayerUnit { GirlID: LaneBoundPilot });
        var cost = range.attackType == RangeData.AttackType.LockedTarget ? CostOfDistanceWhenLocked : CostOfDistance;
        BaseUnit? best = null;
        var bestScore = float.MinValue;
        foreach (var aim in found)
        {
            var score = likesLane && Battle.IsSameBattleLine(unit.Position, aim.Position) ? SameLaneBonus : 0;
            // Only units already in reach add to the score, the aim included. If two worth 5 each
            // are caught at an aim 20 away, it scores 10 - 2 = 8 and beats a lone one 5 away with
            // 5 - 0.5 = 4.5.
            foreach (var other in found)
                score += WouldCatch(unit.Position, range, aim, other) ? other.GetScore((int)range.selectUnitType) : 0;
            score -= cost * Vector3.Distance(unit.Position, aim.Position);
            // On a tie the earlier unit in the list stays; an empty list leaves null.
            if (score > bestScore)
                (best, bestScore) = (aim, score);
        }

        return found.Leaving(best);
    }

    private static bool WouldCatch(Vector3 origin, RangeData range, BaseUnit aim, BaseUnit other)
    {
        var at = aim.Position;
        var facing = at.X < origin.X ? -1 : 1;
        // The distance from the aim to the near side of the other's bounds, below 0 where they
        // overlap it. A unit 6 away in X with a half width of 2 has a gap of 4, so a bombX of 4
        // still catches it.
        var gap = Vector3.Abs(other.Position - at) - other.GetBounds().Extents;
        // InFront is tested as if the attacker had walked up to rangeX short of the aim: from X 20
        // towards 50 with a rangeX of 8 it stands at 42, and from X 80 at 58. LineIgnoringX only
        // shifts it to the aim's Z. Types not listed catch the aim alone.
        return range.attackType switch
        {
            RangeData.AttackType.InFront => range.CheckRange(other, new(at.X - range.rangeX * facing, origin.Y, at.Z), facing),
            RangeData.AttackType.LineIgnoringX => range.CheckRange(other, origin with { Z = at.Z }, facing),
            RangeData.AttackType.ChosenArea => gap.X <= range.bombX && gap.Z <= range.bombZ,
            _ => other == aim,
        };
    }
}
