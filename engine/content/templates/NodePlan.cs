/*
 * Works out what a template's copies consist of: a tree of node plans with member values and
 * components, everything inherited copied in. Read makes the root and Apply works through its
 * outline line: base first, then settings, then child lines, which call Apply again on the child.
 * What goes wrong with the content is gathered in Problems step by step. Values stay as written
 * until an Assignment is applied or asked for its pictures. Plans that inherit share the
 * Assignment objects of their base, and with them the values already read.
 */
using System.Reflection;

namespace Tideward.Engine.Content;

/// <summary>A node of a template with all that it inherits worked in.</summary>
internal sealed class NodePlan(string name, Origin origin)
{
    /// <summary>
    /// Where two of these classes have a member of the same name, the earlier one in this array
    /// gets the setting.
    /// </summary>
    private static readonly Type[] Shorthands =
        [.. TypeCatalog.All(typeof(Component)).Where(type => type.IsDefined(typeof(ShorthandAttribute)))];

    /// <summary>In a template a placement is always local.</summary>
    private static readonly Dictionary<string, string> NodeKeys = new(StringComparer.OrdinalIgnoreCase)
    {
        ["position"] = nameof(Node.LocalPosition),
        ["angles"] = nameof(Node.LocalAngles),
        ["scale"] = nameof(Node.LocalScale),
        ["active"] = nameof(Node.Active),
        ["layer"] = nameof(Node.Layer),
        ["tag"] = nameof(Node.Tag),
    };

    /// <summary>
    /// Tells ChildAt that a line with this name changes the child instead of adding a sibling.
    /// </summary>
    private bool isInherited;

    public string Name => name;
    public Origin Origin => origin;
    public List<Assignment> Assignments { get; } = [];
    public List<ComponentPlan> Components { get; } = [];
    public List<NodePlan> Children { get; } = [];

    /// <summary>What could not be understood; the rest of the node is built all the same.</summary>
    public List<string> Problems { get; } = [];

    public IEnumerable<Type> ComponentTypes =>
        Components.Select(component => component.Type).Concat(Children.SelectMany(child => child.ComponentTypes));

    /// <summary>
    /// Finds only assets that have been read already, since Shared is empty until a copy or
    /// ReadPictures has asked for the value.
    /// </summary>
    public IEnumerable<Asset> NamedAssets => Components.SelectMany(component => component.Assignments)
        .Select(assignment => assignment.Shared).OfType<Asset>()
        .Concat(Children.SelectMany(child => child.NamedAssets));

    /// <summary>
    /// Node settings are appended and not replaced, so the last one counts: an inherited
    /// active=false followed by active=true is on.
    /// </summary>
    private bool IsOff => Assignments.FindLast(assignment => assignment.Member.Name == nameof(Node.Active))?.SwitchesOff == true;

    /// <summary>
    /// The pictures that its copies show at first. A value that cannot be read is reported when a copy is made.
    /// </summary>
    public IEnumerable<Texture> ReadPictures() => IsOff ? [] : Components.SelectMany(component => component.Assignments)
        .SelectMany(assignment => assignment.ReadPictures())
        .Concat(Children.SelectMany(child => child.ReadPictures()));

    public static NodePlan Read(Outline line)
    {
        var plan = new NodePlan(line.Name, line.Origin);
        plan.Apply(line);
        return plan;
    }

    /// <summary>
    /// The base must come first, because the later steps look up inherited children and components.
    /// Each setting and child line has its own Attempt, so a bad one does not stop the next.
    /// </summary>
    private void Apply(Outline line)
    {
        Attempt(() => InheritFromBase(line));
        foreach (var setting in line.Settings)
            Attempt(() => ApplyNodeSetting(setting));
        foreach (var child in line.Children)
            Attempt(() => ApplyChildLine(child));
    }

    /// <summary>
    /// Problems land in the plan that runs the step, so a child's own faults are listed with the
    /// child. Only a ContentException is held back.
    /// </summary>
    private void Attempt(Action step)
    {
        try
        {
            step();
        }
        catch (ContentException exception)
        {
            Problems.Add(exception.Message);
        }
    }

