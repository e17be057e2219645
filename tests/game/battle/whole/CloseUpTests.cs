/*
 * Measures whether a close-up shortens or bends what other units are doing. Compare is the core:
 * its inner Watch casts a skill once undisturbed and then once for each of the Moments with a
 * close-up in between, and any difference in duration, final place or number of blows becomes a
 * line of text. The tests feed it single action nodes, the dashes of monsters and the dashes of
 * pilots, and fail if any line comes back. Two further tests time a changed speed and a protection
 * from death by hand. Time is counted only while the battle is not paused, so the close-up itself
 * adds nothing.
 */
using System.Reflection;

namespace Tideward.Tests.Battles;

/// <summary>
/// The close-up of a main skill freezes everybody but its pilot. Whatever they were doing is as long, and leads as far, as if
/// nobody had cast anything.
/// </summary>
public sealed class CloseUpTests : BattleTest
{
    /// <summary>
    /// Longest ends the watching of a cast that does not finish, and Slack is the difference in
    /// seconds that two runs may show.
    /// </summary>
    private const float Longest = 20, Slack = 0.06f;

    private static readonly Vector3 Distance = new(25, 0, 0);
    private static readonly float[] Moments = [0.15f, 0.5f, 0.85f];

    /// <summary>Each node that has a duration of its own, or reaches a place.</summary>
    private static readonly GameAction[] Nodes =
    [
        new WaitAction { time = 1 },
        new UnitMoveToTargetPosition { targetType = BattleTargetType.Caster, offset = new(15, 0, 0), delayTime = 0.3f },
        new UnitMoveXZ { moveTime = 0.8f, xDirection = UnitXMoveDirection.Ahead, xDistance = 14 },
        new UnitMoveXZ { moveTime = 1, xDirection = UnitXMoveDirection.Ahead, xDistance = 12, resistance = 20 },
        new UnitMoveToward { speed = 20, resistance = 20, resistanceDelayTime = 0.3f },
        new Tideward.Battles.ActionTree.UnitFollowTarget { speed = 20 },
        new Tideward.Battles.ActionTree.UnitFollowTarget { speed = 10, followTime = 0.8f },
        new ThrowSelectedTarget(),
        new CreateLoopDisplay { effectData = new() { path = new() { asset = "AuraBuff" }, follow = true }, duration = 1 },
        new UnitPlayAnimation { animationName = "idle", loop = true, loopTime = 0, lifeTime = 1 },
        new UnitPlayAnimation { animationName = "skill_1" },
        new UnitHide { duration = 1 },
        new UnitStateChange { states = [UnitStates.SuperArmor], lifeTime = 1 },
        new FobidUnitBuffs { duration = 1 },
        new UnitAddReduceDamageShield { duration = 1 },
        new UnitEquipFire { equipType = EquipPartType.Arm, shooting = true, limitTime = 0.9f },
        new DamageEnemysInRange { rushTime = 0.6f },
        new TapScreenToDamageEnemies(),
        new ShowTimeStopEffect { duration = 2 },
    ];

    private readonly Vector3 field;

    public CloseUpTests()
    {
        StartEmpty(Mio, Sable);
        // The comrade is there to lend her close-up. Acting on her own, she would disturb what is
        // measured.
        Comrade.aiManager.DisableAI(this, false);
        Toughen(Pilot).propertys.battleProperty.HitBackResist = 1;
        // Compare puts the units back to this place, or to Distance from it, before each cast.
        field = Pilot.Position;
        Seconds(1);
    }

    private static BaseUnit Comrade => Units.players[1];

    [Fact]
    public void No_node_of_an_action_tree_loses_time_or_way()
    {
        var foe = Toughen(Spawn(Hermit, field.X + Distance.X, field.Z));
        List<string> faults = [.. Nodes.SelectMany(node => Compare(Pilot, foe, Lend(Pilot, node), node.GetType().Name))];
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void Every_node_that_lasts_is_tried()
    {
        // A cool-down, what is only given to somebody else, and what waits for a deadly hit.
        Type[] others = [typeof(TimeSinceLastExecution), typeof(CreateMonsterForUnit), typeof(UnitShake), typeof(UnitRevive)];
        var lasting = typeof(GameAction).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(GameAction)) && !type.IsAbstract && type.GetFields().Any(IsDuration));
        // Nodes has no entry of exactly this type, so it is added by hand.
        var tried = Nodes.Select(node => node.GetType()).Append(typeof(CreateDisplay));
        Assert.Equal("", string.Join(' ', lasting.Except(tried).Except(others).Select(type => type.Name)));

