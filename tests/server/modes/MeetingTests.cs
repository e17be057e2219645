namespace Tideward.Tests;

/// <summary>The weekly meetings: a few wins a week, and bosses that grow.</summary>
public class MeetingTests : RuleTest
{
    private const int WarmUp = 16001, Boss = 16011, OtherBoss = 16012, Resolution = 1013, Deed = 4043;

    private static StageKind Kind => StageKind.Of(DatasManager.Get<StageData>(Boss)!);

    [Fact]
    public void A_boss_brings_a_title_at_the_tenth_level_and_its_last_gift_goes_on()
    {
        var player = Enter();
        var record = player.All<ProtoWeeklyStage>().Find(Boss)!;
        for (var level = 1; level <= 10; level++)
        {
            Assert.Equal((level, 0), (WeeklyExt.LevelAfter(record.MaxStartCount), player.CountOf(Deed)));
            Win(player, Boss);
        }

        var resolutions = player.CountOf(Resolution);
        Win(player, Boss);
        Assert.Equal((12, 1, 3),
            (WeeklyExt.LevelAfter(record.MaxStartCount), player.CountOf(Deed), player.CountOf(Resolution) - resolutions));

        // The other bosses give the same title. A player who has it, or bears it, gets resolutions.
        ItemOperations.ItemUse(player, new() { I32_1 = Deed, I32_2 = 1 });
        player.All<ProtoWeeklyStage>().Find(OtherBoss)!.MaxStartCount = 9;
        resolutions = player.CountOf(Resolution);
        Win(player, OtherBoss);
        Assert.Equal((0, 7), (player.CountOf(Deed), player.CountOf(Resolution) - resolutions));
    }

    /// <summary>
    /// She comes late, and need not wait for weeks until it is worth her while. Nor does she lose what it would have left.
    /// </summary>
    [Fact]
    public void A_boss_meets_her_at_the_level_that_her_team_fits_and_brings_the_gifts_of_those_before()
    {
        var player = Enter();
        var (powers, gifts) = (DatasManager.Get<WeeklyStageData>(Boss)!.BossPower, DatasManager.Gets<WeeklyBossGiftData>());
        SetPower(AFittingTeam(powers[3]));
        WeeklyStage.Open(player);
        var record = player.All<ProtoWeeklyStage>().Find(Boss)!;
        Assert.Equal((4, 0), (WeeklyExt.LevelAfter(record.MaxStartCount), record.Beaten));

        Win(player, Boss);
        Assert.Equal(gifts.Where(gift => gift.WeeklyStageID == Boss && gift.BossLevel <= 4).Sum(gift => gift.KillReward[1]),
            player.CountOf(Resolution));
        Assert.Equal((5, 4), (WeeklyExt.LevelAfter(record.MaxStartCount), record.Beaten));

        // By the next win she has grown by more than a level.
        SetPower(AFittingTeam(powers[7]));
        Win(player, Boss);
        Assert.Equal((8, 5), (WeeklyExt.LevelAfter(record.MaxStartCount), record.Beaten));

        // Nor does it wait for a win. If she has broken her team up, it comes down again, but to no level that she has beaten.
        SetPower(AFittingTeam(powers[10]));
        WeeklyStage.Open(player);
        Assert.Equal((11, 5), (WeeklyExt.LevelAfter(record.MaxStartCount), record.Beaten));
        SetPower(0);
        WeeklyStage.Open(player);
        Assert.Equal((6, 5), (WeeklyExt.LevelAfter(record.MaxStartCount), record.Beaten));

        // It asks for a tenth more than she has.
        static int AFittingTeam(int asked) => (int)(asked / 1.1f);

        void SetPower(int power)
        {
            foreach (var mecha in player.All<ProtoWidgetGroup>())
                mecha.BattlePower = 0;
            player.MechaOf(player.All<ProtoBattleGroup>().First()).First().BattlePower = power;
        }
    }

    [Theory]
    [InlineData(20, 3)]
    [InlineData(900, 1)]
    public void A_new_week_gives_all_attempts_back_keeps_the_level_and_pays_for_her_place(int seconds, int resolutions)
    {
        var player = Enter();
        var record = player.All<ProtoWeeklyStage>().Find(Boss)!;
        Win(player, Boss, seconds);
        Win(player, Boss, seconds);
        Refuses(ErrorCode.ChallengeStageLimit, (who, _) => Kind.Check(who, DatasManager.Get<StageData>(Boss)!), player, new());

        // A fight over the turn of the week is won, and is not missing from the new one.
        player.Profile.BattleStartTime = player.Now.Milliseconds;
        player.At(player.Now + TimeSpan.FromDays(7), nextWeek =>
        {
            PassingTime.CatchUp(nextWeek);
            Kind.Won(nextWeek, DatasManager.Get<StageData>(Boss)!, stars: 7);
            Assert.Equal((0, 3), (record.CompleteCount, record.MaxStartCount));
            var letter = Assert.Single(nextWeek.All<ProtoMail>(), letter => letter.Title.Contains("散會速度"));
            Assert.Equal($"{Resolution},{resolutions}", letter.Attachment);
        });
    }

