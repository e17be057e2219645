/*
 * Casts nodes that play motions, summon units, show effects or movies, and bend the clocks, then
 * checks what is seen on the stage and how long the skill goes on. Nodes are lent to a unit as a
 * skill; Cast starts them, and the tests advance the game by seconds, by frames or until a
 * condition holds. Several tests read the state shortly before and shortly after the moment when a
 * node should end. Others scale a clock first, to see whether the node follows it or puts it back.
 */
namespace Tideward.Tests.Battles;

/// <summary>Leaves that put something on the stage: motions and summons.</summary>
public sealed class StagingNodeTests : BattleTest
{
    private const int Buoy = 2004;

    public StagingNodeTests() => StartEmpty(Mio);

    /// <summary>
    /// Without aiming, the cast itself changes the animation once. After aiming the motion has been
    /// shown already, so the cast must add no second change.
    /// </summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void An_aimed_skill_is_wound_up_once(bool isAimed, int windUps)
    {
        var wind = new UnitPlayAnimation { animationName = "skill_1", equips = [EquipPartType.Pilot] };
        var skill = Lend(Pilot, wind, new() { playAnimInSelectTarget = isAimed });
        var (pilot, plays) = (Pilot.equipManager.pilot!, 0);
        if (isAimed)
        {
            // The state after aiming is rebuilt by hand: select mode is entered and left without a
            // return to idle, and skipSkill1Mode is set. The cast uses that flag up, which is why
            // it is expected to be false afterwards in both rows.
            Pilot.equipManager.StartSkillSelectMode();
            Seconds(0.5f);
            Pilot.equipManager.EndSkillSelectMode(resetToIdle: false);
            Pilot.skipSkill1Mode = true;
        }

        // Without this check, a missing animation would also give zero plays and let the aimed row
        // pass for the wrong reason.
        Assert.True(pilot.HasAnimation("skill_1"));
        // Attached after the aiming, so that changes made by select mode itself are not counted.
        pilot.eventDispatcher.AddListener<UnitEquipEvent>(UnitEquipEvent.ANIMATION_CHANGE, _ => plays++);
        skill.Cast();

        Assert.Equal((windUps, false), (plays, Pilot.skipSkill1Mode));
        Until(() => !skill.IsCasting);
    }

    /// <summary>It ends by the clock, and would be cut off.</summary>
    [Theory]
    [InlineData(0.6f)]
    [InlineData(1.5f)]
    public void A_motion_of_a_skill_has_its_own_pace_whatever_the_walk_before_it_had(float pace)
    {
        var foe = Spawn(Hermit);
        var body = foe.equipManager.equips[0];
        // Stands for the speed that a walk left behind. The cast must set it back to 1, whether it
        // was slower or faster.
        body.AnimationTimeScale = pace;
        Lend(foe, new UnitPlayAnimation { animationName = "fire" }).Cast();
        Assert.Equal(1, body.AnimationTimeScale);
    }

    [Fact]
    public void A_summon_takes_over_its_share_of_the_summoners_numbers()
    {
        const int Attack = 25;
        Pilot.propertys.AddProperty("召唤单位耐久增加百分比", 0.5f);
        var skill = Lend(Pilot, new CreateMonsterForUnit { monsterID = Hermit, offset = new(15, 0, 0) });
        var shares = skill.ActionSkill!.UnitActionData.summonsPropertyRatioList;
        // A row starts with the monster it applies to, followed here by a property and its share.
        // The shorter row for another monster comes first and must be passed over; the second
        // gives the Hermit half of the summoner's Attack.
        shares.AddRange([[Vendor, 9], [Hermit, Attack, 0.5]]);
        // A Hermit that nobody summoned serves as the measure: the added 0.5 makes the summon's
        // maximum HP 1.5 times as large.
        var usual = Spawn(Hermit, 60);

        skill.Cast();
        Until(() => !skill.IsCasting);

        var summon = Assert.Single(Pilot.SummonManager.Summons);
        Assert.Equal(Pilot.propertys.GetProperty(Attack) / 2, summon.propertys.GetProperty(Attack), 0.5f);
        Assert.Equal(1.5f * usual.HPData.MaxHP, summon.HPData.MaxHP, 1f);
    }

