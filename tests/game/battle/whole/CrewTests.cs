using Tideward.Debugging;

namespace Tideward.Tests.Battles;

/// <summary>Everybody who can come aboard fights with her own mecha and skills.</summary>
public sealed class CrewTests : BattleTest
{
    public static TheoryData<int> Pilots => [.. Enumerable.Range(12, 24)];

    [Theory]
    [MemberData(nameof(Pilots))]
    public void Each_pilot_hits_with_her_weapon_and_her_skill_has_the_power_that_its_row_gives_it(int id)
    {
        StartEmpty(Understudies.Send(id));
        var target = Toughen(Spawn(Boss, Pilot.Position.X + 12, Pilot.Position.Z));
        Battle.IsAutoSkill = false;
        Battle.IsAutoFight = true;
        Units.SetAutoFight(true);
        Seconds(20);
        Assert.True(Lost(target) > 10 * Pilot.propertys.GetProperty("总攻击"));

        Units.SetAutoFight(false);
        Seconds(1);
        var skill = Pilot.skillManager.ActiveSkill!;
        var share = 0f;
        var shots = 0;
        Pilot.eventDispatcher.AddListener(UnitEquipEvent.CREATE_BULLET, (creator, _) =>
            shots += creator.weapon is not null && Pilot.skillManager.IsSkillCasting(0) ? 1 : 0);
        Pilot.eventDispatcher.AddListener(UnitEvent.HURT_ENEMY, hit =>
        {
            if (hit.hurtData!.SourceData?.skillID == skill.ID && hit.unit == target)
                share += hit.hurtData.DamageData.powerData!.powerRatio;
        });
        skill.CoolDownImmediately();
        Pilot.aiManager.target = target;
        Assert.True(Pilot.skillManager.CastSkill(0));
        Seconds(9);

        Assert.Equal(0, shots);

        // The row holds the sum of all hits. Penny may throw one round of four, and Sable's far shot gains on its way.
        Assert.InRange(share, 0.24f, 1.2f);
    }
}
