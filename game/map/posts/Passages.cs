using static Tideward.Data.DataTools;

namespace Tideward.Map;

/// <summary>Opens the barriers of its group for as long as an agent stands on one of the group's switches.</summary>
public sealed class NavTrigger_Switch : NavTrigger
{
    public int groupIndex = 1;

    private bool groupOn;

    public override int TextId => 2010;

    /// <summary>Whether any switch of its group is pressed, which all of them show.</summary>
    private bool GroupOn
    {
        set
        {
            groupOn = value;
            Sign.Show(value);
        }
    }

    public override void Init()
    {
        base.Init();
        Sign.offColor = GuideLine.ColorOf(groupIndex);
        RefreshObstacle();
    }

    protected override bool Notices(NavAgent agent) => true;

    protected override void Excute() => Occupied = Inside.Count > 0;

    protected override void OccupyEvent(bool taken)
    {
        base.OccupyEvent(taken);
        RefreshObstacle();
        if (!taken)
            Map.CheckDoors();
    }

    private void RefreshObstacle()
    {
        var group = Map.navTriggers.OfType<NavTrigger_Switch>().Where(other => other.groupIndex == groupIndex).ToArray();
        var isOn = Array.Exists(group, other => other.Occupied);
        if (isOn != groupOn)
            Array.ForEach(group, other => other.GroupOn = isOn);
        foreach (var barrier in Map.navObstacles)
        {
            if (barrier.GroupIndex == groupIndex)
                barrier.SwitchOn = isOn;
        }

        NavObstacle.Recheck();
    }
}

/// <summary>Carries a squad that waits on it to another place.</summary>
public sealed class NavTrigger_Airport : NavTrigger
{
    private const float waitTime = 3;

    private readonly Dictionary<NavAgent, float> timer = [];

    public PositionIdentifier positionIdentifier = new();

    public override int TextId => 2090;

    protected override bool Notices(NavAgent agent) => agent is NavPlayer;

    protected override void Enter(NavAgent agent)
    {
        timer[agent] = 0;
        Occupied = true;
    }

    protected override void Exit(NavAgent agent)
    {
        timer.Remove(agent);
        Occupied = timer.Count > 0;
    }

    protected override void Excute()
    {
        foreach (var agent in Inside)
        {
            var waited = timer.GetValueOrDefault(agent) + Map.NavDeltaTime;
            timer[agent] = waited;
            if (waited <= waitTime)
                continue;
            timer[agent] = float.NegativeInfinity;
            if (!positionIdentifier.TryGetPoint(Node, out var landing))
                continue;
            ((NavPlayer)agent).Stop();
            agent.SetTargetPosition(landing);
            if (agent == Map.SelectedNavPlayer && !Map.navCameraController.Area.InVisual(landing))
                Map.navCameraController.ExchangeTotalArea();
        }
    }
}

/// <summary>Ends the map when an agent of either side gets there.</summary>
public sealed class NavTrigger_Destination : NavTrigger
{
    private const int SquadText = 10011112, EscortText = 10010899, FoeText = 10011113, WinsText = 10013102, LosesText = 10013103;

    public NavAgentType winNavAgentType = NavAgentType.None, loseNavAgentType = NavAgentType.None;

    public override int TextId => 2050;

    protected override bool Decides => winNavAgentType is NavAgentType.Player or NavAgentType.Escort;

    public override string Description => winNavAgentType != NavAgentType.None
        ? NameOf(winNavAgentType) + GetLanguageString(WinsText)
        : loseNavAgentType != NavAgentType.None ? NameOf(loseNavAgentType) + GetLanguageString(LosesText) : "";

    protected override bool Notices(NavAgent agent) => Fits(agent, winNavAgentType) || Fits(agent, loseNavAgentType);

    protected override void Excute() { }

    protected override void Enter(NavAgent agent)
    {
        Occupied = true;
        if (Fits(agent, winNavAgentType))
            Map.Win(MapWinCondition.ReachDestination);
        else
            Map.Lose(MapFailCondition.DestinationReachedByEnemy);
    }

    /// <summary>If an enemy is asked for, any kind of enemy will do.</summary>
    private static bool Fits(NavAgent agent, NavAgentType type) =>
        type != NavAgentType.None && (agent.AgentType == type || (type >= NavAgentType.Enemy && agent.IsFoe));

    private static string NameOf(NavAgentType type) => GetLanguageString(type switch
    {
        NavAgentType.Player => SquadText,
        NavAgentType.Escort => EscortText,
        _ => FoeText,
    });
}
