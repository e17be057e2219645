/*
 * Checks the rules of two seasonal events, Mark and Moon: draws from prize boards, story stops and
 * challenges, achievements, extra tokens for certain pilots, and what remains once a season is
 * over. Sailor gives a test its player, on a date inside the season and with CatchUp already run.
 * Requests built by Of, Reset or FightOn then go to the operations, and Win joins the start and
 * end of a battle. Tests hold on to records such as the board or the road, so later checks read
 * what the operations changed in them.
 */
namespace Tideward.Tests;

public class CriticalPointTests : RuleTest
{
    private const int Mark = CriticalPoints.Mark, Moon = CriticalPoints.Moon, Door = 30107;
    private const int FirstStop = 19001, FirstChallenge = 19011, Wren = 15;

    /// <summary>
    /// Mark runs on the November date and Moon on the September one; 8 October, used further down,
    /// lies in neither season.
    /// </summary>
    private static readonly DateTime November = new(2030, 11, 2, 12, 0, 0), September = new(2030, 9, 11, 12, 0, 0);

    /// <summary>
    /// The count is the smallest of ten, the draws left and what the tokens pay for: 235 tokens
    /// stop at ten, seven left cut 135 down to seven, and 25 pay for two. When not even one draw is
    /// possible, with 9 tokens or an empty board, the answer is ten and not zero.
    /// </summary>
    [Theory]
    [InlineData(235, 80, 10)]
    [InlineData(135, 7, 7)]
    [InlineData(25, 30, 2)]
    [InlineData(15, 30, 1)]
    [InlineData(9, 30, 10)]
    [InlineData(200, 0, 10)]
    public void A_draw_of_several_takes_what_she_can_pay_and_what_is_left(int tokens, int left, int draws) =>
        Assert.Equal(draws, CriticalPoints.DrawsAtOnce(tokens, left));

    [Theory]
    [InlineData(Mark)]
    [InlineData(Moon)]
    public void A_board_gives_its_stock_and_not_one_more(int row)
    {
        var player = Sailor(row);
        var board = player.All<ProtoCriticalPointJackpot>().Require(row);
        foreach (var grade in Enum.GetValues<JackpotID>())
        {
            PrizeBoard.LayOut(board, grade);
            Assert.Equal((12, 80), (board.CurrentRewardPool.Count, board.CurrentRewardPool.DrawsLeft));
            Refuses(
                ErrorCode.ActivityRewardPoolNotEmpty, CriticalPointOperations.ResetRazavivActivityRewardPool, player, Of(row));
            // One draw more than the board holds is paid in, so that the last refusal comes from
            // the empty pool and not from missing tokens.
            player.Stow(new(CriticalPoints.TokenOf(row), 81 * CriticalPoints.DrawPrice));
            var prizes = board.CurrentRewardPool.Select(prize => new Goods(prize.ItemId, prize.MaxCount));
            // Eight requests of ten make the 80 draws, so the gain must be each prize at its
            // MaxCount, in whatever order they came.
            Moves(player, [.. prizes, new(CriticalPoints.TokenOf(row), -80 * CriticalPoints.DrawPrice)], () =>
            {
                for (var draw = 0; draw < 8; draw++)
                {
                    CriticalPointOperations.ExchangeRewardRazavivActivity(player, Of(row, 10));
                    Assert.Equal(10, board.RewardIndexList.Count);
                }
            });

            Assert.All(board.CurrentRewardPool, prize => Assert.Equal(prize.MaxCount, prize.Count));
            Refuses(ErrorCode.PoolEmpty, CriticalPointOperations.ExchangeRewardRazavivActivity, player, Of(row, 1));
        }

        // The "or" belongs to the pattern, so the ActivityID condition holds for both types.
        var aboutBoards = DatasManager.Gets<CriticalPointAchieveData>().Where(each => each.ActivityID == row
            && each.CriticalPointAchieveType is CriticalPointAchieveType.EmptyBoard or CriticalPointAchieveType.DrawCount);
        Assert.All(aboutBoards, each =>
            Assert.Equal(RewardGetState.Completed, player.All<ProtoCriticalPointAchievement>().Require(each.ID).RewardState));
    }

