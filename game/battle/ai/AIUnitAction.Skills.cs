namespace Tideward.Battles.AI;

// The order in which a monster tries its skills.
public sealed partial class AIUnitAction
{
    private readonly List<int> skillOrder = [];
    private readonly List<SkillAI> undrawn = [];

    /// <summary>A place in the list, each as likely as its weight; 0 when there are none or all weigh nothing.</summary>
    public static int GetRandomSkillIndex(List<SkillAI> weights, int count)
    {
        var total = 0f;
        for (var i = 0; i < count; i++)
            total += weights[i].weight;
        var rest = total * Rng.Value;
        var drawn = 0;
        while (drawn < count - 1 && rest > weights[drawn].weight)
            rest -= weights[drawn++].weight;
        return drawn;
    }

    /// <summary>Empty for a unit that is no monster. The list holds until the next call.</summary>
    /// <param name="weights">The chances for a random order; without any, those of the monster's model.</param>
    public List<int> GetMonsterSkillIndexs(bool random, List<SkillAI>? weights = null)
    {
        skillOrder.Clear();
        if (GetMonsterModelData() is not { } model)
            return skillOrder;
        if (random && (weights is { Count: > 0 } ? weights : model.spyData?.skillAIs) is { Count: > 0 } chances)
        {
            DrawAll(chances);
            return skillOrder;
        }

        for (var index = 0; index < unit.skillManager.Count; index++)
            skillOrder.Add(index);
        if (random)
            ListUtils.Disorder(skillOrder);
        return skillOrder;
    }

    private void DrawAll(List<SkillAI> chances)
    {
        undrawn.AddRange(chances);
        while (undrawn.Count > 0)
        {
            var drawn = GetRandomSkillIndex(undrawn, undrawn.Count);
            skillOrder.Add(undrawn[drawn].index);
            undrawn.RemoveAt(drawn);
        }
    }
}
