namespace Tideward.Features.Tutorial;

/// <summary>The events that the tutorial can react to.</summary>
public enum NoviceMsgType
{
    ShowNewUI,
    ButtonClick,
    RoleLevelUp,
    RoleRename,
    EnterStage,
    ExitStage,
}

/// <summary>The bus for notices that concern the tutorial. It takes handlers only while the root object lives.</summary>
public sealed class NoviceMessageCenter : FeatureManager
{
    private readonly Dictionary<NoviceMsgType, List<Action<object?>>> handleLists =
        Enum.GetValues<NoviceMsgType>().ToDictionary(type => type, _ => new List<Action<object?>>());

    private static NoviceMessageCenter? _instance;

    public static NoviceMessageCenter? instance => _instance.IsAlive() ? _instance : null;

    public static void AddListener(NoviceMsgType type, Action<object?> handler) => instance?.handleLists[type].Add(handler);

    public static void RemoveListener(NoviceMsgType type, Action<object?> handler) => instance?.handleLists[type].Remove(handler);

    public static void RemoveListeners(NoviceMsgType type) => instance?.handleLists[type].Clear();

    public static void Clear() => Array.ForEach(Enum.GetValues<NoviceMsgType>(), RemoveListeners);

    /// <summary>A handler that is removed meanwhile is skipped; one that is added waits for the next dispatch.</summary>
    public static void Dispatch(NoviceMsgType type, object? data = null)
    {
        var handlers = instance?.handleLists[type] ?? [];
        foreach (var handler in handlers.ToArray().Where(handlers.Contains))
            Log.Guard(() => handler(data));
    }

    protected override void OnCreate() => _instance = this;
}
