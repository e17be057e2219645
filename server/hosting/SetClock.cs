namespace Tideward.Server;

/// <summary>Runs on in real time from a moment that somebody chose, in the zone of that moment.</summary>
internal sealed class SetClock(DateTimeOffset start) : TimeProvider
{
    private readonly long began = System.GetTimestamp();

    public override TimeZoneInfo LocalTimeZone { get; } = TimeZoneInfo.CreateCustomTimeZone("set", start.Offset, "", "");

    public override DateTimeOffset GetUtcNow() => start.ToUniversalTime() + System.GetElapsedTime(began);
}
