/*
 * Lets pilots fight, follow and step aside by themselves and checks whom they attack, where they
 * stand and how the player's orders change that. Orders come through Units.playerManager, and
 * SetAutoFight puts the steered pilot under the same control as her comrades. Where a comrade is
 * picked with Single, the squad must have exactly two pilots, or the call throws. The two tests
 * that count shots around a mark set the watchfulness to 0 or 1, so that noticing it is not left
 * to chance.
 */
using Tideward.Debugging;

namespace Tideward.Tests.Battles;

public sealed class PilotMindTests : BattleTest
{
    public static TheoryData<int> Pilots => [.. Enumerable.Range(1, 6)];

    [Theory]
    [MemberData(nameof(Pilots))]
    public void Every_pilot_hunts_down_enemies_before_and_behind_her(int pilot)
    {
        StartEmpty(pilot);
        // One crab stands 30 ahead and the other 12 behind, on opposite sides in depth, so she
        // must turn round and change her line to finish both.
        MonsterUnit[] crabs = [Spawn(Hermit, Pilot.Position.X + 30, z: 12), Spawn(Hermit, Pilot.Position.X - 12, z: -12)];
        Units.SetAutoFight(true);
        Until(() => crabs.All(crab => crab.isDead), seconds: 60);
    }

    [Fact]
    public void The_others_attack_whom_the_player_points_out()
    {
        StartEmpty(Mio, Sable);
        var follower = Units.players.Single(pilot => pilot != Pilot);
        var (near, far) = (Spawn(Hermit, Pilot.Position.X + 20), Spawn(Hermit, Pilot.Position.X + 50));
        // The follower first picks the near crab by herself, which shows that the later change
        // comes from the player's order.
        Until(() => follower.aiManager.target == near, seconds: 3);
        Units.playerManager.ChangeGroupTarget(far);
        Seconds(1);
        Assert.Same(far, follower.aiManager.target);
        // The search for a skill's target must keep to the order too, even when neither range nor
        // battle line narrows the choice.
        Assert.Same(far, follower.aiManager.FindBestSkillTarget(checkRange: false, sameBattleLine: false));

        // In an automatic fight the leader is one of the others.
        Units.SetAutoFight(true);
        Until(() => Pilot.aiManager.target == far, seconds: 1);
    }

    [Theory]
    [InlineData(27)]
    [InlineData(34)]
    public void Who_throws_farther_than_the_picture_is_wide_comes_into_it(int girl)
    {
        StartEmpty(Understudies.Send(girl));
        var crab = Toughen(Spawn(Hermit, Pilot.Position.X + 46));
        Units.SetAutoFight(true);
        Seconds(4);
        // The crab does not think, so the gap shrinks from 46 only if she walks: at least 8
        // forward, but not nearer than 10.
        Assert.InRange(crab.Position.X - Pilot.Position.X, 10, 38);
        Until(() => Lost(crab) > 0, seconds: 5);
    }

    /// <summary>With the edge of the field at her back there is only the way past him.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_sniper_steps_away_from_whoever_comes_up_beside_her(bool isCornered)
    {
        StartEmpty(Mio, Sable);
        var sniper = Units.players.Single(pilot => pilot != Pilot);
        Spawn(Hermit, Pilot.Position.X + 40);
        // Cornered, she stands 1 from the left edge with the intruder 4 to her right, between her
        // and the open field. Otherwise he comes from the left, and she can simply walk on.
        if (isCornered)
            sniper.Position = sniper.Position with { X = Battle.GetSceneLimit().X + 1 };
        var intruder = Toughen(Spawn(Hermit, sniper.Position.X + (isCornered ? 4 : -4), z: sniper.Position.Z));
        // The intruder keeps still, so only the sniper herself can end the closeness.
        intruder.aiManager.DisableAI(this, false);
        // This first wait shows that she does count him as too near; without it the second could
        // pass from the start.
        Until(() => sniper.CheckAvoid(intruder, sniper.aiManager.unitAction.GetRangeData(EquipPartType.Arm)), seconds: 1);
        Until(() => !sniper.CheckAvoid(intruder, sniper.aiManager.unitAction.GetRangeData(EquipPartType.Arm)), seconds: 6);
    }

    [Fact]
    public void A_gathered_squad_stays_with_its_leader_and_an_engaged_one_attacks()
    {
        StartEmpty(2, 1);
        var follower = Units.players.Single(pilot => pilot != Pilot);
        Units.playerManager.mode = GroupActionMode.Gather;
        // The crab is there as a temptation: a follower who went for it would leave the distance
        // checked below.
        var crab = Spawn(Hermit, Pilot.Position.X + 70);
        Seconds(4);
        // The length of her own place in the marching order is the limit, so the bound follows the
        // formation if that changes.
        var marchingOrder = Units.playerManager.GetGroupOffest(follower).Length();
        Assert.InRange(Battle.GetGroundDistance(follower.Position, Pilot.Position), 0, marchingOrder);

        Units.playerManager.mode = GroupActionMode.Normal;
        Until(() => crab.HPData.HpRatio < 1, seconds: 15);
    }

    [Fact]
    public void Between_two_waves_a_gathered_squad_goes_ahead_to_the_edge_of_the_field()
    {
        StartEmpty(Mio, Sable);
        var follower = Units.players.Single(pilot => pilot != Pilot);
        Units.SetAutoFight(true);
        Units.playerManager.mode = GroupActionMode.Gather;
        // With no enemy on the field the leader must come within 3 of the right edge, and the
        // follower may then trail her by less than 20.
        Until(() => Pilot.Position.X > Battle.GetSceneLimit().Y - 3, seconds: 20);
        Until(() => follower.Position.X > Pilot.Position.X - 20, seconds: 5);
    }

