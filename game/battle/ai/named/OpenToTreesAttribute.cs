namespace Tideward.Battles.AI;

/// <summary>Lets trees read or call a member by its name. Trees can be downloaded, so they reach nothing else.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Method)]
public sealed class OpenToTreesAttribute : Attribute;
