/*
 * Copies a value by its runtime type. CopyValue returns plain values as they are and sends arrays,
 * lists, dictionaries and other objects to their own methods, which call it again for what they
 * hold. Objects are created anew and filled through a Layout, built once for each class and
 * cached. Nothing records what has been copied, so an object reached by two paths is copied twice,
 * and a cycle would never end.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using Code = System.Linq.Expressions.Expression;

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
    /// <summary>
    /// MemberwiseClone is protected, so it can be called on a foreign object only through
    /// reflection.
    /// </summary>
    private static readonly MethodInfo ShallowCopy =
        typeof(object).GetMethod(nameof(MemberwiseClone), BindingFlags.Instance | BindingFlags.NonPublic)!;

    private static readonly ConcurrentDictionary<Type, Layout> Layouts = [];

    public static T? DeepCopy<T>(T? value) => (T?)CopyValue(value);

    public static object? CopyValue(object? value, DeepCopyType kind = DeepCopyType.FieldOnly)
    {
        if (value?.GetType() is not { } type || IsPlain(type))
            return value;
        if (value is Array array)
            return CopyArray(array);
        if (type.IsKindOf(typeof(List<>)))
            return CopyList((IList)value);
        if (type.IsKindOf(typeof(Dictionary<,>)))
            return CopyMap((IDictionary)value);
        // Other generic types get a shallow clone: objects that their fields refer to are shared
        // with the source.
        return type.IsGenericType ? ShallowCopy.Invoke(value, null) : CopyObject(value, kind);
    }

    /// <summary>
    /// Plain values can be shared or assigned whole. A struct from any other namespace is copied
    /// field by field, since it may hold references.
    /// </summary>
    private static bool IsPlain(Type type) => type.IsEnum || type == typeof(string)
        || (type.IsValueType && type.Namespace is "System" or "System.Numerics" or "Tideward.Engine.Values");

    private static Array CopyArray(Array source)
    {
        // Clone keeps the size and shape, and for plain elements that is all. Other elements are
        // replaced through a single index, so such an array must have one dimension.
        var copy = (Array)source.Clone();
        if (IsPlain(source.GetType().GetElementType()!))
            return copy;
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
        // Needs a constructor without parameters and runs it, so whatever is not copied, such as
        // private fields, holds what that constructor leaves there.
        var copy = Activator.CreateInstance(source.GetType())!;
        var layout = Layouts.GetOrAdd(source.GetType(), Layout.Of);
        layout.CopyPlainFields(source, copy);
        foreach (var field in layout.OtherFields)
            field.SetValue(copy, CopyValue(field.GetValue(source)));
        // Properties come after the fields, so a setter already finds the copied fields in place.
        if (kind == DeepCopyType.ContainsProperty)
        {
            foreach (var property in ReflUtils.GetMembers(source.GetType(), ReflUtils.PublicInstance).OfType<PropertyInfo>())
                CopyProperty(property, source, copy);
        }

        return copy;
    }

    private static void CopyProperty(PropertyInfo property, object source, object copy)
    {
        // GetGetMethod and GetSetMethod return public accessors only, so a property with a private
        // setter is skipped. Indexers are skipped because they need an argument.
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

    /// <summary>Numbers, flags and texts are assigned by compiled code: reflection would box each, for every buff.</summary>
    private sealed record Layout(Action<object, object> CopyPlainFields, FieldInfo[] OtherFields)
    {
        public static Layout Of(Type type)
        {
            // Read-only fields go to the reflection group even when plain, because an expression
            // tree refuses to assign them. With a public int, a string and an int array, the first
            // two are compiled and the array goes through CopyValue.
            var fields = type.GetFields(ReflUtils.PublicInstance)
                .ToLookup(field => IsPlain(field.FieldType) && !field.IsInitOnly);
            var (source, copy) = (Code.Parameter(typeof(object)), Code.Parameter(typeof(object)));
            Code Field(Code owner, FieldInfo field) =>
                Code.Field(type.IsValueType ? Code.Unbox(owner, type) : Code.Convert(owner, type), field);

            var body = Code.Block(fields[true].Select(field => Code.Assign(Field(copy, field), Field(source, field))));
            return new(Code.Lambda<Action<object, object>>(body, source, copy).Compile(), [.. fields[false]]);
        }
    }
}
