namespace Tideward.Features.Story;

/// <summary>Takes the events of a cinematic's graph, which name these methods.</summary>
public sealed class CGAnimatorEvent : Component
{
    [Part(".")] private StateMachine animator = null!;

    static CGAnimatorEvent() => World.Resetting += () => isStart = false;

    /// <summary>Every machine of a cinematic reaches its end, but only the first may leave it.</summary>
    public static bool isStart { get; private set; }

    /// <summary>Holds until the player presses on.</summary>
    public void StopLY() => animator.Speed = 0;

    public void AnimatorOver()
    {
        Log.Info($"{Node}: the animation has finished.");
        if (isStart)
            return;
        isStart = true;
        Node.GetAbove<CGAnimatorManage>()?.Leave();
    }
}
