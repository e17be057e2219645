namespace Tideward.Map;

/// <summary>A marked spot on which something falls after a while, upon every squad and escort that is still there.</summary>
public sealed class NavBombArea : Component
{
    private const float GoneSeconds = 3;

    /// <summary>The share of a whole life.</summary>
    public float damage = 0.5f;

    /// <summary>Across.</summary>
    public float range = 4;

    /// <summary>Seconds of map time until it falls, at a speed of 1.</summary>
    public float releaseDelay = 3, speed = 1;

    [Part] private DotLineCircle rim = null!;

    /// <summary>It fills the rim as the moment comes.</summary>
    [Part] private SpriteDrawer mark = null!;

    [Part] private SpriteDrawer splash = null!;

    /// <summary>Seconds of map time since it was marked.</summary>
    public float timer { get; set; }

    private static NavController Map => NavController.instance!;

    public NavBombAreaData Save() => new() { timer = timer, position = [Node.Position.X, Node.Position.Z] };

    protected override void OnCreate()
    {
        Map.navBombAreas.Add(this);
        splash.Node.Active = false;
        rim.SetRange(range / 2, 0);
    }

    protected override void OnDestroy() => NavController.instance?.navBombAreas.Remove(this);

    protected override void OnStep()
    {
        if (!Map.IsLive || splash.Node.Active)
            return;
        timer += Map.NavDeltaTime;
        var share = Maths.Clamp01(timer * speed / releaseDelay);
        mark.Size = new Vector2(range * share);
        mark.Color = mark.Color.WithAlpha(0.2f + 0.3f * Maths.PingPong(timer * 3, 1));
        if (share == 1)
            Fall();
    }

    private void Fall()
    {
        Map.navBombAreas.Remove(this);
        rim.Node.Active = mark.Node.Active = false;
        splash.Node.Active = true;
        Tween.Over(1, share =>
        {
            splash.Node.LocalScale = new Vector3(range / 2.8f * (0.5f + share / 2));
            splash.Color = splash.Color.WithAlpha(1 - share);
        }).On(this);
        Hit(Map.navPlayers);
        Hit(Map.navAIs);
        Node.Destroy(afterSeconds: GoneSeconds);
    }

    private void Hit<T>(List<T> agents)
        where T : NavAgent
    {
        for (var i = agents.Count - 1; i >= 0; i--)
        {
            var agent = agents[i];
            if (agent.IsFoe || Vector3.Distance(agent.Node.Position, Node.Position) >= range / 2)
                continue;
            agent.Pin.Shake();
            agent.CurHP -= damage;
        }
    }
}
