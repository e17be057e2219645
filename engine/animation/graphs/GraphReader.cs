/*
 * Turns the outline of a state graph into parameters, layers, states, tracks, events and
 * transitions, and throws an error at the line that is wrong. Read first merges the lines of a
 * base graph with the entry's own, then reads the parameters, then the layers. That order matters,
 * because speeds and conditions look parameters up by name and store only their index. Within a
 * layer, the states are likewise read before the transitions that point to them.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Tideward.Engine.Animation;

/// <summary>Fills a <see cref="StateGraph"/> from its lines.</summary>
internal sealed partial class GraphReader(StateGraph graph)
{
    /// <summary>A state without a clip is over as soon as it has begun.</summary>
    private const float ShortestLength = 0.001f;

    /// <summary>
    /// Filled by ReadParameter and asked by ReadCondition, which marks the conditions that test a
    /// trigger.
    /// </summary>
    private readonly HashSet<string> triggers = [];

    public void Read(Outline entry)
    {
        // A base graph hands over its lines, not its finished states, so all of them are read
        // again together with the entry's own.
        if (entry.Words is [_, { Text: ":" }, var baseName])
        {
            var inherited = baseName.As<StateGraph>();
            graph.RealTime = inherited.RealTime;
            graph.Lines.AddRange(inherited.Lines);
        }

        graph.RealTime = entry.Get("realTime", graph.RealTime);
        entry.Children.ForEach(AddOrReplace);
        foreach (var line in graph.Lines.Where(IsParameter))
            ReadParameter(line);

        // States that stand directly under the entry form the first layer, so there must be one
        // even if the graph has "layer" lines.
        ReadLayer(entry, graph.Lines.Where(line => !IsParameter(line) && line.Name != "layer").ToList());
        foreach (var line in graph.Lines.Where(line => line.Name == "layer"))
            ReadLayer(line, line.Children);
    }

    private static bool IsParameter(Outline line) => line.Name is "flag" or "trigger" or "number";

    [GeneratedRegex(@"^(?<not>!)?(?<name>\w+)\s*(?:(?<sign>==|!=|>|<)\s*(?<operand>-?\d+(?:\.\d+)?))?$")]
    private static partial Regex ConditionSyntax { get; }

    private void AddOrReplace(Outline line)
    {
        // Only a state replaces an inherited line, and it does so whole and in its old place: the
        // first state stays first, which is where a layer starts. Other lines are appended.
        var inherited = graph.Lines.FindIndex(known =>
            line.Name == "state" && known.Name == "state" && known.Word(1).Text == line.Word(1).Text);
        if (inherited >= 0)
        {
            graph.Lines[inherited] = line;
        }
        else
        {
            graph.Lines.Add(line);
        }
    }

    private void ReadParameter(Outline line)
    {
        foreach (var name in line.Words.Skip(1).Select(word => word.Text))
        {
            // The index is the place of the default that is added next. A name declared again, for
            // instance over a base graph, gets a new index, and later lookups find that one.
            graph.Parameters[name] = graph.Defaults.Count;
            graph.Defaults.Add(line.Get("default", 0f));
            if (line.Name == "trigger")
                triggers.Add(name);
        }
    }

    private void ReadLayer(Outline owner, List<Outline> lines)
    {
        var layer = new GraphLayer();
        layer.States.AddRange(lines.Where(line => line.Name == "state").Select(ReadState));
        graph.Layers.Add(layer.States.Count > 0 ? layer : throw owner.Error("There must be at least one state."));
        // A second pass, since a transition may lead to a state that is written further down.
        // Targets are sought in this layer only.
        foreach (var line in lines)
        {
            // The length turns a fadeShare into seconds. Lines under "any" have no single source
            // state, so their share counts as seconds.
            var (transitions, length) = line.Name switch
            {
                "state" when StateOf(line, layer) is var state => (state.Transitions, state.Length),
                "any" => (layer.FromAnyState, 1),
                _ => throw line.Error($"A graph has no \"{line.Name}\" lines."),
            };
            // An explicit fade wins over fadeShare, which is a share of the state being left: 0.25
            // of a 2 second state gives 0.5 seconds.
            transitions.AddRange(line.Children.Where(child => child.Name == "to").Select(child => new Transition(
                StateOf(child, layer),
                [.. child.Get<string[]>("when", []).Select(text => ReadCondition(child, text))],
                child.Get("after", float.NegativeInfinity),
                child.Get("fade", child.Get("fadeShare", 0f) * length))));
        }
    }

    private static GraphState StateOf(Outline line, GraphLayer layer) =>
        layer.Find(StateGraph.Hash(line.Word(1).Text)) ?? throw line.Error($"There is no state \"{line.Word(1)}\".");

    private GraphState ReadState(Outline line)
    {
        var state = new GraphState(line.Word(1).Text)
        {
            Loops = line.Get("loop", false),
            Speed = line.Get("speed", 1f),
            SpeedParameter = line["speedBy"] is { } name ? ParameterOf(line, name.Text) : null,
        };
        foreach (var child in line.Children.Where(child => child.Name != "to"))
            ReadStateLine(state, child);

        // Sorted by time because RunningLayer walks the events in order, forwards or backwards.
        // The array is filled before the list is cleared.
        ClipEvent[] events = [.. state.Events.OrderBy(raised => raised.Time)];
        state.Events.Clear();
        state.Events.AddRange(events);
        var moments = state.Tracks.Select(track => track.Keys.End).Concat(events.Select(raised => raised.Time));
        // Without a "length" the clip lasts until its latest key or event: keys up to 0.5 and an
        // event at 0.8 give 0.8. The lower limit also keeps the play head from dividing by zero.
        state.Length = Math.Max(ShortestLength, line.Get("length", moments.DefaultIfEmpty().Max()));
        return state;
    }

    private void ReadStateLine(GraphState state, Outline line)
    {
        switch (line.Name)
        {
            case "set" or "shift":
                state.Tracks.Add(ReadTrack(line, state.Loops));
                break;
            case "event":
                var argument = line.Words.ElementAtOrDefault(3)?.Text;
                state.Events.Add(new ClipEvent(line.Word(1).As<float>(), line.Word(2).Text, argument));
                break;
            case ['+', .. var name]:
                // The state keeps only the place of the behaviour, so it must be noted before the
                // list grows.
                state.Behaviours.Add(graph.Behaviours.Count);
                graph.Behaviours.Add(ReadBehaviour(line, name));
                break;
            default:
                throw line.Error($"A state has no \"{line.Name}\" lines.");
        }
    }

    /// <summary>
    /// The type and the members are resolved once; every call of the returned function then makes a
    /// new instance with the same settings.
    /// </summary>
    private static Func<StateBehaviour> ReadBehaviour(Outline line, string name)
    {
        var type = TypeCatalog.Find(name, typeof(StateBehaviour)) ?? throw line.Error($"There is no state behaviour \"{name}\".");
        var assignments = line.Settings.ConvertAll(setting => new Assignment(Member.Require(type, setting), setting.Value));
        StateBehaviour Make()
        {
            var behaviour = (StateBehaviour)Activator.CreateInstance(type)!;
            foreach (var assignment in assignments)
                assignment.ApplyTo(behaviour);
            return behaviour;
        }

        // Made once here, so that a wrong setting is reported when the graph is read and not in the middle of a battle.
        Make();
        return Make;
    }

    private PropertyTrack ReadTrack(Outline line, bool loops)
    {
        var path = PropertyPath.Read(line.Word(1).Text, line.Word(2));
        if (!graph.Properties.Contains(path))
            graph.Properties.Add(path);

        var isShift = line.Name == "shift";
        // Numbers left out of a tuple are neutral: 1 for a scale or a colour, so that a colour
        // without alpha is opaque, but 0 for a shift, which is added.
        var missing = !isShift && (path.Member.Name == nameof(Node.LocalScale) || path.Member.Type == typeof(Color)) ? 1 : 0;
        return new PropertyTrack(graph.Properties.IndexOf(path), Keyframes.Read(line, loops, missing: missing), isShift);
    }

    private Condition ReadCondition(Outline line, string text)
    {
        var parts = ConditionSyntax.Match(text) is { Success: true } match
            ? match.Groups
            : throw line.Error($"\"{text}\" is no condition; write Fire, !Fire or \"BulletNum > 0\".");
        // A bare name means "not 0" and "!Fire" means "is 0", as the operand is 0 when none is
        // written. "BulletNum > 0" becomes Above with 0.
        var comparison = parts["sign"].Value switch
        {
            "==" => Comparison.Is,
            ">" => Comparison.Above,
            "<" => Comparison.Below,
            _ => parts["not"].Success ? Comparison.Is : Comparison.IsNot,
        };
        var operand = parts["operand"].Success ? float.Parse(parts["operand"].Value, CultureInfo.InvariantCulture) : 0;
        var name = parts["name"].Value;
        return new Condition(ParameterOf(line, name), comparison, operand, triggers.Contains(name));
    }

    private int ParameterOf(Outline line, string name) =>
        graph.Parameters.TryGetValue(name, out var index) ? index : throw line.Error($"There is no parameter \"{name}\".");
}
