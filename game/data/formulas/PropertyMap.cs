using System.Collections;
using System.Runtime.InteropServices;

namespace Tideward.Data;

/// <summary>
/// Property values by name. It also caches the results of formulas over it, and clears the cache when an entry changes,
/// so that a unit's totals cost one lookup in most frames.
/// </summary>
public sealed class PropertyMap : IEnumerable<KeyValuePair<string, float>>
{
    private readonly Dictionary<string, float> values = [];
    private readonly Dictionary<string, float> results = [];
    private int revision;

    public int Count => values.Count;

    /// <summary>A name that the map lacks reads as 0.</summary>
    public float this[string name]
    {
        get => values.GetValueOrDefault(name);
        set
        {
            if (!values.TryGetValue(name, out var held) || held != value)
            {
                values[name] = value;
                results.Clear();
            }
        }
    }

    public bool ContainsKey(string name) => values.ContainsKey(name);

    public bool TryGetValue(string name, out float value) => values.TryGetValue(name, out value);

    /// <summary>Adds to what the name holds.</summary>
    public void Add(string name, float value)
    {
        ref var held = ref CollectionsMarshal.GetValueRefOrAddDefault(values, name, out var isKnown);
        if (isKnown && held + value == held)
            return;
        held += value;
        results.Clear();
    }

    public void Add(PropertyMap other) => Add(other.values);

    public void Add(Dictionary<string, float> other)
    {
        values.EnsureCapacity(other.Count);
        foreach (var (name, value) in other)
            Add(name, value);
    }

    /// <summary>For a map that must not grow while it is in use.</summary>
    public void MakeRoom(int names)
    {
        values.EnsureCapacity(names);
        results.EnsureCapacity(names);
    }

    public void Remove(string name)
    {
        if (values.Remove(name))
            results.Clear();
    }

    public void Clear()
    {
        values.Clear();
        results.Clear();
    }

    public Dictionary<string, float>.Enumerator GetEnumerator() => values.GetEnumerator();

    IEnumerator<KeyValuePair<string, float>> IEnumerable<KeyValuePair<string, float>>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    internal bool Recall(string formula, out float result)
    {
        if (revision != ExpressionData.Revision)
        {
            revision = ExpressionData.Revision;
            results.Clear();
        }

        return results.TryGetValue(formula, out result);
    }

    internal void Remember(string formula, float result) => results[formula] = result;
}
