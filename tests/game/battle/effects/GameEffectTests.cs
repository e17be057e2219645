/*
 * Casts game effects directly, with no skill around them, and checks what they do to properties,
 * health, position and the order of callbacks. Effect builds a MultiTargetEffect from a kind, a
 * target rule and bare numbers, with the current pilot's entity as its source, so a test needs
 * only to cast it and read the units. The composite test uses Step instead, a child whose
 * behaviour is set by a word and which writes its casts and stops into a list shared with the
 * parent's listeners. Comparing that list as one string checks both what happened and in which
 * order.
 */
namespace Tideward.Tests.Battles;

public sealed class GameEffectTests : BattleTest
{
    public GameEffectTests() => StartEmpty(Mio, Sable, Oda);

    [Fact]
    public void A_lasting_bonus_on_the_whole_side_is_taken_back_exactly()
    {
        var attack = DatasManager.Gets<PropertyData>().First(row => row.Name == "基础攻击").ID;
        // A local function, so each call reads the properties anew; the array kept in before is a
        // snapshot that later casts cannot change.
        float[] Attacks() => [.. Units.players.Select(pilot => pilot.propertys.GetProperty(attack))];
        var before = Attacks();

        var bonus = Effect(AddEffectType.PassivePropertyBonus, BattleTargetType.OwnSide, attack, 50);
        bonus.Cast();
        bonus.Cast();
        // Two casts with no stop between them stack, 50 + 50 = 100 for each pilot, and the single
        // Stop below must take back both.
        Assert.Equal(before.Select(value => value + 100), Attacks());
        bonus.Stop();
        Assert.Equal(before, Attacks());
        Assert.False(bonus.IsCasting);
    }

    [Fact]
    public void A_heal_for_the_weakest_passes_over_those_at_full_health()
    {
        var sturdiest = Units.players.MaxBy(pilot => pilot.HPData.MaxHP)!;
        // Having the highest maximum, she can still hold more HP than the others after losing 10.
        // A choice by plain HP among all could therefore give the heal to somebody who lacks
        // nothing. Of the 10 points lost, 4 come back, which leaves 6 missing.
        sturdiest.HPData.AddHP(-10);
        Effect(AddEffectType.RecoverHp, BattleTargetType.LowestHpAlly, 0, 4, 999).Cast();
        Assert.Equal(sturdiest.HPData.MaxHP - 6, sturdiest.HPData.HP);
    }

    [Fact]
    public void A_heal_ends_at_its_range()
    {
        // The patient stands 30 away. The heal with range 20 must leave all 10 points missing, and
        // the one with range 40 gives back 4, so 6 remain.
        var patient = Spawn(Hermit, Pilot.Position.X + 30, Pilot.Position.Z, camp: Camp.Player);
        patient.HPData.AddHP(-10);
        Effect(AddEffectType.RecoverHp, BattleTargetType.OwnSide, 0, 4, 20).Cast();
        Assert.Equal(10, Lost(patient));
        Effect(AddEffectType.RecoverHp, BattleTargetType.OwnSide, 0, 4, 40).Cast();
        Assert.Equal(6, Lost(patient));
    }

    [Fact]
    public void A_loss_of_hp_selects_every_enemy_and_can_kill()
    {
        MonsterUnit[] enemies = [Spawn(Hermit, 20), Spawn(Hermit, 30)];
        // A number in second place takes that many points, here 7. The 1 in first place, with no
        // second number, is enough to kill in the next cast.
        Effect(AddEffectType.LoseHp, BattleTargetType.EnemySide, 0, 7).Cast();
        Assert.All(enemies, enemy => Assert.Equal(enemy.HPData.MaxHP - 7, enemy.HPData.HP));
        Effect(AddEffectType.LoseHp, BattleTargetType.EnemySide, 1).Cast();
        Assert.All(enemies, enemy => Assert.True(enemy.isDead));
    }

