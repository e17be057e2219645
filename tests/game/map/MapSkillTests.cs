/*
 * Tests the help a squad can call onto the map, such as shells, smoke and supplies. The private
 * Call spawns a skill right at an agent and starts its delay, without the map's slots; the last
 * two tests go through AimSkill, CallSkill and TakeSkill instead, where ammunition, pausing and
 * packing come in. Effects arrive later, so tests move the clock between a call and its check.
 */
using Tideward.Map;

namespace Tideward.Tests.Map;

public sealed class MapSkillTests : MapTest
{
    private const int Trees = 30102, TwoHearts = 20104, Smoke = 1;

    /// <summary>
    /// Looked up on each use, so it finds the piece of the map now being played.
    /// </summary>
    private NavAI Patrol => Map.GetAI("a")!;
    private NavAI Guard => Map.GetAI("c")!;

    [Fact]
    public void The_first_who_still_stands_speaks_for_her_squad()
    {
        Play(Trees);
        var (fallen, next) = (Squad.Pilots[0], Squad.Pilots[1]);
        // A stored Hp of 0 makes the first pilot count as fallen, so the voice has to be the
        // second one's.
        NavController.States[Squad.KeyOf(fallen)] = new() { Hp = 0 };
        Squad.Play(VoiceInner._findEnemy);
        var speaker = DataTools.GetGirlSkinDataByGrilId(next)!.GirlVoice;
        Assert.Contains(Game.instance.criManager.Node.GetAllBelow<SoundSource>(), source => source.Sheet == $"CV_{speaker}");
    }

    [Fact]
    public void Help_works_on_those_who_stand_there_when_it_comes()
    {
        Play(Trees);
        var sight = Patrol.LookRange;
        Call("SkillBombard", Guard);
        Frames(60);
        // Nothing may have happened yet after 60 frames; the shell takes half the guard's life
        // within the three seconds that follow.
        Assert.Equal(1, Guard.CurHP);
        Walk(Map.navTime + 3);
        Assert.Equal((0.5f, 1f), (Guard.CurHP, Squad.CurHP));

        var smoke = Call("SkillSmoke", Patrol);
        Walk(Map.navTime + 2);
        Assert.Equal(sight * 0.35f, Patrol.LookRange, 3);
        Patrol.PlaceAt(Place("4"));
        // The smoke is still there, so leaving it has to restore the full sight.
        Walk(Map.navTime + 0.2f);
        Assert.Equal(sight, Patrol.LookRange, 3);
        Walk(Map.navTime + 12);
        Assert.False(smoke.IsAlive());

        Squad.CurBulletNumber = 1;
        Squad.Hurt(-50);
        foreach (var help in (string[])["SkillShells", "SkillLunch", "SkillNet"])
            Call(help, Squad);
        // Checked before the clock moves: this effect is immediate, while ammunition and life are
        // read four seconds later.
        Assert.True(Squad.OpticInvisible);
        Walk(Map.navTime + 4);
        Assert.Equal((4, 0.7f), (Squad.CurBulletNumber, Squad.CurHP));
        Call("SkillBombard", Guard);
        // Counted after the call but before the shell falls. The guard is down to 0.5, so a second
        // hit removes it.
        var foes = Map.CountFoes();
        Walk(Map.navTime + 3);
        Assert.Equal(foes - 1, Map.CountFoes());
    }

    /// <summary>A patrol that has not noticed anything goes on walking until a shell falls.</summary>
    [Theory]
    [InlineData(Trees)]
    [InlineData(TwoHearts)]
    public void A_shell_that_is_called_onto_a_patrol_hits_it(int stage)
    {
        Play(stage);
        var hits = 0;
        for (var second = 1; second < 20; second += 4)
        {
            Walk(second);
            var walkers = Map.navAIs.Where(piece => piece is NavEnemy { OpticInvisible: false, NavMeshAgent.hasPath: true }).ToList();
            // Restores full life, since a shell from an earlier round may already have hurt the
            // same piece.
            walkers.ForEach(piece => piece.CurHP = 1);
            walkers.ForEach(piece => Call("SkillBombard", piece));
            Walk(second + 2.6f);
            Assert.All(walkers, piece => Assert.True(piece.CurHP < 1, $"{piece.Node.Name} at {second}"));
            hits += walkers.Count;
        }

        // Assert.All passes on an empty list, so this makes sure that some patrol was really
        // walking.
        Assert.NotEqual(0, hits);
    }

    [Fact]
    public void A_squad_waits_where_help_is_to_fall_unless_it_is_sent_on()
    {
        Play(Trees);
        Squad.Hurt(-50);
        Send(0, "D");
        Walk(1);
        var place = Squad.Node.Position;
        Call("SkillLunch", Squad);
        Walk(2);
        Assert.Equal(place, Squad.Node.Position);
        Again();
        Walk(4.1f);
        Assert.Equal(0.7f, Squad.CurHP);
        Assert.NotEqual(place, Squad.Node.Position);

        place = Squad.Node.Position;
        Call("SkillShells", Squad);
        // The order has to follow the call, since it is the new order that releases the squad from
        // waiting.
        Send(0, "D");
        Walk(4.5f);
        Assert.NotEqual(place, Squad.Node.Position);
    }

    [Fact]
    public void A_call_costs_ammunition_and_is_still_under_way_after_a_battle()
    {
        Play(Trees);
        Assert.Equal(Smoke, Map.SkillAt(0)?.ID);
        Map.AimSkill(0);
        Assert.False(Map.IsLive);
        Map.CancelSkill();
        Assert.Equal((true, 5), (Map.IsLive, Squad.CurBulletNumber));

        Map.AimSkill(0);
        Map.AimedSkill!.Node.Position = Place("D");
        Map.CallSkill();
        Assert.Equal((true, 4, false), (Map.IsLive, Squad.CurBulletNumber, Map.CanCall(0)));
        Walk(3);
        Again();
        // Still 4 after the reload: the call is neither charged again nor refunded.
        Assert.Equal((4, 1), (Squad.CurBulletNumber, Map.navSkills.Count));
        Assert.Equal((true, Place("D")), (Map.navSkills[0].released, Map.navSkills[0].Node.Position));
        Assert.True(Map.SecondsLeft(0) > 10);
    }

    [Fact]
    public void What_she_packed_the_last_time_is_packed_again()
    {
        Play(Trees);
        var (first, second) = (Map.SkillAt(0)!, Map.SkillAt(1)!);
        Map.TakeSkill(0, second);
        Play(Trees);
        // Taking the second help into slot 0 moves the first to slot 1, so the two swap and none
        // is packed twice.
        Assert.Equal((second, first), (Map.SkillAt(0), Map.SkillAt(1)));
    }

    private NavSkill Call(string help, NavAgent at)
    {
        var skill = Game.Load<Template>(help)!.Spawn<NavSkill>(Map.Node);
        // First throws if no row bears this name, so a misspelt help fails here.
        skill.Index = DatasManager.Gets<MapSkillData>().First(row => row.SkillName == help).ID;
        skill.Node.Position = at.Node.Position;
        skill.DelayRelease();
        return skill;
    }
}
