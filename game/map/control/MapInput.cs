namespace Tideward.Map;

/// <summary>
/// Touches on the map. A drag from a squad draws a route, and a drag from one of its stops continues from there; time stands
/// still meanwhile, and the old route stays until a new stop is set. A drag from anywhere else moves the camera. A tap asks what
/// something is, and on bare ground it sends the chosen squad there, unless a route was drawn for that.
/// </summary>
public sealed class MapInput : Component
{
    /// <summary>How far around a pin or a stop a touch still counts, for a pin that has not grown.</summary>
    private const float PinReach = 0.62f, StopReach = 0.45f, PostReach = 0.9f;

    /// <summary>As large as a stop and a face are drawn. Beside them a tap is on bare ground.</summary>
    private const float StopRadius = 0.27f, FaceRadius = 0.49f;

    private const int NoWayText = 10019951;

    private readonly List<Vector3> way = [];
    private readonly Grasp grasp = new();
    private Component? grabbed;

    /// <summary>The stop of the squad's route that the player has taken hold of, from which she continues it.</summary>
    private int? stop;
    private Vector2 pressedAt, before;
    private bool isPressed, hasMoved, isOnFace;

    [Part("Rope")] private LineDrawer draggingLineRenderer = null!;
    [Part(".")] private NavController map = null!;

    /// <summary>Drops the route that is being drawn; the squad keeps the one it had. False when there was none.</summary>
    public bool CallOff()
    {
        if (!IsDrawing)
            return false;
        LetGo();
        return true;
    }

    private bool IsDrawing => isPressed && grabbed is NavPlayer && MayLead && hasMoved;

    private NavCameraController View => map.navCameraController;

    /// <summary>Routes are drawn in play, and before it if the player wants to.</summary>
    private bool MayLead => map.workingPeriod == MapPeriod.Running
        || (map.workingPeriod == MapPeriod.Deployment && map.specialMode);

