/*
 * Plans one bundle of tables and one of texts that share a single compile. Plan gathers the
 * written files and the inputs of the feeds, and plans nothing if there are none. Both jobs list
 * all these inputs, and the first to build triggers the compile whose result the other reuses.
 */
namespace Tideward.Tools;

/// <summary>Makes the table resources and the language resources. They are compiled together, since rows bring texts.</summary>
internal sealed class TableStep : ContentStep
{
    public override IEnumerable<BundleJob> Plan(SourceTree sources)
    {
        // Sorting by name fixes the order in which feeds add their rows.
        var feeds = TypeCatalog.All(typeof(TableFeed)).OrderBy(type => type.Name)
            .Select(type => (TableFeed)Activator.CreateInstance(type, nonPublic: true)!)
            .Select(feed => (Feed: feed, Files: feed.Inputs(sources)))
            .ToList();
        SourceFile[] written = [.. sources.Below("texts", ".texts"), .. sources.Below("tables", ".table")];
        SourceFile[] inputs = [.. written, .. feeds.SelectMany(entry => entry.Files)];
        if (inputs.Length == 0)
            yield break;

        // Lazy also keeps an exception, so after a failed compile the second job throws the same
        // error without compiling again.
        var resources = new Lazy<Dictionary<string, byte[]>>(() =>
        {
            var compiler = new TableCompiler();
            compiler.Read(written.Select(file => (file.Path, file.ReadText())));
            // Feeds run after Read, so they can look up written rows, and those of feeds before
            // them.
            feeds.ForEach(entry => entry.Feed.Feed(entry.Files, compiler));
            return compiler.Finish();
        });
        yield return Job(DatasManager.TableBundle, DatasManager.Resources);
        yield return Job(DatasManager.TextBundle, [DatasManager.TextResource, TextTable.StoryResource]);

        BundleJob Job(string bundleName, IEnumerable<string> names) => new(bundleName, inputs, bundle =>
        {
            foreach (var name in names)
                bundle.Add(name + ".bytes", resources.Value[name]);
        });
    }
}
