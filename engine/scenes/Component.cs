using System.Diagnostics.CodeAnalysis;

namespace Tideward.Engine.Scenes;

/// <summary>
/// A piece of behaviour on a <see cref="Scenes.Node"/>. Its hooks run in the order they are declared here;
/// only those that a class overrides cost anything.
/// </summary>
public abstract class Component
{
    private Hooks hooks;
    private Stage stage;
    private List<Routine>? routines;
    internal HookSlots Places;

    private enum Stage
    {
        Attached,
        Creating,
        Created,
        Started,
    }

    public Node Node { get; private set; } = null!;

    /// <summary>Switches the steps on and off. Routines and event handlers go on either way.</summary>
    public bool Enabled
    {
        get;
        set
        {
            field = value;
            if (Node is not null)
                Reconcile();
        }
    } = true;

    /// <summary>Enabled, on a node that is active in the tree.</summary>
    public bool IsRunning { get; private set; }

    public bool IsGone => IsRemoved || Node.IsGone;

    internal bool IsRemoved { get; private set; }

    /// <summary>Gone and disabled at once; <see cref="OnDestroy"/> follows at the end of the frame.</summary>
    public void Destroy()
    {
        if (IsGone)
            return;
        IsRemoved = true;
        Reconcile();
        Graveyard.Bury(this);
    }

    /// <summary>Runs the steps up to their first wait, now. They end when the node is deactivated or destroyed.</summary>
    public Routine Run(IEnumerator<Wait> steps)
    {
        if (IsGone || !Node.ActiveInTree)
            return Routine.Ended;
        var routine = new Routine(this, steps);
        (routines ??= []).Add(routine);
        routine.Begin();
        return routine;
    }

    public void StopRoutines()
    {
        while (routines is [.., var last])
            last.Stop();
    }

    public override string ToString() => $"{GetType().Name} on {Node?.Path}";

    /// <summary>Once, when the node is first active. A template's whole tree and its values are in place by then.</summary>
    protected virtual void OnCreate() { }

    protected virtual void OnEnable() { }

    /// <summary>Once, before the first step and never inside the call that made the component.</summary>
    protected virtual void OnStart() { }

    protected virtual void OnFixedStep() { }

    protected virtual void OnStep() { }

    /// <summary>After routines and agents: for what poses things, so that late steps see this frame's pose.</summary>
    protected virtual void OnAnimate() { }

    protected virtual void OnLateStep() { }

    protected virtual void OnDisable() { }

    /// <summary>Only for a component that was created.</summary>
    protected virtual void OnDestroy() { }

    internal void Attach(Node node)
    {
        Node = node;
        hooks = HookList.OverriddenBy(GetType());
    }

    internal void Forget(Routine routine) => routines!.Remove(routine);

    /// <summary>Brings the hooks in line with the flags. Any hook may change those flags and so come back here.</summary>
    internal void Reconcile()
    {
        if (stage == Stage.Attached && Node.ActiveInTree && !IsGone)
        {
            stage = Stage.Creating;
            Call(Hooks.Create);
            stage = Stage.Created;
        }

        var shouldRun = stage >= Stage.Created && Enabled && Node.ActiveInTree && !IsGone;
        if (shouldRun != IsRunning)
        {
            IsRunning = shouldRun;
            World.Schedule(this, stage == Stage.Started ? hooks & ~Hooks.Start : hooks, shouldRun);
            Call(shouldRun ? Hooks.Enable : Hooks.Disable);
        }

        if (IsGone || !Node.ActiveInTree)
            StopRoutines();
    }

    internal void Step(Hooks hook)
    {
        if (stage == Stage.Created)
        {
            stage = Stage.Started;
            Call(Hooks.Start);
        }

        if (IsRunning && hook != Hooks.Start)
            Call(hook);
    }

    internal void Finish()
    {
        if (stage == Stage.Attached)
            return;
        stage = Stage.Attached;
        Call(Hooks.Destroy);
    }

    private void Call(Hooks hook)
    {
        try
        {
            switch (hook)
            {
                case Hooks.Create: OnCreate(); break;
                case Hooks.Enable: OnEnable(); break;
                case Hooks.Start: OnStart(); break;
                case Hooks.FixedStep: OnFixedStep(); break;
                case Hooks.Step: OnStep(); break;
                case Hooks.Animate: OnAnimate(); break;
                case Hooks.LateStep: OnLateStep(); break;
                case Hooks.Disable: OnDisable(); break;
                case Hooks.Destroy: OnDestroy(); break;
            }
        }
        catch (Exception exception)
        {
            Log.Exception(exception, this);
        }
    }
}

/// <summary>The test for a kept reference: neither missing nor destroyed.</summary>
public static class Liveness
{
    public static bool IsAlive([NotNullWhen(true)] this Node? node) => node is { IsGone: false };

    public static bool IsAlive([NotNullWhen(true)] this Component? component) => component is { IsGone: false };
}
