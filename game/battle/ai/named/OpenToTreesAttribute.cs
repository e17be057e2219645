using System.Reflection;

namespace Tideward.Battles.AI;

/// <summary>Lets trees read or call a member by its name. Trees can be downloaded, so they reach nothing else.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Method)]
public sealed class OpenToTreesAttribute : Attribute
{
    internal static MemberInfo? Find(Component component, string name) =>
        Array.Find(component.GetType().GetMember(name), static member => member.IsDefined(typeof(OpenToTreesAttribute)));
}
