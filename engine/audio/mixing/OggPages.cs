using System.Buffers.Binary;

namespace Tideward.Engine.Audio;

/// <summary>A way into the midst of an Ogg file. The decoder has one of its own, which at some places searches for ever.</summary>
internal static class OggPages
{
    private const int FlagsAt = 5, EndAt = 6, PartCountAt = 26, HeadBytes = 27;
    private const byte Continues = 1, LongBlock = 2;

    /// <summary>The file without what lies long before that frame.</summary>
    /// <param name="lead">
    /// At least so many frames before it are left, and the page before them, by whose end the decoder knows the time.
    /// </param>
    public static byte[] Near(byte[] file, long frame, int lead)
    {
        List<Page> pages = [.. Read(file)];
        var sound = pages.FindIndex(static page => page.End > 0);
        for (var index = pages.Count - 2; index > sound; index--)
        {
            // Before a short block the decoder is some frames further than the page says.
            if (pages[index] is { BeginsPacket: true, End: > 0 and var end } && end <= frame - lead
                && pages[index + 1] is { BeginsPacket: true, IsLong: true })
                return [.. file.AsSpan(0, pages[sound].At), .. file.AsSpan(pages[index].At)];
        }

        return file;
    }

    private static IEnumerable<Page> Read(byte[] file)
    {
        for (int at = 0, next; at + HeadBytes < file.Length; at = next)
        {
            var body = next = at + HeadBytes + file[at + PartCountAt];
            if (body >= file.Length)
                yield break;
            for (var part = at + HeadBytes; part < body; part++)
                next += file[part];
            yield return new(
                at, BinaryPrimitives.ReadInt64LittleEndian(file.AsSpan(at + EndAt)), (file[at + FlagsAt] & Continues) == 0,
                (file[body] & LongBlock) != 0);
        }
    }

    /// <param name="End">The frame at which its last packet ends. It is 0 in the head, and −1 if none ends here.</param>
    /// <param name="IsLong">Whether its first packet is a long block.</param>
    private readonly record struct Page(int At, long End, bool BeginsPacket, bool IsLong);
}
