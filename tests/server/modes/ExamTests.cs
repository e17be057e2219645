/*
 * Tests the licence exams: sitting one, calling for help after a loss, helping others, and the
 * awards. An exam runs through ATChallengeBattleStart and ATChallengeBattleEnd, which Sit joins. A
 * lost one leaves its number in PreBossUuid, and ATInitiateAssistBattle opens a room under that
 * number; helping in a room has its own pair of start and end. Helpers, letters and the next day's
 * tries arrive when PassingTime.CatchUp runs, so the tests move the clock and call it before they
 * look. The operations change the player's records in place, so a room fetched earlier shows what
 * happened since.
 */
namespace Tideward.Tests;

/// <summary>The licence exams. The first day of the tests is a Monday, on which the first subject is held.</summary>
public class ExamTests : RuleTest
{
    private const int Stage = 22011, Oral = 22015, Boss = 2111, Stamp = 1011, Ticket = 3054, Tea = 3055, Deed = 4041;

    private static int Life => DatasManager.Get<AptitudeTestDescData>(Stage)!.Life;

    [Fact]
    public void A_lost_exam_becomes_a_room_once_she_calls_for_help()
    {
        var player = NewPlayer();
        Sit(player, damage: Life * 6 / 10);
        var number = player.Only<ProtoATPlayer>().PreBossUuid;
        Assert.InRange(number, 1, ExamRooms.HighestNumber);
        // Losing alone opens no room. The number is kept until she calls for help.
        Assert.Equal((0, 0), (player.Profile.Battle_StageId, player.All<ProtoATBossInfo>().Count));
        Assert.Equal(1, Milestones.Times(player, Server.Deed.ExamTaken));
        // The first end has closed the battle, so a second report finds none and can't add damage.
        Refuses(ErrorCode.NotInBattle, ExamOperations.ATChallengeBattleEnd, player, new() { Int32_Dic = Dealt(1) });

        ExamOperations.ATInitiateAssistBattle(player, new() { I32_1 = Stage });
        Refuses(ErrorCode.ATCannotInitiateAssistBattle, ExamOperations.ATInitiateAssistBattle, player, new() { I32_1 = Stage });
        Assert.Equal(Life * 6 / 10, player.All<ProtoATBossInfo>().Find(number)!.DamageValueDic[player.Id]);
        Refuses(ErrorCode.CannotAssistSelf, ExamOperations.ATAssistBattleStart, player, new() { I64_1 = number, I32_1 = 1 });
    }

    [Theory]
    [InlineData(0.25)]
    [InlineData(26)]
    public void It_never_matters_how_often_she_looks_into_a_room(double hoursBetween)
    {
        const long number = 482_913;
        var player = NewPlayer();
        ExamRooms.Open(player, number, player.Id, Stage, rule: 1, Dealt(Life * 6 / 10));
        player.Save();
        // Steps of 0.25 are exact in binary, so the loop reaches 26 precisely, after 104 visits,
        // while the other case looks in once. Both end at the same hour and must show the same
        // room.
        for (var hours = hoursBetween; hours <= 26; hours += hoursBetween)
        {
            player = Visit(Start + TimeSpan.FromHours(hours));
            PassingTime.CatchUp(player);
            player.Save();
        }

        // Three helpers have come, and the last of them has beaten the boss. The player's place, her call and her first pass
        // bring a letter each.
        var room = player.All<ProtoATBossInfo>().Find(number)!;
        Assert.Equal(Life, room.DamageValueDic.Values.Sum());
        // 60, 17 and 21 make 98. The third helper would do 23, as the test of the three rules
        // shows, but gets just the 2 that are left.
        Assert.Equal([60, 17, 21, 2], room.DamageValueDic.Values.Select(damage => damage * 100 / Life));
        Assert.NotEqual(player.Id, room.KillerPlayerID);
        Assert.Equal(3, player.All<ProtoMail>().Count(letter => letter.Attachment.Contains($"{Stamp},")));

        // It is news until the player has seen the results.
        Assert.Equal(number, player.Only<ProtoATPlayer>().EndedCall);
        ExamOperations.ATGetRankInfo(player, new() { I64_1 = number });
        Assert.Equal(0, player.Only<ProtoATPlayer>().EndedCall);

        // No helper has done more, so the player has passed.
        ExamOperations.ATChallengeBattleStart(player, Enter(grade: 1));
    }

