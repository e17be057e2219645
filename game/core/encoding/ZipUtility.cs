using System.IO.Compression;
using System.Text;

namespace Tideward.Core;

/// <summary>Packs files into zip archives, and unpacks archives to a folder, to memory or to a text.</summary>
public static class ZipUtility
{
    public static void CompressAndSaveTo(string destinationPath, string sourcePath)
    {
        var bytes = File.ReadAllBytes(sourcePath);
        using var archive = new ZipArchive(File.Create(destinationPath), ZipArchiveMode.Create);
        using var entry = archive.CreateEntry(Path.GetFileName(sourcePath)).Open();
        entry.Write(bytes);
    }

    /// <summary>Adds every file below a folder, each named by its full path without the root.</summary>
    public static void Compress(string sourcePath, ZipArchive archive)
    {
        foreach (var file in Directory.GetFiles(Path.GetFullPath(sourcePath), "*", SearchOption.AllDirectories))
            archive.CreateEntryFromFile(file, Path.GetRelativePath(Path.GetPathRoot(file)!, file).Replace('\\', '/'));
    }

    /// <summary>An entry whose name leads out of the folder is left in the archive.</summary>
    public static void Decompress(string sourceFile, string targetPath)
    {
        if (!File.Exists(sourceFile))
            throw new FileNotFoundException($"未能找到文件 '{sourceFile}' ");
        var folder = Path.TrimEndingDirectorySeparator(Directory.CreateDirectory(targetPath).FullName);
        using var archive = ZipFile.OpenRead(sourceFile);
        foreach (var entry in archive.Entries.Where(entry => entry.Name != "" && !Path.IsPathRooted(entry.FullName)))
        {
            var file = Path.GetFullPath(entry.FullName, folder);
            if (!file.StartsWith(folder + Path.DirectorySeparatorChar, StringComparison.Ordinal))
                continue;
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            entry.ExtractToFile(file, overwrite: true);
        }
    }

    /// <summary>The content of each entry, in order. Closes the stream.</summary>
    public static List<byte[]> DecompressData(Stream stream)
    {
        using var archive = new ZipArchive(stream);
        return [.. archive.Entries.Select(ContentOf)];
    }

    public static string? ReadAndConvertToStringFromZip(byte[] bytes) => ReadAndConvertToStringFromZip(new MemoryStream(bytes));

    /// <summary>The first entry as UTF-8 text.</summary>
    public static string? ReadAndConvertToStringFromZip(Stream stream)
    {
        if (DecompressData(stream) is [var first, ..])
            return Encoding.UTF8.GetString(first);
        Log.Error("zip包里没有读取到文件。");
        return null;
    }

    private static byte[] ContentOf(ZipArchiveEntry entry)
    {
        using var packed = entry.Open();
        var content = new MemoryStream();
        packed.CopyTo(content);
        return content.ToArray();
    }
}
