using System.Reflection;

namespace Tideward.Core;

/// <summary>Chooses the members of a class that are written as entries, and treats fields and properties alike.</summary>
internal static class JsonMembers
{
    public static MemberInfo[] Of(Type type, Type? mark) => mark is null
        ? ReflUtils.GetFields(type, ReflUtils.PublicInstance)
        : [.. ReflUtils.GetMembers(type, mark, ReflUtils.PublicInstance).Where(member => member is FieldInfo or PropertyInfo)];

    public static Type TypeOf(MemberInfo member) => (member as FieldInfo)?.FieldType ?? ((PropertyInfo)member).PropertyType;

    public static object? Get(MemberInfo member, object owner) =>
        member is FieldInfo field ? field.GetValue(owner) : ((PropertyInfo)member).GetValue(owner);

    /// <summary>Null gives a number, flag or enumeration its zero.</summary>
    public static void Set(MemberInfo member, object owner, object? value)
    {
        if (member is FieldInfo field)
            field.SetValue(owner, value);
        else
            ((PropertyInfo)member).SetValue(owner, value);
    }

    public static bool IsNumber(Type type) =>
        !type.IsEnum && Type.GetTypeCode(type)
            is TypeCode.Byte or TypeCode.Int16 or TypeCode.Int32 or TypeCode.Int64 or TypeCode.Single or TypeCode.Double;
}
