namespace Tideward.Media;

/// <summary>A named set of template pools. Its instances end with it, under whatever parent they are.</summary>
public sealed class SpawnPool : Component
{
    private readonly Dictionary<string, PrefabPool> byTemplate = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<Node, PrefabPool> byInstance = [];

    /// <summary>Leaves a free instance under the parent that its user gave it.</summary>
    public bool DontReparent { get; set; }

    /// <summary>Inactive, so that an instance made in advance is neither heard nor seen.</summary>
    internal Node Nursery { get; private set; } = null!;

    public PrefabPool? Find(ReadOnlySpan<char> templateName) =>
        byTemplate.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(templateName, out var pool) ? pool : null;

    public PrefabPool Add(Template template, int preloadAmount)
    {
        var pool = byTemplate[template.Name] = new PrefabPool(template, preloadAmount, this);
        if (preloadAmount > 0)
            Run(pool.Preload());
        return pool;
    }

    /// <summary>A node that no template pool of this set made is left as it is.</summary>
    public void Despawn(Node instance, DespawnType despawnType)
    {
        if (byInstance.TryGetValue(instance, out var pool))
            pool.Despawn(instance, despawnType);
    }

    internal void Remember(Node instance, PrefabPool pool) => byInstance[instance] = pool;

    internal void Forget(Node instance) => byInstance.Remove(instance);

    protected override void OnCreate() => Nursery = new Node("Nursery", Node) { Active = false };

    protected override void OnDestroy()
    {
        foreach (var instance in byInstance.Keys.ToArray())
            instance.Destroy();
        foreach (var pool in byTemplate.Values)
            pool.End();
    }
}
