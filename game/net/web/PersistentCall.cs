using System.Net;

namespace Tideward.Net;

/// <summary>A request that is sent again after every failed transfer, and on the next route when its time is up.</summary>
internal sealed class PersistentCall(Func<HttpCall> send) : IDisposable
{
    private const float FirstPause = 0.1f;
    private const float LongestPause = 1;

    private HttpCall call = send();
    private float sentAt = Clock.RealTime;
    private float pause = FirstPause;
    private float retryAt = float.MaxValue;

    /// <summary>Null after it has been given up.</summary>
    public byte[]? Answer => call is { IsDone: true, Failed: false } ? call.Body : null;

    /// <summary>Why the server cannot save anything, in its own words for the player; null while it can.</summary>
    public string? Obstacle => call is { IsDone: true, Status: (int)HttpStatusCode.InsufficientStorage } ? call.Text : null;

    /// <summary>
    /// Call this once a frame. An answer that has arrived counts, however late it is noticed: a single long frame is not a
    /// time-out.
    /// </summary>
    public bool IsPending(float secondsPerRoute, Func<bool> switchRoute)
    {
        if (Answer is not null || Obstacle is not null)
            return false;

        if (Clock.RealTime - sentAt > secondsPerRoute)
        {
            if (!switchRoute())
                return false;

            sentAt = Clock.RealTime;
            SendAgain();
        }
        else if (call.IsDone && retryAt == float.MaxValue)
        {
            retryAt = Clock.RealTime + pause;
            pause = MathF.Min(pause * 2, LongestPause);
        }
        else if (Clock.RealTime >= retryAt)
        {
            SendAgain();
        }

        return true;
    }

    public void Dispose() => call.Abort();

    private void SendAgain()
    {
        retryAt = float.MaxValue;
        call.Abort();
        call = send();
    }
}
