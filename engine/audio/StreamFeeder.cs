using Raylib_cs;

namespace Tideward.Engine.Audio;

/// <summary>Decodes what is streamed on a thread of its own, so that the music plays on through a long frame.</summary>
internal static class StreamFeeder
{
    private const int RestMilliseconds = 40;

    private static readonly List<Music> Streams = [];

    static StreamFeeder() => new Thread(Feed) { IsBackground = true, Name = nameof(StreamFeeder) }.Start();

    public static void Add(Music stream)
    {
        lock (Streams)
        {
            Raylib.UpdateMusicStream(stream);
            Streams.Add(stream);
        }
    }

    /// <summary>Once this returns, the stream is no longer touched and may be unloaded.</summary>
    public static unsafe void Remove(Music stream)
    {
        lock (Streams)
        {
            for (var index = Streams.Count - 1; index >= 0; index--)
            {
                if (Streams[index].CtxData == stream.CtxData)
                    Streams.RemoveAt(index);
            }
        }
    }

    private static void Feed()
    {
        while (true)
        {
            Thread.Sleep(RestMilliseconds);
            lock (Streams)
            {
                foreach (var stream in Streams)
                {
                    if (Raylib.IsMusicStreamPlaying(stream))
                        Raylib.UpdateMusicStream(stream);
                }
            }
        }
    }
}
