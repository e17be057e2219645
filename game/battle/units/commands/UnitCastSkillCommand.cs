namespace Tideward.Battles.Units;

/// <summary>Lets the unit cast one of its skills in a story. It has finished when the cast is over.</summary>
public sealed class UnitCastSkillCommand : UnitCommand
{
    public int index;

    public static UnitCastSkillCommand GetInstance(BaseUnit unit, int index) =>
        unit.Node.Add(new UnitCastSkillCommand { index = index });

    protected override void Effect()
    {
        if (!unitThis!.skillManager.CastAsTold(index))
            Game.battleLogger.Error($"{unitThis.Node.Name} has no skill {index} for the story, or is at it already.");
    }

    protected override void UpdateCommand()
    {
        if (!unitThis!.skillManager.IsSkillCasting(index))
            Finish();
    }
}
