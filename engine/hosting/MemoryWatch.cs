namespace Tideward.Engine.Hosting;

/// <summary>Reports that the machine's memory has run short: once, and again only after it has recovered.</summary>
/// <param name="isShort">Judges the memory; the collector does, unless a test pretends.</param>
public sealed class MemoryWatch(Func<bool>? isShort = null)
{
    private int collectionsSeen;

    static MemoryWatch() => World.Resetting += () => App.IsMemoryShort = false;

    /// <summary>Free to call in every frame: the figures are new only after a collection, and only then are they read.</summary>
    public void Check()
    {
        var collections = GC.CollectionCount(0);
        if (collections == collectionsSeen)
            return;
        collectionsSeen = collections;

        var wasShort = App.IsMemoryShort;
        App.IsMemoryShort = (isShort ?? IsLoadHigh)();
        if (App.IsMemoryShort && !wasShort)
            App.ReportLowMemory();
    }

    private static bool IsLoadHigh() =>
        GC.GetGCMemoryInfo() is var memory && memory.MemoryLoadBytes >= memory.HighMemoryLoadThresholdBytes;
}
