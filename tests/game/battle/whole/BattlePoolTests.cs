/*
 * Checks that a running fight allocates no memory, and that a damage record overwritten with a
 * blank one keeps none of its old values.
 */
using System.Reflection;

namespace Tideward.Tests.Battles;

public sealed class BattlePoolTests : BattleTest
{
    [Fact]
    public void Shots_hits_numbers_and_thinking_allocate_nothing()
    {
        StartEmpty(1, 2, 3, 4);
        // The ids 2001 to 2006 give z = 3, -3, -2, -1, 0 and 1, which spreads the monsters out.
        BaseUnit[] units = [.. Units.players, .. Enumerable.Range(2001, 6).Select(id => Spawn(id, z: id % 7 - 3, thinks: true))];
        foreach (var unit in units)
        {
            Toughen(unit);
            foreach (var buff in DatasManager.Gets<BuffData>())
                unit.buffManager.ForbidBuff(buff.ID);
        }

        Battle.IsAutoSkill = false;
        Battle.IsAutoFight = true;
        Units.SetAutoFight(true);
        // Pools and lists must reach their full size before the measurement, or their growth would
        // count as allocation.
        Seconds(300);
        var statistics = Battle.instance.battleStatistic.statisticData;

        AssertNoAllocation(() =>
        {
            var dealt = statistics.damageCreated;
            var hurt = statistics.hurtTimes;
            Seconds(5);
            // A fight that had died down would allocate nothing either, so damage must be both
            // dealt and taken.
            Assert.True(statistics.damageCreated > dealt && statistics.hurtTimes > hurt);
        });
    }

    [Fact]
    public void A_pooled_bullet_keeps_nothing_of_its_last_damage()
    {
        const BindingFlags Fields = BindingFlags.Instance | BindingFlags.Public;
        StartEmpty();
        var used = new DamageInfo { sourceUnit = Pilot };
        // Each field is moved off its default, so one that CopyFrom forgets shows up below.
        foreach (var field in typeof(DamageInfo).GetFields(Fields))
            field.SetValue(used, OtherThan(field.GetValue(used), field.FieldType));

        var blank = new DamageInfo();
        used.CopyFrom(blank);

        Assert.Null(used.sourceUnit);
        Assert.All(typeof(DamageInfo).GetFields(Fields), field => Assert.Equal(field.GetValue(blank), field.GetValue(used)));
    }

    /// <summary>
    /// Null matches none of the first patterns, so the declared type decides then.
    /// </summary>
    private static object? OtherThan(object? value, Type type) => value switch
    {
        bool flag => !flag,
        Enum => Enum.ToObject(type, 64),
        int or float => Convert.ChangeType(64, type),
        _ => type == typeof(IPropertys) ? Pilot.propertys : Activator.CreateInstance(type),
    };
}
