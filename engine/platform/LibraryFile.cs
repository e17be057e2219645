using System.Buffers.Binary;
using System.Reflection.PortableExecutable;

namespace Tideward.Engine.Platform;

/// <summary>
/// Reads from the headers of a library how long its file must be. A full disk leaves half of one, and to load half a native library
/// ends the program without a word.
/// </summary>
public static class LibraryFile
{
    /// <summary>False also for one that is missing, or can't be opened.</summary>
    public static bool IsWhole(string path)
    {
        try
        {
            using var file = File.OpenRead(path);
            return LengthBy(file) <= file.Length;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or BadImageFormatException)
        {
            return false;
        }
    }

    private static long LengthBy(FileStream file)
    {
        Span<byte> header = stackalloc byte[64];
        file.ReadExactly(header);
        if (!header.StartsWith("\u007FELF"u8))
        {
            file.Position = 0;
            return new PEHeaders(file).SectionHeaders.Max(section => (long)section.PointerToRawData + section.SizeOfRawData);
        }

        // On Linux, of 64 bits, the table of its sections comes last: where it begins, how long an entry is, and how many there are.
        return BinaryPrimitives.ReadInt64LittleEndian(header[40..])
            + BinaryPrimitives.ReadUInt16LittleEndian(header[58..]) * BinaryPrimitives.ReadUInt16LittleEndian(header[60..]);
    }
}
