/*
 * Checks the daily tasks of the lantern festival and the title for sending out the lanterns. Both
 * tests start from Mourner, who has won the stage that opens the festival and stands in the middle
 * of it, and then let a day pass or buy from the stall.
 */
namespace Tideward.Tests;

/// <summary>The lanterns on the water, from the 15th of August to the 4th of September.</summary>
public class LanternTests : RuleTest
{
    private const int Door = 30107, Stall = 2012, Title = 4039, FirstBounty = 201, PaperFound = 206, Paper = 4010;

    [Fact]
    public void A_task_that_was_not_fetched_is_paid_by_letter_and_all_begin_anew()
    {
        var player = Mourner();
        var tasks = player.All<ProtoGhostMission>();
        (tasks.First().Process, tasks.First().RewardState) = (1, RewardGetState.Completed);
        tasks.Last().Process = 1;
        player.At(player.Now + TimeSpan.FromDays(1), PassingTime.CatchUp);
        Assert.Contains(Goods.In(DatasManager.Get<RevozudDailyData>(FirstBounty)!.ItemReward).Single(),
            Goods.In(player.All<ProtoMail>().Last()));
        Assert.All(player.All<ProtoGhostMission>(), task =>
            Assert.Equal((0, RewardGetState.Uncompleted), (task.Process, task.RewardState)));

        // After the reset, found paper must still move its task, one step for each sheet.
        player.Receive(new(Paper, 2));
        Assert.Equal(2, player.All<ProtoGhostMission>().Require(PaperFound).Process);
    }

    /// <summary>In any order: the last row may be empty before the first.</summary>
    [Fact]
    public void Whoever_has_sent_out_every_lantern_gets_the_title_once()
    {
        var player = Mourner();
        // Items 4001 to 4011 pay for the lanterns. The title, 4039, lies outside this range and so
        // is not handed out here.
        foreach (var item in DatasManager.Gets<ItemData>().Where(item => item.ID is > 4000 and < 4012))
            player.Stow(new(item.ID, 500));
        // Lanterns are the goods that can be bought just once. Buying them backwards shows that
        // the title waits for the whole set and not for the last row.
        foreach (var lantern in DatasManager.Gets<ShopData>().Where(good => good is { ShopID: Stall, BuyLimitNum: 1 }).Reverse())
        {
            Assert.Equal(0, player.CountOf(Title));
            Send(lantern);
        }

        Assert.Equal(1, player.CountOf(Title));
        // A good that may be bought repeatedly must not bring the title a second time.
        Send(DatasManager.Gets<ShopData>().First(good => good is { ShopID: Stall, BuyLimitNum: > 1 }));
        Assert.Equal(1, player.CountOf(Title));

        void Send(ShopData lantern) => ShopOperations.BuyShopItem(player, new() { I32_1 = lantern.ID, I32_2 = 1 });
    }

    private Player Mourner()
    {
        var player = NewPlayer();
        // The win comes before the clock moves, so the player reaches the 20th of August already
        // admitted.
        Progress.RecordWin(player, DatasManager.Get<StageData>(Door)!, stars: 7);
        return After(player, new DateTime(2030, 8, 20, 12, 0, 0));
    }
}
