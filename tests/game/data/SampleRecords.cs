/*
 * Builds a filled object for a type by recursion: simple types end it with a fixed value, while
 * arrays, lists and maps get one element and records get their ProtoMember properties set. A
 * record type that contains itself would recurse without end.
 */
using System.Collections;
using ProtoBuf;

namespace Tideward.Tests;

/// <summary>Records with every field filled, down through their lists and maps.</summary>
internal static class SampleRecords
{
    public static object Of(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string))
            return "3,4";
        if (type == typeof(DateTime))
            return new DateTime(2020, 2, 29);
        if (type.IsEnum)
            return Enum.ToObject(type, 1);
        // The value 3 converts to the numeric types and becomes true for bool, so no primitive
        // field is left at its default.
        if (type.IsPrimitive)
            return Convert.ChangeType(3, type);
        if (type.IsArray)
        {
            var array = Array.CreateInstanceFromArrayType(type, 1);
            array.SetValue(Of(type.GetElementType()!), 0);
            return array;
        }

        // Needs a public constructor without parameters.
        var sample = Activator.CreateInstance(type)!;
        if (sample is IDictionary map)
            map.Add(Of(type.GenericTypeArguments[0]), Of(type.GenericTypeArguments[1]));
        else if (sample is IList list)
            list.Add(Of(type.GenericTypeArguments[0]));

        foreach (var field in type.GetProperties().Where(p => p.IsDefined(typeof(ProtoMemberAttribute), false)))
            field.SetValue(sample, Of(field.PropertyType));
        return sample;
    }
}
