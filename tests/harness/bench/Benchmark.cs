namespace Tideward.Harness.Bench;

/// <summary>
/// Measures one or more figures. Every class derived from it is found by <c>./bench</c> and runs in a process of its own,
/// with the repository as its working folder and a display to open a window on.
/// </summary>
public abstract class Benchmark
{
    public abstract IEnumerable<Figure> Measure();
}
