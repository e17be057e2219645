namespace Tideward.Harness.Bench;

/// <summary>
/// What the logic of a battle costs: three minutes of an everyday fight, and a frame of the most crowded one. Pilots cast their
/// skills, and each monster that falls is replaced at once. In a last fight nobody is born, dies or speaks.
/// </summary>
public sealed class BattleBenchmark : Benchmark
{
    private const int ThreeMinutes = 3 * 60 * 60;
    private const int FirstMonster = 2001;
    private const int MonsterKinds = 9;
    private const int StrayBullet = 2002;
    private const int Few = 6, Crowd = 40, Throng = 2 * Crowd;
    private const int Bullets = 300;

    /// <summary>Milliseconds that a frame may last when garbage is collected in it. Drawing takes the rest of its 16.7.</summary>
    private const double LongestFrame = 12;

    // Read before the fight, as the born points of a stage's script are.
    private readonly ChuguaiData.Monsters.BornPoint[] bornPoints =
        [.. Enumerable.Range(FirstMonster, MonsterKinds).Select(id => new ChuguaiData.Monsters.BornPoint { monsterID = id })];

    private int ordered;

    private static UnitManager Units => Battle.instance.unitManager;

    private Action<MonsterUnit?> OnArrival => field ??= Arrive;

    public override IEnumerable<Figure> Measure()
    {
        Rng.Seed(1);
        using var launcher =
            Launcher.Start(new LaunchOptions { Scene = "TrialCrowd", Headless = true, DataFolder = "build/bench-data" });
        void Step() => launcher.Host.Step();
        while (!Battle.HasInstance || Battle.instance.levelController.levelStatus != LevelStatus.Running)
            Step();
        Battle.IsAutoFight = Battle.IsAutoSkill = true;
        Units.SetAutoFight(true);

        var waves = new PreloadList();
        foreach (var point in bornPoints)
            waves.AddMonster(point.monsterID);
        BattlePreloadManager.Preload(waves);

        // Pools grow to the most that was ever needed at once, so they are filled by a fight that outdoes the measured ones.
        Fight(Step, Throng, Bullets);
        var crowded = FightWarm(Step, Crowd, Bullets);
        var everyday = FightWarm(Step, Few, bullets: 0);
        Fight(Step, Crowd, Bullets);
        KeepEverybodyAsTheyAre();
        for (var settling = 0; settling < 3; settling++)
        {
            Fight(Step, Crowd, Bullets);

            // Units that were still on the way join the others.
            KeepEverybodyAsTheyAre();
        }

        var steady = FightWarm(Step, Crowd, Bullets);
        return
        [
            Figure.AtMost("battle: three minutes against six at a time", everyday.TotalOwnWork / 1000, 1.5, "s"),
            Figure.AtMost("battle: the longest frame of them with a collection", everyday.LongestCollecting, LongestFrame, "ms"),
            Figure.AtMost("battle: a frame with 6 pilots, 40 enemies, 300 bullets", crowded.Median, 3, "ms"),
            Figure.AtMost("battle: the longest such frame with a collection", crowded.LongestCollecting, LongestFrame, "ms"),

            // In the others a pool grew: more sparks flew at once than ever before.
            Figure.AtMost(
                "battle: allocated in 999 of 1000, when nobody comes, dies or speaks", steady.BytesPercentile(99.9), 0, "bytes"),
        ];
    }

    /// <summary>The stray bullets fly above all heads: they are moved and tested like any other, and stay many.</summary>
    private static void ShootStrayBullets(int count)
    {
        var pilot = Units.players[0];
        for (var shot = 0; shot < count; shot++)
        {
            var start = new BulletStartData { position = new Vector3(Rng.Range(-30f, 0), 20, Rng.Range(-18f, 18)) };
            var info = BulletInfo.Take(DatasManager.Get<BulletData>(StrayBullet)!, 60, start, pilot, null, -1);
            Battle.instance.bulletManager.CreateBullet(info);
        }
    }

    /// <summary>From now on nobody dies, no buff begins, and no pilot calls out a skill.</summary>
    private static void KeepEverybodyAsTheyAre()
    {
        Battle.IsAutoSkill = false;
        foreach (var unit in Units.allUnits)
        {
            unit.enableToDie++;
            foreach (var buff in DatasManager.Gets<BuffData>())
                unit.buffManager.ForbidBuff(buff.ID);
        }
    }

    private Samples FightWarm(Action step, int enemies, int bullets)
    {
        Fight(step, enemies, bullets);
        return Fight(step, enemies, bullets);
    }

    // Healing and counting happen between the measured frames; making monsters and bullets is part of them, as in a stage.
    private Samples Fight(Action step, int enemies, int bullets)
    {
        var samples = new Samples();
        for (var frame = 0; frame < ThreeMinutes; frame++)
        {
            Units.players.ForEach(pilot => pilot.HPData.AddHP(pilot.HPData.MaxHP - pilot.HPData.HP));
            var flying = Battle.instance.bulletManager.Node.GetAllBelow<BaseBullet>().Length;
            samples.Measure(() =>
            {
                KeepEnemies(enemies);
                ShootStrayBullets(bullets - flying);
                step();
            });
        }

        return samples;
    }

    private void KeepEnemies(int count)
    {
        while (Units.CurrentEnemyCount + ordered < count)
        {
            ordered++;
            var point = bornPoints[Rng.Range(0, MonsterKinds)];
            var place = new Vector3(Battle.CurrentPlayerPosition.X + Rng.Range(15f, 35), Battle.groundY, Rng.Range(-18f, 18));
            var properties = Battle.instance.levelController.GetMonsterGongshi(point.monsterID)!;
            Battle.instance.unitManager.LoadMonster(point, "", place, properties, point.startMovieData, OnArrival);
        }
    }

    private void Arrive(MonsterUnit? monster)
    {
        ordered--;
        monster!.isCreating = false;
        monster.isActive = true;
        monster.Show();
    }
}
