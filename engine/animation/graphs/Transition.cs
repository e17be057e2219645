namespace Tideward.Engine.Animation;

/// <summary>A way to another state, open while all its conditions hold and the present state is far enough along.</summary>
/// <param name="After">The normalised time to wait for.</param>
/// <param name="Fade">Seconds of blending into the target.</param>
internal sealed record Transition(GraphState Target, Condition[] Conditions, float After, float Fade)
{
    /// <summary>Takes the way if it is open, which uses up the triggers it asked for.</summary>
    public bool TryTake(float normalizedTime, float[] parameters)
    {
        if (normalizedTime < After)
            return false;

        foreach (var condition in Conditions)
        {
            if (!condition.Holds(parameters[condition.Parameter]))
                return false;
        }

        foreach (var condition in Conditions)
        {
            if (condition.IsTrigger)
                parameters[condition.Parameter] = 0;
        }

        return true;
    }
}

internal enum Comparison
{
    Is,
    IsNot,
    Above,
    Below,
}

internal readonly record struct Condition(int Parameter, Comparison Comparison, float Operand, bool IsTrigger)
{
    public bool Holds(float value) => Comparison switch
    {
        Comparison.Is => value == Operand,
        Comparison.IsNot => value != Operand,
        Comparison.Above => value > Operand,
        _ => value < Operand,
    };
}
