namespace Tideward.Data;

// The server's clock, carried on from the last ping in real time. Before the first ping it is this machine's clock.
public sealed partial class DataCenter_Data
{
    private DateTime prevSynUTCServerTime;
    private double prevSynClientTime = double.NaN;

    /// <summary>Hours from UTC to the server's wall clock.</summary>
    public int timeZone { get; private set; }

    public DateTime UTCServerTime =>
        IsServerTimeInit() ? prevSynUTCServerTime.AddSeconds(Clock.WallTime - prevSynClientTime) : Device.Clock.GetUtcNow().UtcDateTime;

    /// <summary>The server's present moment as this machine's wall clock shows it.</summary>
    public DateTime ServerTime => TimeConvert.UtcToLocal(UTCServerTime);

    /// <summary>The wall clock in the server's zone, by which days and weeks turn.</summary>
    public DateTime ServerLocalTime => UtcTimeToServerTime(UTCServerTime);

    public bool IsServerTimeInit() => !double.IsNaN(prevSynClientTime);

    public void SetServerTime(ProtoPang pang)
    {
        timeZone = pang.Timezone;
        prevSynUTCServerTime = DateTime.UnixEpoch.AddMilliseconds(pang.ServerTime);
        prevSynClientTime = Clock.WallTime;
    }

    public DateTime ServerTimeToUtcTime(DateTime time) => DateTime.SpecifyKind(time.AddHours(-timeZone), DateTimeKind.Utc);

    public DateTime UtcTimeToServerTime(DateTime time) => DateTime.SpecifyKind(time.AddHours(timeZone), DateTimeKind.Unspecified);

    public DateTime LocalTimeToServerTime(DateTime time) => UtcTimeToServerTime(TimeConvert.LocalToUtc(time));

    public DateTime ServerTimeToLocalTime(DateTime time) => TimeConvert.UtcToLocal(ServerTimeToUtcTime(time));
}
