/*
 * Tests the conditions and triggers of action trees by lending a tree to a crab as a skill and
 * casting it. Most trees end in a harmless stacking buff, so the number of stacks tells how often
 * the tree got that far; the trigger tests watch a unit state instead. The constructor sets up
 * both fighters and the buff before each test, and Passes packs a single condition into such a
 * tree and answers whether it let the buff through.
 */
using Tideward.Battles.ActionTree.Triggers;
using Trigger = Tideward.Battles.ActionTree.Triggers.Trigger;

namespace Tideward.Tests.Battles;

/// <summary>
/// What a tree asks, and what it waits for. The unit that it runs for is an elite crab, with Mio as its target.
/// </summary>
public sealed class ConditionNodeTests : BattleTest
{
    /// <summary>
    /// ID of a buff defined in the constructor. It carries no state and stacks, so it can count
    /// without changing how the crab behaves.
    /// </summary>
    private const int Mark = 9001;

    private readonly MonsterUnit foe;

    public ConditionNodeTests()
    {
        StartEmpty(Mio);
        // Stands 30 from the pilot on the same Z, between the distances of 40 and 20 that the
        // distance condition is asked about.
        foe = Spawn(Reefer, Pilot.Position.X + 30, Pilot.Position.Z);
        foe.aiManager.target = Pilot;
        Define(new BuffData { ID = Mark, BuffState = (int)UnitStates.None, SameBuffType = SameBuffType.Stack });
    }

    /// <summary>
    /// A missing buff counts as 0, so this can be read before anything has been marked.
    /// </summary>
    private int Marks => foe.buffManager.GetBuffByID(Mark)?.OverlayNumber ?? 0;

    [Fact]
    public void Each_condition_tells_what_holds_from_what_does_not()
    {
        const DynamicContitionResult not = DynamicContitionResult.FailWhenTrue;
        const CheckMonsterType.CheckType isNone = CheckMonsterType.CheckType.NotInTypes;
        const BattleTargetType self = BattleTargetType.Caster;
        foe.stateManager.AddStateFlag(UnitStates.SuperArmor, this);
        // Gives the crab one summoned unit, which the two questions about the number of summons
        // rely on.
        Spawn(Hermit, 60).SetLifeTime(0, foe);
        (ConditionAction Asked, bool Holds)[] cases =
        [
            (new ProbabilitySuccess(), true),
            (new ProbabilitySuccess { probability = 0 }, false),
            (new BuffProbability(), false),
            (new TargetDistanceCondition { targetDistance = 40 }, true),
            (new TargetDistanceCondition { targetDistance = 20 }, false),
            (new IsTargetInState { state = UnitStates.SuperArmor }, true),
            (new IsTargetInState { state = UnitStates.SuperArmor, resultWhenBreaked = not }, false),
            (new IsTargetArmorBreaded(), false),
            (new IsTargetArmorBreaded { resultWhenBreaked = not }, true),
            (new CheckMonsterType { targetType = self, monsterTypes = [MonsterType.Elite] }, true),
            (new CheckMonsterType { targetType = self, monsterTypes = [MonsterType.Elite], checkType = isNone }, false),
            (new CheckMonsterType { monsterTypes = [MonsterType.Elite], checkType = isNone }, true),
            (new CheckSumonersNumber { compareType = CompareType.Equal, num = 1 }, true),
            (new CheckSumonersNumber { num = 1 }, false),
        ];
        Assert.All(cases, row => Assert.Equal(row.Holds, Passes(row.Asked)));
    }

    [Fact]
    public void A_tree_can_wait_between_its_deeds()
    {
        var skill = Lend(foe, new Sequence { childActions = [new TimeSinceLastExecution { time = 1 }, Marking()] });
        // The first cast passes because nothing has run before it. At 0.9 seconds the tree is
        // refused, and at 0.9 + 0.2 = 1.1 it passes, so the refused attempt does not start the
        // wait afresh.
        foreach (var (wait, marks) in new[] { (0, 1), (0.9f, 1), (0.2f, 2) })
        {
            Seconds(wait);
            skill.Cast();
            Assert.Equal(marks, Marks);
        }
    }

