namespace Tideward.Engine.Scenes;

/// <summary>What a routine waits for. A wait for something that already holds goes on in the same step.</summary>
public readonly struct Wait
{
    /// <summary>Forgives the rounding of summed frame times, so that a second is sixty frames and not sixty-one.</summary>
    private const double Slack = 1e-5;

    private readonly Kind kind;
    private readonly float seconds;
    private readonly object? subject;

    private Wait(Kind kind, float seconds = 0, object? subject = null) =>
        (this.kind, this.seconds, this.subject) = (kind, seconds, subject);

    private enum Kind
    {
        Frame,
        GameTime,
        RealTime,
        EndOfFrame,
        Subject,
    }

    public static Wait Frame => default;

    /// <summary>After this frame is drawn.</summary>
    public static Wait EndOfFrame => new(Kind.EndOfFrame);

    internal bool IsEndOfFrame => kind == Kind.EndOfFrame;
    internal IEnumerator<Wait>? Nested => subject as IEnumerator<Wait>;
    internal double Now => kind == Kind.RealTime ? Clock.ExactRealTime : Clock.ExactTime;

    /// <summary>Game time, which stands still in a pause. Zero is the next frame.</summary>
    public static Wait Seconds(float seconds) => new(Kind.GameTime, seconds);

    public static Wait RealSeconds(float seconds) => new(Kind.RealTime, seconds);

    public static Wait Until(Func<bool> condition) => new(Kind.Subject, subject: condition);

    /// <summary>Until a routine that runs on its own has ended.</summary>
    public static Wait For(Routine? routine) => new(Kind.Subject, subject: routine);

    /// <summary>Runs these steps as a part of the waiting routine; stopping that stops them.</summary>
    public static Wait For(IEnumerator<Wait>? steps) => new(Kind.Subject, subject: steps);

    /// <summary>What the routine goes on with once the wait is over: a click may have ended it.</summary>
    internal Deed FollowedBy(Deed deed) => subject switch
    {
        Func<bool> => deed.OrOfThisFrame(),
        Routine routine => deed.OrLater(routine.Deed),
        _ => deed,
    };

    internal bool IsOver(int sinceFrame, double sinceTime) => kind switch
    {
        Kind.EndOfFrame => false,
        Kind.Subject => subject is Func<bool> condition ? condition() : subject is not Routine { IsDone: false },
        _ => Clock.Frame > sinceFrame && Now - sinceTime + Slack >= seconds,
    };
}
