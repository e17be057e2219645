namespace Tideward.Battles.AI;

/// <summary>Writes the next index of a fixed round of skills into a variable. A unit has one place for all its rounds.</summary>
public sealed class UnitSequenceSelectSkill : UnitTask
{
    public Shared<List<int>> skillIndexs = new List<int>();
    public Shared<int> result = 0;

    protected override TreeStatus OnTick()
    {
        var round = skillIndexs.Value;
        if (round.Count == 0)
            return TreeStatus.Failure;
        var place = unit.unitSequenceSelectSkillIndex < round.Count ? unit.unitSequenceSelectSkillIndex : 0;
        result.Value = round[place];
        unit.unitSequenceSelectSkillIndex = (place + 1) % round.Count;
        return TreeStatus.Success;
    }
}
