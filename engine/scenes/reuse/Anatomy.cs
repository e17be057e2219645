using System.Linq.Expressions;
using System.Reflection;

namespace Tideward.Engine.Scenes;

/// <summary>What the objects of one type consist of, found once by reflection.</summary>
internal sealed class Anatomy
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly Type[] OpaqueTypes =
        [typeof(string), typeof(MemberInfo), typeof(Asset), typeof(Imprint), typeof(Spare)];

    private static readonly Dictionary<Type, Anatomy> Known = [];

    private Anatomy(Type type)
    {
        var lineage = new List<Type>();
        for (var level = type; level is not null && !IsOpaque(type); level = level.BaseType)
            lineage.Add(level);
        FieldInfo[] fields = [.. lineage.SelectMany(level => level.GetFields(Declared))];
        Changeable = [.. fields.Where(field => !field.IsInitOnly).Select(field => (field, WriterOf(field)))];
        References = Array.FindAll(fields, field => MayLeadOn(field.FieldType));
        LazyProperties = [.. lineage.SelectMany(level => level.GetProperties(Declared)).Where(IsLazy)];
    }

    /// <summary>The fields that are not read-only, private and inherited ones too.</summary>
    public (FieldInfo Field, Action<object, object?> Write)[] Changeable { get; }

    /// <summary>The fields that can lead to further objects.</summary>
    public FieldInfo[] References { get; }

    /// <summary>Those written as <c>Name => field ??= …</c>.</summary>
    public PropertyInfo[] LazyProperties { get; }

    public static Anatomy Of(Type type) => Known.TryGetValue(type, out var known) ? known : Known[type] = new Anatomy(type);

    /// <summary>Such a value is taken as it is, and never looked into.</summary>
    public static bool IsOpaque(Type type) =>
        type.IsPrimitive || type.IsEnum || type.IsPointer || Array.Exists(OpaqueTypes, type.IsAssignableTo);

    public static bool MayLeadOn(Type type) => !IsOpaque(type) && (!type.IsValueType || Of(type).References is [_, ..]);

    // Reflection allocates when it writes a nullable value, and compiling every field would take too long.
    private static Action<object, object?> WriterOf(FieldInfo field)
    {
        if (Nullable.GetUnderlyingType(field.FieldType) is null || field.DeclaringType!.IsValueType)
            return field.SetValue;
        var holder = Expression.Parameter(typeof(object));
        var value = Expression.Parameter(typeof(object));
        var place = Expression.Field(Expression.Convert(holder, field.DeclaringType), field);
        var write = Expression.Assign(place, Expression.Convert(value, field.FieldType));
        var writer = Expression.Lambda<Action<object, object?>>(write, holder, value);
        var compiled = new Lazy<Action<object, object?>>(writer.Compile);
        return (to, what) => compiled.Value(to, what);
    }

    private static bool IsLazy(PropertyInfo property) => !property.CanWrite
        && property.DeclaringType!.GetField($"<{property.Name}>k__BackingField", Declared) is { IsInitOnly: false };
}
