namespace Tideward.Engine.Scenes;

/// <summary>The places in a frame where the engine's services work, in the order they come.</summary>
public enum FramePhase
{
    Input,

    /// <summary>Once per fixed step, after the components' fixed steps.</summary>
    Physics,

    /// <summary>After steps and routines.</summary>
    Agents,

    /// <summary>Before the components' animate hooks.</summary>
    Animation,

    /// <summary>After the late steps.</summary>
    Cameras,
    Layout,
    Draw,
}

/// <summary>All nodes that exist, and the frame that moves them.</summary>
public static class World
{
    private static readonly HookList Starts = new(Hooks.Start);
    private static readonly HookList FixedSteps = new(Hooks.FixedStep);
    private static readonly HookList Steps = new(Hooks.Step);
    private static readonly HookList Animations = new(Hooks.Animate);
    private static readonly HookList LateSteps = new(Hooks.LateStep);
    private static readonly Action?[] Services = new Action?[Enum.GetValues<FramePhase>().Length];
    private static Action? afterReset;

    internal static readonly List<Node> RootList = [];

    /// <summary>Raised after every node is destroyed: code that keeps static state drops it here.</summary>
    public static event Action? Resetting;

    public static IReadOnlyList<Node> Roots => RootList;

    /// <summary>The name that <see cref="LoadScene"/> was last given.</summary>
    public static string? SceneName { get; private set; }

    /// <summary>Gives a service its place in every frame, for the life of the process.</summary>
    public static void Hook(FramePhase phase, Action work) => Services[(int)phase] += work;

    public static void Step(float realSeconds)
    {
        Clock.Advance(realSeconds);
        Serve(FramePhase.Input);
        while (Clock.TakeFixedStep())
        {
            FixedSteps.Run();
            Serve(FramePhase.Physics);
        }

        Starts.Run();
        Steps.Run();
        Routine.ResumeDue(endOfFrame: false);
        Serve(FramePhase.Agents);
        Serve(FramePhase.Animation);
        Animations.Run();
        LateSteps.Run();
        Serve(FramePhase.Cameras);
        Serve(FramePhase.Layout);
        Serve(FramePhase.Draw);
        Routine.ResumeDue(endOfFrame: true);
        Graveyard.Complete();
        if (afterReset is not { } restart)
            return;
        Reset();
        Log.Guard(restart);
    }

    /// <summary>Resets the world when this frame is over, and then lets <paramref name="restart"/> fill it again.</summary>
    public static void ResetAfterFrame(Action restart) => afterReset = restart;

    /// <summary>The first active node of that name anywhere; a path goes on from there.</summary>
    public static Node? Find(string path)
    {
        var slash = path.IndexOf('/');
        foreach (var root in RootList)
        {
            if (root.FindDeep(slash < 0 ? path : path[..slash], includeInactive: false) is { } found)
                return slash < 0 ? found : found.Find(path.AsSpan(slash + 1));
        }

        return null;
    }

    /// <summary>Destroys all that is not kept across scenes and spawns that template. A missing one changes nothing.</summary>
    public static Node? LoadScene(string name)
    {
        if (Assets.Load<Template>(name) is not { } scene)
        {
            Log.Error($"There is no scene \"{name}\".");
            return null;
        }

        foreach (var root in RootList.Where(root => !root.KeepAcrossScenes).ToArray())
            root.Destroy();
        SceneName = name;
        return scene.Spawn();
    }

    /// <summary>Back to an empty world, as at the start of the process. Call it between frames.</summary>
    public static void Reset()
    {
        while (RootList.Count > 0)
        {
            foreach (var root in RootList.ToArray())
                root.Destroy();
            Graveyard.Complete();
        }

        Log.Guard(Resetting);
        Clock.Reset();
        SceneName = null;
        afterReset = null;
    }

    internal static void Schedule(Component component, Hooks hooks, bool running)
    {
        Starts.Schedule(component, hooks, running);
        FixedSteps.Schedule(component, hooks, running);
        Steps.Schedule(component, hooks, running);
        Animations.Schedule(component, hooks, running);
        LateSteps.Schedule(component, hooks, running);
    }

    private static void Serve(FramePhase phase) => Log.Guard(Services[(int)phase]);
}
