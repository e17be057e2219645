namespace Tideward.Engine.Behaviours;

/// <summary>Where a <see cref="TreeRunner"/> stands. A paused tree keeps its place; a stopped one starts at its root.</summary>
public enum TreeState
{
    Stopped,
    Running,
    Paused,
}

/// <summary>
/// Runs a behaviour tree on its node, ticked by <see cref="TreeTicker"/>.
/// Its own tasks may start, pause, stop or change it in the middle of a tick.
/// </summary>
public sealed class TreeRunner : Component
{
    private static readonly Dictionary<string, Shared> NoVariables = [];

    private BehaviourTree? tree;
    private TreeInstance? instance;
    private TreeInstance? ticking;
    private bool stoppedWhileTicking;

    public bool StartWhenEnabled { get; set; }

    /// <summary>Whether a finished root starts over at the next tick.</summary>
    public bool RestartWhenComplete { get; set; }

    /// <summary>Whether switching the component off and on pauses and resumes the tree, instead of stopping it.</summary>
    public bool PauseWhenDisabled { get; set; }

    public TreeState State { get; private set; }

    /// <summary>Assigning a tree stops the old one and does not start the new one.</summary>
    public BehaviourTree? Tree
    {
        get => tree;
        set
        {
            var wasStarted = Halt();
            tree = value;
            instance = value?.Instantiate(this);
            if (wasStarted)
                Log.Guard(Ended);
        }
    }

    public IReadOnlyDictionary<string, Shared> Variables => instance?.Variables ?? NoVariables;

    /// <summary>Raised when the tree has stopped, at its end or by <see cref="Stop"/>.</summary>
    public event Action? Ended;

    /// <summary>Starts at the root with the next tick, or resumes a paused tree.</summary>
    public void Start()
    {
        if (State == TreeState.Running || instance is not { } started)
            return;
        var wasPaused = State == TreeState.Paused;
        State = TreeState.Running;
        if (wasPaused)
            started.Root.Pause(false);
        else if (!started.IsAwake)
            Wake(started);
    }

    public void Pause()
    {
        if (State != TreeState.Running)
            return;
        State = TreeState.Paused;
        instance!.IsInterrupted = instance == ticking;
        instance.Root.Pause(true);
    }

    public void Stop()
    {
        if (Halt())
            Log.Guard(Ended);
    }

    /// <summary>Null when the tree has no such variable.</summary>
    public object? GetVariable(string name) => Variables.GetValueOrDefault(name)?.Boxed;

    /// <summary>Does nothing when the tree has no such variable.</summary>
    public void SetVariable(string name, object? value) => Variables.GetValueOrDefault(name)?.Boxed = value;

    /// <summary>Hears the events of that name until another tree is assigned.</summary>
    public void Listen(string name, Action<object?> handler) =>
        instance?.Listeners[name] = instance.Listeners.GetValueOrDefault(name) + handler;

    public void Send(string name, object? argument = null) => instance?.Listeners.GetValueOrDefault(name)?.Invoke(argument);

    protected override void OnCreate() => TreeTicker.Add(this);

    protected override void OnEnable()
    {
        if (StartWhenEnabled || (PauseWhenDisabled && State == TreeState.Paused))
            Start();
    }

    protected override void OnDisable()
    {
        if (PauseWhenDisabled)
            Pause();
        else
            Stop();
    }

    protected override void OnDestroy() => Stop();

    internal void Tick()
    {
        if (State != TreeState.Running || !IsRunning)
            return;
        var ticked = ticking = instance!;
        ticked.Ticks++;
        var answer = TickRoot(ticked);
        var wasStopped = stoppedWhileTicking;
        ticking = null;
        stoppedWhileTicking = ticked.IsInterrupted = false;

        // Also after a failure, which leaves the tasks above it half done.
        if (wasStopped || answer != TreeStatus.Running)
            ticked.Root.Cancel();
        if (!wasStopped && answer != TreeStatus.Running && !RestartWhenComplete)
            Stop();
    }

    private static TreeStatus TickRoot(TreeInstance ticked)
    {
        try
        {
            return ticked.Root.Tick();
        }
        catch (Exception error)
        {
            ticked.Report(error);
            return TreeStatus.Failure;
        }
    }

    private bool Halt()
    {
        if (State == TreeState.Stopped)
            return false;
        State = TreeState.Stopped;
        if (instance == ticking)
            stoppedWhileTicking = instance!.IsInterrupted = true;
        else
            instance!.Root.Cancel();
        return true;
    }

    private void Wake(TreeInstance woken)
    {
        try
        {
            woken.Root.Wake();
            woken.IsAwake = true;
        }
        catch (Exception error)
        {
            woken.Report(error);
            State = TreeState.Stopped;
        }
    }
}
