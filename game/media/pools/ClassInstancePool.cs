namespace Tideward.Media;

/// <summary>A stack of plain objects for reuse: the last one given back is the first one handed out.</summary>
public class ClassInstancePool<T>(Func<T>? creator = null, Action<T>? onDespawn = null) where T : class
{
    private const int MostExpectedBack = 8192;

    private readonly Stack<T> free = [];
    private readonly HashSet<T> inPool = new(ReferenceEqualityComparer.Instance);
    private int made;

    public T Spawn()
    {
        if (!free.TryPop(out var instance))
            return Make();
        inPool.Remove(instance);
        return instance;
    }

    /// <summary>An object that is already in the pool is not added again, or two users would share it.</summary>
    public void Despawn(T instance)
    {
        if (!inPool.Add(instance))
            return;
        onDespawn?.Invoke(instance);
        free.Push(instance);
    }

    public void Clear()
    {
        free.Clear();
        inPool.Clear();
    }

    // Makes room for its return now, so that only growing the pool allocates.
    private T Make()
    {
        // Some users never give back what they take.
        if (made < MostExpectedBack)
            inPool.EnsureCapacity(free.EnsureCapacity(++made));
        return creator is null ? Activator.CreateInstance<T>() : creator();
    }
}

/// <summary>A pool for objects whose class is known only at run time.</summary>
public sealed class ClassInstancePool(Func<object> creator, Action<object>? onDespawn = null)
    : ClassInstancePool<object>(creator, onDespawn)
{
    public ClassInstancePool(Type type, Action<object>? onDespawn = null)
        : this(() => Activator.CreateInstance(type, nonPublic: true)!, onDespawn)
    {
    }
}
