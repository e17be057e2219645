using System.Collections.Concurrent;
using System.Reflection;

namespace Tideward.Engine.Content;

/// <summary>Opens a member that is not public to content.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class StoredAttribute : Attribute;

/// <summary>A field or property that content can write: a public one, or one marked as stored or as a part.</summary>
public sealed class Member
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, Dictionary<string, Member>> ByType = [];

    private Member(MemberInfo info) => Info = info;

    public MemberInfo Info { get; }
    public string Name => Info.Name;
    public Type Type => Info is FieldInfo stored ? stored.FieldType : ((PropertyInfo)Info).PropertyType;

    /// <summary>A class's own before those it inherits. Two may differ in case only, as a part and its property do.</summary>
    public static IEnumerable<Member> AllOf(Type? type) =>
        type is null
            ? []
            : type.GetMembers(Declared).Where(IsWritable).Select(info => new Member(info)).Concat(AllOf(type.BaseType));

    /// <summary>By its name in any case.</summary>
    public static Member? Find(Type type, string name) => ByType.GetOrAdd(type, Collect).GetValueOrDefault(name);

    public static Member Require(Type type, Setting setting) =>
        Find(type, setting.Key) ?? throw setting.Value.Origin.Error($"{type.Name} has no \"{setting.Key}\".");

    public object? Get(object target) => Info is FieldInfo field ? field.GetValue(target) : ((PropertyInfo)Info).GetValue(target);

    public void Set(object target, object? value)
    {
        if (Info is FieldInfo field)
            field.SetValue(target, value);
        else
            ((PropertyInfo)Info).SetValue(target, value, BindingFlags.DoNotWrapExceptions, null, null, null);
    }

    private static Dictionary<string, Member> Collect(Type type)
    {
        var members = new Dictionary<string, Member>(StringComparer.OrdinalIgnoreCase);
        foreach (var member in AllOf(type))
            members.TryAdd(member.Name, member);
        return members;
    }

    private static bool IsWritable(MemberInfo info) => info switch
    {
        FieldInfo field => field.IsPublic || IsOpened(field),
        PropertyInfo { SetMethod: { } setter } property =>
            (setter.IsPublic || IsOpened(property)) && property.GetIndexParameters().Length == 0,
        _ => false,
    };

    private static bool IsOpened(MemberInfo info) =>
        info.IsDefined(typeof(StoredAttribute)) || info.IsDefined(typeof(PartAttribute));
}
