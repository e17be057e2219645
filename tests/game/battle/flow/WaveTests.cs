/*
 * Checks how the waves of a monster plan arrive and end: their conditions, where born points lie,
 * triggers, camera limits, announcements and wounds carried over. Script puts the waves into a
 * plan row, and a test changes the waves or that row before Watch starts the battle. Arrivals are
 * then read from the list that the base class fills, and positions and life from the live units.
 */
using Tideward.Debugging;
using Tideward.Features.TalentTower;
using static Tideward.Battles.Flow.StagePartData.Condition;

namespace Tideward.Tests.Battles;

public sealed class WaveTests : StageTest
{
    /// <summary>
    /// Looked up anew at each use. Tests change it after calling Script and before Watch, so that
    /// the battle starts with the changed plan.
    /// </summary>
    private static ChuguaiData PlanRow => DatasManager.Get<ChuguaiData>(Plan)!;

    // The second of two monsters is left with that share of its life.
    [Theory]
    [InlineData("leader", 0.1f, false)]
    [InlineData("leader", 0, true)]
    [InlineData("both dead", 0, false)]
    [InlineData("weak", 0.6f, false)]
    [InlineData("weak", 0.5f, true)]
    [InlineData("two came", 1, true)]
    [InlineData("time or rest", 1, true)]
    [InlineData("time and rest", 1, false)]
    [InlineData("time and rest", 0, true)]
    public void A_wave_ends_when_its_condition_holds(string condition, float lifeLeft, bool ends)
    {
        var wave = Wave(Vendor, Vendor);
        // The leader's id counts from 1, while Indexs and GetUnitByIndex count from 0, so 2 is the
        // monster at index 1 that is wounded below.
        wave.LeaderId = 2;
        wave.Condition.isOr = condition != "time and rest";
        wave.Condition.Conds = condition switch
        {
            "leader" => [new LeaderDead()],
            "both dead" => [new MonstersDead { Indexs = [0, 1] }],
            "weak" => [new MonsterHPRatioLessThen { Indexs = [1] }],
            "two came" => [new Nums { Num = 2 }],
            _ => [new Time { Sec = 1 }, new Rest { Num = 1 }],
        };
        Watch(Script(wave, Wave(Gull)));
        Until(() => arrivals.Count == 2);
        var life = Level.GetUnitByIndex(1)!.HPData;
        // Takes the change as a negative number: with 100 life and a share of 0.6 it is 60 - 100 =
        // -40. A share of 1 changes nothing.
        life.ReduceHp((int)(life.MaxHP * lifeLeft) - life.MaxHP, null, null);
        Seconds(3);
        Assert.Equal(ends, arrivals.Contains(Gull));

        // Nobody stays for long without a leader.
        Assert.Equal(condition == "leader" && ends, Level.GetUnitByIndex(0) is not { isDead: false });
    }

    [Theory]
    [InlineData(10113)]
    [InlineData(40113)]
    public void Nobody_is_called_on_before_she_has_fought_for_whom_she_guards(int stage)
    {
        TrialSortie.SkipStory(Stage(stage));
        Start(stage);
        Until(() => Units.CurrentEnemyCount > 0);
        Seconds(1);
        Assert.False(Level.goSign!.Visible);
    }

    [Fact]
    public void An_or_asks_no_further_than_its_first_term_that_holds()
    {
        StartEmpty();
        var asked = 0;
        var condition = new StagePartData.Condition { isOr = true, Conds = [new Rest { Num = 0 }, new Nums { Num = 1 }] };
        var judge = new Panduan("", condition, () => ++asked, null, [], static () => { });
        // The first term holds in an empty battle. The counter would rise if the second were
        // asked, and it is read after the verdict because the tuple is evaluated from left to
        // right.
        Assert.Equal((true, 0), (judge.panduan(), asked));
    }

    [Theory]
    [InlineData(RelativeMode.Absolute, 27, 8)]
    [InlineData(RelativeMode.ToPlayer, 17, 5)]
    [InlineData(RelativeMode.ToCameraLimitLeft, -53, 5)]
    public void A_born_point_counts_from_what_its_wave_names(RelativeMode mode, float x, float z)
    {
        var wave = Wave(Hermit);
        wave.RelatedType = mode;
        (wave.BornPoints[0].X, wave.BornPoints[0].Y) = (7, 5);
        var script = Script(wave);
        script.Nodes[0] = new StagePartData.PlayerBorn { X = 10 };
        script.Nodes[1] = new StagePartData.CameraLimit { Left = -60 };
        script.Nodes[^1] = new StagePartData.Monsters { ChuguaiID = Plan, pos = new() { X = 20, Y = 3 } };
        Watch(script);
        Until(() => arrivals.Count == 1);
        AssertNear(new(x, Battle.groundY, z), Units.enemys[0].Position, 0.01f);
    }

    [Fact]
    public void A_plan_waits_for_its_trigger_fences_the_camera_and_leaves_no_way_back()
    {
        var script = Script(Wave(Hermit));
        script.winCond = StagePartData.WinCond.None;
        PlanRow.UseTriggerX = PlanRow.UseCameraLimit = PlanRow.CameraLimitSyncLeft = true;
        PlanRow.TriggerX = 15;
        PlanRow.CameraLimit = new() { Left = -10, Right = 70 };
        Watch(script);
        List<string> told = [];
        string[] order = ["createMonsterWave", "createMonsterGroup", "createMonsterWaveOver", "createMonsterGroupOver"];
        Array.ForEach(order, name => Level.eventDispatcher.AddListener(new(name), () => told.Add(name)));
        Seconds(2);
        Assert.Empty(told);

        // Carries the pilot past the trigger at 15, which she had not reached in the first two
        // seconds.
        Pilot.moveManager.Position += Vector3.UnitX * 20;
        Until(() => arrivals.Count == 1);
        Assert.Equal(new(-10, 70), Follower.areaPointCamera);
        Units.KillAllMonsters();
        Seconds(1);
        Assert.Equal(order, told);
        // After the plan the right limit opens to 100 again, but the left one stays at -10, so
        // there is no way back.
        Assert.Equal(new(-10, 100), Follower.areaPointCamera);
        // The left limit moved only in the battle. The script's own node must keep its -100 for
        // the next one.
        Assert.Equal(-100, ((StagePartData.CameraLimit)script.Nodes[1]).Left);
    }

