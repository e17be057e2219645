using System.Collections.Concurrent;

namespace Tideward.Data;

/// <summary>
/// Tables by row class, each with its rows by id, both in the order in which they came. The game reads its set through
/// <see cref="DatasManager"/>; the server and the content build hold sets of their own.
/// </summary>
public sealed class TableSet
{
    private readonly Dictionary<Type, Dictionary<int, BaseData>> tables = [];

    /// <summary>Those of each class's subclasses. To look through all classes would take longer than most questions.</summary>
    private readonly ConcurrentDictionary<Type, Dictionary<int, BaseData>[]> below = new();

    public IReadOnlyDictionary<Type, Dictionary<int, BaseData>> Tables => tables;

    /// <summary>Takes each array as the whole table of its first row's class. Of two rows with one id the later stays.</summary>
    public void Merge(IEnumerable<Array?> arrays)
    {
        foreach (var array in arrays)
        {
            if (array is not object?[] rows || rows is not [BaseData first, ..] || first.GetType() == typeof(LanguageData))
                continue;
            var table = tables[first.GetType()] = new Dictionary<int, BaseData>(rows.Length);
            foreach (var row in rows.OfType<BaseData>())
                table[row.ID] = row;
        }

        below.Clear();
    }

    /// <summary>The table of this class, or else of its nearest ancestor that has one.</summary>
    public Dictionary<int, BaseData>? OwnOrAncestor(Type type)
    {
        for (var current = type; current != null; current = current.BaseType)
        {
            if (tables.TryGetValue(current, out var table))
                return table;
        }

        return null;
    }

    /// <summary>The first table of a subclass that holds the id.</summary>
    public Dictionary<int, BaseData>? Descendant(Type baseType, int id) => Array.Find(Below(baseType), table => table.ContainsKey(id));

    /// <summary>The one table that answers for an id. A class's own table answers even when it lacks the id.</summary>
    public Dictionary<int, BaseData>? Resolve(Type type, int id) => OwnOrAncestor(type) ?? Descendant(type, id);

    public BaseData? Find(Type type, int id) => Resolve(type, id)?.GetValueOrDefault(id);

    public T? Find<T>(int id) where T : BaseData => (T?)Find(typeof(T), id);

    /// <summary>The rows of a class in table order, followed by those of its subclasses' tables.</summary>
    public IEnumerable<T> All<T>(bool withSubclasses = true) where T : BaseData
    {
        if (typeof(T).IsAssignableTo(typeof(LanguageData)))
            return [];
        IEnumerable<BaseData> own = OwnOrAncestor(typeof(T))?.Values ?? Enumerable.Empty<BaseData>();
        return (withSubclasses ? own.Concat(Below(typeof(T)).SelectMany(table => table.Values)) : own).Cast<T>();
    }

    private Dictionary<int, BaseData>[] Below(Type baseType) => below.GetOrAdd(
        baseType, static (type, all) => [.. all.Where(table => table.Key.IsSubclassOf(type)).Select(table => table.Value)], tables);
}
