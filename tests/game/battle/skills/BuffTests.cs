/*
 * Checks the life of a buff from being added to being removed: stacking, time, ticks, limits,
 * bans, end conditions, auras and shields. Each test starts with a fresh fight and a monster 60
 * away from the pilot. The local Define stores a row under the one id that Give then adds, so it
 * must come first, and a new row replaces the one before. Auras are added to their carrier through
 * a BuffInfo instead, and what they lend to others is read from haloBuffs.
 */
namespace Tideward.Tests.Battles;

public sealed class BuffTests : BattleTest
{
    /// <summary>
    /// The first id belongs to rows that the tests define themselves; the stun is taken from the
    /// game's own data.
    /// </summary>
    private const int Id = 9001, Stun = 1, ExtraAttack = 28;

    private readonly MonsterUnit holder;

    public BuffTests()
    {
        StartEmpty(1);
        holder = Spawn(Hermit, Pilot.Position.X + 60);
    }

    /// <summary>
    /// Read anew at each use, so the tests compare it with a value they noted before the buff.
    /// </summary>
    private float Attack => holder.propertys.GetProperty("总攻击");

    [Fact]
    public void Stacks_grow_to_their_limit_fall_away_one_by_one_and_leave_nothing()
    {
        var before = Attack;
        Define(UnitStates.ChangeProperty, new()
        {
            BuffEffectPara = [ExtraAttack, 50],
            SameBuffType = SameBuffType.Stack,
            OverlayLimit = 3,
            BuffDuration = 1000,
            DisapearByOverlay = true,
        });
        // Five attempts meet a limit of three, so the attack rises by 3 * 50 = 150.
        for (var times = 0; times < 5; times++)
            Give(holder);
        Assert.Equal(before + 150, Attack);

        // With this rule the end of the time takes one stack and starts the next second: two are
        // left after 1.5 seconds, none after 3.5.
        Seconds(1.5f);
        Assert.Equal(before + 100, Attack);
        Seconds(2);
        Assert.Equal(before, Attack);
        // Asked of the pilot, because copies are counted with the caster and not with the holder.
        Assert.Equal(0, Pilot.buffManager.GetBuffNum(Id));
    }

    /// <summary>
    /// The second stack comes at 1.5 seconds and the check at 2.5. A restarted time runs until 3.5,
    /// a kept one has ended at 2.
    /// </summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void Another_stack_restarts_the_time_unless_the_row_forbids_it(bool keepsTime, bool lasts)
    {
        Define(UnitStates.None, new()
        {
            BuffDuration = 2000,
            SameBuffType = SameBuffType.Stack,
            NoResetTimeWhenOverlay = keepsTime,
        });
        Give(holder);
        Seconds(1.5f);
        Give(holder);
        Seconds(1);
        Assert.Equal(lasts, holder.buffManager.GetBuffByID(Id) is not null);
    }

    /// <summary>
    /// Runs over the game's real data: it follows each effect that adds a buff to the target of a
    /// hit, and takes the buff's id from the first parameter.
    /// </summary>
    [Fact]
    public void Whatever_a_hit_leaves_on_somebody_ends()
    {
        var harms = DatasManager.Gets<SkillSpecialEffectData>()
            .Where(effect => effect is { EffectTargetType: EffectTargetType.HitTarget, AddEffectType: AddEffectType.AddBuff })
            .Select(effect => DatasManager.Get<BuffData>((int)effect.AddEffectPara[0])!).ToList();
        // Without this an empty selection would pass the next check unnoticed.
        Assert.NotEmpty(harms);
        // A buff with no duration, no end condition and no script has nothing that would ever end
        // it.
        Assert.DoesNotContain(harms, buff => buff is { BuffDuration: 0, BuffEndType: BuffEndType.None, Scripts: "" });
    }

    [Fact]
    public void A_buff_runs_on_its_holders_clock_and_not_while_the_fight_stands()
    {
        Define(UnitStates.None, new() { BuffDuration = 1000 });
        // At half speed the second lasts two. After 1.8 seconds 0.9 are used up, the eight seconds
        // of standstill add nothing, and 0.4 more bring it to 1.1.
        Battle.instance.time.SetTimeScale(Camp.Evil, 0.5f);
        Give(holder);
        Seconds(1.8f);
        Battle.instance.levelController.isLevelRunning = false;
        Seconds(8);
        Battle.instance.levelController.isLevelRunning = true;
        Assert.NotNull(holder.buffManager.GetBuffByID(Id));
        Seconds(0.4f);
        Assert.Null(holder.buffManager.GetBuffByID(Id));
    }

    /// <summary>
    /// Without a duration the heal acts a single time. With 5000 and a gap of 1000 the tick that
    /// falls together with the end still counts, which makes five times 10.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 10)]
    [InlineData(5000, 1000, 50)]
    public void A_heal_acts_once_or_on_every_tick_up_to_the_last(int duration, int gap, int healed)
    {
        Hurt(holder, 100);
        var before = holder.HPData.HP;
        Define(UnitStates.FixedHeal, new() { BuffEffectPara = [10], BuffDuration = duration, BuffGap = gap });
        Give(holder);
        Seconds(7);
        Assert.Equal(before + healed, holder.HPData.HP);
        Assert.Empty(holder.buffManager.buffs);
    }

