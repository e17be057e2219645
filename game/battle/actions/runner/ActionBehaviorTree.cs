namespace Tideward.Battles.ActionTree;

/// <summary>
/// Runs its own copy of an action tree for a skill or a buff, one tick a frame. The leaves find their
/// <see cref="ActionTree.UnitActionData"/> on the same node.
/// </summary>
public sealed class ActionBehaviorTree : Component
{
    private readonly EntryAction entryAction = new();
    private Dictionary<string, object?>? variables;

    // A leaf can end the run that it is part of, and a listener can start the next one at once. A tick that finds this
    // changed belongs to a run that is over, and must touch nothing more.
    private int run;

    public event Action? OnCast;

    /// <summary>Once for each run, also for one that was cut short.</summary>
    public event Action? OnComplete;

    /// <summary>After a node has started, and before one ends.</summary>
    public event Action<GameAction>? OnStartAction, OnEndAction;

    /// <summary>Carries the <see cref="GameActionEvent"/>s that the tree's leaves send.</summary>
    public IEventDispatcher eventProxy => field ??= new EventDispatcher();

    public new bool IsRunning { get; private set; }

    public bool isComplete { get; private set; }

    public bool logEnabled { get; set; }

    public UnitActionData? UnitActionData { get; set; }

    /// <summary>Takes a template and answers with the runner's copy of it.</summary>
    public GameAction? actionData
    {
        get;
        set
        {
            if (value is null)
                return;
            field = GameTools.DeepCopy(value)!;
            entryAction.childActions = [field];
            Awake(entryAction);
        }
    }

    /// <summary>Starts a run and ticks it once, so a tree that takes no time is complete when this returns.</summary>
    public void Enable()
    {
        if (IsRunning || actionData is null)
            return;
        IsRunning = true;
        isComplete = false;
        Enabled = true;
        UnitActionData?.StartAction();
        Reset(actionData);
        PushAction(entryAction);
        OnCast?.Invoke();
        Tick();
    }

    public void Disable() => Stop();

    public void Stop() => PopAction(entryAction);

    public void AddVariable<T>(string name, T value) => (variables ??= [])[name] = value;

    public T? GetVariable<T>(string name) => variables?.GetValueOrDefault(name) is { } value ? (T)value : default;

    public void RemoveVariable(string name) => variables?.Remove(name);

    internal void Completed()
    {
        run++;
        isComplete = true;
        IsRunning = false;
        Enabled = false;
        UnitActionData?.StopAction();
        OnComplete?.Invoke();
    }

    internal void PushAction(GameAction node)
    {
        if (logEnabled)
            Log.Info($"{node}:OnStart");
        node.running = true;
        node.OnStart();
        OnStartAction?.Invoke(node);
    }

    internal void PopAction(GameAction node)
    {
        if (!node.running)
            return;
        node.running = false;
        if (node is ParentAction parent)
        {
            foreach (var child in parent.childActions)
                PopAction(child);
        }

        if (logEnabled)
            Log.Info($"{node}:OnEnd");
        OnEndAction?.Invoke(node);
        try
        {
            node.End();
        }
        catch (Exception failure)
        {
            Log.Exception(failure, this);
        }
    }

    protected override void OnStep() => Tick();

    protected override void OnDisable() => Stop();

    private static void Reset(GameAction node)
    {
        node.OnReset();
        (node as ParentAction)?.childActions.ForEach(Reset);
    }

    private void Awake(GameAction node)
    {
        node.owner = this;
        node.OnAwake();
        (node as ParentAction)?.childActions.ForEach(Awake);
    }

    private void Tick()
    {
        if (!IsRunning)
            return;
        try
        {
            RunChildren(entryAction);
        }
        catch (Exception failure)
        {
            // Left running, a broken leaf would fail in every frame and its caster would never come out of the skill.
            Log.Exception(failure, this);
            Stop();
        }
    }

    /// <summary>False when the run ended meanwhile.</summary>
    private bool Visit(GameAction node)
    {
        var thisRun = run;
        node.ran = true;
        if (!node.running)
            PushAction(node);
        else if (node is not ParentAction)
            node.status = node.OnUpdate();
        if (node is ParentAction parent && thisRun == run)
            RunChildren(parent);
        return thisRun == run;
    }

    private void RunChildren(ParentAction parent)
    {
        foreach (var child in parent.childActions)
            child.ran = false;
        var goesOn = parent.CanRunParallelChildren ? RunTogether(parent) : RunInTurn(parent);
        if (goesOn && !parent.canExecute)
            PopAction(parent);
    }

    private bool RunInTurn(ParentAction parent)
    {
        // No child runs twice in a tick, or a repeater over an instant leaf would never let go of the frame.
        while (parent.canExecute && parent.currentChildIndex < parent.childActions.Count
            && parent.childActions[parent.currentChildIndex] is { ran: false } child)
        {
            if (!Step(parent, child))
                return false;
        }

        return true;
    }

    private bool RunTogether(ParentAction parent)
    {
        while (parent.canExecute && parent.currentChildIndex < parent.childActions.Count)
        {
            if (!Step(parent, parent.childActions[parent.currentChildIndex++]))
                return false;
        }

        foreach (var child in parent.childActions)
        {
            if (parent.canExecute && child.running && !Step(parent, child))
                return false;
        }

        return true;
    }

    private bool Step(ParentAction parent, GameAction child)
    {
        var thisRun = run;
        if (!Visit(child))
            return false;
        var outcome = child.status;
        if (outcome == ActionStatus.Running)
            return true;
        parent.OnChildExecuted(outcome);
        PopAction(child);
        if (thisRun == run)
            parent.OverrideStatus(outcome);
        return thisRun == run;
    }
}
