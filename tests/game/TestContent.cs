using Tideward.Tools;

namespace Tideward.Tests;

/// <summary>The game's real content, brought up to date once for all tests.</summary>
public static class TestContent
{
    private static readonly Lazy<IReadOnlyList<string>> Problems = new(() => Build.Run(check: false));

    public static string Repository => FindRepository();

    public static ContentBuild Build => ContentBuild.Of(Repository);

    public static void EnsureBuilt() => Assert.True(Problems.Value.Count == 0, string.Join('\n', Problems.Value));

    private static string FindRepository()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "Tideward.slnx")))
            folder = folder.Parent ?? throw new DirectoryNotFoundException("The tests run outside their repository.");
        return folder.FullName;
    }
}
