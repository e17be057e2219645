namespace Tideward.Features.Story;

/// <summary>
/// Runs the opening cinematic. One button continues after each stop; another, or any key, skips to the first battle.
/// </summary>
public sealed class CGAnimatorManage : Component
{
    public StateMachine[] animator = [];

    [Part] private PushButton btn = null!;
    [Part("Btn_Skip", Optional = true)] private Button? skipBtn = null;

    /// <summary>The way into the first battle, from when the cinematic is left.</summary>
    public Routine? Departure { get; private set; }

    public void ReStart()
    {
        foreach (var machine in animator)
            machine.Speed = 1;
    }

    /// <summary>The cinematic may end while the battle that it was skipped for is on its way.</summary>
    public void Leave() => Departure ??= FloorAbove.Instance.StartStage(DataTools.FirstStage);

    protected override void OnStart()
    {
        btn.Clicked += ReStart;
        skipBtn?.OnClick = skip =>
        {
            skip.OnClick = null;
            Leave();
        };
    }

    protected override void OnStep()
    {
        if (Input.AnyWentDown && !Input.PointerWentDown)
            skipBtn?.ClickEvent();
    }
}
