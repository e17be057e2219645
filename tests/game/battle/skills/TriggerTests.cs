namespace Tideward.Tests.Battles;

public sealed class TriggerTests : BattleTest
{
    private const int Id = 9001, Elite = 2010;

    private readonly MonsterUnit owner;
    private int firings;

    public TriggerTests()
    {
        StartEmpty(1);
        owner = Spawn(Elite, Pilot.Position.X + 60);
        owner.eventDispatcher.AddListener<UnitEvent>(
            UnitEvent.TRIGGER_SPECIAL_EFFECT, fired => firings += fired.skillSpecialEffectID >= Id ? 1 : 0);
    }

    [Theory]
    [InlineData(1, 0, 0, 6)]
    [InlineData(0, 0, 0, 0)]
    [InlineData(1, 1500, 0, 3)]
    [InlineData(1, 0, 2, 2)]
    public void Chance_cool_down_and_limit_thin_out_six_hits_a_second_apart(float chance, int coolDown, int limit, int expected)
    {
        Give(new SkillSpecialEffectData
        {
            EffectTriggerEvent = EffectTriggerEvent.GetHurt,
            SkillTriggerProb = chance,
            SkillTriggerCD = coolDown,
            TriggerTimes = limit,
        });
        for (var hit = 0; hit < 6; hit++)
        {
            Hurt(owner, 1);
            Seconds(1);
        }
        Assert.Equal(expected, firings);
    }

    [Fact]
    public void Falling_through_a_share_fires_once_and_a_condition_asks_each_time()
    {
        Give(
            new() { EffectTriggerEvent = EffectTriggerEvent.HpRatioBelow, SkillTriggerrPara = [0.85] },
            new()
            {
                EffectTriggerEvent = EffectTriggerEvent.GetHurt,
                EffectImpactCondition = EffectImpactCondition.SelfHp,
                SkillTriggerrPara = [0, 0.85],
            });
        foreach (var expected in new[] { 0, 1, 2, 3 })
        {
            Hurt(owner, owner.HPData.MaxHP / 10);
            Assert.Equal(expected, firings);
        }
    }

    [Fact]
    public void An_effect_that_follows_itself_does_not_run_away()
    {
        Give(
            new() { EffectTriggerEvent = EffectTriggerEvent.GetHurt },
            new() { EffectTriggerEvent = EffectTriggerEvent.FollowEffect, SkillTriggerrPara = [Id, Id + 1] });
        Hurt(owner, 1);
        Assert.Equal(2, firings);
    }

    private void Give(params SkillSpecialEffectData[] rows)
    {
        foreach (var (index, row) in rows.Index())
            row.ID = Id + index;
        DatasManager.ReceiveFromBaseDatas([rows]);
        foreach (var row in rows)
            owner.skillManager.AddSkillEffect(row.ID);
    }
}
