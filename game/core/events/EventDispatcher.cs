/*
 * Keeps listeners under the text of an event name and calls them synchronously on dispatch. The
 * typed overloads all reduce to Add, Remove, Has and Dispatch, where the name is a plain string
 * and the listener a Delegate, so argument types are checked again at run time. The table holds
 * the listeners in order of arrival and counts holds how many each name has. The two must change
 * together, because Find and Dispatch trust the counts to know when to stop.
 */
using System.Buffers;

namespace Tideward.Core;

/// <summary>
/// Calls the listeners of a named event in the order in which they came. All listeners of a name take exactly the same
/// argument types, and changes made during a dispatch count from the next one.
/// </summary>
public class EventDispatcher(int expectedListeners = 0) : IEventDispatcher, IComponent
{
    // One list for all names: listeners come and go all through a battle, and neither that nor a new name may allocate.
    private readonly List<(string Name, Delegate Listener)> eventTable = new(expectedListeners);
    /// <summary>
    /// A name is present only while it has a listener; its entry goes when the count reaches 0.
    /// </summary>
    private readonly Dictionary<string, int> counts = new(expectedListeners);

    public void AddListener(EventName name, Action listener) => Add(name, listener);
    public void AddListener<T>(EventName<T> name, Action<T> listener) => Add(name, listener);
    public void AddListener<T, U>(EventName<T, U> name, Action<T, U> listener) => Add(name, listener);
    public void AddListener<T, U, V>(EventName<T, U, V> name, Action<T, U, V> listener) => Add(name, listener);
    public void AddListener<T, U, V, W>(EventName<T, U, V, W> name, Action<T, U, V, W> listener) => Add(name, listener);

    public void RemoveListener(EventName name, Action listener) => Remove(name, listener);
    public void RemoveListener<T>(EventName<T> name, Action<T> listener) => Remove(name, listener);
    public void RemoveListener<T, U>(EventName<T, U> name, Action<T, U> listener) => Remove(name, listener);
    public void RemoveListener<T, U, V>(EventName<T, U, V> name, Action<T, U, V> listener) => Remove(name, listener);
    public void RemoveListener<T, U, V, W>(EventName<T, U, V, W> name, Action<T, U, V, W> listener) => Remove(name, listener);

    /// <summary>
    /// Answers from the counts without a walk through the table.
    /// </summary>
    public bool HasListener(string name) => counts.ContainsKey(name);
    public bool HasListener(EventName name, Action listener) => Has(name, listener);
    public bool HasListener<T>(EventName<T> name, Action<T> listener) => Has(name, listener);
    public bool HasListener<T, U>(EventName<T, U> name, Action<T, U> listener) => Has(name, listener);
    public bool HasListener<T, U, V>(EventName<T, U, V> name, Action<T, U, V> listener) => Has(name, listener);
    public bool HasListener<T, U, V, W>(EventName<T, U, V, W> name, Action<T, U, V, W> listener) => Has(name, listener);

    /// <summary>
    /// The empty ValueTuple stands in for no arguments, so that this form can share Dispatch with
    /// the others.
    /// </summary>
    public void DispatchEvent(EventName name) => Dispatch<Action, ValueTuple>(name, default, static (call, _) => call());

    public void DispatchEvent<T>(EventName<T> name, T a) => Dispatch<Action<T>, T>(name, a, static (call, a) => call(a));

    /// <summary>
    /// The arguments travel as a tuple beside a static lambda, which captures nothing and so needs
    /// no new closure for each dispatch.
    /// </summary>
    public void DispatchEvent<T, U>(EventName<T, U> name, T a, U b) =>
        Dispatch<Action<T, U>, (T a, U b)>(name, (a, b), static (call, all) => call(all.a, all.b));

    public void DispatchEvent<T, U, V>(EventName<T, U, V> name, T a, U b, V c) =>
        Dispatch<Action<T, U, V>, (T a, U b, V c)>(name, (a, b, c), static (call, all) => call(all.a, all.b, all.c));

    public void DispatchEvent<T, U, V, W>(EventName<T, U, V, W> name, T a, U b, V c, W d) =>
        Dispatch<Action<T, U, V, W>, (T a, U b, V c, W d)>(
            name, (a, b, c, d), static (call, all) => call(all.a, all.b, all.c, all.d));

    public void Cleanup()
    {
        eventTable.Clear();
        counts.Clear();
    }

