/*
 * Checks how skills and blueprints change a voyage's time and luck. The constructor defines two
 * pilots of one profession and a skill that points to effect 901, which each theory row then
 * defines for itself before it asks the mission. The blueprint test leaves the skills out and
 * reaches its effect through a tech level.
 */
namespace Tideward.Tests.Harbour;

public sealed class VoyageRuleTests : GameTest
{
    private const int Cook = 90, Welder = 91, Skill = 901;

    public VoyageRuleTests()
    {
        Define(
            new GirlData { ID = Cook, ProfessionType = ProfessionType.Sniper },
            new GirlData { ID = Welder, ProfessionType = ProfessionType.Sniper });
        Define(new MCVGirlSkillData { ID = Skill, EffectIds = [901] });
    }

    /// <summary>
    /// The time is odd on purpose, so that rounding shows: two pilots with 30 percent each leave 40
    /// percent of 3601, which is 1440.4 and counts as 1441.
    /// </summary>
    private static ExpeditionMissionData Mission => new() { ID = 1, MissionAreaType = 2, MCVType = 3, NeedTime = 3601 };

    /// <summary>Type and parameters of what both pilots can do, then the voyage's time, its luck, and what one of them is worth.</summary>
    [Theory]
    [InlineData(135, 2, 30, 0, 0, 1441, 0, 1)]
    [InlineData(135, 2, 60, 0, 0, 0, 0, 1)]
    [InlineData(137, 2, 30, 0, 0, 3601, 0, 0)]
    [InlineData(136, 2, 10, 0, 0, 3601, 20, 1)]
    [InlineData(138, 3, 10, 0, 0, 3601, 20, 1)]
    [InlineData(10, 0, 3, 3601, 5, 3601, 0, 0)]
    [InlineData(10, 0, 3, 3602, 5, 3601, 10, 1)]
    [InlineData(11, 2, 0, 3600, 5, 3601, 10, 1)]
    [InlineData(11, 1, 0, 3600, 5, 3601, 0, 0)]
    [InlineData(12, 0, 0, (int)ProfessionType.Sniper, 5, 3601, 10, 1)]
    [InlineData(12, 0, 0, (int)ProfessionType.Bomber, 5, 3601, 0, 0)]
    [InlineData(9, 2, 3, 0, 5, 3601, 0, 1)]
    public void Skills_help_where_they_are_meant_to(
        int type, int param1, int param2, int param3, int param4, int time, int luck, int worth)
    {
        // Both pilots share the effect, so a matching row adds up: luck 5 each gives 10. Type 10
        // needs a time below Param3, so 3601 fails against 3601 and passes against 3602.
        Define(new MCVGirlSkillEffectData { ID = 901, EffectType = type, Param1 = param1, Param2 = param2, Param3 = param3, Param4 = param4 });
        var crew = new[] { Cook, Welder }.Select(id => new ProtoGirl { Id = id, UsedSkillIDs = [Skill] }).ToList();
        Assert.Equal((time, luck, worth), (Mission.TimeFor(crew, null), Mission.LuckFor(crew, null), Mission.SkillsOf(crew[0], [])));
    }

    [Fact]
    public void A_blueprint_asks_once_for_a_profession()
    {
        Define(new MCVTechTreeLevelData { ID = 9011, TechId = 901, TechLevel = 1, Effect = 902 });
        Define(new MCVGirlSkillEffectData { ID = 902, EffectType = 12, Param3 = (int)ProfessionType.Sniper, Param4 = 7 });
        DatasManager.BeforeLoadStaticData();
        var crew = new[] { Cook, Welder }.Select(id => new ProtoGirl { Id = id }).ToList();
        // Two pilots have the profession, yet the luck is 7 and not 14.
        Assert.Equal(7, Mission.LuckFor(crew, new() { TechDic = { [901] = 1 } }));
    }
}
