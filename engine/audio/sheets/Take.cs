using System.IO.Compression;

namespace Tideward.Engine.Audio;

/// <summary>One recording in a cue sheet, an Ogg file, decoded when it is first heard.</summary>
internal sealed class Take(string sheet, ZipArchiveEntry entry)
{
    private const int LongFileBytes = 128 * 1024;

    /// <summary>A short recording that nobody has heard for so long is decoded again when somebody does.</summary>
    private const float SecondsKept = 120;

    /// <summary>Those whose recording lies in memory.</summary>
    private static readonly List<Take> Decoded = [];

    /// <summary>What is wanted of the file, and the decoder has not read yet.</summary>
    private readonly List<Lazy<byte[]>> unread = [];

    private WholeReel? whole;

    /// <summary>The file, once its sheet is closed and somebody may still want it.</summary>
    private byte[]? kept;

    private double lastHeard;
    private bool isReported;

    /// <summary>Its sheet and its file.</summary>
    public string Name { get; } = $"{sheet}/{entry.FullName}";

    private bool IsLong => entry.Length > LongFileBytes;

    /// <summary>Gets it ready to play, on another thread.</summary>
    /// <param name="offset">Seconds into the take.</param>
    /// <returns>The reel, and the place on it.</returns>
    public (Reel Reel, float Offset) Wind(bool loops, float offset)
    {
        if (!IsLong)
            return (Whole(), offset);
        var passing = new PassingReel(Name, FileToCome(), loops, offset);
        Decoder.Add(passing);
        return (passing, 0);
    }

    /// <summary>
    /// The samples that end at that time, mixed to one channel, for what follows the sound, such as a mouth. They are silent until it
    /// is decoded.
    /// </summary>
    /// <returns>Samples a second.</returns>
    public int ReadSamples(double seconds, Span<float> latest)
    {
        var reel = Whole();
        if (App.IsRepeatable)
            reel.Fill();
        reel.Read((long)(seconds * reel.Rate) - latest.Length, latest);
        return reel.Rate;
    }

    /// <summary>Its sheet is about to close, and what has been started shall play on.</summary>
    /// <param name="isHeard">Whether it may have to begin anew, as it does when the player changes to other headphones.</param>
    public void Close(bool isHeard)
    {
        Decoded.Remove(this);
        Lazy<byte[]>[] rest;
        lock (unread)
            rest = [.. unread];
        Array.ForEach(rest, static file => _ = file.Value);
        if (isHeard && (IsLong || whole is null))
            kept = ReadFile();
    }

    private WholeReel Whole()
    {
        lastHeard = Clock.RealTime;
        if (whole is null)
        {
            Decoded.RemoveAll(static take => take.Forget());
            Decoded.Add(this);
            Decoder.Add(whole = new WholeReel(Name, FileToCome()));
        }

        return whole;
    }

    /// <summary>Tracks that still play it keep it for themselves.</summary>
    private bool Forget()
    {
        if (Clock.RealTime - lastHeard < SecondsKept)
            return false;
        whole = null;
        return true;
    }

    /// <summary>A tune has over a megabyte, so no frame waits for it.</summary>
    private Lazy<byte[]> FileToCome()
    {
        Lazy<byte[]> file = null!;
        file = new Lazy<byte[]>(() =>
        {
            var bytes = ReadFile();
            lock (unread)
                unread.Remove(file);
            return bytes;
        });
        lock (unread)
            unread.Add(file);
        return file;
    }

    /// <returns>No bytes when the sheet is damaged here, or has been closed meanwhile.</returns>
    private byte[] ReadFile()
    {
        if (kept is not null)
            return kept;
        try
        {
            // All files of a sheet are read through the same stream.
            lock (entry.Archive)
            {
                var bytes = GC.AllocateUninitializedArray<byte>((int)entry.Length);
                using var stream = entry.Open();
                stream.ReadExactly(bytes);
                return bytes;
            }
        }
        catch (Exception fault) when (fault
            is IOException or InvalidDataException or ObjectDisposedException or OverflowException or OutOfMemoryException)
        {
            if (!isReported)
                Log.Warn($"{Name}: the sound cannot be read: {fault.Message}");
            isReported = true;
            return [];
        }
    }
}
