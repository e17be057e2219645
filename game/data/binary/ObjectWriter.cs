/*
 * Turns the graph of objects under one root into the binary message that ObjectReader reads.
 * WriteMessage queues the root and drains the queue; WriteObject picks the record for an object,
 * and WriteValue writes each member in place or as a reference, where IdOf numbers and queues an
 * object met for the first time. Ids, texts and layouts are kept for the writer's whole life, so
 * each message needs a new writer: a second message would refer to records of the first.
 */
using System.Collections;

namespace Tideward.Data;

/// <summary>Writes one message. Texts and structures stand in their owner; other objects are referred to, and follow.</summary>
internal sealed class ObjectWriter(Stream stream)
{
    private const int LibraryId = 2;

    private readonly BinaryWriter output = new(stream);
    /// <summary>
    /// Compares by reference, so that equal but distinct objects stay distinct and a shared one is
    /// written once.
    /// </summary>
    private readonly Dictionary<object, int> ids = new(ReferenceEqualityComparer.Instance);
    private readonly Dictionary<string, int> textIds = [];
    private readonly Dictionary<Type, int> layoutIds = [];
    private readonly Queue<object> waiting = new();
    /// <summary>
    /// The root has id 1 and the library 2, so the first number given out is 3.
    /// </summary>
    private int lastId = LibraryId;

    public void WriteMessage(object root)
    {
        ids[root] = 1;
        Begin(RecordKind.Header, ids[root]);
        // ObjectReader skips these three numbers unread, so their count and width must stay.
        output.Write(-1);
        output.Write(1);
        output.Write(0);
        Begin(RecordKind.Library, LibraryId);
        output.Write(DataClasses.Library);

        waiting.Enqueue(root);
        // WriteObject may add to the queue. Queued objects follow one another instead of nesting,
        // so a long chain of them does not run into the reader's MaxDepth.
        while (waiting.TryDequeue(out var next))
            WriteObject(next, ids[next]);
        output.Write((byte)RecordKind.End);
        output.Flush();
    }

    private void Begin(RecordKind kind, int id)
    {
        output.Write((byte)kind);
        output.Write(id);
    }

    private void WriteObject(object value, int id)
    {
        switch (value)
        {
            case string text:
                Begin(RecordKind.String, id);
                output.Write(text);
                break;
            case Array array:
                WriteArray(array, id);
                break;
            case Comparer comparer:
                // The runtime's own comparer classes have no stored name, so their generic base is
                // written, without members.
                WriteClass(typeof(EqualityComparer<>).MakeGenericType(comparer.KeyType), id, []);
                break;
            default:
                WriteClass(value.GetType(), id, MembersOf(value));
                break;
        }
    }

    /// <summary>Collections have the members that the class library gives them.</summary>
    private static Member[] MembersOf(object value)
    {
        var type = value.GetType();
        var arguments = type.GenericTypeArguments;
        switch (value)
        {
            case Enum:
                var number = Enum.GetUnderlyingType(type);
                return [new("value__", number, Convert.ChangeType(value, number))];
            case IList list:
                // The copy is as long as Count, so spare capacity is not stored: three items in a
                // list with room for four give an array of three.
                var items = ToArray(list, arguments[0]);
                return [new("_items", typeof(Array), items), Number("_size", list.Count), Number("_version", 0)];
            case IDictionary map:
                var pairs = ToArray(map, typeof(KeyValuePair<,>).MakeGenericType(arguments));
                return
                [
                    Number("Version", 0), new("Comparer", typeof(object), new Comparer(arguments[0])),
                    Number("HashSize", map.Count), new("KeyValuePairs", typeof(Array), pairs),
                ];
            // ObjectReader takes a pair's members by position, so the key must come first.
            case not null when type.IsGenericType && type.GetGenericTypeDefinition() == typeof(KeyValuePair<,>):
                return
                [
                    new("key", arguments[0], type.GetProperty("Key")!.GetValue(value)),
                    new("value", arguments[1], type.GetProperty("Value")!.GetValue(value)),
                ];
            default:
                return Array.ConvertAll(DataClasses.MembersOf(type),
                    item => new Member(item.StoredName, item.Type, item.Get(value!)));
        }

        static Member Number(string name, int number) => new(name, typeof(int), number);
    }

    private static Array ToArray(ICollection items, Type element)
    {
        var array = Array.CreateInstance(element, items.Count);
        items.CopyTo(array, 0);
        return array;
    }

