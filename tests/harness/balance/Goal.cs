using System.Globalization;

namespace Tideward.Harness.Balance;

/// <summary>A range of wins in percent, with both ends.</summary>
internal readonly record struct Wins(int Least, int Most)
{
    /// <summary>Before so many battles nothing is plain.</summary>
    private const int Fewest = 20;

    /// <summary>A goal that is missed by a hair after the battles that were asked for is fought on, up to so many times as long.</summary>
    private const int LongestDoubt = 4;

    /// <summary>In standard deviations.</summary>
    private const float Certainty = 2.3f;

    /// <summary>Nothing is asked for but the share itself.</summary>
    public static readonly Wins Any = new(0, 100);

    public bool Holds(int rate) => rate >= Least && rate <= Most;

    /// <summary>
    /// Whether the question is answered, for which so many battles should do. Past these, a goal that happens to be met at some moment
    /// ends nothing: otherwise luck would meet each in the end.
    /// </summary>
    public bool AreSettled(List<FoughtBattle> battles, int enough) =>
        IsPlain(battles)
        || battles.Count >= LongestDoubt * enough
        || (battles.Count == enough && Holds(Score.RateOf(battles)));

    /// <summary>Whether it would take much luck for more such battles to end on the other side of a bound.</summary>
    private bool IsPlain(List<FoughtBattle> battles)
    {
        if (battles.Count < Fewest || this == Any)
            return false;
        float count = battles.Count, spare = Certainty * Certainty / count, share = battles.Count(battle => battle.IsWon) / count;
        var middle = (share + spare / 2) / (1 + spare);
        var reach = Certainty * MathF.Sqrt(share * (1 - share) / count + spare / (4 * count)) / (1 + spare);
        var (lowest, highest) = (100 * (middle - reach), 100 * (middle + reach));
        return highest < Least || lowest > Most || ((Least == 0 || lowest >= Least) && (Most == 100 || highest <= Most));
    }

    public override string ToString() => $"{Least}-{Most}";
}

/// <summary>One line of the goals file, which says what its columns mean.</summary>
internal sealed record Goal(
    StageAtLevel Stage, string After, int Seconds, Wins Automatic, Wins Idle, float IdleStars, Wins Hold, bool PaysToPlay, Wins New)
{
    private const float MuchBetter = 10;
    private const float AThird = 1 / 3f;

    /// <summary>The steered pilot's share of the damage of a team of four, when she is played well.</summary>
    private const float LeastShare = 0.35f, MostShare = 0.45f;

    private const int FullTeam = 4;

    public static Goal Parse(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        Wins Span(int column) => words[column].Split('-') is [var least, var most]
            ? new(int.Parse(least), int.Parse(most))
            : throw new FormatException($"\"{words[column]}\" is no range of wins");
        return new(
            int.Parse(words[0]), words[1], int.Parse(words[2]), Span(3), Span(4),
            float.Parse(words[5], CultureInfo.InvariantCulture), Span(6), words[7] == "pays",
            words.Length > 8 ? Span(8) : Wins.Any);
    }

    /// <summary>
    /// The goals of these stages. One without a line is fought by a team of its level, and nothing is asked of it; a weekly boss
    /// grows faster than the team, up to the highest level.
    /// </summary>
    public static List<Goal> Of(string[] stages, List<Goal> listed) =>
    [
        .. stages.Select(stage => listed.Find(goal => $"{goal.Stage}" == stage)
            ?? Parse($"{stage} lv{StageAtLevel.Named(stage).PilotLevel} 130 0-100 0-100 3 0-100 -")),
    ];

    public Wins WinsOf(Fighter fighter) => fighter switch
    {
        Fighter.Idle => Idle,
        Fighter.Hold => Hold,
        Fighter.New => New,
        Fighter.Play or Fighter.Beginner => Wins.Any,
        _ => Automatic,
    };

    /// <summary>Says what misses the goal; null when nothing does.</summary>
    /// <param name="mayWinOtherwise">For the orders that suit a stage best and worst.</param>
    public string? Fault(Fighter fighter, Score score, Score? automatic, bool mayWinOtherwise)
    {
        if (score.Stalled > 0)
            return $"{score.Stalled} never ended";
        if (!mayWinOtherwise && !WinsOf(fighter).Holds(score.Rate))
            return "wins";
        return fighter switch
        {
            Fighter.Idle => score.Stars > IdleStars ? "stars" : null,
            Fighter.Hold or Fighter.Beginner or Fighter.New => null,
            Fighter.Play => PlayFault(score, automatic!),
            _ => score.Seconds > Seconds ? "seconds" : null,
        };
    }

    private string? PlayFault(Score score, Score automatic)
    {
        var isBetter = score.Rate >= automatic.Rate + MuchBetter
            || score.Seconds <= automatic.Seconds * (1 - AThird)
            || score.Life >= automatic.Life * (1 + AThird);
        return PaysToPlay && !isBetter ? "no better than automatic"
            : score.Pilots == FullTeam && score.Share is < LeastShare or > MostShare ? "share of damage"
            : null;
    }
}
