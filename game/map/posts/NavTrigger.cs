namespace Tideward.Map;

/// <summary>A place on a map that notices the agents on it, and can be held by the player.</summary>
public abstract class NavTrigger : Component
{
    private const float DefaultReach = 0.85f;

    private readonly List<NavAgent> inside = [];
    private bool occupied, initiateOver;

    /// <summary>Its place on the plan, by which events, trees and pieces find it.</summary>
    public string triggerName = "";

    /// <summary>How near an agent has to be.</summary>
    public float reach = DefaultReach;

    /// <summary>What is said of this post in place of the usual, when it is part of the map's trick; a text's id.</summary>
    public int words;

    /// <summary>Events that are waiting for it to be taken or lost go by this name.</summary>
    [Part] public PostSign Sign { get; private set; } = null!;

    /// <summary>The row of <see cref="TextOfMapData"/> that explains it.</summary>
    public abstract int TextId { get; }

    /// <summary>What it is good for.</summary>
    public string Effect =>
        words > 0 ? DataTools.GetLanguageString(words) : DatasManager.Get<TextOfMapData>(TextId)?.ExplainText2 ?? "";

    /// <summary>How it stands, if that differs from what is usual for its kind.</summary>
    public virtual string? State => null;

    /// <summary>The figures that go with it, each on a line of its own.</summary>
    public virtual string Description => "";

    /// <summary>The agents that are on it now, in the order in which they came.</summary>
    public IReadOnlyList<NavAgent> Inside => inside;

    /// <summary>Whether the player's side holds it. A change is announced once the map has begun.</summary>
    public bool Occupied
    {
        get => occupied;
        set
        {
            if (occupied == value)
                return;
            occupied = value;
            Sign?.Show(value);
            if (initiateOver)
                OccupyEvent(value);
        }
    }

    protected static NavController Map => NavController.instance!;

    /// <summary>Whether the map is won by it.</summary>
    protected virtual bool Decides => false;

    protected virtual VoiceInner Voice => VoiceInner._occupy;

    public virtual void Init()
    {
        if (Map.TryGetWayPoint(triggerName, out var place))
            Node.Position = place;
        Sign.IsTarget = Decides;
        Sign.Show(occupied);
    }

    public virtual NavTriggerData Save() => new() { occupied = occupied };

    public virtual void Load(NavTriggerData record) => occupied = record.occupied;

    /// <summary>Its work in each frame in which the map runs.</summary>
    protected abstract void Excute();

    protected abstract bool Notices(NavAgent agent);

    protected virtual void Enter(NavAgent agent) { }

    protected virtual void Exit(NavAgent agent) { }

    protected virtual void OccupyEvent(bool taken)
    {
        Map.EventTriggerOn(triggerName, taken ? NavEventTriggerCondition.StrongHoldOn : NavEventTriggerCondition.StrongHoldOff);
        foreach (var agent in inside)
        {
            if (agent is not NavPlayer squad)
                continue;
            squad.Play(Voice);
            return;
        }
    }

    protected int CountInside(bool foes)
    {
        var count = 0;
        foreach (var agent in inside)
            count += agent.IsFoe == foes ? 1 : 0;
        return count;
    }

    protected override void OnStep()
    {
        if (!Map.IsLive)
            return;
        if (!initiateOver)
        {
            initiateOver = true;
            Detect();
        }

        Excute();
    }

    protected override void OnFixedStep()
    {
        if (initiateOver && Map.IsLive)
            Detect();
    }

    private void Detect()
    {
        for (var i = inside.Count - 1; i >= 0; i--)
        {
            var agent = inside[i];
            if (IsOn(agent))
                continue;
            inside.RemoveAt(i);
            Exit(agent);
        }

        Gather(Map.navAIs);
        Gather(Map.navPlayers);
    }

    private bool IsOn(NavAgent agent) => agent is { DisableProtect: false, Node.ActiveInTree: true }
        && Vector3.DistanceSquared(agent.Node.Position, Node.Position) < reach * reach;

    private void Gather<T>(List<T> agents)
        where T : NavAgent
    {
        // An agent that enters may end the map, or be carried away.
        for (var i = 0; i < agents.Count; i++)
        {
            var agent = agents[i];
            if (!Notices(agent) || !IsOn(agent) || inside.Contains(agent))
                continue;
            inside.Add(agent);
            Enter(agent);
        }
    }
}
