using System.Diagnostics;

namespace Tideward.Engine.Audio;

/// <summary>
/// Notices that the player's headphones have gone, and that there are some again. The library does neither once no device at all was
/// left.
/// </summary>
internal sealed class SoundWatch
{
    private static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(2);
    private static readonly TimeSpan LongestClosing = TimeSpan.FromSeconds(2);
    private static readonly TimeSpan PauseBetweenTries = TimeSpan.FromSeconds(5);

    /// <summary>What a longer frame says of the device counts no more than this: the machine may have slept.</summary>
    private static readonly TimeSpan LongestFrame = TimeSpan.FromSeconds(0.1);

    private readonly Stopwatch sinceCheck = Stopwatch.StartNew();
    private int beats;

    /// <summary>How long the device has been silent, or closing, or looked for in vain.</summary>
    private TimeSpan waited;

    private Task? closing;
    private Task<bool>? opening = AudioDevice.LateOpening;
    private bool isReported;

    /// <summary>Free to call in every frame.</summary>
    public void Check()
    {
        waited += sinceCheck.Elapsed < LongestFrame ? sinceCheck.Elapsed : LongestFrame;
        sinceCheck.Restart();
        if (closing is not null)
            AwaitClosing(closing);
        else if (opening is not null)
            AwaitOpening(opening);
        else if (AudioDevice.IsOpen)
            Listen();
        else if (waited > PauseBetweenTries)
            opening = AudioDevice.TryAgain();
    }

    private void Listen()
    {
        if (beats != AudioDevice.Beats)
            (beats, waited) = (AudioDevice.Beats, default);
        else if (waited > LongestSilence)
            (closing, waited) = (AudioDevice.Abandon(), default);
    }

    private void AwaitClosing(Task closing)
    {
        MixingThread.Wake();

        // Another device can't be opened over one that hangs. The player may just be where she has ended it.
        if (closing.IsCompleted)
            (this.closing, waited) = (null, PauseBetweenTries);
        else if (waited > LongestClosing && !isReported && App.IsPlayerHere)
        {
            isReported = true;
            AudioDevice.ReportLoss();
        }
    }

    private void AwaitOpening(Task<bool> opening)
    {
        if (!opening.IsCompleted)
            return;
        AudioDevice.TakeCard(opening.Result);
        (this.opening, waited) = (null, default);
    }
}
