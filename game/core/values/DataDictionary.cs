/*
 * Stores keys and values in two parallel lists, where the same position in both makes one entry.
 * Every change therefore has to touch both lists alike. Access by key first searches for the
 * position, one key after another, so its cost grows with the number of entries.
 */
using System.Collections;

namespace Tideward.Core;

/// <summary>
/// A small map that keeps the order in which its keys came and is read by key or by position. Enumerating gives the values.
/// </summary>
[Serializable]
public class DataDictionary<K, V> : IEnumerable<V>
{
    private readonly List<K> keys = [];
    private readonly List<V> values = [];

    public int Count => keys.Count;
    public K? LastKey => Count > 0 ? keys[^1] : default;
    public V? LastValue => Count > 0 ? values[^1] : default;
    /// <summary>
    /// Builds a new array at each access, so changing it leaves the map as it was; keep the result
    /// rather than asking again inside a loop.
    /// </summary>
    public K[] Keys => [.. keys];
    public V[] Values => [.. values];

    /// <summary>Reads or replaces the value of a key that is present; only <see cref="Add(K, V)"/> brings in a new key.</summary>
    public V this[K key]
    {
        get => values[PositionOf(key)];
        set => values[PositionOf(key)] = value;
    }

    /// <summary>
    /// When K is int, an index such as map[5] means this indexer, because C# prefers the declared
    /// int to the type parameter. Use TryGetValue to look up an int key.
    /// </summary>
    public V this[int position]
    {
        get => values[Checked(position)];
        set => values[Checked(position)] = value;
    }

    public void Add(K key, V value)
    {
        // A known key keeps its position and only its value is replaced, so adding it again does
        // not make it LastKey.
        if (IndexOf(key) is >= 0 and var position)
        {
            values[position] = value;
            return;
        }

        keys.Add(key);
        values.Add(value);
    }

    public void Add(KeyValuePair<K, V> pair) => Add(pair.Key, pair.Value);

    public bool Remove(K key)
    {
        var position = IndexOf(key);
        if (position < 0)
            return false;
        // Later entries move down by one, so positions remembered from before no longer fit.
        keys.RemoveAt(position);
        values.RemoveAt(position);
        return true;
    }

    public bool Remove(KeyValuePair<K, V> pair) => Remove(pair.Key);

    public void Clear()
    {
        keys.Clear();
        values.Clear();
    }

    public int IndexOf(K key) => keys.IndexOf(key);
    public bool ContainsKey(K key) => IndexOf(key) >= 0;

    public bool TryGetValue(K key, out V value)
    {
        var position = IndexOf(key);
        value = position >= 0 ? values[position] : default!;
        return position >= 0;
    }

    public K GetKey(int position) => keys[position];
    public V GetValue(int position) => values[position];
    public KeyValuePair<K, V> GetKeyValuePairAt(int position) => new(keys[position], values[position]);

    public List<V>.Enumerator GetEnumerator() => values.GetEnumerator();
    IEnumerator<V> IEnumerable<V>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    private int PositionOf(K key) =>
        IndexOf(key) is >= 0 and var position ? position : throw new KeyNotFoundException($"{GetType().Name}不包含键值:{key}");

    /// <summary>
    /// Catches only negative positions; one at or above Count goes through, and the list itself
    /// throws ArgumentOutOfRangeException.
    /// </summary>
    private int Checked(int position) =>
        position >= 0 ? position : throw new IndexOutOfRangeException($"{GetType().Name}索引越界:{position}");
}
