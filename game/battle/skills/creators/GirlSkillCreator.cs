namespace Tideward.Battles.Skills;

/// <summary>Builds a pilot's skills from main-skill ids. Panel skills are only properties, and are left out.</summary>
public sealed class GirlSkillCreator(SkillManager manager) : ISkillCreator
{
    public void CreateSkills(IEnumerable<int> skillIDs)
    {
        foreach (var id in skillIDs)
        {
            if (id <= 0 || manager.GetSkillByID(id) is not null || DatasManager.Get<TrunkSkillData>(id) is not { } row)
                continue;
            if (row.TrunkSkillType == TrunkSkillType.Active)
                manager.AddActiveSkill(Create(row, SourceType.Driver));
            else if (row.TrunkSkillType == TrunkSkillType.Passive)
                manager.AddPassiveSkill(Create(row, SourceType.Skill));
        }
    }

    private Skill Create(TrunkSkillData row, SourceType source) =>
        Skill.Create(new TrunkSkillInfo(row, source), manager.Node, manager.UnitEntity);
}
