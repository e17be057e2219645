namespace Tideward.UI;

/// <summary>A view whose state machine runs only while it has something to play.</summary>
public interface UIAnimationStateMachineInterface
{
    void StopAnimator();

    void StartAnimator();
}

/// <summary>Tells the view beside the machine to stop it when the state is left.</summary>
public sealed class UIAnimationStateMachineBehaviou : StateBehaviour
{
    public bool endStop;

    private UIAnimationStateMachineInterface? ui;

    public override void OnEnter(StateMachine machine, StateInfo state, float fade) =>
        ui ??= machine.Node.Get<UIAnimationStateMachineInterface>();

    public override void OnExit(StateMachine machine, StateInfo state)
    {
        if (endStop)
            ui?.StopAnimator();
    }
}
