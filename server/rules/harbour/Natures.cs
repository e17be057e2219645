namespace Tideward.Server;

/// <summary>The natures of pilots, and the skills that these teach them for the life in the base.</summary>
internal static class Natures
{
    public static void Grow(ProtoGirl pilot, int nature, int exp)
    {
        if (!pilot.NatureDic.TryGetValue(nature, out var grown))
            pilot.NatureDic[nature] = grown = new() { AttrId = nature };
        grown.AttrExp += exp;

        // The table has no level 0: the first step is that of level 1.
        while (DatasManager.TryGet1<MCVNatureUpdateData>(Math.Max(grown.AttrLvl, 1)) is { } level
            && grown.AttrExp >= level.UpgradeExp
            && DatasManager.Has<MCVNatureUpdateData>(grown.AttrLvl + 1))
        {
            grown.AttrExp -= level.UpgradeExp;
            grown.AttrLvl++;
            foreach (var skill in DatasManager.DataUtils.GetMCVNatureUnlockSkillDataS(pilot.Id, nature))
            {
                if (skill.NatureLevel == grown.AttrLvl)
                    Learn(pilot, skill.SkillID);
            }
        }
    }

    public static void Learn(ProtoGirl pilot, int skill)
    {
        if (pilot.KnowsBaseSkill(skill))
            return;
        (pilot.UsedSkillIDs.Count < ProtoGirl.BaseSkillsInUse ? pilot.UsedSkillIDs : pilot.UnusedSkillIDs).Add(skill);
    }
}
