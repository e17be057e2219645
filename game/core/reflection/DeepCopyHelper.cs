using System.Collections;
using System.Reflection;

namespace Tideward.Core;

/// <summary>Whether a copy also takes the properties of its top object. Nested objects are always copied by field.</summary>
public enum DeepCopyType
{
    FieldOnly,
    ContainsProperty,
}

/// <summary>Copies trees of plain data through their public fields.</summary>
public static class DeepCopyHelper
{
    private static readonly MethodInfo ShallowCopy =
        typeof(object).GetMethod(nameof(MemberwiseClone), BindingFlags.Instance | BindingFlags.NonPublic)!;

    public static T? DeepCopy<T>(T? value) => (T?)CopyValue(value);

    public static object? CopyValue(object? value, DeepCopyType kind = DeepCopyType.FieldOnly)
    {
        if (value is null or string or decimal or Enum)
            return value;
        var type = value.GetType();
        if (type.IsPrimitive || IsSimpleStructure(type))
            return value;
        if (value is Array array)
            return CopyArray(array);
        if (type.IsKindOf(typeof(List<>)))
            return CopyList((IList)value);
        if (type.IsKindOf(typeof(Dictionary<,>)))
            return CopyMap((IDictionary)value);
        return type.IsGenericType ? ShallowCopy.Invoke(value, null) : CopyObject(value, kind);
    }

    private static bool IsSimpleStructure(Type type) =>
        type.IsValueType && type.Namespace is "System" or "System.Numerics" or "Tideward.Engine.Values";

    private static Array CopyArray(Array source)
    {
        var copy = Array.CreateInstanceFromArrayType(source.GetType(), source.Length);
        for (var i = 0; i < source.Length; i++)
            copy.SetValue(CopyValue(source.GetValue(i)), i);
        return copy;
    }

    private static IList CopyList(IList source)
    {
        var copy = (IList)Activator.CreateInstance(source.GetType())!;
        foreach (var element in source)
            copy.Add(CopyValue(element));
        return copy;
    }

    private static IDictionary CopyMap(IDictionary source)
    {
        var copy = (IDictionary)Activator.CreateInstance(source.GetType())!;
        foreach (DictionaryEntry entry in source)
            copy.Add(entry.Key, CopyValue(entry.Value));
        return copy;
    }

    private static object CopyObject(object source, DeepCopyType kind)
    {
        var copy = Activator.CreateInstance(source.GetType())!;
        foreach (var field in source.GetType().GetFields(ReflUtils.PublicInstance))
            field.SetValue(copy, CopyValue(field.GetValue(source)));
        if (kind == DeepCopyType.ContainsProperty)
        {
            foreach (var property in ReflUtils.GetMembers(source.GetType(), ReflUtils.PublicInstance).OfType<PropertyInfo>())
                CopyProperty(property, source, copy);
        }
        return copy;
    }

    private static void CopyProperty(PropertyInfo property, object source, object copy)
    {
        if (property.GetGetMethod() is null || property.GetSetMethod() is null || property.GetIndexParameters().Length > 0)
            return;
        try
        {
            property.SetValue(copy, CopyValue(property.GetValue(source)));
        }
        catch (Exception failure) when (failure is TargetInvocationException or MissingMethodException)
        {
            // A property that refuses, or holds something that is not plain data, keeps the value of a new object.
        }
    }
}