    /// <summary>Worked example: nine parts of twenty are the first place, and not the last blow.</summary>
    [Fact]
    public void Shares_between_two_brackets_belong_to_the_lower_one()
    {
        var boss = DatasManager.Get<AptitudeTestDescData>(Stage)!;
        // A bracket's lower bound isn't part of it: 0.6 still belongs to the one from 0.3, and
        // 0.61 to the one from 0.6. Damage beyond the whole life stays in the one from 0.9.
        Assert.Equal([0.3f, 0.3f, 0.6f, 0.9f], new[] { 0.45, 0.6, 0.61, 1.5 }
            .Select(share => Exams.AwardForDamage(boss, (int)(Life * share))!.DamageLimit[0]));
        Assert.Null(Exams.AwardForDamage(boss, 0));
        // Each result is the first rank of the bracket found: 2 and 3 share one, and 4 and 10
        // share the next.
        Assert.Equal([1, 2, 2, 4, 4], new[] { 1, 2, 3, 4, 10 }.Select(rank => Exams.AwardForRank(Stage, rank)!.RankList[0]));
        // The most damage comes first: 7 has done 5, 9 has done 4 and 3 has done 1.
        Assert.Equal([7, 9, 3], Exams.InOrder([3L, 9, 7], id => (id == 3 ? 1 : id == 7 ? 5 : 4, id)));
    }

    [Fact]
    public void Who_passes_gets_all_awards_and_the_next_grade()
    {
        var player = NewPlayer();
        Refuses(ErrorCode.PreStageNotComplete, ExamOperations.ATChallengeBattleStart, player, Enter(grade: 1));
        // For a player who lacks the other two orals, passing this one brings nothing.
        Assert.Empty(ExamOperations.Pass(NewPlayer(id: 2), DatasManager.Get<AptitudeTestDescData>(Oral)!));
        var boss = DatasManager.Get<AptitudeTestDescData>(Stage)!;
        // She does all the damage alone, so she gets the awards for the first rank, for the whole
        // life, for the kill and for the last blow together. Of these, the stamps are compared.
        var stamps = ExamRooms.AwardsFor(boss, rank: 1, Life).Concat(Goods.In([.. boss.KillReward, .. boss.LastKillReward]))
            .Where(goods => goods.Id == Stamp);
        Moves(player, stamps, () => Sit(player, damage: Life));
        Assert.Equal(-1, player.Only<ProtoATPlayer>().PreBossUuid);
        Sit(player, damage: 0, grade: 1);
        // The two sittings have used up the day's tries for the subject. The refused start above
        // cost none.
        Refuses(ErrorCode.ATChallengeNumIsLeak, ExamOperations.ATChallengeBattleStart, player, Enter());
        Refuses(ErrorCode.ATChallengeNotOpen, ExamOperations.ATChallengeBattleStart, player, Enter(subject: 2));

        // The orals ask for a ticket, and the last of the three brings the deed.
        foreach (var stage in new[] { 22014, 22025, 22035 })
            player.All<ProtoStage>().FindOrAdd(new() { Id = stage }).CompleteCount = 1;
        player.At(player.Now + TimeSpan.FromDays(1), tomorrow =>
        {
            PassingTime.CatchUp(tomorrow);
            Assert.Empty(tomorrow.Only<ProtoATPlayer>().ATBattleCountDic);
            tomorrow.Pay(new Goods(Ticket, tomorrow.CountOf(Ticket)));
            Assert.Throws<Refusal>(() => ExamOperations.ATChallengeBattleStart(tomorrow, Enter(grade: 4)));
            // The refused start may have counted a try before it failed, so the count is emptied
            // to leave the next sitting unhindered.
            tomorrow.Only<ProtoATPlayer>().ATBattleCountDic.Clear();
            tomorrow.Stow(new(Ticket, 1));
            // The 22014 set above lets her into grade 4, and 22025 and 22035 are the other two
            // orals, so this pass completes the three.
            Sit(tomorrow, damage: int.MaxValue, grade: 4);
            Assert.Equal((1, true), (tomorrow.CountOf(Deed), tomorrow.All<ProtoStage>().Find(Oral)!.CompleteCount == 1));
        });
    }