    [Fact]
    public void A_tree_answers_so_many_events_and_knows_whom_they_were_about()
    {
        var answer = new Sequence
        {
            childActions = [Marking(), new CreateBuff { buffID = Mark, targetType = BattleTargetType.Attacker }],
        };
        var skill = Lend(foe, new UnitEventTrigger { count = 2, eventTypes = [RoleEventType.GetHurt], childActions = [answer] });
        skill.Cast();
        Seconds(0.5f);
        Assert.Equal(0, Marks);

        for (var hit = 1; hit <= 3; hit++)
        {
            // Two hits before time moves on are answered once: the marks go 1, 2, 2 over three
            // rounds. With the second answer the count is used up and the skill ends by itself.
            Hurt(foe, 1);
            Hurt(foe, 1);
            Seconds(0.1f);
            Assert.Equal((Math.Min(hit, 2), hit < 2), (Marks, skill.IsCasting));
        }

        // The attacker was marked once per answer too, so the event's source reached the child
        // actions.
        Assert.Equal(2, Pilot.buffManager.GetBuffByID(Mark)!.OverlayNumber);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_trigger_holds_its_child_while_its_condition_holds(bool isInverse)
    {
        var skill = Lend(foe, new Trigger
        {
            triggerEvents = [new UnitLifeRatioEvent { ratio = 0.5f }],
            excuteWhenAllConditionsNoSatisfied = isInverse,
            childActions = [new UnitStateChange()],
        });
        skill.Cast();
        foreach (var share in new[] { 1, 0.4f, 0.6f, 0.2f })
        {
            foe.HPData.SetCurrentHP((int)(foe.HPData.MaxHP * share));
            Frames(3);
            // The comparison with 0.5 binds first, and != then flips it for the inverse trigger.
            // At a share of 0.4 the plain trigger holds the state and the inverse one does not.
            Assert.Equal(share < 0.5f != isInverse, foe.stateManager[UnitStates.SuperArmor]);
        }

        // In the plain case the last share, 0.2, leaves the state on, so stopping the skill has
        // something to undo.
        skill.Stop();
        Assert.False(foe.stateManager[UnitStates.SuperArmor]);
    }

    [Fact]
    public void A_condition_that_has_come_true_often_enough_stays_true()
    {
        var skill = Lend(foe, new Trigger
        {
            triggerEvents = [new UnitLifeRatioEvent { ratio = 0.5f, maxTriggerNum = 2 }],
            childActions = [new UnitStateChange()],
        });
        skill.Cast();
        // The share returns to 0.6 twice. After one trigger the state is dropped there; after the
        // second, maxTriggerNum is reached and the condition holds whatever the HP.
        foreach (var (share, holds) in new[] { (0.4f, true), (0.6f, false), (0.4f, true), (0.6f, true) })
        {
            foe.HPData.SetCurrentHP((int)(foe.HPData.MaxHP * share));
            Frames(3);
            Assert.Equal(holds, foe.stateManager[UnitStates.SuperArmor]);
        }
    }

    [Fact]
    public void What_holds_from_the_start_sets_a_trigger_off_with_the_next_change()
    {
        // HP is low before the cast, yet the condition is looked at on a change of HP, so losing a
        // single point is what sets it off.
        foe.HPData.SetCurrentHP(foe.HPData.MaxHP / 4);
        Lend(foe, new Trigger { triggerEvents = [new UnitLifeRatioEvent()], childActions = [new UnitStateChange()] }).Cast();
        Frames(3);
        Assert.False(foe.stateManager[UnitStates.SuperArmor]);
        foe.HPData.AddHP(-1);
        Frames(3);
        Assert.True(foe.stateManager[UnitStates.SuperArmor]);
    }

    [Fact]
    public void A_tree_waits_for_the_shot_and_for_the_end_of_a_motion()
    {
        var claws = foe.equipManager.GetEquipFSM<SingleMovieFSM>()!;
        Lend(foe, new UnitSpineEventTrigger { childActions = [Marking()] }).Cast();
        claws.Fire();
        Until(() => Marks == 1, seconds: 5);
        claws.StopFire();
        // The claws must be at rest before the second half, so that their own motion does not mix
        // with the one played below.
        Until(() => claws.state == EquipStates.Idle, seconds: 5);

        Lend(foe, new UnitAnimationEndTrigger { animationNames = ["hit"], childActions = [Marking()] }).Cast();
        Seconds(1);
        // The mark from the shot is still there; a count of 1 after a second shows that the new
        // trigger has not fired without its motion.
        Assert.Equal(1, Marks);
        foe.equipManager.PlayAnimation("hit", loop: false);
        Until(() => Marks == 2, seconds: 3);
    }

    private static CreateBuff Marking() => new() { buffID = Mark, targetType = BattleTargetType.Caster };

    /// <summary>
    /// Old buffs are cleared first so that the count starts at 0. Marks is read straight after the
    /// cast with no frame in between, so this suits conditions that answer at once.
    /// </summary>
    private bool Passes(ConditionAction asked)
    {
        foe.buffManager.Clear();
        Lend(foe, new Sequence { childActions = [asked, Marking()] }).Cast();
        return Marks == 1;
    }
}
