/*
 * Tests the rules of the campaign by sending operations to a server through a client, and then
 * reading the rows the client holds. Start and End send the two halves of a battle and return the
 * answer, so that refusals can be checked, while Win demands that both succeed. Rewards, limits
 * and ids in the asserts come from Tables. Pass moves the clock, which begins at noon on a Monday:
 * 12 hours lead to midnight, and 6.5 days to the next week.
 */
namespace Tideward.Tests;

/// <summary>Played on a small campaign of its own, so that the game's stages can change freely.</summary>
public partial class CampaignTests() : ServerTest(Tables())
{
    private const int Battle = 10;
    private const int Piece = 30011;
    private const int OdaNotice = 5021;
    private const int Map = 2, Unlock = 3, BehindUnlock = 4, Guide = 5, Promotion = 6, Nightmare = 7, Monday = 8, Urgent = 30;
    /// <summary>
    /// Daily is the first of three ids, 40 to 42, and no other stage has a higher one, so the tests
    /// find daily missions by id &gt;= Daily.
    /// </summary>
    private const int Weekly = 9, Daily = 40;

    /// <summary>
    /// Each use queries the client's rows anew, so missions that came or went since the last
    /// operation are seen.
    /// </summary>
    private IEnumerable<ProtoAreaMission> Bounties =>
        Client.All<ProtoAreaMission>().Where(m => m.SceneType == SceneType.NormalBounty);

    [Fact]
    public void A_win_pays_what_the_start_has_shown_and_opens_what_lies_behind()
    {
        var gold = CountOf(Gold);

        var boxes = Start(1).ReturnCache[DataTypes.ProtoBattleDrop].Cast<ProtoBattleDrop>();
        // 0xF5 is 1111 0101 in binary, and only the low three bits are stars: the stage must end
        // up with 5.
        var gains = End(won: true, stars: 0xF5).ReturnCache[DataTypes.ProtoViewItem].Cast<ProtoViewItem>().ToList();

        Assert.Equal([Piece, OdaNotice], boxes.Select(box => box.DropId));
        Assert.Equal([Gold, Piece, OdaNotice], gains.Select(gain => gain.Id));
        // The boxes follow the gold in the order in which the start showed them, so gains[1] is
        // the piece, and its WidgetId must lead to a real widget.
        Assert.Equal(Piece, Client.Find<ProtoWidget>(gains[1].WidgetId)!.WidgetConfigId);
        Assert.Equal((gold + 100, 0, Battle), (CountOf(Gold), Profile.Battle_StageId, Profile.Battle_BattleId));
        Assert.Contains(Client.Find<ProtoGirl>(21)!.WidgetGroupId, Client.Find<ProtoBattleGroup>(1)!.WidgetGroups);
        Assert.Equal(5, Stage(1).StarMark);
        Assert.NotNull(Client.Find<ProtoStage>(Map));
        Assert.NotNull(Client.Find<ProtoAreaMission>(Guide));

        Assert.Equal(ErrorCode.NotInBattle, End(won: true).ErrorCode);
        // The first drop is paid once, so a second start shows no boxes.
        Assert.Empty(Start(1).ReturnCache[DataTypes.ProtoBattleDrop]);
        End(won: true, stars: 2);
        // Stars of several wins are joined bit by bit: 5 | 2 = 7.
        Assert.Equal((7, 2), (Stage(1).StarMark, Stage(1).CompleteCount));
    }

    [Fact]
    public void A_loss_pays_nothing_and_a_refused_start_leaves_no_trace()
    {
        Start(1);
        Assert.Empty(End(won: false).ReturnCache[DataTypes.ProtoViewItem]);

        Assert.Equal(ErrorCode.MissionNotOpen, Start(Unlock).ErrorCode);
        Assert.Equal(ErrorCode.NotGirl, Start(1, team: 2).ErrorCode);
        // Logs in again first, so that the check covers what the server has kept after the
        // refusals.
        Client.LogIn();
        Assert.Equal((0, 0, 0), (Profile.Battle_StageId, Profile.Exp, Stage(1).CompleteCount));
    }

