namespace Tideward.Core;

/// <summary>
/// Calls something once, after some milliseconds of real time, which no pause stops. Arming a key again replaces its pending
/// call. Without a key, a number is made up.
/// </summary>
public static class Delay
{
    private static readonly OrderedDictionary<string, Call> nodeDict = [];
    private static readonly List<string> dooKeyList = [];
    private static int maxKeyId;

    static Delay() => World.Resetting += nodeDict.Clear;

    public static void Run(Action action, string? key = null, int delayTime = 0) => Run(_ => action(), key, delayTime);

    /// <summary>The call is handed its key.</summary>
    public static void Run(Action<string> action, string? key, int delayTime)
    {
        key ??= (++maxKeyId).ToString();
        nodeDict[key] = new Call(() => action(key), Clock.WallTime + delayTime / 1000.0);
    }

    public static void Run<T>(Action<T> action, T userData, string? key, int delayTime) =>
        Run(() => action(userData), key, delayTime);

    public static void Run<T>(Action<string, T> action, string? key, T userData, int delayTime) =>
        Run(ownKey => action(ownKey, userData), key, delayTime);

    /// <summary>The root object's pass in each frame. What a call arms is first looked at in the next one.</summary>
    internal static void Count()
    {
        foreach (var (key, call) in nodeDict)
        {
            if (IsDue(call))
                dooKeyList.Add(key);
        }

        foreach (var key in dooKeyList)
        {
            // An earlier call of this pass may have armed the key again.
            if (nodeDict.TryGetValue(key, out var call) && IsDue(call) && nodeDict.Remove(key))
                Log.Guard(call.Action);
        }

        dooKeyList.Clear();
    }

    private static bool IsDue(Call call) => Clock.WallTime >= call.DueTime;

    private readonly record struct Call(Action Action, double DueTime);
}
