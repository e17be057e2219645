namespace Tideward.UI;

/// <summary>Plays one state on all the machines of a view at once.</summary>
public static class ViewMotion
{
    public const string Show = "ShowAnim";
    public const string Hide = "HideAnim";

    /// <summary>For a view that stood there before.</summary>
    public static void SkipShow(Node view)
    {
        foreach (var machine in view.GetAllBelow<StateMachine>().Where(machine => machine.Current() is { Name: Show }))
            machine.Play(Show, normalizedTime: 1);
    }

    /// <summary>Ends when the last has finished: in its first step when none has that state.</summary>
    public static IEnumerator<Wait> Play(string state, params Node[] roots)
    {
        var hash = StateGraph.Hash(state);
        var plays = roots.Where(root => root.ActiveInTree)
            .SelectMany(root => root.GetAllBelow<StateMachine>())
            .Select(machine => Game.instance.Run(AnimatorUtils.Play(machine, hash, 0, null)))
            .ToArray();
        foreach (var play in plays)
            yield return Wait.For(play);
    }
}