    [Fact]
    public void An_exam_that_the_game_has_broken_off_costs_neither_a_try_nor_the_ticket()
    {
        var player = NewPlayer();
        player.All<ProtoStage>().FindOrAdd(new() { Id = 22014 }).CompleteCount = 1;
        player.Stow(new(Ticket, 1));
        ExamOperations.ATChallengeBattleStart(player, Enter(grade: 4));
        // Ticket and try are taken at the start, so a battle that never reports its end has to be
        // paid back later.
        Assert.Equal((0, 1), Paid());
        ExamOperations.ATGetAssistRecord(player, new());
        Assert.Equal((1, 0), Paid());
        // The second look must find nothing more to give back, or tickets would multiply.
        ExamOperations.ATGetAssistRecord(player, new());
        Assert.Equal((1, 0), Paid());
        Refuses(ErrorCode.NotInBattle, ExamOperations.ATChallengeBattleEnd, player, new() { Int32_Dic = Dealt(1) });

        // One that was reported stays paid.
        Sit(player, damage: 1, grade: 4);
        ExamOperations.ATGetAssistRecord(player, new());
        Assert.Equal((0, 1), Paid());

        (int Tickets, int Tries) Paid() => (player.CountOf(Ticket), player.Only<ProtoATPlayer>().ATBattleCountDic.GetValueOrDefault(1));
    }

    [Fact]
    public void Helping_costs_energy_once_and_the_lamp_is_hers_who_puts_it_out()
    {
        var player = NewPlayer();
        ExamOperations.ATGetAssistRecord(player, new());
        ExamOperations.ATGetAssistRecord(player, new() { Bool_1 = true });
        Assert.Equal(2, player.All<ProtoATBossInfo>().Count(room => !ExamRooms.IsDown(room)));
        var room = player.All<ProtoATBossInfo>().First();
        var exam = player.Only<ProtoATPlayer>();
        Assert.Equal(Exams.HighestEnergy, exam.AssistEnergy);

        var start = new RequestOperation { I64_1 = room.Id, I32_1 = 1 };
        exam.PreBossUuid = 7;

        // A point comes back each hour, however often the player looks. She can spend what has come back since.
        (exam.AssistEnergy, exam.LastCalcEnergyTS) = (0, (player.Now + -TimeSpan.FromHours(1)).Milliseconds);
        // Adding 0 just settles the time that has passed. The first call turns the hour into one
        // point and moves the settled time on, so the second finds nothing to add.
        ExamOperations.AddEnergy(player, 0);
        ExamOperations.AddEnergy(player, 0);
        Assert.Equal(1, exam.AssistEnergy);
        (exam.AssistEnergy, exam.LastCalcEnergyTS) = (0, (player.Now + -TimeSpan.FromDays(1)).Milliseconds);
        // A day brings more points than fit, so the energy stops at its highest before the price,
        // the boss's CombineNum, is taken.
        ExamOperations.ATAssistBattleStart(player, start);
        Refuses(ErrorCode.ATCannotInitiateAssistBattle, ExamOperations.ATInitiateAssistBattle, player, new() { I32_1 = 0 });
        Assert.Equal(Exams.HighestEnergy - ExamRooms.BossOf(room).CombineNum, exam.AssistEnergy);
        ExamOperations.ATAssistBattleEnd(player, new() { I64_1 = room.Id, Int32_Dic = WholeLife(room) });
        // She reports the whole life, whatever others have done before. Her part is cut to what
        // was left, so the sum is exactly the life.
        Assert.Equal((player.Id, ExamRooms.BossOf(room).Life), (room.KillerPlayerID, room.DamageValueDic.Values.Sum()));
        Refuses(ErrorCode.ATAssistBossExpire, ExamOperations.ATAssistBattleStart, player, start);
        Refuses(ErrorCode.ATAssistBossNotExist, ExamOperations.ATAssistBattleStart, player, new() { I64_1 = 0 });

        player.Stow(new(Tea, 1));
        ItemOperations.ItemUse(player, new() { I32_1 = Tea, I32_2 = 1 });
        // Tea may lift the energy above the highest, which is where the hourly points stop.
        Assert.True(exam.AssistEnergy > Exams.HighestEnergy);

        start = new() { I64_1 = player.All<ProtoATBossInfo>().First(other => !ExamRooms.IsDown(other)).Id, I32_1 = 1 };
        ExamOperations.ATAssistBattleStart(player, start);
        ExamOperations.ATAssistBattleEnd(player, new() { I64_1 = start.I64_1, Int32_Dic = Dealt(1) });
        // She can help in a room once, even if the boss still stands after her battle.
        Refuses(ErrorCode.ATAssistNumLimit, ExamOperations.ATAssistBattleStart, player, start);
        // Both finished helps count as exams taken, though she has sat none of her own.
        Assert.Equal(2, Milestones.Times(player, Server.Deed.ExamTaken));
    }

