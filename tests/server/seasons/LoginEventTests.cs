/*
 * Checks the login gifts of the anniversary over several visits, and the figures that the crew
 * quotes from a player's history. The gift tests save a player, load the same one on a later day
 * through Come, and read the state of the seven gifts in order. A change must be saved before the
 * next Come if that visit is to build on it.
 */
namespace Tideward.Tests;

/// <summary>The anniversary, from the 15th to the 29th of May: seven gifts for the days on which the player logs in.</summary>
public class LoginEventTests : RuleTest
{
    private const int Anniversary = 1;
    /// <summary>
    /// Shorter names for the three states of a gift: its day has not come, it can be fetched, it
    /// has been fetched.
    /// </summary>
    private const RewardGetState Later = RewardGetState.Uncompleted, Waits = RewardGetState.Completed, Taken = RewardGetState.Received;

    /// <summary>A figure that is missing would leave its name in what the crew says.</summary>
    [Fact]
    public void The_crew_can_tell_each_of_her_figures()
    {
        var player = Veteran();
        player.Only<ProtoTechTree>().TechDic[1] = 3;
        player.Count(Deed.VoyageFinished, amount: 2);
        var history = Career.History(player);
        // Compares the whole enumeration with the keys, so a new kind of record without a figure
        // fails here.
        Assert.Equal(Enum.GetValues<HistoricalRecordTypes>().Except([HistoricalRecordTypes.None]), history.Keys.Order());
        Assert.True(history[HistoricalRecordTypes.MobileBaseTechUpgrades] >= 3);
        // The figure for started expeditions is fed by the voyages that were finished.
        Assert.Equal(2, history[HistoricalRecordTypes.ExpeditionsStarted]);
    }

    [Fact]
    public void Each_day_on_which_she_comes_brings_the_next_gift()
    {
        NewPlayer().Save();
        var player = Come(day: 16);
        Assert.EndsWith("福利 > 週年，5/15 － 5/28。", player.All<ProtoMail>().Single(letter => letter.Title.StartsWith("艦隊週年")).Content);
        Assert.Equal([Waits, Later, Later, Later, Later, Later, Later], GiftsOf(player));
        Take(player, day: 1);
        Refuses(ErrorCode.HaveRecievedLoginAward, LoginEventOperations.GetAnniversaryLoginAward, player, Gift(1));
        Refuses(ErrorCode.NoCurDayAwardConf, LoginEventOperations.GetAnniversaryLoginAward, player, Gift(2));
        // There are only seven gifts. An eighth gets the same answer as one whose day has not
        // come.
        Refuses(ErrorCode.NoCurDayAwardConf, LoginEventOperations.GetAnniversaryLoginAward, player, Gift(8));
        Assert.Equal(1, player.CountOf(3075));
        player.Save();

        // A second login on the same day brings no further gift.
        player = Come(day: 16);
        Assert.Equal([Taken, Later, Later, Later, Later, Later, Later], GiftsOf(player));
        player.Save();

        // The days that the player has missed do not count.
        player = Come(day: 20);
        Assert.Equal([Taken, Waits, Later, Later, Later, Later, Later], GiftsOf(player));
    }

    [Fact]
    public void What_she_has_not_taken_is_sent_to_her_and_next_year_begins_anew()
    {
        NewPlayer().Save();
        var player = Come(day: 16);
        LoginEventOperations.AnniversaryAnimationEnd(player, new() { I32_1 = Anniversary });
        Assert.True(player.All<ProtoAccumulateLogin>().Require(Anniversary).IsPlayedAnimation);
        Take(player, day: 1);
        player.Save();
        // This login makes the second gift ready, and it is left unfetched on purpose.
        Come(day: 17).Save();

        player = Come(day: 30);
        Assert.Empty(player.All<ProtoAccumulateLogin>());
        // Exactly one letter, holding the second gift alone, since the first was taken. The
        // attachment lists item and number, parted by semicolons.
        var letter = Assert.Single(player.All<ProtoMail>(), letter => letter.Title == "您的碗，洗好了");
        Assert.Equal("3013,1;3076,1", letter.Attachment);
        player.Save();

        // Come knows only May 2030, so the next year is visited directly and the catching up is
        // done by hand.
        player = Visit(At(new(2031, 5, 15, 8, 0, 0)));
        PassingTime.CatchUp(player);
        Assert.Equal(Waits, GiftsOf(player)[0]);
        Assert.False(player.All<ProtoAccumulateLogin>().Require(Anniversary).IsPlayedAnimation);
    }

    private static RequestOperation Gift(int day) => new() { I32_1 = Anniversary, I32_2 = day };

    private static void Take(Player player, int day) => LoginEventOperations.GetAnniversaryLoginAward(player, Gift(day));

    /// <summary>
    /// Sorted by day, because a dictionary promises no order of its own.
    /// </summary>
    private static List<RewardGetState> GiftsOf(Player player) =>
        [.. player.All<ProtoAccumulateLogin>().Require(Anniversary).AwardSequence.OrderBy(gift => gift.Key).Select(gift => gift.Value)];

    /// <summary>
    /// Needs a player saved earlier. The catching up is what counts the login and clears away an
    /// event that has ended.
    /// </summary>
    private Player Come(int day)
    {
        var player = Visit(At(new(2030, 5, day, 17, 0, 0)));
        PassingTime.CatchUp(player);
        return player;
    }
}
