using Tideward.Harness.Balance.Economy;
using Tideward.Harness.Tours.Arrows;

namespace Tideward.Harness.Balance.Arrows;

/// <summary>
/// Lives of new players who do what arrows, dots and pages say, and nothing else, in the running game and with hands that learn.
/// Whoever does so has to be strong enough for the story, and must not lose so often that she stops playing.
/// </summary>
internal static class ArrowsRunner
{
    /// <summary>What a child process is started with: the number of a life.</summary>
    public const string LifeCommand = "arrows-life";

    private const int Lives = 5, Goal = 30107;
    private const string Beginning = "tests/tours/steps/enlist.steps";

    /// <summary>Until then she has little to choose from.</summary>
    private const int FirstJudged = 10105;

    /// <summary>Shares of the power that is asked for. Before the last stage of an area she may be a little weaker.</summary>
    private const float LeastPower = 0.9f, LeastPowerAtLast = 0.85f;

    private const int MostDefeats = 2, MostDefeatsAtLast = 3, MostDefeatsInArea = 4;

    /// <summary>Arrows that lead through more before one fight keep her from it.</summary>
    private const int MostTaps = 60;

    /// <summary>So much of its number an advice has to bring.</summary>
    private const float KeptPromise = 0.9f;

    /// <summary>Returns 1 if a limit is missed.</summary>
    public static int Run()
    {
        DatasManager.LoadNow(ContentFolder.Packaged);
        var lives = Jobs.Run(
            Enumerable.Range(1, Lives), life => (life, Jobs.Ask<Life>(LifeCommand, $"{life}"))).Select(Report).ToList();
        return Judge(lives) ? 0 : 1;
    }

    public static int Live(int number)
    {
        Log.ToConsole = false;
        var console = Console.Out;
        Console.SetOut(TextWriter.Null);
        using var tour = new Tour(new TourOptions(Headless: true, Seed: number), Path.GetTempPath());
        List<FollowedStage> stages = [];
        tour.StageFollowed += stages.Add;
        var failure = TourRunner.Play(tour, Beginning) ?? tour.Play($"follow {Goal}");
        Console.SetOut(console);
        return Jobs.Tell(new Life(
            stages, [.. tour.LessonsFollowed], [.. DataCenter.Data.getedDataOperations.Keys.Select(operation => $"{operation}")], failure));
    }

    private static Life Report((int Number, Life Life) told)
    {
        Console.WriteLine($"life {told.Number}: power brought / asked, taps by arrows, defeats, "
            + "what an advice brought of its promise, what lay about unused");
        told.Life.Stages.ForEach(Console.WriteLine);
        Console.WriteLine(LessonBook.Describe(told.Life.Lessons));
        if (told.Life.Failure is { } failure)
            Console.WriteLine($"MISSED {failure}");
        return told.Life;
    }

    /// <summary>Prints each limit beside the worst that has happened.</summary>
    private static bool Judge(List<Life> lives)
    {
        var stages = lives.SelectMany(life => life.Stages).Where(stage => stage.Stage >= FirstJudged).ToList();
        var (last, others) = (stages.FindAll(IsLastOfArea), stages.FindAll(stage => !IsLastOfArea(stage)));
        var areas = lives.SelectMany(life => life.Stages).GroupBy(stage => DatasManager.Get<StageData>(stage.Stage)!.AreaID);
        bool[] limits =
        [
            lives.TrueForAll(life => life.Failure is null),
            Holds("of the power asked", "0%", LeastPower, isLeast: true, others.Select(stage => (stage.Share, stage.Title))),
            Holds("of it before an area's last stage", "0%", LeastPowerAtLast, isLeast: true,
                last.Select(stage => (stage.Share, stage.Title))),
            Holds("defeats at a stage", "0", MostDefeats, isLeast: false, others.Select(stage => ((float)stage.Defeats, stage.Title))),
            Holds("at an area's last", "0", MostDefeatsAtLast, isLeast: false, last.Select(stage => ((float)stage.Defeats, stage.Title))),
            Holds("in an area, on the mean", "0.0", MostDefeatsInArea, isLeast: false, areas.Select(
                area => ((float)area.Sum(stage => stage.Defeats) / lives.Count, DatasManager.Get<AreaData>(area.Key)!.Name))),
            Holds("taps by arrows before a stage", "0", MostTaps, isLeast: false, lives.SelectMany(
                life => life.Stages, (_, stage) => ((float)stage.Taps.Values.Sum(), stage.Title))),
            Holds("of what an advice promises", "0%", KeptPromise, isLeast: true, stages.SelectMany(
                stage => stage.Advice.Where(advice => advice.Promised > 0),
                (stage, advice) => ((float)advice.Gained / advice.Promised, $"{advice.Line} at {stage.Title}"))),
            IsNone("unused as she set out", stages.SelectMany(stage => stage.LaidAbout, (stage, thing) => $"{thing} at {stage.Title}")),
            IsNone("lessons that came back after their last step", lives.SelectMany(life => life.Lessons)
                .Where(lesson => lesson.HasComeBack).Select(lesson => $"{lesson.Id}")),
            IsNone("never shown", DeedsOfWhoKnowsAll().Except(lives.SelectMany(life => life.Deeds))),
        ];
        return limits.All(holds => holds);
    }

    private static bool IsLastOfArea(FollowedStage stage) => DatasManager.Get<StageData>(stage.Stage) is { } row
        && DatasManager.TryGet1<StageData>(row.ProcessID)?.AreaID != row.AreaID;

    /// <summary>By which the player of <c>economy</c> becomes stronger on the same way.</summary>
    private static IEnumerable<string> DeedsOfWhoKnowsAll()
    {
        using var career = new Career();
        var isThere = false;
        career.Arrived += arrival => isThere |= arrival.After >= Goal;
        while (!isThere)
            career.LiveADay();
        return career.Deeds;
    }

    private static bool Holds(string what, string format, float limit, bool isLeast, IEnumerable<(float Figure, string Where)> figures)
    {
        figures = figures.DefaultIfEmpty((limit, "nowhere"));
        var (figure, where) = isLeast ? figures.MinBy(each => each.Figure) : figures.MaxBy(each => each.Figure);
        var holds = isLeast ? figure >= limit : figure <= limit;
        var bound = $"{limit.ToString(format)} at {(isLeast ? "least" : "most")}";
        Console.WriteLine($"{(holds ? "ok" : "MISSED"),-7}{figure.ToString(format)} ({bound}) {what}, {where}");
        return holds;
    }

    private static bool IsNone(string what, IEnumerable<string> things)
    {
        var all = string.Join(", ", things.Distinct());
        Console.WriteLine($"{(all == "" ? "ok" : "MISSED"),-7}{what}: {(all == "" ? "nothing" : all)}");
        return all == "";
    }

    private sealed record Life(List<FollowedStage> Stages, List<HeardLesson> Lessons, List<string> Deeds, string? Failure);
}
