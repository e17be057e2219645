namespace Tideward.Core;

/// <summary>Destroys the animated node some seconds after the state that carries this has been left.</summary>
public sealed class DestroyAfterAnimatorState : StateBehaviour
{
    public float time;

    public override void OnExit(StateMachine machine, StateInfo state) => machine.Node.Destroy(time);
}