    /// <summary>
    /// With the pilot at depth 17 and an offset of 11, the plain sum would be 28, or -28 on the
    /// other side. The summon has to end up inside the walkable field all the same.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void Whoever_is_called_to_the_edge_of_the_field_stands_on_it(int side)
    {
        Pilot.moveManager.Position = Pilot.Position with { Z = 17 * side };
        Lend(Pilot, new CreateMonsterForUnit { monsterID = Buoy, offset = new(4, 0, 11 * side) }).Cast();
        Until(() => Pilot.SummonManager.Summons.Any());
        Assert.True(Walkable.Contains(Pilot.SummonManager.Summons.First().GroundPosition));
    }

    [Fact]
    public void A_hidden_unit_comes_back_with_its_bar_and_ring()
    {
        (bool, bool, bool) Looks() => (Pilot.equipManager.Visible, Pilot.hpBar!.Visible, Pilot.marks.bottomSign!.Visible);
        Lend(Pilot, new UnitHide { duration = 1 }).Cast();
        // The two readings lie on either side of the one-second duration, at 0.9 and at 1.1
        // seconds.
        Seconds(0.9f);
        Assert.Equal((false, false, false), Looks());
        Seconds(0.2f);
        Assert.Equal((true, true, true), Looks());
    }

    [Theory]
    [InlineData(nameof(UnitHide))]
    [InlineData(nameof(UnitEquipFire))]
    public void What_a_unit_does_waits_for_it_through_a_comrades_close_up(string kind)
    {
        // Attribute arguments must be constants, so the row carries a type name and the node is
        // built from it here.
        var skill = Lend(Pilot, kind == nameof(UnitHide)
            ? new UnitHide { duration = 1 }
            : new UnitEquipFire { equipType = EquipPartType.Arm, shooting = true, limitTime = 1 });
        skill.Cast();
        // Two seconds pass while the unit's time stands still, twice what either node needs. A
        // node that counted any other clock would have ended by then. Once time runs again, almost
        // the full second is still to come.
        Pilot.BattleTime.SetTimescale(0);
        Seconds(2);
        Assert.True(skill.IsCasting);
        Pilot.BattleTime.SetTimescale(1);
        Until(() => !skill.IsCasting, 1.1f);
    }

