namespace Tideward.Server;

/// <summary>
/// The time of one request. The zone is this machine's in whole hours, so that the day turns at the player's midnight.
/// </summary>
internal readonly record struct Moment(long Milliseconds, int Zone)
{
    public DateTime Utc => DateTime.UnixEpoch.AddMilliseconds(Milliseconds);

    public DateTime WallClock => Utc.AddHours(Zone);

    public int Day => DateOnly.FromDateTime(WallClock).DayNumber;

    /// <summary>Weeks begin on Monday, as day 0 does.</summary>
    public int Week => Day / 7;

    /// <summary>The same moment for the weekday stages and the modes, whose day turns in the early morning.</summary>
    public Moment OfStages => this + -GameDay.Turn;

    /// <summary>The last minute of a week that <see cref="Week"/> has counted.</summary>
    public Moment EndOfWeek(int week) =>
        this + (DateOnly.FromDayNumber((week + 1) * 7).ToDateTime(default) - WallClock - TimeSpan.FromMinutes(1));

    public Moment NextMonth => this + (new DateTime(WallClock.Year, WallClock.Month, 1).AddMonths(1) - WallClock);

    public static Moment Of(TimeProvider clock) =>
        new(clock.GetUtcNow().ToUnixTimeMilliseconds(), (int)Math.Round(clock.GetLocalNow().Offset.TotalHours));

    public static bool operator <=(Moment one, Moment other) => one.Milliseconds <= other.Milliseconds;

    public static bool operator >=(Moment one, Moment other) => one.Milliseconds >= other.Milliseconds;

    public static Moment operator +(Moment moment, TimeSpan span) =>
        moment with { Milliseconds = moment.Milliseconds + (long)span.TotalMilliseconds };

    /// <summary>Takes two dates of a table. An empty one means no limit.</summary>
    public bool IsWithin(string opening, string closing) => Timestamps.IsWithin(Utc, opening, closing);

    /// <inheritdoc cref="TimeConvert.WindowAt"/>
    public (DateTime Opens, DateTime Closes) WindowAt(string opening, string closing) =>
        TimeConvert.WindowAt(Utc, opening, closing);

    /// <summary>When the wall clock next shows a whole multiple of this part of a day.</summary>
    public Moment Next(TimeSpan period) => this + (period - TimeSpan.FromTicks(WallClock.Ticks % period.Ticks));
}
