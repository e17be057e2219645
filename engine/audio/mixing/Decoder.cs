namespace Tideward.Engine.Audio;

/// <summary>Decodes on a thread of its own, so that neither a frame nor the mixer waits for it.</summary>
internal static class Decoder
{
    private const int RestMilliseconds = 100;

    private static readonly List<Reel> Reels = [];
    private static readonly AutoResetEvent Arrival = new(false);

    static Decoder() => new Thread(Run) { IsBackground = true, Name = nameof(Decoder) }.Start();

    /// <summary>From now on it is decoded as far as it has room, until it has ended.</summary>
    public static void Add(Reel reel)
    {
        lock (Reels)
            Reels.Add(reel);
        Arrival.Set();
    }

    private static void Run()
    {
        while (true)
        {
            Arrival.WaitOne(RestMilliseconds);
            for (var index = 0; At(index) is { } reel;)
            {
                reel.Fill();
                if (!reel.IsDone)
                    index++;
                else
                    Remove(reel);
            }
        }
    }

    private static Reel? At(int index)
    {
        lock (Reels)
            return index < Reels.Count ? Reels[index] : null;
    }

    private static void Remove(Reel reel)
    {
        lock (Reels)
            Reels.Remove(reel);
    }
}
