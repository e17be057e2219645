namespace Tideward.Media;

/// <summary>
/// Holds a staged scene the first time it enters this state, until whoever runs the dialogue gives it speed again.
/// </summary>
public sealed class PauseTimeLineBehaviour : StateBehaviour
{
    private bool hasPaused;

    public override void OnEnter(StateMachine machine, StateInfo state, float fade)
    {
        if (!hasPaused)
            machine.Speed = 0;
        hasPaused = true;
    }
}
