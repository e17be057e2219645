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

/// <summary>Carries a squad that waits on it to another place: one at a time, in the order in which they came.</summary>
public sealed class NavTrigger_Airport : NavTrigger
{
    private const string WaitingSign = "icon_rocket";
    private const float waitTime = 3;

    /// <summary>The squad whose turn it is, and for how long it has been.</summary>
    private (int Squad, float Seconds) turn = (-1, 0);

    public PositionIdentifier positionIdentifier = new();

    public override int TextId => 2090;

    public override NavTriggerData Save() => base.Save() with { intRegister = turn.Squad, floatRegister = turn.Seconds };

    public override void Load(NavTriggerData record)
    {
        base.Load(record);
        turn = (record.intRegister, record.floatRegister);
    }

    protected override bool Notices(NavAgent agent) => agent is NavPlayer;

    protected override void Enter(NavAgent agent)
    {
        agent.Pin.Mark(WaitingSign, true);
        Occupied = true;
    }

    /// <summary>Who is being carried keeps the sign until she has landed.</summary>
    protected override void Exit(NavAgent agent)
    {
        if (!agent.DisableProtect)
            agent.Pin.Mark(WaitingSign, false);
        Occupied = Inside.Count > 0;
    }

    protected override void Excute()
    {
        var squad = First();
        turn.Seconds += Map.NavDeltaTime;
        if (squad is null || turn.Seconds <= waitTime)
            return;

        // Once for each visit.
        turn.Seconds = float.NegativeInfinity;
        if (!positionIdentifier.TryGetPoint(Node, out var landing))
            return;
        squad.Stop();
        squad.SetTargetPosition(landing, landed: () => squad.Pin.Mark(WaitingSign, false));
        if (squad == Map.SelectedNavPlayer && !Map.navCameraController.Area.InVisual(landing))
            Map.navCameraController.ExchangeTotalArea();
    }

    private NavPlayer? First()
    {
        foreach (var agent in Inside)
        {
            if (agent.uniqueIndex == turn.Squad)
                return (NavPlayer)agent;
        }

        var next = Inside.Count > 0 ? (NavPlayer)Inside[0] : null;
        turn = (next?.uniqueIndex ?? -1, 0);
        return next;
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
        ? $"\n<color=enough>{NameOf(winNavAgentType)}{GetLanguageString(WinsText)}</color>"
        : loseNavAgentType != NavAgentType.None
            ? $"\n<color=signal>{NameOf(loseNavAgentType)}{GetLanguageString(LosesText)}</color>"
            : "";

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
