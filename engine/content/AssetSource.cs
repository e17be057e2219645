using System.Reflection;
using System.Text;

namespace Tideward.Engine.Content;

/// <summary>Where one asset comes from: a file, or one top line of a file that holds many.</summary>
public sealed class AssetSource
{
    private static readonly Dictionary<string, Type?> Kinds = new(StringComparer.OrdinalIgnoreCase);

    private readonly Func<byte[]> read;
    private readonly Outline? entry;

    private AssetSource(string name, string path, Type kind, Func<byte[]> read, Outline? entry)
    {
        Name = name;
        Path = path;
        Kind = kind;
        this.read = read;
        this.entry = entry;
    }

    public string Name { get; }
    public string Path { get; }
    public Type Kind { get; }
    public Origin Origin => entry?.Origin ?? new Origin(Path);

    /// <summary>The asset's own line in a file of many; else the whole file, with its top lines as children.</summary>
    public Outline Outline => entry ?? Outline.Parse(ReadText(), Path);

    /// <summary>The assets in a file: none when its kind is unknown.</summary>
    public static IReadOnlyList<AssetSource> In(string path, Func<byte[]> read)
    {
        if (KindOf(System.IO.Path.GetExtension(path)) is not { } kind)
            return [];
        var whole = new AssetSource(System.IO.Path.GetFileNameWithoutExtension(path), path, kind, read, null);
        return kind.GetCustomAttribute<AssetKindAttribute>()!.ManyPerFile
            ? [.. whole.Outline.Children.Select(line => new AssetSource(line.Name, path, kind, read, line))]
            : [whole];
    }

    /// <summary>The asset class that reads files with this extension, such as ".png".</summary>
    public static Type? KindOf(string extension)
    {
        lock (Kinds)
        {
            if (Kinds.GetValueOrDefault(extension) is { } known)
                return known;
            return Kinds[extension] = TypeCatalog.All(typeof(Asset)).FirstOrDefault(type =>
                type.GetCustomAttribute<AssetKindAttribute>()?.Extensions.Contains(extension, Kinds.Comparer) ?? false);
        }
    }

    public byte[] ReadBytes() => read();

    public string ReadText() => Encoding.UTF8.GetString(read()).TrimStart('\uFEFF');

    /// <summary>Reads the asset afresh; whatever goes wrong comes as a <see cref="ContentException"/>.</summary>
    public Asset Load()
    {
        const BindingFlags anyStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        var reader = Kind.GetMethod("Read", anyStatic, [typeof(AssetSource)])
            ?? throw new InvalidOperationException($"{Kind.Name} needs a static Read(AssetSource).");
        try
        {
            var asset = (Asset)reader.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [this], null)!;
            asset.Name = Name;
            asset.Source = this;
            return asset;
        }
        catch (Exception exception) when (exception is not ContentException)
        {
            throw Origin.Error(exception.Message);
        }
    }
}
