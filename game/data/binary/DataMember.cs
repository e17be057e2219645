using System.Reflection;

namespace Tideward.Data;

/// <summary>A stored member of a data class: a field or an automatic property that is public or marked as stored.</summary>
public sealed class DataMember
{
    private readonly FieldInfo? field;
    private readonly PropertyInfo? property;
    private readonly bool isText;

    internal DataMember(MemberInfo info)
    {
        Info = info;
        field = info as FieldInfo;
        property = info as PropertyInfo;
        Type = field?.FieldType ?? property!.PropertyType;
        RefersTo = info.GetCustomAttribute<RefersToAttribute>();
        isText = info.IsDefined(typeof(TextIdAttribute));
        StoredName = info.DeclaringType == typeof(BaseData) ? $"{nameof(BaseData)}+{info.Name}" : info.Name;
    }

    public MemberInfo Info { get; }
    public Type Type { get; }
    public string Name => Info.Name;
    public RefersToAttribute? RefersTo { get; }

    internal string StoredName { get; }

    /// <summary>Whether the member is stored as a text id in objects of that class.</summary>
    public bool HoldsText(Type owner) =>
        isText || (Name == nameof(BaseData.Name) && owner.IsDefined(typeof(LocalizedNameAttribute)));

    public object? Get(object owner) => field != null ? field.GetValue(owner) : property!.GetValue(owner);

    public void Set(object owner, object? value)
    {
        field?.SetValue(owner, value);
        property?.SetValue(owner, value);
    }
}
