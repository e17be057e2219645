using System.Diagnostics.CodeAnalysis;

namespace Tideward.Map;

public enum PointType
{
    Player = 0,
    WayPoint = 1,
    FixedPoint = 2,
    SpecifiedAI = 3,
    StrongHold = 4,
    Event = 5,
    NearestAI = 6,
    Screen = 7,
    ValidRange = 8,
}

/// <summary>Names a point of a map, which is looked up when it is needed.</summary>
public sealed class PositionIdentifier
{
    public PointType pointType = PointType.WayPoint;

    /// <summary>The squad's number from 1; 0 for the nearest.</summary>
    public int playerID;
    public string name = "";

    /// <summary>A place of the map, or how far from the middle of what the camera shows.</summary>
    public Vector2 point;
    public NavAgentType navAgentType = NavAgentType.Enemy;

    private static NavController Map => NavController.instance!;

    /// <param name="reference">The node that asks. Of several points, the one nearest to it is found.</param>
    public bool TryGetPoint(Node reference, out Vector3 found)
    {
        var place = Find(reference);
        if (place is null)
            Log.Error($"获取位置错误 {pointType} {name}");
        found = place ?? default;
        return place is not null;
    }

    private Vector3? Find(Node reference) => pointType switch
    {
        PointType.Player when playerID > 0 => Map.GetPlayer(playerID - 1)?.Position,
        PointType.Player => Nearest(Map.navPlayers, reference),
        PointType.WayPoint => Map.TryGetWayPoint(name, out var place) ? place : null,
        PointType.FixedPoint => new Vector3(point.X, 0, point.Y),
        PointType.SpecifiedAI => Map.GetAI(name)?.Position,
        PointType.StrongHold => Map.GetTrigger(name)?.Node.Position,
        PointType.Event => Map.navEventTriggers.Find(other => other.eventName == name)?.Place,
        PointType.NearestAI => Nearest(Map.navAIs.FindAll(piece => piece.AgentType == navAgentType), reference),
        PointType.Screen => Map.navCameraController.Target + new Vector3(point.X, 0, point.Y),
        PointType.ValidRange => InSight(Map.navCameraController.Area.VisualBounds),
        _ => null,
    };

    private Vector3 InSight(Rect seen) =>
        new(seen.Center.X + point.X * seen.Width / 2, 0, seen.Center.Y + point.Y * seen.Height / 2);

    private static Vector3? Nearest<T>(List<T> agents, Node reference)
        where T : NavAgent =>
        agents.MinBy(agent => Vector3.DistanceSquared(agent.Node.Position, reference.Position))?.Position;
}

public enum TargetType
{
    /// <summary>The first squad replaces one that is not there.</summary>
    PlayerByIndex = 0,
    PlayerByIndexOptional = 1,
    EnemyByName = 10,
    AIByType = 11,
}

/// <summary>Names an agent on a map, which is looked up when it is needed.</summary>
public sealed class TargetIdentifier
{
    public TargetType targetType = TargetType.EnemyByName;

    /// <summary>The squad's number from 1.</summary>
    public int playerID = 1;
    public string name = "";
    public NavAgentType navAgentType = NavAgentType.Enemy;

    public bool TryGetTarget([NotNullWhen(true)] out NavAgent? agent)
    {
        agent = GetTarget();
        if (agent is null)
            Log.Info($"获取位置错误 {targetType} {name}");
        return agent is not null;
    }

    public NavAgent? GetTarget()
    {
        var map = NavController.instance!;
        return targetType switch
        {
            TargetType.PlayerByIndex => map.GetPlayer(playerID - 1) ?? map.navPlayers.FirstOrDefault(),
            TargetType.PlayerByIndexOptional => map.GetPlayer(playerID - 1),
            TargetType.EnemyByName => map.GetAI(name),
            _ => map.navAIs.Find(piece => piece.AgentType == navAgentType),
        };
    }
}
