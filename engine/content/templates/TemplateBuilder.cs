/*
 * Turns a plan into live nodes in passes: Grow makes the tree with its components and sets the
 * nodes' own values, then Build binds the components, and last it sets their values. References
 * and reports start from the node in current, which is therefore set before each binding or round
 * of assignments. A failed assignment is reported and doesn't stop the others. Spawn runs this
 * with a fresh builder and calls FinishBuilding on the root at the end.
 */
namespace Tideward.Engine.Content;

/// <summary>
/// Makes the nodes of a plan: first the tree, then its parts and values, so that references find their targets.
/// </summary>
internal sealed class TemplateBuilder(Action<string> report, bool isCheck = false)
{
    /// <summary>
    /// Filled by Grow, a node's components before its children's. Nothing clears it, so a builder
    /// is good for one Build.
    /// </summary>
    private readonly List<(Component Component, ComponentPlan Plan)> made = [];
    private Node current = null!;

    private OutlineValues.Resolver Resolver => field ??= Resolve;

    public static Node Spawn(NodePlan plan, Node? parent, Template? template, bool? active = null)
    {
        var root = new TemplateBuilder(Log.Error).Build(plan, parent);
        root.Template = template;
        template?.Retain();
        root.Active = active ?? root.Active;
        root.FinishBuilding();
        return root;
    }

    public Node Build(NodePlan plan, Node? parent)
    {
        var root = new Node(plan.Name, parent, beingBuilt: true);
        Grow(root, plan);
        var reportPart = ReportAtCurrent;
        foreach (var (component, componentPlan) in made)
        {
            current = component.Node;
            PartBinding.Bind(component, reportPart, componentPlan, isCheck);
        }

        // A loop of its own, since a value may refer to a component later in the list, which must
        // be bound by then.
        foreach (var (component, componentPlan) in made)
            Assign(component, component.Node, componentPlan.Assignments);
        return root;
    }

    private void ReportAtCurrent(string problem) => report($"{current.Plan!.Origin}: {problem}");

    private void Grow(Node node, NodePlan plan)
    {
        // Comes first, as ReportAtCurrent reads the origin from it.
        node.Plan = plan;
        plan.Problems.ForEach(report);
        Assign(node, node, plan.Assignments);
        foreach (var componentPlan in plan.Components)
        {
            var component = (Component)Activator.CreateInstance(componentPlan.Type, nonPublic: true)!;
            node.Attach(component);
            made.Add((component, componentPlan));
        }

        foreach (var child in plan.Children)
            Grow(new Node(child.Name, node), child);
    }

    private void Assign(object target, Node node, List<Assignment> assignments)
    {
        current = node;
        foreach (var assignment in assignments)
        {
            try
            {
                assignment.ApplyTo(target, Resolver);
            }
            catch (Exception exception)
            {
                report(exception is ContentException ? exception.Message : $"{assignment.Origin}: {exception.Message}");
            }
        }
    }

    /// <summary><c>@name</c> is the nearest node of that name: below this one, else below each ancestor in turn.</summary>
    private object? Resolve(OutlineValue value, Type type)
    {
        // Null tells the caller that nothing was looked up: the text is no reference, or the
        // target is a string or a collection.
        if (!value.IsReference || type == typeof(string) || typeof(System.Collections.IEnumerable).IsAssignableFrom(type))
            return null;
        var path = value.Text[1..];
        for (var scope = current; scope is not null; scope = scope.Parent)
        {
            if ((path == "." || scope.Name == path ? scope : scope.FindNearest(path)) is { } node)
                return PartBinding.Take(node, type) ?? throw value.Origin.Error($"\"{path}\" has no {type.Name}.");
        }

        throw value.Origin.Error($"There is no node \"{path}\".");
    }
}
