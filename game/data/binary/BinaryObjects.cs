namespace Tideward.Data;

/// <summary>
/// The .NET binary object format (MS-NRBF), in which tables, texts, file lists and some saves are kept. Reading creates
/// only <see cref="DataClasses"/>, whatever the bytes name.
/// </summary>
public static class BinaryObjects
{
    /// <summary>Appends one message: the object and all that it holds.</summary>
    public static void Write(Stream stream, object root) => new ObjectWriter(stream).WriteMessage(root);

    /// <summary>One message for each object, back to back.</summary>
    public static byte[] ToBytes(params IEnumerable<object> roots)
    {
        using var stream = new MemoryStream();
        foreach (var root in roots)
            Write(stream, root);
        return stream.ToArray();
    }

    /// <summary>Reads the first message.</summary>
    /// <exception cref="InvalidDataException">The bytes are damaged, or name a class that is no data class.</exception>
    public static object Read(byte[] bytes)
    {
        var position = 0;
        return Read(bytes, ref position);
    }

    /// <summary>Reads the message at a position and moves the position behind it; after a failure it is unchanged.</summary>
    /// <exception cref="InvalidDataException">The bytes are damaged, or name a class that is no data class.</exception>
    public static object Read(byte[] bytes, ref int position)
    {
        var reader = new ObjectReader(bytes, position);
        var root = reader.Read();
        position = reader.Position;
        return root;
    }
}
