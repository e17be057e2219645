/*
 * Checks how a battle is peopled: the places of a squad, the buffs of each side, bosses with
 * carried-over or grown life, mirrored squads and replaced monsters. The tests define their own
 * rows of game data first, since the sorties and the formation look them up by id. The constructor
 * defines three buffs shared by several tests, and BuffsOf tells which of them a unit carries.
 */
using Tideward.Features.AbilityTest;
using Tideward.Features.Weekly;

namespace Tideward.Tests.Battles;

/// <summary>Who takes the field, where, and with what.</summary>
public sealed class RosterTests : StageTest
{
    private const int Blessing = 9001, OtherBlessing = 9002, Curse = 9003;

    public RosterTests()
    {
        foreach (var id in new[] { Blessing, OtherBlessing, Curse })
            Define(new BuffData { ID = id, BuffState = (int)UnitStates.None });
    }

    // Weapons by their reach: 1 front, 2 middle, 3 back, 0 none.
    [Theory]
    [InlineData("123", true, "10,0 0,0 -10,0")]
    [InlineData("12", false, "-5,0 5,0")]
    [InlineData("33", true, "0,17 0,-17")]
    [InlineData("1111", true, "5,17 5,0 5,-17 -5,0")]
    [InlineData("01", true, "-5,0 5,0")]
    public void A_squad_stands_in_columns_by_the_reach_of_its_weapons(string reaches, bool facesRight, string places)
    {
        // Columns stand 10 apart, centred on the origin, with the longer reach further back.
        // Facing left mirrors them. A column holds up to three pilots at depths 17, 0 and -17, or
        // two at 17 and -17, so the fourth of "1111" opens a second column at x = -5. A pilot
        // without a weapon's reach stands behind the front one.
        var squad = reaches.Select((reach, place) =>
        {
            Define(new WidgetData { ID = 9000 + place, DistanceType = (DistanceType)(reach - '0') });
            return new GirlCreation
            {
                girlID = place,
                protoWidgets = { [WidgetType.Weapon] = new() { WidgetConfigId = 9000 + place } },
            };
        }).ToList();
        var formation = new StartPositionCreator(squad, Vector3.Zero, facesRight);
        var found = squad.Select(pilot => formation.GetStartPositionByGirlID(pilot.UniqueIndex));
        Assert.Equal(places, string.Join(' ', found.Select(at => $"{at.X},{at.Z}")));
    }

    [Fact]
    public void Each_side_gets_its_own_buffs_and_a_delay_reaches_those_before_and_after_it()
    {
        var wave = Wave(Hermit, Gull);
        // Gull comes after 3 seconds and the enemy buff after 2, so Hermit is already there when
        // it starts and Gull arrives later. Both must end up with it.
        wave.BornPoints[1].delayTime = 3;
        var script = Script(wave);
        script.PlayerBuffs = [Blessing, OtherBlessing];
        script.randomPlayerBuffNum = 1;
        script.EnemyBuffs = [Curse];
        script.enemyBuffDelayTime = 2;
        Watch(script, Mio, Sable);
        // Idle pilots cannot kill the first monster before the second one arrives.
        Units.players.ForEach(pilot => pilot.aiManager.DisableAI(this, false));
        Seconds(1);
        // Arrays compare by reference, so equal buff sets are matched by the sum of their ids. The
        // inner Single shows that both pilots drew the same set, and the outer one that it holds
        // one buff out of the two offered.
        Assert.Single(Assert.Single(Units.players.Select(BuffsOf).DistinctBy(buffs => buffs.Sum())));
        Assert.Empty(BuffsOf(Units.enemys[0]));
        Until(() => Units.CurrentEnemyCount == 2);
        Assert.All(Units.enemys, monster => Assert.Equal([Curse], BuffsOf(monster)));
    }