    private void InheritFromBase(Outline line)
    {
        // The colon must be a word of its own, because the parser does not split at it: "Door :
        // Base" is three words, while "Door: Base" is two and an error.
        if (line.Words is [_, { Text: ":" }, var baseName])
            Inherit(baseName.As<Template>().Plan);
        else if (line.Words.Count != 1)
            throw line.Error("A node is written as: Name [: Base] key=value ...");
    }

    private void Inherit(NodePlan other)
    {
        Assignments.AddRange(other.Assignments);
        Problems.AddRange(other.Problems);
        // Assign changes its list, so each component gets a new one; otherwise a setting here
        // would alter the base as well. The assignments in it stay shared.
        foreach (var component in other.Components)
            Components.Add(component with { Assignments = [.. component.Assignments] });
        foreach (var child in other.Children)
        {
            // The call below repeats this for the child's own children, so the whole copied
            // subtree is marked as inherited.
            var copy = new NodePlan(child.Name, child.Origin) { isInherited = true };
            copy.Inherit(child);
            Children.Add(copy);
        }
    }

    private void ApplyNodeSetting(Setting setting)
    {
        if (NodeKeys.TryGetValue(setting.Key, out var member))
        {
            // A scale of two numbers gets 1 for z, where a plain vector would get 0 and flatten
            // the node: 2,3 becomes 2,3,1. Replacing Items is enough, since vectors are read from
            // them and not from Text. A layer's name is exchanged for what Layers.Named gives.
            var value = member == nameof(Node.LocalScale) && setting.Value.Items is [var x, var y]
                ? setting.Value with { Items = [x, y, x with { Text = "1" }] }
                : member == nameof(Node.Layer) ? setting.Value with { Text = $"{Layers.Named(setting.Value.Text)}" }
                : setting.Value;
            Assignments.Add(new Assignment(Member.Find(typeof(Node), member)!, value));
            return;
        }

        var type = Array.Find(Shorthands, candidate => Member.Find(candidate, setting.Key) is not null)
            ?? throw setting.Value.Origin.Error($"A node has no \"{setting.Key}\".");
        // Adds the component if the node has none that fits, so a shorthand key alone is enough to
        // create it.
        ComponentOf(type).Assign(setting);
    }

    private void ApplyChildLine(Outline line)
    {
        if (line.Name.StartsWith('+'))
            ApplyComponentLine(line);
        else if (line.Name.StartsWith('-'))
            RemoveInherited(line);
        else
            ChildAt(line.Name, line).Apply(line);
    }

    private void ApplyComponentLine(Outline line)
    {
        var typeName = line.Name.TrimStart('+');
        var type = TypeCatalog.Find(typeName, typeof(Component)) ?? throw line.Error($"There is no component \"{typeName}\".");
        // Two plus signs ask for a further component even if one that fits is there; a single one
        // changes the first that fits.
        var component = ComponentOf(type, another: line.Name.StartsWith("++", StringComparison.Ordinal));
        foreach (var setting in line.Settings)
            Attempt(() => component.Assign(setting));
        // Checked last, so the settings count even when the rest of the line is refused.
        if (line.Words.Count > 1 || line.Children.Count > 0)
            throw line.Error("A component takes key=value settings only.");
    }

    /// <summary>A class derived from an inherited component's takes its place and its values.</summary>
    private ComponentPlan ComponentOf(Type type, bool another = false)
    {
        // Matches in both directions. If B derives from A, a line for B turns an existing A into a
        // B with its values kept, and a line for A then changes that B without turning it back.
        var index = Components.FindIndex(known => known.Type.IsAssignableFrom(type) || type.IsAssignableFrom(known.Type));
        if (index >= 0 && !another)
        {
            if (type.IsSubclassOf(Components[index].Type))
                Components[index] = Components[index] with { Type = type };
            return Components[index];
        }

        Components.Add(new ComponentPlan(type, []));
        return Components[^1];
    }

