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

    private Routine? entering;

    public UnitStartMovieStatus Status { get; set; }

    protected BaseUnit Unit { get; private set; } = null!;

    protected Vector3 TargetPosition { get; private set; }

    protected float DeltaTime => Unit.BattleTime.GetDeltaTime(false);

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
        entering = Run(Enter());
    }

    public void Stop()
    {
        if (Status != UnitStartMovieStatus.Playing)
            return;
        Status = UnitStartMovieStatus.Ended;
        entering?.Stop();
        Unit.stateManager.RemoveStateFlag(UnitStates.Controllable, this);

        // Whoever has fallen on the way stays there.
        if (!Unit.isDead)
        {
            Unit.moveManager.MoveToPositionImmediately(TargetPosition);
            Unit.equipManager.PlayAnimation(UnitAnimation.IDLE, true);
            Unit.equipManager.SetAllEquipFSMEnabled(true);
        }

        OnEnd?.Invoke();
    }

    protected abstract IEnumerator<Wait> Perform();

    /// <summary>Takes no time when the unit lacks the animation, or has fallen: it would stand up again.</summary>
    protected IEnumerator<Wait> PlayOnce(string animation)
    {
        if (Unit.isDead || !Unit.equipManager.HasAnimationInEnyEquip(animation))
            yield break;
        Unit.equipManager.PlayAnimation(animation, false);
        for (var left = Unit.equipManager.GetAnimationLength(animation); left > 0 && !Unit.isDead; left -= DeltaTime)
            yield return Wait.Frame;
    }

    private IEnumerator<Wait> Enter()
    {
        var performance = Run(Perform());
        Unit.equipManager.VaildAnimation();

        // If it were shown at once, the model would stand in its old pose and place for one frame.
        yield return Wait.Frame;
        Unit.equipManager.Visible = true;
        try
        {
            yield return Wait.For(performance);
        }
        finally
        {
            performance.Stop();
        }

        Stop();
    }
}

/// <summary>The monster plays its own start animation where it stands.</summary>
public sealed class UnitStartMovie_JumpIn : UnitStartMovie
{
    protected override IEnumerator<Wait> Perform() => PlayOnce(UnitAnimation.MOVIE_START);
}
