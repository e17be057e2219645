using Tideward.Tools;

namespace Tideward.Tests;

/// <summary>The game's real content, brought up to date once for all tests.</summary>
public static class TestContent
{
    private static readonly Lazy<IReadOnlyList<string>> Problems = new(() => Build.Run(check: false));

    private static readonly Lazy<(BaseData[][] Rows, Dictionary<int, string> Texts)> Tables = new(() =>
    {
        EnsureBuilt();
        DatasManager.LoadNow(ContentFolder.Packaged);
        return ([.. DatasManager.dict.Values.Select(table => RowCopies.Of(table.Values))], LanguageDatas.instance.datas!);
    });

    public static string Repository => FindRepository();

    public static ContentBuild Build => ContentBuild.Of(Repository);

    public static void EnsureBuilt() => Assert.True(Problems.Value.Count == 0, string.Join('\n', Problems.Value));

    /// <summary>
    /// Loads the game's own tables. Their files are read once, and each test gets copies of the rows, so that none sees what
    /// another has changed.
    /// </summary>
    public static void LoadTables()
    {
        var (rows, texts) = Tables.Value;
        var tables = new TableSet();
        tables.Merge(rows.Select(RowCopies.Of));
        LanguageDatas.instance.datas = new(texts);
        DatasManager.Install(tables);
    }

    private static string FindRepository()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Tideward.slnx")))
            folder = folder.Parent ?? throw new DirectoryNotFoundException("The tests run outside their repository.");
        return folder.FullName;
    }
}
