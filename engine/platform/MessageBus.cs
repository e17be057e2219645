/*
 * Keeps one combined delegate per name in a static table. Adding and removing replace that
 * delegate, and a broadcast calls it at once on the caller's thread, in the order of adding. Each
 * of these goes through one typed lookup, so the first listener of a name fixes its argument types
 * until the last is removed.
 */
namespace Tideward.Engine.Platform;

/// <summary>
/// Named messages for the whole program, with up to three arguments. All listeners of a name take the same arguments, and a message
/// without a listener is no error.
/// </summary>
public static class MessageBus
{
    private static readonly Dictionary<string, Delegate> Listeners = [];
    private static readonly HashSet<string> Permanent = [];

    /// <summary>
    /// A reset also drops the listeners of permanent names, but their marks stay for listeners
    /// added later.
    /// </summary>
    static MessageBus() => World.Resetting += Listeners.Clear;

    public static void AddListener(string name, Action listener) => Add(name, listener);
    public static void AddListener<T>(string name, Action<T> listener) => Add(name, listener);
    public static void AddListener<T, U>(string name, Action<T, U> listener) => Add(name, listener);
    public static void AddListener<T, U, V>(string name, Action<T, U, V> listener) => Add(name, listener);

    public static void RemoveListener(string name, Action listener) => Remove(name, listener);
    public static void RemoveListener<T>(string name, Action<T> listener) => Remove(name, listener);
    public static void RemoveListener<T, U>(string name, Action<T, U> listener) => Remove(name, listener);
    public static void RemoveListener<T, U, V>(string name, Action<T, U, V> listener) => Remove(name, listener);

    /// <summary>
    /// Delegates are immutable, so a listener that adds or removes one during the call changes only
    /// later broadcasts. If one throws, those after it are not called.
    /// </summary>
    public static void Broadcast(string name) => Find<Action>(name)?.Invoke();
    public static void Broadcast<T>(string name, T a) => Find<Action<T>>(name)?.Invoke(a);
    public static void Broadcast<T, U>(string name, T a, U b) => Find<Action<T, U>>(name)?.Invoke(a, b);
    public static void Broadcast<T, U, V>(string name, T a, U b, V c) => Find<Action<T, U, V>>(name)?.Invoke(a, b, c);

    public static bool HasListener(string name) => Listeners.ContainsKey(name);

    /// <summary>The listeners of this name outlive <see cref="Cleanup"/>.</summary>
    public static void MarkPermanent(string name) => Permanent.Add(name);

    public static void Cleanup()
    {
        // The list is complete before the first removal, because the query would otherwise still
        // be walking the dictionary.
        foreach (var name in Listeners.Keys.Except(Permanent).ToList())
            Listeners.Remove(name);
    }

    /// <summary>
    /// A listener added twice is called twice, and one removal takes off only its last occurrence.
    /// </summary>
    private static void Add<TListener>(string name, TListener listener) where TListener : Delegate =>
        Listeners[name] = Delegate.Combine(Find<TListener>(name), listener);

    private static void Remove<TListener>(string name, TListener listener) where TListener : Delegate
    {
        // Null when no listener is left or none was there. Dropping the key makes HasListener
        // false and frees the name for other argument types.
        if (Delegate.Remove(Find<TListener>(name), listener) is { } rest)
            Listeners[name] = rest;
        else
            Listeners.Remove(name);
    }

    private static TListener? Find<TListener>(string name) where TListener : Delegate
    {
        if (!Listeners.TryGetValue(name, out var listeners))
            return null;
        // The types must match exactly: after AddListener<object>, a broadcast of a string looks
        // for Action<string> and throws.
        if (listeners.GetType() != typeof(TListener))
            throw new InvalidOperationException($"Listeners of \"{name}\" are {listeners.GetType()}, not {typeof(TListener)}.");
        return (TListener)listeners;
    }
}
