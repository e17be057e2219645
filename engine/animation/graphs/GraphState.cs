namespace Tideward.Engine.Animation;

/// <summary>One state of a graph, with its clip: the properties it moves and the operations it calls on the way.</summary>
public sealed class GraphState(string name)
{
    public string Name { get; } = name;

    public int Hash { get; } = StateGraph.Hash(name);

    /// <summary>Seconds of one pass.</summary>
    public float Length { get; internal set; }

    public bool Loops { get; internal init; }

    internal float Speed { get; init; } = 1;

    /// <summary>The parameter that multiplies the speed, if any.</summary>
    internal int? SpeedParameter { get; init; }

    internal List<PropertyTrack> Tracks { get; } = [];

    internal List<ClipEvent> Events { get; } = [];

    internal List<Transition> Transitions { get; } = [];

    /// <summary>Places in <see cref="StateGraph.Behaviours"/>.</summary>
    internal List<int> Behaviours { get; } = [];
}

/// <summary>Where a layer stands. The normalised time counts passes, and keeps growing after a clip has ended.</summary>
public readonly record struct StateInfo(string Name, int Hash, float Length, float NormalizedTime)
{
    public static readonly StateInfo None = new("", 0, 0, 0);
}

/// <summary>
/// The keys of one of <see cref="StateGraph.Properties"/>; those of a shift are added to the property's own value.
/// </summary>
internal readonly record struct PropertyTrack(int Property, Keyframes Keys, bool IsShift);
