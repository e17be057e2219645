/*
 * Plays whole battles whose script ends on something other than an empty field: a ward's fall, a
 * place reached by pilot or enemy, or the clock. A test sets win or loss fields on a script,
 * starts it, then forces the deciding moment by killing a unit or writing its position. It reads
 * the level's status first and the battle's Result after a further wait, since Result can still be
 * null once the status has changed. The last two tests cover a boss's entrance and rage, and
 * stopped time.
 */
using static Tideward.Battles.Flow.StagePartData;

namespace Tideward.Tests.Battles;

/// <summary>Stages that are about more than clearing the field.</summary>
public sealed class StageGoalTests : BattleTest
{
    private const int Music = 200000600;

    /// <summary>
    /// Builds a new array from the live unit list at each use, and counts monsters of both camps. A
    /// test that needs a fixed set has to keep its own copy.
    /// </summary>
    private static MonsterUnit[] Monsters => [.. Units.allUnits.OfType<MonsterUnit>()];

    [Fact]
    public void A_ward_wears_her_sign_and_her_fall_loses_the_battle()
    {
        var wave = Wave(Hermit, Hermit);
        // ProtectIndexs names born points by position from 0, so 1 below is this second Hermit,
        // who stands on the player's side.
        wave.BornPoints[1].camp = Camp.Player;
        var script = Script(wave);
        script.failedCond = FailedCond.ProtectedDead;
        script.ProtectIndexs = [1];
        Start(script);
        Until(() => Monsters.Any(monster => monster is { marks.isProtected: true, isInvincible: false }));
        Frames(2);

        var ward = Monsters.Single(monster => monster.marks.isProtected);
        Assert.Equal(ward.Position.X, Everywhere<ProtectTargetSign>().Single().Node.Position.X, tolerance: 1);
        ward.Die(null, true);
        Until(() => Level.levelStatus == LevelStatus.Failed, seconds: 5);
        Until(() => !Everywhere<ProtectTargetSign>().Any(), seconds: 20);
        Until(() => Result is not null);
        Assert.Equal(($"{DatasManager.Get<MonsterData>(Hermit)!.Name}倒下了。", FailedCond.ProtectedDead), (Result!.Cause, Result.LostBy));
        Until(() => ScreenQuery.Texts().Contains(Result.Cause));
    }

    [Fact]
    public void Who_takes_over_a_pilot_that_is_there_already_has_arrived()
    {
        var script = Script(Wave());
        script.Nodes.Add(new CameraLimit { Left = -20, Right = 80 });
        script.winCond = WinCond.ReachDestination;
        script.arriveTarget = new() { prefab = nameof(TargetArea), pos = new() { X = 60 } };
        Start(script, Mio, Sable);
        var comrade = Units.players[1];
        // Without her AI she stays where she is put, so the area holds a comrade and not the
        // steered pilot.
        comrade.aiManager.DisableAI(this, false);
        comrade.moveManager.Position = comrade.Position with { X = 60 };
        Seconds(2);
        Assert.False(Level.IsOver);
        // Nobody moves here. Only the steered pilot changes, and the one who takes over already
        // stands at 60, so arrival must be judged by place and not by the act of entering.
        Hud.ChangeToNextRole();
        Until(() => Level.levelStatus == LevelStatus.Won, seconds: 5);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(0.7f)]
    [InlineData(1.4f)]
    public void Who_falls_just_before_the_win_and_would_stand_up_again_is_no_loss(float secondsBefore)
    {
        // The delays put the win at the very moment of the fall and at two later points. In all
        // three the revive has to finish before the result is drawn up, so that no death is booked
        // and she stands at a tenth of her life.
        Start(Script(Wave(Hermit)), Mio, Sable);
        Until(() => Monsters is [{ isInvincible: false }]);
        var comrade = Units.players[1];
        Lend(comrade, new UnitRevive { reviveHPRatio = 0.1f }).Cast();
        Hurt(comrade, 999_999, by: Monsters[0]);
        Assert.True(comrade.isDead);
        Seconds(secondsBefore);
        Monsters[0].Die(null, true);
        Until(() => Result is not null, seconds: 20);
        Assert.Equal((true, 0, false), (Result!.IsWon, Result.Deaths, comrade.isDead));
        Assert.Equal(0.1f, comrade.HPData.HpRatio, 0.01f);
    }

