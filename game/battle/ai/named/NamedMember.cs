using System.Reflection;

namespace Tideward.Battles.AI;

/// <summary>A member that is <see cref="OpenToTreesAttribute"/>, on a component at or below the node of a tree.</summary>
internal sealed record NamedMember(Component Owner, MemberInfo Member)
{
    public const MemberTypes Values = MemberTypes.Field | MemberTypes.Property;

    public object? Value => Member is FieldInfo stored ? stored.GetValue(Owner) : ((PropertyInfo)Member).GetValue(Owner);

    /// <param name="className">With or without its namespace.</param>
    public static Component? FindOwner(Node node, string className) =>
        node.GetAllBelow<Component>()
            .FirstOrDefault(part => part.GetType().Name == className || part.GetType().FullName == className);

    public static NamedMember? Find(Component owner, string name, MemberTypes kinds) =>
        owner.GetType().GetMember(name, kinds, BindingFlags.Public | BindingFlags.Instance)
            .FirstOrDefault(static member => member.IsDefined(typeof(OpenToTreesAttribute))) is { } found
            ? new(owner, found)
            : null;

    public void Invoke() => ((MethodInfo)Member).Invoke(Owner, null);
}
