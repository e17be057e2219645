using System.IO.Compression;

namespace Tideward.Engine.Content;

/// <summary>A zip file of assets.</summary>
public sealed class Bundle
{
    /// <summary>Only entries below this folder are assets.</summary>
    public const string AssetFolder = "assets/resource/";

    private readonly string file;
    private readonly Lock gate = new();
    private ZipArchive? archive;

    private Bundle(string file) => this.file = file;

    public IReadOnlyList<string> Paths { get; private set; } = [];
    public IReadOnlyList<AssetSource> Sources { get; private set; } = [];

    /// <summary>A damaged bundle is logged and gives null; a damaged file in it is logged and left out.</summary>
    public static Bundle? Open(string file)
    {
        try
        {
            var bundle = new Bundle(file);
            bundle.Paths = [.. bundle.Archive.Entries.Select(entry => entry.FullName)];
            bundle.Sources = [.. bundle.Paths.SelectMany(bundle.SourcesIn)];
            return bundle;
        }
        catch (Exception exception) when (exception is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Error($"{file}: the bundle cannot be opened: {exception.Message}");
            return null;
        }
    }

    private ZipArchive Archive =>
        archive ??= new ZipArchive(new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete));

    /// <summary>Assets already taken stay usable: the file is opened again if one of them needs its data.</summary>
    public void Close()
    {
        lock (gate)
        {
            archive?.Dispose();
            archive = null;
        }
    }

    private IReadOnlyList<AssetSource> SourcesIn(string path)
    {
        var start = path.IndexOf(AssetFolder, StringComparison.OrdinalIgnoreCase);
        try
        {
            return start < 0 ? [] : AssetSource.In(path[(start + AssetFolder.Length)..], () => Read(path));
        }
        catch (ContentException exception)
        {
            Log.Error(exception.Message);
            return [];
        }
    }

    private byte[] Read(string path)
    {
        lock (gate)
        {
            var entry = Archive.GetEntry(path) ?? throw new FileNotFoundException($"{file} no longer holds {path}.");
            var bytes = new byte[entry.Length];
            using var stream = entry.Open();
            stream.ReadExactly(bytes);
            return bytes;
        }
    }
}
