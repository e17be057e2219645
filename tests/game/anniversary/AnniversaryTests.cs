/*
 * Checks the two ways in which figures from the player's history get into text: lines of the
 * anniversary scene, which take one figure each, and the report, which replaces names in braces.
 */
using Tideward.Features.Anniversary;

namespace Tideward.Tests;

/// <summary>What is said on the anniversary names what the player has done.</summary>
public sealed class AnniversaryTests : GameTest
{
    private const int DaysLine = 10034210;

    [Fact]
    public void A_line_of_the_scene_names_a_figure_of_her_history_once_it_is_known()
    {
        TestContent.LoadTables();
        var line = DatasManager.Gets<Anniversary1thChatData>().Single(line => line.Chat == $"{DaysLine}");
        // Until the history holds the figure, the word "parameter" stays in the line. It stays as
        // well when the row has no Guide, even if the figure is known.
        Assert.StartsWith("parameter 天", Anniversary1stPlayable.TryGetStringMatching(line));

        DataCenter.Data.protoHistoryView.HistoricalRecordDatas[HistoricalRecordTypes.DaysLoggedIn] = 365;
        Assert.StartsWith("365 天", Anniversary1stPlayable.TryGetStringMatching(line));
        line.Guide = "";
        Assert.StartsWith("parameter 天", Anniversary1stPlayable.TryGetStringMatching(line));
    }

    [Fact]
    public void The_report_fills_in_her_career()
    {
        DataCenter.Data.protoHistoryView.HistoricalRecordDatas[HistoricalRecordTypes.DaysLoggedIn] = 365;
        DataCenter.Data.Girls[12] = new() { Id = 12 };
        // A name may occur twice and is filled in both times; an unknown one such as {name} stays
        // as it is.
        Assert.Equal("到職 365 天，船上 1 個人，碗 1 個。{name}", CareerFigures.Fill("到職 {days} 天，船上 {pilots} 個人，碗 {pilots} 個。{name}"));
    }
}