    private void WriteClass(Type type, int id, Member[] members)
    {
        // Names and kinds are written once per type; later objects give the id of the first. That
        // id is negative if the first was a structure.
        if (layoutIds.TryGetValue(type, out var layoutId))
        {
            Begin(RecordKind.ClassWithId, id);
            output.Write(layoutId);
        }
        else
        {
            layoutIds[type] = id;
            WriteLayout(type, id, members);
        }

        foreach (var member in members)
            WriteValue(member.Type, member.Value);
    }

    private void WriteLayout(Type type, int id, Member[] members)
    {
        var isOurs = DataClasses.IsOurs(type);
        var codes = Array.ConvertAll(members, member => Primitives.CodeOf(member.Type));
        Begin(isOurs ? RecordKind.Class : RecordKind.SystemClass, id);
        output.Write(DataClasses.NameOf(type));
        output.Write(members.Length);
        Array.ForEach(members, member => output.Write(member.Name));
        // A kind for every member, then codes for the primitive ones alone: a list's _items, _size
        // and _version give Object, Primitive, Primitive and two codes.
        output.Write(Array.ConvertAll(codes, code => (byte)(code != 0 ? SlotKind.Primitive : SlotKind.Object)));
        output.Write(Array.FindAll(codes, code => code != 0));
        if (isOurs)
            output.Write(LibraryId);
    }

    private void WriteArray(Array array, int id)
    {
        var element = array.GetType().GetElementType()!;
        var code = Primitives.CodeOf(element);
        if (array.Rank == 1 && (code != 0 || element == typeof(string)))
        {
            Begin(code != 0 ? RecordKind.PrimitiveArray : RecordKind.StringArray, id);
            output.Write(array.Length);
        }
        else
        {
            Begin(RecordKind.Array, id);
            output.Write((byte)(array.Rank > 1 ? ArrayShape.Rectangular
                : element.IsArray ? ArrayShape.Jagged : ArrayShape.Single));
            output.Write(array.Rank);
            for (var dimension = 0; dimension < array.Rank; dimension++)
                output.Write(array.GetLength(dimension));
            WriteElementType(element);
        }

        // Either way the code comes right before the elements: after the length in the short
        // record, after the element's kind in the long one.
        if (code != 0)
            output.Write(code);
        // Goes row by row, as the reader's Slot counts: in a grid of 3 by 4, element [1,2] is
        // number 6, and 6 / 4 = 1, 6 % 4 = 2.
        foreach (var item in array)
            WriteValue(element, item);
    }

    private void WriteElementType(Type element)
    {
        var kind = Primitives.CodeOf(element) != 0 ? SlotKind.Primitive
            : element == typeof(string) ? SlotKind.String
            : DataClasses.IsOurs(element) ? SlotKind.Class
            : SlotKind.SystemClass;
        output.Write((byte)kind);
        if (kind is SlotKind.Class or SlotKind.SystemClass)
            output.Write(DataClasses.NameOf(element));
        if (kind == SlotKind.Class)
            output.Write(LibraryId);
    }

    private void WriteValue(Type declared, object? value)
    {
        if (value == null)
        {
            output.Write((byte)RecordKind.Null);
        }
        else if (Primitives.CodeOf(value.GetType()) is not 0 and var code)
        {
            // An int in an int member needs no label, since the layout gives its code; in an
            // object member the record kind and code go first.
            if (declared != value.GetType())
                output.Write([(byte)RecordKind.Primitive, code]);
            Primitives.Write(output, value);
        }
        else if (value is System.ValueType)
        {
            // Negative, as ObjectReader registers only positive ids and nothing refers to a
            // structure. With lastId at 3 the structure gets -4, and the next object 5.
            WriteObject(value, -++lastId);
        }
        else if (value is string text && textIds.TryAdd(text, lastId + 1))
        {
            // TryAdd has just stored lastId + 1, so the increment must yield that same number. The
            // first occurrence stands in place; equal texts later refer to it.
            WriteObject(text, ++lastId);
        }
        else
        {
            Begin(RecordKind.Reference, value is string known ? textIds[known] : IdOf(value));
        }
    }

    /// <summary>
    /// Numbering and queueing go together, so an object is queued once, even in a cycle. The root
    /// has its id beforehand and is not queued again.
    /// </summary>
    private int IdOf(object value)
    {
        if (!ids.TryGetValue(value, out var id))
        {
            id = ids[value] = ++lastId;
            waiting.Enqueue(value);
        }

        return id;
    }

    private readonly record struct Member(string Name, Type Type, object? Value);

    /// <summary>Stands for the default comparer of a dictionary's keys.</summary>
    private sealed record Comparer(Type KeyType);
}
