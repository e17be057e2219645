/*
 * Casts the buff effects on the foe and counts the layers that Mark and Gift have afterwards. Both
 * come from the constructor's definitions: they stack and last 2 s, and Mark is harmful while Gift
 * is beneficial. Several tests alter a definition through DatasManager before the buff is added or
 * let time pass between casts, so the order of steps and the waits decide the result.
 */
namespace Tideward.Tests.Battles;

// What gives, takes and changes buffs.
public sealed partial class EffectKindTests
{
    /// <summary>
    /// Each row starts with one Mark and one Gift. For example, ChangeBuffLayers with 2 and -1
    /// gives 1 + 2 = 3 Marks and 1 - 1 = 0 Gifts. ForbidBuff also takes away a Mark that is already
    /// held.
    /// </summary>
    [Theory]
    [InlineData(AddEffectType.PurgeNegative, new double[0], 0, 1)]
    [InlineData(AddEffectType.DispelPositive, new double[0], 1, 0)]
    [InlineData(AddEffectType.RemoveBuff, new double[] { Gift }, 1, 0)]
    [InlineData(AddEffectType.AddBuffRandomTimes, new double[] { Mark }, 2, 1)]
    [InlineData(AddEffectType.AddRandomBuffs, new double[] { 1, 0, 3, 5, Gift }, 1, 4)]
    [InlineData(AddEffectType.ChangeBuffLayers, new double[] { Mark, 2, Gift, -1 }, 3, 0)]
    [InlineData(AddEffectType.ChangeBuffLayersByBuffCount, new double[] { Mark, Gift }, 0, 1)]
    [InlineData(AddEffectType.ForbidBuff, new double[] { 0, Mark }, 0, 1)]
    public void Buffs_come_and_go(AddEffectType kind, double[] numbers, int marks, int gifts)
    {
        Cast(AddEffectType.AddBuff, Mark, Gift);
        Cast(kind, numbers);
        Assert.Equal((marks, gifts), (Stacks(foe, Mark), Stacks(foe, Gift)));
    }

    [Fact]
    public void What_cannot_be_dispelled_stays()
    {
        DatasManager.Get<BuffData>(Mark)!.IfDispel = false;
        Cast(AddEffectType.AddBuff, Mark);
        Cast(AddEffectType.PurgeNegative);
        Assert.Equal(1, Stacks(foe, Mark));
    }

    [Fact]
    public void Enough_stacks_bring_a_second_buff_and_a_harmful_one_can_be_sent_back()
    {
        var stacking = Cast(AddEffectType.AddBuffByLayers, Mark, 2, Gift);
        Assert.Equal(0, Stacks(foe, Gift));
        // The first cast leaves one Mark, short of the two required. Casting the same effect again
        // reaches two and brings the Gift.
        stacking.Cast();
        Assert.Equal(1, Stacks(foe, Gift));

        foe.buffManager.Clear();
        (hit.eventType, hit.buff) = (UnitEvent.ADD_BUFF, Pilot.buffManager.Add(Mark, foe.Entity));
        // The trigger names the buff to send back. The foe was cleared before, so its single Mark
        // can only be the returned one.
        Cast(AddEffectType.ReflectDebuff);
        Assert.Equal((0, 1), (Stacks(Pilot, Mark), Stacks(foe, Mark)));
    }

    [Fact]
    public void A_buff_that_is_allowed_more_layers_loses_the_allowance_with_the_effect()
    {
        DatasManager.Get<BuffData>(Mark)!.OverlayLimit = 1;
        var allowance = Cast(AddEffectType.AddBuffLayers, Mark, 1);
        for (var times = 0; times < 3; times++)
            Cast(AddEffectType.AddBuff, Mark);
        // A limit of 1 plus one allowed layer stops three additions at 2.
        Assert.Equal(2, Stacks(foe, Mark));

        allowance.Stop();
        // Setting the number applies the limit again, which is back to 1, so the count drops to 1
        // and does not rise to 3.
        foe.buffManager.GetBuffByID(Mark)!.OverlayNumber++;
        Assert.Equal(1, Stacks(foe, Mark));
    }

    /// <summary>
    /// Mark is added while the pilot's extension of 1 s is active and lasts 3 s; Gift comes after
    /// it was stopped and lasts 2 s. Setting it back by 0.2 s moves its end to 2.2 s, between the
    /// checks at 2.1 s and 2.3 s. Without an id the number applies to what the foe holds.
    /// </summary>
    [Theory]
    [InlineData((double)Gift, 0.2)]
    [InlineData(0.2)]
    public void Buffs_are_stretched_for_a_caster_or_set_back_on_a_holder(params double[] setBack)
    {
        hit.beatedUnit = Pilot.Entity;
        var longer = Cast(AddEffectType.ExtendBuff, Mark, 1);
        foe.buffManager.Add(Mark, Pilot.Entity);
        longer.Stop();
        foe.buffManager.Add(Gift, Pilot.Entity);
        Seconds(1.5f);
        hit.beatedUnit = foe.Entity;
        Cast(AddEffectType.ExtendOrAddBuff, setBack);
        Seconds(0.6f);
        Assert.Equal((1, 1), (Stacks(foe, Mark), Stacks(foe, Gift)));
        Seconds(0.2f);
        Assert.Equal((1, 0), (Stacks(foe, Mark), Stacks(foe, Gift)));

        // Gift has run out by now, so the effect adds it instead of stretching it.
        Cast(AddEffectType.ExtendOrAddBuff, Gift, 9);
        Assert.Equal(1, Stacks(foe, Gift));
    }

    [Fact]
    public void A_ban_on_a_buff_ends_with_its_time()
    {
        Cast(AddEffectType.ForbidBuff, 1, Mark);
        Cast(AddEffectType.AddBuff, Mark);
        Assert.Equal(0, Stacks(foe, Mark));
        Seconds(1.1f);
        Cast(AddEffectType.AddBuff, Mark);
        Assert.Equal(1, Stacks(foe, Mark));
    }

    [Theory]
    [InlineData(AddEffectType.RefreshDebuff)]
    [InlineData(AddEffectType.RefreshBuff)]
    public void A_refreshed_buff_lasts_its_whole_time_again(AddEffectType kind)
    {
        // Both would end at 2 s. Mark is refreshed at 1.5 s and runs to 3.5 s, so at 3 s only Gift
        // is gone.
        Cast(AddEffectType.AddBuff, Mark, Gift);
        Seconds(1.5f);
        Cast(kind, Mark);
        Seconds(1.5f);
        Assert.Equal((1, 0), (Stacks(foe, Mark), Stacks(foe, Gift)));
    }

    [Fact]
    public void Code_can_add_a_buff_or_a_drawn_one_and_hears_of_a_refusal()
    {
        var refusals = 0;
        // Weight 0 rules Mark out, which makes the draw certain to give Gift.
        Try(new CreateRandomBuffEffect(new(), new() { buffIDs = [Mark, Gift], weightCoefficient = [0, 1] }));
        Try(new CreateBuffEffect(new(), Mark));
        Assert.Equal((1, 1, 0), (Stacks(foe, Mark), Stacks(foe, Gift), refusals));

        foe.buffManager.ForbidBuff(Mark);
        Try(new CreateBuffEffect(new(), Mark));
        Assert.Equal(1, refusals);

        // The failure handler is attached before the cast, so a refusal during the cast is
        // counted.
        void Try(AbstractGameEffect effect)
        {
            effect.Init(foe.Entity, Pilot.Entity, new SourceData(), null);
            effect.OnFailed += _ => refusals++;
            effect.Cast();
        }
    }
}
