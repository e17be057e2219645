namespace Tideward.Engine.Animation;

/// <summary>
/// Runs a <see cref="StateGraph"/> on its node: plays the clips, follows the transitions and tells the states' behaviours.
/// Names of states and parameters that the graph lacks are harmless everywhere.
/// </summary>
public sealed class StateMachine : Component
{
    private StateGraph? graph;
    private bool? realTime;
    private RunningLayer[] layers = [];
    private StateBehaviour[] behaviours = [];
    private BoundProperty?[]? properties;
    private int heldAt = -1;

    public StateGraph? Graph
    {
        get => graph;
        set
        {
            graph = value;
            layers = [.. value?.Layers.Select(layer => new RunningLayer(this, layer)) ?? []];
            behaviours = [.. value?.Behaviours.Select(make => make()) ?? []];
            Parameters = [.. value?.Defaults ?? []];
            properties = null;
        }
    }

    /// <summary>0 holds every clip where it is.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Whether the machine goes on while the game is paused. Unless set, the graph decides.</summary>
    public bool RealTime
    {
        get => realTime ?? graph is { RealTime: true };
        set => realTime = value;
    }

    /// <summary>
    /// Without this, deactivating the node takes the machine back to its first state and its default parameters.
    /// </summary>
    public bool KeepState { get; set; }

    internal float[] Parameters { get; private set; } = [];

    internal BoundProperty?[] Properties => properties ??= Bind();

    public bool HasState(string state, int layer = 0) => HasState(StateGraph.Hash(state), layer);

    public bool HasState(int hash, int layer = 0) => Layer(layer)?.Find(hash) is not null;

    public StateInfo Current(int layer = 0) => Layer(layer)?.Current ?? StateInfo.None;

    /// <summary>
    /// Jumps to a state, or restarts it, and shows its look at once. Behaviours hear of it when the machine next advances, so
    /// that they may call this themselves.
    /// </summary>
    public void Play(string state, int layer = 0, float normalizedTime = 0) =>
        Play(StateGraph.Hash(state), layer, normalizedTime);

    public void Play(int hash, int layer = 0, float normalizedTime = 0) => Layer(layer)?.Play(hash, normalizedTime, 0);

    /// <summary>Like <see cref="Play(string, int, float)"/>, blending from the present look over a share of the state.</summary>
    public void CrossFade(string state, float share, int layer = 0) => CrossFade(StateGraph.Hash(state), share, layer);

    public void CrossFade(int hash, float share, int layer = 0) => Layer(layer)?.Play(hash, 0, share);

    public float GetFloat(string name) =>
        graph is not null && graph.Parameters.TryGetValue(name, out var at) ? Parameters[at] : 0;

    public int GetInt(string name) => (int)GetFloat(name);

    public bool GetBool(string name) => GetFloat(name) != 0;

    public void SetFloat(string name, float value)
    {
        if (graph is not null && graph.Parameters.TryGetValue(name, out var at))
            Parameters[at] = value;
    }

    public void SetInt(string name, int value) => SetFloat(name, value);

    public void SetBool(string name, bool value) => SetFloat(name, value ? 1 : 0);

    /// <summary>A trigger stays set until a transition uses it or it is reset.</summary>
    public void SetTrigger(string name) => SetFloat(name, 1);

    public void ResetTrigger(string name) => SetFloat(name, 0);

    internal StateBehaviour Behaviour(int index) => behaviours[index];

    /// <summary>Time stands still for it in the next frame.</summary>
    internal void HoldFrame() => heldAt = Clock.Frame + 1;

    // Shown at once, so that a view made late in a frame is not drawn once in its final look.
    protected override void OnEnable()
    {
        foreach (var layer in layers)
            layer.Show();
    }

    protected override void OnDisable()
    {
        if (KeepState || IsGone || Node.ActiveInTree)
            return;

        graph?.Defaults.CopyTo(Parameters);
        foreach (var layer in layers)
            layer.Rewind();

        // Whatever lays the hidden view out anew must find it at rest.
        foreach (var property in properties ?? [])
            property?.Rest();
    }

    protected override void OnAnimate()
    {
        if (heldAt == Clock.Frame)
            return;
        var seconds = (RealTime ? Clock.RealDelta : Clock.Delta) * Speed;
        foreach (var layer in layers)
            layer.Advance(seconds);
    }

    private RunningLayer? Layer(int index) => index >= 0 && index < layers.Length ? layers[index] : null;

    private BoundProperty?[] Bind() => [.. graph!.Properties.Select(path => path.Bind(Node))];
}
