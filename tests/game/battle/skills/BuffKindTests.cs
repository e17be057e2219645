/*
 * Checks what single buff states do with their parameters, and which rules refuse or alter a buff
 * on its way in. The constructor runs before each test and leaves a monster that has already lost
 * 200 life, so heals have room to act and expected losses start from 200. Give writes a row under
 * one fixed id and adds it to that monster with the pilot as caster. Time then passes through
 * Seconds, and the result is read from life, properties or the list of buffs.
 */
namespace Tideward.Tests.Battles;

/// <summary>What each state makes of a buff's parameters, and the rules that change a buff before it is added.</summary>
public sealed class BuffKindTests : BattleTest
{
    private const int Id = 9001, Second = 9002;
    /// <summary>
    /// Numbers of properties, as the parameters of buffs and effects name them.
    /// </summary>
    private const int MaxHp = 21, ExtraAttack = 28;

    private readonly MonsterUnit holder;

    public BuffKindTests()
    {
        StartEmpty(Mio);
        holder = Spawn(Reefer, Pilot.Position.X + 70);
        Hurt(holder, 200);
        // A buff without any effect of its own, for the tests in which one buff brings or bans
        // another.
        Define(new BuffData { ID = Second, BuffState = (int)UnitStates.None });
    }

    [Theory]
    [InlineData(UnitStates.Burn, 1)]
    [InlineData(UnitStates.Corrosion, 1)]
    [InlineData(UnitStates.RatioHeal, -1)]
    public void Each_tick_takes_or_gives_a_share_for_each_stack(UnitStates state, int sign)
    {
        // The row is given twice, so two stacks of 0.002 make 0.004 of the full life for each
        // tick, cut to a whole number. A duration of 3000 with a gap of 1000 makes three ticks,
        // and the four seconds below outlast them.
        var row = new BuffData { BuffEffectPara = [MaxHp, 0.002, 1, 1], BuffDuration = 3000, BuffGap = 1000 };
        Give(state, row);
        Give(state, row);
        Seconds(4);
        Assert.Equal(200 + sign * 3 * (int)(holder.HPData.MaxHP * 0.004f), Lost(holder));
    }

    [Fact]
    public void Resistance_takes_the_sting_out_of_damage_over_time()
    {
        Give(UnitStates.Radiation, new() { BuffEffectPara = [MaxHp, 0.02], BuffDuration = 2000, BuffGap = 1000 });
        // Stops between the first tick at one second and the second at two, so the resistance is
        // added with one tick still to come.
        Seconds(1.5f);
        var burnt = Lost(holder);
        Assert.True(burnt > 210);

        holder.propertys.AddProperty("持续伤害抵抗", 1);
        Seconds(1);
        // Full resistance does not bring the tick down to nothing: it still takes 1.
        Assert.Equal(burnt + 1, Lost(holder));
    }

    [Fact]
    public void A_hit_is_answered_and_partly_healed_only_while_the_buffs_last()
    {
        var thorns = Give(UnitStates.ReflectDamage, new() { BuffEffectPara = [0.5] })!;
        Hurt(holder, 100);
        thorns.Stop();
        var balm = Give(UnitStates.HealOnHurt, new() { BuffEffectPara = [0.2, 5] })!;
        Hurt(holder, 100);
        balm.Stop();
        Hurt(holder, 100);

        // The first hit of 100 is reflected by half, which costs the pilot 50. The second is
        // healed by 100 * 0.2 + 5 = 25, the third not at all: 200 + 300 - 25 = 475.
        Assert.Equal((50, 475), (Lost(Pilot), Lost(holder)));
    }

    [Theory]
    [InlineData(UnitStates.AddSkill)]
    [InlineData(UnitStates.AddSkillEffect)]
    public void What_a_buff_lends_goes_with_it(UnitStates state)
    {
        // The skill and the effect share one id, so the same parameter fits both states: one lends
        // the skill that holds the effect, the other the effect itself.
        Define(new TrunkSkillData { ID = Second, TrunkSkillType = TrunkSkillType.Passive, SkillSpecialEffectID = [Second] });
        Define(new SkillSpecialEffectData
        {
            ID = Second,
            EffectTargetType = EffectTargetType.Self,
            AddEffectType = AddEffectType.PassivePropertyBonus,
            AddEffectPara = [ExtraAttack, 7],
        });

        var buff = Give(state, new() { BuffEffectPara = [Second] })!;
        Assert.Equal(7, holder.propertys.GetProperty(ExtraAttack));
        buff.Stop();
        Assert.Equal(0, holder.propertys.GetProperty(ExtraAttack));
    }

