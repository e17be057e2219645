namespace Tideward.Battles.Flow;

/// <summary>A demand on a battle, and whether it was met.</summary>
public interface IStarCondition
{
    int Type { get; }
    string Description { get; }
    bool IsCompleted { get; }
}

/// <summary>How a condition stood when it was asked.</summary>
public sealed record ConditionResult(int Type, string Description, bool IsCompleted) : IStarCondition;

/// <summary>
/// The conditions that are judged when a battle stops. The stars of a stage are not among them: its row has those.
/// </summary>
public sealed class Mission
{
    public List<AbstractStarCondition> Conditions { get; } = [];
    public bool IsCompleted { get; private set; }

    /// <summary>Judges every condition, also after one has failed.</summary>
    public bool CheckCondition() => IsCompleted = Conditions.Count(condition => condition.CheckCondition()) == Conditions.Count;

    public IStarCondition[] GetConditionResults() =>
        [.. Conditions.Select(condition => new ConditionResult(condition.Type, condition.Description, condition.IsCompleted))];

    public override string ToString() =>
        "关卡任务:\n" + string.Concat(Conditions.Select((condition, i) => $"      任务 {i} :{condition}\n"));
}
