namespace Tideward.Battles.Skills;

/// <summary>
/// Builds a monster's skills: first its model's actions, then its row's other main skills. Its AI casts by that order.
/// </summary>
public sealed class MonsterSkillCreator(SkillManager manager, int[] trunkSkillIDs) : ISkillCreator
{
    public void CreateSkills(IEnumerable<int> skillIDs)
    {
        var mainSkills = trunkSkillIDs.Select(id => DatasManager.TryGet1<TrunkSkillData>(id)).OfType<TrunkSkillData>().ToList();
        foreach (var id in skillIDs)
        {
            if (mainSkills.FirstOrDefault(row => row.SkillActionEffect == id) is { } owner)
                manager.AddActiveSkill(Create(owner));
            else if (DatasManager.TryGet1<SkillEffectData>(id) is not null)
                manager.AddActiveSkill(ActionSkill.Create(new ActionSkillInfo(id), manager.Node, manager.UnitEntity));
            else if (DatasManager.Get<TrunkSkillData>(id) is { } row)
                AddMainSkill(row);
        }

        foreach (var row in mainSkills)
            AddMainSkill(row);
        if (manager.skills.Count == 0 && skillIDs.Any())
            Log.Error("技能个数为0！");
    }

    private void AddMainSkill(TrunkSkillData row)
    {
        if (manager.GetSkillByID(row.ID) is not null)
            return;
        if (row.TrunkSkillType == TrunkSkillType.Active)
            manager.AddActiveSkill(Create(row));
        else
            manager.AddPassiveSkill(Create(row));
    }

    private Skill Create(TrunkSkillData row) =>
        Skill.Create(new TrunkSkillInfo(row, SourceType.Driver), manager.Node, manager.UnitEntity);
}
