using Tideward.Tools;

namespace Tideward.Tests;

/// <summary>A test on tables of its own, which go the whole way from the designers' text through the binary resources.</summary>
public abstract class TableTest : WorldTest
{
    private static readonly (string, string)[] SystemFiles =
    [
        .. new[] { "tables/system/PropertyData.table", "tables/system/SystemConfigData.table", "texts/properties.texts" }
            .Select(path => (path, File.ReadAllText(Path.Combine(TestContent.Repository, "content", path)))),
    ];

    protected static Dictionary<string, byte[]> Compile(params (string Path, string Text)[] files) =>
        TableCompiler.Compile([.. SystemFiles, .. files]);

    protected static void Load(params (string Path, string Text)[] files) =>
        DatasManager.LoadNow(Compile(files).GetValueOrDefault);
}
