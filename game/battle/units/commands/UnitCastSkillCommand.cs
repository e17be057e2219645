namespace Tideward.Battles.Units;

/// <summary>Lets the unit cast one of its skills. It has finished when the cast is over, or at once if the skill is not ready.</summary>
public sealed class UnitCastSkillCommand : UnitCommand
{
    public int index;

    public static UnitCastSkillCommand GetInstance(BaseUnit unit, int index) =>
        unit.Node.Add(new UnitCastSkillCommand { index = index });

    protected override void Effect() => unitThis!.skillManager.CastSkill(index);

    protected override void UpdateCommand()
    {
        if (!unitThis!.skillManager.IsSkillCasting(index))
            Finish();
    }
}
