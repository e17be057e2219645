/*
 * Casts single effects on a quiet field with three pilots and compares attack or HP before and
 * after. The constructor starts the battle, and Effect builds each effect with the controlled
 * pilot as its caster.
 */
namespace Tideward.Tests.Battles;

public sealed class GameEffectTests : BattleTest
{
    public GameEffectTests() => StartEmpty(1, 2, 3);

    [Fact]
    public void A_lasting_bonus_on_the_whole_side_is_taken_back_exactly()
    {
        var attack = DatasManager.Gets<PropertyData>().First(row => row.Name == "基础攻击").ID;
        float[] Attacks() => [.. Units.players.Select(pilot => pilot.propertys.GetProperty(attack))];
        var before = Attacks();

        var bonus = Effect(AddEffectType.PassivePropertyBonus, BattleTargetType.OwnSide, attack, 50);
        bonus.Cast();
        bonus.Cast();
        // Two casts of 50 add up to 100, and a single Stop must take back both.
        Assert.Equal(before.Select(value => value + 100), Attacks());
        bonus.Stop();
        Assert.Equal(before, Attacks());
        Assert.False(bonus.IsCasting);
    }

    [Fact]
    public void A_heal_for_the_weakest_passes_over_those_at_full_health()
    {
        // The pilot with the most HP is the one hurt, because she can still have more left than
        // the others at full health. A choice by the bare number would miss her. She loses 10 and
        // gets 4 back, so 6 are missing.
        var sturdiest = Units.players.MaxBy(pilot => pilot.HPData.MaxHP)!;
        sturdiest.HPData.AddHP(-10);
        Effect(AddEffectType.RecoverHp, BattleTargetType.LowestHpAlly, 0, 4, 999).Cast();
        Assert.Equal(sturdiest.HPData.MaxHP - 6, sturdiest.HPData.HP);
    }

    [Fact]
    public void A_loss_of_hp_selects_every_enemy_and_can_kill()
    {
        MonsterUnit[] enemies = [Spawn(Hermit, 20), Spawn(Hermit, 30)];
        Effect(AddEffectType.LoseHp, BattleTargetType.EnemySide, 0, 7).Cast();
        Assert.All(enemies, enemy => Assert.Equal(enemy.HPData.MaxHP - 7, enemy.HPData.HP));
        // The second number is a flat amount, 7 above; a first number of 1 alone must take all
        // that is left.
        Effect(AddEffectType.LoseHp, BattleTargetType.EnemySide, 1).Cast();
        Assert.All(enemies, enemy => Assert.True(enemy.isDead));
    }

    private static MultiTargetEffect Effect(AddEffectType kind, BattleTargetType target, params double[] parameters) =>
        new(
            new GameEffectCreation { skillAssistType = kind, targetType = target, paramArray = parameters },
            new(), Pilot.Entity, null);
}
