namespace Tideward.Data;

/// <summary>Reads the table resources on the thread pool, one job each. The jobs share nothing but the count of bytes.</summary>
internal sealed class TableReading
{
    private readonly Task<List<Array>[]> jobs;
    private readonly long totalBytes;
    private long bytesRead;

    public TableReading(Func<string, byte[]?> readResource)
    {
        var resources = DatasManager.Resources.Select(name => (Name: name, Bytes: readResource(name))).ToList();
        totalBytes = resources.Sum(resource => resource.Bytes?.LongLength ?? 0);
        jobs = Task.WhenAll(resources.Select(resource => Task.Run(() => Parse(resource.Name, resource.Bytes))));
    }

    public float Progress => (float)Interlocked.Read(ref bytesRead) / Math.Max(1, totalBytes);

    /// <summary>Whether all jobs have ended, well or not, within that time.</summary>
    public bool Wait(int milliseconds) => Task.WaitAny([jobs], milliseconds) == 0;

    /// <exception cref="InvalidDataException">A resource is missing or damaged.</exception>
    public IEnumerable<Array> Arrays() => jobs.GetAwaiter().GetResult().SelectMany(arrays => arrays);

    private List<Array> Parse(string name, byte[]? bytes)
    {
        if (bytes == null)
            throw new InvalidDataException($"The table resource {name} is missing.");
        var arrays = new List<Array>();
        try
        {
            for (var position = 0; position < bytes.Length;)
            {
                var start = position;
                arrays.Add(BinaryObjects.Read(bytes, ref position) as Array ?? throw new InvalidDataException("It is no array."));
                Interlocked.Add(ref bytesRead, position - start);
            }
        }
        catch (InvalidDataException failure)
        {
            throw new InvalidDataException($"Table {arrays.Count + 1} of {name} cannot be read. {failure.Message}", failure);
        }
        return arrays;
    }
}
