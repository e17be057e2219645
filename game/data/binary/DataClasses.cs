/*
 * Finds by reflection, when first used, the types that a stored message may name, and gives each
 * its stored name. Discover walks from BaseData and the classes marked serializable through member
 * types and subclasses. ObjectWriter turns types into names with NameOf; ObjectReader turns names
 * back with Resolve and makes objects with MakerOf; both take members from MembersOf. The static
 * fields build on each other, so their initializers must keep their order.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Metadata;
using System.Runtime.CompilerServices;

namespace Tideward.Data;

/// <summary>
/// The classes that stored data may name: the game's rows, its classes marked <see cref="SerializableAttribute"/>,
/// the types of their members, and the subclasses of all these.
/// </summary>
public static class DataClasses
{
    internal const string Library = "Tideward.Game";

    /// <summary>
    /// Entered as open definitions, since Add follows only the arguments of a constructed generic
    /// type: without the entry for List, NameOf would throw on a list of strings.
    /// </summary>
    private static readonly Type[] Collections =
        [typeof(List<>), typeof(Dictionary<,>), typeof(KeyValuePair<,>), typeof(EqualityComparer<>)];

    /// <summary>
    /// Must stay above Names: initializers run in the order of the text, and Discover already fills
    /// this cache through MembersOf.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, DataMember[]> Members = new();
    private static readonly Dictionary<Type, string> Names = NameAll(Discover());
    private static readonly Dictionary<string, Type> ByName = Names.ToDictionary(entry => entry.Value, entry => entry.Key);

    /// <summary>False in the server's process, which has only the floor that this class belongs to.</summary>
    public static bool IncludesUpperFloor { get; } =
        Names.Keys.Any(type => type.IsSubclassOf(typeof(BaseData)) && type.Assembly != typeof(BaseData).Assembly);

    public static IEnumerable<Type> All => Names.Keys.Where(IsOurs);

    /// <summary>
    /// The stored members, those of base classes first. <see cref="NonSerializedAttribute"/> leaves a field out.
    /// </summary>
    public static DataMember[] MembersOf(Type type) => Members.GetOrAdd(type, FindMembers);

    /// <summary>
    /// Only a public constructor without parameters counts. Without one, the object comes up zeroed
    /// and no field initializer runs, so members that the data lacks stay null or zero.
    /// </summary>
    public static Func<object> MakerOf(Type type) =>
        type.GetConstructor(Type.EmptyTypes) != null
            ? () => Activator.CreateInstance(type)!
            : () => RuntimeHelpers.GetUninitializedObject(type);

    /// <summary>
    /// The dot matters: Tideward.Data is ours, while a type directly in Tideward, or without a
    /// namespace, is not.
    /// </summary>
    internal static bool IsOurs(Type type) => type.Namespace?.StartsWith("Tideward.", StringComparison.Ordinal) == true;

    internal static string NameOf(Type type)
    {
        if (type.IsArray)
            return $"{NameOf(type.GetElementType()!)}[{new string(',', type.GetArrayRank() - 1)}]";
        if (type.IsConstructedGenericType)
        {
            // A list of strings becomes System.Collections.Generic.List`1[[System.String,
            // mscorlib]]. Resolve ignores the library after the comma.
            var arguments = type.GenericTypeArguments
                .Select(item => $"[{NameOf(item)}, {(IsOurs(item) ? Library : "mscorlib")}]");
            return $"{NameOf(type.GetGenericTypeDefinition())}[{string.Join(',', arguments)}]";
        }

        return Names.GetValueOrDefault(type)
            ?? throw new NotSupportedException($"{type} is no data class: mark it [Serializable], or its field [NonSerialized].");
    }

    internal static Type Resolve(string name) => Resolve(TypeName.Parse(name));

    /// <summary>
    /// Looks only in ByName and has the runtime load nothing by name, so a message can name just
    /// the discovered types and the arrays and generics made of them.
    /// </summary>
    private static Type Resolve(TypeName name)
    {
        if (name.IsArray)
        {
            var element = Resolve(name.GetElementType());
            // MakeArrayType(1) gives a different type from string[], so plain arrays need the
            // overload without a rank.
            return name.IsSZArray ? element.MakeArrayType() : element.MakeArrayType(name.GetArrayRank());
        }

        if (name.IsConstructedGenericType)
            return Resolve(name.GetGenericTypeDefinition()).MakeGenericType([.. name.GetGenericArguments().Select(Resolve)]);
        return ByName.GetValueOrDefault(name.FullName) ?? throw new InvalidDataException($"{name.FullName} is no data class.");
    }

    private static DataMember[] FindMembers(Type type)
    {
        const BindingFlags own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.DeclaredOnly;
        var inherited = type.BaseType is { } parent && IsOurs(parent) ? MembersOf(parent) : [];
        var fields = type.GetFields(own).Where(field =>
            (field.IsPublic || field.IsDefined(typeof(StoredAttribute))) && !field.IsDefined(typeof(NonSerializedAttribute)));

        // A property with a body of its own only reads other members, which are stored themselves.
        var properties = type.GetProperties(own).Where(property =>
            (property.SetMethod?.IsPublic == true || property.IsDefined(typeof(StoredAttribute)))
            && property.GetMethod?.IsDefined(typeof(CompilerGeneratedAttribute)) == true);
        // ObjectWriter stores members in this order, but ObjectReader finds them by StoredName, so
        // reordering them breaks no stored data.
        return [.. inherited, .. fields.Concat<MemberInfo>(properties).Select(member => new DataMember(member))];
    }

    private static HashSet<Type> Discover()
    {
        var types = TypeCatalog.BuiltOn(typeof(BaseData).Assembly).SelectMany(floor => floor.GetTypes())
            .Where(type => type.IsVisible).ToList();
        var subclasses = types.ToLookup(type => type.BaseType);
        HashSet<Type> found = [typeof(string), typeof(object), .. Primitives.Types, .. Collections];
        Add(typeof(BaseData));
        types.Where(type => type.IsDefined(typeof(SerializableAttribute), inherit: false)).ToList().ForEach(Add);
        return found;

        // Enters a class before following its members, so classes that refer to each other end the
        // walk. Arrays and constructed generics are not entered themselves: NameOf builds their
        // names from the parts.
        void Add(Type type)
        {
            if (type.IsArray)
            {
                Add(type.GetElementType()!);
            }
            else if (type.IsConstructedGenericType)
            {
                Array.ForEach(type.GenericTypeArguments, Add);
            }
            else if (IsPlain(type) && found.Add(type) && !type.IsEnum)
            {
                Array.ForEach(MembersOf(type), member => Add(member.Type));
                subclasses[type].ToList().ForEach(Add);
            }
        }
    }

    /// <summary>
    /// The check for generic parameters keeps out the T of an open generic class. Nodes, delegates
    /// and the like get no name, so a stored member that holds one makes NameOf throw when it is
    /// written.
    /// </summary>
    private static bool IsPlain(Type type) =>
        (IsOurs(type) || type.Namespace == typeof(Vector3).Namespace)
        && !type.IsGenericParameter
        && !new[] { typeof(Delegate), typeof(Exception), typeof(Component), typeof(Node), typeof(Asset) }
            .Any(type.IsAssignableTo);

    /// <summary>
    /// Our classes are stored without their namespace, unless two share a name, so that moving one breaks no save.
    /// </summary>
    private static Dictionary<Type, string> NameAll(IEnumerable<Type> types) =>
        types.GroupBy(type => IsOurs(type) ? type.FullName![(type.Namespace!.Length + 1)..] : type.FullName!)
            .SelectMany(group => group.Select(type => (type, group.Count() == 1 ? group.Key : type.FullName!)))
            .ToDictionary();
}
