using Xunit.Abstractions;

[assembly: TestCollectionOrderer("Tideward.Tests.ShareOfTests", "Tideward.Game.Tests")]

namespace Tideward.Tests;

/// <summary>
/// A process has one world, so its tests run one after another. With TIDEWARD_SHARE=2/4 it runs only the second of every four
/// test classes, and four processes share the work.
/// </summary>
public sealed class ShareOfTests : ITestCollectionOrderer
{
    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> testCollections)
    {
        var share = (Environment.GetEnvironmentVariable("TIDEWARD_SHARE") ?? "1/1").Split('/').Select(int.Parse).ToArray();
        return testCollections
            .OrderBy(tests => tests.DisplayName, StringComparer.Ordinal)
            .Where((_, place) => place % share[1] == share[0] - 1);
    }
}
