/*
 * Tests how a crew changes a voyage: its chance, its length in seconds and who may still join.
 * Skills reach the result through two tables, a girl's UsedSkillIDs naming skill rows whose
 * EffectIds name effect rows, so a test defines both before it asks VoyageOdds. Defining a row
 * again under the same ID replaces it, which lets one test go through several effects. Where a
 * call takes tech it is null, so these numbers come from the crew alone.
 */
namespace Tideward.Tests;

public class VoyageOddsTests : GameTest
{
    /// <summary>Nobody's nature counts, unless a test says so.</summary>
    public VoyageOddsTests() => Define(new MCVNatureIdData { ID = 5 });

    [Fact]
    public void Her_skills_raise_the_chance_and_what_the_harbour_has_learned_shortens_the_way()
    {
        Define(new MCVGirlSkillEffectData { ID = 1, EffectType = 136, Param1 = 1, Param2 = 25 });
        Define(new MCVGirlSkillData { ID = 5, EffectIds = [1] });
        var mission = new ExpeditionMissionData { MissionAreaType = 1, MCVType = 4, NeedTime = 900, NeedRoleNum = 2 };
        var pilot = new ProtoGirl { Id = 12, UsedSkillIDs = [5] };
        Assert.Equal(25, VoyageOdds.Chance(mission, [pilot], tech: null));
        // The same skill on two girls counts twice: 25 + 25.
        Assert.Equal(50, VoyageOdds.Chance(mission, [pilot, new() { Id = 13, UsedSkillIDs = [5] }], tech: null));

        // The bold are good at sea without having learned anything.
        Define(new MCVNatureIdData { ID = 5, VoyageBonus = 10 });
        Define(new GirlData { ID = 14, MainNature = 5 });
        Assert.Equal(10, VoyageOdds.Chance(mission, [new() { Id = 14 }], tech: null));

        Define(new MCVGirlSkillEffectData { ID = 1, EffectType = 135, Param1 = 1, Param2 = 15 });
        // Effect 135 takes 15 percent off the time: 900 * 85 / 100 = 765.
        Assert.Equal(765, VoyageOdds.Seconds(mission, [pilot], tech: null));
        // Skill 6 points to effect 2, which this test does not define, so it is left out of the
        // skills that help.
        Define(new MCVGirlSkillData { ID = 6, EffectIds = [2] });
        pilot.UsedSkillIDs.Add(6);
        Assert.Equal([5], VoyageOdds.SkillsFor(mission, pilot, [pilot]).Select(skill => skill.ID));
    }

    /// <summary>An hour and a minute are no two hours.</summary>
    [Theory]
    [InlineData(59, "59M")]
    [InlineData(60, "1:00")]
    [InlineData(61, "1:01")]
    [InlineData(432, "7:12")]
    public void What_is_left_of_a_voyage_is_told_to_the_minute(int minutes, string told) =>
        Assert.Equal(told, Features.Voyages.ExpeditionPostTitle.TimeLeft(minutes));

    /// <summary>Wanted: a sniper beside her.</summary>
    [Fact]
    public void A_skill_that_needs_a_partner_helps_only_beside_one()
    {
        Define(new MCVGirlSkillEffectData { ID = 1, EffectType = 12, Param3 = (int)ProfessionType.Sniper, Param4 = 10 });
        Define(new MCVGirlSkillData { ID = 5, EffectIds = [1] });
        Define(
            new GirlData { ID = 1, ProfessionType = ProfessionType.Fighter },
            new GirlData { ID = 3, ProfessionType = ProfessionType.Sniper });
        var (pilot, partner) = (new ProtoGirl { Id = 1, UsedSkillIDs = [5] }, new ProtoGirl { Id = 3 });
        // Skills counts the skills that take effect. The pilot is a fighter, so alone she finds no
        // sniper in the crew.
        Assert.Equal(0, VoyageOdds.Skills(new(), pilot, [pilot]));
        Assert.Equal(1, VoyageOdds.Skills(new(), pilot, [pilot, partner]));
    }

    /// <summary>
    /// Effect 10 asks for less time than Param3 and effect 11 for more. Both bounds are strict, so
    /// at exactly 900 seconds neither helps.
    /// </summary>
    [Theory]
    [InlineData(10, 899, 30)]
    [InlineData(10, 900, 0)]
    [InlineData(11, 900, 0)]
    [InlineData(11, 901, 30)]
    public void Some_are_good_at_long_voyages_and_some_at_short_ones(int effect, int seconds, int chance)
    {
        Define(new MCVGirlSkillEffectData { ID = 1, EffectType = effect, Param3 = 900, Param4 = 30 });
        Define(new MCVGirlSkillData { ID = 5, EffectIds = [1] });
        var pilot = new ProtoGirl { Id = 12, UsedSkillIDs = [5] };
        Assert.Equal(chance, VoyageOdds.Chance(new() { NeedTime = seconds }, [pilot], tech: null));
    }

    [Fact]
    public void The_last_place_is_kept_for_the_profession_that_is_asked_for_and_somebody_has_the_level()
    {
        Define(
            new GirlData { ID = 1, ProfessionType = ProfessionType.Fighter },
            new GirlData { ID = 2, ProfessionType = ProfessionType.Fighter },
            new GirlData { ID = 3, ProfessionType = ProfessionType.Sniper });
        var mission = new ExpeditionMissionData { NeedRoleNum = 2, ProfessionLimit = [(int)ProfessionType.Sniper] };
        // Of two places one is still left for a sniper after a fighter joins the empty crew. Once
        // a fighter is aboard, the last place takes a sniper and refuses another fighter.
        Assert.True(VoyageOdds.HasPlaceFor(mission, [], new() { Id = 2 }));
        Assert.False(VoyageOdds.HasPlaceFor(mission, [new() { Id = 1 }], new() { Id = 2 }));
        Assert.True(VoyageOdds.HasPlaceFor(mission, [new() { Id = 1 }], new() { Id = 3 }));

        mission.LevelLimit = 5;
        // The first crew has the levels but no sniper, the second a sniper but nobody at level 5.
        // In the third, one member at 5 is enough although the other is at 4.
        Assert.False(VoyageOdds.HasCrew(mission, [new() { Id = 1, Level = 9 }, new() { Id = 2, Level = 9 }]));
        Assert.False(VoyageOdds.HasCrew(mission, [new() { Id = 1, Level = 4 }, new() { Id = 3, Level = 4 }]));
        Assert.True(VoyageOdds.HasCrew(mission, [new() { Id = 1, Level = 4 }, new() { Id = 3, Level = 5 }]));
    }
}
