using System.Diagnostics;

namespace Tideward.Data;

/// <summary>Reads the table resources on the thread pool, one job each. The jobs share nothing but the count of bytes.</summary>
internal sealed class TableReading
{
    private readonly Task<Harvest[]> jobs;
    private long totalBytes;
    private long bytesRead;

    /// <summary>Never fails: errors come out of <see cref="Assemble"/>.</summary>
    public TableReading(Func<string, byte[]?> readResource) =>
        jobs = Task.WhenAll(DatasManager.Resources
            .Take(DataClasses.IncludesUpperFloor ? 2 : 1)
            .Select(name => Start(name, readResource)));

    public float Progress => (float)Interlocked.Read(ref bytesRead) / Math.Max(1, totalBytes);

    /// <summary>The seconds that each table and each job took, one to a line.</summary>
    public string Timings => string.Join('\n', jobs.Result.SelectMany(job => job.Timings));

    /// <summary>
    /// All tables with their texts, which must be loaded by now. That, too, is work for a spare core: it would hold up the title.
    /// </summary>
    /// <exception cref="InvalidDataException">A resource is missing or damaged.</exception>
    public async Task<TableSet> Assemble()
    {
        var harvests = await jobs.ConfigureAwait(false);
        var tables = new TableSet();
        tables.Merge(harvests.SelectMany(job => job.Arrays));
        RowTexts.Localize(tables);
        return tables;
    }

    private static string Timing(string? what, long began) => $"{what}:{Stopwatch.GetElapsedTime(began).TotalSeconds:F4}";

    // Up to its await this runs on the caller's thread, where assets are read.
    private async Task<Harvest> Start(string name, Func<string, byte[]?> readResource)
    {
        var bytes = readResource(name) ?? throw new InvalidDataException($"The table resource {name} is missing.");
        totalBytes += bytes.Length;
        return await Task.Run(() => Parse(name, bytes)).ConfigureAwait(false);
    }

    private Harvest Parse(string name, byte[] bytes)
    {
        var harvest = new Harvest([], []);
        var began = Stopwatch.GetTimestamp();
        try
        {
            var reader = new ObjectReader(bytes);
            while (reader.Position < bytes.Length)
                ReadTable(reader, harvest);
        }
        catch (InvalidDataException failure)
        {
            var place = $"Table {harvest.Arrays.Count + 1} of {name}";
            throw new InvalidDataException($"{place} cannot be read. {failure.Message}", failure);
        }

        harvest.Timings.Add(Timing("ALL", began));
        return harvest;
    }

    private void ReadTable(ObjectReader reader, Harvest harvest)
    {
        var began = Stopwatch.GetTimestamp();
        var start = reader.Position;
        var rows = reader.Read() as Array ?? throw new InvalidDataException("It is no array.");
        harvest.Arrays.Add(rows);
        harvest.Timings.Add(Timing(rows.GetType().GetElementType()?.Name, began));
        Interlocked.Add(ref bytesRead, reader.Position - start);
    }

    private sealed record Harvest(List<Array> Arrays, List<string> Timings);
}
