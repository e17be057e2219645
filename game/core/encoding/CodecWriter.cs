/*
 * Writes a value by its declared type, going from WriteValue through WriteComposite into elements,
 * entries and fields, and back to WriteValue for each. Nothing in the output tells which branch
 * was taken, so the branches must match those of CodecReader. Simple types go out bare, while the
 * others are led by a byte that tells null from present.
 */
using System.Collections;
using System.Text;

namespace Tideward.Core;

/// <summary>Writes the form of <see cref="Codec"/>.</summary>
internal sealed class CodecWriter(Stream stream)
{
    private readonly BinaryWriter output = new(stream);

    /// <summary>
    /// Flags, bytes, integers, enumerations and dates must not be null. An enumeration is unboxed
    /// as int, so int must be its underlying type. A null text becomes a block of length 0 and
    /// reads back as empty text.
    /// </summary>
    public void WriteValue(object? value, Type type)
    {
        if (type == typeof(bool))
            output.Write((bool)value!);
        else if (type == typeof(byte))
            output.Write((byte)value!);
        else if (type == typeof(int) || type.IsEnum)
            WriteSint((int)value!);
        else if (type == typeof(string))
            WriteBlock(Encoding.UTF8.GetBytes((string?)value ?? ""));
        else if (type == typeof(DateTime))
            output.Write(((DateTime)value!).Ticks);
        else
            WriteComposite(value, type);
    }

    public void WriteFields(object value, Type type)
    {
        // The order that GetFields gives is the layout, so adding, removing or moving a public
        // field changes how existing bytes are read.
        foreach (var field in ReflUtils.GetFields(type, ReflUtils.PublicInstance))
            WriteValue(field.GetValue(value), field.FieldType);
    }

    public void WriteBlock(byte[] bytes)
    {
        output.Write7BitEncodedInt(bytes.Length);
        output.Write(bytes);
    }

    // The sign goes into the lowest bit, so that small negative numbers stay short.
    private void WriteSint(int value) => output.Write7BitEncodedInt64(Math.Abs((long)value) << 1 | (value < 0 ? 1L : 0L));

    private void WriteComposite(object? value, Type type)
    {
        output.Write(value is not null);
        if (value is null)
            return;
        if (type == typeof(byte[]))
            WriteBlock((byte[])value);
        else if (type.IsArray || type.IsKindOf(typeof(List<>)))
            WriteList((IList)value, type.GetElementType() ?? type.GenericTypeArguments[0]);
        else if (type.IsKindOf(typeof(Dictionary<,>)))
            WriteMap((IDictionary)value, type.GenericTypeArguments[0], type.GenericTypeArguments[1]);
        else
            WriteFields(value, type);
    }

    private void WriteList(IList list, Type elementType)
    {
        output.Write7BitEncodedInt(list.Count);
        // Goes by the declared element type, not the runtime one, since the reader knows only the
        // former.
        foreach (var element in list)
            WriteValue(element, elementType);
    }

    private void WriteMap(IDictionary map, Type keyType, Type valueType)
    {
        Codec.CheckKeyType(keyType);
        output.Write7BitEncodedInt(map.Count);
        foreach (DictionaryEntry entry in map)
        {
            WriteValue(entry.Key, keyType);
            WriteValue(entry.Value, valueType);
        }
    }
}
