/*
 * Drives one animator state and passes the clip's calls on to delegates that the owner sets. Play
 * activates the node and starts the state, Stop freezes it without hiding anything, and RePlay
 * restores the speed last given to Play. Setting startAction or hideAction also changes the
 * behaviour: with a startAction, Stop lets the animation run on.
 */
namespace Tideward.UI;

/// <summary>A small looping loading animation. The events of its clip call the owner back through it.</summary>
public sealed class SmalLoading : Component
{
    private const string State = "AlphaAnimtion";

    public Action? startAction, endAction, hideAction, stopAction;

    [Part(".")] private StateMachine animator = null!;
    private float lastSpeed = 1;

    public bool isPlay { get; private set; }

    public void Play(float speed)
    {
        Node.Active = true;
        if (speed != 1)
            animator.Speed = speed;
        lastSpeed = speed;
        isPlay = true;
        animator.Play(State);
    }

    public void Stop()
    {
        AnimatorStop();
        stopAction?.Invoke();
    }

    public void RePlay() => animator.Speed = lastSpeed;

    public void SpeedReset() => RePlay();

    public void StartMethod() => startAction?.Invoke();

    public void EndMethod() => endAction?.Invoke();

    public void AnimatorStop()
    {
        if (startAction is null)
            animator.Speed = 0;
    }

    public void Hide()
    {
        isPlay = false;
        // Without a hideAction the node stays active, though isPlay is already false.
        if (hideAction is null)
            return;
        Node.Parent?.Parent?.Active = false;
        Node.Active = false;
        hideAction();
    }

    public void MyDestroy() => startAction = endAction = hideAction = null;
}
