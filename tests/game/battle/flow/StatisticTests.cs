/*
 * Checks the figures that a battle keeps while it runs and what is concluded from them: damage per
 * pilot, least life, who steered, who is to blame for a loss, and which mission conditions are
 * met. Each test starts an empty battle, causes known events and compares exact figures. Totals
 * and condition results are read after Stop, the rest from the running battle.
 */
namespace Tideward.Tests.Battles;

public sealed class StatisticTests : BattleTest
{
    private static BattleStatistic Figures => Battle.instance.battleStatistic;

    [Fact]
    public void Damage_kills_and_switches_are_booked_to_the_right_pilot()
    {
        StartEmpty(Mio, Sable);
        // Pilots who fight on their own would add damage to the sums.
        Units.players.ForEach(pilot => pilot.aiManager.DisableAI(this));
        var (crab, boss) = (Spawn(Hermit, x: 60), Spawn(Boss, x: 80));
        boss.propertys.groupType = UnitGroupType.Boss;
        // The division rounds down, so one more point is needed to reach a full tenth: with 1005
        // life, 100 is 9.95 percent and 101 is 10.05.
        var tenth = boss.HPData.MaxHP / 10 + 1;
        Hurt(crab, 30);
        Hurt(crab, 20);
        Units.playerManager.ChangeToNextPlayer();
        Hurt(boss, tenth);
        Hurt(crab, 9000);
        Figures.Stop();

        var result = Figures.Result!;
        // The killing blow is booked with its full 9000 and not with the life the crab had left.
        Assert.Equal([50, tenth + 9000], result.TotalDamagesByGirl);
        Assert.Equal([30, Math.Max(tenth, 9000)], result.MaximumDamages);
        Assert.Equal(new() { [Boss] = tenth }, result.TotalDamageDicToBossByMonsterID);
        Assert.Equal((1, 1, 10), (result.EnemyKilledNum, Figures.GetRoleSwitchTimes(), Figures.GetDamagePercentToBoss()));
        Assert.Equal(crab.HPData.MaxHP, Figures.GetSumOfKilledEnemyLife());
    }

    [Fact]
    public void The_least_life_is_remembered_after_a_heal()
    {
        StartEmpty(Mio);
        var foe = Spawn(Hermit, x: 60);
        // Life is booked when a hit lands, so each share is followed by a hit of 1. The later 90
        // percent must not replace the 40, and the tolerance covers that point and the rounding.
        foreach (var share in new[] { 0.4f, 0.9f })
        {
            Pilot.HPData.SetCurrentHP((int)(Pilot.HPData.MaxHP * share));
            Hurt(Pilot, 1, by: foe);
        }

        Assert.Equal(40, Figures.GetEverLifeRatio(), 1f);
    }

    [Fact]
    public void Who_lets_go_of_the_helm_in_the_end_has_steered_all_the_same()
    {
        StartEmpty(Mio);
        // The three calls share one battle and their order matters. Steered time is 3 of 3
        // seconds, then 3 of 5, then 3 of 7, so the verdict turns somewhere between 3/7 and 3/5.
        Assert.Equal((true, true, false), (HasSteered(isAutomatic: false), HasSteered(isAutomatic: true), HasSteered(isAutomatic: true)));

        bool? HasSteered(bool isAutomatic)
        {
            Battle.IsAutoFight = isAutomatic;
            Seconds(isAutomatic ? 2 : 3);
            return Outcome.Of(Battle.instance, isWon: false).HasSteered;
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_fight_that_ends_before_it_begins_was_in_the_hands_that_had_the_helm_and_a_retreat_is_never_the_teams(bool isAutomatic)
    {
        StartEmpty(Mio);
        // With no time booked there is no share to judge by, so the current helm has to decide.
        Figures.statisticData.time = Figures.statisticData.steeredTime = 0;
        Battle.IsAutoFight = isAutomatic;
        Assert.Equal(isAutomatic ? Loser.Team : Loser.Player, Outcome.Of(Battle.instance, isWon: false).Loser);
        Assert.Equal(isAutomatic ? Loser.None : Loser.Player, Outcome.Of(Battle.instance, isWon: false, isRetreat: true).Loser);
    }

    [Fact]
    public void A_mission_judges_every_condition_even_after_one_has_failed()
    {
        StartEmpty(Mio, Sable);
        Units.players[1].Die(null, forced: true);
        Figures.mission.Conditions.AddRange(
            new StarConditionDeadTimes(1, "1", "全員生還", Figures.GetDeathTimes),
            new StarConditionBothEndLifeRatio(2, "50", "", Figures.GetEndLifeRatioArray),
            new StarConditionEndLifeRatio(3, "100", "", Figures.GetEndLifeRatio),
            new StarConditionTimeLimit(4, "60", "速戰", Figures.GetTime),
            new StarConditionRoleSwitchTimeLimit(5, "0", "", Figures.GetRoleSwitchTimes),
            new StarConditionGirlRequest(6, "99", "", Figures.ContainsRole),
            new StarConditionComboTime(7, "many", "", Figures.GetComboTime));
        Figures.Stop();
        var met = Figures.GetConditionResults().Where(result => result.IsCompleted);
        // Type 3 is met although Sable fell, so that ratio does not count her, while type 2 looks
        // at both pilots and fails. Type 7 is met although its parameter is no number.
        Assert.Equal([3, 4, 5, 7], met.Select(result => result.Type));
        Assert.False(Figures.mission.IsCompleted);
        // The text numbers conditions from 0 by position, so the one of type 4 appears as 3.
        Assert.Contains("任务 3 :速戰----------->:过关时间不多于60秒  完成", Figures.mission.ToString());
    }
}
