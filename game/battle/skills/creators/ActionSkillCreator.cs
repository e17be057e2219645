namespace Tideward.Battles.Skills;

/// <summary>Builds bare action skills, which have no gauge and no special effects.</summary>
public sealed class ActionSkillCreator(SkillManager manager) : ISkillCreator
{
    public void CreateSkills(IEnumerable<int> skillIDs)
    {
        var container = manager.WeaponAnimatorSkillsContainer;
        foreach (var id in skillIDs)
            manager.AddActiveSkill(ActionSkill.Create(new ActionSkillInfo(id), container, manager.UnitEntity));
    }
}
