namespace Tideward.Battles.AI;

/// <summary>Which share of life a target is chosen by.</summary>
public enum HPPercentType
{
    Lowest,
    Highest,
    InRange,
}

/// <summary>Chooses by the share of hit points left. The lowest is sought only among the wounded.</summary>
public sealed class GetTargetByHP : TargetFind
{
    public HPPercentType 血量范围;

    /// <summary>Both ends are left out.</summary>
    public Shared<Vector2> 血量区间 = Vector2.Zero;

    protected override BaseUnit? FindTarget()
    {
        var between = 血量区间.Value;
        if (血量范围 == HPPercentType.InRange && between == Vector2.Zero)
            throw new InvalidOperationException("血量区间为[0,0]啦!");
        BaseUnit? best = null;
        foreach (var candidate in GetOpponents())
        {
            var ratio = candidate.HPData.HpRatio;
            var isBetter = 血量范围 switch
            {
                HPPercentType.Lowest => ratio < (best?.HPData.HpRatio ?? 1),
                HPPercentType.Highest => best == null || ratio > best.HPData.HpRatio,
                _ => best == null && ratio > between.X && ratio < between.Y,
            };
            if (isBetter)
                best = candidate;
        }

        return best;
    }
}