    [Fact]
    public void The_galley_hears_of_every_loss_until_the_stage_is_won()
    {
        var losses = new List<int>();
        foreach (var won in (bool[])[false, false, true, false])
        {
            Start(1);
            End(won);
            losses.Add(Stage(1).Losses);
        }

        // Two losses count up, the win sets the count to 0, and the loss after it begins again at
        // 1.
        Assert.Equal([1, 2, 0, 1], losses);
    }

    [Fact]
    public void A_run_on_a_map_outlasts_its_battles_and_a_restart()
    {
        Win(1);
        // Stage 1 has opened the map, but a battle there also needs a run, which EnterStage begins
        // below.
        Assert.Equal(ErrorCode.NotInBattle, Start(Map).ErrorCode);
        Do(OperationCode.QuickDeployBattleGroup, 4);
        Do(OperationCode.EnterStage, Map, text: "run");
        Assert.Equal(ErrorCode.StageFighting, Client.Do(new() { OpCode = OperationCode.DeployBattleGroup, I32_1 = 1 }).ErrorCode);
        Assert.Equal(ErrorCode.NotInBattle, Start(Map, team: 2).ErrorCode);
        Win(Map);
        // A won battle does not end the run, so the map still blocks other stages. Only
        // StageComplete frees the player and her teams.
        Assert.Equal(ErrorCode.StageFighting, Start(1).ErrorCode);

        RestartServer();
        Client.LogIn();
        Assert.Equal((Map, "run", 0), (Profile.Battle_StageId, Stage(Map).AuthCode, Stage(Map).CompleteCount));
        Assert.Single(Client.All<ProtoBattleGroup>(), team => team.FightingStatus != BattleGroupFightingStatus.None);

        // The second call must be answered with OK as well, yet count nothing: CompleteCount stays
        // 1.
        for (var twice = 0; twice < 2; twice++)
            Assert.Equal(
                ErrorCode.OK, Client.Do(new() { OpCode = OperationCode.StageComplete, Bool_1 = true, I32_2 = 3 }).ErrorCode);
        Assert.Equal((0, 3, 1), (Profile.Battle_StageId, Stage(Map).StarMark, Stage(Map).CompleteCount));
        Assert.All(Client.All<ProtoBattleGroup>(), team => Assert.Equal(BattleGroupFightingStatus.None, team.FightingStatus));
    }

    [Fact]
    public void Stars_and_a_guide_mission_lead_to_the_unlock_mission_which_opens_its_block()
    {
        // The unlock mission asks for the guide mission and for 3 stars. One star and no guide
        // gives the first refusal, the guide alone the second, and 1 | 6 = 7 makes up the three
        // stars.
        Win(1, stars: 1);
        Assert.Equal(ErrorCode.PreStageNotComplete, Start(Unlock).ErrorCode);
        Win(Guide);
        Assert.Equal(ErrorCode.MissionNotOpen, Start(Unlock).ErrorCode);
        Win(1, stars: 6);
        Assert.Equal(ErrorCode.AreaNotOpen, Start(BehindUnlock).ErrorCode);

        Win(Unlock);
        Win(BehindUnlock);

        Client.LogIn();
        Assert.Equal([102], Client.Find<ProtoArea>(2)!.AreaBlock);
        // This is the id of the unlock row in the tables, not the weekly stage that bears the same
        // number.
        Assert.Equal(9, Profile.NewUnlockMissionId);
        Assert.Null(Client.Find<ProtoAreaMission>(Guide));
    }

