namespace Tideward.Media;

/// <summary>
/// One request for an asset, and afterwards its entry in the cache. A routine waits for it by <see cref="Finished"/>.
/// </summary>
public sealed class ResourceData(string name, Type type, ParallelGroup parallelGroup, bool isTemp)
{
    /// <summary>The callback as the caller gave it, by which it is halted, and the way to call it.</summary>
    private readonly List<(Delegate Given, Action<Asset?> Call)> successes = [];

    public string name { get; } = name;
    public Type type { get; } = type;
    public ParallelGroup parallelGroup { get; } = parallelGroup;

    /// <summary>A temporary request is not cached.</summary>
    public bool isTemp { get; } = isTemp;

    public Asset? data { get; private set; }
    public bool isHalt { get; private set; }

    /// <summary>True once nothing more will happen: it was loaded, failed, or was dropped after a halt.</summary>
    public bool IsFinished { get; internal set; }

    public Wait Finished => Wait.Until(() => IsFinished);

    internal Delegate? Success => successes.Count > 0 ? successes[0].Given : null;

    public void Halt() => isHalt |= data is null;

    internal bool ContainsSuccess(Delegate callback) => successes.Exists(success => success.Given.Equals(callback));

    internal void AddSuccess<T>(Action<T?>? callback) where T : Asset
    {
        if (callback is not null)
            successes.Add((callback, asset => callback(asset as T)));
    }

    internal void Complete(Asset? asset)
    {
        if (asset is null)
            Log.Error($"资源{name}加载失败！来自对象{Success?.Target}的方法{Success?.Method}");
        data = asset;
        IsFinished = true;
    }

    internal void ExcuteSuccess()
    {
        if (data is null && !isHalt && successes.Count > 0)
            Log.Error($"未加载到资源{name}！");
        for (var index = 0; index < successes.Count && !isHalt; index++)
        {
            try
            {
                successes[index].Call(data);
            }
            catch (Exception fault)
            {
                Log.Exception(fault, name);
            }
        }

        successes.Clear();
    }
}
