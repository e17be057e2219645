namespace Tideward.Tools;

/// <summary>
/// Searches the built content, which is mounted for that, for one kind of fault. The build finds every class of this kind.
/// </summary>
public abstract class ContentCheck
{
    /// <returns>One line for each fault, beginning with its file and line.</returns>
    public abstract IEnumerable<string> Find(BuiltContent content);

    /// <summary>An error that the engine logs while it reads an asset counts as a fault too.</summary>
    public static List<string> RunAll(SourceTree sources, ContentFolder output)
    {
        var problems = new List<string>();
        Log.Written += Note;
        var bundles = ShippedContent.Mount(output);
        try
        {
            var content = new BuiltContent(sources, output, [.. bundles.SelectMany(bundle => bundle.Sources)]);
            var checks = typeof(ContentCheck).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(ContentCheck)));
            foreach (var check in checks.Where(type => !type.IsAbstract))
                problems.AddRange([.. ((ContentCheck)Activator.CreateInstance(check)!).Find(content)]);
            return [.. problems.Distinct()];
        }
        finally
        {
            Log.Written -= Note;
            foreach (var bundle in bundles)
                Assets.Unmount(bundle);
        }

        void Note(LogEntry entry)
        {
            if (entry.IsFailure)
                problems.Add(entry.Message);
        }
    }
}

/// <summary>What a check may look at.</summary>
public sealed record BuiltContent(SourceTree Sources, ContentFolder Output, IReadOnlyList<AssetSource> Assets)
{
    public IEnumerable<AssetSource> Templates => Assets.Where(asset => asset.Kind == typeof(Template));

    public IReadOnlyList<BaseData[]> Tables => field ??=
    [
        .. DatasManager.Resources
            .SelectMany(name => Assets.Where(asset => asset.Name.Equals(name, StringComparison.OrdinalIgnoreCase)))
            .SelectMany(asset => TablesIn(asset.ReadBytes())),
    ];

    public T[] Rows<T>() where T : BaseData => [.. Tables.SelectMany(table => table.OfType<T>())];

    private static IEnumerable<BaseData[]> TablesIn(byte[] bytes)
    {
        for (var position = 0; position < bytes.Length;)
            yield return (BaseData[])BinaryObjects.Read(bytes, ref position);
    }
}
