namespace Tideward.Media;

/// <summary>The instances of one template, in use or free.</summary>
public sealed class PrefabPool
{
    private readonly Template _template;
    private readonly SpawnPool _owner;
    private readonly Stack<(Node Instance, Vector3 Scale)> _free = [];
    private readonly HashSet<Node> _inUse = [];
    private int _made;

    internal PrefabPool(Template template, int preloadAmount, SpawnPool owner)
    {
        _template = template;
        _owner = owner;
        PreloadAmount = preloadAmount;
    }

    public int PreloadAmount { get; }
    public int FreeCount => _free.Count;

    /// <returns>An active instance at the origin, not turned.</returns>
    public Node Spawn()
    {
        var instance = TakeFree() ?? Make(_owner.Node);
        _inUse.Add(instance);
        instance.Position = Vector3.Zero;
        instance.Rotation = Quaternion.Identity;
        instance.Active = true;
        return instance;
    }

    /// <summary>An instance that is free already stays free once.</summary>
    public void Despawn(Node instance, DespawnType despawnType)
    {
        if (!_inUse.Remove(instance) || instance.IsGone)
            return;

        var scale = instance.LocalScale;
        if (despawnType == DespawnType.Shrink)
            instance.LocalScale = Vector3.Zero;
        else
            instance.Active = false;
        if (!_owner.DontReparent)
            instance.SetParent(_owner.Node, keepWorld: false);
        _free.Push((instance, scale));
    }

    /// <summary>Makes the instances that were asked for in advance, one a frame.</summary>
    internal IEnumerator<Wait> Preload()
    {
        while (_made < PreloadAmount)
        {
            var instance = Make(_owner.Nursery);
            instance.Active = false;
            instance.SetParent(_owner.Node, keepWorld: false);
            _free.Push((instance, instance.LocalScale));
            yield return Wait.Frame;
        }
    }

    /// <summary>A free instance may have gone with the parent that its last user gave it.</summary>
    private Node? TakeFree()
    {
        while (_free.TryPop(out var free))
        {
            if (free.Instance.IsGone)
            {
                _owner.Forget(free.Instance);
                continue;
            }
            free.Instance.LocalScale = free.Scale;
            if (free.Instance.Parent is { ActiveInTree: false })
                free.Instance.SetParent(_owner.Node, keepWorld: false);
            return free.Instance;
        }
        return null;
    }

    private Node Make(Node parent)
    {
        var instance = _template.Spawn(parent);
        instance.Name = $"{_template.Name}(Clone){++_made:000}";
        _owner.Remember(instance, this);
        return instance;
    }
}
