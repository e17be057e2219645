namespace Tideward.Data;

/// <summary>
/// Strength for an event or a mode that comes back by itself, a point at a time, up to a cap. Server and pages reckon it with
/// this, from what was stored last. More than the cap can be given, and then nothing comes back.
/// </summary>
/// <param name="Since">When <paramref name="Value"/> was right, in milliseconds since 1970 UTC.</param>
public readonly record struct Energy(int Value, long Since, int Cap, int SecondsPerPoint)
{
    private long Period => 1000L * SecondsPerPoint;

    /// <summary>
    /// The same strength at a later moment. The part of a point that has grown since is kept, so ten looks an hour apart come to
    /// the same as one after ten hours.
    /// </summary>
    public Energy At(long now)
    {
        if (Value >= Cap || Since > now)
            return this with { Since = now };
        var points = (now - Since) / Period;
        return points >= Cap - Value
            ? this with { Value = Cap, Since = now }
            : this with { Value = Value + (int)points, Since = Since + points * Period };
    }

    public TimeSpan UntilFull(long now) => At(now) is var (value, since, _, _) && value < Cap
        ? TimeSpan.FromMilliseconds(since + (Cap - value) * Period - now)
        : TimeSpan.Zero;
}
