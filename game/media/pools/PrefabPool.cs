namespace Tideward.Media;

/// <summary>The instances of one template, in use or free.</summary>
public sealed class PrefabPool
{
    private readonly Template template;
    private readonly SpawnPool owner;
    private readonly Stack<(Node Instance, Vector3 Scale)> free = [];
    private readonly HashSet<Node> inUse = [];
    private int made;

    internal PrefabPool(Template template, int preloadAmount, SpawnPool owner)
    {
        this.template = template;
        this.owner = owner;
        PreloadAmount = preloadAmount;
        template.HoldPictures();
    }

    public int PreloadAmount { get; }
    public int FreeCount => free.Count;

    /// <returns>An active instance at the origin, not turned.</returns>
    public Node Spawn()
    {
        var instance = TakeFree() ?? Make(owner.Node);
        inUse.Add(instance);
        instance.Position = Vector3.Zero;
        instance.Rotation = Quaternion.Identity;
        instance.Active = true;
        return instance;
    }

    /// <summary>An instance that is free already stays free once.</summary>
    public void Despawn(Node instance, DespawnType despawnType)
    {
        if (!inUse.Remove(instance) || instance.IsGone)
            return;

        var scale = instance.LocalScale;
        if (despawnType == DespawnType.Shrink)
            instance.LocalScale = Vector3.Zero;
        else
            instance.Active = false;
        if (!owner.DontReparent)
            instance.SetParent(owner.Node, keepWorld: false);
        free.Push((instance, scale));
    }

    internal void End() => template.LetPicturesGo();

    /// <summary>Makes the instances that were asked for in advance, one a frame.</summary>
    internal IEnumerator<Wait> Preload()
    {
        while (made < PreloadAmount)
        {
            var instance = Make(owner.Nursery);
            instance.Active = false;
            instance.SetParent(owner.Node, keepWorld: false);
            free.Push((instance, instance.LocalScale));
            yield return Wait.Frame;
        }
    }

    /// <summary>A free instance may have gone with the parent that its last user gave it.</summary>
    private Node? TakeFree()
    {
        while (free.TryPop(out var spare))
        {
            if (spare.Instance.IsGone)
            {
                owner.Forget(spare.Instance);
                continue;
            }

            spare.Instance.LocalScale = spare.Scale;
            if (spare.Instance.Parent is { ActiveInTree: false })
                spare.Instance.SetParent(owner.Node, keepWorld: false);
            return spare.Instance;
        }

        return null;
    }

    private Node Make(Node parent)
    {
        var instance = template.Spawn(parent);
        instance.Name = $"{template.Name}(Clone){++made:000}";
        free.EnsureCapacity(made);
        owner.Remember(instance, this);
        return instance;
    }
}
