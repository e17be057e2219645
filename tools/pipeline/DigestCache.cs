namespace Tideward.Tools;

/// <summary>Keeps costly results under the digest of what they were made from. Several checkouts may share one folder.</summary>
public sealed class DigestCache(string folder)
{
    public const string FolderVariable = "TIDEWARD_CACHE";

    public byte[] Get(string digest, Func<byte[]> make)
    {
        var path = Path.Combine(folder, digest);
        if (File.Exists(path))
            return File.ReadAllBytes(path);

        var bytes = make();
        var draft = $"{path}.{Guid.NewGuid():N}";
        Directory.CreateDirectory(folder);
        File.WriteAllBytes(draft, bytes);
        File.Move(draft, path, overwrite: true);
        return bytes;
    }
}
