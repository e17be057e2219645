namespace Tideward.UI;

/// <summary>
/// Runs state machines the way pages need them. A state that a machine lacks is not an error: the wait ends at once.
/// </summary>
public static class AnimatorUtils
{
    /// <summary>As a state's hash: whichever state is playing.</summary>
    public const int AnyState = -1;

    private const float FadeShare = 0.1f;

    private static readonly Dictionary<Node, Routine> cellAnims = [];

    static AnimatorUtils() => World.Resetting += cellAnims.Clear;

    public static bool IsAnimComplete(StateMachine animator, int stateHashId, int layerIndex = 0) =>
        animator.Current(layerIndex) is { NormalizedTime: >= 1 } state && (stateHashId == AnyState || stateHashId == state.Hash);

    public static IEnumerator<Wait> Play(StateMachine? animator, string state, Action? action = null) =>
        Play(animator, state, 0, action);

    public static IEnumerator<Wait> Play(StateMachine? animator, string state, int layerIndex, Action? action) =>
        Play(animator, StateGraph.Hash(state), layerIndex, action);

    /// <summary>Plays the state to its end, or until the machine is switched off or sent elsewhere, then calls back.</summary>
    public static IEnumerator<Wait> Play(StateMachine? animator, int stateHashId, int layerIndex, Action? action)
    {
        if (animator is { IsRunning: true } && animator.HasState(stateHashId, layerIndex))
        {
            animator.Play(stateHashId, layerIndex);
            while (animator.IsRunning && IsUnderWay(animator, stateHashId, layerIndex))
                yield return Wait.Frame;
        }

        action?.Invoke();
    }

    public static IEnumerator<Wait> CrossFade(StateMachine? animator, string state, Action? action = null) =>
        CrossFade(animator, StateGraph.Hash(state), action);

    public static IEnumerator<Wait> CrossFade(StateMachine? animator, int stateHashId, Action? action)
    {
        if (animator.IsAlive() && animator.HasState(stateHashId))
        {
            animator.CrossFade(stateHashId, FadeShare);
            while (IsActive(animator) && IsUnderWay(animator, stateHashId, 0))
                yield return Wait.Frame;
        }

        action?.Invoke();
    }

    /// <summary>
    /// Shows the children of a list one after another, <paramref name="inv"/> seconds apart. A second call starts over.
    /// </summary>
    public static void PlayCellAnim(Node parent, float inv, float delay = 0, bool unscaledTime = false)
    {
        cellAnims.GetValueOrDefault(parent)?.Stop();
        cellAnims[parent] = Game.instance.Run(PlayCellAnimEnum(parent, inv, delay, unscaledTime));
    }

    public static IEnumerator<Wait> PlayCellAnimEnum(Node parent, float inv, float delay, bool unscaledTime)
    {
        Node[] cells = [.. parent.Children];
        foreach (var cell in cells)
        {
            cell.LocalScale = Vector3.Zero;
            cell.Get<StateMachine>()?.Enabled = false;
        }

        // The gaps count the same clock as the delay: in game time a list opened over a pause would stop after one cell.
        yield return unscaledTime ? Wait.RealSeconds(delay) : Wait.Seconds(delay);
        foreach (var cell in cells.Where(cell => cell.IsAlive()))
        {
            cell.LocalScale = Vector3.One;
            if (cell.Get<StateMachine>() is { } animator)
            {
                animator.Enabled = true;
                animator.Play("ShowAnim");
            }

            yield return unscaledTime ? Wait.RealSeconds(inv) : Wait.Seconds(inv);
        }

        cellAnims.Remove(parent);
    }

    /// <summary>Runs the whole game at this speed until the machine's state has come far enough.</summary>
    public static IEnumerator<Wait> SpeedToEnd(StateMachine animator, float speed, float endNormalTime)
    {
        Game.SetTimeScale(animator, speed);
        try
        {
            while (IsActive(animator) && animator.Current().NormalizedTime < endNormalTime)
                yield return Wait.Frame;
        }
        finally
        {
            Game.RemoveTimeScale(animator);
        }
    }

    private static bool IsActive(StateMachine animator) => !animator.IsGone && animator.Node.ActiveInTree;

    // A state that was left, by a transition or another play, would never be seen to complete.
    private static bool IsUnderWay(StateMachine animator, int stateHashId, int layerIndex) =>
        animator.Current(layerIndex) is { NormalizedTime: < 1 } state && state.Hash == stateHashId;
}