    [Fact]
    public void One_buff_can_bring_another_and_a_third_can_ban_that_for_a_time()
    {
        Give(UnitStates.AddBuff, new() { BuffEffectPara = [Second] });
        // The buff that brought the second one is no longer in the list itself, or there would be
        // two entries.
        Assert.Equal(Second, Assert.Single(holder.buffManager.buffs).ID);

        // The first parameter is the length of the ban, the second the banned id. A ban of 1
        // refuses the buff now and is over after 1.2 seconds.
        Give(UnitStates.ForbidBuff, new() { BuffEffectPara = [1, Second] });
        Assert.Null(holder.buffManager.Add(Second, Pilot.Entity));
        Seconds(1.2f);
        Assert.Empty(holder.buffManager.buffs);
        Assert.NotNull(holder.buffManager.Add(Second, Pilot.Entity));
    }

    /// <summary>
    /// A reach of -1 stands for an ordinary buff and 10 for an aura. The same harmful kind is
    /// refused as the former and taken as the latter, while super armour stops control and lets
    /// other harm through.
    /// </summary>
    [Theory]
    [InlineData(UnitStates.ImmuneAllDebuffs, BuffEffectType.Harmful, -1, false)]
    [InlineData(UnitStates.ImmuneAllDebuffs, BuffEffectType.Harmful, 10, true)]
    [InlineData(UnitStates.ImmuneAllDebuffs, BuffEffectType.Beneficial, -1, true)]
    [InlineData(UnitStates.SuperArmor, BuffEffectType.Control, -1, false)]
    [InlineData(UnitStates.SuperArmor, BuffEffectType.Harmful, -1, true)]
    public void An_immunity_refuses_its_kind_but_no_aura(UnitStates held, BuffEffectType type, float reach, bool isTaken)
    {
        holder.stateManager.AddStateFlag(held, this);
        Assert.Equal(isTaken, Give(UnitStates.None, new() { BuffEffectType = type, HaloRange = reach }) is not null);
    }

    [Fact]
    public void The_caster_lengthens_a_buff_and_the_holder_raises_its_limit()
    {
        // Of the added 2 and 5 seconds the 5 are taken back, so the buff lasts 1 + 2 = 3 seconds:
        // present at 2.9, gone at 3.2. The limit of 2 grows by 1, so five attempts end at three
        // stacks.
        Pilot.buffManager.AddExtraBuffDuration(Id, 2);
        Pilot.buffManager.AddExtraBuffDuration(Id, 5);
        Pilot.buffManager.RemoveExtraBuffDuration(Id, 5);
        holder.buffManager.AddExtraBuffOverlayNum(Id, 1);
        for (var times = 0; times < 5; times++)
            Give(UnitStates.None, new() { BuffDuration = 1000, OverlayLimit = 2 });

        Seconds(2.9f);
        Assert.Equal(3, holder.buffManager.GetBuffByID(Id)!.OverlayNumber);
        Seconds(0.3f);
        Assert.Empty(holder.buffManager.buffs);
    }

    [Fact]
    public void A_snapshot_carries_stacks_and_time_to_another_unit()
    {
        Give(UnitStates.None, new() { BuffDuration = 2000 })!.OverlayNumber = 3;
        Seconds(1.5f);

        // Half a second of the two is left when the snapshot is taken. If the copy began its time
        // anew, it would still be there 0.7 seconds later.
        Pilot.buffManager.SetBuffStates(holder.buffManager.GetBuffStates());

        Assert.Equal(3, Pilot.buffManager.GetBuffByID(Id)!.OverlayNumber);
        Seconds(0.7f);
        Assert.Null(Pilot.buffManager.GetBuffByID(Id));
    }

    [Theory]
    [InlineData(true, 0.1)]
    [InlineData(false, 40)]
    public void Life_can_ebb_away_at_intervals(bool isShare, double loss)
    {
        var row = new BuffData { BuffEffectPara = [loss, 500] };
        var info = new BuffEffectInfo();
        info.Init(row);
        AbstractBuffActionCreator creator = isShare ? new BuffHpRatioReduceRecover() : new BuffHpValueReduceRecover();
        var tree = creator.Create(row)!;
        // The tree gets its values from the info after it is built and before it is cast; the info
        // has to be filled from the row first.
        creator.Tune(tree, info);

        Lend(holder, tree).Cast();
        Seconds(1.3f);

        // The first loss comes at once and the others after 0.5 and 1 second, so 1.3 seconds hold
        // three. With a fixed loss of 40 that makes 200 + 120 = 320.
        Assert.Equal(200 + 3 * (int)(isShare ? holder.HPData.MaxHP * loss : loss), Lost(holder), 3d);
    }

    /// <summary>
    /// Overwrites id, state and stacking rule in the row it is handed, and defines the row again
    /// with each call, so one id can change its kind within a test. Returns null when the buff is
    /// refused.
    /// </summary>
    private IBuff? Give(UnitStates state, BuffData row)
    {
        (row.ID, row.BuffState, row.SameBuffType) = (Id, (int)state, SameBuffType.Stack);
        Define(row);
        return holder.buffManager.Add(Id, Pilot.Entity, new SourceData());
    }
}
