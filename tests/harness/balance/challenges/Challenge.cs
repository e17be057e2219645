namespace Tideward.Harness.Balance.Challenges;

/// <summary>
/// One of the modes that are always open, played in two ways by equal teams: as somebody does who fights on as everywhere, and as
/// somebody who does what the mode asks for.
/// </summary>
internal abstract class Challenge(string name, int stage, string after, string unit)
{
    public static readonly Challenge[] All = [new SaltClimb(), new ExamPaper(), new MeetingWeek()];

    public string Name => name;

    /// <summary>One of its stages.</summary>
    public int Stage => stage;

    /// <summary>The milestone of a career from which the player's team comes.</summary>
    public string After => after;

    /// <summary>What <see cref="Play"/> counts.</summary>
    public string Unit => unit;

    protected static Squads Team => Squads.Of(team: 1);

    /// <returns>How far the player gets.</returns>
    public abstract float Play(StageTrial trial, bool isClever, int seed);
}
