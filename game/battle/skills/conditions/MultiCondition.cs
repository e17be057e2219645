namespace Tideward.Battles.Skills;

/// <summary>A question that can be asked at any time.</summary>
public interface ICondition
{
    bool IsTrue { get; }
}

/// <summary>A group of conditions. Groups nest, and an empty one is true.</summary>
public abstract class MultiCondition : ICondition, IUpdate, IReset, IDestroy
{
    protected readonly List<ICondition> conditions = [];

    public abstract bool IsTrue { get; }

    public void Add(ICondition? condition)
    {
        if (condition is not null)
            conditions.Add(condition);
    }

    public void Remove(ICondition condition) => conditions.Remove(condition);

    public void Update()
    {
        foreach (var condition in conditions)
            (condition as IUpdate)?.Update();
    }

    public void Reset()
    {
        foreach (var condition in conditions)
            (condition as IReset)?.Reset();
    }

    public void Destroy() => conditions.Clear();
}

/// <summary>True when all its members are. It asks no further than the first that is not.</summary>
public sealed class AndCondition : MultiCondition
{
    public override bool IsTrue => conditions.TrueForAll(condition => condition.IsTrue);
}

/// <summary>True when one of its members is.</summary>
public sealed class OrCondition : MultiCondition
{
    public override bool IsTrue => conditions.Count == 0 || conditions.Exists(condition => condition.IsTrue);
}
