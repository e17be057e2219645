using Tideward.Server;

namespace Tideward.Harness.Balance.Economy;

/// <summary>One career, saved whenever she arrived at another stage, so that each can be fought with what she had by then.</summary>
internal sealed class SavedRoad : IDisposable
{
    private const int LongestRoad = 60;

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("road");

    /// <param name="wins">The stages behind her, by the last of them, at which to save.</param>
    public SavedRoad(IEnumerable<int> wins)
    {
        using var career = new Career();
        var wanted = wins.ToHashSet();
        career.Arrived += arrival =>
        {
            if (wanted.Remove(arrival.After))
                career.SaveTo(ServerIn(After(arrival.After)));
        };
        for (var day = 0; wanted.Count > 0; day++)
        {
            if (day == LongestRoad)
                throw new InvalidOperationException($"Nobody gets past stage {wanted.Min()} within {LongestRoad} days.");
            career.LiveADay();
        }
    }

    /// <summary>The folder of the game in which this stage was the last to be won.</summary>
    public string After(int stage) => Path.Combine(folder.FullName, $"{stage}");

    public static void Copy(string save, string dataFolder) =>
        File.Copy(
            Path.Combine(ServerIn(save), Database.FileName),
            Path.Combine(Directory.CreateDirectory(ServerIn(dataFolder)).FullName, Database.FileName));

    public void Dispose() => folder.Delete(recursive: true);

    private static string ServerIn(string dataFolder) => Path.Combine(dataFolder, "server");
}