    [Fact]
    public void Bounties_are_replaced_when_won_or_expired_but_not_while_they_are_fought()
    {
        // Takes chance out of the test, so that an urgent mission can come only through the number
        // of bounties won.
        DatasManager.Gets<SystemConfigData>().Single(row => row.Key == "紧急任务刷新概率").Value = "0";
        var first = Bounties.First().Id;
        Start(first);
        Pass(TimeSpan.FromMinutes(31));
        // A mission as old as the profile is one of the first set. After 31 minutes, with a limit
        // of 30, only the one being fought may be left of those.
        Assert.Equal([first], Bounties.Where(mission => mission.CreateTime == Profile.CreateTime).Select(mission => mission.Id));

        End(won: true);
        // The win only removes the bounty. The next operation, here a mere Ping, brings its
        // replacement.
        Assert.Equal(2, Bounties.Count());
        Do(OperationCode.Ping);
        Assert.Equal((3, 1), (Bounties.Count(), Profile.AreaMissionHistory[101]));

        Assert.Null(Client.Find<ProtoAreaMission>(Urgent));
        // One bounty is won, and the table promises an urgent mission with probability 1 at the
        // second, so the next win must bring it.
        Assert.Equal(1, Profile.GetUrgentChance());
        Win(Bounties.First().Id);
        Win(Urgent);
        Assert.Equal((2, 1), (Profile.NormalMissionCompleteCount, Profile.DailyHotMissionCompleteCount));
    }

    [Fact]
    public void Pilots_stay_below_the_player_and_mission_lines_wait_for_the_promotion()
    {
        Assert.Equal(ErrorCode.MissionNotOpen, Start(Promotion).ErrorCode);
        Win(1);
        var mio = Client.Find<ProtoGirl>(Mio)!;
        // The 9,000,000 experience of a battle would carry the pilot far past the player. She
        // stops at the player's level, one point short of the next.
        Assert.Equal((Profile.Level, DatasManager.DataUtils.girlLevelExpTool[Mio].GetExp(mio.Level) - 1), (mio.Level, mio.Exp));
        // Of the 500 points, level 2 keeps just the 10 that fill it, and the rest is not saved:
        // after the promotion, level 3 begins at 0.
        Assert.Equal((2, 10, Promotion), (Profile.AttackLevel, Profile.AttackExp, Profile.PromotionMissionId));

        Win(Promotion);
        Assert.Equal((3, 0, 0), (Profile.AttackLevel, Profile.AttackExp, Profile.PromotionMissionId));
    }

    [Fact]
    public void Experience_above_the_cap_of_the_day_is_thinned_and_bonuses_last_their_time()
    {
        int Earned() => Client.All<ProtoTodayTotalInfo>().Single().TodayTotalExp;
        var (cap, won) = (Settings.ExpPerDay, 0);
        // Runs until the sum is truly above the cap, even if the cap is a multiple of 4000. With a
        // cap of 8000 it would win three times, and the last 4000 would be thinned.
        for (; won <= cap; won += 4000)
            Win(1);
        Assert.Equal(cap + (int)((won - cap) * Settings.ExpShareAboveCap), Earned());

        Pass(TimeSpan.FromHours(12));
        Win(1);
        // A new day has begun, so the total holds this win alone, with the bonus of a tenth.
        Assert.Equal(4400, Earned());
    }

    [Fact]
    public void Dungeon_attempts_are_used_by_wins_can_be_bought_and_return_at_midnight()
    {
        Assert.Equal(ErrorCode.StageNotComplete, Try(OperationCode.GetNightmareFirstCompleteReward, Nightmare));
        // A loss must not use up an attempt, or the last win of the loop below would be refused.
        Start(Nightmare);
        End(won: false);
        for (var i = 0; i < ExtraAttempts.DungeonsPerDay; i++)
            Win(Nightmare);
        Assert.Equal(ErrorCode.StageChallengeCountLimit, Start(Nightmare).ErrorCode);
        Do(OperationCode.BuyPersonalCopyDailyCount);
        Win(Nightmare);
        Do(OperationCode.GetNightmareFirstCompleteReward, Nightmare);
        Assert.Equal(ErrorCode.RewardGeted, Try(OperationCode.GetNightmareFirstCompleteReward, Nightmare));

        // Stops just before midnight to show that the attempts return with the new day and not
        // with time passed.
        Pass(TimeSpan.FromHours(11.9));
        Assert.Equal(ErrorCode.StageChallengeCountLimit, Start(Nightmare).ErrorCode);
        Pass(TimeSpan.FromHours(0.1));
        Win(Nightmare);
        Do(OperationCode.GetNightmareFirstCompleteReward, Nightmare);
    }

