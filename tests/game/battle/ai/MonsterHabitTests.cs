/*
 * Plays out encounters between monsters and pilots and checks how the monsters behave: whether
 * they find and strike a pilot, change their behaviour tree when their life runs low, limit the
 * helpers they call, and drop one buff when another arrives. StartEmpty, called directly or
 * through MeetPier, comes before any use of Pilot or Spawn. Monsters spawned with thinks: true act
 * by themselves, while the others get their skills, buffs or damage from the test. Many checks are
 * waits with a time limit, so the order of the waits is part of what is tested.
 */
using Tideward.Debugging;

namespace Tideward.Tests.Battles;

public sealed class MonsterHabitTests : BattleTest
{
    /// <summary>
    /// The second argument of Range is a count, so the monsters are 2001 to 2010, and 2101 as the
    /// eleventh.
    /// </summary>
    public static TheoryData<int> Monsters => [.. Enumerable.Range(2001, 10), 2101];

    [Theory]
    [MemberData(nameof(Monsters))]
    public void Every_monster_finds_and_hurts_a_pilot_who_stands_still(int monsterID)
    {
        StartEmpty();

        // Some have only one try.
        Pilot.propertys.AddProperty("附加闪避几率", -1);
        Spawn(monsterID, x: Pilot.Position.X + 35, z: 10, thinks: true);
        Until(() => Pilot.HPData.HpRatio < 1, seconds: 15);
    }

    public static TheoryData<int> Strikers()
    {
        const int Urchin = 2008, Dish = 2625;
        // xunit asks for the theory data before it builds an instance of the test class, so the
        // tables must be loaded here and not by a started battle.
        TestContent.LoadTables();
        var ids = DatasManager.Gets<MonsterData>().Select(row => row.ID);
        // Both bounds are exclusive, which leaves 2001 to 2999. New rows of the monster table in
        // that range join the test by themselves if Thinks accepts them.
        return [.. ids.Where(id => id is > 2000 and < 3000 and not (Urchin or Dish) && Thinks(id))];

        // Follows the monster's ModelID to its model and accepts only a behaviour tree name that
        // is neither null nor empty and does not contain "cart". The id must exist in the monster
        // table, which holds here because the ids come from it, and its model must exist too.
        static bool Thinks(int id) =>
            DatasManager.Get<MonsterModelData>(DatasManager.Get<MonsterData>(id)!.ModelID)!.ai is { Length: > 0 } tree
            && !tree.Contains("cart");
    }

    [Theory]
    [MemberData(nameof(Strikers))]
    public void Three_of_a_kind_go_on_striking_whoever_has_stopped_among_them(int monsterID)
    {
        StartEmpty();
        // Half a second of walking before the release makes her a pilot who has stopped, not one
        // who has never moved.
        InputFeed.Press(Key.D);
        Seconds(0.5f);
        InputFeed.Release(Key.D);
        Toughen(Pilot);
        foreach (var distance in (int[])[22, 27, 32])
            Spawn(monsterID, Pilot.Position.X + distance, thinks: true);
        Seconds(25);
        // Starts the count afresh, so that blows from the first 25 seconds are not enough: the
        // monsters must still be striking in the 15 seconds that follow.
        Pilot.HPData.Reset();
        Seconds(15);
        Assert.True(Lost(Pilot) > 0);
    }

    [Theory]
    [InlineData(2421)]
    [InlineData(2821)]
    public void Whoever_has_wound_up_strikes_though_it_flinches(int monsterID)
    {
        const int WindUp = 7;
        StartEmpty();
        Toughen(Pilot);
        var monster = Toughen(Spawn(monsterID, Pilot.Position.X + 16, thinks: true));
        var (windUps, blows) = (0, 0);
        // The listener runs within the event that reports the wind-up buff, so the flinch begins
        // at the very start of each wind-up. Other buffs are passed over.
        monster.eventDispatcher.AddListener(UnitEvent.ADD_BUFF, buff =>
        {
            if (buff.ID != WindUp)
                return;
            windUps++;
            monster.hurtManager.hurtState.StartHurt();
        });
        ((Skill)monster.skillManager.activeSkills[0]).ActionSkill!.OnCast += _ => blows++;
        // Both counters only grow, so they must stand at 3 together. If one of the first three
        // wind-ups brought no blow, the third blow would come when windUps is already 4, and the
        // wait would run out.
        Until(() => windUps == 3 && blows == 3, seconds: 40);
    }

