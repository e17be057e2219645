using System.Diagnostics;

namespace Tideward.Core;

// Repeated calls, clock texts and stopwatches.
public static partial class GameTools
{
    /// <summary>Calls the action that many times, each after the interval of game time.</summary>
    public static Routine SetInterval(Component owner, Action action, float interval, int times) =>
        owner.Run(DelayExcute(action, interval, times));

    public static Routine SetInterval<T>(Component owner, Action<T> action, T argument, float interval, int times) =>
        SetInterval(owner, () => action(argument), interval, times);

    public static Routine SetInterval<T, U>(Component owner, Action<T, U> action, T first, U second, float interval, int times) =>
        SetInterval(owner, () => action(first, second), interval, times);

    public static IEnumerator<Wait> DelayExcute(Action action, float interval, int times)
    {
        for (var done = 0; done < times; done++)
        {
            yield return Wait.Seconds(interval);
            action();
        }
    }

    public static void StopAndClearCoroutine(ref Routine? routine)
    {
        routine?.Stop();
        routine = null;
    }

    /// <summary>Minutes, seconds and hundredths; the hundredths are rounded up.</summary>
    public static string GetTimeStringByTime(float time)
    {
        var seconds = (int)MathF.Floor(time);
        return $"{seconds / 60:00}:{seconds % 60:00}:{(int)MathF.Ceiling(time * 100) % 100:00}";
    }

    /// <summary>The server's time since a timestamp.</summary>
    public static TimeSpan GetDurTime(long ms) => DataTools.DeltaTime(ms);

    /// <summary>From the second timestamp to the first.</summary>
    public static TimeSpan GetDurTime(long first, long second) => TimeSpan.FromMilliseconds(first - second);

    /// <summary>When a named event comes in the first motion of a skeleton; 0 when it is not in that one.</summary>
    public static float GetSpineEventTime(Skeleton skeleton, string eventName) =>
        skeleton.Rig?.Motions.FirstOrDefault()?.Events.FirstOrDefault(moment => moment.Name == eventName)?.Time ?? 0;

    public static void CheckScriptStart(Stopwatch watch) => watch.Start();

    public static void CheckScriptStop(Stopwatch watch)
    {
        watch.Stop();
        Log.Error($"加载时间：{watch.Elapsed.TotalMilliseconds}");
    }
}
