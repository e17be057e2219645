using System.Reflection;

namespace Tideward.Core;

// Members by name, for table data that names a column or a method.
public static partial class GameTools
{
    private const BindingFlags PublicInstance = ReflUtils.PublicInstance;

    public static Type GetPropertyType(Type type) => Nullable.GetUnderlyingType(type) ?? type;

    /// <summary>The value of the property, or else the field, of that name; null when there is neither.</summary>
    public static object? GetInstancePropertyValue(object instance, string name, BindingFlags filter = PublicInstance)
    {
        var type = instance.GetType();
        return type.GetProperty(name, filter) is { } property
            ? property.GetValue(instance)
            : type.GetField(name, filter)?.GetValue(instance);
    }

    public static void SetInstancePropertyValue(object instance, string name, object? value, BindingFlags filter = PublicInstance)
    {
        instance.GetType().GetProperty(name, filter)?.SetValue(instance, value);
        instance.GetType().GetField(name, filter)?.SetValue(instance, value);
    }

    public static float GetFloatPropertyValue(object instance, string name) =>
        (float?)GetInstancePropertyValue(instance, name) ?? 0;

    public static int GetIntPropertyValue(object instance, string name) => (int?)GetInstancePropertyValue(instance, name) ?? 0;

    public static string? GetStringPropertyValue(object instance, string name) =>
        (string?)GetInstancePropertyValue(instance, name);

    public static float GetNumberPropertyValue(object instance, string name) =>
        GetInstancePropertyValue(instance, name) is float number ? number : GetIntPropertyValue(instance, name);

    /// <summary>Calls the instance method of that name, public or not; null when there is none.</summary>
    public static object? ExcuteCommand(object target, string? name, object?[]? arguments)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        var method = target.GetType().GetMethod(name, PublicInstance | BindingFlags.NonPublic);
        return method?.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }

    public static T? DeepCopy<T>(T? value, DeepCopyType kind = DeepCopyType.FieldOnly) =>
        (T?)DeepCopyHelper.CopyValue(value, kind);

    /// <summary>Every field of the object on one line, for the log.</summary>
    public static string SerializeObject(object? instance)
    {
        var fields = instance?.GetType().GetFields(PublicInstance | BindingFlags.NonPublic | BindingFlags.Static) ?? [];
        return string.Concat(fields.Select(field => $"{field.Name}:{field.GetValue(instance)};"));
    }
}
