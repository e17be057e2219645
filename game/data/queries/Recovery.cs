namespace Tideward.Data;

/// <summary>
/// How something that is used up comes back by itself: so many points each period, up to a cap. A count is stored with the moment
/// from which its next point is reckoned, so it does not matter how often anybody looks.
/// </summary>
public readonly record struct Recovery(int Cap, TimeSpan Period, int Points = 1)
{
    private long PeriodMs => (long)Period.TotalMilliseconds;

    /// <summary>What a count has grown to, and from when on its next point is reckoned. A count above the cap stays.</summary>
    /// <param name="since">All moments are milliseconds since 1970.</param>
    public (int Count, long Since) Settle(int count, long since, long now)
    {
        if (count >= Cap || since > now)
            return (count, now);
        var periods = (now - since) / PeriodMs;
        var grown = (int)Math.Min(Cap, count + periods * Points);
        return (grown, grown == Cap ? now : since + periods * PeriodMs);
    }

    /// <summary>Zero for a count that is full.</summary>
    public TimeSpan UntilNext(int count, long since, long now) => count >= Cap
        ? TimeSpan.Zero
        : TimeSpan.FromMilliseconds(PeriodMs - Math.Max(now - since, 0) % PeriodMs);

    /// <summary>It is reckoned at one point a period. Never negative, even long after the last answer.</summary>
    public TimeSpan UntilFull(int count, long since, long now) => count >= Cap || now - since >= (Cap - count) * PeriodMs
        ? TimeSpan.Zero
        : TimeSpan.FromMilliseconds((Cap - count) * PeriodMs - (now - since));
}
