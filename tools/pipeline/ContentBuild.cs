using System.Collections.Concurrent;
using Tideward.Core;
using static Tideward.Media.AssetBundleManager;

namespace Tideward.Tools;

/// <summary>
/// Runs every step over the sources and leaves one content version: bundles, audio files, manifest and file list.
/// </summary>
public sealed class ContentBuild(string sourceFolder, string outputFolder, string cacheFolder)
{
    private const int NameDigestLength = 8, ThreadsPerCore = 8;

    /// <summary>Tables and views are read by the game's own classes, so a change to any code may change a bundle.</summary>
    private static readonly string ProgramDigest = Digests.Of(
        new[] { typeof(ContentBuild), typeof(BaseData), typeof(Asset) }.Select(type => type.Module.ModuleVersionId.ToString()));

    private readonly DigestCache cache = new(cacheFolder);
    private readonly ConcurrentQueue<string> problems = [];
    private int made;

    /// <summary>Raised when a run finds that something has changed, before it begins the work.</summary>
    public event Action? Working;

    public SourceTree Sources { get; } = new(sourceFolder);
    public ContentFolder Output { get; } = new(Path.Combine(outputFolder, abPath));

    /// <summary>How many bundles the last run had to make.</summary>
    public int Made => made;

    private static int Version => Const.GetScriptClientVersion();

    /// <summary>The build of a checkout: content/ becomes build/content/.</summary>
    public static ContentBuild Of(string repository) => new(
        Path.Combine(repository, "content"),
        Path.Combine(repository, "build", "content"),
        Environment.GetEnvironmentVariable(DigestCache.FolderVariable) ?? Path.Combine(repository, "build", "content-cache"));

    /// <param name="check">Also runs the checks. They mount the content, so nothing else in the process may use assets.</param>
    /// <returns>What is wrong, each with its file and line. A bundle that fails keeps its last good form.</returns>
    public IReadOnlyList<string> Run(bool check)
    {
        Directory.CreateDirectory(outputFolder);
        using var turn = BuildState.WaitForTurn(outputFolder);
        var state = BuildState.Read(outputFolder);
        var fingerprint = Digests.Of(Sources.All.Select(file => file.Stamp).Append(ProgramDigest));
        problems.Clear();
        made = 0;

        if (state.Built != fingerprint || !Output.HasVersionFile || !state.Jobs.Values.All(job => Output.Has(job.Item.path)))
        {
            Working?.Invoke();
            state.Jobs = RunJobs(state.Jobs);
            Publish([.. state.Jobs.Values.Select(job => job.Item).OrderBy(item => item.name, StringComparer.Ordinal)]);
            state.Built = problems.IsEmpty ? fingerprint : "";
        }

        // What a failed job left out would only be reported again, as missing.
        var wording = Digests.Of(state.Jobs.Values.Select(job => job.Wording).Order().Append(ProgramDigest));
        if (check && problems.IsEmpty && state.Checked != wording)
        {
            ContentCheck.RunAll(Sources, Output).ForEach(problems.Enqueue);
            state.Checked = problems.IsEmpty ? wording : "";
        }

        state.Write(outputFolder);
        return [.. problems];
    }

    /// <summary>What ends the whole build, such as a full disk. A file that is missing is a fault of the content.</summary>
    public static Exception? DiskFault(Exception failure) => CausesOf(failure).FirstOrDefault(
        cause => cause is UnauthorizedAccessException or IOException and not (FileNotFoundException or DirectoryNotFoundException));

    private static IReadOnlyList<Exception> CausesOf(Exception failure) =>
        (failure as AggregateException)?.Flatten().InnerExceptions ?? [failure];

    private Dictionary<string, FinishedJob> RunJobs(Dictionary<string, FinishedJob> earlier)
    {
        var steps = typeof(ContentStep).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(ContentStep)) && !type.IsAbstract);
        var jobs = new List<BundleJob>();
        foreach (var step in steps)
            Attempt(() => jobs.AddRange(((ContentStep)Activator.CreateInstance(step)!).Plan(Sources)));

        // A job waits while others draw its pictures, and the pool by itself grows by only one thread a second.
        ThreadPool.GetMinThreads(out _, out var ports);
        ThreadPool.SetMinThreads(ThreadsPerCore * Environment.ProcessorCount, ports);

        var finished = new ConcurrentDictionary<string, FinishedJob>();
        Parallel.ForEach(Partitioner.Create(jobs, EnumerablePartitionerOptions.NoBuffering), job =>
        {
            var digest = Digests.Of(job.Inputs.Select(file => file.Stamp).Append(ProgramDigest));
            var last = earlier.GetValueOrDefault(job.Name) is { } known && Output.Has(known.Item.path) ? known : null;
            if (last?.Digest != digest)
                Attempt(() => last = Make(job, digest));
            if (last is not null && !finished.TryAdd(job.Name, last))
                problems.Enqueue($"Two steps make the bundle \"{job.Name}\".");
        });
        return new Dictionary<string, FinishedJob>(finished);
    }

    private void Attempt(Action work)
    {
        try
        {
            work();
        }
        catch (Exception fault) when (DiskFault(fault) is null)
        {
            foreach (var cause in CausesOf(fault))
                problems.Enqueue(cause is ContentException ? cause.Message : cause.ToString());
        }
    }

    /// <summary>The path carries the digest, so that a new version lies beside the old one until it is whole.</summary>
    private FinishedJob Make(BundleJob job, string digest)
    {
        var bundle = new BundleWriter(job.IsAudio ? "" : Bundle.AssetFolder, cache);
        job.Make(bundle);
        var bytes = bundle.ToBytes();
        var md5 = MD5.md5(bytes);
        var name = job.IsAudio ? $"{CriManager.localPath}/{job.Name}" : job.Name + ContentFolder.BundleExtension;
        var path = name.Insert(name.LastIndexOf('.'), "_" + md5[..NameDigestLength]);
        if (new FileInfo(Output.PathOf(path)) is var file && (!file.Exists || file.Length != bytes.Length))
        {
            file.Directory!.Create();
            File.WriteAllBytes(file.FullName, bytes);
        }

        Interlocked.Increment(ref made);
        var type = job.IsAudio ? ABItem.AudioType : ABItem.BundleType;
        var item = new ABItem { name = name, path = path, fileSize = bytes.Length, md5 = md5, type = type };
        return new FinishedJob(digest, bundle.Wording, item);
    }

    private void Publish(ABItem[] items)
    {
        var manifest = new BundleWriter(Bundle.AssetFolder, cache);
        var bundles = items.Where(item => item.type == ABItem.BundleType).Select(item => item.path);
        manifest.Add(ContentFolder.ManifestAsset, string.Join('\n', bundles));
        Engine.Platform.AtomicFile.Write(Output.PathOf(ContentFolder.ManifestName(Version)), manifest.ToBytes());
        Output.SaveFileList(Version, items);
        Output.SaveResourceVersion(Version);
        new ContentInstaller(Output).DeleleUnuseAssetBundleFiles(items, Version);
    }
}
