namespace Tideward.Media;

/// <summary>What remains in the cache when it is cleared.</summary>
public enum ClearRule
{
    All,

    /// <summary>Removes everything but models and scenes, which the next battle of a chain needs again.</summary>
    WithOutBattleKeep,

    /// <summary>Removes only models and scenes.</summary>
    BattleKeep,
}

/// <summary>The finished requests by name and kind. Their assets are retained, so that no unloading takes them.</summary>
public sealed class ResourceCache
{
    private readonly Dictionary<(string Name, Type Kind), (ResourceData Request, long LastGet)> resources = [];
    private long gets;

    public bool HasResource(string name) => resources.Keys.Any(key => key.Name == name);

    /// <summary>A failed request is not kept, so that a later load may succeed.</summary>
    public void Cache(ResourceData request)
    {
        if (request.data is { } asset && resources.TryAdd((request.name, request.type), (request, ++gets)))
            asset.Retain();
    }

    public ResourceData? Get(string name, Type kind)
    {
        if (!resources.TryGetValue((name, kind), out var entry))
            return null;
        resources[(name, kind)] = (entry.Request, ++gets);
        return entry.Request;
    }

    public void Clear(string name) => Remove(Requests.Where(request => request.name == name));

    public void Clear(ClearRule rule = ClearRule.All) => Remove(Requests.Where(request => rule switch
    {
        ClearRule.WithOutBattleKeep => !IsBattleKept(request),
        ClearRule.BattleKeep => IsBattleKept(request),
        _ => true,
    }));

    /// <summary>Drops the half that was read longest ago, and frees its memory.</summary>
    public void ClearHalf()
    {
        Remove(resources.Values.OrderBy(entry => entry.LastGet).Take(resources.Count / 2).Select(entry => entry.Request));
        ResourceManager.instance.UnloadUnusedAssets();
    }

    private IEnumerable<ResourceData> Requests => resources.Values.Select(entry => entry.Request);

    private static bool IsBattleKept(ResourceData request) => request.parallelGroup is ParallelGroup.Model or ParallelGroup.Scene;

    private void Remove(IEnumerable<ResourceData> requests)
    {
        foreach (var request in requests.ToArray())
        {
            resources.Remove((request.name, request.type));
            request.data?.Release();
        }
    }
}
