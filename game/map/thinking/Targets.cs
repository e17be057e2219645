namespace Tideward.Map;

/// <summary>Looks for the nearest target of its kind.</summary>
public abstract class NearestConditional : NavConditional
{
    /// <summary>How far it looks, in ranges of its sight; 0 for everywhere.</summary>
    public float rangeMutipler;

    protected float Distance(Vector3 place) => Vector3.DistanceSquared(place, NavAI.Node.Position);

    protected bool IsInReach(Vector3 place) =>
        rangeMutipler == 0 || Distance(place) < MathF.Pow(NavAI.LookRange * rangeMutipler, 2);
}

/// <summary>Takes the nearest squad or piece of a kind as its target.</summary>
public sealed class GetNavAgentConditional : NearestConditional
{
    public NavAgentType navAgentType;

    protected override bool Holds()
    {
        var candidates = navAgentType == NavAgentType.Player
            ? Map.navPlayers.AsEnumerable<NavAgent>()
            : Map.navAIs.Where(piece => piece != NavAI && piece.AgentType == navAgentType);
        var nearest = candidates.Where(other => IsInReach(other.Node.Position)).MinBy(other => Distance(other.Node.Position));
        if (nearest is not null)
            NavAI.Prey = nearest;
        return nearest is not null;
    }
}

/// <summary>Takes a piece as its target, by its name.</summary>
public sealed class GetNavAgentByNameConditional : NavConditional
{
    public Shared<string> name = "";

    protected override bool Holds()
    {
        if (Map.GetAI(name.Value) is not { } found)
            return false;
        NavAI.Prey = found;
        return true;
    }
}

/// <summary>Takes a post as its target: the named one, or else the nearest that the player holds.</summary>
public sealed class GetTriggerTargetConditional : NearestConditional
{
    public Shared<string> name = "";

    protected override bool Holds()
    {
        NavTrigger? found = null;
        foreach (var post in Map.navTriggers)
        {
            if (name.Value.Length > 0 ? post.triggerName != name.Value : post is not NavTrigger_StrongHold { Occupied: true })
                continue;
            var place = post.Node.Position;
            if (IsInReach(place) && (found is null || Distance(place) < Distance(found.Node.Position)))
                found = post;
        }

        if (found is null)
            return false;
        (NavAI.Prey, NavAI.Post) = (null, found.Node.Position);
        return true;
    }
}

/// <summary>Takes the place of an event as its target: the named event, or else the nearest.</summary>
public sealed class GetNavEventTriggerTargetConditional : NearestConditional
{
    public Shared<string> name = "";

    protected override bool Holds()
    {
        var found = Map.navEventTriggers.Where(trigger => name.Value.Length == 0 || trigger.eventName == name.Value)
            .Where(trigger => IsInReach(trigger.Place)).MinBy(trigger => Distance(trigger.Place));
        if (found is null)
            return false;
        (NavAI.Prey, NavAI.Post) = (null, found.Place);
        return true;
    }
}

/// <summary>The player holds the post of that name.</summary>
public sealed class CheckTriggerOccupiedConditional : NavConditional
{
    public Shared<string> name = "";

    protected override bool Holds() => Map.GetTrigger(name.Value) is { Occupied: true };
}

/// <summary>A place of the plan, or without one its target, is nearer than that.</summary>
public sealed class NavDistanceConditional : NavConditional
{
    public float distance = 1;
    public Shared<string> wayPoint = "";

    protected override bool Holds()
    {
        Vector3? goal = wayPoint.Value.Length == 0 ? NavAI.Prey?.Node.Position ?? NavAI.Post
            : Map.TryGetWayPoint(wayPoint.Value, out var place) ? place
            : null;
        return goal is { } there && Vector3.Distance(NavAI.Node.Position, there) < distance;
    }
}

/// <summary>Holds when another piece of its kind stands in front of it, nearer than the given distance.</summary>
public sealed class NavQueueConditional : NavConditional
{
    private const float Ahead = 60;

    public float distance = 2.2f;

    protected override bool Holds()
    {
        foreach (var piece in Map.navAIs)
        {
            var way = piece.Node.Position - NavAI.Node.Position;
            if (piece != NavAI && piece.index == NavAI.index && way.Length() < distance
                && Maths.Angle(NavAI.Eye.Forward, way) < Ahead)
                return true;
        }

        return false;
    }
}

/// <summary>An event has set the tree's variable to that number.</summary>
public sealed class NavReferenceConditional : NavConditional
{
    public Shared<int> reference = 0;
    public int value = 1;

    protected override bool Holds() => reference.Value == value;
}

/// <summary>Holds while it still has its old target, even if the map was left in between.</summary>
public sealed class SetTargetConditional : NavConditional
{
    protected override bool Holds() => NavAI.Prey is not null;
}

/// <summary>A point that is looked up at the moment is nearer than that.</summary>
public sealed class CommonDistanceConditional : NavConditional
{
    public PositionIdentifier positionIdentifier = new();
    public float distance = 1;

    protected override bool Holds() => positionIdentifier.TryGetPoint(Node, out var place)
        && Vector3.Distance(NavAI.Node.Position, place) < distance;
}

/// <summary>Holds while it stands on its target.</summary>
public sealed class TriggerConditional : NavConditional
{
    protected override bool Holds() => (NavAI.Prey?.Node.Position ?? NavAI.Post) is { } goal
        && Vector3.Distance(NavAI.Node.Position, goal) < NavAI.BattleTriggerRadius;
}
