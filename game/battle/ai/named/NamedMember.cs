using System.Reflection;

namespace Tideward.Battles.AI;

/// <summary>A member that is <see cref="OpenToTreesAttribute"/>, on a component at or below the node of a tree.</summary>
internal sealed record NamedMember(Component Owner, MemberInfo Member)
{
    public object? Value => Member is FieldInfo stored ? stored.GetValue(Owner) : ((PropertyInfo)Member).GetValue(Owner);

    public bool IsTrue => Value as bool? ?? throw new InvalidCastException(Member.Name + " 不是 bool");

    /// <summary>Throws when there is none, which keeps the tree that asks from starting.</summary>
    public static NamedMember Find(Node node, string className, string name)
    {
        var owner = Array.Find(node.GetAllBelow<Component>(), component => component.GetType().Name == className)
            ?? throw new MissingMemberException("找不到组件：" + className);
        return new(owner, OpenToTreesAttribute.Find(owner, name) ?? throw new MissingMemberException("找不到 " + name));
    }

    public void Invoke() => ((MethodInfo)Member).Invoke(Owner, null);
}