    /// <summary>She may have fought elsewhere before she comes back to the exams.</summary>
    [Fact]
    public void Help_that_the_game_has_broken_off_costs_no_energy()
    {
        var player = NewPlayer();
        ExamOperations.ATGetAssistRecord(player, new());
        var start = new RequestOperation { I64_1 = player.All<ProtoATBossInfo>().First().Id, I32_1 = 1 };
        ExamOperations.ATAssistBattleStart(player, start);
        Assert.NotEqual(Exams.HighestEnergy, player.Only<ProtoATPlayer>().AssistEnergy);
        // Giving up ends the run, yet the energy is still owed to her and comes back when she next
        // looks at the exams.
        StageRun.GiveUp(player);
        ExamOperations.ATGetAssistRecord(player, new());
        Assert.Equal(Exams.HighestEnergy, player.Only<ProtoATPlayer>().AssistEnergy);

        // What was reported stays paid.
        ExamOperations.ATAssistBattleStart(player, start);
        ExamOperations.ATAssistBattleEnd(player, new() { I64_1 = start.I64_1, Int32_Dic = Dealt(1) });
        ExamOperations.ATGetAssistRecord(player, new());
        Assert.NotEqual(Exams.HighestEnergy, player.Only<ProtoATPlayer>().AssistEnergy);
    }

    [Fact]
    public void Every_three_hours_somebody_else_calls()
    {
        var player = NewPlayer();
        ExamOperations.ATGetAssistRecord(player, new());
        var heard = player.All<ProtoATBossInfo>().Select(room => room.Id).ToHashSet();
        foreach (var (hours, calls) in new[] { (1, 0), (2, 1), (4, 0), (24, 2) })
        {
            player.At(Start + TimeSpan.FromHours(hours), later =>
            {
                PassingTime.CatchUp(later);
                ExamOperations.ATGetAssistRecord(later, new());
                // Add is true for an id not met before, so the count finds the new calls and
                // remembers them in one go. The hours count from Start, not from the visit before.
                Assert.Equal(calls, later.All<ProtoATBossInfo>().Count(room => heard.Add(room.Id)));
            });
        }
    }

    /// <summary>She always comes at that hour. Some calls have just begun, others are nearly over, and none comes too late.</summary>
    [Theory]
    [InlineData(12)]
    [InlineData(15)]
    [InlineData(21)]
    public void Each_evening_brings_other_calls_for_two_bosses_that_still_stand(int hour)
    {
        const int days = 12;
        var player = NewPlayer();
        player.Profile.Level = Settings.HighestLevel;
        HashSet<int> called = [];
        List<int> left = [];
        for (var day = 1; day <= days; day++)
        {
            player = After(player, new DateTime(2030, 1, 7).AddDays(day).AddHours(hour));
            ExamOperations.ATGetAssistRecord(player, new());
            var bosses = player.All<ProtoATBossInfo>().Where(room => !ExamRooms.IsOver(player, room)).ToList();
            Assert.Equal(2, bosses.Select(room => room.BossConfID).Distinct().Count());
            called.UnionWith(bosses.Select(room => room.BossConfID));
            left.AddRange(bosses.Select(room => 100 - (int)(room.MonserDamageInfo.Values.Sum() * 100L / ExamRooms.BossOf(room).Life)));
        }

        // Two bosses on each of twelve days could make 24 different ones. At least four shows that
        // they change, and at most twelve that some come again.
        Assert.InRange(called.Count, 4, days);
        Assert.InRange(left.Average(), 35, 60);
    }

