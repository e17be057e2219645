using System.Reflection;

namespace Tideward.Data;

/// <summary>A stored member of a data class: a public field, or a public automatic property with a public setter.</summary>
public sealed class DataMember
{
    private readonly FieldInfo? field;
    private readonly PropertyInfo? property;

    internal DataMember(MemberInfo info)
    {
        Info = info;
        field = info as FieldInfo;
        property = info as PropertyInfo;
        Type = field?.FieldType ?? property!.PropertyType;
        StoredName = info.DeclaringType == typeof(BaseData) ? $"{nameof(BaseData)}+{info.Name}" : info.Name;
    }

    public MemberInfo Info { get; }
    public Type Type { get; }
    public string Name => Info.Name;

    internal string StoredName { get; }

    public object? Get(object owner) => field != null ? field.GetValue(owner) : property!.GetValue(owner);

    public void Set(object owner, object? value)
    {
        field?.SetValue(owner, value);
        property?.SetValue(owner, value);
    }
}
