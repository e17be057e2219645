using System.Text.Json;
using static Tideward.Media.AssetBundleManager;

namespace Tideward.Tools;

/// <param name="Digest">Of what the bundle was made from.</param>
/// <param name="Wording">Of what the checks read in it.</param>
internal sealed record FinishedJob(string Digest, string Wording, ABItem Item);

/// <summary>What one run of the build leaves for the next, so that only changes are built again.</summary>
internal sealed class BuildState
{
    private const string FileName = "state.json";
    private static readonly TimeSpan LongestTurn = TimeSpan.FromMinutes(5);
    private static readonly JsonSerializerOptions Options = new() { IncludeFields = true, IgnoreReadOnlyProperties = true };

    /// <summary>The fingerprint of the sources at the last build without problems.</summary>
    public string Built { get; set; } = "";

    /// <summary>What all bundles said when the checks last found no fault.</summary>
    public string Checked { get; set; } = "";

    public Dictionary<string, FinishedJob> Jobs { get; set; } = [];

    /// <summary>Test programs run side by side, and each makes sure that the content is built.</summary>
    public static IDisposable WaitForTurn(string folder)
    {
        var deadline = DateTime.UtcNow + LongestTurn;
        while (true)
        {
            try
            {
                return new FileStream(Path.Combine(folder, "lock"), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
            }
            catch (IOException) when (DateTime.UtcNow < deadline)
            {
                Thread.Sleep(100);
            }
        }
    }

    public static BuildState Read(string folder)
    {
        try
        {
            return JsonSerializer.Deserialize<BuildState>(File.ReadAllBytes(Path.Combine(folder, FileName)), Options) ?? new();
        }
        catch (Exception fault) when (fault is FileNotFoundException or JsonException)
        {
            return new BuildState();
        }
    }

    public void Write(string folder) =>
        File.WriteAllBytes(Path.Combine(folder, FileName), JsonSerializer.SerializeToUtf8Bytes(this, Options));
}
