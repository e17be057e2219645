using System.Buffers.Binary;
using System.Globalization;
using System.Security.Cryptography;
using Tideward.Engine.Platform;

namespace Tideward.Server;

/// <summary>
/// Tells whether the log beside the saved game belongs to it. Both carry the same number. The log of another file, which a backup
/// has replaced, would be written over the backup and destroy it.
/// </summary>
internal sealed class LogSeal(string file)
{
    private const int PlaceInFile = 68;

    private readonly string sealFile = file + "-seal";

    /// <summary>
    /// True also for a game that was saved before there were seals, and for a seal that a crash has left empty: then the log is
    /// most likely the file's own.
    /// </summary>
    public bool IsWhole => !File.Exists(sealFile)
        || File.ReadAllText(sealFile).Trim('\0', ' ') is not { Length: > 0 } numbers
        || numbers.Split(' ').Contains(InFile()?.ToString(CultureInfo.InvariantCulture));

    /// <summary>Until the new number is certain to be in the file, the old one is valid too.</summary>
    public void Renew(Action<int> store)
    {
        var next = RandomNumberGenerator.GetInt32(1, int.MaxValue);
        AtomicFile.WriteText(sealFile, $"{InFile()} {next}");
        store(next);
        AtomicFile.WriteText(sealFile, $"{next}");
    }

    private int? InFile()
    {
        if (!File.Exists(file))
            return null;
        using var header = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
        Span<byte> number = stackalloc byte[sizeof(int)];
        header.Position = PlaceInFile;
        return header.ReadAtLeast(number, number.Length, throwOnEndOfStream: false) == number.Length
            ? BinaryPrimitives.ReadInt32BigEndian(number)
            : null;
    }
}
