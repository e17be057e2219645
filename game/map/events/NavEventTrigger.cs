namespace Tideward.Map;

/// <summary>
/// Events of a map and what triggers them. They happen all at once, or each at its own moment after the trigger, once or
/// repeatedly.
/// </summary>
public sealed class NavEventTrigger : Component
{
    private const float Reach = 1;

    /// <summary>The name by which other events refer to it.</summary>
    public string eventName = "";

    public NavEventTriggerCondition navEventTriggerCondition;

    /// <summary>The piece or the post that the condition is about. For a collision it is the place.</summary>
    public string referenceName = "";

    /// <summary>The agents that trigger a collision. Where squads are among them, only they do.</summary>
    public NavAgentType[] navAgentTypes = [NavAgentType.Player];

    /// <summary>Seconds of walking until a timed one begins.</summary>
    public float delayTime;

    public bool loop;
    public float loopTime = 10;

    /// <summary>How often it is repeated; 0 for ever.</summary>
    public int loopNumbers;

    /// <summary>When set, it neither begins nor ends, and its time stands still.</summary>
    public bool mute;

    public NavIEvent[] navEvents = [];

    private readonly List<NavIEvent> inOperation = [];
    private Action? endAction;
    private float workingTime;

    public bool On { get; private set; }

    /// <summary>The place that triggers it, or else its own position.</summary>
    public Vector3 Place => navEventTriggerCondition == NavEventTriggerCondition.Collision
        && Map.TryGetWayPoint(referenceName, out var place) ? place : Node.Position;

    /// <summary>Seconds of walking until its next event; below 0 when none is to come, or the moment is unknown.</summary>
    public float SecondsToNext
    {
        get
        {
            var isTimed = navEventTriggerCondition is NavEventTriggerCondition.Time or NavEventTriggerCondition.InitialStart;
            if (mute || (!On && !isTimed))
                return -1;
            var now = On ? workingTime : MathF.Min(0, Map.navTime - delayTime);
            var next = float.PositiveInfinity;
            foreach (var each in navEvents)
            {
                var moment = each.laterency
                    + (loop ? MathF.Max(0, MathF.Ceiling((now - each.laterency) / loopTime)) * loopTime : 0);
                if (moment >= now)
                    next = MathF.Min(next, moment - now);
            }

            return float.IsFinite(next) ? next : -1;
        }
    }

    private static NavController Map => NavController.instance!;

    /// <summary>These triggers cannot wait for a timeline.</summary>
    private bool ImmediatelyExcute => navEventTriggerCondition is NavEventTriggerCondition.EncounterMonster
        or NavEventTriggerCondition.SingleBattleWin or NavEventTriggerCondition.SingleBattleLoss
        or NavEventTriggerCondition.BeforeEnd;

    /// <summary>Carries out the operation, and then runs the action once all events that begin at once have ended.</summary>
    public void Operation(NavEventOpertion operation, Action? ended = null)
    {
        endAction = ended;
        switch (operation)
        {
            case NavEventOpertion.On:
                Switch(true);
                return;
            case NavEventOpertion.Off:
                Switch(false);
                return;
            case NavEventOpertion.Restart:
                endAction = null;
                Switch(false);
                endAction = ended;
                Switch(true);
                return;
            case NavEventOpertion.Disable or NavEventOpertion.Enable:
                mute = operation == NavEventOpertion.Disable;
                break;
        }

        ReportEnd();
    }

    /// <summary>Every event calls this once, when it is over.</summary>
    public void NavEventEnd(NavIEvent ended)
    {
        if (inOperation.Remove(ended) && inOperation.Count == 0)
            ReportEnd();
    }

    public NavEventData Save() => new() { on = On, workingTime = workingTime, mute = mute };

    public void Load(NavEventData record) => (On, workingTime, mute) = (record.on, record.workingTime, record.mute);

    /// <summary>The enemies still to come for which the map has to wait.</summary>
    public IEnumerable<NavOutcomeType> StillToCome() => !mute && (!loop || loopNumbers > 0)
        ? navEvents.OfType<NavEventIAI>()
            .Where(spawn => spawn.navAIInitialData.navOutcomeType != NavOutcomeType.Invalid
                && (!On || (!ImmediatelyExcute && workingTime <= spawn.laterency + (loop ? loopTime * loopNumbers : 0))))
            .Select(spawn => spawn.navAIInitialData.navOutcomeType)
        : [];

    protected override void OnStep()
    {
        if (mute || !Map.IsLive)
            return;
        if (!On && BeginsNow())
            Switch(true);
        if (!On || ImmediatelyExcute)
            return;

        var (from, to) = (workingTime, workingTime + Map.NavDeltaTime);
        workingTime = to;
        foreach (var each in navEvents)
        {
            if (IsDue(each.laterency, from, to))
                each.Excute(this);
        }
    }

    private bool BeginsNow() => navEventTriggerCondition switch
    {
        NavEventTriggerCondition.InitialStart => true,
        NavEventTriggerCondition.Time => Map.navTime > delayTime,
        NavEventTriggerCondition.Collision => IsTouched(),
        _ => false,
    };

    private bool IsTouched()
    {
        if (!Map.TryGetWayPoint(referenceName, out var place))
            return false;
        return navAgentTypes.Contains(NavAgentType.Player)
            ? IsOneThere(Map.navPlayers, place)
            : IsOneThere(Map.navAIs, place);
    }

    private bool IsOneThere<T>(List<T> agents, Vector3 place)
        where T : NavAgent
    {
        foreach (var agent in agents)
        {
            if (navAgentTypes.Contains(agent.AgentType) && Vector3.Distance(agent.Node.Position, place) < Reach)
                return true;
        }

        return false;
    }

    /// <summary>
    /// A repeated event is due once in every pass, even in the frame in which one pass ends and the next begins.
    /// </summary>
    private bool IsDue(float moment, float from, float to)
    {
        if (!loop)
            return moment >= from && moment < to;
        var pass = MathF.Max(0, MathF.Ceiling((from - moment) / loopTime));
        return (loopNumbers <= 0 || pass <= loopNumbers) && moment + pass * loopTime < to;
    }

    private void Switch(bool on)
    {
        if (mute || On == on)
        {
            ReportEnd();
            return;
        }

        (On, workingTime) = (on, 0);
        if (!on || !ImmediatelyExcute || navEvents.Length == 0)
        {
            ReportEnd();
            return;
        }

        inOperation.AddRange(navEvents);
        foreach (var each in navEvents)
            each.Excute(this);
    }

    private void ReportEnd()
    {
        var ended = endAction;
        endAction = null;
        ended?.Invoke();
    }
}
