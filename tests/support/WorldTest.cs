using Tideward.Engine.Platform;

namespace Tideward.Tests.Support;

/// <summary>
/// A test in an empty world with a seeded random source. It fails when an error is logged that it did not take.
/// </summary>
public abstract class WorldTest : IDisposable
{
    protected const float FrameTime = 1 / 60f;

    private readonly List<LogEntry> failures = [];

    protected WorldTest()
    {
        Device.Clock = Calendar = new();
        World.Reset();
        App.BringBack();
        App.HasFocus = true;
        Rng.Seed(1);
        Screen.Resize(1136, 640);
        Log.ToConsole = false;
        Garbage.IsWatched = false;
        Log.Written += Note;
    }

    /// <summary>The machine's date and hour, as this test pretends. They go on with the frames.</summary>
    protected static TurnedClock Calendar { get; private set; } = new();

    public virtual void Dispose()
    {
        World.Reset();
        Log.Written -= Note;
        TestFolder.DeleteAll();
        GC.SuppressFinalize(this);
        Assert.True(failures.Count == 0, string.Join('\n', failures.Take(5)));
    }

    protected static void Frames(int count = 1)
    {
        for (var i = 0; i < count; i++)
        {
            Calendar.Now += TimeSpan.FromSeconds(FrameTime);
            World.Step(FrameTime);
        }
    }

    protected static void Seconds(float seconds) => Frames((int)MathF.Round(seconds / FrameTime));

    /// <summary>Steps until the condition holds, and fails when it does not within that much game time.</summary>
    protected void Until(Func<bool> condition, float seconds = 10)
    {
        for (var left = seconds; !condition(); left -= FrameTime)
        {
            if (left <= 0)
                Assert.Fail($"Still waiting after {seconds} s.\n{string.Join('\n', failures.Take(5))}");
            Frames();

            // Frames pass much faster than real time, which a transfer on another thread needs.
            if (HttpCall.InFlight > 0)
                Thread.Sleep(2);
        }
    }

    protected static void AssertNear(Vector3 expected, Vector3 actual, float tolerance = 0.001f) =>
        Assert.True(Vector3.Distance(expected, actual) < tolerance, $"{actual} is not {expected}");

    /// <summary>
    /// One clean round out of a few is proof, since the runtime's own compiling and collecting can disturb the count of any
    /// single one.
    /// </summary>
    protected static void AssertNoAllocation(Action work)
    {
        var least = long.MaxValue;
        for (var round = 0; round < 4 && least > 0; round++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            work();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        Assert.Equal(0, least);
    }

    /// <summary>The errors logged so far, which then no longer fail the test.</summary>
    protected string[] TakeErrors()
    {
        lock (failures)
        {
            string[] messages = [.. failures.Select(entry => entry.Message)];
            failures.Clear();
            return messages;
        }
    }

    private void Note(LogEntry entry)
    {
        lock (failures)
        {
            if (entry.IsFailure)
                failures.Add(entry);
        }
    }
}
