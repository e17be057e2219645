using Tideward.Battles.Units;
using Tideward.Battles.Weapons;

namespace Tideward.Harness.Bench;

/// <summary>What the logic of a battle costs: three minutes of an everyday fight, and a frame of the most crowded one.</summary>
public sealed class BattleBenchmark : Benchmark
{
    private const int ThreeMinutes = 3 * 60 * 60;
    private const int FirstMonster = 2001;
    private const int MonsterKinds = 9;
    private const int StrayBullet = 2002;
    private const int EndlessLife = 1_000_000;

    private int ordered;
    private int arrived;
    private bool enemiesLast;
    private bool buffsAreBanned;

    private static UnitManager Units => Battle.instance.unitManager;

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

        var everyday = FightWarm(Step, enemies: 6, bullets: 0, ThreeMinutes);
        var monstersAFrame = (double)arrived / everyday.Count;
        var crowded = FightWarm(Step, enemies: 40, bullets: 300, ThreeMinutes / 6);

        // Monsters, then skills and buffs, are taken out in turn to show where the bytes come from.
        enemiesLast = true;
        Battle.KillAllMonsters();
        var skills = FightWarm(Step, enemies: 6, bullets: 0, ThreeMinutes).BytesPerRun;
        DoWithoutSkills();
        var plain = FightWarm(Step, enemies: 6, bullets: 0, 2 * ThreeMinutes).BytesPerRun;
        var plainCrowd = FightWarm(Step, enemies: 40, bullets: 300, ThreeMinutes).BytesPerRun;
        var monster = (everyday.BytesPerRun - skills) / monstersAFrame;
        return
        [
            Figure.AtMost("battle: three minutes against six at a time", everyday.Total / 1000, 1.5, "s"),
            Figure.AtMost("battle: a frame with 6 pilots, 40 enemies, 300 bullets", crowded.Median, 3, "ms"),
            Figure.AtMost("battle: allocated in such a frame, all told", Math.Round(crowded.BytesPerRun), 0, "bytes"),
            Figure.AtMost("battle: allocated a frame against six, all told", Math.Round(everyday.BytesPerRun), 0, "bytes"),
            Figure.AtMost("battle: allocated for each monster made and felled", monster / 1024, 64, "KB"),
            Figure.AtMost("battle: allocated a frame for pilots' skills and for buffs", skills, 512, "bytes"),
            Figure.AtMost("battle: allocated a frame, these two apart", Math.Round(plain), 0, "bytes"),
            Figure.AtMost("battle: allocated a crowded frame, these two apart", Math.Round(plainCrowd), 0, "bytes"),
        ];
    }

    private static void BanBuffs(BaseUnit unit)
    {
        foreach (var buff in DatasManager.Gets<BuffData>())
            unit.buffManager.ForbidBuff(buff.ID);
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

    private void DoWithoutSkills()
    {
        Battle.IsAutoSkill = false;
        buffsAreBanned = true;
        Units.players.ForEach(BanBuffs);
        Units.enemys.ForEach(BanBuffs);
    }

    private Samples FightWarm(Action step, int enemies, int bullets, int frames)
    {
        Fight(step, enemies, bullets, frames);
        arrived = 0;
        return Fight(step, enemies, bullets, frames);
    }

    // Healing and counting happen between the measured frames; making monsters and bullets is part of them, as in a stage.
    private Samples Fight(Action step, int enemies, int bullets, int frames)
    {
        var samples = new Samples();
        for (var frame = 0; frame < frames; frame++)
        {
            Units.players.ForEach(pilot => pilot.HPData.AddHP(pilot.HPData.MaxHP - pilot.HPData.HP));
            if (enemiesLast)
                Units.enemys.ForEach(enemy => enemy.HPData.InitHP(EndlessLife));
            var flying = Battle.instance.bulletContainer.GetAllBelow<BaseBullet>().Length;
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
            var point = new ChuguaiData.Monsters.BornPoint { monsterID = FirstMonster + Rng.Range(0, MonsterKinds) };
            var place = new Vector3(Battle.CurrentPlayerPosition.X + Rng.Range(15f, 35), Battle.groundY, Rng.Range(-18f, 18));
            var properties = Battle.instance.levelController.GetMonsterGongshi(point.monsterID)!;
            Battle.CreateMonster(point, "", place, properties, point.startMovieData, Arrive);
        }
    }

    private void Arrive(MonsterUnit? monster)
    {
        ordered--;
        arrived++;
        monster!.isCreating = false;
        monster.isActive = true;
        monster.Show();
        if (buffsAreBanned)
            BanBuffs(monster);
    }
}
