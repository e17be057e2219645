namespace Tideward.Core;

// Finding, clearing and filling the children of a node.
public static partial class GameTools
{
    /// <summary>The node itself or the first below it with that name, active or not.</summary>
    public static Node? GetChild(Node node, string name) => node.FindDeep(name);

    public static T? GetChildComponent<T>(Node node, string name)
        where T : class => node.FindDeep(name)?.Get<T>();

    public static Node? FindByName(IEnumerable<Node> nodes, string name) => nodes.FirstOrDefault(node => node.Name == name);

    public static T? FindByName<T>(IEnumerable<T> components, string name)
        where T : Component => components.FirstOrDefault(component => component.Node.Name == name);

    /// <summary>On the node and its active descendants.</summary>
    public static void DestroyAllComponents<T>(Node node, bool inclusiveSubClass)
        where T : Component
    {
        foreach (var component in node.GetAllBelow<T>())
        {
            if (inclusiveSubClass || component.GetType() == typeof(T))
                component.Destroy();
        }
    }

    /// <summary>Shows a cell for each item: children are reused by position, missing ones copied, spare ones hidden.</summary>
    public static C[] RefreshChild<C, I>(Node container, IEnumerable<I> items, Node template, Action<C, I> setUp)
        where C : class => RefreshChild(container, items, template.Copy, setUp);

    /// <inheritdoc cref="RefreshChild{C, I}(Node, IEnumerable{I}, Node, Action{C, I})"/>
    public static C[] RefreshChild<C, I>(Node container, IEnumerable<I> items, Template template, Action<C, I> setUp)
        where C : class => RefreshChild(container, items, template.Spawn, setUp);

    private static C[] RefreshChild<C, I>(Node container, IEnumerable<I> items, Func<Node, Node> newChild, Action<C, I> setUp)
        where C : class
    {
        var children = container.Children.Where(child => !child.IsGone).ToList();
        List<C> cells = [];
        foreach (var item in items)
        {
            if (cells.Count == children.Count)
                children.Add(newChild(container));
            var child = children[cells.Count];
            cells.Add(child.Get<C>() ?? throw new InvalidOperationException($"{child.Path} has no {typeof(C).Name}."));
            setUp(cells[^1], item);
        }

        for (var i = 0; i < children.Count; i++)
            children[i].Active = i < cells.Count;
        return [.. cells];
    }
}
