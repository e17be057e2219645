/*
 * Works out where a unit should stand to hit its target, and whether a pilot is too far off to be
 * seen. ChooseSpot takes X from ChooseX or PassBehind first, because both can change the swerve in
 * Way that is then added to the depth from ChooseZ. Way keeps the avoiding side between calls, so
 * choosing a spot also changes state.
 */
namespace Tideward.Battles.AI;

public sealed partial class UnitMoveBySkill
{
    private const float RoomToTurn = 10;
    private const float PastTheTarget = 3;
    private const float InsideReachX = 2;
    private const float InsideReachZ = 0.5f;

    /// <summary>
    /// From farther off than the first, the player wouldn't see her pilot fight. Each throw would root her there, so she holds
    /// her fire until she is as near as the second.
    /// </summary>
    private const float FarthestInPicture = 36, WellInPicture = 34;

    /// <summary>For her main skill, a pilot walks up to the middle of the crowd.</summary>
    private const float SkillBorderX = 1, SkillBorderZ = -0.1f;

    private Vector3 ChooseSpot(BaseUnit target, RangeData range, Flanking flanking)
    {
        var at = unit.position;
        var body = target.GetBounds();
        var x = ChooseX(body, range, flanking);
        if (flanking == Flanking.OnTheWay && Way.avoiding == 0)
            x = PassBehind(target, body);
        var spot = Battle.LimitPositionInScene(new(x, at.Y, ChooseZ(body, range) + Way.avoidingZ));

        // Still far off along X, such a unit keeps its lane and closes in first; a negative
        // onlyXMoveDistance turns this off.
        var keepsLane = role.camp != Camp.Player && Way.avoiding == 0 && flanking == Flanking.No && onlyXMoveDistance.Value >= 0;
        if (keepsLane && MathF.Abs(spot.X - at.X) > onlyXMoveDistance.Value)
            return spot with { Z = at.Z + Way.avoidingZ };
        // With no X to cover and a depth within 1 of the target's, it stays put rather than
        // shuffle to its random depth.
        return Way.avoidingZ == 0 && spot.X == at.X && MathF.Abs(body.Center.Z - at.Z) < 1 ? at : spot;
    }

    private bool IsOutOfPicture()
    {
        // Two limits prevent flickering: a gap of 35 gives false, but true once comesCloser is
        // set.
        var farthest = Way.comesCloser ? WellInPicture : FarthestInPicture;
        return KeepsInPicture && unit.target is { } target && GapTo(target, unit.position) > farthest;
    }

    private static float GapTo(BaseUnit target, Vector3 place)
    {
        var body = target.GetBounds();
        return MathF.Abs(place.X - body.Center.X) - body.Extents.X;
    }

    private bool KeepsInPicture => equipType != EquipPartType.None && role.playerManager is not null;

    // A line catches more from its end.
    private bool AimsAtCrowd(RangeData range) =>
        role.aiManager.needToCastActiveSkill && range.attackType == RangeData.AttackType.InFront;

    // Gaps are measured from the edge of the target's body, outwards on the unit's side.
    private float ChooseX(Bounds body, RangeData range, Flanking flanking)
    {
        var keep = MathF.Max(MathF.Max(range.avoidDistanceMin, range.minRangeX), role.GetBounds().Extents.X);
        var far = MathF.Max(range.avoidDistanceMax, keep + 1);
        var mayAvoid = keep > 0 && enableAvoid.Value && Battle.Time >= Way.prevAvoildTime + MathF.Max(1, avoidCD.Value);
        if (flanking == Flanking.Behind)
        {
            keep = MathF.Max(1, keep);
            mayAvoid = true;
        }
        else if (flanking == Flanking.OnTheWay)
        {
            keep = 0;
            mayAvoid = false;
        }

        var side = unit.position.X < body.Center.X ? -1 : 1;
        var edge = body.Center.X + side * body.Extents.X;
        // Negative inside the body. With its centre at 10, extent 2 and the unit at 5, edge is 8
        // and gap 3.
        var gap = (unit.position.X - edge) * side;
        if (!mayAvoid || (gap >= keep && Way.avoiding == 0))
        {
            Way.StopAvoiding();
            var border = AimsAtCrowd(range) ? SkillBorderX : range.borderX;
            // With rangeX 20, keep 4 and a random value of 0.5, a border of 0.5 gives 16, and -0.5
            // gives 8.
            var wanted = (border >= 0 ? range.rangeX : keep) - Way.moveRandomValue * border * (range.rangeX - keep);
            var farthest = KeepsInPicture ? MathF.Min(range.rangeX, WellInPicture) : range.rangeX;
            wanted = MathF.Max(MathF.Min(wanted, farthest - InsideReachX), keep);
            // This branch only closes in: a unit already nearer than wanted keeps its X.
            return wanted < gap ? edge + side * wanted : unit.position.X;
        }

        if (Way.avoiding != -side && (flanking != Flanking.No || HasRoom(edge + side * keep, side, keep)))
        {
            Way.avoiding = side;
            Way.avoidingZ = 0;
            return edge + side * far;
        }

        // Crosses to the other side. Past the centre, side flips to match avoiding, so a later
        // call can back off to far there.
        Way.avoiding = -side;
        Swerve(body);
        return body.Center.X - side * PastTheTarget;
    }

    private bool HasRoom(float x, int side, float keep)
    {
        var limit = Battle.GetSceneLimit();
        var left = leftTurnEdge.Value;
        if (side < 0)
            return left <= 0 || x >= limit.X + left;
        // On a narrow field the right margin gives way, or the unit would circle its target endlessly.
        var right = MathF.Min(rightTurnEdge.Value, limit.Y - limit.X - left - 2 * keep - RoomToTurn);
        // On a field 40 wide with left 8 and keep 6, the right margin is at most 10.
        return right <= 0 || x <= limit.Y - right;
    }

    private float ChooseZ(Bounds body, RangeData range)
    {
        var reach = body.Extents.Z + range.rangeZ;
        var draw = 2 * Way.moveRandomValueZ - 1;
        var border = AimsAtCrowd(range) ? SkillBorderZ : range.borderZ;
        // From 0 up, border measures inwards from either edge of the reach; below 0 it spreads
        // around the centre, so -0.1 with reach 5 stays within 0.5.
        var offset = border >= 0 ? (draw > 0 ? reach : -reach) * (1 - MathF.Abs(draw) * border) : draw * border * reach;
        var most = MathF.Max(0, reach - InsideReachZ);
        return body.Center.Z + Math.Clamp(offset, -most, most);
    }

    private float PassBehind(BaseUnit target, Bounds body)
    {
        var touching = role.GetBounds().Extents.X + body.Extents.X;
        // A target at 10 facing right, with touching 3, gives 7.
        var behind = target.Position.X - touching * (int)target.Direction;
        if (!Battle.IsInSceneLimit(behind))
            return target.Position.X;
        if (MathF.Abs(unit.position.Z - body.Center.Z) < touching)
            Swerve(body);
        return behind;
    }

    // Towards the middle of the field, where there is room.
    private void Swerve(Bounds body)
    {
        var width = Battle.groundHeight / 2;
        // The chosen side holds while the target's centre is within width of the middle, so small
        // moves across 0 don't reverse the swerve.
        if (Way.avoidingZ == 0 || MathF.Abs(body.Center.Z) > width)
            Way.avoidingZ = body.Center.Z < 0 ? width : -width;
    }
}
