/*
 * Turns bytes back into a value, steered by the requested type alone. ReadValue reads the simple
 * types itself and hands the rest to ReadComposite, which comes back to ReadValue for each
 * element, entry or field. This recursion shares one stream position, so a read must take exactly
 * the bytes that CodecWriter put out for that type, or the values after it shift.
 */
using System.Collections;
using System.Text;

namespace Tideward.Core;

/// <summary>Reads the form of <see cref="Codec"/>.</summary>
internal sealed class CodecReader(byte[] bytes, int offset)
{
    private readonly BinaryReader input = new(new MemoryStream(bytes) { Position = offset });

    /// <summary>
    /// The place of the first unread byte, which Codec passes back to callers that read several
    /// values in a row.
    /// </summary>
    public int Offset => (int)input.BaseStream.Position;

    public object? ReadValue(Type type)
    {
        if (type == typeof(bool))
            return input.ReadBoolean();
        if (type == typeof(byte))
            return input.ReadByte();
        if (type == typeof(int))
            return ReadSint();
        if (type.IsEnum)
            return Enum.ToObject(type, ReadSint());
        if (type == typeof(string))
            return Encoding.UTF8.GetString(ReadBlock());
        // Only the ticks are stored, so the Kind comes back as Unspecified.
        if (type == typeof(DateTime))
            return new DateTime(input.ReadInt64());
        return input.ReadBoolean() ? ReadComposite(type) : null;
    }

    public object ReadFields(Type type)
    {
        // Needs a parameterless constructor. A struct stays boxed until its fields are set, so the
        // values are not lost in a copy.
        var value = Activator.CreateInstance(type)!;
        foreach (var field in ReflUtils.GetFields(type, ReflUtils.PublicInstance))
            field.SetValue(value, ReadValue(field.FieldType));
        return value;
    }

    public int ReadUint() => input.Read7BitEncodedInt();

    public int ReadSint()
    {
        // The lowest bit is the sign: 6 gives 3, and 7 gives -3. It takes 64 bits because
        // int.MinValue is packed as 2^32 + 1.
        var packed = input.Read7BitEncodedInt64();
        return (int)((packed & 1) == 0 ? packed >> 1 : -(packed >> 1));
    }

    public byte[] ReadBlock() => input.ReadBytes(ReadCount());

    // Every element takes a byte at least, so a damaged count is caught before anything of its size is made.
    private int ReadCount()
    {
        var count = ReadUint();
        return count >= 0 && count <= input.BaseStream.Length - Offset ? count : throw new EndOfStreamException();
    }

    private object ReadComposite(Type type)
    {
        if (type == typeof(byte[]))
            return ReadBlock();
        if (type.IsArray)
            return ReadArray(type.GetElementType()!);
        if (type.IsKindOf(typeof(List<>)))
            return Activator.CreateInstance(type, [ReadArray(type.GenericTypeArguments[0])])!;
        return type.IsKindOf(typeof(Dictionary<,>)) ? ReadMap(type) : ReadFields(type);
    }

    private Array ReadArray(Type elementType)
    {
        var array = Array.CreateInstance(elementType, ReadCount());
        for (var i = 0; i < array.Length; i++)
            array.SetValue(ReadValue(elementType), i);
        return array;
    }

    private IDictionary ReadMap(Type type)
    {
        var keyType = type.GenericTypeArguments[0];
        var valueType = type.GenericTypeArguments[1];
        Codec.CheckKeyType(keyType);
        var map = (IDictionary)Activator.CreateInstance(type)!;
        // The indexer lets a repeated key replace the earlier value, where Add would throw.
        for (var left = ReadCount(); left > 0; left--)
            map[ReadValue(keyType)!] = ReadValue(valueType);
        return map;
    }
}
