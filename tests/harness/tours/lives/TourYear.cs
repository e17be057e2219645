namespace Tideward.Harness.Tours;

/// <summary>
/// The events of a player's year. She gives each some of her battles while it runs, and at its end its books are read.
/// </summary>
internal sealed class TourYear(TourDeeds deeds)
{
    private readonly SeasonLife[] seasons = SeasonLife.Of(deeds);
    private readonly SeasonBooks quietDays = new();

    /// <summary>Of the events that run. Those of a beginner are not kept: a beginner has other things to do.</summary>
    private readonly Dictionary<SeasonLife, SeasonBooks?> open = [];

    private Dictionary<int, long> earnedBefore = [];
    private SeasonLife? arrived;

    /// <summary>What was wrong with the events that are over.</summary>
    public List<string> Faults { get; } = [];

    /// <summary>Where she has looked in today. What opens or ends in the middle of her evening is for the next.</summary>
    private SeasonLife? Today => arrived is { IsOn: true } ? arrived : null;

    private static bool IsStoryTold => DataTools.GetMaxStage(isComplete: false) is null;

    public void Arrive()
    {
        earnedBefore = new(deeds.Earned);
        foreach (var over in open.Keys.Where(season => !season.IsOn).ToList())
        {
            if (open.Remove(over, out var books) && books is not null)
                Close(over.Title, books);
        }

        arrived = Array.Find(seasons, season => season.IsOn);
        if (arrived is { } season)
        {
            open.TryAdd(season, IsStoryTold ? new() : null);
            season.Arrive();
        }
    }

    public bool Fight() => Today?.Fight() == true;

    public void Spend() => Today?.Spend();

    public void EndDay()
    {
        var gains = deeds.Earned.Select(item => (item.Key, item.Value - earnedBefore.GetValueOrDefault(item.Key)));
        if (Today is { } season)
            open.GetValueOrDefault(season)?.Note(gains, season);
        else if (IsStoryTold)
            quietDays.Note(gains, season: null);
    }

    public override string ToString() => $"without an event: {quietDays}";

    private void Close(string season, SeasonBooks books)
    {
        Console.WriteLine($"{season}: {books}");
        Faults.AddRange(books.Faults().Select(fault => $"{season}: {fault}"));
    }
}
