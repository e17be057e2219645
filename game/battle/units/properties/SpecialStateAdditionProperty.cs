/*
 * Keeps one map of bonuses for each state id and another that is scaled by the target's missing
 * life. Effects add a bonus and later remove it by passing the same name and value again.
 * GetProperty works out a single property through Expression, while GetProps gathers the raw
 * values of all matching bonuses into one shared map.
 */
namespace Tideward.Battles.Units;

/// <summary>
/// Bonuses that count only against a target in a given state, or for each percent of life that the target lacks.
/// </summary>
public sealed class SpecialStateAdditionProperty
{
    private readonly Dictionary<int, PropertyMap> props = [];
    private readonly PropertyMap hpRatioProps = [];
    private readonly PropertyMap sum = [];

    public bool IsEmpty => props.Count == 0 && hpRatioProps.Count == 0;

    public void AddAdditionProp(int stateID, string proName, float proValue)
    {
        if (!props.TryGetValue(stateID, out var bonuses))
            props[stateID] = bonuses = [];
        bonuses.Add(proName, proValue);
    }

    public void RemoveAdditionProp(int stateID, string proName, float proValue) =>
        Take(props.GetValueOrDefault(stateID), proName, proValue);

    public void AddTargetHpRatioProp(string proName, float proValue) => hpRatioProps.Add(proName, proValue);

    public void RemoveTargetHpRatioProp(string proName, float proValue) => Take(hpRatioProps, proName, proValue);

    public float GetProperty(string proName, IReadOnlyList<int> unitStates, float hpRatio)
    {
        var value = hpRatioProps.Count > 0 ? PercentLacking(hpRatio) * Expression.Calculate(proName, hpRatioProps) : 0;
        // The list is taken as it comes: a state that stands in it twice counts twice.
        for (var index = 0; index < unitStates.Count; index++)
        {
            if (props.TryGetValue(unitStates[index], out var bonuses))
                value += Expression.Calculate(proName, bonuses);
        }

        return value;
    }

    /// <summary>All that applies to one hit, added up. The map is good until the next call.</summary>
    public PropertyMap GetProps(IReadOnlyList<int> unitStates, float hpRatio)
    {
        // The same map is reused for each call, so a caller that needs the values longer must copy
        // them.
        sum.Clear();
        for (var index = 0; index < unitStates.Count; index++)
        {
            if (props.TryGetValue(unitStates[index], out var bonuses))
                sum.Add(bonuses);
        }

        foreach (var (name, value) in hpRatioProps)
            sum.Add(name, value * PercentLacking(hpRatio));
        return sum;
    }

    /// <summary>
    /// A target at 0.25 of its life lacks 75, so a bonus of 2 per percent gives 150. A ratio above
    /// 1 gives 0, not a penalty.
    /// </summary>
    private static float PercentLacking(float hpRatio) => MathF.Max(0, 1 - hpRatio) * 100;

    /// <summary>
    /// Removal adds the negated value. A name that was never stored is passed over, since it would
    /// otherwise leave a negative bonus behind.
    /// </summary>
    private static void Take(PropertyMap? bonuses, string name, float value)
    {
        if (bonuses?.ContainsKey(name) == true)
            bonuses.Add(name, -value);
    }
}