    protected override void OnStep()
    {
        draggingLineRenderer.Node.Active = IsDrawing;

        // Its end was not heard, since an event or a page took the touch.
        if (isPressed && Input.Touches.Length == 0)
            LetGo();
        if (map.muteOperation || map.IsResting || map.prefabChecker is null)
            return;
        if (Input.Wheel != 0 && !Pointer.IsOverUI)
            View.Wheel(Input.Wheel, Input.Pointer);

        // Who points at a face means whoever stands below it.
        if (map.AimedSkill is { } aimed)
            aimed.Node.Position = View.GroundAt(Input.Pointer) is var spot && PinAt(spot) is { } agent ? agent.Position : spot;
        if (Input.Touches is not [var touch, ..])
            return;
        if (map.AimedSkill is not null)
        {
            // Also at the end of a drag from its button.
            LetGo();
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
        (pressedAt, hasMoved, stop) = (point, false, null);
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
        stop = StopUnder(squad, place, StopReach);
        isOnFace = IsOnFace(squad, place) || IsOnFace(squad, place + squad.Pin.Headway);
        map.SelectedNavPlayer = squad;
        map.SystemPause(this);
    }

    private void Drag(Vector2 point)
    {
        if (!hasMoved)
        {
            if (Vector2.Distance(point, pressedAt) <= Pointer.Slack)
                return;
            hasMoved = true;
            grasp.Begin(pressedAt, before);
        }

        if (grabbed is not NavPlayer squad || !MayLead)
        {
            grasp.Follow(point);
            View.MoveByDrag(grasp.Before, grasp.Position);
            return;
        }

        draggingLineRenderer.SetPoints(StartOf(squad), Aim(point).Now().Point);
    }

    private void Release(Vector2 point)
    {
        var held = grabbed;
        if (held is NavPlayer squad && MayLead)
            Lead(squad, point);
        LetGo();
        if (hasMoved)
            return;
        if (held is NavPlayer && MayLead)
        {
            if (map.workingPeriod == MapPeriod.Deployment)
                map.Touch(held);
        }
        else if (!map.Touch(held) && MayLead && map.SelectedNavPlayer is { } chosen && View.GroundAt(point) is var place
            && map.prefabChecker.Plan.IsGround(place) && LeadsThere(chosen.Position, place))
            chosen.Send(place);
    }

    private void LetGo()
    {
        isPressed = draggingLineRenderer.Node.Active = false;
        grabbed = null;
        map.GuideLine.AskedGroup = 0;
        View.EndMoveByDrag();
        map.SystemResume(this);
    }

    /// <summary>
    /// A tap on a stop ends the route there, and one on a squad stops it. Before the start there is nothing to stop: the squad is
    /// chosen, and keeps its plan.
    /// </summary>
    private void Lead(NavPlayer squad, Vector2 point)
    {
        if (!hasMoved)
        {
            var place = View.GroundAt(point);
            if (StopUnder(squad, place, StopRadius) is { } last)
                squad.ClipNavTarget(last + 1);
            else if (stop is null && map.workingPeriod == MapPeriod.Running && isOnFace)
                squad.Stop();
            return;
        }

        // She has thought better of it, or let go over the sea.
        if (!IsDestination(squad, point) || !LeadsThere(StartOf(squad), Aim(point).Now().Point))
            return;
        if (stop is { } from)
            squad.ClipNavTarget(from + 1);
        else
            squad.Stop();
        squad.AddNavTarget(Aim(point));

        // Whoever gives an order has read what was open.
        map.Touch(null);
    }

    /// <summary>
    /// A piece, or the ground up to where a finger may slip from it. The squad itself is none, and neither is a stop that stays.
    /// </summary>
    private bool IsDestination(NavPlayer squad, Vector2 point)
    {
        var place = View.GroundAt(point);
        var pin = PinAt(place);
        if (pin is NavAI)
            return true;
        return pin != squad && !(StopUnder(squad, place, StopReach) <= stop)
            && (map.prefabChecker.Plan.IsGround(place) || Vector3.Distance(NavTarget.At(place).Point, place) < PostReach);
    }

    /// <summary>Where the part of the route begins that the player draws.</summary>
    private Vector3 StartOf(NavPlayer squad) => stop is { } from ? squad.navTargets[from].Now().Point : squad.Position;

    /// <summary>Closed barriers may open, but no squad walks through water. The player is told so.</summary>
    private bool LeadsThere(Vector3 from, Vector3 to)
    {
        if (Walkable.FindPath(from, to, way))
            return true;
        UGUITools.ShowFloatWords(DataTools.GetLanguageString(NoWayText));
        return false;
    }

    /// <summary>A piece under the finger is followed.</summary>
    private NavTarget Aim(Vector2 point)
    {
        var place = View.GroundAt(point);
        return PinAt(place) is NavAI prey ? new(prey.Node.Position, prey) : NavTarget.At(place);
    }

    private Component? Find(Vector3 place)
    {
        var pin = PinAt(place) ?? PinAt(place, asSeen: true);
        if (pin is NavPlayer)
            return pin;
        if (MayLead && LedBy(place) is { } led)
            return led;
        return pin ?? (Component?)map.navTriggers.Find(post => Vector3.Distance(post.Node.Position, place) < PostReach)
            ?? map.navObstacles.Find(
                barrier => barrier.Covers(place) || Vector3.Distance(barrier.Node.Position, place) < PostReach);
    }

    /// <summary>The squad that has a stop there; the chosen one before others.</summary>
    private NavPlayer? LedBy(Vector3 place) =>
        map.SelectedNavPlayer is { } chosen && StopUnder(chosen, place, StopReach) is not null
            ? chosen
            : map.navPlayers.Find(squad => StopUnder(squad, place, StopReach) is not null);

    /// <summary>
    /// Whose pin is there, also at the edge of the picture. Where several overlap, it is the one whose face is nearest.
    /// </summary>
    /// <param name="asSeen">
    /// Where they stood as the player made up her mind: at four times the speed they have walked on since. There only the face counts, as
    /// the ground around it is free to be walked on.
    /// </param>
    private NavAgent? PinAt(Vector3 place, bool asSeen = false)
    {
        var (found, nearest) = ((NavAgent?)null, float.PositiveInfinity);
        foreach (var agent in map.navPlayers.Concat<NavAgent>(map.navAIs))
        {
            var tip = asSeen ? agent.Pin.Tip - agent.Pin.Headway : agent.Pin.Tip;
            var (offset, height) = (place - tip, MapPin.FaceHeight * agent.Pin.Growth);
            var distance = Vector3.Distance(offset, agent.Pin.Face is null ? Vector3.Zero : Vector3.UnitZ * height);
            offset.Z -= Math.Clamp(offset.Z, 0, height);
            var isHit = asSeen ? distance < FaceRadius * agent.Pin.Growth : offset.Length() < PinReach * agent.Pin.Growth;
            if (isHit && distance < nearest
                && agent is not NavAI { OpticInvisible: true })
                (found, nearest) = (agent, distance);
        }

        return found;
    }

    private static bool IsOnFace(NavPlayer squad, Vector3 place) =>
        Vector3.Distance(MapPin.MiddleOf(squad.Node), place) < FaceRadius * squad.Pin.Growth;

    private static int? StopUnder(NavPlayer squad, Vector3 place, float reach)
    {
        for (var stop = 0; stop < squad.navTargets.Count; stop++)
        {
            if (Vector3.Distance(squad.navTargets[stop].Now().Point, place) < reach)
                return stop;
        }

        return null;
    }
}
