using System.Collections.Concurrent;
using System.IO.Compression;
using System.IO.Hashing;

namespace Tideward.Engine.Content;

/// <summary>A zip file of assets.</summary>
public sealed class Bundle
{
    /// <summary>Only entries below this folder are assets.</summary>
    public const string AssetFolder = "assets/resource/";

    /// <summary>By their files. Whoever comes back to the title needs the same again, and their indexes took most of a start.</summary>
    private static readonly ConcurrentDictionary<string, Bundle> Known = new();

    private readonly string file;
    private readonly (DateTime Written, long Length) state;
    private readonly Lock gate = new();
    private readonly Func<string, byte[]> read;
    private FileStream? stream;
    private ZipArchive? archive;
    private bool isWhole = true;

    private Bundle(string file, (DateTime Written, long Length) state)
    {
        this.file = file;
        this.state = state;
        read = Read;
    }

    /// <summary>What is read of a bundle differs from what was built. Raised on the thread that reads it.</summary>
    public static event Action? DamageFound;

    public IReadOnlyList<AssetSource> Sources { get; private set; } = [];

    private ZipArchive Archive => archive ??= new ZipArchive(Hold(), ZipArchiveMode.Read, leaveOpen: true);

    /// <summary>A damaged bundle is logged and gives null; a damaged file in it is logged and left out.</summary>
    public static Bundle? Open(string file)
    {
        var state = StateOf(file);
        var bundle = Known.TryGetValue(file, out var known) && known.state == state ? known : new Bundle(file, state);
        try
        {
            bundle.Hold();
            if (bundle == known)
                return bundle;
            bundle.Sources = [.. bundle.Archive.Entries.SelectMany(entry => bundle.SourcesIn(entry.FullName))];

            // Most bundles wait long for their first use, and until then a zip file's index takes more room than the sources.
            bundle.archive!.Dispose();
            bundle.archive = null;
            if (bundle.isWhole)
                Known[file] = bundle;
            return bundle;
        }
        catch (Exception exception) when (exception is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            bundle.Close();
            Log.Error($"{file}: the bundle cannot be opened: {exception.Message}");
            return null;
        }
    }

    /// <summary>Those that nobody has open: after an update the old ones would keep their texts and fonts for ever.</summary>
    public static void ForgetClosed()
    {
        foreach (var (file, bundle) in Known)
        {
            if (bundle.stream is null)
                Known.TryRemove(file, out _);
        }
    }

    /// <summary>Assets already taken stay usable: the file is opened again if one of them needs its data.</summary>
    public void Close()
    {
        lock (gate)
        {
            archive?.Dispose();
            stream?.Dispose();
            (archive, stream) = (null, null);
        }
    }

    /// <summary>From now on it can be read even if its file goes.</summary>
    private FileStream Hold()
    {
        lock (gate)
            return stream ??= new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete, bufferSize: 0);
    }

    private static (DateTime Written, long Length) StateOf(string file) =>
        new FileInfo(file) is { Exists: true } found ? (found.LastWriteTimeUtc, found.Length) : default;

    private IReadOnlyList<AssetSource> SourcesIn(string path)
    {
        var start = path.IndexOf(AssetFolder, StringComparison.OrdinalIgnoreCase);
        try
        {
            return start < 0 ? [] : AssetSource.In(path[(start + AssetFolder.Length)..], read);
        }
        catch (ContentException exception)
        {
            Log.Error(exception.Message);
            isWhole = false;
            return [];
        }
    }

    private byte[] Read(string path)
    {
        byte[]? bytes;
        lock (gate)
            bytes = TryRead(path);
        return bytes ?? throw ReportDamage(path);
    }

    /// <returns>Null for a damaged file. The archive itself doesn't compare what it reads with its checksum.</returns>
    /// <exception cref="IOException">There is no such file any more.</exception>
    private byte[]? TryRead(string path)
    {
        try
        {
            var name = AssetFolder + path;
            var entry = Archive.GetEntry(name)
                ?? Archive.Entries.FirstOrDefault(each => each.FullName.EndsWith(name, StringComparison.OrdinalIgnoreCase))
                ?? throw new FileNotFoundException($"{file} no longer holds {path}.");
            var bytes = new byte[entry.Length];
            using var content = entry.Open();
            content.ReadExactly(bytes);
            return Crc32.HashToUInt32(bytes) == entry.Crc32 ? bytes : null;
        }
        catch (Exception fault) when (fault is InvalidDataException or OverflowException or OutOfMemoryException
            or (IOException and not (FileNotFoundException or DirectoryNotFoundException)))
        {
            // A damaged size can be any number, and a failing disk may give nothing at all.
            return null;
        }
    }

    private ContentException ReportDamage(string path)
    {
        // Its index may be wrong, too, and a file system can give the mended file the same date.
        Known.TryRemove(file, out _);
        DamageFound?.Invoke();
        return new Origin(path).Error($"It is damaged in {file}.");
    }
}
