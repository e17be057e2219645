/*
 * Descends through the text by declared type: Read looks at the next character, and ReadBrackets
 * or ReadBraces chooses a container and calls Read again for its contents. They share one scanner,
 * so a method must consume exactly its own value, even one that is dropped. Null stands for a
 * value that did not fit; members and maps of a value type then get its zero, while lists leave
 * the element out.
 */
using System.Collections;
using System.Reflection;

namespace Tideward.Core;

/// <summary>Builds objects from JSON text by their declared types. What does not fit its type is read and dropped.</summary>
internal sealed class JsonReader(string text, Type? mark)
{
    // Text from the network must not be able to exhaust the stack.
    private const int DeepestNesting = 200;

    private readonly JsonScanner scanner = new(text);
    /// <summary>
    /// Counts the values now open, scalars included. An exception leaves it raised, so each
    /// decoding needs a new reader.
    /// </summary>
    private int depth;

    /// <summary>Reads the next value; without a type, only to get past it.</summary>
    public object? Read(Type? type)
    {
        if (++depth > DeepestNesting)
            throw scanner.Malformed();
        var value = scanner.Peek() switch
        {
            '[' => ReadBrackets(type),
            '{' => ReadBraces(type),
            '"' => JsonScalars.FromString(scanner.ReadString(), type ?? typeof(void)),
            _ => JsonScalars.FromToken(scanner.ReadToken(), type ?? typeof(void)),
        };
        depth--;
        return value;
    }

    public void FillMembers(object owner, MemberInfo[] members)
    {
        foreach (var name in Names())
        {
            // The value of an unknown name, such as the type tag, must still be read, or Names
            // would go on from the wrong place. A repeated name sets its member again, so the last
            // one wins.
            if (Array.FindLast(members, member => member.Name == name) is { } member)
                JsonMembers.Set(member, owner, Read(JsonMembers.TypeOf(member)));
            else
                Read(null);
        }
    }

    private object? ReadBrackets(Type? type)
    {
        if (type == typeof(object))
            return ReadList(typeof(object));
        if (type?.IsKindOf(typeof(List<>)) == true)
            return ReadList(type.GenericTypeArguments[0]);
        if (type?.IsArray == true)
        {
            return type.GetArrayRank() switch
            {
                1 => ReadArray(type),
                2 => ReadGrid(type),
                _ => throw new FormatException("不支持二维以上的数组！"),
            };
        }

        // The result of Take(',') is ignored, so a missing or trailing comma does not end the
        // loop.
        for (scanner.Expect('['); !scanner.Take(']'); scanner.Take(','))
            Read(null);
        return null;
    }

    private IList ReadList(Type elementType)
    {
        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(elementType))!;
        for (scanner.Expect('['); !scanner.Take(']'); scanner.Take(','))
        {
            var element = Read(elementType);
            // A list of a value type throws on null. The element is dropped and later ones move
            // up: of three enumeration names with an unknown one in the middle, two remain.
            if (element is not null || !elementType.IsValueType)
                list.Add(element);
        }

