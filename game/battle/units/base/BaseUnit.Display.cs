namespace Tideward.Battles.Units;

// How a unit comes into view, and the marks that go with it.
public abstract partial class BaseUnit
{
    private const string EntranceKey = "StartMovie";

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

    public void Hide()
    {
        Raise(UnitEvent.HIDE);
        skillManager.StopCurrentSkills();
        Node.Active = false;
        equipManager.animationEffectManager.ClearAllEffects(false);
    }

    protected virtual void CreateHPBar() => marks.CreateHPBar();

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
