namespace Tideward.Tests.Battles;

public sealed class MonsterHabitTests : BattleTest
{
    public static TheoryData<int> Monsters => [.. Enumerable.Range(2001, 10), 2101];

    [Theory]
    [MemberData(nameof(Monsters))]
    public void Every_monster_finds_and_hurts_a_pilot_who_stands_still(int monsterID)
    {
        StartEmpty();
        Spawn(monsterID, x: Pilot.Position.X + 35, z: 10, thinks: true);
        Until(() => Pilot.HPData.HpRatio < 1, seconds: 15);
    }

    public static TheoryData<int> Strikers()
    {
        const int Urchin = 2008, Dish = 2625;
        TestContent.LoadTables();
        var ids = DatasManager.Gets<MonsterData>().Select(row => row.ID);
        return [.. ids.Where(id => id is > 2000 and < 3000 and not (Urchin or Dish) && Thinks(id))];

        static bool Thinks(int id) =>
            DatasManager.Get<MonsterModelData>(DatasManager.Get<MonsterData>(id)!.ModelID)!.ai is { Length: > 0 } tree
            && !tree.Contains("cart");
    }

    [Theory]
    [MemberData(nameof(Strikers))]
    public void Three_of_a_kind_go_on_striking_whoever_has_stopped_among_them(int monsterID)
    {
        StartEmpty();
        InputFeed.Press(Key.D);
        Seconds(0.5f);
        InputFeed.Release(Key.D);
        Pilot.HPData.AddMaxHp(100_000_000);
        Pilot.HPData.Reset();
        foreach (var distance in (int[])[22, 27, 32])
            Spawn(monsterID, Pilot.Position.X + distance, thinks: true);
        Seconds(25);
        Pilot.HPData.Reset();
        Seconds(15);
        Assert.True(Lost(Pilot) > 0);
    }

    /// <summary>One pinches, one shoots, and one marks the ground.</summary>
    [Theory]
    [InlineData(2001)]
    [InlineData(2003)]
    [InlineData(2823)]
    public void Nobody_can_run_to_and_fro_for_ever(int monsterID)
    {
        StartEmpty();
        Pilot.HPData.AddMaxHp(100_000_000);
        Pilot.HPData.Reset();
        foreach (var distance in (int[])[22, 27, 32])
            Spawn(monsterID, Pilot.Position.X + distance, thinks: true);
        var (ahead, back) = (Key.D, Key.A);
        InputFeed.Press(ahead);
        Until(() =>
        {
            var (edges, x) = (Battle.GetSceneLimit(), Pilot.Position.X);
            if (ahead == Key.D ? x > edges.Y - 4 : x < edges.X + 4)
            {
                InputFeed.Release(ahead);
                (ahead, back) = (back, ahead);
                InputFeed.Press(ahead);
            }

            return Lost(Pilot) > 0;
        }, seconds: 60);
    }

    [Theory]
    [InlineData(2010, "AI_reefer_wild")]
    [InlineData(2101, "AI_lightcrab_dark")]
    public void The_strong_change_their_ways_at_half_their_hull(int monsterID, string secondTree)
    {
        StartEmpty(4);
        var monster = Spawn(monsterID, thinks: true);
        Seconds(1);
        Assert.NotEqual(secondTree, monster.aiManager.currentAIName);
        monster.HPData.SetCurrentHP(monster.HPData.HP * 2 / 5);
        Until(() => monster.aiManager.currentAIName == secondTree, seconds: 20);
        Assert.Equal(AIManager.AIState.Running, monster.aiManager.BehaviorState);
    }

    [Fact]
    public void The_pier_may_go_once_everybody_has_left_it_in_peace()
    {
        var pier = MeetPier(Mio, Oda);
        pier.HPData.AddMaxHp(10_000_000);
        pier.HPData.SetCurrentHP(pier.HPData.MaxHP / 20);
        Units.SetAutoFight(true);
        Until(() => pier.aiManager.currentAIName == "AI_pier_still", seconds: 30);
        Seconds(3);
        var left = pier.HPData.HP;
        Seconds(6);
        Assert.Equal(left, pier.HPData.HP);
        Until(() => pier.isDead, seconds: 5);
    }

    [Fact]
    public void Little_is_left_of_the_pier_for_a_pilot_who_fires_on_alone()
    {
        var pier = MeetPier(Mio, Oda);
        var whole = pier.HPData.MaxHP;
        pier.HPData.SetCurrentHP(whole / 4);
        Until(() => pier.aiManager.currentAIName == "AI_pier_still", seconds: 60);
        Until(() => pier.HPData.HP < whole / 20, seconds: 1);
        Assert.Equal(0.25f, pier.HPData.HpRatio, 0.05f);
    }

    [Fact]
    public void The_crabs_that_the_pier_has_called_let_a_pilot_walk_along_and_listen()
    {
        var pier = MeetPier(Mio);
        pier.HPData.SetCurrentHP(pier.HPData.MaxHP * 2 / 5);
        Until(() => pier.SummonManager.Summons.Count == 5, seconds: 60);
        Until(() => Pilot.HPData.HpRatio < 1, seconds: 20);
        pier.HPData.SetCurrentHP(pier.HPData.MaxHP / 4);
        Until(() => pier.aiManager.currentAIName == "AI_pier_walk", seconds: 30);
        AssertPeaceUntil(() => pier.aiManager.currentAIName == "AI_pier_still");
        AssertPeaceUntil(() => pier.isDead);

        void AssertPeaceUntil(Func<bool> isOver)
        {
            // A blow that has begun may still fall.
            Seconds(3);
            var left = Pilot.HPData.HP;
            Until(isOver, seconds: 20);
            Assert.Equal(left, Pilot.HPData.HP);
        }
    }

    [Fact]
    public void It_remembers_who_has_hurt_it_most()
    {
        StartEmpty(Mio, Oda, Tamsin);
        var boss = Spawn(Boss, thinks: true);
        foreach (var (place, pilot) in Units.players.Index())
            Hurt(boss, place == 1 ? 200 : 100, by: pilot);
        Think(boss, "GetTargetByRule rules=[PreferMostHarmful] runWhenHasTarget=true");
        Until(() => boss.aiManager.target == Units.players[1]);
    }

    [Fact]
    public void Everybody_turns_on_the_pilot_whom_the_ray_lights_up()
    {
        const int Ray = 2821;
        StartEmpty(Mio, Oda);
        var (lit, other) = (Pilot, Units.players[1]!);
        other.aiManager.DisableAI(this, false);
        other.moveManager.MoveToPositionImmediately(lit.Position + new Vector3(30, 0, 20));
        var hermit = Spawn(Hermit, lit.Position.X + 34, lit.Position.Z + 20, thinks: true);
        Until(() => hermit.aiManager.unitAction.target == other, seconds: 5);
        Spawn(Ray, lit.Position.X + 20, lit.Position.Z, thinks: true);
        Until(() => lit.HPData.HpRatio < 1, seconds: 8);
        Until(() => hermit.aiManager.unitAction.target == lit, seconds: 1);
    }

    private MonsterUnit MeetPier(params int[] pilots)
    {
        const int Pier = 2118;
        StartEmpty(pilots);
        Pilot.HPData.AddMaxHp(10_000_000);
        Pilot.HPData.Reset();
        return Spawn(Pier, Pilot.Position.X + 40, thinks: true);
    }
}
