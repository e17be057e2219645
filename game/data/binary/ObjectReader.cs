using System.Collections;

namespace Tideward.Data;

/// <summary>
/// Reads messages that lie back to back. A record may refer to one that comes later, so the message's end settles what is
/// open: first the references, then the structures that waited for them, then the collections. Members that a class no longer
/// has are passed over, and those that the data lacks keep their defaults. The library <c>System.Formats.Nrbf</c> knows the same
/// format, but only reads it, and makes none of the game's objects.
/// </summary>
internal sealed class ObjectReader
{
    private const int MaxDepth = 64;

    // A run of nulls stands for many elements in a few bytes, so the bytes left do not quite bound an array's length.
    private const int MaxNulls = 1 << 16;

    private readonly MemoryStream stream;
    private readonly BinaryReader input;
    private readonly Dictionary<int, object> objects = [];
    private readonly Dictionary<int, Layout> layouts = [];
    private readonly Dictionary<string, Type> types = [];
    private readonly List<(Slot Slot, int Id)> references = [];
    private readonly List<(Slot Slot, object Value)> structures = [];
    private readonly List<(object Collection, Layout Layout, object?[] Members)> collections = [];
    private int depth;

    public ObjectReader(byte[] bytes, int position = 0)
    {
        stream = new(bytes, writable: false) { Position = position };
        input = new(stream);
    }

    private enum Form
    {
        Plain,
        Enum,
        Collection,

        /// <summary>A dictionary's pair or comparer, which is kept as the bare array of its members.</summary>
        Bare,
    }

    public int Position => (int)stream.Position;

    /// <exception cref="InvalidDataException">The bytes are damaged, or name a class that is no data class.</exception>
    public object Read()
    {
        try
        {
            return ReadMessage();
        }
        catch (Exception failure) when (failure is not InvalidDataException)
        {
            throw new InvalidDataException($"Damaged data near byte {stream.Position}: {failure.Message}", failure);
        }
    }

    private object ReadMessage()
    {
        Forget();
        if ((RecordKind)input.ReadByte() != RecordKind.Header)
            throw new InvalidDataException("The data does not begin with a header.");
        var rootId = input.ReadInt32();
        stream.Position += 3 * sizeof(int);
        while (NextRecord() is not RecordKind.End and var kind)
            ReadObject(kind);

        references.ForEach(open => open.Slot.Put(objects[open.Id]));
        structures.ForEach(open => open.Slot.Put(open.Value));
        collections.ForEach(open => Fill(open.Collection, open.Layout, open.Members));
        return objects[rootId];
    }

    // The next message numbers its objects anew. It can have the room that the last one took.
    private void Forget()
    {
        objects.Clear();
        layouts.Clear();
        references.Clear();
        structures.Clear();
        collections.Clear();
        depth = 0;
    }

    private RecordKind NextRecord()
    {
        RecordKind kind;
        while ((kind = (RecordKind)input.ReadByte()) == RecordKind.Library)
        {
            input.ReadInt32();
            input.ReadString();
        }

        return kind;
    }

    private object ReadObject(RecordKind kind)
    {
        if (++depth > MaxDepth)
            throw new InvalidDataException("The data is nested too deeply.");
        var id = input.ReadInt32();
        var value = kind switch
        {
            RecordKind.String => input.ReadString(),
            RecordKind.ClassWithId => ReadMembers(layouts[input.ReadInt32()]),
            RecordKind.Class or RecordKind.SystemClass => ReadMembers(layouts[id] = ReadLayout(kind)),
            RecordKind.PrimitiveArray => ReadElements([input.ReadInt32()], ReadType(SlotKind.Primitive)),
            RecordKind.StringArray => ReadElements([input.ReadInt32()], typeof(string)),
            RecordKind.ObjectArray => ReadElements([input.ReadInt32()], typeof(object)),
            RecordKind.Array => ReadArray(),
            _ => throw new InvalidDataException($"Unexpected record {kind} near byte {stream.Position}."),
        };
        if (id > 0)
            objects[id] = value;
        depth--;
        return value;
    }

    private Layout ReadLayout(RecordKind kind)
    {
        var type = DataClasses.Resolve(input.ReadString());
        var names = Times(input.ReadInt32(), input.ReadString);
        var codes = Array.ConvertAll(Times(names.Length, () => (SlotKind)input.ReadByte()), ReadMemberCode);
        if (kind == RecordKind.Class)
            input.ReadInt32();
        var form = FormOf(type);
        var known = form == Form.Plain ? DataClasses.MembersOf(type) : [];
        var members = Array.ConvertAll(names, name => Array.Find(known, member => member.StoredName == name));
        return new Layout(type, form, names, codes, members);
    }

    private static Form FormOf(Type type) =>
        type.IsEnum ? Form.Enum
        : !type.IsGenericType || DataClasses.IsOurs(type) ? Form.Plain
        : type.IsAssignableTo(typeof(ICollection)) ? Form.Collection
        : Form.Bare;

    /// <summary>The primitive code of a member, or zero. Other members need no type: their records tell it.</summary>
    private byte ReadMemberCode(SlotKind kind)
    {
        if (kind is SlotKind.Class or SlotKind.SystemClass)
            ReadTypeName(kind);
        var code = kind is SlotKind.Primitive or SlotKind.PrimitiveArray ? input.ReadByte() : default;
        return kind == SlotKind.Primitive ? code : default;
    }

