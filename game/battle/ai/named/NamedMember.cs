using System.Reflection;

namespace Tideward.Battles.AI;

/// <summary>A member that is <see cref="OpenToTreesAttribute"/>, on a component at or below the node of a tree.</summary>
internal readonly record struct NamedMember(Component Owner, MemberInfo Member)
{
    public const MemberTypes Values = MemberTypes.Field | MemberTypes.Property;

    // Cached, since every monster looks it up again in each of its lives.
    private static readonly Dictionary<(Type Class, string Name, MemberTypes Kinds), MemberInfo?> Known = [];

    public object? Value => Member is FieldInfo stored ? stored.GetValue(Owner) : ((PropertyInfo)Member).GetValue(Owner);

    /// <param name="className">With or without its namespace.</param>
    public static Component? FindOwner(Node node, string className)
    {
        using var parts = BattleInstancePool.Lend<Component>();
        node.CollectBelow(parts.Items);
        foreach (var part in parts)
        {
            if (part.GetType().Name == className || part.GetType().FullName == className)
                return part;
        }

        return null;
    }

    public static NamedMember? Find(Component owner, string name, MemberTypes kinds)
    {
        var key = (owner.GetType(), name, kinds);
        if (!Known.TryGetValue(key, out var found))
        {
            Known[key] = found = owner.GetType().GetMember(name, kinds, BindingFlags.Public | BindingFlags.Instance)
                .FirstOrDefault(static member => member.IsDefined(typeof(OpenToTreesAttribute)));
        }

        return found is null ? null : new(owner, found);
    }

    public void Invoke() => ((MethodInfo)Member).Invoke(Owner, null);
}