    [Fact]
    public void In_the_ability_test_a_boss_comes_as_it_was_left_and_only_that_life_can_be_taken()
    {
        Define(new AptitudeTestDescData { ID = FirstStage, BossHP = [Hermit, Boss, Boss, 80_000] });
        // No buff has the id 404. It must log a single error and not keep the Blessing after it
        // from being applied.
        Define(new AptitudeTestBornData { ID = 1, BuffEffect = [404, Blessing] });
        var room = new ATBossView { BornRuleID = 1, MonserDamageInfo = { [Boss] = 20_000 } };
        Start(new AssistanceSortie(Stage(FirstStage), Squads.OfStory(Mio), room) { Script = Endless() });
        Assert.Contains("找不到BuffID为 404", Assert.Single(TakeErrors()));
        Assert.Equal([Blessing], BuffsOf(Pilot));

        var boss = Spawn(Boss);
        // 20,000 of the boss's 80,000 are already gone, which leaves 60,000.
        Assert.Equal((60_000, 80_000), (boss.HPData.HP, boss.HPData.MaxHP));
        Hurt(boss, 50_000);
        // Two blows of 50,000 with a reset between them could add up to 100,000, yet only the
        // 60,000 the boss came with may be counted.
        boss.HPData.Reset();
        Hurt(boss, 50_000);
        Assert.Equal(60_000, Battle.instance.battleStatistic.GetDamageToBossDic()[Boss]);
    }

    [Fact]
    public void A_weekly_boss_grows_with_the_wins_in_its_stage()
    {
        Define(new WeeklyStageData { ID = FirstStage, WeeklyStageID = FirstStage, DifficultyNum = 1 });
        Define(new WeeklyBossLevelData { ID = 3, LevelUpHP = 2, LevelUpATK = 1, LevelUpDEF = 1 });
        DataCenter.Data.protoWeeklyStages[FirstStage] = new() { MaxStartCount = 2 };
        var (boss, sortie) = (DatasManager.Get<MonsterData>(Boss)!, new WeeklySortie(Stage(FirstStage), Squads.OfStory(Mio)));
        // Endurance grows by the row's LevelUpHP of 2. Movement speed has no growth in the row and
        // stays at 1, as does the endurance of a monster that is not this boss.
        Assert.Equal((2, 1), (sortie.GrowthOf(boss, "基础耐久"), sortie.GrowthOf(boss, "移动速度")));
        Assert.Equal(1, sortie.GrowthOf(DatasManager.Get<MonsterData>(Hermit)!, "基础耐久"));
    }

    [Fact]
    public void A_mirror_of_the_squad_fights_back_and_its_fall_wins_the_duel()
    {
        var sortie = Trial(FirstStage, Mio, Wren);
        // The script has no waves, so the two enemies counted below come from the level component.
        sortie.Script = new() { scene = "FieldWasteland" };
        Game.instance.Run(Battle.StartBattle(sortie));
        Until(() => Battle.HasInstance);
        // The component and the listener must be in place before the level starts running, which
        // the next wait is for.
        Level.level = Level.Node.Add<CountryWarLevelKillEnemyPlayer>();
        Level.eventDispatcher.AddListener(GameEvent.GAME_WIN, () => wins++);

        Until(() => Level.isLevelRunning);
        Assert.All(Units.enemys, enemy => Assert.Equal((FaceDirectionType.Left, true), (enemy.Direction, enemy.Position.X > 30)));
        Until(() => Units.players.Exists(pilot => pilot.HPData.HpRatio < 1), seconds: 20);
        Assert.Equal((2, 0), (Units.CurrentEnemyCount, wins));
        // Works on a copy, because a death may change the list while it is being walked through.
        foreach (var enemy in Units.enemys.ToList())
            Hurt(enemy, 999_999);
        Until(() => wins == 1);
        Assert.Equal(2, Battle.instance.battleStatistic.Result!.EnemyKilledNum);
    }

    [Fact]
    public void A_monster_that_replaces_the_target_is_the_target_from_then_on()
    {
        var script = Script(Wave(Hermit, Gull));
        script.winCond = StagePartData.WinCond.KillTarget;
        Watch(script);
        Until(() => arrivals.Count == 2);
        var (first, second) = (Level.GetUnitByIndex(0)!, Spawn(Vendor));
        Units.ReplaceMonster(first, second);
        // The target's place now belongs to the second monster, so the death of the first must not
        // end the battle.
        first.DieCompel(null, false, true);
        Seconds(1);
        Assert.Equal((false, second), (Level.IsOver, Units.enemys[0]));
        second.DieCompel(null, false, true);
        Until(() => wins == 1);
    }

    /// <summary>
    /// Looks for the three test buffs only, in a fixed order, so other buffs on the unit do not
    /// disturb the comparisons.
    /// </summary>
    private static int[] BuffsOf(BaseUnit unit) =>
        [.. new[] { Blessing, OtherBlessing, Curse }.Where(id => unit.buffManager.GetBuffByID(id, false) is not null)];
}
