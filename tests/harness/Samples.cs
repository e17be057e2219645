using System.Diagnostics;

namespace Tideward.Harness;

/// <summary>The times of many runs of one piece of work, and the bytes that they allocated.</summary>
public sealed class Samples
{
    private readonly List<double> milliseconds = [];
    private long bytes;

    public int Count => milliseconds.Count;

    /// <summary>In milliseconds, like <see cref="Percentile"/>.</summary>
    public double Median => Percentile(50);

    public double Total => milliseconds.Sum();

    public double BytesPerRun => (double)bytes / Count;

    /// <summary>Of the runs during which garbage was collected, the milliseconds of the longest; 0 when there were none.</summary>
    public double LongestCollecting { get; private set; }

    /// <summary>Measures some runs, after others that let the compiler and the caches settle.</summary>
    public static Samples Of(Action work, int runs, int warmUpRuns)
    {
        for (var i = 0; i < warmUpRuns; i++)
            work();
        var samples = new Samples();
        for (var i = 0; i < runs; i++)
            samples.Measure(work);
        return samples;
    }

    public void Measure(Action work)
    {
        var paused = GC.GetTotalPauseDuration();
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var start = Stopwatch.GetTimestamp();
        work();
        var elapsed = Stopwatch.GetElapsedTime(start);
        bytes += GC.GetAllocatedBytesForCurrentThread() - allocated;
        milliseconds.Add(elapsed.TotalMilliseconds);
        if (GC.GetTotalPauseDuration() > paused)
            LongestCollecting = Math.Max(LongestCollecting, elapsed.TotalMilliseconds);
    }

    public double Percentile(int percent) => milliseconds.Order().ElementAt((Count - 1) * percent / 100);
}
