namespace Tideward.Engine.Content;

/// <summary>
/// Something loaded by name and shared by all its users. One that is not retained may be unloaded; it stays a valid object and
/// takes its heavy data from <see cref="Source"/> again at its next use.
/// </summary>
public abstract class Asset
{
    public string Name { get; set; } = "";

    /// <summary>Null for an asset made in code.</summary>
    public AssetSource? Source { get; internal set; }

    public int References { get; private set; }

    public void Retain() => References++;

    public void Release() => References = Math.Max(References - 1, 0);

    /// <summary>Frees its heavy data: graphics memory, decoded sound, the bytes of a file.</summary>
    public virtual void Unload() { }

    public override string ToString() => $"{GetType().Name} \"{Name}\"";
}

/// <summary>
/// Declares the files that an asset class is read from, by its <c>static T Read(AssetSource)</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class AssetKindAttribute(params string[] extensions) : Attribute
{
    public IReadOnlyList<string> Extensions => extensions;

    /// <summary>Each top line of such a file is an asset of its own, named by its first word.</summary>
    public bool ManyPerFile { get; init; }
}

/// <summary>A file as it stands.</summary>
[AssetKind(".txt", ".json", ".bytes", ".csv")]
public sealed class DataAsset(byte[] bytes) : Asset
{
    private byte[]? bytes = bytes;

    public byte[] Bytes => bytes ??= Source!.ReadBytes();
    public string Text => System.Text.Encoding.UTF8.GetString(Bytes).TrimStart('\uFEFF');

    public static DataAsset Read(AssetSource source) => new(source.ReadBytes());

    public override void Unload() => bytes = Source is null ? bytes : null;
}
