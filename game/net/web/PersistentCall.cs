namespace Tideward.Net;

/// <summary>A request that is sent again after every failed transfer, and on the next route when its time is up.</summary>
internal sealed class PersistentCall(Func<HttpCall> send) : IDisposable
{
    private HttpCall call = send();
    private float sentAt = Clock.RealTime;

    /// <summary>Null after it has been given up.</summary>
    public byte[]? Answer => call is { IsDone: true, Failed: false } ? call.Body : null;

    /// <summary>
    /// Ask once a frame. An answer that is in counts however late it is looked at: one long frame is no time-out.
    /// </summary>
    public bool IsPending(float secondsPerRoute, Func<bool> switchRoute)
    {
        var failed = call is { IsDone: true, Failed: true };
        if (Answer is not null)
            return false;

        if (Clock.RealTime - sentAt > secondsPerRoute)
        {
            if (!switchRoute())
                return false;

            sentAt = Clock.RealTime;
            failed = true;
        }

        if (failed)
        {
            call.Abort();
            call = send();
        }

        return true;
    }

    public void Dispose() => call.Abort();
}
