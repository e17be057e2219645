using System.Collections.Concurrent;

namespace Tideward.Engine.Animation;

/// <summary>
/// States, the clips they play and the transitions between them, as written in a ".graph" file (see README.md in
/// engine/animation). A <see cref="StateMachine"/> runs one.
/// </summary>
[AssetKind(".graph", ManyPerFile = true)]
public sealed class StateGraph : Asset
{
    private static readonly ConcurrentDictionary<string, int> Hashes = [];
    private static int lastHash;

    private StateGraph()
    {
    }

    public bool RealTime { get; internal set; }

    /// <summary>The states of all layers.</summary>
    public IEnumerable<GraphState> States => Layers.SelectMany(layer => layer.States);

    internal List<GraphLayer> Layers { get; } = [];

    /// <summary>Kept for the graphs that inherit from this one.</summary>
    internal List<Outline> Lines { get; } = [];

    /// <summary>Each parameter's place in <see cref="Defaults"/>.</summary>
    internal Dictionary<string, int> Parameters { get; } = [];

    internal List<float> Defaults { get; } = [];

    internal List<PropertyPath> Properties { get; } = [];

    internal List<Func<StateBehaviour>> Behaviours { get; } = [];

    public static StateGraph Read(AssetSource source)
    {
        var graph = new StateGraph();
        new GraphReader(graph).Read(source.Outline);
        return graph;
    }

    /// <summary>A number that stands for a state's name throughout the run. It is never 0 or negative.</summary>
    public static int Hash(string stateName) => Hashes.GetOrAdd(stateName, static _ => Interlocked.Increment(ref lastHash));
}

/// <summary>States of which one is current at a time. The first is where the layer starts.</summary>
internal sealed class GraphLayer
{
    public List<GraphState> States { get; } = [];

    public List<Transition> FromAnyState { get; } = [];

    public GraphState? Find(int hash)
    {
        foreach (var state in States)
        {
            if (state.Hash == hash)
                return state;
        }

        return null;
    }
}
