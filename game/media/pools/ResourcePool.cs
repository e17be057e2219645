namespace Tideward.Media;

/// <summary>Hands out and takes back instances of templates, in pools that live and end under a name.</summary>
public sealed class ResourcePool : Component
{
    public const string Battle = "Battle";

    private readonly Dictionary<string, SpawnPool> pools = [];

    /// <summary>The templates that the running battle means to make in advance; one that is needed earlier is logged.</summary>
    public ICollection<string>? PreloadNames { get; set; }

    public void CreatePool(string poolName)
    {
        if (!pools.ContainsKey(poolName))
            GetPool(poolName, dontReparent: true);
    }

    public SpawnPool GetPool(string poolName, bool dontReparent)
    {
        if (!pools.TryGetValue(poolName, out var pool))
            pool = pools[poolName] = new Node(poolName, Node).Add<SpawnPool>();
        pool.DontReparent = dontReparent;
        return pool;
    }

    public PrefabPool? GetPrefabPool(string assetName, string poolName = Battle) =>
        GetPool(poolName, dontReparent: false).Find(assetName);

    public PrefabPool CreatePrefabPool(Template template, int preloadAmount, string poolName = Battle)
    {
        var pool = GetPool(poolName, dontReparent: false);
        return pool.Find(template.Name) ?? pool.Add(template, preloadAmount);
    }

    public void DestroyPool(string poolName)
    {
        if (pools.Remove(poolName, out var pool))
            pool.Node.Destroy();
    }

    /// <returns>An active instance at the origin; null when the template cannot be loaded.</returns>
    public Node? Spawn(string resourcesName, string poolName = Battle)
    {
        var name = ResourceManager.NameOf(resourcesName.AsSpan());
        var pool = GetPool(poolName, dontReparent: true).Find(name) ?? LoadPool(name.ToString(), poolName);
        return pool?.Spawn();
    }

    /// <summary>Calls back before it returns, with the instance's node or its component of that class.</summary>
    public void Spawn<T>(string resourcesName, Action<T?>? callBackWithResult, string poolName = Battle) where T : class
    {
        var instance = Spawn(resourcesName, poolName);
        callBackWithResult?.Invoke(instance as T ?? instance?.Get<T>());
    }

    /// <returns>False when no pool has that name.</returns>
    public bool Despawn(Node ins, string poolName = Battle, DespawnType despawnType = DespawnType.Deactivate)
    {
        if (!pools.TryGetValue(poolName, out var pool))
            return false;
        pool.Despawn(ins, despawnType);
        return true;
    }

    private PrefabPool? LoadPool(string name, string poolName)
    {
        if (PreloadNames?.Contains(name) == true)
            Log.Info(name + "没有及时预加载");
        if (ResourceManager.instance.Load<Template>(name) is not { } template)
            return null;
        if (!name.Equals(template.Name, StringComparison.OrdinalIgnoreCase))
            throw new InvalidOperationException($"Prefab {name} 的名称不一致！{template.Name}");
        return CreatePrefabPool(template, 0, poolName);
    }
}