        return list;
    }

    private Array ReadArray(Type type)
    {
        var list = ReadList(type.GetElementType()!);
        var array = Array.CreateInstanceFromArrayType(type, list.Count);
        list.CopyTo(array, 0);
        return array;
    }

    private Array ReadGrid(Type type)
    {
        List<IList> rows = [];
        for (scanner.Expect('['); !scanner.Take(']'); scanner.Take(','))
            rows.Add(ReadList(type.GetElementType()!));
        // The longest row sets the width and shorter ones keep zeros at their end: [[1,2,3],[4]]
        // becomes 2 by 3 with a second row of 4, 0, 0. DefaultIfEmpty gives [] a width of 0, where
        // Max alone would throw.
        var grid = Array.CreateInstanceFromArrayType(type, rows.Count, rows.Select(row => row.Count).DefaultIfEmpty().Max());
        for (var row = 0; row < rows.Count; row++)
        {
            for (var column = 0; column < rows[row].Count; column++)
                grid.SetValue(rows[row][column], row, column);
        }

        return grid;
    }

    private object? ReadBraces(Type? declared)
    {
        var type = declared is null ? null : ClassToCreate(declared);
        if (type is null)
        {
            foreach (var _ in Names())
                Read(null);
            return declared is null ? null : Zero(declared);
        }

        // A struct stays boxed here while its members are set; unboxed earlier, only a copy would
        // be filled.
        var value = Activator.CreateInstance(type)!;
        if (type.IsKindOf(typeof(Dictionary<,>)))
            FillMap((IDictionary)value, type);
        else if (type.IsGenericType)
            throw new FormatException($"不是 Dictionary：{type}");
        else
            FillMembers(value, JsonMembers.Of(type, mark));
        return value;
    }

    /// <summary>
    /// Null means that no object can be built for this type, and ReadBraces then skips the entries.
    /// The scanner must still stand before the brace on return.
    /// </summary>
    private Type? ClassToCreate(Type declared)
    {
        if (declared.IsPrimitive || declared.IsEnum || declared.IsArray || declared == typeof(string)
            || declared.IsKindOf(typeof(List<>)))
            return null;
        var tag = PeekTypeTag();
        // A tag without a usable class falls back to the declared type; only a target of type
        // object has nothing to fall back to and throws.
        if (tag is not null && ReflUtils.GetDataType(tag, declared) is { } tagged && CanCreate(tagged))
            return tagged;
        if (declared == typeof(object))
            return tag is null ? typeof(Dictionary<string, object?>) : throw new FormatException($"{tag} is no data class.");
        if (declared.IsInterface && declared.IsKindOf(typeof(IDictionary<,>)))
            return typeof(Dictionary<,>).MakeGenericType(declared.GenericTypeArguments);
        return declared.IsAbstract ? null : declared;
    }

    /// <summary>
    /// Structs are let through first because GetConstructor finds no parameterless constructor
    /// unless one is declared.
    /// </summary>
    private static bool CanCreate(Type type) =>
        !type.IsAbstract && !type.ContainsGenericParameters && (type.IsValueType || type.GetConstructor([]) is not null);

    private string? PeekTypeTag()
    {
        var start = scanner.Offset;
        // FirstOrDefault stops the walk just before the first value, so Read gets the tag itself.
        // Resetting the offset lets the filling methods walk the object from its brace again.
        var tag = Names().FirstOrDefault() == JSONUtils.TypeTag ? (string?)Read(typeof(string)) : null;
        scanner.Offset = start;
        return tag;
    }

    private void FillMap(IDictionary map, Type type)
    {
        var keyType = type.GenericTypeArguments[0];
        var valueType = type.GenericTypeArguments[1];
        if (!JsonScalars.IsKeyType(keyType))
            throw new FormatException($"不支持的 Dictionary：{type}");
        foreach (var name in Names())
        {
            // The tag is never a key of the map. Assigning by index lets a repeated key overwrite,
            // where Add would throw.
            if (name == JSONUtils.TypeTag)
                Read(null);
            else
                map[JsonScalars.FromKey(name, keyType)] = Read(valueType) ?? Zero(valueType);
        }
    }

    private static object? Zero(Type type) => type.IsValueType ? Activator.CreateInstance(type) : null;

    /// <summary>Walks an object and stops before the value of each entry, which the caller must read.</summary>
    private IEnumerable<string> Names()
    {
        for (scanner.Expect('{'); !scanner.Take('}'); scanner.Take(','))
        {
            var name = scanner.ReadString();
            scanner.Expect(':');
            // The walk resumes only when the next name is asked for, after the caller's Read.
            // Collecting the names beforehand would look for a comma where a value stands.
            yield return name;
        }
    }
}
