using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Tideward.Server;

/// <summary>
/// Copies of the saved game, one from each of the last starts, and of the last days and weeks on which it was played or left open.
/// They are numbered, since a clock can be wrong.
/// </summary>
internal sealed class Backups(string folder)
{
    private const int Starts = 10, Days = 7, Weeks = 5;

    /// <summary>The newest comes first.</summary>
    public IReadOnlyList<string> Files => Directory.Exists(folder)
        ? [.. Directory.GetFiles(folder, "*.db").Where(file => NumberOf(file) > 0).OrderByDescending(NumberOf)]
        : [];

    /// <summary>A copy that fails, as on a full disk, leaves the earlier ones.</summary>
    /// <returns>Whether there is a new one.</returns>
    public bool Add(Action<string> copyTo)
    {
        try
        {
            Directory.CreateDirectory(folder);
            var draft = Path.Combine(folder, "copy.new");
            File.Delete(draft);
            copyTo(draft);
            File.Move(draft, Path.Combine(folder, $"{Files.Select(NumberOf).FirstOrDefault() + 1:00000}.db"));
            foreach (var old in Files.Skip(Starts).Except(Newest(Days, daysEach: 1)).Except(Newest(Weeks, daysEach: 7)).ToList())
                File.Delete(old);
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or SqliteException)
        {
            Log.Warn($"The saved game could not be copied: {failure.Message}");
            return false;
        }
    }

    /// <summary>The last copy of each of so many periods.</summary>
    private IEnumerable<string> Newest(int periods, int daysEach) =>
        Files.DistinctBy(file => DateOnly.FromDateTime(File.GetLastWriteTime(file)).DayNumber / daysEach).Take(periods);

    private static int NumberOf(string file) =>
        int.TryParse(Path.GetFileNameWithoutExtension(file), CultureInfo.InvariantCulture, out var number) ? number : 0;
}
