namespace Tideward.Map;

/// <summary>
/// Help that is called to a spot on the map. It comes after a while, and then affects the agents in its circle.
/// </summary>
public abstract class NavSkill : Component
{
    private const float PulseSeconds = 0.5f, FadeSeconds = 0.8f;

    /// <summary>Cells from its middle to its rim.</summary>
    public float range = 2;

    /// <summary>Seconds of walking until it comes; 0 for at once.</summary>
    public float delayTime;

    /// <summary>Seconds of walking that it stays. Most kinds are over as soon as they have come.</summary>
    public float buffTotalTime;

    /// <summary>Its strength. The meaning depends on the kind.</summary>
    public float value;

    /// <summary>The agents in its circle.</summary>
    protected readonly List<NavAgent> navAgents = [];

    [Part] private DotLineCircle circle = null!;
    [Part] private SpriteDrawer ground = null!, drop = null!;

    /// <summary>Its row of <see cref="MapSkillData"/>; 0 when an event has called it.</summary>
    public int Index { get; set; }

    /// <summary>Seconds of walking since it was called for; below 0 it has not been.</summary>
    public float releaseTimer { get; private set; } = -1;

    public bool released { get; private set; }

    /// <summary>Whether squads wait for it where it is to fall.</summary>
    protected virtual bool IsForSquads => false;

    protected static NavController Map => NavController.instance!;

    /// <summary>Calls it to where it is.</summary>
    public void DelayRelease()
    {
        Map.navSkills.Add(this);
        releaseTimer = 0;
        if (delayTime == 0)
            Release();
        else if (IsForSquads)
            Map.navPlayers.FindAll(IsInside).ForEach(squad => squad.Await(delayTime));
    }

    public NavSkillProtoBufData Save() =>
        new() { index = Index, timer = releaseTimer, position = [Node.Position.X, Node.Position.Z] };

    /// <summary>Whatever it did before the save is not repeated.</summary>
    public void Load(NavSkillProtoBufData record)
    {
        Map.navSkills.Add(this);
        releaseTimer = record.timer;
        if (record.position is [var x, var z])
            Node.Position = new Vector3(x, 0, z);
        released = delayTime == 0 || releaseTimer > delayTime;
        drop.Node.Active = released;
    }

    /// <summary>Works on those in the circle at this moment.</summary>
    protected abstract void Work();

    /// <summary>A frame of its stay.</summary>
    protected virtual void Stay() { }

    protected virtual void Leave() { }

    protected bool IsInside(NavAgent agent) =>
        Vector3.DistanceSquared(agent.Node.Position, Node.Position) < range * range;

    protected override void OnCreate()
    {
        drop.Node.Active = false;
        ground.Size = new Vector2(2 * range);
        circle.SetRange(range, 0);
    }

    protected override void OnDestroy() => NavController.instance?.navSkills.Remove(this);

    protected override void OnStep()
    {
        if (releaseTimer < 0 || !Map.IsLive || !Map.navSkills.Contains(this))
            return;
        releaseTimer += Map.NavDeltaTime;
        if (!released)
        {
            ground.Color = ground.Color.WithAlpha(0.2f + 0.3f * Maths.PingPong(releaseTimer, PulseSeconds) / PulseSeconds);
            if (releaseTimer > delayTime)
                Release();
        }
        else if (releaseTimer <= delayTime + buffTotalTime)
            Stay();
        else
            Over();
    }

    private void Release()
    {
        released = true;
        drop.Node.Active = true;
        navAgents.AddRange(Map.navPlayers.Where(IsInside));
        navAgents.AddRange(Map.navAIs.Where(IsInside));
        Work();
    }

    private void Over()
    {
        Map.navSkills.Remove(this);
        Leave();
        circle.SetRange(0, FadeSeconds);
        Tween.To(1, 0, FadeSeconds, alpha =>
        {
            ground.Color = ground.Color.WithAlpha(alpha * 0.3f);
            drop.Color = drop.Color.WithAlpha(alpha);
        }).On(this).OnComplete(() => Node.Destroy());
    }
}
