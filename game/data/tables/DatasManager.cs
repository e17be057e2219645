using System.Diagnostics.CodeAnalysis;
using System.Reflection;

namespace Tideward.Data;

/// <summary>The game's static tables. Rows are shared by all readers: clone one before changing it.</summary>
public static partial class DatasManager
{
    private static Dictionary<string, SystemConfigData>? sysdic;

    public static TableSet Tables { get; private set; } = new();

    public static IReadOnlyDictionary<Type, Dictionary<int, BaseData>> dict => Tables.Tables;

    public static MultiLevelDatasUtils DataUtils { get; } = new();

    public static void ReceiveFromBaseDatas(IEnumerable<Array?> arrays)
    {
        Tables.Merge(arrays);
        sysdic = null;
    }

    public static Dictionary<int, BaseData>? GetSubDict(Type type) => Tables.OwnOrAncestor(type);

    public static Dictionary<int, BaseData>? GetSubDictByBaseType(Type baseType, int id) => Tables.Descendant(baseType, id);

    /// <summary>The row, or null; with <paramref name="warm"/> a missing row is logged as an error.</summary>
    public static BaseData? Get(Type type, int id, bool warm = true)
    {
        var table = Tables.Resolve(type, id);
        var row = table?.GetValueOrDefault(id);
        if (row == null && warm)
            Log.Error(table == null ? $"dict 木有：{type}，id={id}" : $"type={type}，dict[{type}] 木有：{id}");
        return row;
    }

    public static T? Get<T>(int id, bool warm = true) where T : BaseData => (T?)Get(typeof(T), id, warm);

    public static bool Has(Type type, int id) => Tables.Find(type, id) != null;

    public static bool Has<T>(int id) where T : BaseData => Has(typeof(T), id);

    /// <summary>For a row that ought to exist: a missing one is logged as an error.</summary>
    public static bool TryGet<T>(int id, [NotNullWhen(true)] out T? row) where T : BaseData
    {
        row = Tables.Find<T>(id);
        if (row == null)
            Log.Error($"{typeof(T)} - {id} 不存在");
        return row != null;
    }

    /// <summary>For a row that need not exist: nothing is logged.</summary>
    public static T? TryGet1<T>(int id) where T : BaseData => Tables.Find<T>(id);

    public static BaseData[] Gets(Type type) => GetSubDict(type)?.Values.ToArray() ?? [];

    /// <summary>A new array at each call: keep it when you need it often.</summary>
    public static T[] Gets<T>(bool inclubSubClass = true, bool sort = false) where T : BaseData
    {
        var rows = Tables.All<T>(inclubSubClass);
        return [.. sort ? rows.OrderBy(row => row.ID) : rows];
    }

    public static void SortById<T>(List<T> list) where T : BaseData => list.Sort((a, b) => a.ID.CompareTo(b.ID));

    public static SystemConfigData? GetSysdata(string key)
    {
        if (sysdic == null)
        {
            sysdic = [];
            foreach (var row in Tables.All<SystemConfigData>())
                sysdic[row.Key] = row;
        }

        if (!sysdic.TryGetValue(key, out var found))
            Log.Error($"系统配置：{key}不存在");
        return found;
    }

    /// <summary>The name of the row with this id, whichever table holds it.</summary>
    public static string? GetName(int findId)
    {
        var rows = dict.Values.Select(table => table.GetValueOrDefault(findId)).OfType<BaseData>().ToList();
        if (rows.Count > 1)
            Log.Error($"重复的主键：{findId}\n");
        return rows.FirstOrDefault()?.Name;
    }

    public static string? GetIcon(int findId) => GetInfo<string>(findId, "Icon");

    /// <summary>A column of the item or the equipment piece with this id.</summary>
    public static T? GetInfo<T>(int findid, string fieldName)
    {
        var row = (BaseData?)TryGet1<ItemData>(findid) ?? TryGet1<WidgetData>(findid);
        return row is not null && Member.Find(row.GetType(), fieldName)?.Get(row) is { } value ? (T)value : default;
    }

    /// <summary>Copies each column into the client's public field of the same name, where it has one.</summary>
    public static void Fill<T>(T data, object client) where T : BaseData
    {
        const BindingFlags columns = BindingFlags.Public | BindingFlags.Instance;
        foreach (var column in typeof(T).GetFields(columns))
            client.GetType().GetField(column.Name, columns)?.SetValue(client, column.GetValue(data));
    }

    public static void Fill<T>(int id, object client) where T : BaseData
    {
        if (Get<T>(id) is { } row)
            Fill(row, client);
    }
}