    [Theory]
    [InlineData(GroupActionMode.Normal, true)]
    [InlineData(GroupActionMode.Gather, true)]
    [InlineData(GroupActionMode.Avoid, false)]
    public void Whoever_notices_a_mark_steps_off_it_and_told_to_avoid_holds_her_fire_until_the_blow(
        GroupActionMode order, bool firesOn)
    {
        StartEmpty(Mio);
        // At 1 in each mode the mark is noticed for certain, so the cases differ only in the order
        // given.
        Battle.configData.watchfulness = new() { engage = 1, gather = 1, avoid = 1 };
        var crab = Spawn(Hermit, Pilot.Position.X + 22);
        // The crab must live to the end, because the last wait needs something to shoot at.
        crab.stateManager.AddStateFlag(UnitStates.DamageImmune, this);
        Units.playerManager.mode = order;
        Units.SetAutoFight(true);
        Until(() => Pilot.equipManager.IsAttacking, seconds: 5);

        // Set before the area is shown, so that the mark lies where the pilot stands.
        crab.aiManager.targetPosition = Pilot.Position;
        crab.marks.ShowSkillArea(new() { attackType = RangeData.AttackType.ChosenArea, bombX = 4, bombZ = 25 });
        var mark = Assert.Single(Level.enemySkillAreas);
        Until(() => !mark.IsNeedAvoid(Pilot), seconds: 2);
        // The count of shots begins only after she has stepped off and half a second has passed,
        // so a shot fired on the way out is not counted.
        Seconds(0.5f);
        var shots = 0;
        Pilot.eventDispatcher.AddListener(UnitEquipEvent.CREATE_BULLET, (_, _) => shots++);
        Seconds(3);
        // She stays off the mark in all three cases, but only the order to avoid also silences
        // her.
        Assert.Equal((firesOn, false), (shots > 0, mark.IsNeedAvoid(Pilot)));

        mark.Hide();
        // Under the order to avoid, shots is still 0 here, so the wait shows that she resumes fire
        // once the mark is gone. In the other cases it is met at once.
        Until(() => shots > 0, seconds: 4);
    }

    [Theory]
    [InlineData(GroupActionMode.Avoid, false, true)]
    [InlineData(GroupActionMode.Avoid, true, false)]
    [InlineData(GroupActionMode.Normal, false, false)]
    public void Whom_the_player_tells_to_avoid_marked_ground_sees_what_she_would_overlook(
        GroupActionMode order, bool isAutomatic, bool holdsFire)
    {
        StartEmpty(Mio, Sable);
        // By herself a pilot overlooks every mark, and only one told by the player notices it. An
        // automatic fight does not count as being told, so only the first case holds fire.
        Battle.configData.watchfulness = new() { engage = 0, avoid = 0, told = 1 };
        var comrade = Units.players.Single(pilot => pilot != Pilot);
        var crab = Toughen(Spawn(Hermit, comrade.Position.X + 22, z: comrade.Position.Z));
        // The crab must not act, so that the one mark shown by the test is what the comrade
        // answers to.
        crab.aiManager.DisableAI(this, false);
        Units.playerManager.mode = order;
        Battle.IsAutoFight = isAutomatic;
        Units.SetAutoFight(isAutomatic);
        Until(() => comrade.equipManager.IsAttacking, seconds: 5);

        crab.aiManager.targetPosition = comrade.Position;
        crab.marks.ShowSkillArea(new() { attackType = RangeData.AttackType.ChosenArea, bombX = 4, bombZ = 25 });
        Seconds(1);
        var shots = 0;
        comrade.eventDispatcher.AddListener(UnitEquipEvent.CREATE_BULLET, (_, _) => shots++);
        Seconds(3);
        Assert.Equal(holdsFire, shots == 0);
    }

    [Theory]
    [InlineData(2630, 1)]
    [InlineData(2822, 0)]
    public void Where_a_blow_will_fall_is_marked_until_it_has_fallen_and_not_while_the_foe_recovers(int monster, int skill)
    {
        StartEmpty(Mio);
        var foe = Spawn(monster, Pilot.Position.X + 7);
        // The foe does not think, so it gets its target by hand before the skill is cast.
        foe.aiManager.target = Pilot;
        Assert.True(foe.skillManager.CastSkill(skill));
        Seconds(0.2f);
        // There must be exactly one mark, and the pilot must be standing in it, before the blow
        // falls.
        Assert.True(Assert.Single(Level.enemySkillAreas).IsNeedAvoid(Pilot));

        Until(() => Lost(Pilot) > 0, seconds: 3);
        // A short moment after the hit the mark must be gone, even if the foe is still busy with
        // the rest of its skill.
        Seconds(0.3f);
        Assert.Empty(Level.enemySkillAreas);
    }

    [Fact]
    public void Of_four_pilots_each_mark_is_overlooked_by_as_many_as_the_order_lets()
    {
        StartEmpty(Mio);
        var crab = Spawn(Hermit);
        var noticed = new int[4];
        for (var mark = 0; mark < 100; mark++)
        {
            // Each pass shows a new area, so it is decided anew who notices it.
            crab.marks.ShowSkillArea(new() { rangeX = 10, rangeZ = 3 });
            int[] who = [.. Enumerable.Range(0, 4).Where(place => crab.marks.skillArea!.IsNoticed(place, 0.5f))];
            // For each single mark at least one of the four places notices it and at least one
            // overlooks it, so the squad never acts as one.
            Assert.InRange(who.Length, 1, 3);
            foreach (var place in who)
                noticed[place]++;
        }

        // Over 100 marks each place must notice 30 to 70, so the watchful ones are not the same
        // every time.
        Assert.All(noticed, times => Assert.InRange(times, 30, 70));
    }
}
