namespace Tideward.Battles.ActionTree;

/// <summary>Lends the unit skills while it runs.</summary>
public sealed class UnitAddSkill : HoldingAction
{
    public List<int> skillIDs = [];

    public override string ToString() => $"添加技能：{string.Join(',', skillIDs)}";

    protected override void Hold(BaseUnit unit) => unit.skillManager.CreateSkills(skillIDs);

    protected override void Release(BaseUnit unit) => skillIDs.ForEach(id => unit.skillManager.RemoveSkillByID(id));
}

/// <summary>Lends the unit special effects while it runs.</summary>
public sealed class UnitAddSkillEffect : HoldingAction
{
    public List<int> skillEffectIDs = [];

    public override string ToString() => $"添加技能效果：{string.Join(',', skillEffectIDs)}";

    protected override void Hold(BaseUnit unit) => skillEffectIDs.ForEach(id => unit.skillManager.AddSkillEffect(id));

    protected override void Release(BaseUnit unit) => skillEffectIDs.ForEach(id => unit.skillManager.RemoveSkillEffect(id));
}

/// <summary>Marks the moment in a skill's tree at which the special effects of its row take place.</summary>
public class ExcelEffects : UnitAction
{
    public event Action? OnEffectStart;

    public override void OnStart()
    {
        status = ActionStatus.Success;
        OnEffectStart?.Invoke();
    }

    public override string ToString() => "技能表辅助效果";
}

/// <summary>The same moment, in the tree of a skill that helps.</summary>
public sealed class ExcelAssistEffects : ExcelEffects;

/// <summary>The same moment, in the tree of a skill that hinders.</summary>
public sealed class ExcelControlEffects : ExcelEffects
{
    public override string ToString() => "技能表控制效果";
}

/// <summary>The same moment, in the tree of a skill that heals.</summary>
public sealed class ExcelRecoverEffects : ExcelEffects
{
    public override string ToString() => "技能表恢复效果";
}
