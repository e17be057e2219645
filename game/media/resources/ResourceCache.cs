namespace Tideward.Media;

public enum ClearRule
{
    All,

    /// <summary>Everything goes but models and scenes, which the next battle of a chain needs again.</summary>
    WithOutBattleKeep,

    /// <summary>Only models and scenes go.</summary>
    BattleKeep,
}

/// <summary>The finished requests by name and kind. Their assets are retained, so that no unloading takes them.</summary>
public sealed class ResourceCache
{
    private readonly Dictionary<(string Name, Type Kind), (ResourceData Request, long LastGet)> _resources = [];
    private long _gets;

    public bool HasResource(string name) => _resources.Keys.Any(key => key.Name == name);

    /// <summary>A failed request is not kept, so that a later load may succeed.</summary>
    public void Cache(ResourceData request)
    {
        if (request.data is { } asset && _resources.TryAdd((request.name, request.type), (request, ++_gets)))
            asset.Retain();
    }

    public ResourceData? Get(string name, Type kind)
    {
        if (!_resources.TryGetValue((name, kind), out var entry))
            return null;
        _resources[(name, kind)] = (entry.Request, ++_gets);
        return entry.Request;
    }

    public void Clear(string name) => Remove(Requests.Where(request => request.name == name));

    public void Clear(ClearRule rule = ClearRule.All) => Remove(Requests.Where(request => rule switch
    {
        ClearRule.WithOutBattleKeep => !IsBattleKept(request),
        ClearRule.BattleKeep => IsBattleKept(request),
        _ => true,
    }));

    /// <summary>Drops the half that was read longest ago, and has its memory given back.</summary>
    public void ClearHalf()
    {
        Remove(_resources.Values.OrderBy(entry => entry.LastGet).Take(_resources.Count / 2).Select(entry => entry.Request));
        ResourceManager.instance.UnloadUnusedAssets();
    }

    private IEnumerable<ResourceData> Requests => _resources.Values.Select(entry => entry.Request);

    private static bool IsBattleKept(ResourceData request) => request.parallelGroup is ParallelGroup.Model or ParallelGroup.Scene;

    private void Remove(IEnumerable<ResourceData> requests)
    {
        foreach (var request in requests.ToArray())
        {
            _resources.Remove((request.name, request.type));
            request.data?.Release();
        }
    }
}