    /// <summary>She pauses for five minutes, and then wins in one.</summary>
    [Theory]
    [InlineData(60, 60)]
    [InlineData(900, 360)]
    [InlineData(0, 360)]
    public void A_pause_does_not_count_and_no_report_makes_a_fight_longer(int reported, int seconds)
    {
        var player = Enter();
        player.ReportedSeconds = reported;
        Win(player, Boss, seconds: 360);
        Assert.Equal(seconds, player.All<ProtoWeeklyStage>().Find(Boss)!.CompleteSecond);
    }

    [Fact]
    public void The_trolley_brings_what_she_can_still_buy_until_nothing_is_left()
    {
        var (player, map) = (NewPlayer(), DatasManager.Gets<WeeklyMapData>()[0]);
        player.Stow(new(Diamonds, 10_000));
        var (shop, seen) = (WeeklyShops.Visit(player, map), new HashSet<int>());
        while (map.HasOtherGoods(shop, player.Bought))
        {
            Clear();
            WeeklyShops.PayForNewGoods(player, map);
            Assert.Contains(shop.Offered(), good => !seen.Contains(good));
        }

        Clear();
        Assert.Equal(DatasManager.Gets<ShopData>().Count(good => good.ShopID == map.WeeklyShopID || good.ShopID == map.WeeklyHighShopID),
            seen.Count);
        Assert.Equal(ErrorCode.OverTheLimit, Assert.Throws<Refusal>(() => WeeklyShops.PayForNewGoods(player, map)).Code);

        void Clear()
        {
            foreach (var good in shop.Offered().Where(seen.Add).Select(id => DatasManager.Get<ShopData>(id)!))
            {
                player.Stow(Purchases.PriceOf(good, 0, good.BuyLimitNum));
                player.Buy(good, good.BuyLimitNum);
            }
        }
    }

    [Fact]
    public void Each_meeting_opens_the_next()
    {
        var player = NewPlayer();
        player.All<ProtoArea>().FindOrAdd(new() { Id = 1 });
        WeeklyStage.Open(player);
        Assert.All(player.All<ProtoWeeklyStage>(), record => Assert.Equal(0, record.Unlock));
        Progress.RecordWin(player, DatasManager.Get<StageData>(10108)!, stars: 7);
        WeeklyStage.Open(player);
        Assert.Equal([WarmUp], player.All<ProtoWeeklyStage>().Where(record => record.Unlock > 0).Select(record => record.Id));
    }

    /// <summary>No rival's time depends on when the player looks.</summary>
    [Fact]
    public void The_fastest_are_ranked_with_her_among_them()
    {
        var player = Enter();
        Win(player, Boss, seconds: 100);
        var first = player.Now.Milliseconds / 1000;
        player.At(player.Now + TimeSpan.FromDays(1), next => Win(next, Boss, seconds: 130));
        player.At(player.Now + TimeSpan.FromDays(6), later =>
        {
            var rows = MeetingRivals.RankingOf(later, Boss);
            Assert.True(rows.Count > 2);
            Assert.Equal(rows.Select(row => row.BossCompleteSecond).Order(), rows.Select(row => row.BossCompleteSecond));

            // Her fastest win was the first, over the boss as it was then.
            var own = rows.Find(row => row.Id == player.Id)!;
            Assert.Equal((100, 1, first), (own.BossCompleteSecond, own.BossLevel, own.BossCompleteTime));
            Assert.Equal(rows.Select(row => row.Id), MeetingRivals.RankingOf(later, Boss).Select(row => row.Id));
        });
    }

    /// <summary>Nor do they come in at the same distance from each other each week.</summary>
    [Fact]
    public void Good_hands_are_the_fastest_on_one_board_in_three_or_four()
    {
        const int weeks = 100;
        var player = Enter();
        foreach (var boss in DatasManager.Gets<WeeklyStageData>().Where(row => row.KillCount > 0))
        {
            List<int[]> boards = [];
            for (var week = 0; week < weeks; week++)
            {
                player.At(player.Now + TimeSpan.FromDays((7 * week) + 6), then =>
                    boards.Add([.. MeetingRivals.RankingOf(then, boss.ID).Select(row => row.BossCompleteSecond)]));
            }

            Assert.InRange(boards.Count(board => board.All(rival => rival > boss.GoodSeconds)), weeks / 5, weeks * 2 / 5);
            Assert.InRange(boards.Where(board => board.Length > 1).Select(board => board[1] - board[0]).Distinct().Count(), 15, weeks);
        }
    }

    private static void Win(Player player, int stage, int seconds = 60)
    {
        player.Profile.BattleStartTime = player.Now.Milliseconds - (seconds * 1000);
        Kind.Won(player, DatasManager.Get<StageData>(stage)!, stars: 7);
    }

    private Player Enter()
    {
        var player = NewPlayer();
        WeeklyStage.Open(player);
        return player;
    }
}
