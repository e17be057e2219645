namespace Tideward.Engine.Scenes;

/// <summary>A point in time to count from. The count is as exact after hours of play as in the first minute.</summary>
public readonly struct Moment
{
    private readonly double time;
    private readonly double realTime;

    private Moment(double time, double realTime) => (this.time, this.realTime) = (time, realTime);

    public static Moment Now => new(Clock.ExactTime, Clock.ExactRealTime);

    public float SecondsAgo => (float)(Clock.ExactTime - time);
    public float RealSecondsAgo => (float)(Clock.ExactRealTime - realTime);
}
