namespace Tideward.Features.Result;

/// <summary>Each team slot's share of the damage dealt, the damage taken and the healing.</summary>
public sealed class PilotShares
{
    public PilotShares(BattleStatisticResult? result, int slots)
    {
        var dealt = Padded(result?.TotalDamagesByGirl, slots);
        var best = Math.Max(0, Array.IndexOf(dealt, dealt.DefaultIfEmpty().Max()));
        Mvp = dealt.ElementAtOrDefault(best) > 0 ? best : null;
        Damage = Divide(dealt, best);
        Hurt = Divide(Padded(result?.TotalHurtValueByGirl, slots), best);
        Treat = Divide(Padded(result?.TotalTreatValueEachGirl, slots), best);
    }

    /// <summary>The first slot that dealt the most damage; null if nobody dealt any.</summary>
    public int? Mvp { get; }

    public float[] Damage { get; }
    public float[] Hurt { get; }
    public float[] Treat { get; }

    /// <summary>The best pilot gets what cutting to whole percents loses, so that the figures shown add up to 100.</summary>
    public static float[] Divide(int[] amounts, int mvp)
    {
        var total = amounts.Sum(amount => (long)amount);
        var shares = Array.ConvertAll(amounts, amount => total > 0 ? (float)amount / total : 0);
        if (total > 0)
            shares[mvp] += Math.Max(0, 100 - shares.Sum(Percent)) / 100f;
        return shares;
    }

    public static int Percent(float share) => (int)(share * 100 + 0.001f);

    private static int[] Padded(int[]? amounts, int slots) =>
        [.. Enumerable.Range(0, slots).Select(slot => amounts?.ElementAtOrDefault(slot) ?? 0)];
}