    [Fact]
    public void Full_luck_brings_the_best_board_and_every_third_is_of_gold()
    {
        var player = Sailor(Mark);
        var board = player.All<ProtoCriticalPointJackpot>().Require(Mark);
        // The board she starts with counts as the first: silver, silver again after the free
        // reset, then gold as the third.
        Assert.Equal(JackpotID.Silver, board.JackpotType);
        CriticalPointOperations.ResetRazavivActivityRewardPool(player, Reset(ECriticalPointRest.FreeTimes));
        Assert.Equal(JackpotID.Silver, board.JackpotType);
        Refuses(
            ErrorCode.CriticalPointHaveNoFreeReset, CriticalPointOperations.ResetRazavivActivityRewardPool, player,
            Reset(ECriticalPointRest.FreeTimes));

        player.Stow(new(Diamonds, 2 * CriticalPoints.BoardPrice));
        CriticalPointOperations.ResetRazavivActivityRewardPool(player, Reset(ECriticalPointRest.Crystal));
        Assert.Equal(JackpotID.Gold, board.JackpotType);
        // One below the top, so that two draws show the value ending at MostLuck and not beyond.
        board.LuckyValue = CriticalPoints.MostLuck - 1;
        player.Stow(new(CriticalPoints.TokenOf(Mark), 20));
        CriticalPointOperations.ExchangeRewardRazavivActivity(player, Of(Mark, 2));
        Assert.Equal(CriticalPoints.MostLuck, board.LuckyValue);
        // This is the fourth board, so the rule of thirds has no part in it; full luck makes it
        // diamond and is used up. The paid reset is accepted although draws are left.
        CriticalPointOperations.ResetRazavivActivityRewardPool(player, Reset(ECriticalPointRest.Crystal));
        Assert.Equal((JackpotID.Diamond, 0), (board.JackpotType, board.LuckyValue));
    }

    [Fact]
    public void The_story_leads_to_the_challenges_of_which_there_are_some_a_day()
    {
        var player = Sailor(Mark);
        Refuses(ErrorCode.MissionNotOpen, BattleOperations.BattleStart, player, FightOn(FirstChallenge));
        // The challenge refused above opens once these four stops are won.
        for (var stop = 0; stop < 4; stop++)
            Win(player, FirstStop + stop);

        var road = player.All<ProtoCriticalPointStage>().Require(Mark);
        Assert.Equal((5, 0), (road.ChallengeTimes, road.ChallengeRefreshTime));
        for (var left = 4; left >= 0; left--)
        {
            Win(player, FirstChallenge);
            Assert.Equal(left, road.ChallengeTimes);
        }

        // The refresh time is in seconds, the clock in milliseconds. It reads zero whenever she
        // has five or more.
        Assert.Equal(player.Now.Next(TimeSpan.FromDays(1)).Milliseconds / 1000, road.ChallengeRefreshTime);
        Refuses(ErrorCode.CriticalPointHaveNoChallengeTimes, BattleOperations.BattleStart, player, FightOn(FirstChallenge));
        player.Stow(new(Diamonds, CriticalPoints.ChallengesPrice));
        Moves(player, [new(Diamonds, -CriticalPoints.ChallengesPrice)], () =>
            CriticalPointOperations.BuyRazavivActivityChallengeCount(player, Of(Mark, 5)));
        Assert.Equal((5, 0), (road.ChallengeTimes, road.ChallengeRefreshTime));
        Refuses(
            ErrorCode.CriticalPointChallengeTimesLimit, CriticalPointOperations.BuyRazavivActivityChallengeCount, player,
            Of(Mark, 5));

        Win(player, FirstChallenge);
        player.At(player.Now + TimeSpan.FromDays(1), PassingTime.CatchUp);
        Assert.Equal((5, 0), (road.ChallengeTimes, road.ChallengeRefreshTime));

        // With some left she gets as many more, and what she does not use stays.
        Win(player, FirstChallenge);
        player.Stow(new(Diamonds, CriticalPoints.ChallengesPrice));
        CriticalPointOperations.BuyRazavivActivityChallengeCount(player, Of(Mark, 5));
        // Four left and five bought make nine; two days later they are neither cut to five nor
        // raised.
        player.At(player.Now + TimeSpan.FromDays(2), PassingTime.CatchUp);
        Assert.Equal((9, 0), (road.ChallengeTimes, road.ChallengeRefreshTime));
    }

    [Fact]
    public void An_achievement_asks_for_its_own_stop_and_for_its_time()
    {
        const int firstStop = 1101, lastStop = 1102, threeStars = 1107, inFiveMinutes = 1115, secondChallenge = FirstChallenge + 1;
        var player = Sailor(Mark);
        // Here 1101 is a key of ActivityCriticalPointData, another table than the one firstStop
        // points into.
        var first = Goods.In(DatasManager.Get<ActivityCriticalPointData>(1101)!.FirstFall);
        Moves(player, first.Where(goods => goods.Id == Diamonds), () => Win(player, FirstStop));
        Assert.Equal((RewardGetState.Completed, RewardGetState.Uncompleted), (StateOf(firstStop), StateOf(lastStop)));
        Assert.Equal(RewardGetState.Completed, StateOf(threeStars));
        for (var stop = 1; stop < 4; stop++)
            Win(player, FirstStop + stop);

        Win(player, FirstChallenge);
        BattleOperations.BattleStart(player, FightOn(secondChallenge));
        // The start is kept in milliseconds; moving it back six minutes, between start and end,
        // makes the fight too long for the achievement. The quick win afterwards still completes
        // it, so a slow one spoils nothing.
        player.Profile.BattleStartTime -= (long)TimeSpan.FromMinutes(6).TotalMilliseconds;
        BattleOperations.BattleEnd(player, new() { Bool_1 = true, Byte_1 = 7 });
        Assert.Equal(RewardGetState.Uncompleted, StateOf(inFiveMinutes));
        Win(player, secondChallenge);
        Assert.Equal(RewardGetState.Completed, StateOf(inFiveMinutes));

        var claim = new RequestOperation { I32_1 = Mark, I32_2 = firstStop };
        Moves(player, Goods.In(DatasManager.Get<CriticalPointAchieveData>(firstStop)!.ItemReward), () =>
            CriticalPointOperations.GetRazavivActivityAchiReward(player, claim));
        Refuses(ErrorCode.NotGetCriticalPointAchiReward, CriticalPointOperations.GetRazavivActivityAchiReward, player, claim);

        RewardGetState StateOf(int achievement) => player.All<ProtoCriticalPointAchievement>().Require(achievement).RewardState;
    }

