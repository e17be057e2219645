using static Tideward.Data.DataTools;

namespace Tideward.Map;

/// <summary>While it is held, it affects the agents within its range.</summary>
public abstract class NavTrigger_StrongHoldBase_Range : NavTrigger_StrongHoldBase
{
    private readonly List<NavAgent> reached = [], before = [];

    public float range = 5;

    protected abstract bool IsAtWork { get; }

    protected abstract void OnEnterRange(NavAgent agent);
    protected abstract void OnExitRange(NavAgent agent);

    public override void Init()
    {
        base.Init();
        Sign.ShowRange(IsAtWork ? range : 0);
    }

    /// <summary>Whether it affects the agent at present.</summary>
    protected abstract bool WorksOn(NavAgent agent);

    protected override void OccupyEvent(bool taken)
    {
        base.OccupyEvent(taken);
        Sign.ShowRange(IsAtWork ? range : 0);
    }

    protected override void Excute()
    {
        base.Excute();
        before.AddRange(reached);
        reached.Clear();
        foreach (var squad in Map.navPlayers)
            Reach(squad);
        foreach (var piece in Map.navAIs)
            Reach(piece);
        foreach (var agent in before)
        {
            if (!reached.Contains(agent) && !IsReachedByAnother(agent))
                OnExitRange(agent);
        }

        foreach (var agent in reached)
        {
            if (!before.Contains(agent))
                OnEnterRange(agent);
        }

        before.Clear();
    }

    private void Reach(NavAgent agent)
    {
        if (Reaches(agent))
            reached.Add(agent);
    }

    private bool Reaches(NavAgent agent) => IsAtWork && WorksOn(agent)
        && Vector3.DistanceSquared(agent.Node.Position, Node.Position) < range * range;

    /// <summary>Where two circles of the same kind overlap, an agent may still be in the other one.</summary>
    private bool IsReachedByAnother(NavAgent agent)
    {
        foreach (var post in Map.navTriggers)
        {
            if (post != this && post.GetType() == GetType() && ((NavTrigger_StrongHoldBase_Range)post).Reaches(agent))
                return true;
        }

        return false;
    }
}

/// <summary>Shows the enemies around it, even those that hide.</summary>
public sealed class NavTrigger_GuardTower : NavTrigger_StrongHoldBase_Range
{
    private const int RangeText = 10011903;

    public override int TextId => 2040;
    public override string Description => base.Description + GetLanguageString(RangeText) + $"{range:0.#}";
    protected override bool IsAtWork => Occupied;

    protected override bool WorksOn(NavAgent agent) => agent.IsFoe;

    protected override void OnEnterRange(NavAgent agent) => agent.BeDetected = true;

    protected override void OnExitRange(NavAgent agent) => agent.BeDetected = false;
}

/// <summary>Weakens the agents of the other side.</summary>
public sealed class NavTrigger_PowerPlant : NavTrigger_StrongHoldBase_Range
{
    private const int RangeText = 10011908, ColdText = 10019800;

    /// <summary>
    /// An enemy post weakens squads until it is taken; one of the player's weakens enemies once it is held; a neutral one does
    /// both.
    /// </summary>
    public Ascription ascription = Ascription.Enemy;

    public int enterBuffIndex = 101, exitBuffIndex = 102;

    public override int TextId => 2060;
    public override string Description => base.Description + GetLanguageString(RangeText) + $"{range:0.#}";

    /// <summary>One that was meant for the player's side is lit when she takes it, and not put out.</summary>
    public override string? State => ascription != Ascription.Player ? null
        : Occupied ? DatasManager.Get<TextOfMapData>(TextId)?.ExplainText4
        : GetLanguageString(ColdText);

    protected override bool IsAtWork => Occupied ? ascription != Ascription.Enemy : ascription != Ascription.Player;

    protected override bool WorksOn(NavAgent agent) => agent.IsFoe == Occupied;

    /// <summary>Whoever was here as the map was left still carries it, and would be wounded anew.</summary>
    protected override void OnEnterRange(NavAgent agent)
    {
        if (!agent.BuffContainer.Has(enterBuffIndex))
            agent.BuffContainer.AddNavBuff(enterBuffIndex);
    }

    protected override void OnExitRange(NavAgent agent) => agent.BuffContainer.AddNavBuff(exitBuffIndex);
}

/// <summary>Speeds up the side that holds it. Until it has been taken, it helps neither side.</summary>
public sealed class NavTrigger_Transportation : NavTrigger_StrongHoldBase_Range
{
    private const int buffIndex = 111;

    private bool hasServed;

    public override int TextId => 2080;
    protected override VoiceInner Voice => VoiceInner._supply;
    protected override bool IsAtWork => Occupied || hasServed;

    public override NavTriggerData Save() => base.Save() with { intRegister = hasServed ? 1 : 0 };

    public override void Load(NavTriggerData record)
    {
        base.Load(record);
        hasServed = record.intRegister != 0;
    }

    protected override bool WorksOn(NavAgent agent) => agent.IsFoe != Occupied;

    protected override void OccupyEvent(bool taken)
    {
        hasServed = true;
        base.OccupyEvent(taken);
    }

    protected override void OnEnterRange(NavAgent agent) => agent.BuffContainer.AddNavBuff(buffIndex);

    protected override void OnExitRange(NavAgent agent) => agent.BuffContainer.RemoveBuff(buffIndex);
}