    [Fact]
    public void A_buff_that_is_renewed_between_its_ticks_keeps_their_beat()
    {
        Hurt(holder, 100);
        var before = holder.HPData.HP;
        Define(UnitStates.FixedHeal, new()
        {
            BuffEffectPara = [10],
            BuffDuration = 5000,
            BuffGap = 1000,
            SameBuffType = SameBuffType.Reset,
        });
        // Renewed at 0, 0.7, 1.4, 2.1 and 2.8 seconds and checked at 3.5, with ticks at 1, 2 and
        // 3. If each renewal restarted the beat, no tick would come at all, since 0.7 is shorter
        // than the gap.
        for (var times = 0; times < 5; times++)
        {
            Give(holder);
            Seconds(0.7f);
        }

        Assert.Equal(before + 30, holder.HPData.HP);
    }

    [Fact]
    public void Bans_count_and_a_caster_has_only_so_many_copies()
    {
        Define(UnitStates.None, new() { TotalNumberLimit = 1 });
        // Two bans need two releases: after the first release the buff is still refused.
        holder.buffManager.ForbidBuff(Id);
        holder.buffManager.ForbidBuff(Id);
        holder.buffManager.UnfobidBuff(Id);
        Assert.Null(Give(holder));

        holder.buffManager.UnfobidBuff(Id);
        var first = Give(holder)!;
        // The limit counts the copies of one caster across holders. The pilot casts both, so the
        // one on the monster bars the one on herself until it is stopped.
        Assert.Null(Give(Pilot));
        first.Stop();
        Assert.NotNull(Give(Pilot));
    }

    [Fact]
    public void A_stun_holds_a_monster_for_its_time_but_never_a_boss()
    {
        holder.buffManager.Add(Stun, Pilot.Entity);
        Assert.False(holder.stateManager[UnitStates.CanMove]);
        Seconds(2.5f);
        Assert.True(holder.stateManager[UnitStates.CanMove]);
        // For a boss the buff is refused when it is added, so there is nothing that would have to
        // run out.
        Assert.Null(Spawn(Boss, 70).buffManager.Add(Stun, Pilot.Entity));
    }

    [Fact]
    public void A_buff_outlasts_so_many_hits_and_ends_on_the_next()
    {
        // The number tells how many hits the buff survives: with 2 it is still there after the
        // second and goes with the third.
        Define(UnitStates.None, new() { BuffEndType = BuffEndType.HurtCount, BuffEndParam = [2] });
        var buff = Give(holder)!;
        Hurt(holder, 1);
        Hurt(holder, 1);
        Assert.False(buff.IsRemoved);
        Hurt(holder, 1);
        Assert.True(buff.IsRemoved);
    }

    [Fact]
    public void Hits_of_her_summons_do_not_use_up_a_buff_for_her_own()
    {
        Define(UnitStates.None, new() { BuffEndType = BuffEndType.HitCount, BuffEndParam = [1] });
        var summon = Spawn(Hermit, 0, camp: Camp.Player);
        // Ties the summon to the pilot, which is what could make its hits count as hers.
        summon.SetLifeTime(0, Pilot);
        var buff = Give(Pilot)!;
        // Three hits would be more than enough to end the buff if they counted; afterwards her own
        // first hit is survived and her second ends it.
        for (var hit = 0; hit < 3; hit++)
            Hurt(holder, 1, by: summon);
        Hurt(holder, 1);
        Assert.False(buff.IsRemoved);
        Hurt(holder, 1);
        Assert.True(buff.IsRemoved);
    }

    [Fact]
    public void An_aura_that_heals_by_ticks_leaves_none_out_in_a_fight_full_of_hit_stops()
    {
        // A range of 0 sets no limit: the monster is healed though it stands 60 away.
        Define(UnitStates.FixedHeal, new() { BuffEffectPara = [10], BuffDuration = 10_000, BuffGap = 1000, HaloRange = 0 });
        Hurt(holder, 300);
        var before = holder.HPData.HP;
        Pilot.buffManager.Add(BuffInfo.Create().Init(Id, null, false, BattleTargetType.EnemySide), Pilot.Entity);
        // The monster's own clock stands for half of the 11 seconds. It still gets the ten ticks
        // of 10, so the beat of an aura does not follow the clock of the one it heals.
        for (var stop = 0; stop < 55; stop++)
        {
            holder.BattleTime.Freeze(0.1f);
            Seconds(0.2f);
        }

        Assert.Equal(before + 100, holder.HPData.HP);
    }