    [Fact]
    public void Of_several_wards_the_last_ones_fall_loses_the_battle()
    {
        var wave = Wave(Hermit, Hermit, Hermit);
        wave.BornPoints[1].camp = wave.BornPoints[2].camp = Camp.Player;
        wave.Activate = false;
        var script = Script(wave);
        script.failedCond = FailedCond.ProtectedDead;
        script.ProtectIndexs = [1, 2];
        Start(script);
        Until(() => Monsters.Length == 3 && Monsters.Count(monster => monster.marks.isProtected) == 2);

        // The check at the top of the second round runs half a second after the first ward fell,
        // which proves that one loss of two is not enough. The status is read only after the last.
        foreach (var ward in Monsters.Where(monster => monster.marks.isProtected))
        {
            Assert.False(Level.IsOver);
            ward.Die(null, true);
            Seconds(0.5f);
        }

        Assert.Equal(LevelStatus.Failed, Level.levelStatus);
    }

    [Fact]
    public void The_way_to_a_destination_is_shown_and_arriving_wins()
    {
        var script = Script(Wave());
        script.Nodes.Add(new CameraLimit { Left = -20, Right = 80 });
        script.winCond = WinCond.ReachDestination;
        script.isShowLevelState = true;
        script.arriveTarget = new() { prefab = nameof(TargetArea), pos = new() { X = 60 } };
        Start(script);
        Seconds(3);
        Assert.False(Level.IsOver);

        // The target lies at 60, so a pilot at 30 has half the way behind her and the bar must
        // read 0.5.
        Pilot.moveManager.Position = Pilot.Position with { X = 30 };
        Frames(2);
        var map = Everywhere<BattleMiniMap>().Single();
        Assert.Equal(0.5f, map.Node.FindDeep("progressImg")!.Get<Image>()!.FillAmount, 0.01f);
        map.SetGirl(1);
        map.SetGirl(7);
        Assert.Equal("pin_mio", map.Node.FindDeep("girlicon")!.Get<Image>()!.Sprite!.Name);
        Pilot.moveManager.MoveTo(Pilot.Position with { X = 60 }, ignoreCondition: true);
        Until(() => OLUIPage.IsUIPageActive(typeof(BattleEndPage)), seconds: 20);
        Assert.True(Result!.IsWon);
    }

    [Fact]
    public void A_defence_is_lost_with_the_second_enemy_to_reach_it()
    {
        var script = Script(Wave(Hermit, Hermit));
        script.failedCond = FailedCond.EnemiesReachDestination;
        script.defendMonsterNum = 2;
        script.defendTargets = [new() { prefab = nameof(TargetArea), pos = new() { X = -25 } }];
        Start(script);
        Until(() => Monsters is [{ isInvincible: false }, { isInvincible: false }]);
        // Taken before the friendly Hermits are spawned, because Monsters would include them
        // afterwards.
        var enemies = Monsters;
        // Three units of the player's camp stand in the defended area. If they counted, the limit
        // of 2 would be passed and the first check in the loop below would fail.
        foreach (var x in new[] { -25, -24, -26 })
            Spawn(Hermit, x, camp: Camp.Player);
        Seconds(0.5f);
        foreach (var monster in enemies)
        {
            Assert.False(Level.IsOver);
            monster.moveManager.Position = monster.Position with { X = -25 };
            Seconds(0.5f);
            // Each arrival must float its own count: the first enemy brings 1/2 and the second
            // 2/2, which ends the battle.
            Assert.Contains(
                Hud.TextUIContainer.GetAllBelow<FloatText>(),
                word => word.text.Text.Contains(monster == enemies[0] ? "1/2" : "2/2"));
        }

        Assert.Equal(LevelStatus.Failed, Level.levelStatus);
        Until(() => Result is not null);
        Assert.Equal(FailedCond.EnemiesReachDestination, Result!.LostBy);
    }

