/*
 * Lets objects add, remove and query listeners and send events without knowing the dispatcher's
 * class. The type parameters tie a name to its listeners and arguments at compile time.
 * EventDispatcher keeps only the text, so names with equal text are one event there, whatever
 * their type parameters.
 */
namespace Tideward.Core;

/// <summary>The named events of one owner, each with zero to four arguments.</summary>
public interface IEventDispatcher
{
    void AddListener(EventName name, Action listener);
    void AddListener<T>(EventName<T> name, Action<T> listener);
    void AddListener<T, U>(EventName<T, U> name, Action<T, U> listener);
    void AddListener<T, U, V>(EventName<T, U, V> name, Action<T, U, V> listener);
    void AddListener<T, U, V, W>(EventName<T, U, V, W> name, Action<T, U, V, W> listener);

    /// <summary>
    /// Pass a delegate equal to the added one; a lambda has to be kept for this.
    /// </summary>
    void RemoveListener(EventName name, Action listener);
    void RemoveListener<T>(EventName<T> name, Action<T> listener);
    void RemoveListener<T, U>(EventName<T, U> name, Action<T, U> listener);
    void RemoveListener<T, U, V>(EventName<T, U, V> name, Action<T, U, V> listener);
    void RemoveListener<T, U, V, W>(EventName<T, U, V, W> name, Action<T, U, V, W> listener);

    /// <summary>Whether anybody listens, for a sender whose event is costly to put together.</summary>
    bool HasListener(string name);

    /// <summary>
    /// EventDispatcher compares the method alone here, so the same method on another object also
    /// gives true.
    /// </summary>
    bool HasListener(EventName name, Action listener);
    bool HasListener<T>(EventName<T> name, Action<T> listener);
    bool HasListener<T, U>(EventName<T, U> name, Action<T, U> listener);
    bool HasListener<T, U, V>(EventName<T, U, V> name, Action<T, U, V> listener);
    bool HasListener<T, U, V, W>(EventName<T, U, V, W> name, Action<T, U, V, W> listener);

    /// <summary>
    /// In EventDispatcher the listeners have run when this returns.
    /// </summary>
    void DispatchEvent(EventName name);
    void DispatchEvent<T>(EventName<T> name, T a);
    void DispatchEvent<T, U>(EventName<T, U> name, T a, U b);
    void DispatchEvent<T, U, V>(EventName<T, U, V> name, T a, U b, V c);
    void DispatchEvent<T, U, V, W>(EventName<T, U, V, W> name, T a, U b, V c, W d);

    void Cleanup();
}