    /// <summary>One pinches, one shoots, and one marks the ground.</summary>
    [Theory]
    [InlineData(2001)]
    [InlineData(2003)]
    [InlineData(2823)]
    public void Nobody_can_run_to_and_fro_for_ever(int monsterID)
    {
        StartEmpty();
        Toughen(Pilot);
        foreach (var distance in (int[])[22, 27, 32])
            Spawn(monsterID, Pilot.Position.X + distance, thinks: true);
        // The variable ahead names the key that is held down at the moment, and back the one for
        // the next turn.
        var (ahead, back) = (Key.D, Key.A);
        InputFeed.Press(ahead);
        // The condition also steers: each time Until evaluates it, the pilot may be turned round
        // before the loss is read. Without that she would run against the edge of the field and
        // stay there.
        Until(() =>
        {
            // In edges, X is the left limit of the field and Y the right one. With limits of 0 and
            // 100 she turns back beyond 96 and below 4.
            var (edges, x) = (Battle.GetSceneLimit(), Pilot.Position.X);
            if (ahead == Key.D ? x > edges.Y - 4 : x < edges.X + 4)
            {
                // The old key is released before the swap, while ahead still names it. After the
                // swap the same variable names the key to press.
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
        // Shows that the second tree is not running from the start, without which the wait below
        // would prove nothing.
        Assert.NotEqual(secondTree, monster.aiManager.currentAIName);
        // Multiplying first keeps the whole-number division exact enough: 1000 becomes 400, which
        // is 40 percent and so below half.
        monster.HPData.SetCurrentHP(monster.HPData.HP * 2 / 5);
        Until(() => monster.aiManager.currentAIName == secondTree, seconds: 20);
        // The name alone could change without the new tree being carried out, so its state is
        // checked as well.
        Assert.Equal(AIManager.AIState.Running, monster.aiManager.BehaviorState);
    }

    [Fact]
    public void The_pier_may_go_once_everybody_has_left_it_in_peace()
    {
        var pier = MeetPier(Mio, Oda);
        Toughen(pier);
        // A twentieth of the full life is left, and the automatic fight then lets both pilots act
        // on their own.
        pier.HPData.SetCurrentHP(pier.HPData.MaxHP / 20);
        Units.SetAutoFight(true);
        Until(() => pier.aiManager.currentAIName == "AI_pier_still", seconds: 30);
        // Blows that were under way when the tree changed may still land in these 3 seconds, so
        // the life is read only afterwards.
        Seconds(3);
        var left = pier.HPData.HP;
        Seconds(6);
        Assert.Equal(left, pier.HPData.HP);
        // Nothing may be lost for 6 seconds, and then the pier must die within 5. Its end thus
        // comes roughly 9 to 14 seconds after the change of tree.
        Until(() => pier.isDead, seconds: 5);
    }

    [Fact]
    public void Little_is_left_of_the_pier_for_a_pilot_who_fires_on_alone()
    {
        var pier = MeetPier(Mio, Oda);
        // The full life is kept from the start because MaxHP does not stay the same in this test,
        // and the bound below needs the first value.
        var whole = pier.HPData.MaxHP;
        pier.HPData.SetCurrentHP(whole / 4);
        Until(() => pier.aiManager.currentAIName == "AI_pier_still", seconds: 60);
        var left = pier.HPData.HpRatio;
        Until(() => pier.HPData.HP < whole / 20, seconds: 1);
        // Life has dropped below a twentieth of the old maximum while its share has hardly
        // changed, so the maximum must have shrunk with it. From 250 of 1000, for example, fewer
        // than 50 points remain, of fewer than about 250.
        Assert.Equal(left, pier.HPData.HpRatio, 0.05f);
    }

    [Fact]
    public void The_crabs_that_the_pier_has_called_let_a_pilot_walk_along_and_listen()
    {
        var pier = MeetPier(Mio);
        pier.HPData.SetCurrentHP(pier.HPData.MaxHP * 2 / 5);
        Until(() => pier.SummonManager.Summons.Count == 5, seconds: 60);
        // The pilot must be hurt once before the peace begins, which shows that her later safety
        // is a change and not mere distance.
        Until(() => Pilot.HPData.HpRatio < 1, seconds: 20);
        pier.HPData.SetCurrentHP(pier.HPData.MaxHP / 4);
        Until(() => pier.aiManager.currentAIName == "AI_pier_walk", seconds: 30);
        // Peace is checked twice in a row, through the walk and then through the stillness up to
        // the end, each time with a fresh reading of her life.
        AssertPeaceUntil(() => pier.aiManager.currentAIName == "AI_pier_still");
        AssertPeaceUntil(() => pier.isDead);

        // Compares the pilot's life shortly after the call with her life when isOver comes true,
        // which has to happen within 20 seconds after the first 3.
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
        // Index pairs each pilot with her place in the list. The second one deals 200 and the
        // others 100, so a boss that simply took the first pilot would fail.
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
        // With her own behaviour off she stays where she is put, and the hermit's choice does not
        // depend on her moves.
        other.aiManager.DisableAI(this, false);
        other.moveManager.MoveToPositionImmediately(lit.Position + new Vector3(30, 0, 20));
        // The hermit appears 4 away from the other pilot, but 34 along the field and 20 in depth
        // from the lit one, so its first choice is the other.
        var hermit = Spawn(Hermit, lit.Position.X + 34, lit.Position.Z + 20, thinks: true);
        Until(() => hermit.aiManager.unitAction.target == other, seconds: 5);
        Spawn(Ray, lit.Position.X + 20, lit.Position.Z, thinks: true);
        Until(() => lit.HPData.HpRatio < 1, seconds: 8);
        // The short limit ties the change of target to the ray's hit, since the hermit was still
        // after the other pilot before.
        Until(() => hermit.aiManager.unitAction.target == lit, seconds: 1);
    }

    [Theory]
    [InlineData(2230, 3)]
    [InlineData(2330, 3)]
    [InlineData(2111, 4)]
    [InlineData(2116, 6)]
    [InlineData(2118, 10)]
    public void Whoever_calls_for_help_does_not_fill_the_field(int caller, int most)
    {
        StartEmpty(Mio);
        Toughen(Pilot);
        var foe = Spawn(caller, Pilot.Position.X + 25, thinks: true);
        // At 45 percent, behaviour that waits for half life can begin at once.
        foe.HPData.SetCurrentHP((int)(foe.HPData.MaxHP * 0.45f));
        var crowd = 0;
        for (var second = 0; second < 150; second++)
        {
            Seconds(1);
            // Keeps the highest number seen at the end of any of the 150 seconds, not the number
            // at the end of the fight.
            crowd = Math.Max(crowd, foe.SummonManager.CurrentSummonsNumber);
        }

        // The lower bound matters as well: a foe that never called for help would otherwise pass.
        Assert.InRange(crowd, 1, most);
    }

    /// <summary>In each area one quick kind, and one that strikes seldom and hard, against what a player has there.</summary>
    [Theory]
    [InlineData(2011, 10, true)]
    [InlineData(2003, 17, true)]
    [InlineData(2006, 24, true)]
    [InlineData(2005, 31, true)]
    [InlineData(2522, 38, true)]
    [InlineData(2622, 45, true)]
    [InlineData(2721, 52, true)]
    [InlineData(2824, 60, true)]
    [InlineData(2010, 10, false)]
    [InlineData(2330, 24, false)]
    [InlineData(2430, 31, false)]
    [InlineData(2530, 38, false)]
    [InlineData(2630, 45, false)]
    [InlineData(2723, 52, false)]
    [InlineData(2823, 60, false)]
    public void Some_dodge_one_shot_in_ten_and_some_strike_twice_as_hard_one_time_in_eight(int monster, int level, bool dodges)
    {
        StartEmpty(Understudies.Send(15, level, mechaLevel: level));
        var foe = Spawn(monster);
        // The chance is the foe's own rate less the pilot's rate against it: dodging less hitting,
        // or critical hits less resistance to them.
        var chance = dodges
            ? foe.propertys.GetProperty("总闪避几率") - Pilot.propertys.GetProperty("总命中几率")
            : foe.propertys.GetProperty("总暴击几率") - Pilot.propertys.GetProperty("总暴抗几率");
        // The tolerance allows 0.06 to 0.14 for dodging and 0.085 to 0.165 for critical hits.
        Assert.Equal(dodges ? 0.1f : 0.125f, chance, 0.04f);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void The_road_roller_comes_back_no_further_than_it_began(int side)
    {
        const int Roller = 2530;
        StartEmpty(Mio, Sable);
        var edge = side > 0 ? Battle.GetSceneLimit(0).Y : Battle.GetSceneLimit(0).X;
        // Everything is placed from the edge inwards. With side 1 and an edge at 100, the pilot
        // stands at 95, the roller at 91 and the comrade behind it at 75. With side -1 the picture
        // is mirrored.
        Pilot.moveManager.Position = Pilot.Position with { X = edge - 5 * side };
        var (behind, roller) = (Units.players[1], Spawn(Roller, edge - 9 * side, Pilot.Position.Z));
        behind.aiManager.DisableAI(this, false);
        behind.moveManager.Position = roller.Position - 16 * side * Vector3.UnitX;
        // It must face the edge, and with it the pilot, before the skill is cast, or the comrade
        // would be the one in its way.
        roller.faceDirectionManager.SetDirection(edge, true);
        roller.aiManager.target = Pilot;

        Assert.True(roller.skillManager.CastSkill(0));
        Seconds(5);

        Assert.True(Lost(Pilot) > 0);
        Assert.Equal(0, Lost(behind));
        // The roller must be back where it was put, within 0.1. Together with the unhurt comrade
        // this shows that it does not roll on past its start.
        Assert.Equal(edge - 9 * side, roller.Position.X, 0.1f);
    }

    /// <summary>Crab, barnacle, octopus, flounder and clam shut themselves in; the puffer's light turns green.</summary>
    [Theory]
    [InlineData(2001, 0, 2)]
    [InlineData(2223, 1, 2)]
    [InlineData(2321, 1, 3)]
    [InlineData(2421, 0, 2)]
    [InlineData(2623, 1, 2)]
    [InlineData(2009, 0, 200901)]
    public void What_it_does_next_takes_off_the_sign_of_what_it_did_before(int monsterID, int skill, int sign)
    {
        StartEmpty(Mio);
        var monster = Spawn(monsterID);
        // The sign is added by hand and the monster does not think, so the skill cast below is the
        // only one that can take it off.
        monster.buffManager.Add(sign, monster.Entity);
        Assert.True(monster.skillManager.CastSkill(skill));
        Frames();
        Assert.False(monster.buffManager.HoldsAny([sign]));
    }

    /// <summary>A pilot may have thrown it down.</summary>
    [Fact]
    public void A_red_light_goes_out_when_it_lies_open()
    {
        const int Puffer = 2009, Red = 200901, Open = 2;
        StartEmpty(Mio);
        var puffer = Spawn(Puffer);
        // The first round only lights the red sign. The second and third show that each sign
        // removes the other, whichever came first.
        foreach (var (last, first) in new[] { (Red, Open), (Open, Red), (Red, Open) })
        {
            puffer.buffManager.Add(last, puffer.Entity);
            Frames();
            Assert.Equal((true, false), (puffer.buffManager.HoldsAny([last]), puffer.buffManager.HoldsAny([first])));
        }
    }

    /// <summary>Barnacle, octopus, flounder and clam.</summary>
    [Theory]
    [InlineData(2223, 222301)]
    [InlineData(2321, 232102)]
    [InlineData(2421, 242101)]
    [InlineData(2623, 262301)]
    public void Whoever_is_shaken_open_is_shut_no_more(int monsterID, int shut)
    {
        StartEmpty(Mio);
        var monster = Spawn(monsterID);
        foreach (var open in new[] { 2, 3 })
        {
            // The shut buff is added anew in each round, so both ways of being opened are tested
            // against a monster that has just been shut.
            monster.buffManager.Add(shut, monster.Entity);
            monster.buffManager.Add(open, monster.Entity);
            Frames();
            Assert.Equal((true, false), (monster.buffManager.HoldsAny([open]), monster.buffManager.HoldsAny([shut])));
        }
    }

    [Fact]
    public void A_flock_is_confused_when_its_leader_falls()
    {
        const int LeadGull = 2230, Gull = 2003, Confused = 223003;
        StartEmpty(Mio);
        var (leader, gull) = (Spawn(LeadGull), Spawn(Gull));
        // Ten times the full life leaves a wide margin over whatever reduces the damage, so the
        // leader surely falls.
        Hurt(leader, leader.HPData.MaxHP * 10);
        Frames(3);
        // The confusion must reach the gull and leave out the dead leader itself.
        Assert.Equal(
            (true, false, true),
            (leader.isDead, leader.buffManager.HoldsAny([Confused]), gull.buffManager.HoldsAny([Confused])));
    }

    [Theory]
    [InlineData(4, false)]
    [InlineData(14, true)]
    public void Right_below_the_hub_there_is_no_wind(float distance, bool isBlown)
    {
        const int Roc = 2112, Gale = 0;
        StartEmpty(Mio);
        // Only the distance differs between the cases: at 4 the pilot is too near for the wind, at
        // 14 it reaches her.
        var roc = Spawn(Roc, Pilot.Position.X + distance, Pilot.Position.Z);
        roc.faceDirectionManager.SetDirection(Pilot.Position.X, true);
        Assert.True(roc.skillManager.CastSkill(Gale));
        // The loss is read only after the whole cast, so a late gust counts too.
        Until(() => !roc.skillManager.IsSkillCasting(Gale), seconds: 6);
        Assert.Equal(isBlown, Lost(Pilot) > 0);
    }

    /// <summary>
    /// Starts the battle itself, so a test calls this in place of StartEmpty. The steered pilot is
    /// toughened for the long waits, and the pier stands 40 ahead of her and thinks.
    /// </summary>
    private MonsterUnit MeetPier(params int[] pilots)
    {
        const int Pier = 2118;
        StartEmpty(pilots);
        Toughen(Pilot);
        return Spawn(Pier, Pilot.Position.X + 40, thinks: true);
    }
}
