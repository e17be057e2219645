namespace Tideward.Battles.AI;

public sealed partial class UnitMoveBySkill
{
    private const float RunAheadMargin = 2;
    private const float GatheredSpread = 0.6f;

    /// <summary>How long a pilot who looks out regards marked ground before she steps off it. A player is quicker.</summary>
    private const float ReactionSeconds = 1.05f;

    private const float LeadOfLeader = 2;
    private const float InPlace = 2;
    private const float NearlyInPlace = 4;
    private const float ElbowRoom = 6.5f;
    private const int MostStepsAside = 2;

    private static List<SkillArea> Dangers => Battle.instance.levelController.enemySkillAreas;

    /// <summary>In a squad that keeps together the leader looks out for all, since the others go where she goes.</summary>
    private bool LooksOut =>
        role.playerManager is { } squad && (squad.mode == GroupActionMode.Avoid || (squad.isGather && squad.currentPlayer == role));

    /// <summary>Moves a pilot between fights, and a gathered one always. False when she is free to fight.</summary>
    private bool KeepWithSquad(RangeData? range)
    {
        if (role is not PlayerUnit { playerManager: { currentPlayer: { } leader } squad } pilot
            || !(Battle.IsOutBattle || unit.isGatherPlayer)
            || role.aiManager.needToCastActiveSkill
            || !Battle.instance.levelController.IsLevelRunningAndNoTimePaused)
        {
            return false;
        }

        if (!squad.isGather)
            March(squad.GetSceneFomationPosition(pilot));
        else if (role == leader)
            March(unit.position with { X = Battle.GetSceneLimit().Y - RunAheadMargin });
        else
            Follow(leader, squad.GetGroupOffest(pilot) * GatheredSpread, range);
        return true;
    }

    private void March(Vector3 place)
    {
        unit.MoveTo(place, minDistance: 1);
        var goesBack = place.X < unit.position.X - 1;
        unit.SetFaceDirection(goesBack ? FaceDirectionType.Left : FaceDirectionType.Right);
    }

    private void Follow(BaseUnit leader, Vector3 offset, RangeData? range)
    {
        var facing = leader.Direction;
        offset.X *= (int)facing;
        var place = leader.Position + LeadOfLeader * leader.moveManager.moveVector + offset;
        if (range != null && ChooseTargetFrom(place, leader, range) is { } target)
            place = range.GetNearestAttackPoint(target, place, Approach.ReachMargin);
        place = Battle.LimitPositionInScene(place);
        if (MathF.Abs(place.X - unit.position.X) < SamePlace)
            place.X = unit.position.X;

        var distance = Battle.GetGroundDistance(unit.position, place);
        if (distance < NearlyInPlace)
            unit.SetFaceDirection(facing);
        else
            unit.SetFaceDirection(place);
        if (distance < InPlace)
            role.moveManager.AddWalkFlag(this);
        else
            unit.MoveTo(place);
    }

    private BaseUnit? ChooseTargetFrom(Vector3 place, BaseUnit leader, RangeData range)
    {
        var extra = role.groupMoveOffset;
        if (unit.target is not { } kept || !range.CheckRange(kept, place, (int)leader.Direction, false, false, extra))
        {
            unit.target = Battle.Finder.GetClosestOpponentUnitsByRangeData(
                role, place, (int)leader.Direction, role.camp, range, UnitFinderOptions.ExcludeInvincible, true, extra);
        }
        return unit.target;
    }

    /// <summary>The nearest place along the field where a pilot hides no comrade and still reaches her target.</summary>
    private Vector3 StandClear(Vector3 spot, BaseUnit target, RangeData range)
    {
        if (role.playerManager is not { } squad || Way.avoiding != 0 || !IsTaken(spot, squad))
            return spot;
        var facing = target.Position.X < spot.X ? -1 : 1;
        for (var steps = 1; steps <= MostStepsAside; steps++)
        {
            foreach (var way in (ReadOnlySpan<int>)[-facing, facing])
            {
                var place = spot with { X = spot.X + way * steps * ElbowRoom };
                if (!IsTaken(place, squad) && Battle.IsInSceneLimit(place.X) && range.CheckRange(target, place, facing, true))
                    return place;
            }
        }
        return spot;
    }

    private bool IsTaken(Vector3 place, PlayerManager squad)
    {
        foreach (var comrade in squad.PlayerList)
        {
            var goal = comrade.moveManager.IsMoving ? comrade.moveManager.destination : null;
            var gap = Vector3.Abs((goal ?? comrade.Position) - place);
            if (comrade != role && !comrade.isDead && gap.X < ElbowRoom - SamePlace && gap.Z < ElbowRoom)
                return true;
        }
        return HidesSteered(place);
    }

    /// <summary>Whoever stands between the camera and the pilot whom the player steers hides her, in any lane.</summary>
    private bool HidesSteered(Vector3 place) =>
        role.playerManager?.currentPlayer is { IsAutobot: false } steered && steered != role && !steered.isDead
        && place.Z < steered.Position.Z && MathF.Abs(place.X - steered.Position.X) < ElbowRoom - SamePlace;

    private bool Dodge()
    {
        if (!LooksOut)
            return false;
        foreach (var area in Dangers)
        {
            var step = area.SecondsShown < ReactionSeconds ? Vector3.Zero : area.GetAvoidVector(role);
            if (step == Vector3.Zero)
                continue;
            unit.MoveTo(unit.position + step, minDistance: 1);
            unit.SetFaceDirection(unit.position + step, isForced: true);
            return Way.avoidAttacking = true;
        }
        return false;
    }

    private bool IsThreatened(Vector3 spot)
    {
        if (!LooksOut)
            return false;
        foreach (var area in Dangers)
        {
            if (area.SecondsShown >= ReactionSeconds && area.IsNeedAvoid(role, spot))
                return true;
        }
        return false;
    }
}
