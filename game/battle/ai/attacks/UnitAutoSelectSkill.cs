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

    private readonly List<int> order = [];
    private readonly List<SkillAI> undrawn = [];

    protected override TreeStatus OnTick()
    {
        order.Clear();
        if (role is MonsterUnit { monsterModelData: { } model })
            PutInOrder(model);
        if (inventPriority.Value)
            order.Reverse();
        var chosen = FirstThatFits();
        if (chosen < 0)
            return TreeStatus.Failure;
        result.Value = chosen;
        return TreeStatus.Success;
    }

    private int FirstThatFits()
    {
        foreach (var index in order)
        {
            if (!checkRange.Value || unit.target == null || unit.IsTargetInSkillRange(index))
                return index;
        }
        return fallBackSkillIndex.Value;
    }

    private void PutInOrder(MonsterModelData model)
    {
        var weights = skills.Value.Count > 0 ? skills.Value : model.spyData?.skillAIs;
        if (random.Value && weights is { Count: > 0 })
        {
            undrawn.AddRange(weights);
            while (undrawn.Count > 0)
                order.Add(Draw().index);
            return;
        }

        for (var index = 0; index < role.skillManager.Count; index++)
            order.Add(index);
        if (random.Value)
            ListUtils.Disorder(order);
    }

    private SkillAI Draw()
    {
        var total = 0f;
        foreach (var skill in undrawn)
            total += skill.weight;
        var rest = total * Rng.Value;
        var at = 0;
        while (at < undrawn.Count - 1 && rest > undrawn[at].weight)
            rest -= undrawn[at++].weight;
        var drawn = undrawn[at];
        undrawn.RemoveAt(at);
        return drawn;
    }
}
