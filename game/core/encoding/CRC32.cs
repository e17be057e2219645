using System.Text;

namespace Tideward.Core;

/// <summary>The checksum of zip and gzip.</summary>
public static class CRC32
{
    private const uint Polynomial = 0xEDB88320;

    private static readonly uint[] Table = [.. Enumerable.Range(0, 256).Select(Remainder)];

    public static uint crc32(string text) => crc32(Encoding.UTF8.GetBytes(text));

    public static uint crc32(ReadOnlySpan<byte> bytes)
    {
        var crc = uint.MaxValue;
        foreach (var value in bytes)
            crc = Table[(byte)crc ^ value] ^ (crc >> 8);
        return ~crc;
    }

    public static uint crc32file(string filePath) => crc32(File.ReadAllBytes(filePath));

    private static uint Remainder(int value)
    {
        var crc = (uint)value;
        for (var bit = 0; bit < 8; bit++)
            crc = (crc & 1) != 0 ? Polynomial ^ (crc >> 1) : crc >> 1;
        return crc;
    }
}
