/*
 * Checks which units each target type picks when the first pilot asks. The constructor builds a
 * fixed group in which each unit has a letter and its own state of health. Meant asks for targets
 * and turns the answer into a sorted string of letters, so the order of picking does not matter.
 * Tests change life, properties or the marked target and then ask again.
 */
namespace Tideward.Tests.Battles;

public sealed class EffectTargetTests : BattleTest
{
    private readonly Dictionary<char, BaseUnit> named = [];

    /// <summary>
    /// The pilots a (who asks), b (scratched), c (badly hurt) and d (fallen); the summon s; the boss B and the hermit h.
    /// </summary>
    public EffectTargetTests()
    {
        StartEmpty(Mio, Sable, Wren, Oda);
        // False sorts before true, so the asking pilot comes first and gets the letter a.
        foreach (var (name, pilot) in "abcd".Zip(Units.players.OrderBy(pilot => pilot != Pilot)))
            named[name] = pilot;
        named['B'] = Spawn(Boss, 90);
        named['h'] = Spawn(Hermit, 80, 15);
        named['s'] = Spawn(Hermit, 70, -15, camp: Camp.Player);
        // Naming the pilot as owner is what makes this hermit count as a summon.
        named['s'].SetLifeTime(0, Pilot);
        // One point is enough to make b count as damaged, while a and s stay whole.
        named['b'].HPData.AddHP(-1);
        named['c'].HPData.SetCurrentHP(5);
        named['d'].DieCompel(null, false, true);
    }

    /// <summary>
    /// Number limits the ranked and random types only: OwnSide with 1 still gives four units.
    /// Asking for nine random allies gives each once, and asking for the three lowest gives just
    /// the two who are hurt. Without a trigger there is no hit target.
    /// </summary>
    [Fact]
    public void Each_type_means_its_own_units()
    {
        (BattleTargetType Type, int Number, string Meant)[] cases =
        [
            (BattleTargetType.OwnSide, 1, "abcs"),
            (BattleTargetType.AllTeammates, 1, "bc"),
            (BattleTargetType.EnemySide, 1, "Bh"),
            (BattleTargetType.RandomAllies, 9, "abcs"),
            (BattleTargetType.RandomEnemies, 9, "Bh"),
            (BattleTargetType.RandomDeadAlly, 1, "d"),
            (BattleTargetType.RandomDebuffedAlly, 1, ""),
            (BattleTargetType.LowestHpAlly, 3, "bc"),
            (BattleTargetType.LowestHpRatioAlly, 1, "c"),
            (BattleTargetType.MostHpLostAlly, 1, "c"),
            (BattleTargetType.LowestHpEnemy, 1, "h"),
            (BattleTargetType.AllBosses, 1, "B"),
            (BattleTargetType.AllSummons, 1, "s"),
            (BattleTargetType.HitTarget, 1, ""),
            (BattleTargetType.RecordedPoint, 1, ""),
        ];
        Assert.All(cases, row => Assert.Equal(row.Meant, Meant(row.Type, row.Number)));
    }

    [Fact]
    public void A_summons_takes_a_heal_only_when_nobody_else_needs_it()
    {
        named['s'].HPData.SetCurrentHP(1);
        Assert.Equal("c", Meant(BattleTargetType.LowestHpRatioAlly, 1));
        // The fallen d is left as she is, so the summon is the only living one still in need.
        foreach (var pilot in "abc")
            named[pilot].HPData.Reset();
        Assert.Equal("s", Meant(BattleTargetType.LowestHpRatioAlly, 1));
    }

    [Fact]
    public void Whom_the_player_points_out_goes_before_the_attacker()
    {
        var trigger = new TriggerInfo { attackUnit = named['B'].Entity };
        Assert.Equal("B", Meant(BattleTargetType.MarkedEnemyOrAttacker, 1, trigger: trigger));
        // The trigger still names B, so the marked enemy outranks it.
        Units.playerManager.ChangeGroupTarget(named['h']);
        Assert.Equal("h", Meant(BattleTargetType.MarkedEnemyOrAttacker, 1, trigger: trigger));
    }

    [Fact]
    public void A_property_ranks_the_damaged_only()
    {
        const int Attack = 25;
        Pilot.propertys.AddProperty("附加攻击", 20000);
        named['c'].propertys.AddProperty("附加攻击", 10000);

        // For these types the number is a property id. Pilot a has the highest attack but is
        // unhurt, so c with her 10000 is chosen.
        Assert.Equal("c", Meant(BattleTargetType.HighestPropertyAlly, Attack));
        Assert.Equal("b", Meant(BattleTargetType.LowestPropertyAlly, Attack));
    }

    [Fact]
    public void She_can_pass_herself_over()
    {
        Pilot.HPData.SetCurrentHP(1);
        Assert.Equal("a", Meant(BattleTargetType.LowestHpAlly, 1));
        // With a passed over, c and her 5 HP are the lowest.
        Assert.Equal("c", Meant(BattleTargetType.LowestHpAlly, 1, exceptHerself: true));
    }

    private string Meant(BattleTargetType type, int number, bool exceptHerself = false, TriggerInfo? trigger = null)
    {
        // The result is disposed on return, so its items are turned into text before that. A unit
        // without a letter makes First throw.
        using var targets = Pilot.Entity.GetComponent<EffectTarget>()!.GetTargets(type, trigger, number, exceptHerself);
        return string.Concat(targets.Items.Select(target => named.First(pair => pair.Value.Entity == target).Key).Order());
    }
}
