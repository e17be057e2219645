using System.Collections.Concurrent;
using System.Reflection;
using System.Text;

namespace Tideward.Engine.Content;

/// <summary>Where one asset comes from: a file, or one top line of a file that holds many.</summary>
public sealed class AssetSource
{
    private static readonly ConcurrentDictionary<string, (Type Type, bool ManyPerFile)?> Kinds =
        new(StringComparer.OrdinalIgnoreCase);

    private readonly Func<string, byte[]> read;
    private readonly Func<Outline>? entry;

    private AssetSource(string name, string path, Type kind, Func<string, byte[]> read, Func<Outline>? entry = null)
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
    public Origin Origin => entry?.Invoke().Origin ?? new Origin(Path);

    /// <summary>The asset's own line in a file of many; else the whole file, with its top lines as children.</summary>
    public Outline Outline => entry?.Invoke() ?? Outline.Parse(ReadText(), Path);

    /// <summary>The assets in a file: none when its kind is unknown.</summary>
    /// <param name="read">Reads the file at a path. One for all files of a bundle keeps the index of them small.</param>
    public static IReadOnlyList<AssetSource> In(string path, Func<string, byte[]> read)
    {
        if (Find(System.IO.Path.GetExtension(path)) is not var (kind, manyPerFile))
            return [];
        if (!manyPerFile)
            return [new AssetSource(System.IO.Path.GetFileNameWithoutExtension(path), path, kind, read)];

        // A start meets every file, and needs its names only. The rest stays as it was read, which takes the least room.
        return Outline.TopLines(read(path)).ConvertAll(line => new AssetSource(
            line.Name, path, kind, read,
            () => Outline.Parse(Encoding.UTF8.GetString(line.Text.Span), path, line.Number).Children[0]));
    }

    /// <summary>The asset class that reads files with this extension, such as ".png".</summary>
    public static Type? KindOf(string extension) => Find(extension)?.Type;

    public byte[] ReadBytes() => read(Path);

    public string ReadText() => Encoding.UTF8.GetString(read(Path)).TrimStart('\uFEFF');

    /// <summary>Reads the asset again. Whatever goes wrong is thrown as a <see cref="ContentException"/>.</summary>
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

    private static (Type Type, bool ManyPerFile)? Find(string extension) => Kinds.GetOrAdd(extension, static extension =>
    {
        var kinds = from type in TypeCatalog.All(typeof(Asset))
                    let attribute = type.GetCustomAttribute<AssetKindAttribute>()
                    where attribute?.Extensions.Contains(extension, StringComparer.OrdinalIgnoreCase) == true
                    select ((Type, bool)?)(type, attribute.ManyPerFile);
        return kinds.FirstOrDefault();
    });
}
