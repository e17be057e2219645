/*
 * Searches the repository's Markdown files for relative links and fails with a list of those whose
 * target does not exist.
 */
using System.Text.RegularExpressions;

namespace Tideward.Tests;

public partial class ManualTests
{
    [Fact]
    public void Every_link_of_a_manual_leads_to_something()
    {
        var repository = new DirectoryInfo(TestContent.Repository);
        // The top folder is read by itself, so that build and .git can be left out before the
        // search goes deeper.
        var manuals = repository.EnumerateFiles("*.md").Concat(repository.EnumerateDirectories()
            .Where(folder => folder.Name is not ("build" or ".git"))
            .SelectMany(folder => folder.EnumerateFiles("*.md", SearchOption.AllDirectories)));
        // Targets count from the manual's own folder; a.md#top is checked as a.md, and #top alone
        // is not matched.
        var dead =
            from manual in manuals
            from Match link in Link().Matches(File.ReadAllText(manual.FullName))
            let target = link.Groups[1].Value
            where !target.Contains("://") && !Path.Exists(Path.Combine(manual.DirectoryName!, target))
            select $"{Path.GetRelativePath(repository.FullName, manual.FullName)}: {target}";
        Assert.Empty(dead);
    }

    /// <summary>A link or a picture, without the heading that it may point at.</summary>
    [GeneratedRegex(@"\]\(([^)#\s]+)")]
    private static partial Regex Link();
}
