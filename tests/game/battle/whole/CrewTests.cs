namespace Tideward.Tests.Battles;

/// <summary>Everybody who can come aboard fights with her own mecha and skills.</summary>
public sealed class CrewTests : BattleTest
{
    private const int Lent = 900;

    public static TheoryData<int> Pilots => [.. Enumerable.Range(12, 24)];

    [Theory]
    [MemberData(nameof(Pilots))]
    public void Each_pilot_hits_with_her_weapon_and_casts_her_skill(int id)
    {
        var row = DatasManager.Get<GirlData>(id)!;
        Define(new StoryGirlData
        {
            ID = Lent,
            GirlID = id,
            GirlSkin = row.BasicSkin,
            GirlLevel = 1,
            StarLevel = 1,
            SkillsLevel = [1, 1, 1, 1],
            BaseEquip1 = row.BaseEquip1,
            BaseEquip2 = row.BaseEquip2,
            BaseEquip3 = row.BaseEquip3,
            BaseEquip4 = row.BaseEquip4,
        });
        StartEmpty(Lent);
        var target = Spawn(Boss, Pilot.Position.X + 12, Pilot.Position.Z);
        target.HPData.AddMaxHp(1_000_000);
        target.HPData.Reset();

        Battle.IsAutoSkill = false;
        Battle.IsAutoFight = true;
        Units.SetAutoFight(true);
        Seconds(20);
        var byWeapon = Lost(target);
        Pilot.aiManager.target = target;
        Pilot.skillManager.ActiveSkill!.CoolDownImmediately();
        Assert.True(Pilot.skillManager.CastSkill(0));
        Seconds(2);

        var attack = Pilot.propertys.GetProperty("总攻击");
        Assert.True(byWeapon > 10 * attack && Lost(target) > byWeapon + attack);
    }
}
