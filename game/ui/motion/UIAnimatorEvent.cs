namespace Tideward.UI;

/// <summary>
/// Takes the events of the clips beside it. Clips call its methods by name, so the names are part of the content.
/// </summary>
public class UIAnimatorEvent : Component
{
    /// <summary>What <see cref="Hide"/> and <see cref="Delete"/> act on, when that is not this node.</summary>
    public Node? hideObject;

    // Each of these three runs once and is then forgotten.
    public Action? hideAction;
    public Action? deleteAction;
    public Action? startAction;

    public Action<string>? action;

    private Routine? pressToSpeedUpCoroutine;

    public void SetShowEvent(Action? startAction) => this.startAction = startAction;

    /// <summary>Does nothing, like <see cref="GirlGet"/>: clips may carry it as a mark.</summary>
    public void SoundEvent() { }

    public void GirlGet() { }

    public void Show() => RunOnce(ref startAction);

    public void Hide()
    {
        RunOnce(ref hideAction);
        (hideObject ?? Node).Active = false;
    }

    public void HideBySkillLevel()
    {
        RunOnce(ref hideAction);
        Node.Parent?.Parent?.Active = false;
    }

    public void GoBack()
    {
        Node.Active = false;
        RunOnce(ref hideAction);
    }

    public void Delete()
    {
        RunOnce(ref deleteAction);
        (hideObject ?? Node).Destroy();
    }

    /// <summary>Also holds the clip until the player presses.</summary>
    public void SendEvent(string text)
    {
        action?.Invoke(text);
        if (Node.Get<StateMachine>() is { } animator)
            Run(HoldUntilPressed(animator));
    }

    public void SendEvent2(string text) => action?.Invoke(text);

    public void PressToSpeedUp(float speed)
    {
        pressToSpeedUpCoroutine?.Stop();
        pressToSpeedUpCoroutine = Run(SpeedUpWhenPressed(speed));
    }

    public void EndPressToSpeedUp()
    {
        pressToSpeedUpCoroutine?.Stop();
        Node.Get<StateMachine>()?.Speed = 1;
    }

    // Cleared first, so that a callback can set the next one.
    private static void RunOnce(ref Action? callback) => Interlocked.Exchange(ref callback, null)?.Invoke();

    private static IEnumerator<Wait> HoldUntilPressed(StateMachine animator)
    {
        // Two events in one frame: the first hold knows the speed to go back to.
        var speed = animator.Speed;
        if (speed == 0)
            yield break;

        animator.Speed = 0;
        try
        {
            yield return Wait.Until(() => Input.PointerHeld);
        }
        finally
        {
            animator.Speed = speed;
        }
    }

    private IEnumerator<Wait> SpeedUpWhenPressed(float speed)
    {
        yield return Wait.Until(() => Input.PointerHeld);
        Node.Get<StateMachine>()?.Speed = speed;
    }
}
