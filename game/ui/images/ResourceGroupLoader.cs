namespace Tideward.UI;

/// <summary>Loads that belong together: it reports once when all have ended, and can be halted as a whole.</summary>
public sealed class ResourceGroupLoader<TKey, TValue>
    where TKey : notnull
    where TValue : Asset
{
    public readonly Dictionary<TKey, Loader> loaders = [];

    public Action<ResourceGroupLoader<TKey, TValue>>? success;
    public ParallelGroup parallelGroup;

    private int needLoadCount;

    public bool IsDone => needLoadCount == 0;

    public void Add(TKey key, string url, Action<TValue?>? handler = null) => loaders.Add(key, new Loader(url, handler));

    public void Load()
    {
        needLoadCount = loaders.Count;
        foreach (var loader in loaders.Values.ToArray())
            loader.resourceData = Game.Load<TValue>(loader.url, asset => Arrive(loader, asset), parallelGroup, isTemp: true);
    }

    public void Halt()
    {
        foreach (var loader in loaders.Values)
            loader.resourceData?.Halt();
        Reset();
    }

    public void Reset()
    {
        loaders.Clear();
        needLoadCount = 0;
    }

    private void Arrive(Loader loader, TValue? asset)
    {
        loader.data = asset;
        loader.success?.Invoke(asset);
        if (needLoadCount > 0 && --needLoadCount == 0)
            success?.Invoke(this);
    }

    public sealed record Loader(string url, Action<TValue?>? success)
    {
        /// <summary>Null until it has arrived, and when it has failed.</summary>
        public TValue? data { get; internal set; }

        internal ResourceData? resourceData { get; set; }
    }
}
