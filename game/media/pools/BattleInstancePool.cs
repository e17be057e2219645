using System.Collections;

namespace Tideward.Media;

/// <summary>
/// One pool for each class of record that a battle makes in numbers: events, buff descriptions, lists and maps.
/// </summary>
public static class BattleInstancePool
{
    private static readonly Dictionary<Type, ClassInstancePool> Pools = [];

    static BattleInstancePool() => World.Resetting += ClearPools;

    public static void AddPool(Type type, ClassInstancePool pool) => Pools[type] = pool;

    public static T Spawn<T>() where T : class => (T)PoolOf(typeof(T)).Spawn();

    public static void Despawn<T>(T? record) where T : class
    {
        if (record is null)
            return;
        (record as IReset)?.Reset();
        (record as IList)?.Clear();
        (record as IDictionary)?.Clear();
        PoolOf(typeof(T)).Despawn(record);
    }

    /// <summary>An empty list, for the length of a <c>using</c>.</summary>
    public static LentList<T> Lend<T>() => new(Spawn<List<T>>());

    /// <summary>For going through a list that may change in the meantime.</summary>
    public static LentList<T> Copy<T>(List<T> items)
    {
        var copy = Lend<T>();
        copy.Items.AddRange(items);
        return copy;
    }

    public static void ClearPools()
    {
        foreach (var pool in Pools.Values)
            pool.Clear();
        Pools.Clear();
    }

    private static ClassInstancePool PoolOf(Type type) =>
        Pools.TryGetValue(type, out var pool) ? pool : Pools[type] = new ClassInstancePool(type);
}

/// <summary>A list from the pool, which goes back when this is disposed.</summary>
public readonly ref struct LentList<T>(List<T> items)
{
    public List<T> Items => items;

    public List<T>.Enumerator GetEnumerator() => items.GetEnumerator();

    public void Dispose() => BattleInstancePool.Despawn(items);
}