    [Fact]
    public void A_weekday_stage_counts_its_attempts_and_closes_at_its_own_hour()
    {
        Win(Monday);
        Assert.Equal(ErrorCode.DailyStageHaveNoChallengeTimes, Start(Monday).ErrorCode);
        // The stage has 1 attempt and allows 3, so the huge number must be refused without
        // overflowing, while 2 more just fit.
        Assert.Equal(ErrorCode.DailyStageMaxBuyTimesLimit, Try(OperationCode.BuyDailyStageCount, Monday, int.MaxValue));
        Do(OperationCode.BuyDailyStageCount, Monday, 2);

        // Midnight has passed, but the Monday stage stays open until GameDay.Turn later.
        Pass(TimeSpan.FromHours(12));
        Win(Monday);
        Pass(GameDay.Turn);
        Assert.Equal(ErrorCode.NotInActivityTime, Start(Monday).ErrorCode);
    }

    [Fact]
    public void Two_daily_missions_come_every_six_hours_and_a_won_one_is_not_replaced()
    {
        IEnumerable<int> Dailies() => Client.All<ProtoAreaMission>().Select(mission => mission.Id).Where(id => id >= Daily);
        Win(Dailies().First());
        Pass(TimeSpan.FromHours(5.9));
        Assert.Single(Dailies());
        // The six hours are now full and a new pair comes. Until then the won mission leaves a
        // gap.
        Pass(TimeSpan.FromHours(0.1));
        Assert.Equal(2, Dailies().Count());
    }

    [Theory]
    [InlineData(3650)]
    [InlineData(3)]
    [InlineData(-21900)]
    public void One_visit_under_a_wrong_clock_does_not_stop_the_calendar(int days)
    {
        // Copied into an array because Win changes the client's rows while the loop below goes
        // through them.
        int[] Dailies() => [.. Client.All<ProtoAreaMission>().Select(mission => mission.Id).Where(id => id >= Daily)];
        void WinAllOfTheDay()
        {
            foreach (var daily in Dailies())
                Win(daily);
            for (var i = 0; i < ExtraAttempts.DungeonsPerDay; i++)
                Win(Nightmare);
            Assert.Equal(ErrorCode.StageChallengeCountLimit, Start(Nightmare).ErrorCode);
            Assert.Empty(Dailies());
        }

        Pass(TimeSpan.FromDays(days));
        WinAllOfTheDay();
        // Back at the true time, with the attempts of the wrong day used up. Each of the three
        // days that follow must still bring two missions, a total of 0 and fresh attempts.
        Pass(-TimeSpan.FromDays(days));
        for (var day = 0; day < 3; day++)
        {
            Pass(TimeSpan.FromDays(1));
            Assert.Equal(2, Dailies().Length);
            Assert.Equal(0, Client.All<ProtoTodayTotalInfo>().Single().TodayTotalExp);
            WinAllOfTheDay();
        }
    }

    [Fact]
    public void A_clock_that_is_set_back_an_hour_begins_no_day_twice()
    {
        // Half past midnight. An hour back is 23:30 of the day before, and the way forward crosses
        // midnight again, but the used attempt must stay counted.
        Pass(TimeSpan.FromHours(12.5));
        Win(Nightmare);
        Pass(TimeSpan.FromHours(-1));
        Assert.Equal(1, Profile.PersonalCopyDailyCount);
        Pass(TimeSpan.FromHours(1));
        Assert.Equal(1, Profile.PersonalCopyDailyCount);
    }

