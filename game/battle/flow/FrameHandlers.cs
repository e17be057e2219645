namespace Tideward.Battles.Flow;

/// <summary>Work for every frame, run in the order it was added. A handler may add and remove handlers while it runs.</summary>
internal sealed class FrameHandlers
{
    private readonly List<Action?> handlers = [];

    public void Add(Action handler) => handlers.Add(handler);

    public void Remove(Action handler)
    {
        if (handlers.LastIndexOf(handler) is >= 0 and var index)
            handlers[index] = null;
    }

    public void Run()
    {
        for (int i = 0, count = handlers.Count; i < count; i++)
            Log.Guard(handlers[i]);
        handlers.RemoveAll(static handler => handler is null);
    }
}
