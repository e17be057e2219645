namespace Tideward.UI;

/// <summary>
/// The black screen between two pages. Its clip calls <see cref="Stop"/> at full black and <see cref="Over"/> at its end.
/// </summary>
public sealed class OLUITransitionAnimator : Component
{
    [Part(".")] private StateMachine animator = null!;
    private Action? evt;
    private bool isEnd;

    /// <param name="atBlack">Runs once: when the screen is black, or when the transition is ended before that.</param>
    public void PlayAnimation(UIPageAnimType animationType, Action? atBlack)
    {
        evt += atBlack;
        isEnd = false;
        Node.Active = true;
        animator.Speed = 1;
        if (animationType == UIPageAnimType.BlackScreen)
            animator.Play(nameof(UIPageAnimType.BlackScreen));
    }

    public void Stop()
    {
        if (!isEnd)
            Continue(speed: 0);
    }

    public void AnimationEnd()
    {
        isEnd = true;
        Continue(speed: 1);
    }

    public void Over() => Node.Active = false;

    private void Continue(float speed)
    {
        animator.Speed = speed;
        var once = evt;
        evt = null;
        once?.Invoke();
    }
}
