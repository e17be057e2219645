namespace Tideward.UI;

// Input is on while nothing holds a lock, or while it is forced on.
public sealed partial class OLUIRoot
{
    private static readonly HashSet<InputLock> Locks = [];
    private static readonly Stack<InputLock> NamelessLocks = [];
    private static bool forceActive;

    static OLUIRoot() => World.Resetting += () =>
    {
        forceActive = false;
        Reset();
    };

    /// <summary>Holds input off until it is disposed; in a routine, <c>using</c> releases it however the routine ends.</summary>
    public static IDisposable LockInput()
    {
        var inputLock = new InputLock();
        Locks.Add(inputLock);
        ApplyLocks();
        return inputLock;
    }

    /// <summary>For a lock that is taken in one place and released in another: false takes one, true releases one.</summary>
    public static void SetEventSystem(bool enable)
    {
        if (!enable)
            NamelessLocks.Push((InputLock)LockInput());
        else if (NamelessLocks.TryPop(out var inputLock))
            inputLock.Dispose();
    }

    public static void ForceActiveEventSystem(bool enable)
    {
        forceActive = enable;
        ApplyLocks();
    }

    public static bool IsEventSventSystemEnabled() => Pointer.Enabled;

    /// <summary>Drops every lock. Their late releases do nothing.</summary>
    public static void Reset()
    {
        Locks.Clear();
        NamelessLocks.Clear();
        ApplyLocks();
    }

    /// <summary>In real time, or a pause would keep the lock for good.</summary>
    public static IEnumerator<Wait> DisableEventSystemForWhile(float durTime)
    {
        using var inputLock = LockInput();
        yield return Wait.RealSeconds(durTime);
    }

    private static void ApplyLocks() => Pointer.Enabled = forceActive || Locks.Count == 0;

    private sealed class InputLock : IDisposable
    {
        public void Dispose()
        {
            Locks.Remove(this);
            ApplyLocks();
        }
    }
}
