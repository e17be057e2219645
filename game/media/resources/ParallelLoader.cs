namespace Tideward.Media;

/// <summary>One queue of requests. A load that starts in one frame is handed over in the next.</summary>
internal sealed class ParallelLoader(int maxParallelLoaderNum, ResourceCache cache)
{
    private readonly LinkedList<ResourceData> _waiting = [];
    private readonly Queue<(ResourceData Request, int StartFrame)> _inFlight = [];

    public IEnumerable<ResourceData> Waiting => _waiting;
    public IEnumerable<ResourceData> InFlight => _inFlight.Select(load => load.Request);
    public bool IsIdle => _waiting.Count == 0 && _inFlight.Count == 0;

    public void Add(ResourceData request, bool insertToHead) =>
        _ = insertToHead ? _waiting.AddFirst(request) : _waiting.AddLast(request);

    public void CompleteLoads()
    {
        while (_inFlight.TryPeek(out var load) && load.StartFrame != Clock.Frame)
        {
            var request = _inFlight.Dequeue().Request;
            request.Complete(AssetBundleManager.Load(request.name, request.type));
            if (!request.isTemp)
                cache.Cache(request);
            request.ExcuteSuccess();
        }
    }

    public void StartLoads()
    {
        while (_inFlight.Count < maxParallelLoaderNum && _waiting.First?.Value is { } request)
        {
            _waiting.RemoveFirst();
            if (request.isHalt)
                request.IsFinished = true;
            else
                _inFlight.Enqueue((request, Clock.Frame));
        }
    }
}
