using System.Globalization;
using System.Xml.Linq;
using Xunit.Abstractions;

[assembly: TestCollectionOrderer("Tideward.Tests.ShareOfTests", "Tideward.Game.Tests")]

namespace Tideward.Tests;

/// <summary>
/// A process has one world, so its tests run one after another. With TIDEWARD_SHARE=2/4 it runs only the second of four shares,
/// and four processes divide the work. The last run of <c>./test</c> tells how long each class takes, so that they end together.
/// </summary>
public sealed class ShareOfTests : ITestCollectionOrderer
{
    private const string Prefix = "Test collection for ";

    /// <summary>The results of the last run. They must not change while the processes of this one begin.</summary>
    private static readonly string Results = Path.Combine(AppContext.BaseDirectory, "..", "..", "..", "test-times");

    public IEnumerable<ITestCollection> OrderTestCollections(IEnumerable<ITestCollection> testCollections)
    {
        var share = (Environment.GetEnvironmentVariable("TIDEWARD_SHARE") ?? "1/1").Split('/').Select(int.Parse).ToArray();
        var (times, work) = (ReadTimes(), new double[share[1]]);
        var usual = times.Values.DefaultIfEmpty(1).Average();
        List<ITestCollection> own = [];

        // The longest first, each to whoever has least to do.
        foreach (var (tests, seconds) in testCollections
            .Select(tests => (Tests: tests, Seconds: times.GetValueOrDefault(tests.DisplayName, usual)))
            .OrderByDescending(each => each.Seconds).ThenBy(each => each.Tests.DisplayName, StringComparer.Ordinal))
        {
            var least = Array.IndexOf(work, work.Min());
            work[least] += seconds;
            if (least == share[0] - 1)
                own.Add(tests);
        }

        return own;
    }

    private static Dictionary<string, double> ReadTimes() =>
        (from file in Directory.Exists(Results) ? Directory.GetFiles(Results, "*.trx") : []
         from result in XDocument.Load(file).Descendants().Where(element => element.Name.LocalName == "UnitTestResult")
         let method = result.Attribute("testName")!.Value.Split('(')[0]
         group result by Prefix + method[..method.LastIndexOf('.')])
        .ToDictionary(tests => tests.Key, tests => tests.Sum(
            test => TimeSpan.Parse(test.Attribute("duration")?.Value ?? "0", CultureInfo.InvariantCulture).TotalSeconds));
}
