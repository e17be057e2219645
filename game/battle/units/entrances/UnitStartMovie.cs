namespace Tideward.Battles.Units;

/// <summary>How far an entrance has come.</summary>
public enum UnitStartMovieStatus
{
    NotStarted,
    Playing,
    Ended,
}

/// <summary>A monster's entrance. Its state machines rest meanwhile, and at the end it stands where it was placed.</summary>
public abstract class UnitStartMovie : Component
{
    public Action? OnEnd;

    private float secondsLeft;

    public UnitStartMovieStatus Status { get; set; }

    protected BaseUnit Unit { get; private set; } = null!;

    protected Vector3 TargetPosition { get; private set; }

    protected float DeltaTime => Unit.BattleTime.GetDeltaTime(false);

    /// <summary>Of the animation that <see cref="PlayOnce"/> began.</summary>
    protected bool IsStillPlaying => secondsLeft > 0 && !Unit.isDead;

    private Routine Entering => field ??= Prepare(Enter());
    private Routine Performing => field ??= Prepare(Perform());

    /// <summary>Any of them may be asked of a body in one of its lives.</summary>
    public static void AddAllKinds(Node unitGo)
    {
        unitGo.Add<UnitStartMovie_JumpIn>();
        unitGo.Add<UnitStartMovie_RunIn>();
        unitGo.Add<UnitStartMovie_FlyIn>();
    }

    public static UnitStartMovie? CreateUnitStartMovie(StartMovieData startMovie, Node unitGo) => startMovie.BornAction switch
    {
        StartMovieType.Animation => unitGo.GetOrAdd<UnitStartMovie_JumpIn>(),
        StartMovieType.Rush => unitGo.GetOrAdd<UnitStartMovie_RunIn>().With(startMovie.startRushSpeed),
        StartMovieType.Vehicle => unitGo.GetOrAdd<UnitStartMovie_FlyIn>().With(startMovie.startMovieFlyEffectID),
        _ => null,
    };

    public void Init(BaseUnit unit) => Unit = unit;

    public void Play()
    {
        Status = UnitStartMovieStatus.Playing;
        TargetPosition = Unit.Position;
        Unit.equipManager.SetAllEquipFSMEnabled(false);
        Unit.stateManager.AddStateFlag(UnitStates.Controllable, this);
        Entering.Restart();
    }

    public void Stop()
    {
        if (Status != UnitStartMovieStatus.Playing)
            return;
        Status = UnitStartMovieStatus.Ended;
        Entering.Stop();
        Unit.moveManager.RemoveTempSpeed(this);
        Unit.moveManager.MoveToPositionImmediately(TargetPosition);
        Unit.stateManager.RemoveStateFlag(UnitStates.Controllable, this);
        if (!Unit.isDead)
        {
            Unit.equipManager.PlayAnimation(UnitAnimation.IDLE, true);
            Unit.equipManager.SetAllEquipFSMEnabled(true);
        }
        OnEnd?.Invoke();
    }

    protected abstract IEnumerator<Wait> Perform();

    /// <summary>Takes no time when the unit lacks the animation.</summary>
    protected void PlayOnce(string animation)
    {
        secondsLeft = Unit.equipManager.GetAnimationLength(animation);
        if (Unit.equipManager.HasAnimationInEnyEquip(animation))
            Unit.equipManager.PlayAnimation(animation, false);
    }

    protected void PassFrame() => secondsLeft -= DeltaTime;

    private IEnumerator<Wait> Enter()
    {
        Performing.Restart();
        Unit.equipManager.VaildAnimation();

        // Shown at once, the model would stand in its old pose and place for one frame.
        yield return Wait.Frame;
        Unit.equipManager.Visible = true;
        try
        {
            yield return Wait.For(Performing);
        }
        finally
        {
            Performing.Stop();
        }
        Stop();
    }
}

/// <summary>The monster plays its own start animation where it stands.</summary>
public sealed class UnitStartMovie_JumpIn : UnitStartMovie
{
    protected override IEnumerator<Wait> Perform()
    {
        for (PlayOnce(UnitAnimation.MOVIE_START); IsStillPlaying; PassFrame())
            yield return Wait.Frame;
    }
}
