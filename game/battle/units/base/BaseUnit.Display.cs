namespace Tideward.Battles.Units;

// How a unit comes into view, and the marks that go with it.
public abstract partial class BaseUnit
{
    private const string EntranceKey = "StartMovie";
    private const string RunnersWake = "PlayerAlphaGrab";
    private const float LeastAlpha = 0.2f, AlphaPerSecond = 3;

    /// <summary>Whether its legs carry it, and are of the kind that fades.</summary>
    public bool enabledAlphaGrab;

    private Node? alphaGrabGO;

    /// <summary>How much of the figure is visible.</summary>
    public float alphaGrab { get; private set; } = 1;

    public UnitStartMovie? startMovie { get; private set; }
    public UnitMarks marks { get; private set; } = null!;
    public HPBar? hpBar => marks.hpBar;
    public SkillArea? skillArea => marks.skillArea;

    /// <summary>Tells an effect that stays on the unit where that looks: -1 or 1.</summary>
    public Func<int> Facing => field ??= () => (int)Direction;

    public void SetStartMovie(UnitStartMovie? movie)
    {
        startMovie = movie;
        movie?.Init(this);
    }

    /// <summary>With an entrance it is invincible, and does not think, until that has ended.</summary>
    public virtual void Show()
    {
        time = 0;
        Node.Active = true;
        moveManager.IsNavMeshAgentEnable = false;
        moveManager.ClearWalkFlags();
        if (startMovie is null)
        {
            equipManager.Visible = true;
            StartMovieEnd();
            return;
        }

        hpBar?.Visible = false;
        marks.bottomSign?.FollowTarget = false;
        stateManager.AddStateFlag(UnitStates.Invincible, startMovie);
        aiManager.DisableAI(EntranceKey);
        startMovie.OnEnd = StartMovieEnd;
        startMovie.Play();
    }

    public virtual void Hide()
    {
        Raise(UnitEvent.HIDE);
        skillManager.StopCurrentSkills();
        Node.Active = false;
        equipManager.animationEffectManager.ClearAllEffects(false);
    }

    /// <summary>From then on it fades when it runs, and stirs up what lies on the ground.</summary>
    protected void LearnToFade()
    {
        alphaGrabGO ??= Game.Load<Template>(RunnersWake)?.Spawn(Node);
        alphaGrabGO?.Active = false;
    }

    protected virtual void CreateHPBar() => marks.CreateHPBar();

    private void FadeOnTheRun()
    {
        if (alphaGrabGO is null)
            return;
        var least = enabledAlphaGrab ? MathF.Max(LeastAlpha, equipManager.MoveFSM!.RunAlpha) : 1;
        alphaGrab = Maths.MoveTowards(alphaGrab, least, AlphaPerSecond * Clock.Delta);
        alphaGrabGO.Active = alphaGrab < 1;
    }

    private void StartMovieEnd()
    {
        marks.bottomSign?.FollowTarget = true;
        marks.bottomSign?.Visible = true;
        hpBar?.Visible = true;
        if (startMovie is not null)
        {
            startMovie.OnEnd = null;
            stateManager.RemoveStateFlag(UnitStates.Invincible, startMovie);
        }

        aiManager.RemoveDisable(EntranceKey);
        moveManager.IsNavMeshAgentEnable = true;
        Raise(UnitEvent.SHOW);
    }
}
