using Tideward.Server;

namespace Tideward.Harness.Balance.Economy;

/// <summary>
/// One career, saved each time it reached another stage, so that each stage can be fought with what she had by then.
/// </summary>
internal sealed class SavedRoad : IDisposable
{
    private const int LongestRoad = 60;

    /// <summary>Marks a level instead of a stage.</summary>
    private const string LevelMark = "lv";

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("road");

    /// <param name="milestones">
    /// When to save: a stage that was the last she won when she came to the next, or <c>lv</c> and the level with which she ends
    /// a day.
    /// </param>
    public SavedRoad(IEnumerable<string> milestones)
    {
        using var career = new Career();
        var wanted = milestones.ToHashSet();
        career.Arrived += arrival => Pass($"{arrival.After}");
        for (var day = 0; wanted.Count > 0; day++)
        {
            if (day == LongestRoad)
                throw new InvalidOperationException($"Nobody gets past {string.Join(", ", wanted)} within {LongestRoad} days.");
            career.LiveADay();
            var level = career.Visit().Profile.Level;
            foreach (var milestone in wanted.Where(each => each.StartsWith(LevelMark)).ToList())
            {
                if (int.Parse(milestone[LevelMark.Length..]) <= level)
                    Pass(milestone);
            }
        }

        void Pass(string milestone)
        {
            if (wanted.Remove(milestone))
                career.SaveTo(ServerIn(After(milestone)));
        }
    }

    /// <summary>The folder of the game as it stood at this milestone.</summary>
    public string After(string milestone) => Path.Combine(folder.FullName, milestone);

    public static void Copy(string save, string dataFolder) =>
        File.Copy(
            Path.Combine(ServerIn(save), Database.FileName),
            Path.Combine(Directory.CreateDirectory(ServerIn(dataFolder)).FullName, Database.FileName));

    public void Dispose() => folder.Delete(recursive: true);

    private static string ServerIn(string dataFolder) => Path.Combine(dataFolder, "server");
}
