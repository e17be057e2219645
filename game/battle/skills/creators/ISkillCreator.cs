namespace Tideward.Battles.Skills;

/// <summary>Turns ids into skills and hands them to a unit's <see cref="SkillManager"/>.</summary>
public interface ISkillCreator
{
    void CreateSkills(IEnumerable<int> skillIDs);
}
