/*
 * Checks when a player's strength counts a grade as passed in the exams, the salt tower and the
 * weekly stages. WithPower gives one mecha the wished power and the others none, and then the test
 * opens the mode, which compares that power with the recommended one. The result shows in
 * IsOutgrown, MaxDifficulty or Unlock. Winning the exam herself clears IsOutgrown, and because a
 * battle also counts her power anew, the tests restore it before they look at the exams again.
 */
namespace Tideward.Tests;

/// <summary>A player who first comes to the challenges when she is strong need not begin at the bottom.</summary>
public class GradeTests : RuleTest
{
    private const int Monday = 1, Licence = 22014, Oral = 22015, FirstMeeting = 16011, SecondMeeting = 16012;

    /// <summary>Half as strong again as what a grade asks for is enough, and a little less isn't.</summary>
    [Fact]
    public void A_grade_that_she_outdoes_by_half_counts_as_passed()
    {
        var (exam, depth, warmUp) = (Row(22011), Row(23015), Row(16001));
        foreach (var (power, isOpen) in new[] { (1.49f, false), (1.5f, true) })
        {
            // A stage that recommends 1000 stays closed at 1490 and opens at 1500. Each mode gets
            // a new player, so that none profits from what another has opened.
            var player = WithPower(power * exam.GetRecommendedPower());
            ExamOperations.ATGetAssistRecord(player, new());
            Assert.Equal(isOpen, player.HasWon(exam.ID));
            // Without a record Find gives null, and the comparison with true turns that into a no.
            Assert.Equal(isOpen, player.All<ProtoStage>().Find(exam.ID)?.IsOutgrown == true);

            player = WithPower(power * depth.GetRecommendedPower());
            SaltTowerOperations.GetTalentTowerInfo(player, new());
            Assert.Equal(isOpen ? 2 : 1, SaltRuns.Of(player, Monday).MaxDifficulty);

            player = WithPower(power * warmUp.GetRecommendedPower());
            WeeklyStage.Open(player);
            Assert.Equal(isOpen ? 2 : 1, player.All<ProtoWeeklyStage>().Count(record => record.Unlock > 0));
        }
    }

    [Fact]
    public void The_team_that_supports_friends_fights_nowhere_and_outdoes_nothing()
    {
        var player = WithPower(1_000_000);
        var (first, support) = (player.All<ProtoBattleGroup>().Require(1), player.All<ProtoBattleGroup>().Require(Crew.Teams));
        (first.WidgetGroups, support.WidgetGroups) = (support.WidgetGroups, first.WidgetGroups);
        WeeklyStage.Open(player);
        // After the swap the strong mecha stands in the support team, and the first team has no
        // power left. So just the one stage is unlocked that a weak player has too.
        Assert.Equal(0, Assert.Single(player.All<ProtoWeeklyStage>(), record => record.Unlock > 0).MaxStartCount);
    }

    [Fact]
    public void The_strongest_player_still_has_to_climb_to_the_last_top_and_to_pass_the_orals()
    {
        var player = WithPower(1_000_000);
        ExamOperations.ATGetAssistRecord(player, new());
        SaltTowerOperations.GetTalentTowerInfo(player, new());
        WeeklyStage.Open(player);
        Assert.Equal((true, false), (player.HasWon(Licence), player.HasWon(Oral)));
        Assert.Equal(SaltTower.Depths, SaltRuns.Of(player, Monday).MaxDifficulty);
        Assert.Equal(1, player.All<ProtoWeeklyStage>().Find(FirstMeeting)!.Unlock);
        // The count ends one below the number of levels, so the last one is left to fight for, and
        // nothing is noted as beaten.
        Assert.All(
            player.All<ProtoWeeklyStage>().Where(record => DatasManager.Get<WeeklyStageData>(record.Id)!.DifficultyNum > 0),
            boss => Assert.Equal((DatasManager.Gets<WeeklyBossLevelData>().Length - 1, 0), (boss.MaxStartCount, boss.Beaten)));
    }

