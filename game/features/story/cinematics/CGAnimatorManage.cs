namespace Tideward.Features.Story;

/// <summary>Runs the opening cinematic. One button continues after each stop; another asks whether to skip to the first battle.</summary>
public sealed class CGAnimatorManage : Component
{
    private const int SkipQuestion = 10011140;

    public StateMachine[] animator = [];

    [Part] private PushButton btn = null!;
    [Part("Btn_Skip", Optional = true)] private Button? skipBtn = null;

    /// <summary>How fast the films ran before the question; null while none is asked.</summary>
    private float[]? speeds;

    /// <summary>The way into the first battle, from when the cinematic is left.</summary>
    public Routine? Departure { get; private set; }

    public void ReStart()
    {
        foreach (var machine in animator)
            machine.Speed = 1;
    }

    /// <summary>The cinematic may end while the battle that it was skipped for is on its way.</summary>
    public void Leave() => Departure ??= FloorAbove.Instance.StartStage(DataTools.FirstStage);

    /// <summary>It stands still until the player has answered, as it is shown only once.</summary>
    public void AskToSkip()
    {
        if (speeds is not null || Departure is not null)
            return;
        speeds = [.. animator.Select(machine => machine.Speed)];
        foreach (var machine in animator)
            machine.Speed = 0;
        UGUITools.ShowGeneralAlter(
            DataTools.GetLanguageString(SkipQuestion), cancel: "", isHarmless: true, okEvent: _ => Leave(), cancelEvent: _ =>
            {
                foreach (var (machine, speed) in animator.Zip(speeds))
                    machine.Speed = speed;
                speeds = null;
            });
    }

    protected override void OnStart()
    {
        btn.Clicked += ReStart;
        skipBtn?.OnClick = _ => AskToSkip();
    }
}
