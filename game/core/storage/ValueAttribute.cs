namespace Tideward.Core;

/// <summary>Marks a public static field of a local store as one that its file keeps, under the field's name.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ValueAttribute : Attribute;