    [Fact]
    public void Out_of_time_the_battle_is_lost()
    {
        var script = Script(Wave(Hermit));
        script.timeLimit = 1;
        Start(script);
        Until(() => Result is not null, seconds: 20);
        Assert.Equal((false, FailedCond.TimeUp), (Result!.IsWon, Result.LostBy));
    }

    [Fact]
    public void Who_stands_beside_the_ring_is_not_in_it_but_who_comes_out_of_the_ground_there_is()
    {
        var script = Script(Wave(Hermit));
        script.failedCond = FailedCond.EnemiesReachDestination;
        script.defendMonsterNum = 2;
        script.defendTargets = [new() { prefab = "GuardedGround", pos = new() { X = -25 } }];
        Start(script);
        // This is 5.5 away from the centre at -25 and must not count.
        Spawn(Hermit, -19.5f);
        Assert.Empty(Steps());
        Spawn(Hermit, -25);
        Frames(2);
        // Assert.Single also proves that the first Hermit was not counted late, for that would
        // have left a second text.
        Assert.Contains("1/2", Assert.Single(Steps()));

        // Reads the floating texts afresh at each call and keeps those with the "/2" of
        // defendMonsterNum, so other floating words do not disturb the count.
        IEnumerable<string> Steps() =>
            Hud.TextUIContainer.GetAllBelow<FloatText>().Select(word => word.text.Text).Where(word => word.Contains("/2"));
    }

    [Fact]
    public void The_music_goes_on_after_a_boss_entrance_and_a_boss_who_lives_too_long_rages()
    {
        var script = Script(Wave(Boss));
        script.Nodes.Add(new StagePartData.Delay { Sec = 99 });
        script.Nodes.Insert(0, new StagePartData.Music { MusicId = Music });
        // This is the config row itself and not a part of the script. The start time of 10 lets
        // the rage fall within the 15 seconds waited for it below.
        var frenzy = DatasManager.Get<BattleConfigData>(1)!.bossFrantic;
        frenzy.bossFranticStartTime = 10;
        frenzy.franticSceneTypes = [SceneType.TestStage];
        Start(script);
        // She has to outlive the boss through the entrance, the wait for the rage and the seconds
        // after it.
        Pilot.stateManager.AddStateFlag(UnitStates.Invincible, this);
        Until(() => Battle.instance.battleUI.bossWarning);
        Assert.False(Game.instance.criManager.IsPlayBGM(Music));
        Until(() => Game.instance.criManager.IsPlayBGM(Music), seconds: 8);

        var boss = Units.bosses.Single();
        var bonus = boss.propertys.GetProperty("伤害加成");
        Assert.False(boss.stateManager[UnitStates.Berserk]);
        Until(() => boss.stateManager[UnitStates.Berserk], seconds: 15);
        Seconds(6);
        // The bonus was read before the rage, so only the growth is tested: six seconds into it
        // the value stands 3 higher.
        Assert.Equal(bonus + 1 + 2, boss.propertys.GetProperty("伤害加成"));
    }

    [Fact]
    public void Stopped_time_holds_all_but_the_caster_until_its_clock_has_run_down()
    {
        StartEmpty();
        var crab = Spawn(Hermit, x: 35, thinks: true);
        Seconds(1);
        // The list names who is exempt. The stop has no end of its own here: the callback given to
        // CreateTimeStop lifts it when the 2 seconds are over.
        Units.SetAllTimeStop(true, [Pilot]);
        BattleUI.CreateTimeStop(2, () => Units.SetAllTimeStop(false));
        Frames(2);
        var (held, from) = (crab.Position, Pilot.Position);
        Pilot.moveManager.MoveTo(from - Vector3.UnitX * 10, ignoreCondition: true);

        // Stays just short of the 2 seconds, so the crab must still be held while the pilot has
        // already moved. The last wait then allows one second for the release and for the effect
        // to vanish.
        Seconds(1.8f);
        Assert.Equal(held, crab.Position);
        Assert.NotEqual(from, Pilot.Position);
        Assert.Contains(Everywhere<ScreenVolume>(), volume => volume is { Haze: > 0, Weight: 1 });
        Until(() => crab.Position != held && !Everywhere<EffTimeStopUI>().Any(), seconds: 1);
    }
}
