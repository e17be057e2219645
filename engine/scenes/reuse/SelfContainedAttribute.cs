namespace Tideward.Engine.Scenes;

/// <summary>
/// Objects of this class never act on another's reusable thing, so the <see cref="Recycler"/> need not look into them.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SelfContainedAttribute : Attribute;
