namespace Tideward.Media;

/// <summary>
/// The only way to load an asset: at once, or through a queue with a callback. Only the file name of a path counts. Assets that
/// cannot be loaded are logged, and are null.
/// </summary>
public sealed class ResourceManager : Component
{
    /// <summary>Loads in flight at most, by <see cref="ParallelGroup"/>.</summary>
    private static readonly int[] Limits = [5, 10, 1, 2, 5, 1, 5];

    private readonly ParallelLoader[] queues;
    private bool isPaused;
    private bool unloadAsked, hasGarbage;

    public ResourceManager() => queues = [.. Limits.Select(limit => new ParallelLoader(limit, resourceCache))];

    public static ResourceManager instance { get; private set; } = null!;

    public ResourceCache resourceCache { get; } = new();

    public bool IsAllLoadersComplete => isPaused || Array.TrueForAll(queues, queue => queue.IsIdle);

    public static ReadOnlySpan<char> NameOf(ReadOnlySpan<char> path) => path[(path.LastIndexOfAny('/', '\\') + 1)..];

    /// <summary>Loads at once. The asset is taken from the cache when it is there, but is not put into it.</summary>
    public Asset? Load(string path, Type type, bool isTemp = false)
    {
        var name = KeyOf(path);
        return resourceCache.Get(name, type)?.data ?? AssetBundleManager.Load(name, type);
    }

    public T? Load<T>(string path, bool isTemp = false) where T : Asset
    {
        var asset = Load(path, typeof(T), isTemp);
        if (asset is not T)
            Log.Error($"加载{path}时缓存内容类型不对，应该是{typeof(T).Name}，现在是{asset?.GetType().Name}");
        return asset as T;
    }

    /// <summary>Calls back inside this call when the asset is cached, else in a later frame.</summary>
    public ResourceData Load<T>(
        string path, Action<T?>? success, ParallelGroup parallelGroup = ParallelGroup.Normal, bool insertToHead = false,
        bool isTemp = false) where T : Asset =>
        Request(KeyOf(path), typeof(T), success, parallelGroup, insertToHead, isTemp);

    public ResourceData Load(
        string path, Type type, Action<Asset?>? success, ParallelGroup parallelGroup = ParallelGroup.Normal,
        bool insertToHead = false, bool isTemp = false) =>
        Request(KeyOf(path), type, success, parallelGroup, insertToHead, isTemp);

    public void Halt(ResourceData request) => request.Halt();

    public void Halt(Delegate success, ParallelGroup parallelGroup) =>
        Halt(parallelGroup, request => request.ContainsSuccess(success));

    public void Halt(string path, Type type, ParallelGroup parallelGroup)
    {
        var name = KeyOf(path);
        Halt(parallelGroup, request => request.name == name && request.type == type);
    }

    public void Halt(ParallelGroup parallelGroup) => Halt(parallelGroup, _ => true);

    public void HaltAll() => Array.ForEach(Enum.GetValues<ParallelGroup>(), Halt);

    public void PauseAll(bool isPaused) => this.isPaused = isPaused;

    public void ClearCaches(ClearRule rule) => resourceCache.Clear(rule);

    public void ClearCache(string name) => resourceCache.Clear(name);

    /// <summary>
    /// Frees the assets that are no longer retained, in the next step: by then the nodes destroyed in this frame have released
    /// theirs.
    /// </summary>
    public void UnloadUnusedAssets() => unloadAsked = true;

    protected override void OnCreate() => instance = this;

    protected override void OnStep()
    {
        if (unloadAsked)
        {
            Assets.UnloadUnused();
            hasGarbage = true;
        }

        unloadAsked = false;

        // Left to itself, the heap would grow by a battle's files before anybody looks for them. While the player may not act,
        // pages change, and their frames have enough to do.
        if (hasGarbage && Pointer.Enabled)
        {
            Garbage.CollectAll();
            hasGarbage = false;
        }

        foreach (var queue in queues)
        {
            if (isPaused)
                return;
            queue.CompleteLoads();
            queue.StartLoads();
        }
    }

    protected override void OnDestroy()
    {
        resourceCache.Clear();
        if (instance == this)
            instance = null!;
    }

    private static string KeyOf(string path) =>
        path is null ? throw new ArgumentNullException(nameof(path), "资源名称不能为null！") : path[^NameOf(path).Length..];

    private ResourceData Request<T>(
        string name, Type type, Action<T?>? success, ParallelGroup group, bool insertToHead, bool isTemp)
        where T : Asset
    {
        if (resourceCache.Get(name, type) is { } cached)
        {
            success?.Invoke(cached.data as T);
            return cached;
        }

        var request = FindInFlight(name, type);
        if (request is null)
        {
            request = new ResourceData(name, type, group, isTemp);
            queues[(int)group].Add(request, insertToHead);
        }

        request.AddSuccess(success);
        return request;
    }

    // A request that joined a halted load would never be called back.
    private ResourceData? FindInFlight(string name, Type type) => queues.SelectMany(queue => queue.InFlight)
        .FirstOrDefault(running => running.name == name && running.type == type && !running.isHalt);

    private void Halt(ParallelGroup group, Func<ResourceData, bool> isMeant)
    {
        var queue = queues[(int)group];
        foreach (var request in queue.Waiting.Concat(queue.InFlight).Where(isMeant))
            request.Halt();
    }
}
