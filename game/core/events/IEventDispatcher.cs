namespace Tideward.Core;

/// <summary>The named events of one owner, each with zero to four arguments.</summary>
public interface IEventDispatcher
{
    void AddListener(string name, Action listener);
    void AddListener<T>(string name, Action<T> listener);
    void AddListener<T, U>(string name, Action<T, U> listener);
    void AddListener<T, U, V>(string name, Action<T, U, V> listener);
    void AddListener<T, U, V, W>(string name, Action<T, U, V, W> listener);

    void RemoveListener(string name, Action listener);
    void RemoveListener<T>(string name, Action<T> listener);
    void RemoveListener<T, U>(string name, Action<T, U> listener);
    void RemoveListener<T, U, V>(string name, Action<T, U, V> listener);
    void RemoveListener<T, U, V, W>(string name, Action<T, U, V, W> listener);

    /// <summary>Whether anybody listens, for a sender whose event is costly to put together.</summary>
    bool HasListener(string name);

    bool HasListener(string name, Action listener);
    bool HasListener<T>(string name, Action<T> listener);
    bool HasListener<T, U>(string name, Action<T, U> listener);
    bool HasListener<T, U, V>(string name, Action<T, U, V> listener);
    bool HasListener<T, U, V, W>(string name, Action<T, U, V, W> listener);

    void DispatchEvent(string name);
    void DispatchEvent<T>(string name, T a);
    void DispatchEvent<T, U>(string name, T a, U b);
    void DispatchEvent<T, U, V>(string name, T a, U b, V c);
    void DispatchEvent<T, U, V, W>(string name, T a, U b, V c, W d);

    void Cleanup();
}
