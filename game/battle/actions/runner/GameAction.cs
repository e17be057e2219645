using System.Reflection;

namespace Tideward.Battles.ActionTree;

/// <summary>How a node stands. Anything but <see cref="Running"/> finishes it; Inactive is a finish without an outcome.</summary>
public enum ActionStatus
{
    Inactive,
    Failure,
    Success,
    Running,
}

/// <summary>
/// A node of an action tree. Its public fields are its settings, stored in the tables and copied for each runner;
/// everything else is the state of a run.
/// </summary>
public class GameAction
{
    internal bool running;
    internal bool ran;
    internal ActionBehaviorTree owner = null!;
    protected internal ActionStatus status;

    private List<Routine>? routines;

    public ActionStatus currentStatus => status;

    public static T? GetAction<T>(GameAction? action) where T : GameAction
    {
        if (action is T or not ParentAction)
            return action as T;
        foreach (var child in ((ParentAction)action).childActions)
        {
            if (GetAction<T>(child) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>In the order of writing. The search does not go on below a match.</summary>
    public static IEnumerable<T> GetActions<T>(GameAction? action) where T : GameAction => action switch
    {
        T match => [match],
        ParentAction parent => parent.childActions.SelectMany(GetActions<T>),
        _ => [],
    };

    /// <summary>Once, when the copy is placed under its runner.</summary>
    public virtual void OnAwake() { }

    /// <summary>Before each run of the tree.</summary>
    public virtual void OnReset() { }

    /// <summary>A leaf that takes time sets its status to running here.</summary>
    public virtual void OnStart() { }

    public virtual ActionStatus OnUpdate() => ActionStatus.Success;

    /// <summary>Also when the node is cut short.</summary>
    public virtual void OnEnd() { }

    public virtual void ExcuteFunc(string? methodName, params object?[] arguments) =>
        GetType().GetMethod(methodName ?? "", BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            ?.Invoke(this, arguments);

    public override string ToString() => GetType().Name;

    internal void End()
    {
        routines?.ForEach(routine => routine.Stop());
        routines?.Clear();
        OnEnd();
    }

    protected T? GetComponent<T>() where T : Component => owner.Node.Get<T>();

    /// <summary>The routine ends with the node.</summary>
    protected void StartCoroutine(IEnumerator<Wait> steps) => (routines ??= []).Add(owner.Run(steps));
}