    /// <summary>In a container, warmed up, under a lid, in a shell, as a tree, covered.</summary>
    [Theory]
    [InlineData(200101)]
    [InlineData(262201)]
    [InlineData(262301)]
    [InlineData(222301)]
    [InlineData(232102)]
    [InlineData(242101)]
    public void What_monsters_do_for_themselves_can_be_voided_and_the_dead_take_nothing(int good)
    {
        holder.buffManager.Add(good, holder.Entity);
        holder.buffManager.ClearNegativeBuffs();
        Assert.True(holder.buffManager.HoldsAny([good]));
        holder.buffManager.ClearPositiveBuffs();
        Assert.False(holder.buffManager.HoldsAny([good]));
        holder.Die(null, true);
        Assert.Null(holder.buffManager.Add(good, holder.Entity));
    }

    [Fact]
    public void An_aura_reaches_whoever_comes_near_and_goes_with_its_owner()
    {
        Define(UnitStates.None, new() { HaloRange = 20, BuffEffectType = BuffEffectType.Harmful, IfDispel = true });
        var aura = Pilot.buffManager.Add(BuffInfo.Create().Init(Id, null, false, BattleTargetType.EnemySide), Pilot.Entity)!;
        // Stands 12 away and so within the range of 20, while the monster from the constructor
        // stays outside at 60.
        var near = Spawn(Hermit, Pilot.Position.X + 12, Pilot.Position.Z);
        Seconds(0.2f);
        Assert.Single(near.buffManager.haloBuffs);
        Assert.Empty(holder.buffManager.haloBuffs);

        // What harms the others is a good thing for its carrier.
        Pilot.buffManager.ClearNegativeBuffs();
        Assert.Single(near.buffManager.haloBuffs);

        aura.Stop();
        // Checked without letting time pass: stopping the aura takes back what it lent at once.
        Assert.Empty(near.buffManager.haloBuffs);
    }

    [Fact]
    public void An_aura_that_ends_takes_back_only_what_it_has_lent()
    {
        Define(UnitStates.None, new() { HaloRange = 0, SameBuffType = SameBuffType.Stack, OverlayLimit = 2 });
        // Two carriers on the player's side lend the same buff to the same monster. When one aura
        // stops, the other's share has to stay, and nothing is left after both.
        var auras = new BaseUnit[] { Pilot, Spawn(Hermit, 0, camp: Camp.Player) }.Select(owner => owner.buffManager.Add(
            BuffInfo.Create().Init(Id, null, false, BattleTargetType.EnemySide), owner.Entity)!).ToList();
        Seconds(0.2f);
        auras[1].Stop();
        Assert.Single(holder.buffManager.haloBuffs);
        auras[0].Stop();
        Assert.Empty(holder.buffManager.haloBuffs);
    }

    [Fact]
    public void A_shield_takes_bullets_until_it_breaks_and_its_buff_ends_with_it()
    {
        Define(UnitStates.Shield, new() { BuffEffectPara = [21, 0.1], BuffArtEffectID = 4 });
        var buff = Give(Pilot)!;
        // Noted before the shooting monster appears, so it is the value of the untouched shield.
        var full = Pilot.HPData.shieldValue;
        Spawn(Hermit, Pilot.Position.X + 8, Pilot.Position.Z, thinks: true);

        Assert.True(Shows("AuraShield"));
        Until(() => Pilot.HPData.shieldValue < full, seconds: 30);
        // The shield has lost strength by now while her life is still full: the hit has gone into
        // the shield alone.
        Assert.Equal(1, Pilot.HPData.HpRatio);
        Assert.Contains(Everywhere<SoundSource>(), sound => sound.CueName == "Shield_Hit");
        Until(() => buff.IsRemoved, seconds: 60);
        Assert.False(Pilot.stateManager[UnitStates.SuperArmor]);
        // The breaking has to appear within 0.2 seconds of the buff's end, and two seconds later
        // none of the three looks may be left.
        Until(() => Shows("ShieldBreak"), seconds: 0.2f);
        Until(() => !Shows("ShieldRise") && !Shows("AuraShield") && !Shows("ShieldBreak"), seconds: 2);

        static bool Shows(string look) => Everywhere<DisplayEffect>().Any(effect => effect.Node.Name.Contains(look));
    }

    [Fact]
    public void Auras_timers_and_triggers_allocate_nothing_while_they_wait()
    {
        // Ten minutes, so that the buff does not run out during the measurement.
        Define(UnitStates.None, new() { HaloRange = 0, BuffDuration = 600_000 });
        Pilot.buffManager.Add(BuffInfo.Create().Init(Id, null, false, BattleTargetType.EnemySide), Pilot.Entity);
        // Lets the first reach of the aura and other single allocations happen before the counting
        // starts.
        Seconds(3);
        AssertNoAllocation(() => Frames(10));
    }

    /// <summary>
    /// Sets id and state on the row it is given, whatever it held before, and hands it to the
    /// inherited method.
    /// </summary>
    private static void Define(UnitStates state, BuffData row)
    {
        row.ID = Id;
        row.BuffState = (int)state;
        Define(row);
    }

    /// <summary>
    /// The pilot is the caster even when the buff goes to herself, which the limits and hit counts
    /// above depend on. Returns null when the buff is refused.
    /// </summary>
    private static IBuff? Give(BaseUnit unit) => unit.buffManager.Add(Id, Pilot.Entity, new SourceData());
}
