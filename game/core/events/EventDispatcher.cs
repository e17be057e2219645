namespace Tideward.Core;

/// <summary>
/// Calls the listeners of a named event in the order in which they came. All listeners of a name take exactly the same
/// argument types, and changes made during a dispatch count from the next one.
/// </summary>
public class EventDispatcher : IEventDispatcher, IComponent
{
    private readonly Dictionary<string, Delegate> eventTable = [];

    public void AddListener(string name, Action listener) => Add(name, listener);
    public void AddListener<T>(string name, Action<T> listener) => Add(name, listener);
    public void AddListener<T, U>(string name, Action<T, U> listener) => Add(name, listener);
    public void AddListener<T, U, V>(string name, Action<T, U, V> listener) => Add(name, listener);
    public void AddListener<T, U, V, W>(string name, Action<T, U, V, W> listener) => Add(name, listener);

    public void RemoveListener(string name, Action listener) => Remove(name, listener);
    public void RemoveListener<T>(string name, Action<T> listener) => Remove(name, listener);
    public void RemoveListener<T, U>(string name, Action<T, U> listener) => Remove(name, listener);
    public void RemoveListener<T, U, V>(string name, Action<T, U, V> listener) => Remove(name, listener);
    public void RemoveListener<T, U, V, W>(string name, Action<T, U, V, W> listener) => Remove(name, listener);

    public bool HasListener(string name) => eventTable.ContainsKey(name);
    public bool HasListener(string name, Action listener) => Has(name, listener);
    public bool HasListener<T>(string name, Action<T> listener) => Has(name, listener);
    public bool HasListener<T, U>(string name, Action<T, U> listener) => Has(name, listener);
    public bool HasListener<T, U, V>(string name, Action<T, U, V> listener) => Has(name, listener);
    public bool HasListener<T, U, V, W>(string name, Action<T, U, V, W> listener) => Has(name, listener);

    public void DispatchEvent(string name) => Find<Action>(name)?.Invoke();
    public void DispatchEvent<T>(string name, T a) => Find<Action<T>>(name)?.Invoke(a);
    public void DispatchEvent<T, U>(string name, T a, U b) => Find<Action<T, U>>(name)?.Invoke(a, b);
    public void DispatchEvent<T, U, V>(string name, T a, U b, V c) => Find<Action<T, U, V>>(name)?.Invoke(a, b, c);
    public void DispatchEvent<T, U, V, W>(string name, T a, U b, V c, W d) =>
        Find<Action<T, U, V, W>>(name)?.Invoke(a, b, c, d);

    public void Cleanup() => eventTable.Clear();

    public void PrintEventTable()
    {
        Log.Info("\t\t\t=== EventDispatcher PrintEventTable ===");
        foreach (var (name, listeners) in eventTable)
            Log.Info($"\t\t\t{name}\t\t{listeners.GetType()}");
        Log.Info("\n");
    }

    private void Add(string name, Delegate listener)
    {
        if (eventTable.TryGetValue(name, out var known) && known.GetType() != listener.GetType())
        {
            throw new ListenerException(
                $"事件 {name} 添加侦听器不匹配. 注册的侦听器类型为 {known.GetType()} ，添加的类型却是 {listener.GetType()}");
        }
        eventTable[name] = Delegate.Combine(known, listener);
    }

    private void Remove(string name, Delegate listener)
    {
        if (!eventTable.TryGetValue(name, out var known))
            return;
        if (known.GetType() != listener.GetType())
        {
            throw new ListenerException(
                $"移除事件 {name} 侦听器类型不匹配，已注册的侦听器类型为 {known.GetType()} ，即将移除的侦听器类型却是{listener.GetType()}");
        }
        if (Delegate.Remove(known, listener) is { } rest)
            eventTable[name] = rest;
        else
            eventTable.Remove(name);
    }

    // Only the method counts, not the object that it is called on.
    private bool Has(string name, Delegate listener)
    {
        foreach (var known in Delegate.EnumerateInvocationList(eventTable.GetValueOrDefault(name)))
        {
            if (known.Method == listener.Method)
                return true;
        }
        return false;
    }

    private TListener? Find<TListener>(string name) where TListener : Delegate
    {
        if (!eventTable.TryGetValue(name, out var known))
            return null;
        if (known.GetType() != typeof(TListener))
            throw new DispatchException($"事件消息 \"{name}\"的{known.Target}上的侦听方法{known.Method.Name}参数类型错误.");
        return (TListener)known;
    }
}

/// <summary>A listener does not take the arguments that the other listeners of its event take.</summary>
public class ListenerException(string message) : Exception(message);

/// <summary>An event was dispatched with other argument types than its listeners take.</summary>
public class DispatchException(string message) : Exception(message);