    /// <summary>
    /// A child marked "ok" or "fails" reports inside its own cast, "later" completes when told to,
    /// and "lasts" runs until stopped. In the parallel row "lasts fails ok", child 0 keeps running,
    /// child 1 fails, child 0 is stopped, the whole fails, and child 2 is never cast. In "ok lasts
    /// lasts" the outer Stop ends children 1 and 2, and neither completed nor failed is heard.
    /// </summary>
    [Theory]
    [InlineData(true, "ok ok", "cast0 cast1 completed")]
    [InlineData(true, "fails ok", "cast0 failed")]
    [InlineData(true, "lasts ok", "cast0 stop0")]
    [InlineData(true, "later ok", "cast0 cast1 completed")]
    [InlineData(false, "ok ok", "cast0 cast1 completed")]
    [InlineData(false, "later ok", "cast0 cast1 completed")]
    [InlineData(false, "lasts fails ok", "cast0 cast1 stop0 failed")]
    [InlineData(false, "ok lasts lasts", "cast0 cast1 cast2 stop1 stop2")]
    public void A_composite_ends_once_and_leaves_no_child_in_force(bool inSequence, string children, string expected)
    {
        List<string> heard = [];
        CompositeEffect whole = inSequence ? new SequenceEffect() : new ParallelSuccessEffect();
        var steps = children.Split(' ').Select((way, index) => new Step(way, index, heard)).ToList();
        steps.ForEach(whole.AddChild);
        // Listeners must be in place before Cast, since children marked "ok" let the whole
        // complete before Cast returns.
        whole.OnCompleted += _ => heard.Add("completed");
        whole.OnFailed += _ => heard.Add("failed");
        whole.Init(Pilot.Entity, Pilot.Entity, null, null);
        whole.Cast();
        // In the sequence "later ok", this call completes child 0, and child 1 is cast and
        // completes from within it.
        steps.ForEach(step => step.Later());
        // A composite that has already ended must add nothing here; the rows that end in completed
        // or failed would otherwise show a further word.
        whole.Stop();
        Assert.Equal(expected, string.Join(' ', heard));
    }

    /// <summary>
    /// The distance is not proportional to what resistance leaves over: 0.9 would then give 0.4,
    /// which lies outside the tolerance around 1.
    /// </summary>
    [Theory]
    [InlineData(0, 4)]
    [InlineData(0.9f, 1)]
    [InlineData(1, 0)]
    public void A_unit_is_thrown_backwards_as_far_as_its_resistance_lets_it(float resistance, float distance)
    {
        var victim = Spawn(Hermit);
        victim.propertys.battleProperty.HitBackResist = resistance;
        // The sign is turned against the facing, so a throw backwards counts as positive whichever
        // way the victim looks.
        var (start, back) = (victim.Position.X, -(int)victim.Direction);
        var knock = new HitBackEffect();
        knock.Init(victim.Entity, Pilot.Entity, null, null);
        knock.Cast();
        // Long enough to land, too short for the pilot's first shot to shove it too.
        Seconds(0.25f);
        Assert.Equal(distance, (victim.Position.X - start) * back, 0.4f);
    }

    /// <summary>
    /// The numbers go into paramArray as they are, and their meaning depends on the kind. For
    /// RecoverHp the tests use the second as points and the third as range.
    /// </summary>
    private static MultiTargetEffect Effect(AddEffectType kind, BattleTargetType target, params double[] parameters) =>
        new(
            new GameEffectCreation { skillAssistType = kind, targetType = target, paramArray = parameters },
            new(), Pilot.Entity, null);

    private sealed class Step(string way, int index, List<string> heard) : AbstractGameEffect
    {
        public void Later()
        {
            if (way == "later")
                CallOnCompleted();
        }

        /// <summary>
        /// "lasts" and "later" match neither branch, so such a step is still casting when this
        /// returns.
        /// </summary>
        protected override void OnCast()
        {
            heard.Add($"cast{index}");
            if (way == "ok")
                CallOnCompleted();
            else if (way == "fails")
                CallOnFailed();
        }

        protected override void OnStop() => heard.Add($"stop{index}");
    }
}
