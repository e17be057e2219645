/*
 * Holds the numbers by which the .NET binary object format marks records, slots and array shapes,
 * and converts primitive values from and to its bytes. Some enumeration members get their number
 * only from their order, so inserting or moving one changes which byte it stands for. ByCode ties
 * the primitive types to their codes and Codes is derived from it, but Read and Write each spell
 * out the types again and must be changed along with it.
 */
namespace Tideward.Data;

internal enum RecordKind : byte
{
    Header = 0,
    ClassWithId = 1,
    SystemClass = 4,
    Class = 5,
    String = 6,
    Array = 7,
    Primitive = 8,
    Reference = 9,
    Null = 10,
    End = 11,
    Library = 12,
    FewNulls = 13,
    ManyNulls = 14,
    PrimitiveArray = 15,
    ObjectArray = 16,
    StringArray = 17,
}

/// <summary>How a record declares a member or its elements. Only primitives are stored without a record of their own.</summary>
internal enum SlotKind : byte
{
    Primitive,
    String,
    Object,
    SystemClass,
    Class,
    ObjectArray,
    StringArray,
    PrimitiveArray,
}

internal enum ArrayShape : byte
{
    Single,
    Jagged,
    Rectangular,
}

/// <summary>The format's primitive values and their codes.</summary>
internal static class Primitives
{
    /// <summary>
    /// The index is the code, so the nulls hold the places of codes without a type here and must
    /// stay.
    /// </summary>
    private static readonly Type?[] ByCode =
    [
        null, typeof(bool), typeof(byte), typeof(char), null, null, typeof(double), typeof(short), typeof(int), typeof(long),
        typeof(sbyte), typeof(float), typeof(TimeSpan), typeof(DateTime), typeof(ushort), typeof(uint), typeof(ulong),
    ];

    /// <summary>
    /// Must stay below ByCode, since static fields are initialized in the order of the text.
    /// </summary>
    private static readonly Dictionary<Type, byte> Codes =
        ByCode.Index().Where(entry => entry.Item != null).ToDictionary(entry => entry.Item!, entry => (byte)entry.Index);

    // Most of what the tables hold.
    private static readonly object True = true;
    private static readonly object False = false;
    /// <summary>
    /// Boxed once and shared by all reads, so that a frequent small number costs no new object.
    /// </summary>
    private static readonly object[] SmallNumbers = [.. Enumerable.Range(0, 1024).Cast<object>()];

    public static IEnumerable<Type> Types => Codes.Keys;

    /// <summary>Zero for a type that is not a primitive.</summary>
    public static byte CodeOf(Type type) => Codes.GetValueOrDefault(type);

    /// <summary>
    /// Both a gap in the table and a code beyond its end give the InvalidDataException.
    /// </summary>
    public static Type TypeOf(byte code) => ByCode.ElementAtOrDefault(code) ?? throw Unknown(code);

    public static object Read(BinaryReader input, byte code) => code switch
    {
        1 => input.ReadBoolean() ? True : False,
        2 => input.ReadByte(),
        3 => input.ReadChar(),
        6 => input.ReadDouble(),
        7 => input.ReadInt16(),
        8 => Box(input.ReadInt32()),
        9 => input.ReadInt64(),
        10 => input.ReadSByte(),
        11 => input.ReadSingle(),
        12 => new TimeSpan(input.ReadInt64()),
        13 => ToDateTime(input.ReadUInt64()),
        14 => input.ReadUInt16(),
        15 => input.ReadUInt32(),
        16 => input.ReadUInt64(),
        _ => throw Unknown(code),
    };

    /// <summary>
    /// Writes the bare value without its code, so the reader has to learn the type from elsewhere.
    /// A value of a type not listed writes nothing; CodeOf tells beforehand whether a type is
    /// covered.
    /// </summary>
    public static void Write(BinaryWriter output, object value)
    {
        switch (value)
        {
            case int number: output.Write(number); break;
            case float number: output.Write(number); break;
            case bool flag: output.Write(flag); break;
            case byte number: output.Write(number); break;
            case char letter: output.Write(letter); break;
            case double number: output.Write(number); break;
            case short number: output.Write(number); break;
            case long number: output.Write(number); break;
            case sbyte number: output.Write(number); break;
            case ushort number: output.Write(number); break;
            case uint number: output.Write(number); break;
            case ulong number: output.Write(number); break;
            case TimeSpan span: output.Write(span.Ticks); break;
            // The ticks fill the lower 62 bits and the kind the top two, which ToDateTime takes
            // apart again.
            case DateTime moment: output.Write(moment.Ticks | ((long)moment.Kind << 62)); break;
        }
    }

    /// <summary>
    /// As uint a negative number becomes very large, so one comparison checks both ends: 1023 is
    /// shared, while 1024 and -1 are boxed anew.
    /// </summary>
    private static object Box(int number) => (uint)number < SmallNumbers.Length ? SmallNumbers[number] : number;

    /// <summary>
    /// Shifting left and back clears the two kind bits and leaves the ticks. Two bits can also hold
    /// 3, which is no DateTimeKind, so it is lowered to 2, Local.
    /// </summary>
    private static DateTime ToDateTime(ulong bits) => new((long)(bits << 2 >> 2), (DateTimeKind)Math.Min(bits >> 62, 2));

    private static InvalidDataException Unknown(byte code) => new($"Unknown primitive type {code}.");
}
