/*
 * Converts written values to objects of a type known only at run time, and sets members of an
 * object from settings. Read is the way in: it deals with none and nullable types, asks the
 * resolver, and otherwise goes to Convert, which tries the kinds of type in a fixed order. Lists,
 * maps, constructor arguments and record members come back to Read with the same resolver. Own
 * readers and the numbers of vectors and colours do without it. Only the cache of own readers
 * outlives a call.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Tideward.Engine.Content;

/// <summary>
/// Turns written values into objects. A type with a notation of its own has a <c>static T Read(OutlineValue)</c>.
/// </summary>
public static class OutlineValues
{
    /// <summary>
    /// A null is stored too, so a type without a reader of its own is not searched again.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, MethodInfo?> OwnReaders = [];

    /// <summary>Gets the first say on every value, nested ones too; null leaves the value to the usual rules.</summary>
    public delegate object? Resolver(OutlineValue value, Type type);

    public static object? Read(OutlineValue value, Type type, Resolver? resolver = null)
    {
        var nullable = Nullable.GetUnderlyingType(type);
        // For a plain number or enum, none goes on as an ordinary word, so an enum can have a
        // member of that name. A quoted "none" is not IsNone and stays text.
        if (value.IsNone && (nullable is not null || !type.IsValueType))
            return null;
        type = nullable ?? type;
        try
        {
            return resolver?.Invoke(value, type) ?? Convert(value, type, resolver);
        }
        catch (Exception exception) when (exception is FormatException or OverflowException or InvalidCastException)
        {
            // The helpers throw a bare FormatException and rely on this to add the value, the type
            // and the place. Other kinds of exception pass through.
            throw value.Origin.Error($"\"{value}\" is no {type.Name}.");
        }
    }

    /// <summary>
    /// Settings are applied in the order given, so the later of two for one member wins, and a
    /// failure leaves the earlier ones set.
    /// </summary>
    public static void Fill(object target, IEnumerable<Setting> settings, Resolver? resolver = null)
    {
        foreach (var setting in settings)
        {
            var member = Member.Require(target.GetType(), setting);
            member.Set(target, Read(setting.Value, member.Type, resolver));
        }
    }

    private static object? Convert(OutlineValue value, Type type, Resolver? resolver)
    {
        if (type == typeof(OutlineValue))
            return value;
        // Without DoNotWrapExceptions a FormatException from the reader would arrive inside a
        // TargetInvocationException, and the catch in Read would miss it.
        if (OwnReaders.GetOrAdd(type, FindOwnReader) is { } reader)
            return reader.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [value], null);
        if (type.IsEnum)
            return ReadEnum(value, type);

        // Several numbers would read as one with its thousands set apart.
        if (type.IsPrimitive && value.Kind == ValueKind.Tuple)
            throw new FormatException();
        // The invariant culture makes 1.5 mean the same on every machine. A number too large for
        // its type throws OverflowException, which Read reports.
        if (type.IsPrimitive || type == typeof(string) || type == typeof(decimal) || type == typeof(DateTime))
            return System.Convert.ChangeType(TextOf(value), type, CultureInfo.InvariantCulture);
        // A record is built in place further down; any other kind is taken as the name of an asset
        // to load.
        if (typeof(Asset).IsAssignableFrom(type) && value.Kind != ValueKind.Record)
            return Assets.Load(value.Text, type) ?? throw value.Origin.Error($"There is no {type.Name} \"{value}\".");
        if (ReadShape(value, type) is { } shape)
            return shape;
        if (typeof(IDictionary).IsAssignableFrom(type))
            return ReadMap(value, type, resolver);
        if (ElementOf(type) is { } element)
            return ReadList(value, type, element, resolver);
        return value.Kind == ValueKind.Tuple ? Construct(value, type, resolver) : ReadRecord(value, type, resolver);
    }

    /// <summary>
    /// Static methods of a base class are not found with these flags, so a derived class needs its
    /// own Read.
    /// </summary>
    private static MethodInfo? FindOwnReader(Type type) =>
        type.GetMethod("Read", BindingFlags.Static | BindingFlags.Public, [typeof(OutlineValue)]);

    /// <summary>
    /// A list's Text is empty and a record's is its class name, so neither may pass as the value.
    /// </summary>
    private static string TextOf(OutlineValue value) =>
        value.Kind is ValueKind.List or ValueKind.Record ? throw new FormatException() : value.Text;

    /// <summary>
    /// Exact case goes first, which matters where two names differ only in case. TryParse also
    /// combines names set apart by commas, so the tuple A,B gives both flags.
    /// </summary>
    private static object ReadEnum(OutlineValue value, Type type) =>
        Enum.TryParse(type, TextOf(value), out var exact) ? exact
        : Enum.TryParse(type, value.Text, ignoreCase: true, out var loose) ? loose
        : throw value.Origin.Error($"\"{value}\" is none of {string.Join(", ", Enum.GetNames(type).Take(24))}.");

    /// <summary>One number stands for all axes; a vector of three given two has z = 0.</summary>
    private static object? ReadShape(OutlineValue value, Type type)
    {
        if (type == typeof(Color))
        {
            // A # or a letter at the start means a written colour; a digit, sign or point leads on
            // to three or four numbers.
            if (value.Text is ['#' or (>= 'A' and <= 'z'), ..])
                return Color.TryParse(value.Text, out var color) ? color : throw new FormatException();
            return Numbers(value) switch
            {
                [var r, var g, var b] => new Color(r, g, b),
                [var r, var g, var b, var a] => new Color(r, g, b, a),
                _ => throw new FormatException(),
            };
        }

        // Angles are read as a Vector3 first, so its short forms hold here too: 90 means 90 about
        // all three axes.
        if (type == typeof(Quaternion))
            return Maths.Euler(value.As<Vector3>());
        var axes = type == typeof(Vector2) ? 2
            : type == typeof(Vector3) ? 3
            : type == typeof(Vector4) ? 4
            : 0;
        // For a Vector3, 5 gives (5, 5, 5) and 1,2 gives (1, 2, 0). A Vector4 takes one number or
        // four. Null tells Convert that the type is no shape.
        return axes == 0 ? null : (axes, Numbers(value)) switch
        {
            (_, [var all]) => Activator.CreateInstance(type, all),
            (2, [var x, var y]) => new Vector2(x, y),
            (3, [var x, var y]) => new Vector3(x, y, 0),
            (3, [var x, var y, var z]) => new Vector3(x, y, z),
            (4, [var x, var y, var z, var w]) => new Vector4(x, y, z, w),
            _ => throw new FormatException(),
        };
    }

    private static float[] Numbers(OutlineValue value) =>
        value.Kind == ValueKind.Tuple ? [.. value.Items.Select(item => item.As<float>())] : [value.As<float>()];

    /// <summary>
    /// Besides arrays, this accepts a type with one type argument that a List of it fits, such as
    /// List&lt;int&gt; or IReadOnlyList&lt;int&gt;. A HashSet&lt;int&gt; does not qualify.
    /// </summary>
    private static Type? ElementOf(Type type) => type.GetElementType()
        ?? (type.GenericTypeArguments is [var element] && type.IsAssignableFrom(typeof(List<>).MakeGenericType(element))
            ? element
            : null);

    /// <summary>A single value is a list of one, and a tuple is a list of plain values.</summary>
    private static object ReadList(OutlineValue value, Type type, Type element, Resolver? resolver)
    {
        var isPlain = element.IsPrimitive || element.IsEnum || element == typeof(string);
        // For int[] the tuple 1,2,3 is three items; for Vector3[] it is one vector, so it is
        // wrapped as a single item.
        var items = value.Kind == ValueKind.List || (value.Kind == ValueKind.Tuple && isPlain) ? value.Items : [value];
        var array = Array.CreateInstance(element, items.Count);
        for (var i = 0; i < items.Count; i++)
            array.SetValue(Read(items[i], element, resolver), i);
        // An array already serves as IReadOnlyList<T> and the like; a List<T> is constructed from
        // it. The brackets pass the array as one argument instead of spreading it.
        return type.IsInstanceOfType(array) ? array : Activator.CreateInstance(type, [array])!;
    }

    private static IDictionary ReadMap(OutlineValue value, Type type, Resolver? resolver)
    {
        if (value.Kind != ValueKind.Record || type.GenericTypeArguments is not [var keyType, var valueType])
            throw new FormatException();
        var map = (IDictionary)Activator.CreateInstance(type)!;
        // Keys are passed as quoted, so a key called none is text and not null. A repeated key
        // overwrites the earlier item.
        foreach (var (key, item) in value.Settings)
            map[Read(new OutlineValue(ValueKind.Quoted, key, item.Origin), keyType, resolver)!] = Read(item, valueType, resolver);
        return map;
    }

    private static object Construct(OutlineValue tuple, Type type, Resolver? resolver)
    {
        // Chosen by the number of parameters alone: the first public constructor with that many is
        // used, whatever their types.
        var constructor = Array.Find(type.GetConstructors(), each => each.GetParameters().Length == tuple.Items.Count)
            ?? throw new FormatException();
        var arguments = constructor.GetParameters().Zip(tuple.Items, (p, item) => Read(item, p.ParameterType, resolver));
        return constructor.Invoke([.. arguments]);
    }

    /// <summary>A class name alone is a record with nothing set.</summary>
    private static object ReadRecord(OutlineValue value, Type type, Resolver? resolver)
    {
        if (value.Kind is not (ValueKind.Record or ValueKind.Word))
            throw new FormatException();
        var concrete = value.Text.Length == 0 ? type : TypeCatalog.Find(value.Text, type);
        // Without a class name the declared type itself is built, so an abstract one ends here
        // too.
        if (concrete is null or { IsAbstract: true })
            throw value.Origin.Error($"\"{value.Text}\" names no kind of {type.Name}.");
        var record = Activator.CreateInstance(concrete, nonPublic: true)!;
        Fill(record, value.Settings, resolver);
        return record;
    }
}
