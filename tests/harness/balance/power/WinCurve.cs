namespace Tideward.Harness.Balance.Power;

/// <summary>
/// How often a team of some power wins: the S-shaped curve that makes the battles that were fought the likeliest.
/// </summary>
/// <param name="Full">The power with which a beginner reaches the <see cref="Goal"/>.</param>
/// <param name="Steepness">By so much the odds rise, as powers of e, when power grows e times.</param>
internal sealed record WinCurve(float Full, float Steepness)
{
    /// <summary>What 100 % of power promises a beginner.</summary>
    public const float Goal = 2 / 3f;

    /// <summary>The same of a stage map, on which a defeat costs her more than a fight.</summary>
    public const float GoalOfMaps = 4 / 5f;

    private const float Least = 6, Most = 24, Step = 0.005f;

    /// <summary>So many times weaker or stronger than all that were tried the true power may be.</summary>
    private const float Beyond = 1.2f;

    /// <summary>A curve that is so many powers of e less likely than the best is out of the question.</summary>
    private const float Certainty = 2;

    private static readonly float OddsAtGoal = OddsOf(Goal);

    public float WinsAt(float power) => 1 / (1 + MathF.Exp(-OddsAtGoal - Steepness * MathF.Log(power / Full)));

    /// <summary>With which she wins that share of her tries.</summary>
    public float PowerFor(float share) => Full * MathF.Exp((OddsOf(share) - OddsAtGoal) / Steepness);

    public static WinCurve Through(IReadOnlyCollection<Bout> bouts) => Curves(bouts).MaxBy(curve => curve.Likelihood).Curve;

    /// <summary>All that could be true, if no great luck was at work.</summary>
    public static List<WinCurve> Likely(IReadOnlyCollection<Bout> bouts)
    {
        var curves = Curves(bouts);
        var enough = curves.Max(curve => curve.Likelihood) - Certainty;
        return [.. curves.Where(curve => curve.Likelihood >= enough).Select(curve => curve.Curve)];
    }

    private static List<(WinCurve Curve, float Likelihood)> Curves(IReadOnlyCollection<Bout> bouts)
    {
        var (low, high) = (bouts.Min(bout => bout.Power) / Beyond, bouts.Max(bout => bout.Power) * Beyond);
        return
        [
            .. from steepness in new[] { Least, (Least + Most) / 2, Most }
            from place in Enumerable.Range(0, (int)(MathF.Log(high / low) / Step) + 1)
            let curve = new WinCurve(low * MathF.Exp(place * Step), steepness)
            select (curve, curve.LikelihoodOf(bouts)),
        ];
    }

    /// <summary>As a power of e.</summary>
    private static float OddsOf(float share) => MathF.Log(share / (1 - share));

    private float LikelihoodOf(IEnumerable<Bout> bouts) =>
        bouts.Sum(bout => MathF.Log(bout.IsWon ? WinsAt(bout.Power) : 1 - WinsAt(bout.Power)));
}
