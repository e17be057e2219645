/*
 * Takes requests from waiting to in flight to their callbacks, driven by a step that completes
 * loads before it starts more, so freed places fill in the same frame. With a limit of 2, three
 * requests start in frames 10, 10 and 11 and complete in 11, 11 and 12.
 */
namespace Tideward.Media;

/// <summary>One queue of requests. A load that starts in one frame is handed over in the next.</summary>
internal sealed class ParallelLoader(int maxParallelLoaderNum, ResourceCache cache)
{
    private readonly LinkedList<ResourceData> waiting = [];
    private readonly Queue<(ResourceData Request, int StartFrame)> inFlight = [];

    public IEnumerable<ResourceData> Waiting => waiting;
    public IEnumerable<ResourceData> InFlight => inFlight.Select(load => load.Request);
    public bool IsIdle => waiting.Count == 0 && inFlight.Count == 0;

    public void Add(ResourceData request, bool insertToHead) =>
        _ = insertToHead ? waiting.AddFirst(request) : waiting.AddLast(request);

    public void CompleteLoads()
    {
        while (inFlight.TryPeek(out var load) && load.StartFrame != Clock.Frame)
        {
            var request = inFlight.Dequeue().Request;
            // A request halted in flight is still loaded here and may be cached; only its
            // callbacks are skipped.
            request.Complete(AssetBundleManager.Load(request.name, request.type));
            (request.data as Template)?.Prepare();
            if (!request.isTemp)
                cache.Cache(request);
            request.ExcuteSuccess();
        }
    }

    public void StartLoads()
    {
        while (inFlight.Count < maxParallelLoaderNum && waiting.First?.Value is { } request)
        {
            waiting.RemoveFirst();
            // Halted while waiting, it takes no place and ends without data, which releases
            // routines that wait for it.
            if (request.isHalt)
                request.IsFinished = true;
            else
                inFlight.Enqueue((request, Clock.Frame));
        }
    }
}
