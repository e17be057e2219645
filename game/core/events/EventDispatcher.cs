using System.Buffers;

namespace Tideward.Core;

/// <summary>
/// Calls the listeners of a named event in the order in which they came. All listeners of a name take exactly the same
/// argument types, and changes made during a dispatch count from the next one.
/// </summary>
public class EventDispatcher : IEventDispatcher, IComponent
{
    // Lists, since listeners come and go all through a battle and joining delegates would allocate.
    private readonly Dictionary<string, List<Delegate>> eventTable = [];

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

    public bool HasListener(string name) => ListenersOf(name) is not null;
    public bool HasListener(string name, Action listener) => Has(name, listener);
    public bool HasListener<T>(string name, Action<T> listener) => Has(name, listener);
    public bool HasListener<T, U>(string name, Action<T, U> listener) => Has(name, listener);
    public bool HasListener<T, U, V>(string name, Action<T, U, V> listener) => Has(name, listener);
    public bool HasListener<T, U, V, W>(string name, Action<T, U, V, W> listener) => Has(name, listener);

    public void DispatchEvent(string name) => Dispatch<Action, ValueTuple>(name, default, static (call, _) => call());

    public void DispatchEvent<T>(string name, T a) => Dispatch<Action<T>, T>(name, a, static (call, a) => call(a));

    public void DispatchEvent<T, U>(string name, T a, U b) =>
        Dispatch<Action<T, U>, (T a, U b)>(name, (a, b), static (call, all) => call(all.a, all.b));

    public void DispatchEvent<T, U, V>(string name, T a, U b, V c) =>
        Dispatch<Action<T, U, V>, (T a, U b, V c)>(name, (a, b, c), static (call, all) => call(all.a, all.b, all.c));

    public void DispatchEvent<T, U, V, W>(string name, T a, U b, V c, W d) =>
        Dispatch<Action<T, U, V, W>, (T a, U b, V c, W d)>(
            name, (a, b, c, d), static (call, all) => call(all.a, all.b, all.c, all.d));

    public void Cleanup()
    {
        foreach (var (_, listeners) in eventTable)
            listeners.Clear();
    }

    public void PrintEventTable()
    {
        Log.Info("\t\t\t=== EventDispatcher PrintEventTable ===");
        foreach (var (name, listeners) in eventTable.Where(entry => entry.Value.Count > 0))
            Log.Info($"\t\t\t{name}\t\t{listeners[0].GetType()}");
        Log.Info("\n");
    }

    private List<Delegate>? ListenersOf(string name) =>
        eventTable.TryGetValue(name, out var known) && known.Count > 0 ? known : null;

    private void Add(string name, Delegate listener)
    {
        if (!eventTable.TryGetValue(name, out var listeners))
            eventTable[name] = listeners = new(capacity: 1);
        if (listeners is [var known, ..] && known.GetType() != listener.GetType())
        {
            throw new ListenerException(
                $"事件 {name} 添加侦听器不匹配. 注册的侦听器类型为 {known.GetType()} ，添加的类型却是 {listener.GetType()}");
        }
        listeners.Add(listener);
    }

    private void Remove(string name, Delegate listener)
    {
        if (ListenersOf(name) is not [var known, ..] listeners)
            return;
        if (known.GetType() != listener.GetType())
        {
            throw new ListenerException(
                $"移除事件 {name} 侦听器类型不匹配，已注册的侦听器类型为 {known.GetType()} ，即将移除的侦听器类型却是{listener.GetType()}");
        }
        if (listeners.LastIndexOf(listener) is >= 0 and var place)
            listeners.RemoveAt(place);
    }

    // Only the method counts, not the object that it is called on.
    private bool Has(string name, Delegate listener) =>
        ListenersOf(name)?.Exists(known => known.Method == listener.Method) == true;

    private void Dispatch<TListener, TArguments>(string name, TArguments arguments, Action<TListener, TArguments> call)
        where TListener : Delegate
    {
        if (ListenersOf(name) is not [.., var known] listeners)
            return;
        if (known.GetType() != typeof(TListener))
            throw new DispatchException($"事件消息 \"{name}\"的{known.Target}上的侦听方法{known.Method.Name}参数类型错误.");

        var count = listeners.Count;
        if (count == 1)
        {
            call((TListener)known, arguments);
            return;
        }

        var present = ArrayPool<Delegate>.Shared.Rent(count);
        listeners.CopyTo(present);
        foreach (var listener in present.AsSpan(0, count))
            call((TListener)listener, arguments);
        ArrayPool<Delegate>.Shared.Return(present, clearArray: true);
    }
}

/// <summary>A listener does not take the arguments that the other listeners of its event take.</summary>
public class ListenerException(string message) : Exception(message);

/// <summary>An event was dispatched with other argument types than its listeners take.</summary>
public class DispatchException(string message) : Exception(message);
