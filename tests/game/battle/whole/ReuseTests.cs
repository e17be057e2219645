/*
 * Fights one seeded battle twice and expects the same written course from both. In the first run a
 * Keeper component holds on to all units and buffs seen, so none of them is used again; in the
 * second it lets go of those that are gone. Fight returns the course with two counts: lives, the
 * times something newly entered the Keeper's set, and bodies, the distinct objects behind them. An
 * object that returns after its removal is a new life in an old body. A second test stops time
 * shortly after a massacre.
 */
using System.Text.Json;

namespace Tideward.Tests.Battles;

/// <summary>Monsters and buffs are used again, and nobody in the battle can tell.</summary>
public sealed class ReuseTests : BattleTest
{
    private const int Ticks = 900, Crowd = 8;

    [Theory]
    [InlineData(1, Mio, Sable, Wren, Oda)]
    [InlineData(2, Tamsin, Yun, Ruby)]
    public void A_battle_goes_the_same_way_with_used_monsters_and_buffs_as_with_new_ones(int seed, params int[] pilots)
    {
        var fresh = Fight(seed, pilots, keepsTheDead: true);
        var reused = Fight(seed, pilots, keepsTheDead: false);

        Assert.Equal(fresh.Lives, fresh.Bodies);
        // With 300 lives at most 200 bodies pass, so a third of the lives must have used an old
        // body. Without this bound, equal courses could come from two runs that reused nothing.
        Assert.InRange(reused.Bodies, 1, reused.Lives * 2 / 3);
        Assert.Equal(fresh.Course, reused.Course);
    }

    [Fact]
    public void A_monster_that_falls_while_time_stands_still_leaves_no_explosion_hanging()
    {
        StartEmpty();
        MonsterUnit[] monsters = [.. Enumerable.Range(0, 8).Select(place => Spawn(Hermit, z: place))];
        Battle.KillAllMonsters();
        Seconds(1);
        Units.SetAllTimeStop(true, null);
        Seconds(3);
        Units.SetAllTimeStop(false, null);
        Seconds(1);

        // Being gone isn't enough: a timescale other than 1 would mean that the stop still clings
        // to the monster.
        Assert.All(monsters, monster => Assert.True(monster.IsGone && monster.BattleTime.GetTimescale() == 1));
    }

    private static string Describe(BaseUnit unit)
    {
        var figure = unit.equipManager.movies[0];
        var buffs = unit.buffManager.buffs.Select(buff => (buff.ID, buff.OverlayNumber, buff.LifeTimer?.Time));
        return $"{unit.ID} {unit.Position} {unit.Direction} {unit.HPData.HP} {figure.skeletonAnimation!.Motion} "
            + $"{figure.skeletonAnimation.Bones[^1].Position} {figure.darknessColor} {string.Join(' ', buffs)}";
    }

    /// <summary>Monsters of every common kind keep coming. Five times a second, all units are written into the course.</summary>
    private (List<string> Course, int Lives, int Bodies) Fight(int seed, int[] pilots, bool keepsTheDead)
    {
        // Seeded before the squad is set up, so that both runs draw the same numbers from the
        // start.
        Rng.Seed(seed);
        Battle.IsAutoFight = Battle.IsAutoSkill = true;
        StartEmpty(pilots);
        var kinds = DatasManager.Gets<MonsterData>().Where(row => row.MonsterType != MonsterType.BOSS).ToArray();
        var seen = Battle.instance.Node.Add<Keeper>();
        var bodies = new HashSet<object>();
        var course = new List<string>();
        var lives = 0;
        for (var tick = 0; tick < Ticks; tick++)
        {
            if (Units.CurrentEnemyCount < Crowd)
            {
                var point = new ChuguaiData.Monsters.BornPoint { monsterID = Rng.Pick(kinds).ID };
                var place = Battle.CurrentPlayerPosition with { Z = Rng.Range(-9, 9) } + Vector3.UnitX * 20;
                var properties = Level.GetMonsterGongshi(point.monsterID)!;
                Battle.CreateMonster(point, "", place, properties, null, static monster => monster!.Show());
            }
            // Healing at every tick keeps the pilots alive through 900 ticks of 0.2 seconds, three
            // minutes in all.
            Units.players.ForEach(pilot => pilot.HPData.Reset());
            Seconds(0.2f);

            // This must come before the count below, or a returning body would still be in the set
            // and add no life.
            if (!keepsTheDead)
                seen.kept.RemoveWhere(thing => thing.IsGone);
            var present = Units.allUnits.SelectMany(unit => unit.buffManager.buffs.Cast<Component>().Append(unit)).ToList();
            lives += present.Count(seen.kept.Add);
            bodies.UnionWith(present);
            course.AddRange(Units.allUnits.Select(Describe));
        }

        var statistics = Battle.instance.battleStatistic.statisticData;
        Assert.True(statistics.skilCastTimes > 0);
        course.Add(JsonSerializer.Serialize(statistics, new JsonSerializerOptions { IncludeFields = true }));
        Leave();
        return (course, lives, bodies.Count);
    }

    /// <summary>What a component refers to is never used again.</summary>
    private sealed class Keeper : Component
    {
        public readonly HashSet<Component> kept = [];
    }
}
