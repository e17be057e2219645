namespace Tideward.Data;

/// <summary>The properties that a row gives, stored as ids of <see cref="PropertyData"/> rows with a value each.</summary>
public sealed class PropertyValues
{
    public int[] keys = [];
    public float[] values = [];

    private Dictionary<string, float>? byName;

    /// <summary>The values by property name; always the same map.</summary>
    public Dictionary<string, float> propertys => byName ??= Expand();

    public float GetValue(string name) => propertys[name];

    public bool ContainsKey(string name) => propertys.ContainsKey(name);

    public override string ToString() => string.Concat(propertys.Select(entry => $"{entry.Key}+{entry.Value:P2} "));

    private Dictionary<string, float> Expand()
    {
        var map = new Dictionary<string, float>(keys.Length);
        foreach (var (id, value) in keys.Zip(values))
        {
            if (DatasManager.Get<PropertyData>(id) is { } property)
                map[property.Name] = map.GetValueOrDefault(property.Name) + value;
        }

        return map;
    }
}
