namespace Tideward.Tools;

/// <summary>Turns one kind of source into bundles. The build finds every class of this kind by itself.</summary>
public abstract class ContentStep
{
    /// <summary>Names the bundles and what each is made from. It runs at every build, so the work belongs in the jobs.</summary>
    public abstract IEnumerable<BundleJob> Plan(SourceTree sources);
}

/// <summary>One bundle, built again only when one of its inputs or the program changed. Jobs run in parallel.</summary>
public sealed record BundleJob(string Name, IReadOnlyList<SourceFile> Inputs, Action<BundleWriter> Make)
{
    /// <summary>Set for a file of the audio folder: the game opens it by this name, and the manifest does not list it.</summary>
    public bool IsAudio { get; init; }
}