    [Fact]
    public void A_full_bag_keeps_nobody_from_a_battle_and_its_pieces_wait_in_a_letter()
    {
        var bag = DatasManager.Gets<SystemConfigData>().Single(row => row.Key == "WidgetBagBaseContent");
        (var places, bag.Value) = (bag.Value, "0");
        var pieces = Client.All<ProtoWidget>().Count();
        Win(1);
        var letter = Client.All<ProtoMail>().Single(mail => Goods.In(mail).Contains(new(Piece, 1)));
        Assert.Equal(ErrorCode.PackageNotEnough, Try(OperationCode.ReadMail, text: letter.Id));

        bag.Value = places;
        Do(OperationCode.ReadMail, text: letter.Id);
        Assert.Null(Client.Find<ProtoMail>(letter.Id));
        Assert.Equal(pieces + 4 + 1, Client.All<ProtoWidget>().Count()); // A pilot came too, in four of her own.
    }

    [Fact]
    public void A_weekly_boss_takes_a_ticket_pays_by_its_level_and_is_back_on_Monday()
    {
        Do(OperationCode.GetWeeklyStageList);
        Assert.Equal(0, Client.Find<ProtoWeeklyStage>(Weekly)!.Unlock);
        Win(1);
        Do(OperationCode.GetWeeklyStageList);
        Win(Weekly, stars: 3);
        Assert.True(Client.Find<ProtoWeeklyStage>(Weekly) is { Unlock: 1, StarMark: 3, MaxStartCount: 1 });
        // The player begins with 300 diamonds and the ticket costs 200. The 7 goods are the kill
        // reward of boss level 1.
        Assert.Equal((100, 7), (CountOf(Diamonds), CountOf(1012)));
        var ranking = Client.Do(new() { OpCode = OperationCode.GetRanking, I32_1 = 4, I32_2 = Weekly });
        Assert.True(ranking.ReturnCache[DataTypes.ProtoRanking] is [ProtoRanking { Rank: 1, BossLevel: 1 }]);

        Pass(TimeSpan.FromDays(6.4));
        Assert.Equal(ErrorCode.ChallengeStageLimit, Start(Weekly).ErrorCode);
        Pass(TimeSpan.FromDays(0.1));
        // The week has turned, so the limit no longer refuses her. What stops her now is the
        // ticket, as 100 diamonds are left of the 200 it costs.
        Assert.Equal(ErrorCode.ChallengeItemNotEnough, Start(Weekly).ErrorCode);
    }

    [Fact]
    public void A_battle_that_the_end_of_the_game_cut_off_pays_nothing_and_can_be_fought_again()
    {
        var bounty = Bounties.First().Id;
        Start(bounty);
        RestartServer();
        Client.LogIn();
        // Sent without a won flag, this closes the battle that the restart left open, so the late
        // End finds none to pay for.
        Do(OperationCode.StageComplete);

        Assert.Equal((0, ErrorCode.NotInBattle), (Profile.Battle_StageId, End(won: true).ErrorCode));
        Win(bounty);
    }

    [Fact]
    public void The_bonus_on_drops_makes_a_dungeons_pieces_more_likely()
    {
        Assert.Empty(Start(Nightmare).ReturnCache[DataTypes.ProtoBattleDrop]);
        Pass(TimeSpan.FromHours(12));
        // The piece now weighs so much more than the empty entry that a drop is practically
        // certain.
        Assert.Single(Start(Nightmare).ReturnCache[DataTypes.ProtoBattleDrop]);
    }

    private ProtoStage Stage(int id) => Client.Find<ProtoStage>(id)!;

    private ResponseOperation Start(int stage, int team = 1) =>
        Client.Do(new() { OpCode = OperationCode.BattleStart, I32_1 = stage, I32_2 = Battle, I32_3 = team });

    private ResponseOperation End(bool won, byte stars = 0) =>
        Client.Do(new() { OpCode = OperationCode.BattleEnd, Bool_1 = won, Byte_1 = stars });

    /// <summary>
    /// The tuple is evaluated from left to right, so the battle starts before it ends.
    /// </summary>
    private void Win(int stage, byte stars = 0) =>
        Assert.Equal((ErrorCode.OK, ErrorCode.OK), (Start(stage).ErrorCode, End(won: true, stars).ErrorCode));
}
