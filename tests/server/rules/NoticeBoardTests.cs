/*
 * Checks what the notice board shows, and which news version the client is told, at fixed moments
 * around a season that opens on 1 March 2030. Each test moves a player through time and asks
 * Notices again, while Board pairs both answers for the one season. The expected dates rest on the
 * static tables, so a change to the season's rows shows up here.
 */
namespace Tideward.Tests;

public class NoticeBoardTests : RuleTest
{
    private const int Lights = 1;

    [Fact]
    public void A_season_is_on_the_board_for_its_weeks_and_news_for_three_days()
    {
        var player = Veteran();
        Assert.Equal((false, 0), Board(After(player, new DateTime(2030, 2, 28, 12, 0, 0))));

        // The news version is the opening moment itself, so it stays equal for three days and
        // falls to 0 an hour into 4 March, while the notice still hangs.
        var opening = At(new DateTime(2030, 3, 1)).Milliseconds;
        Assert.Equal((true, opening), Board(After(player, new DateTime(2030, 3, 1, 9, 0, 0))));
        Assert.Equal((true, opening), Board(After(player, new DateTime(2030, 3, 3, 23, 0, 0))));
        Assert.Equal((true, 0), Board(After(player, new DateTime(2030, 3, 4, 1, 0, 0))));
        Assert.Equal((false, 0), Board(After(player, new DateTime(2030, 3, 30, 12, 0, 0))));
    }

    [Fact]
    public void Nobody_reads_of_a_season_that_does_not_let_her_in_yet()
    {
        var first = new DateTime(2030, 3, 1, 9, 0, 0);
        Assert.Equal((false, 0), Board(After(NewPlayer(), first)));
        Assert.DoesNotContain(Notices.All(null)!, notice => notice.t > 0);
    }

    [Fact]
    public void Once_the_sea_is_back_neither_board_nor_neighbours_say_that_it_is_away()
    {
        var player = Veteran();
        player.All<ProtoStage>().FindOrAdd(new() { Id = DataTools.LastStage }).CompleteCount = 0;
        Assert.Equal((true, true), SaysThatItIsAway());
        // SaysThatItIsAway moves the captured player on by an hour per step, so the record is
        // looked up on whoever player now holds.
        player.All<ProtoStage>().Find(DataTools.LastStage)!.CompleteCount = 1;
        Assert.Equal((false, false), SaysThatItIsAway());

        (bool Board, bool Neighbours) SaysThatItIsAway() => (
            Notices.All(player)!.Exists(notice => notice.text.Contains("滿潮：無")),
            Enumerable.Range(0, 200).Any(hour => Gossip.Since(player = After(player, TimeSpan.FromHours(1)), 0)
                .Any(said => DatasManager.Gets<GuestLineData>().Any(line => line.EndsWithStory && line.Text == said.Content))));
    }

    /// <summary>Whether the season of the lights hangs there, and what the client is told of news.</summary>
    private static (bool Hangs, long News) Board(Player player)
    {
        // Single throws unless exactly one row belongs to the season.
        var title = DatasManager.Gets<NoticeInGameData>().Single(row => row.Season == Lights).NoticeName;
        return (Notices.All(player)!.Exists(notice => notice.title == title), Notices.VersionFor(player));
    }
}