    /// <summary>A comrade who has fallen further behind doesn't see them come.</summary>
    [Fact]
    public void Whoever_comes_from_behind_is_announced_and_nobody_falls_to_the_first_blow()
    {
        var wave = Wave(Gull, Hermit);
        wave.BornPoints[1].X = -15;
        wave.DelaySec = 0.5f;
        Watch(Script(wave), Mio, Sable);
        Units.players[1].moveManager.Position = Pilot.Position - 25 * Vector3.UnitX;
        // The fallen comrade lies 25 behind the pilot, further back than the born point at -15. If
        // she were counted, the newcomer would not seem to come from behind and no sign would
        // appear.
        Units.players[1].DieCompel(null, isExplode: false, immediately: false);
        Until(() => arrivals.Count == 1);
        Seconds(1);
        Assert.Single(arrivals);
        var sign = Assert.Single(Hud.SpaceUIContainer.GetAllBelow<EdgeSign>()).Node;

        Until(() => arrivals.Count == 2);
        Frames(2);
        Assert.False(sign.IsAlive());
        // Ten times her life would kill her outright, yet the first blow leaves about half. The
        // twenty that follow at once cannot kill her either, but the same blow two seconds later
        // does.
        Hurt(Pilot, 10 * Pilot.HPData.MaxHP, by: Units.enemys[1]);
        Assert.InRange(Pilot.HPData.HpRatio, 0.4f, 0.6f);
        for (var shot = 0; shot < 20; shot++)
            Hurt(Pilot, 10 * Pilot.HPData.MaxHP, by: Units.enemys[1]);
        Assert.False(Pilot.isDead);
        Seconds(2);
        Hurt(Pilot, 10 * Pilot.HPData.MaxHP, by: Units.enemys[1]);
        Assert.True(Pilot.isDead);
    }

    [Theory]
    [InlineData(0.5f, false)]
    [InlineData(9, true)]
    public void Waves_are_counted_unless_they_come_all_at_once(float seconds, bool isCounted)
    {
        var script = Script(Wave(Hermit));
        // Both Monsters steps use this row, so its time decides how soon the second follows the
        // first: after half a second they count as one onset, after 9 as separate waves.
        PlanRow.Condition = new() { Conds = [new Time { Sec = seconds }] };
        script.Nodes.Add(new StagePartData.Monsters { ChuguaiID = Plan });
        Watch(script);
        Assert.Equal(isCounted, Hud.Node.FindDeep("waves")!.Active);
    }

    [Fact]
    public void Hidden_monsters_appear_as_the_edge_of_the_screen_reaches_them()
    {
        var wave = Wave(Hermit, Gull);
        wave.BornPoints[1].X = 95;
        var script = Script(wave);
        PlanRow.RightSideTriggerEach = true;
        Watch(script);
        Seconds(2);
        // Gull already exists as a unit but her node is inactive, since 95 lies beyond the edge of
        // the screen.
        Assert.Equal([true, false], Units.enemys.Select(monster => monster.Node.Active));
        Pilot.moveManager.Position += Vector3.UnitX * 75;
        Until(() => Units.enemys[1] is { Node.Active: true, equipManager.Visible: true }, seconds: 3);
        Slaughter();
    }

    [Fact]
    public void In_the_tower_monsters_keep_their_wounds_for_the_next_attempt()
    {
        Watch(new TalentSortie(Stage(FirstStage), Squads.OfStory(Mio), tower: 1, difficulty: 1, tier: 1)
        {
            Script = Script(Wave(Hermit, Vendor, Gull)),
            Wounds = [new() { HP = 0 }, new() { HP = 40 }],
        });
        Seconds(2);
        Assert.Equal([Vendor, Gull], arrivals);
        Assert.Equal(0.4f, leastLifeOnArrival, 0.01f);

        var life = Units.enemys[1].HPData;
        // Just under 39.5 percent must be reported as 40 and not cut down to 39. Hermit, who never
        // came, still keeps his place in the list with 0.
        life.SetCurrentHP((int)(life.MaxHP * 0.395f));
        Assert.Equal([0, 40, 40], Outcome.Of(Battle.instance, isWon: false).Monsters.Select(status => status.HP));
    }

    [Fact]
    public void The_progress_bar_marks_the_ward_and_takes_the_last_other_monster_for_the_boss()
    {
        var wave = Wave(Hermit, Vendor, Gull);
        // Gull has not arrived when the bar is read, so her mark comes from the born point. Her
        // 500 is shown as 100.
        wave.BornPoints[2].X = 500;
        wave.BornPoints[2].delayTime = 100;
        var script = Script(wave);
        script.isShowLevelState = true;
        script.unitOnLevelBarIndexs = [1, 2];
        script.failedCond = StagePartData.FailedCond.ProtectedDead;
        script.ProtectIndexs = [0];
        Watch(script);
        Until(() => arrivals.Count == 2);
        Units.enemys[0].moveManager.Position = new(12, 0, 0);
        var info = Level.LevelInfo;
        Assert.Equal((12, Gull, 100), (info.AllyLocator.CurrentX, info.BossLocator.monsterId, info.BossLocator.CurrentX));
    }
}