    /// <summary>The game's own model, which may lie in the same process, is no business of the server.</summary>
    [Fact]
    public void A_boss_that_has_grown_with_her_keeps_nobody_from_the_next_meeting()
    {
        // Data is shared by the whole process, so the entry is cleared again, and that before the
        // assertion, which could otherwise leave it behind by failing. Her power is half as much
        // again as the boss's first value, not as that of a grown one.
        DataCenter.Data.protoWeeklyStages[FirstMeeting] = new() { Id = FirstMeeting, MaxStartCount = 15 };
        var player = WithPower(1.5f * DatasManager.Get<WeeklyStageData>(FirstMeeting)!.BossPower[0]);
        WeeklyStage.Open(player);
        DataCenter.Data.protoWeeklyStages.Clear();
        Assert.Equal(1, player.All<ProtoWeeklyStage>().Find(SecondMeeting)!.Unlock);
    }

    /// <summary>The first saves with outgrown grades said of none that it was.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_who_then_wins_it_has_passed_in_earnest(bool hasOldSave)
    {
        var player = WithPower(1_000_000);
        ExamOperations.ATGetAssistRecord(player, new());
        if (hasOldSave)
            player.All<ProtoStage>().Require(22011).IsOutgrown = false;
        // An old save's false becomes true here, while the false after the real win below stays.
        // So the server can't go by the flag alone.
        ExamOperations.ATGetAssistRecord(player, new());
        Assert.True(player.All<ProtoStage>().Require(22011).IsOutgrown);

        ExamOperations.ATChallengeBattleStart(player, new() { I32_1 = 1, I32_3 = 1 });
        ExamOperations.ATChallengeBattleEnd(player, new() { Bool_1 = true });
        Assert.False(player.All<ProtoStage>().Require(22011).IsOutgrown);

        // The battle's experience has counted her power anew.
        Strengthen(player, 1_000_000);
        ExamOperations.ATGetAssistRecord(player, new());
        Assert.False(player.All<ProtoStage>().Require(22011).IsOutgrown);
    }

    [Fact]
    public void Who_puts_out_the_lamp_in_a_neighbours_exam_has_not_passed_her_own()
    {
        var player = WithPower(1_000_000);
        ExamOperations.ATGetAssistRecord(player, new());
        // The room is another player's but for the same stage 22011, so a win credited by the
        // stage alone would clear her own flag.
        var room = ExamRooms.Open(player, 7, player.All<ProtoATBossInfo>().First().OriginPlayerID, 22011, rule: 1, []);
        ExamOperations.ATAssistBattleStart(player, new() { I64_1 = room.Id, I32_1 = 1 });
        ExamOperations.ATAssistBattleEnd(player, new()
        {
            I64_1 = room.Id,
            Int32_Dic = ExamRooms.BossOf(room).BossHP.Chunk(2).ToDictionary(monster => monster[0], monster => monster[1]),
        });
        Assert.Equal(player.Id, room.KillerPlayerID);
        Strengthen(player, 1_000_000);
        ExamOperations.ATGetAssistRecord(player, new());
        Assert.True(player.All<ProtoStage>().Require(22011).IsOutgrown);
    }

    private static StageData Row(int stage) => DatasManager.Get<StageData>(stage)!;

    private Player WithPower(float power)
    {
        var player = Veteran();
        // The veteran's mechas have power of their own, which would blur the exact figure that the
        // tests ask for.
        foreach (var mecha in player.All<ProtoWidgetGroup>())
            mecha.BattlePower = 0;
        Strengthen(player, power);
        return player;
    }

    /// <summary>
    /// Rounded up, since cutting 1501.5 down to 1501 would miss the bound of one and a half.
    /// </summary>
    private static void Strengthen(Player player, float power) =>
        player.MechaOf(player.All<ProtoBattleGroup>().First()).First().BattlePower = (int)MathF.Ceiling(power);
}
