namespace Tideward.Battles.Hud;

/// <summary>The clock that lies over the screen while a skill stops time for the other side.</summary>
public sealed class EffTimeStopUI : Component
{
    private const float ClipSeconds = 6;

    [Part(".")] private StateMachine animator = null!;
    [Part(".")] private UIAnimatorEvent events = null!;
    private float pace;

    public static void Init(float time, Action? action, Node parent)
    {
        if (Game.Load<Template>("effTimeStop")?.Spawn<EffTimeStopUI>(parent) is not { } overlay)
        {
            // Time must go on again even if the overlay that counts it is gone.
            Tween.Over(time, _ => { }).On(parent).OnComplete(action);
            return;
        }

        overlay.Node.SiblingIndex = 0;
        overlay.events.deleteAction = action;
        overlay.pace = ClipSeconds / MathF.Max(time, Clock.FixedStep);
    }

    // Those who are slowed down are frozen while another skill has its close-up, and that must not use up the slow seconds.
    protected override void OnStep() => animator.Speed = Battle.IsTimePaused ? 0 : pace;
}
