using System.Runtime.InteropServices;

namespace Tideward.Engine.Scenes;

// What is destroyed leaves all look-ups at once, except those made from inside the destroyed tree: its clean-up needs them.
public sealed partial class Node
{
    /// <summary>For loops that must not allocate. Components destroyed in this frame are still among them.</summary>
    public ReadOnlySpan<Component> Components => CollectionsMarshal.AsSpan(components);

    /// <summary>On an active node the component is created and enabled before this returns.</summary>
    public T Add<T>()
        where T : Component, new() => Add(new T());

    public Component Add(Type type) => Add((Component)Activator.CreateInstance(type, nonPublic: true)!);

    /// <summary>Adds a component whose values the caller has set already, so that its creation hook sees them.</summary>
    public T Add<T>(T component)
        where T : Component
    {
        Attach(component);
        PartBinding.Bind(component, Log.Error);
        component.Reconcile();
        return component;
    }

    public T GetOrAdd<T>()
        where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>The first component of that class or interface.</summary>
    public T? Get<T>()
        where T : class
    {
        foreach (var component in components)
        {
            if (component is T match && !component.IsRemoved)
                return match;
        }

        return null;
    }

    public Component? Get(Type type)
    {
        foreach (var component in components)
        {
            if (type.IsInstanceOfType(component) && !component.IsRemoved)
                return component;
        }

        return null;
    }

    public T[] GetAll<T>()
        where T : class => [.. components.Where(component => !component.IsRemoved).OfType<T>()];

    /// <summary>On this node or the nearest above.</summary>
    public T? GetAbove<T>()
        where T : class => Get<T>() ?? Parent?.GetAbove<T>();

    /// <summary>On this node or below, in tree order.</summary>
    public T? GetBelow<T>(bool includeInactive = false)
        where T : class
    {
        if (Get<T>() is { } own)
            return own;
        foreach (var child in children)
        {
            if (Sees(child, includeInactive) && child.GetBelow<T>(includeInactive) is { } found)
                return found;
        }

        return null;
    }

    public T[] GetAllBelow<T>(bool includeInactive = false)
        where T : class
    {
        var found = Scratch<T>.Items;
        CollectBelow(found, includeInactive);
        var all = found.ToArray();
        found.Clear();
        return all;
    }

    /// <summary>Appends to the caller's list, for code that must not allocate.</summary>
    public void CollectBelow<T>(List<T> found, bool includeInactive = false)
        where T : class
    {
        foreach (var component in components)
        {
            if (component is T match && !component.IsRemoved)
                found.Add(match);
        }

        foreach (var child in children)
        {
            if (Sees(child, includeInactive))
                child.CollectBelow(found, includeInactive);
        }
    }

    /// <summary>A child by name, or a descendant by a path with "/".</summary>
    public Node? Find(ReadOnlySpan<char> path)
    {
        var slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        foreach (var child in children)
        {
            if (Sees(child) && name.SequenceEqual(child.Name))
                return slash < 0 ? child : child.Find(path[(slash + 1)..]);
        }

        return null;
    }

    /// <summary>The component at a path, for what a template is known to have. Its lack is an error that names it.</summary>
    public T Require<T>(string path)
        where T : class => Find(path)?.Get<T>() ?? throw new InvalidOperationException($"{Path}/{path} has no {typeof(T).Name}.");

    /// <summary>This node or the first below it with that name, depth first.</summary>
    public Node? FindDeep(string name, bool includeInactive = true)
    {
        if (!includeInactive && !ActiveInTree)
            return null;
        if (Name == name)
            return this;
        foreach (var child in children)
        {
            if (Sees(child) && child.FindDeep(name, includeInactive) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>
    /// The shallowest descendant with that name, in any case; each further step of a path searches on from there.
    /// </summary>
    public Node? FindNearest(ReadOnlySpan<char> path)
    {
        for (var (depth, goesDeeper) = (1, true); goesDeeper; depth++)
        {
            goesDeeper = false;
            if (FindAtDepth(path, depth, ref goesDeeper) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>Whether the nearest depth with that name has it more than once.</summary>
    internal bool HasTwinsBelow(string name)
    {
        for (var depth = children; depth.Count > 0; depth = [.. depth.SelectMany(node => node.children)])
        {
            if (depth.Count(node => node.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) is > 0 and var found)
                return found > 1;
        }

        return false;
    }

    internal void Attach(Component component)
    {
        components.Add(component);
        component.Attach(this);
    }

    private Node? FindAtDepth(ReadOnlySpan<char> path, int depth, ref bool goesDeeper)
    {
        if (depth == 0)
        {
            goesDeeper |= children.Count > 0;
            var slash = path.IndexOf('/');
            if (!(slash < 0 ? path : path[..slash]).Equals(Name, StringComparison.OrdinalIgnoreCase))
                return null;
            return slash < 0 ? this : FindNearest(path[(slash + 1)..]);
        }

        foreach (var child in children)
        {
            if (Sees(child) && child.FindAtDepth(path, depth - 1, ref goesDeeper) is { } found)
                return found;
        }

        return null;
    }

    private bool Sees(Node child, bool includeInactive = true) => (IsGone || !child.IsGone) && (includeInactive || child.active);

    /// <summary>Empty between look-ups, which run no hooks and so never meet in it.</summary>
    private static class Scratch<T>
    {
        public static readonly List<T> Items = [];
    }
}
