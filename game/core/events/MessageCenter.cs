namespace Tideward.Core;

/// <summary>
/// Tells the whole game that something has changed; what changed is read from the player model. It takes handlers only
/// while the root object lives.
/// </summary>
public sealed class MessageCenter : Component
{
    private static readonly Dictionary<MsgType, List<Action>> handleLists = [];

    static MessageCenter() => World.Resetting += ClearHandleLists;

    /// <summary>A handler that is already there is not added again.</summary>
    public static void AddListener(MsgType kind, Action handler)
    {
        if (handleLists.TryGetValue(kind, out var handlers) && !handlers.Contains(handler))
            handlers.Add(handler);
    }

    public static void RemoveListener(MsgType kind, Action handler) => handleLists.GetValueOrDefault(kind)?.Remove(handler);

    public static void RemoveListeners(MsgType kind) => handleLists.GetValueOrDefault(kind)?.Clear();

    public static bool HasListener(MsgType kind) => handleLists.GetValueOrDefault(kind) is [_, ..];

    public static void ClearHandleLists()
    {
        // Emptying each list also ends a dispatch that is under way, whose handler is logging out.
        foreach (var handlers in handleLists.Values)
            handlers.Clear();
        handleLists.Clear();
    }

    /// <summary>A handler that is removed meanwhile is skipped; one that is added waits for the next dispatch.</summary>
    public static void Dispatch(MsgType kind)
    {
        Log.Info($"msgType={kind}\n");
        if (!handleLists.TryGetValue(kind, out var handlers))
            return;
        foreach (var handler in handlers.ToArray())
        {
            if (handlers.Contains(handler))
                Log.Guard(handler);
        }
    }

    /// <summary>Steps that end after the next dispatch of any of the kinds.</summary>
    public static IEnumerator<Wait> WaitFor(params MsgType[] kinds)
    {
        var heard = false;
        void Hear() => heard = true;

        foreach (var kind in kinds)
            AddListener(kind, Hear);
        try
        {
            yield return Wait.Until(() => heard);
        }
        finally
        {
            foreach (var kind in kinds)
                RemoveListener(kind, Hear);
        }
    }

    protected override void OnCreate()
    {
        foreach (var kind in Enum.GetValues<MsgType>())
            handleLists[kind] = [];
    }
}
