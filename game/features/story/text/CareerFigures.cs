using System.Text.RegularExpressions;

namespace Tideward.Features.Story;

/// <summary>What a line can say about the player's career: {days} aboard, {battles} fought, {lamps} put out and {pilots}.</summary>
public static partial class CareerFigures
{
    public static string Fill(string line) => Names().Replace(line, name => $"{Of(name.Value)}");

    private static int Of(string name) => name switch
    {
        "{days}" => DataCenter.Data.protoHistoryView.HistoricalRecordDatas.GetValueOrDefault(HistoricalRecordTypes.DaysLoggedIn),
        "{battles}" => DataTools.GetPlayerInfoCount(DisplayType.BattlesFought),
        "{lamps}" => DataTools.GetPlayerInfoCount(DisplayType.EnemiesKilled),
        _ => DataCenter.Data.Girls.Count,
    };

    [GeneratedRegex(@"\{(?:days|battles|lamps|pilots)\}")]
    private static partial Regex Names();
}
