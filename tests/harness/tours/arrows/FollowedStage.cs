namespace Tideward.Harness.Tours.Arrows;

/// <summary>What a page has told a player to do, what it promised in power (0 if it named no number), and what came of it.</summary>
internal sealed record Advice(string Line, int Promised, int Gained = 0);

/// <summary>How a stage of the story went for a player who follows.</summary>
/// <param name="Power">What she had when she first set out.</param>
/// <param name="Asked">What the stage asks for.</param>
internal sealed record FollowedStage(int Stage, string Title, int Power, int Asked)
{
    public int Defeats { get; set; }

    /// <summary>How often arrows have let her tap before she fought, by lesson; of several tries the most.</summary>
    public Dictionary<int, int> Taps { get; set; } = [];

    /// <summary>What useful lay about unused as she set out, at any of her tries.</summary>
    public SortedSet<string> LaidAbout { get; init; } = [];

    public List<Advice> Advice { get; init; } = [];

    public float Share => (float)Power / Asked;

    public override string ToString() => $"{Title,-4}{Power,6} / {Asked,-5}{Share,5:0%}"
        + (Taps.Count > 0 ? $"  {Taps.Values.Sum()} taps ({string.Join(", ", Taps.OrderByDescending(lesson => lesson.Value)
            .Select(lesson => $"{lesson.Value} by {lesson.Key}"))})" : "")
        + (Defeats > 0 ? $"  lost {Defeats}" : "")
        + string.Concat(Advice.Select(advice =>
            $"  {advice.Line} +{advice.Gained}{(advice.Promised > 0 ? $" of {advice.Promised}" : "")}"))
        + (LaidAbout.Count > 0 ? $"  unused: {string.Join(", ", LaidAbout)}" : "");
}
