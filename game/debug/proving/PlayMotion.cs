namespace Tideward.Debugging;

/// <summary>Plays a motion on the skeleton beside the machine when its state is entered.</summary>
public sealed class PlayMotion : StateBehaviour
{
    public string Motion { get; set; } = "";
    public bool Loop { get; set; }

    public override void OnEnter(StateMachine machine, StateInfo state, float fade) =>
        machine.Node.Get<Skeleton>()?.Play(Motion, Loop);
}
