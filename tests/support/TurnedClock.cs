namespace Tideward.Tests.Support;

/// <summary>
/// The date and hour of every test and tour, whatever the machine's are. It begins on a Monday at noon, between two seasons, and
/// stands until it is turned.
/// </summary>
public sealed class TurnedClock : TimeProvider
{
    public DateTimeOffset Now { get; set; } = new(2030, 1, 7, 12, 0, 0, TimeSpan.FromHours(8));

    public TimeZoneInfo Zone { get; set; } = TimeZoneInfo.CreateCustomTimeZone("east", TimeSpan.FromHours(8), "", "");

    public override TimeZoneInfo LocalTimeZone => Zone;

    public override DateTimeOffset GetUtcNow() => Now.ToUniversalTime();
}
