using System.Collections.Concurrent;
using System.Reflection;

namespace Tideward.Engine.Content;

/// <summary>
/// Binds a member of a component to the nearest node below with the member's name (or the given name or path; "." is its
/// own node), or to that node's component. An array takes the node's children. A missing part is an error of the content.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class PartAttribute(string? path = null) : Attribute
{
    public string? Path => path;
    public bool Optional { get; init; }
}

internal static class PartBinding
{
    private static readonly ConcurrentDictionary<Type, (Member Member, PartAttribute Part)[]> PartsByType = [];

    /// <summary>Members that the <paramref name="plan"/> sets itself are left to it.</summary>
    /// <param name="isCheck">Also reports a name that another node, just as near, has too. The running game needn't look for it.</param>
    public static void Bind(Component component, Action<string> report, ComponentPlan? plan = null, bool isCheck = false)
    {
        foreach (var (member, part) in PartsOf(component.GetType()))
        {
            if (plan is not null && plan.Sets(member))
                continue;
            var path = part.Path ?? member.Name;
            if (isCheck && path != "." && component.Node.HasTwinsBelow(path.Split('/')[0]))
                report($"{component} has a part \"{path}\", and two nodes of that name are equally near. Write the way to the right one.");
            var node = path == "." ? component.Node : component.Node.FindNearest(path);
            if (node is not null && Take(node, member.Type) is { } found)
                member.Set(component, found);
            else if (!part.Optional)
                report($"{component} needs a part \"{path}\" that is a {member.Type.Name}.");
        }
    }

    public static object? Take(Node node, Type type)
    {
        if (type.GetElementType() is { } element)
            return TakeChildren(node, element);
        return type == typeof(Node) ? node : node.Get(type);
    }

    private static Array TakeChildren(Node node, Type element)
    {
        var items = node.Children.Select(child => Take(child, element)).OfType<object>().ToArray();
        var array = Array.CreateInstance(element, items.Length);
        items.CopyTo(array, 0);
        return array;
    }

    /// <summary>Looked up once for each class, on any thread.</summary>
    public static (Member Member, PartAttribute Part)[] PartsOf(Type type) => PartsByType.GetOrAdd(type, static type =>
    [
        .. from member in Member.AllOf(type)
           let part = member.Info.GetCustomAttribute<PartAttribute>()
           where part is not null
           select (member, part),
    ]);
}