    private void RemoveInherited(Outline line)
    {
        var target = line.Name[1..];
        // The sum makes both removals run, so a child and a component of the same name both go. A
        // component must be named by its exact class, not by a base class.
        if (Children.RemoveAll(child => child.Name == target) + Components.RemoveAll(known => known.Type.Name == target) == 0)
            throw line.Error($"\"{name}\" has no child or component \"{target}\" to remove.");
    }

    private NodePlan ChildAt(string path, Outline line)
    {
        // Every step but the last must exist already. For Arm/Hand, Arm is looked up here and Hand
        // is then settled within Arm.
        if (path.Split('/', 2) is [var first, var rest])
            return (Children.Find(child => child.Name == first) ?? throw line.Error($"\"{name}\" has no \"{first}\"."))
                .ChildAt(rest, line);
        // A plain name matches only an inherited child, so two lines "Lamp" in one template make
        // two lamps. At the end of a path, path differs from line.Name, so a child written earlier
        // in this template is found as well.
        if (Children.Find(child => child.Name == path && (child.isInherited || path != line.Name)) is { } known)
            return known;
        Children.Add(new NodePlan(path, line.Origin));
        return Children[^1];
    }
}

internal sealed record ComponentPlan(Type Type, List<Assignment> Assignments)
{
    /// <summary>
    /// Lets PartBinding leave alone a member that the template sets. Names are compared, so an
    /// assignment made for the base class still counts after ComponentOf has changed the type.
    /// </summary>
    public bool Sets(Member member)
    {
        foreach (var assignment in Assignments)
        {
            if (assignment.Member.Name == member.Name)
                return true;
        }

        return false;
    }

    public void Assign(Setting setting)
    {
        var member = Member.Require(Type, setting);
        // Keeps one assignment for a member, so a new value replaces an inherited one. The value
        // is not read yet, so one that cannot be read shows up only later.
        Assignments.RemoveAll(earlier => earlier.Member.Name == member.Name);
        Assignments.Add(new Assignment(member, setting.Value));
    }
}

/// <summary>One value for one member. Values that copies can share are read once; the others are read for each copy.</summary>
internal sealed class Assignment(Member member, OutlineValue value)
{
    public Member Member => member;
    public Origin Origin => value.Origin;
    public object? Shared { get; private set; }

    /// <summary>
    /// The type is tested first, so only bool values are read for this.
    /// </summary>
    public bool SwitchesOff => member.Type == typeof(bool) && Read(null) is false;

    public void ApplyTo(object target, OutlineValues.Resolver? resolver = null) => member.Set(target, Read(resolver));

    public IEnumerable<Texture> ReadPictures()
    {
        // Goes by the declared type, so that values which cannot hold a picture are not read ahead
        // of time.
        if (!typeof(Sprite).IsAssignableFrom(member.Type) && !typeof(IPictured).IsAssignableFrom(member.Type)
            && member.Type != typeof(Texture) && member.Type != typeof(FrameList))
        {
            return [];
        }

        try
        {
            return Read(null) switch
            {
                Sprite sprite => [sprite.Texture],
                Texture texture => [texture],
                FrameList frames => Enumerable.Range(0, frames.Count).Select(frame => frames[frame].Texture),
                IPictured other => other.Pictures,
                _ => [],
            };
        }
        catch (ContentException)
        {
            return [];
        }
    }

    private object? Read(OutlineValues.Resolver? resolver)
    {
        // Once Shared is set, the resolver is no longer asked. A null result is not kept and is
        // read again next time.
        var read = Shared ?? OutlineValues.Read(value, member.Type, resolver);
        // The test of Kind applies to all the types before it. So speed=5 is read once for all
        // copies, while a record, an array or a list is built anew for each, and no copy can
        // change another's.
        if (read is ValueType or string or Asset or Curve or Gradient && value.Kind != ValueKind.Record)
            Shared = read;
        return read;
    }
}
