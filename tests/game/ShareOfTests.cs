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
        var classes = testCollections.ToDictionary(tests => tests.DisplayName);
        var times = ReadTimes();
        var usual = times.Values.DefaultIfEmpty(1).Average();
        return Divide(classes.Keys.ToDictionary(name => name, name => times.GetValueOrDefault(name, usual)), share[1])[share[0] - 1]
            .Select(name => classes[name]);
    }

    /// <summary>The longest first, each to whoever has least to do.</summary>
    internal static List<string>[] Divide(Dictionary<string, double> seconds, int shares)
    {
        var work = new double[shares];
        List<string>[] divided = [.. work.Select(_ => new List<string>())];
        foreach (var (name, time) in seconds.OrderByDescending(each => each.Value).ThenBy(each => each.Key, StringComparer.Ordinal))
        {
            var least = Array.IndexOf(work, work.Min());
            work[least] += time;
            divided[least].Add(name);
        }

        return divided;
    }

    private static Dictionary<string, double> ReadTimes() =>
        (from file in Directory.Exists(Results) ? Directory.GetFiles(Results, "game-*.trx") : []
         from result in XDocument.Load(file).Descendants().Where(element => element.Name.LocalName == "UnitTestResult")
         let method = result.Attribute("testName")!.Value.Split('(')[0]
         group result by Prefix + method[..method.LastIndexOf('.')])
        .ToDictionary(tests => tests.Key, tests => tests.Sum(
            test => TimeSpan.Parse(test.Attribute("duration")?.Value ?? "0", CultureInfo.InvariantCulture).TotalSeconds));
}
