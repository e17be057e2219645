using System.Diagnostics;

namespace Tideward.Harness;

/// <summary>The times of many runs of one piece of work, and the bytes that they allocated.</summary>
public sealed class Samples
{
    private readonly List<double> milliseconds = [];
    private readonly List<long> bytes = [];

    public int Count => milliseconds.Count;

    /// <summary>In milliseconds, like <see cref="Percentile"/>.</summary>
    public double Median => Percentile(50);

    public double Total => milliseconds.Sum();

    /// <summary>The milliseconds that all runs took of the processor, without any waiting.</summary>
    public double TotalOwnWork { get; private set; }

    public double BytesPerRun => bytes.Average();

    /// <summary>
    /// The most processor time, in milliseconds, that a run took in which garbage was collected; 0 without one.
    /// </summary>
    public double LongestCollecting { get; private set; }

    /// <summary>The milliseconds that the last run took of the processor, without any waiting.</summary>
    public double LastOwnWork { get; private set; }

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
        var ownWork = OwnWork.Now;
        var start = Stopwatch.GetTimestamp();
        work();
        var elapsed = Stopwatch.GetElapsedTime(start);

        // A machine that runs inside another now and then books more work than time has passed.
        LastOwnWork = Math.Min((OwnWork.Now - ownWork).TotalMilliseconds, elapsed.TotalMilliseconds);
        TotalOwnWork += LastOwnWork;
        bytes.Add(GC.GetAllocatedBytesForCurrentThread() - allocated);
        milliseconds.Add(elapsed.TotalMilliseconds);
        if (GC.GetTotalPauseDuration() > paused)
            LongestCollecting = Math.Max(LongestCollecting, LastOwnWork);
    }

    /// <summary>What that share of the runs did not exceed.</summary>
    public double BytesPercentile(double percent) => bytes.Order().ElementAt((int)((Count - 1) * percent / 100));

    public double Percentile(int percent) => milliseconds.Order().ElementAt((Count - 1) * percent / 100);
}
