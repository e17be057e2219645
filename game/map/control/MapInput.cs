namespace Tideward.Map;

/// <summary>
/// Touches on the map. A drag from a squad draws a route, and a drag from one of its stops continues from there; time stands
/// still meanwhile. A drag from anywhere else moves the camera. A tap asks what something is, and on bare ground it sends the
/// chosen squad there.
/// </summary>
public sealed class MapInput : Component
{
    /// <summary>How far around a pin or a stop a touch still counts.</summary>
    private const float PinReach = 0.62f, StopReach = 0.45f, PostReach = 0.9f;

    /// <summary>A pin's face is this far north of the place that it marks.</summary>
    private const float FaceHeight = 0.75f;

    /// <summary>Pixels that a tap may wander.</summary>
    private const float TapSlack = 8;

    private Component? grabbed;
    private Vector2 pressedAt, before;
    private bool isPressed, hasMoved, hasPaused;

    [Part("Rope")] private LineDrawer draggingLineRenderer = null!;
    [Part(".")] private NavController map = null!;

    private NavCameraController View => map.navCameraController;

    /// <summary>Routes are drawn in play, and before it if the player wants to.</summary>
    private bool MayLead => map.workingPeriod == MapPeriod.Running
        || (map.workingPeriod == MapPeriod.Deployment && map.specialMode);

    protected override void OnStep()
    {
        draggingLineRenderer.Node.Active = isPressed && grabbed is NavPlayer && MayLead && hasMoved;
        if (map.muteOperation || map.IsResting || map.prefabChecker is null)
            return;
        if (Input.Wheel != 0 && !Pointer.IsOverUI)
            View.Wheel(Input.Wheel, Input.Pointer);
        map.AimedSkill?.Node.Position = View.GroundAt(Input.Pointer);
        if (Input.Touches is not [var touch, ..])
            return;
        if (map.AimedSkill is not null)
        {
            // Also at the end of a drag from its button.
            isPressed = false;
            if (touch.Phase != TouchPhase.Ended || Pointer.IsOverUI)
                return;
            if (IsOnPlan(touch.Position))
                map.CallSkill();
            else
                map.CancelSkill();
        }
        else if (touch.Phase == TouchPhase.Began)
            Press(touch.Position);
        else if (isPressed && touch.Phase is TouchPhase.Ended or TouchPhase.Cancelled)
            Release(touch.Position);
        else if (isPressed)
            Drag(touch.Position);
        before = touch.Position;
    }

    private bool IsOnPlan(Vector2 point) => new Rect(0, 0, Screen.Width, Screen.Height).Contains(point)
        && View.GroundAt(point) is var place && map.prefabChecker.Plan.Area.Contains(new(place.X, place.Z));

    private void Press(Vector2 point)
    {
        isPressed = !Pointer.PressedOnUI && Pointer.Enabled && map.workingPeriod is not (MapPeriod.Battle or MapPeriod.Ended);
        if (!isPressed)
            return;
        (pressedAt, hasMoved) = (point, false);
        var place = View.GroundAt(point);
        grabbed = map.workingPeriod == MapPeriod.View ? null : Find(place);
        map.GuideLine.AskedGroup = grabbed switch
        {
            NavTrigger_Switch post => post.groupIndex,
            NavObstacle barrier => barrier.GroupIndex,
            _ => 0,
        };
        if (grabbed is not NavPlayer squad || !MayLead)
            return;
        if (StopUnder(squad, place) is { } stop)
            squad.ClipNavTarget(stop + 1);
        map.SelectedNavPlayer = squad;
        hasPaused = map.IsLive;
        map.Pause();
    }

    private void Drag(Vector2 point)
    {
        hasMoved |= Vector2.Distance(point, pressedAt) > TapSlack;
        if (!hasMoved)
            return;
        if (grabbed is not NavPlayer squad || !MayLead)
        {
            View.MoveByDrag(before, point);
            return;
        }

        var start = StopUnder(squad, View.GroundAt(pressedAt)) is null ? squad.Node.Position : squad.RouteEnd;
        draggingLineRenderer.SetPoints(start, Aim(point).Now().Point);
    }

    private void Release(Vector2 point)
    {
        isPressed = draggingLineRenderer.Node.Active = false;
        map.GuideLine.AskedGroup = 0;
        View.EndMoveByDrag();
        if (grabbed is NavPlayer squad && MayLead)
            Lead(squad, point);
        else if (!hasMoved && !map.Touch(grabbed) && MayLead)
            Send(map.SelectedNavPlayer, View.GroundAt(point));
        grabbed = null;
    }

    private void Lead(NavPlayer squad, Vector2 point)
    {
        var isExtending = StopUnder(squad, View.GroundAt(pressedAt)) is not null;
        if (!isExtending)
            squad.Stop();
        if (hasMoved && Find(View.GroundAt(point)) != squad)
            squad.AddNavTarget(Aim(point));
        if (hasPaused)
            map.Resume();
        if (!hasMoved && map.workingPeriod == MapPeriod.Deployment)
            map.Touch(squad);
    }

    /// <summary>The sea is no destination: the order is ignored.</summary>
    private void Send(NavPlayer? squad, Vector3 place)
    {
        if (squad is null || !map.prefabChecker.Plan.IsGround(place))
            return;
        squad.Stop();
        squad.AddNavTarget(NavTarget.At(place));
    }

    /// <summary>A piece under the finger is followed.</summary>
    private NavTarget Aim(Vector2 point)
    {
        var place = View.GroundAt(point);
        return Find(place) is NavAI prey ? new(prey.Node.Position, prey) : NavTarget.At(place);
    }

    private Component? Find(Vector3 place)
    {
        if (map.navPlayers.Find(squad => IsOnPin(squad, place)) is { } squad)
            return squad;
        if (MayLead && LedBy(place) is { } led)
            return led;
        if (map.navAIs.Find(piece => !piece.OpticInvisible && IsOnPin(piece, place)) is { } piece)
            return piece;
        return map.navTriggers.Find(post => Vector3.Distance(post.Node.Position, place) < PostReach)
            ?? (Component?)map.navObstacles.Find(
                barrier => barrier.Covers(place) || Vector3.Distance(barrier.Node.Position, place) < PostReach);
    }

    /// <summary>The squad that has a stop there; the chosen one before others.</summary>
    private NavPlayer? LedBy(Vector3 place) => map.SelectedNavPlayer is { } chosen && StopUnder(chosen, place) is not null
        ? chosen
        : map.navPlayers.Find(squad => StopUnder(squad, place) is not null);

    private static bool IsOnPin(NavAgent agent, Vector3 place)
    {
        var offset = place - agent.Node.Position;
        offset.Z -= Math.Clamp(offset.Z, 0, FaceHeight);
        return offset.Length() < PinReach;
    }

    private static int? StopUnder(NavPlayer squad, Vector3 place)
    {
        for (var stop = 0; stop < squad.navTargets.Count; stop++)
        {
            if (Vector3.Distance(squad.navTargets[stop].Now().Point, place) < StopReach)
                return stop;
        }

        return null;
    }
}