        // GetFields yields public fields only. A float such as lifeTime or followTime counts,
        // while speed does not.
        static bool IsDuration(FieldInfo field) =>
            field.FieldType == typeof(float) && (field.Name is "time" or "duration" || field.Name.EndsWith("Time"));
    }

    [Fact]
    public void No_monster_stops_half_way_through_a_rush()
    {
        var faults = new List<string>();
        var tried = new HashSet<int>();
        foreach (var kind in DatasManager.Gets<MonsterData>())
        {
            // Add returns false for a skill that was tried before, so a kind with nothing new is
            // skipped. Any stops at the first new one: with the new dashes 7 and 8 only 7 is
            // noted, though both are compared below.
            if (!kind.MonsterSkillID.Any(id => IsDash(id) && tried.Add(id)))
                continue;
            var monster = Toughen(Spawn(kind.ID, field.X + Distance.X, field.Z));
            foreach (var skill in monster.skillManager.activeSkills.OfType<Skill>().Where(skill => IsDash(skill.ID)))
                faults.AddRange(Compare(monster, Pilot, skill, $"{kind.Name}, {skill.Info.Name}"));
            Clear();
        }

        Assert.NotEmpty(tried);
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void Nor_does_a_pilot()
    {
        var foe = Toughen(Spawn(Reefer, field.X + Distance.X, field.Z));
        var faults = new List<string>();
        var mainSkills = DatasManager.Gets<TrunkSkillData>()
            .Where(row => row is { TrunkSkillType: TrunkSkillType.Active, TrunkSkillLevel: 1, PowerNeed: > 0 } && IsDash(row.ID));
        foreach (var row in mainSkills)
        {
            // The old skills have to go first, so that ActiveSkill is the one from this row.
            Pilot.skillManager.Clear();
            Pilot.skillManager.CreateSkills([row.ID]);
            faults.AddRange(Compare(Pilot, foe, Pilot.skillManager.ActiveSkill!, row.TrunkSkillName));
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void A_monster_keeps_the_pace_that_it_has_taken_up()
    {
        var monster = Spawn(Hermit, field.X + Distance.X, field.Z);
        monster.aiManager.RemoveDisable(this);
        Think(monster, "Sequence\n    UnitSetTempMoveSpeed moveSpeed=77 duration=2\n    Wait seconds=99");
        Until(() => monster.moveManager.Speed == 77);
        Seconds(0.5f);
        FilmComrade();
        Until(() => !Battle.IsTimePaused);
        // The tree sets the speed for 2 seconds. Before the close-up 0.5 have passed and now 1.2
        // more, 1.7 in all, so the speed must still hold. It has to end within the next 0.6, by
        // 2.3. Had the frozen time counted, it could be gone already.
        Seconds(1.2f);
        Assert.Equal(77, monster.moveManager.Speed);
        Until(() => monster.moveManager.Speed != 77, seconds: 0.6f);
    }

    [Fact]
    public void Whoever_cannot_fall_is_safe_for_as_long()
    {
        const int floats = 439004;
        var usual = SecondsSafe(film: false);
        Assert.InRange(usual, 1.4f, 1.6f);
        Assert.Equal(usual, SecondsSafe(film: true), Slack);

        float SecondsSafe(bool film)
        {
            Pilot.skillManager.AddSkillEffect(floats);
            // The hit takes her full health, so only the effect keeps her up. The second run finds
            // the monster of the first and spawns no other.
            Hurt(Pilot, Pilot.HPData.MaxHP, Units.enemys.FirstOrDefault() ?? Spawn(Hermit, field.X + Distance.X, field.Z));
            Frames();
            Assert.True(Pilot.stateManager[UnitStates.DeathImmune]);
            if (film)
                FilmComrade();
            var safe = 0f;
            // Frames under the close-up add nothing, so both runs should give the same sum of
            // about 1.5.
            for (; Pilot.stateManager[UnitStates.DeathImmune]; Frames())
                safe += Battle.IsTimePaused ? 0 : Clock.Delta;
            // Both runs share one pilot, so effect and lost health are undone for the next.
            Pilot.skillManager.RemoveSkillEffect(floats);
            Pilot.HPData.Reset();
            return safe;
        }
    }

    /// <summary>
    /// Films the comrade and not the unit under test, because the one who is filmed is not frozen.
    /// </summary>
    private static void FilmComrade()
    {
        var pilot = (PlayerUnit)Comrade;
        Hud.closeupManage.ShowCloseup(pilot, pilot.skillManager.ActiveSkill!, null);
    }

    /// <summary>
    /// A missing row or one without an action effect is no dash. Otherwise one moving node anywhere
    /// in its tree is enough.
    /// </summary>
    private static bool IsDash(int trunkSkill) =>
        DatasManager.Get<TrunkSkillData>(trunkSkill) is { SkillActionEffect: > 0 and var id }
        && GameAction.GetActions<UnitAction>(DatasManager.Get<SkillEffectData>(id)!.action)
            .Any(node => node is UnitMoveToTargetPosition or UnitMoveXZ or UnitMoveToward);

    /// <summary>Casts the skill alone, and then with a close-up in the midst of it, again and again.</summary>
    private IEnumerable<string> Compare(BaseUnit unit, BaseUnit foe, Skill skill, string name)
    {
        // The pilot stands at field and the other unit 25 away, whichever of them casts. As an
        // iterator, this method casts nothing until its result is enumerated.
        var start = Pilot == unit ? field : field + Distance;
        var goal = Pilot == foe ? field : field + Distance;
        var onTheWay = new List<float>();
        // This run must come first, as it fills onTheWay for the others.
        var usual = Watch(null);
        foreach (var moment in Moments)
        {
            // A caster that moves is frozen in the midst of its movement: with 40 moving frames,
            // 0.5 picks the time at index 20. One that stands still is frozen at that share of the
            // whole, so after 1 second of 2.
            var frozen = Watch(onTheWay.Count > 0 ? onTheWay[(int)(moment * onTheWay.Count)] : moment * usual.Seconds);
            if (MathF.Abs(frozen.Seconds - usual.Seconds) > Slack || frozen.Blows != usual.Blows
                || Vector3.Distance(frozen.Place, usual.Place) > 0.5f)
            {
                yield return $"{name}: {usual:0.00}; frozen after {moment:0%} of its way {frozen:0.00}";
            }
        }

        (float Seconds, Vector3 Place, int Blows) Watch(float? closeUpAt)
        {
            unit.SummonManager.RemoveAllSummons();
            Place(unit, start, goal);
            Place(foe, goal, start);
            (unit.aiManager.target, unit.aiManager.skillTarget, unit.aiManager.targetPosition) = (foe, foe, goal);
            Seconds(0.5f);
            // The same seed before each cast leaves the close-up as the intended difference
            // between the runs.
            Rng.Seed(5);
            // isUsual is settled now because closeUpAt also turns null in a frozen run, once its
            // close-up has been shown.
            var (seconds, blows, isUsual) = (0f, 0, closeUpAt is null);
            Action<UnitEvent> note = _ => blows++;
            unit.eventDispatcher.AddListener(UnitEvent.CREATE_DAMAGE, note);
            skill.Cast();
            while (!skill.ActionSkill!.IsEnableToCast && seconds < Longest)
            {
                // A comparison with null is false, so the usual run does not get in here and a
                // frozen one does so once.
                if (seconds >= closeUpAt)
                {
                    closeUpAt = null;
                    FilmComrade();
                }

                var before = unit.Position;
                Frames();
                if (isUsual && unit.Position != before)
                    onTheWay.Add(seconds);
                seconds += Battle.IsTimePaused ? 0 : Clock.Delta;
            }

            Frames();
            var place = unit.Position - start;
            // Blows that land within a second after the cast still count, so the listener stays
            // until then.
            Seconds(1);
            unit.eventDispatcher.RemoveListener(UnitEvent.CREATE_DAMAGE, note);
            return (seconds, place, blows);
        }
    }

    /// <summary>Some leave others behind.</summary>
    private static void Clear()
    {
        while (Units.enemys.Count > 0)
        {
            // Walks a copy, since units that die at once may drop out of the list during the loop.
            foreach (var unit in Units.enemys.ToList())
                unit.DieCompel(null, isExplode: false, immediately: true);
            Seconds(0.5f);
        }
    }

    private static void Place(BaseUnit unit, Vector3 at, Vector3 towards)
    {
        // A movement still under way would carry the unit off from its new place.
        unit.moveManager.StopMove(true);
        unit.moveManager.Position = at;
        unit.faceDirectionManager.SetDirection(towards.X, true);
    }
}