    [Fact]
    public void An_overlaid_motion_leaves_the_weapon_its_own()
    {
        var (piece, channel) = (Pilot.equipManager.pilot!, EquipMovieChannel.Channel3);
        // Remembers the motion on the piece's own channel, which the overlay on Channel3 must not
        // replace.
        var before = piece.GetAnimationName(piece.channel);
        var nod = Lend(Pilot, new UnitPlayAnimation { animationName = "skill_1", channel = channel, equips = [piece.type] });
        nod.Cast();
        Assert.Equal((before, "skill_1"), (piece.GetAnimationName(piece.channel), piece.GetAnimationName(channel)));
        Assert.True(piece.FSM.Enabled);
        // The report of a heavy hit must not break off an overlaid motion, and the channel is
        // cleared once the motion has run out.
        Pilot.eventDispatcher.DispatchEvent(UnitEvent.BE_HEAVY_HURTED);
        Frames(2);
        Assert.True(nod.IsCasting);
        Until(() => !nod.IsCasting);
        Assert.Null(piece.GetAnimationName(channel));

        // With no equips named, the motion must not appear on this piece, unlike in the first
        // cast.
        Lend(Pilot, new UnitPlayAnimation { animationName = "skill_1", channel = channel }).Cast();
        Assert.Null(piece.GetAnimationName(channel));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_a_node_that_waits_takes_its_effects_along(bool isOver)
    {
        Assets.Add("beacon.template", "Beacon\n  +DisplayEffect");
        var beacon = new CreateDisplay
        {
            effectData = { path = PrefabData.Create("Beacon") },
            finishImmediately = isOver,
            duration = 0.1f,
            removeEffect = true,
            removeEffectImmediately = true,
        };
        Lend(Pilot, beacon).Cast();
        Seconds(0.3f);
        // 0.3 seconds is three times the duration. The node that waits has removed its effect by
        // then, while the one that finished at once leaves it standing, although both carry the
        // same removal flags.
        Assert.Equal(isOver, Everywhere<DisplayEffect>().Any(static effect => effect.Node.Name.StartsWith("Beacon")));
    }

    [Fact]
    public void In_bullet_time_only_the_caster_moves()
    {
        var crab = Spawn(Hermit, 40);
        var stop = Lend(Pilot, new BulletTime());
        stop.Cast();
        // The others are slowed to a tiny fraction and not to exactly zero, while the caster keeps
        // full speed.
        Assert.Equal((1, 0.00001f), (Pilot.BattleTime.GetTimescale(), crab.BattleTime.GetTimescale()));
        stop.Stop();
        Assert.Equal(1, crab.BattleTime.GetTimescale());
    }

    [Fact]
    public void The_other_side_is_slow_for_as_long_as_the_clock_shows()
    {
        var slow = Lend(Pilot, new ShowTimeStopEffect { duration = 2, timeScale = 0.5f });
        slow.Cast();
        Seconds(1.8f);
        // Time is slowed for a whole camp here, read 0.2 seconds before the duration of 2 is over.
        Assert.Equal((1, 0.5f), (Battle.instance.time[Camp.Player], Battle.instance.time[Camp.Evil]));
        Until(() => !slow.IsCasting, seconds: 0.5f);
        Assert.Equal(1, Battle.instance.time[Camp.Evil]);
    }

    [Fact]
    public void The_other_side_stands_still_while_a_skill_has_the_stage()
    {
        var clocks = Battle.instance.time;
        // A value other than 1 is set beforehand, so the end of the skill must restore what it
        // found and not simply reset the clock.
        clocks.SetTimeScale(Camp.Evil, 0.5f);
        var feature = new UnitPlayerSkillFeature();
        var skill = Lend(Pilot, feature);
        skill.Cast();
        Assert.InRange(clocks[Camp.Evil], 0, 0.001f);
        // The end is signalled to the node found in the skill's own behaviour tree, not through
        // the feature variable handed to Lend.
        GameAction.GetAction<UnitPlayerSkillFeature>(
            skill.ActionSkill!.UnitActionData.Node.Get<ActionBehaviorTree>()!.actionData)!
            .OnSkillFeatureEnd();
        Until(() => !skill.IsCasting, 0.5f);
        Assert.Equal(0.5f, clocks[Camp.Evil]);
    }

    [Fact]
    public void A_skill_waits_for_its_movie()
    {
        var skill = Lend(
            Pilot, new Sequence { childActions = [new UnitPlayVideo { videoName = "SampleMovie" }, new UnitShowVideo()] });
        skill.Cast();
        // Halfway into the first second both must still be running: the skill may not end while
        // the movie plays, and the movie may not outlast the skill.
        Seconds(0.5f);
        Assert.Equal((true, true), (skill.IsCasting, Hud.video.IsRunning));
        Until(() => !skill.IsCasting, 3);
        Assert.False(Hud.video.IsRunning);
    }

    [Fact]
    public void An_empty_box_is_picked_up_and_brings_nothing()
    {
        Lend(Pilot, new CreateItemBox { boxType = ItemBoxType.GoldBox, offsetPosition = new(5, 0, 0) }).Cast();
        var box = Assert.Single(Everywhere<BoxMovie>());
        Assert.Equal(5, box.Node.Position.X - Pilot.Position.X, 0.1f);
        // The test gives no order to collect the box; it must vanish by itself within five seconds
        // and leave the list of picked widgets empty.
        Until(() => !box.IsAlive(), seconds: 5);
        Assert.Empty(Battle.instance.dropMamager.PickedWidgets);
    }
}