    public void PrintEventTable()
    {
        Log.Info("\t\t\t=== EventDispatcher PrintEventTable ===");
        // One line for each name is enough, as the first listener's type is that of all its
        // listeners.
        foreach (var (name, listener) in eventTable.DistinctBy(entry => entry.Name))
            Log.Info($"\t\t\t{name}\t\t{listener.GetType()}");
        Log.Info("\n");
    }

    /// <summary>
    /// The count is checked first because Find has no end test and would run past the table for an
    /// unknown name.
    /// </summary>
    private Delegate? FirstOf(string name) => HasListener(name) ? eventTable[Find(name, 0)].Listener : null;

    /// <summary>For a name that is known to be at that place or after it.</summary>
    private int Find(string name, int place)
    {
        while (eventTable[place].Name != name)
            place++;
        return place;
    }

    private void Add(string name, Delegate listener)
    {
        // Comparing with the first listener covers them all, since each one passed this test. The
        // runtime types must be equal: an Action<object> handed in as an Action<string> by
        // variance still counts as different.
        if (FirstOf(name) is { } known && known.GetType() != listener.GetType())
        {
            throw new ListenerException(
                $"事件 {name} 添加侦听器不匹配. 注册的侦听器类型为 {known.GetType()} ，添加的类型却是 {listener.GetType()}");
        }

        eventTable.Add((name, listener));
        counts[name] = counts.GetValueOrDefault(name) + 1;
    }

    private void Remove(string name, Delegate listener)
    {
        if (FirstOf(name) is { } known && known.GetType() != listener.GetType())
        {
            throw new ListenerException(
                $"移除事件 {name} 侦听器类型不匹配，已注册的侦听器类型为 {known.GetType()} ，即将移除的侦听器类型却是{listener.GetType()}");
        }

        // Delegates are equal when method and target are. A listener added twice is there twice,
        // and this takes out the later one; a listener that is not found changes nothing.
        if (eventTable.LastIndexOf((name, listener)) is not (>= 0 and var place))
            return;
        eventTable.RemoveAt(place);
        if (--counts[name] == 0)
            counts.Remove(name);
    }

    private DispatchException Mismatch(string name)
    {
        // The message names the last listener of the event, though Dispatch compared the first;
        // their types are the same.
        var last = eventTable.FindLast(entry => entry.Name == name).Listener;
        return new($"事件消息 \"{name}\"的{last.Target}上的侦听方法{last.Method.Name}参数类型错误.");
    }

    // Only the method counts, not the object that it is called on.
    private bool Has(string name, Delegate listener)
    {
        foreach (var known in eventTable)
        {
            if (known.Name == name && known.Listener.Method == listener.Method)
                return true;
        }

        return false;
    }

    /// <summary>
    /// Works in three steps: check the type, copy the name's listeners out of the table, then call
    /// the copies. An exception from a listener goes to the sender, and the listeners after it are
    /// not called.
    /// </summary>
    private void Dispatch<TListener, TArguments>(string name, TArguments arguments, Action<TListener, TArguments> call)
        where TListener : Delegate
    {
        if (!counts.TryGetValue(name, out var count))
            return;
        var place = Find(name, 0);
        var known = eventTable[place].Listener;
        if (known.GetType() != typeof(TListener))
            throw Mismatch(name);
        // A single listener needs no copy, as the table is not read again after the call.
        if (count == 1)
        {
            call((TListener)known, arguments);
            return;
        }

        // Listeners may change the table or dispatch again while they run, so the calls go through
        // a copy. One that is removed by an earlier listener is therefore still called this time.
        var present = ArrayPool<Delegate>.Shared.Rent(count);
        // Stops at the last listener of the name instead of the end of the table. With entries A,
        // B, A and a count of 2, it takes place 0, moves to 1, finds place 2 and is done.
        for (var found = 0; found < count; place++)
        {
            place = Find(name, place);
            present[found++] = eventTable[place].Listener;
        }

        // The rented array may be longer than asked for, so only its first count places are valid.
        foreach (var listener in present.AsSpan(0, count))
            call((TListener)listener, arguments);
        // Cleared so that the shared pool does not keep listeners and their targets alive.
        ArrayPool<Delegate>.Shared.Return(present, clearArray: true);
    }
}

/// <summary>A listener does not take the arguments that the other listeners of its event take.</summary>
public class ListenerException(string message) : Exception(message);

/// <summary>An event was dispatched with other argument types than its listeners take.</summary>
public class DispatchException(string message) : Exception(message);
