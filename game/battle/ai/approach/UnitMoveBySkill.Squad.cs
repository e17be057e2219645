namespace Tideward.Battles.AI;

public sealed partial class UnitMoveBySkill
{
    private const float RunAheadMargin = 2;
    private const float GatheredSpread = 0.9f;
    private const float GatheredDepth = 18;
    private const float LeadOfLeader = 2;
    private const float InPlace = 2;
    private const float NearlyInPlace = 4;
    private const float ElbowRoom = 6.5f, RoomAroundSteered = 8;

    /// <summary>The camera looks from so low that the nearer of two lanes hides the other.</summary>
    private const float HidingDepth = 14;
    private const int MostStepsAside = 2;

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

        if (Battle.IsOutBattle && !squad.isGather)
            March(MakeRoom(squad.GetSceneFomationPosition(pilot), squad));
        else if (role == leader)
            March(unit.position with { X = Battle.GetSceneLimit().Y - RunAheadMargin });
        else
            Follow(leader, squad.GetGroupOffest(pilot) * GatheredSpread, range);
        return true;
    }

    /// <summary>
    /// Where the player's own pilot stands in her place of the line, she falls in behind. Not while the stage waits for the whole squad
    /// to pass somewhere: whoever steps back would hold it up.
    /// </summary>
    private Vector3 MakeRoom(Vector3 place, PlayerManager squad)
    {
        if (Battle.instance.levelController.NextLine is not null || !HidesSteered(place))
            return place;
        for (var steps = 1; steps <= MostStepsAside; steps++)
        {
            var behind = place with { X = place.X - steps * ElbowRoom };
            if (!IsTaken(behind, squad))
                return behind;
        }

        return place;
    }

    private void March(Vector3 place)
    {
        unit.MoveTo(place, minDistance: 1);
        var goesBack = place.X < unit.position.X - 1;
        unit.SetFaceDirection(goesBack ? FaceDirectionType.Left : FaceDirectionType.Right);
    }

    private void Follow(BaseUnit leader, Vector3 offset, RangeData? range)
    {
        offset.X *= (int)leader.Direction;
        var place = leader.Position + LeadOfLeader * leader.moveManager.moveVector + offset;
        var target = range is null ? null : ChooseTargetNear(leader, range);
        if (target is not null)
        {
            place.X = KeepDepth(leader, target, range!);
            place = StandClear(range!.GetNearestAttackPoint(target, place, Approach.ReachMargin), target, range);
        }

        if (Battle.instance.levelController.LineLeftBehind is { } line)
            place.X = MathF.Max(place.X, line + PlayerManager.PastTheTrigger);
        place = Battle.LimitPositionInScene(place);
        if (IsThreatened(place))
            place = unit.position;

        var distance = Battle.GetGroundDistance(unit.position, place);
        var isInReach = unit.CheckRange(target, range, ignoreDirection: true);
        if (isInReach)
            unit.FaceTarget();
        else if (distance < NearlyInPlace)
            unit.SetFaceDirection(leader.Direction);
        else
            unit.SetFaceDirection(place);

        // Even one step beside the lane, the pilot would hit nobody.
        var slack = isInReach ? NearlyInPlace : target is null ? InPlace : SamePlace;
        if (distance < slack)
            role.moveManager.AddWalkFlag(this);
        else
            unit.MoveTo(place);
    }

    /// <summary>Near their leader, snipers still stand behind her, and melee pilots before her.</summary>
    private float KeepDepth(BaseUnit leader, BaseUnit target, RangeData range)
    {
        var body = target.GetBounds();
        var side = leader.Position.X < body.Center.X ? -1 : 1;
        var own = body.Center.X + side * (body.Extents.X + range.rangeX - InsideReachX);
        return Math.Clamp(own, leader.Position.X - GatheredDepth, leader.Position.X + GatheredDepth);
    }

    private BaseUnit? ChooseTargetNear(BaseUnit leader, RangeData range)
    {
        var farthest = range.rangeX + role.groupMoveOffset;
        if (unit.target is not { } kept || Battle.GetGroundDistance(kept.Position, leader.Position) > farthest)
        {
            var near = Battle.Finder.GetOpponentUnitsInRange(
                leader.Position, role.camp, farthest, UnitFinderOptions.ExcludeInvincible);
            unit.target = near.Leaving(near.NearestTo(unit.position));
        }

        return unit.target;
    }

    /// <summary>
    /// The nearest place along the field where a pilot hides no comrade and still reaches her target; where there is none, one where she
    /// at least doesn't hide the steered pilot. It is never so far off that she would have to come closer again before she fires.
    /// </summary>
    private Vector3 StandClear(Vector3 spot, BaseUnit target, RangeData range)
    {
        if (role.playerManager is not { } squad || Way.avoiding != 0 || !IsTaken(spot, squad))
            return spot;
        var facing = target.Position.X < spot.X ? -1 : 1;
        var best = spot;
        for (var steps = 1; steps <= MostStepsAside; steps++)
        {
            foreach (var way in (ReadOnlySpan<int>)[-facing, facing])
            {
                var place = spot with { X = spot.X + way * steps * ElbowRoom };
                var isInPicture = !KeepsInPicture || GapTo(target, place) <= WellInPicture;
                if (!isInPicture || !Battle.IsInSceneLimit(place.X) || !range.CheckRange(target, place, facing, true))
                    continue;
                if (!IsTaken(place, squad))
                    return place;
                if (HidesSteered(best) && !HidesSteered(place))
                    best = place;
            }
        }

        return best;
    }

    private bool IsTaken(Vector3 place, PlayerManager squad)
    {
        foreach (var comrade in squad.PlayerList)
        {
            var goal = comrade.moveManager.IsMoving ? comrade.moveManager.destination : null;
            var gap = Vector3.Abs((goal ?? comrade.Position) - place);
            if (comrade != role && !comrade.isDead && gap.X < ElbowRoom - SamePlace && gap.Z < HidingDepth)
                return true;
        }

        return HidesSteered(place);
    }

    /// <summary>Anybody between the camera and the pilot whom the player steers hides her, whatever the lane.</summary>
    private bool HidesSteered(Vector3 place) =>
        role.playerManager?.currentPlayer is { IsAutobot: false } steered && steered != role && !steered.isDead
        && place.Z < steered.Position.Z + ElbowRoom && MathF.Abs(place.X - steered.Position.X) < RoomAroundSteered;
}
