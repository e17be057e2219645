namespace Tideward.Features.Story;

/// <summary>
/// Runs the opening cinematic. One button continues after each stop; another asks whether to skip to the first battle. It is shown only
/// once, so it stands still until the player has answered, and while she is away.
/// </summary>
public sealed class CGAnimatorManage : Component
{
    private const int SkipQuestion = 10011140;

    public StateMachine[] animator = [];

    [Part] private PushButton btn = null!;
    [Part("Btn_Skip", Optional = true)] private Button? skipBtn = null;

    /// <summary>How fast the films ran before they had to wait; null while they run.</summary>
    private float[]? speeds;

    private bool isAsked;

    /// <summary>The way into the first battle, from when the cinematic is left.</summary>
    public Routine? Departure { get; private set; }

    public void ReStart()
    {
        foreach (var machine in animator)
            machine.Speed = 1;
    }

    /// <summary>The cinematic may end while the battle that it was skipped for is on its way.</summary>
    public void Leave() => Departure ??= FloorAbove.Instance.StartStage(DataTools.FirstStage);

    public void AskToSkip()
    {
        if (isAsked || Departure is not null)
            return;
        isAsked = true;
        Hold();
        UGUITools.ShowGeneralAlter(
            DataTools.GetLanguageString(SkipQuestion), cancel: "", isHarmless: true, okEvent: _ => Leave(),
            cancelEvent: _ => isAsked = false);
    }

    protected override void OnStart()
    {
        btn.Clicked += ReStart;
        skipBtn?.OnClick = _ => AskToSkip();
    }

    protected override void OnStep()
    {
        if (!App.IsPlayerHere)
            Hold();
        else if (!isAsked)
            GoOn();
    }

    private void Hold()
    {
        if (speeds is not null)
            return;
        speeds = [.. animator.Select(machine => machine.Speed)];
        foreach (var machine in animator)
            machine.Speed = 0;
    }

    private void GoOn()
    {
        foreach (var (machine, speed) in animator.Zip(speeds ?? []))
            machine.Speed = speed;
        speeds = null;
    }
}
