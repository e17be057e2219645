namespace Tideward.Tests.Battles;

/// <summary>Leaves that put something on the stage: motions and summons.</summary>
public sealed class StagingNodeTests : BattleTest
{
    public StagingNodeTests() => StartEmpty(Mio);

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void An_aimed_skill_is_wound_up_once(bool isAimed, int windUps)
    {
        var wind = new UnitPlayAnimation { animationName = "skill_1", equips = [EquipPartType.Pilot] };
        var skill = Lend(Pilot, wind, new() { playAnimInSelectTarget = isAimed });
        var (pilot, plays) = (Pilot.equipManager.pilot!, 0);
        if (isAimed)
        {
            Pilot.equipManager.StartSkillSelectMode();
            Seconds(0.5f);
            Pilot.equipManager.EndSkillSelectMode(resetToIdle: false);
            Pilot.skipSkill1Mode = true;
        }

        Assert.True(pilot.HasAnimation("skill_1"));
        pilot.eventDispatcher.AddListener<UnitEquipEvent>(UnitEquipEvent.ANIMATION_CHANGE, _ => plays++);
        skill.Cast();

        Assert.Equal((windUps, false), (plays, Pilot.skipSkill1Mode));
        Until(() => !skill.IsCasting);
    }

    [Fact]
    public void A_summon_takes_over_its_share_of_the_summoners_numbers()
    {
        const int Attack = 25;
        Pilot.propertys.AddProperty("召唤单位耐久增加百分比", 0.5f);
        var skill = Lend(Pilot, new CreateMonsterForUnit { monsterID = Hermit, offset = new(15, 0, 0) });
        var shares = skill.ActionSkill!.UnitActionData.summonsPropertyRatioList;
        shares.AddRange([[Vendor, 9], [Hermit, Attack, 0.5]]);
        var usual = Spawn(Hermit, 60);

        skill.Cast();
        Until(() => !skill.IsCasting);

        var summon = Assert.Single(Pilot.SummonManager.Summons);
        Assert.Equal(Pilot.propertys.GetProperty(Attack) / 2, summon.propertys.GetProperty(Attack), 0.1f);
        Assert.Equal(1.5f * usual.HPData.MaxHP, summon.HPData.MaxHP, 1f);
    }
}