    private Type ReadType(SlotKind kind) => kind switch
    {
        SlotKind.Primitive => Primitives.TypeOf(input.ReadByte()),
        SlotKind.PrimitiveArray => Primitives.TypeOf(input.ReadByte()).MakeArrayType(),
        SlotKind.String => typeof(string),
        SlotKind.StringArray => typeof(string[]),
        SlotKind.Object => typeof(object),
        SlotKind.ObjectArray => typeof(object[]),
        _ => Resolve(ReadTypeName(kind)),
    };

    // Each row of a table may hold an array of the same type.
    private Type Resolve(string name) =>
        types.TryGetValue(name, out var type) ? type : types[name] = DataClasses.Resolve(name);

    private string ReadTypeName(SlotKind kind)
    {
        var name = input.ReadString();
        if (kind == SlotKind.Class)
            input.ReadInt32();
        return name;
    }

    private object ReadMembers(Layout layout)
    {
        if (layout.Form == Form.Enum)
            return Enum.ToObject(layout.Type, Primitives.Read(input, layout.Codes[0]));
        var isPlain = layout.Form == Form.Plain;
        var target = isPlain ? layout.Create() : new object?[layout.Codes.Length];
        for (var index = 0; index < layout.Codes.Length;)
            index += ReadInto(new Slot(target, index, isPlain ? layout.Members[index] : null), layout.Codes[index]);
        if (layout.Form != Form.Collection)
            return target;
        var collection = layout.Create();
        collections.Add((collection, layout, (object?[])target));
        return collection;
    }

    private Array ReadArray()
    {
        if ((ArrayShape)input.ReadByte() > ArrayShape.Rectangular)
            throw new InvalidDataException("Arrays must begin at index 0.");
        var rank = input.ReadInt32();
        int[] lengths = rank == 1 ? [input.ReadInt32()] : Times(rank, input.ReadInt32);
        var element = ReadType((SlotKind)input.ReadByte());
        return ReadElements(lengths, FormOf(element) == Form.Bare ? typeof(object) : element);
    }

    private Array ReadElements(int[] lengths, Type element)
    {
        if (lengths.Aggregate(1.0, (product, length) => product * length) > stream.Length - stream.Position + MaxNulls)
            throw new InvalidDataException("An array is longer than the data.");
        var array = Array.CreateInstance(element, lengths);
        if (element == typeof(int) && lengths.Length == 1)
        {
            foreach (ref var number in ((int[])array).AsSpan())
                number = input.ReadInt32();
            return array;
        }

        var code = Primitives.CodeOf(element);
        for (var index = 0; index < array.Length;)
            index += ReadInto(new Slot(array, index, null), code);
        return array;
    }

    /// <summary>Answers how many slots it has filled: more than one for a run of nulls.</summary>
    private int ReadInto(Slot slot, byte primitiveCode)
    {
        if (primitiveCode != 0)
        {
            slot.Put(Primitives.Read(input, primitiveCode));
            return 1;
        }

        switch (NextRecord())
        {
            case RecordKind.FewNulls:
                return Math.Max(1, (int)input.ReadByte());
            case RecordKind.ManyNulls:
                return Math.Clamp(input.ReadInt32(), 1, MaxNulls);
            case RecordKind.Null:
                slot.Put(null);
                break;
            case RecordKind.Primitive:
                slot.Put(Primitives.Read(input, input.ReadByte()));
                break;
            case RecordKind.Reference:
                var id = input.ReadInt32();
                if (objects.TryGetValue(id, out var known) && known is not System.ValueType)
                {
                    slot.Put(known);
                }
                else
                {
                    references.Add((slot, id));
                }

                break;
            case var kind:
                var open = references.Count;
                var value = ReadObject(kind);
                if (value is System.ValueType && references.Count > open)
                {
                    structures.Add((slot, value));
                }
                else
                {
                    slot.Put(value);
                }

                break;
        }

        return 1;
    }

    private static void Fill(object collection, Layout layout, object?[] members)
    {
        object? Member(string name) => members.ElementAtOrDefault(Array.IndexOf(layout.Names, name));

        if (collection is IDictionary map)
        {
            foreach (var pair in (Member("KeyValuePairs") as object[] ?? []).Cast<object?[]>())
                map[pair[0]!] = pair[1];
            return;
        }

        var items = (Array)Member("_items")!;
        var size = Math.Min((int)Member("_size")!, items.Length);
        if (collection is List<int> numbers)
        {
            numbers.AddRange(((int[])items).AsSpan(0, size));
            return;
        }

        var list = (IList)collection;
        while (list.Count < size)
            list.Add(items.GetValue(list.Count));
    }

    // Grows with what is really there, so that a damaged count cannot claim the memory.
    private static T[] Times<T>(int count, Func<T> read)
    {
        var items = new List<T>();
        while (items.Count < count)
            items.Add(read());
        return [.. items];
    }

    private sealed record Layout(Type Type, Form Form, string[] Names, byte[] Codes, DataMember?[] Members)
    {
        public Func<object> Create { get; } = DataClasses.MakerOf(Type);
    }

    /// <summary>A member of an object, or an element of an array counted row by row.</summary>
    private readonly record struct Slot(object Target, int Index, DataMember? Member)
    {
        public void Put(object? value)
        {
            if (Member != null)
            {
                Member.Set(Target, value);
            }
            else if (Target is Array { Rank: 1 } list)
            {
                list.SetValue(value, Index);
            }
            else if (Target is Array grid)
            {
                grid.SetValue(value, Index / grid.GetLength(1), Index % grid.GetLength(1));
            }
        }
    }
}