    [Fact]
    public void Some_pilots_find_more_tokens()
    {
        var player = Sailor(Mark);
        player.Receive(new(5000 + Wren, 1));
        // Wren alone is put in the group; PilotsOf below tells who really fights, and the bonus is
        // summed from that.
        player.All<ProtoBattleGroup>().Require(1).WidgetGroups = [player.All<ProtoGirl>().Require(Wren).WidgetGroupId, "", "", ""];
        Win(player, FirstStop);
        var plain = player.CountOf(CriticalPoints.TokenOf(Mark));
        // The first win can bring the first fall as well, so it only sets the level to count from;
        // this one shows what a repeated win brings.
        Win(player, FirstStop);
        var again = player.CountOf(CriticalPoints.TokenOf(Mark)) - plain;
        var crew = Fight.PilotsOf(player, 1).Select(pilot => pilot.Id).ToHashSet();
        // A bonus of 25 percent turns ten tokens into 12.5, so the bounds below are 12 and, with
        // 99 added before the division, 13.
        var percent = CriticalPoints.BonusesOf(Mark).Where(bonus => crew.Contains(bonus.Pilot)).Sum(bonus => bonus.Percent);

        // What is less than a whole token is the chance of one more.
        Assert.InRange(again, 10 + percent * 10 / 100, 10 + (percent * 10 + 99) / 100);
        Assert.Contains(CriticalPoints.BonusesOf(Mark), bonus => bonus == (Wren, 25));
    }

    [Fact]
    public void A_fight_that_outlasts_its_season_is_paid_and_the_moon_knows_nothing_of_the_mark()
    {
        var player = Sailor(Moon);
        Assert.Null(player.All<ProtoCriticalPointStage>().Find(Mark));
        BattleOperations.BattleStart(player, FightOn(24001));
        player.At(At(new(2030, 10, 8, 12, 0, 0)), late =>
        {
            // CatchUp runs first, so BattleEnd has to work after the season's end has been dealt
            // with, and must not bring its records back.
            PassingTime.CatchUp(late);
            BattleOperations.BattleEnd(late, new() { Bool_1 = true, Byte_1 = 7 });
            Assert.Empty(late.All<ProtoCriticalPointStage>());
            Assert.Empty(late.All<ProtoCriticalPointAchievement>());
            Refuses(ErrorCode.NotInActivityTime, CriticalPointOperations.ExchangeRewardRazavivActivity, late, Of(Moon, 1));
        });
        player.At(At(November), PassingTime.CatchUp);
        Assert.Equal(Mark, Assert.Single(player.All<ProtoCriticalPointStage>()).Id);
        Assert.Equal(20, player.All<ProtoCriticalPointAchievement>().Count);
    }

    /// <summary>
    /// The second number is the draws or the challenges asked for, depending on the operation.
    /// </summary>
    private static RequestOperation Of(int row, int count = 0) => new() { I32_1 = row, I32_2 = count };

    private static RequestOperation Reset(ECriticalPointRest kind) => new() { I32_1 = Mark, Byte_1 = (byte)kind };

    private static RequestOperation FightOn(int stage) =>
        new() { I32_1 = stage, I32_2 = DatasManager.Get<StageData>(stage)!.BattleID[0], I32_3 = 1 };

    private static void Win(Player player, int stage)
    {
        BattleOperations.BattleStart(player, FightOn(stage));
        BattleOperations.BattleEnd(player, new() { Bool_1 = true, Byte_1 = 7 });
    }

    private Player Sailor(int season)
    {
        NewPlayer().Save();
        var player = Visit(At(season == Moon ? September : November));
        // The stage is entered as won before CatchUp runs; after that the tests expect the
        // season's boards, roads and achievements to be there.
        player.All<ProtoStage>().FindOrAdd(new() { Id = Door }).CompleteCount = 1;
        PassingTime.CatchUp(player);
        return player;
    }
}
