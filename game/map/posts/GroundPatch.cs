namespace Tideward.Map;

/// <summary>Some cells of the ground that affect every agent on them.</summary>
public abstract class GroundPatch : Component
{
    private HashSet<(int, int)> cells = [];
    private MapPlan plan = null!;

    protected static NavController Map => NavController.instance!;

    /// <summary>Spreads the picture of its first child over all cells.</summary>
    public void Cover(MapPlan whole, List<(int Column, int Row)> patch)
    {
        (plan, cells) = (whole, [.. patch]);
        var picture = Node.Children[0];
        foreach (var cell in patch.Skip(1))
            picture.Copy(Node).Position = plan.Middle(cell);
        picture.Position = plan.Middle(patch[0]);
    }

    protected bool IsOn(NavAgent agent) => cells.Contains(plan.CellAt(agent.Node.Position));
}

/// <summary>Hides the agents in it, as long as only one side is there.</summary>
public sealed class NavTriggerBrushwood : GroundPatch
{
    private readonly List<NavAgent> inside = [], leavers = [];

    // Even before the start, or the player would see who is hiding.
    protected override void OnFixedStep()
    {
        if (!Map.IsLive && Map.workingPeriod != MapPeriod.Deployment)
            return;
        leavers.AddRange(inside);
        inside.Clear();
        Gather(Map.navPlayers);
        Gather(Map.navAIs);
        bool friends = false, foes = false;
        foreach (var agent in inside)
        {
            friends |= !agent.IsFoe;
            foes |= agent.IsFoe;
        }

        foreach (var agent in leavers)
        {
            if (!inside.Contains(agent))
                agent.InBrushwood = false;
        }

        foreach (var agent in inside)
            agent.InBrushwood = friends != foes;
        leavers.Clear();
    }

    private void Gather<T>(List<T> agents)
        where T : NavAgent
    {
        foreach (var agent in agents)
        {
            if (IsOn(agent))
                inside.Add(agent);
        }
    }
}

/// <summary>Catches the first squad or escort that walks into it, and only that one.</summary>
public sealed class NavTriggerOnce : GroundPatch
{
    private const float FadeSeconds = 1.5f;

    /// <summary>The row of <see cref="NavBuffData"/> that it gives.</summary>
    public int buff = 9;

    public bool worked { get; private set; }

    public void Load(bool hasWorked)
    {
        worked = hasWorked;
        Node.Active = !hasWorked;
    }

    protected override void OnFixedStep()
    {
        if (worked || !Map.IsLive || Victim() is not { } victim)
            return;
        worked = true;
        victim.BuffContainer.AddNavBuff(buff);
        var pictures = Node.GetAllBelow<SpriteDrawer>();
        Tween.To(1, 0, FadeSeconds, alpha => Array.ForEach(pictures, picture => picture.Color = Color.White.WithAlpha(alpha)))
            .On(this).OnComplete(() => Node.Active = false);
    }

    private NavAgent? Victim()
    {
        foreach (var squad in Map.navPlayers)
        {
            if (IsOn(squad))
                return squad;
        }

        foreach (var piece in Map.navAIs)
        {
            if (!piece.IsFoe && IsOn(piece))
                return piece;
        }

        return null;
    }
}