    [Fact]
    public void Nobody_puts_out_the_lamp_that_she_is_fighting_for()
    {
        var player = NewPlayer();
        ExamOperations.ATGetAssistRecord(player, new());
        var room = player.All<ProtoATBossInfo>().Last();
        ExamOperations.ATAssistBattleStart(player, new() { I64_1 = room.Id, I32_1 = 1 });
        player.At(player.Now + TimeSpan.FromHours(3), later =>
        {
            // In three hours others might finish the boss. As she is in the battle, this first
            // CatchUp must leave the last blow to her; the second, after her report, sends the
            // awards.
            PassingTime.CatchUp(later);
            ExamOperations.ATAssistBattleEnd(later, new() { I64_1 = room.Id, Int32_Dic = WholeLife(room) });
            PassingTime.CatchUp(later);
            Assert.Equal((player.Id, true), (room.KillerPlayerID, room.IsSendRankAward));
            var lastBlow = Goods.In(ExamRooms.BossOf(room).LastKillReward);
            Assert.Contains(later.All<ProtoMail>(), letter => Goods.In(letter).SequenceEqual(lastBlow));
        });
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void However_she_calls_as_many_come_and_do_as_much(int rule)
    {
        var player = NewPlayer();
        var friend = DatasManager.Gets<GuestData>()[3].ID;
        player.All<ProtoFriend>().RemoveAll(_ => true);
        player.All<ProtoFriend>().Add(new() { Id = friend, FriendType = FriendTypes.Friend });
        var room = ExamRooms.Open(player, 482_913, player.Id, Stage, rule, Dealt(0));
        player.At(player.Now + TimeSpan.FromHours(2), later =>
        {
            PassingTime.CatchUp(later);
            var helpers = room.DamageValueDic.Where(each => each.Key != later.Id).ToList();
            // She has done nothing herself, so the helpers show their full shares, which are the
            // same under each rule.
            Assert.Equal([17, 21, 23, 18, 17], helpers.Select(each => each.Value * 100L / Life));
            // Under rule 2 her only friend comes first, and under the other two somebody else
            // does.
            Assert.Equal(rule == 2, helpers[0].Key == friend);

            // A player who is outdone by a helper has not passed.
            room.MonserDamageInfo[Boss] = Life;
            // The monster's damage now equals the whole life, so the boss is down, while her own
            // part is still 0.
            PassingTime.CatchUp(later);
            Refuses(ErrorCode.PreStageNotComplete, ExamOperations.ATChallengeBattleStart, later, Enter(grade: 1));
        });
    }

    /// <summary>Worked example: seven of ten, settled twenty minutes ago.</summary>
    [Fact]
    public void Energy_tells_how_long_it_takes()
    {
        var energy = Exams.EnergyOf(new() { AssistEnergy = 7, LastCalcEnergyTS = Start.Milliseconds });
        // Three points are missing, at an hour each. Twenty minutes of those three hours are gone,
        // which leaves 2:40.
        Assert.Equal(new TimeSpan(2, 40, 0), energy.UntilFull((Start + TimeSpan.FromMinutes(20)).Milliseconds));
    }

    [Fact]
    public void Every_boss_bears_its_grade_and_has_all_awards()
    {
        foreach (var subject in DatasManager.Gets<AptitudeTestData>())
        {
            // Index gives the position, so the order of Bosses is the order of grades: for the
            // first subject, 22011 is grade 0 and 22015 is grade 4.
            foreach (var (grade, id) in subject.Bosses.Index())
            {
                var boss = DatasManager.Get<AptitudeTestDescData>(id)!;
                Assert.Equal((id, grade), (boss.StageID, boss.Grade));
                Assert.Equal(5, DatasManager.Gets<AptitudeTestHPRewardData>().Count(row => row.BossID == id));
            }
        }
    }

    private static Dictionary<int, int> Dealt(int damage) => new() { [Boss] = damage };

    /// <summary>
    /// BossHP is a flat list of pairs, a monster's id and then its life. An id that came twice
    /// would make ToDictionary throw.
    /// </summary>
    private static Dictionary<int, int> WholeLife(ProtoATBossInfo room) =>
        ExamRooms.BossOf(room).BossHP.Chunk(2).ToDictionary(monster => monster[0], monster => monster[1]);

    private static RequestOperation Enter(int grade = 0, int subject = 1) => new() { I32_1 = subject, I32_2 = grade, I32_3 = 1 };

    private static void Sit(Player player, int damage, int grade = 0)
    {
        ExamOperations.ATChallengeBattleStart(player, Enter(grade));
        ExamOperations.ATChallengeBattleEnd(player, new() { Int32_Dic = Dealt(damage) });
    }
}
