namespace Tideward.Battles.AI;

/// <summary>Writes the index of the skill that a monster should try next into a variable of its tree.</summary>
public sealed class UnitAutoSelectSkill : UnitTask
{
    /// <summary>The chances for a random order; when empty, those of the monster's model.</summary>
    public Shared<List<SkillAI>> skills = new List<SkillAI>();

    public Shared<bool> random = false;

    /// <summary>Takes the last of the order instead of the first.</summary>
    public Shared<bool> inventPriority = false;

    public Shared<bool> checkRange = false;

    /// <summary>Chosen when no skill fits; below 0 the task fails instead.</summary>
    public Shared<int> fallBackSkillIndex = 0;

    public Shared<int> result = 0;

    protected override TreeStatus OnTick()
    {
        var order = unit.GetMonsterSkillIndexs(random.Value, skills.Value);
        if (inventPriority.Value)
            order.Reverse();
        var chosen = FirstThatFits(order);
        if (chosen < 0)
            return TreeStatus.Failure;
        result.Value = chosen;
        return TreeStatus.Success;
    }

    private int FirstThatFits(List<int> order)
    {
        foreach (var index in order)
        {
            if (!checkRange.Value || unit.target == null || unit.IsTargetInSkillRange(index))
                return index;
        }

        return fallBackSkillIndex.Value;
    }
}
