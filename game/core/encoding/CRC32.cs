/*
 * Hashes a text as its UTF-8 bytes and a file by reading it whole into memory, both through the
 * byte overload.
 */
using System.IO.Hashing;
using System.Text;

namespace Tideward.Core;

/// <summary>The checksum of zip and gzip.</summary>
public static class CRC32
{
    public static uint crc32(string text) => crc32(Encoding.UTF8.GetBytes(text));

    public static uint crc32(ReadOnlySpan<byte> bytes) => Crc32.HashToUInt32(bytes);

    public static uint crc32file(string filePath) => crc32(File.ReadAllBytes(filePath));
}
