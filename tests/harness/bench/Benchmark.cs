namespace Tideward.Harness.Bench;

/// <summary>
/// Measures one or more figures. Every class derived from it is found by <c>./bench</c> and runs in a process of its own,
/// with the repository as its working folder and a display to open a window on.
/// </summary>
public abstract class Benchmark
{
    /// <summary>Whether its threads would only wait for each other's garbage if each core did not collect its own.</summary>
    public virtual bool KeepsAllCoresBusy => false;

    public abstract IEnumerable<Figure> Measure();
}
