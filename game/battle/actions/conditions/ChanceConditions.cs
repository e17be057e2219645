namespace Tideward.Battles.ActionTree;

/// <summary>Succeeds by chance.</summary>
public sealed class ProbabilitySuccess : ConditionAction
{
    /// <summary>Chances in ten thousand.</summary>
    public int probability = 10_000;

    protected override bool Holds => GameTools.Probability(probability / 10_000f);

    public override string ToString() => $"万分之几几率{probability}";
}

/// <summary>Succeeds once in a hundred times.</summary>
public sealed class BuffProbability : ConditionAction
{
    protected override bool Holds => GameTools.Probability(0.01f);

    public override string ToString() => "buff数据几率判断";
}

/// <summary>Succeeds at first, and then only when some seconds have passed since it last did.</summary>
public sealed class TimeSinceLastExecution : ConditionAction
{
    public float time = 10;

    private float lastTime = float.NegativeInfinity;

    protected override bool Holds
    {
        get
        {
            if (Battle.Time - lastTime <= time)
                return false;
            lastTime = Battle.Time;
            return true;
        }
    }

    public override string ToString() => "已经冷却";
}
