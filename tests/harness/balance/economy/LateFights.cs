namespace Tideward.Harness.Balance.Economy;

/// <summary>
/// The two years behind the story. In each month there must be a fight that the player's team loses by itself and that good hands
/// win; and so must every season have one, if it runs when she has just come to the story's end.
/// </summary>
internal static class LateFights
{
    /// <summary>The day of each month on which she looks round.</summary>
    public const int DayOfMonth = 18;

    private const int Battles = 40;

    /// <summary>In percent: so seldom the automatic fight may win, and so often good hands must.</summary>
    private const int MostAutomatic = 50, LeastPlayed = 60;

    /// <summary>Of the player's power. In each mode she tries the fights that ask for a little more.</summary>
    private const float Reach = 1.07f;

    /// <summary>
    /// The same of a weekly boss, who asks for what a beginner needs against it; a team that fights by itself needs less.
    /// </summary>
    private const float BossReach = 1.2f;

    /// <summary>Of each challenge in a month, and of each season.</summary>
    private const int Tries = 2, SeasonTries = 4;

    private static readonly SceneType[] Challenges = [SceneType.AbilityTest, SceneType.TalentTower];

    /// <summary>All that fight, but for the critical mark: up to its last fight the automatic one holds the line well enough.</summary>
    private static readonly SceneType[] Seasons =
    [
        SceneType.SpringFestival2019, SceneType.RevozudShadow, SceneType.KelpraCollab, SceneType.VestaStage, SceneType.SummerMemories,
        SceneType.LunarSurfaceRampage,
    ];

    /// <returns>How many seasons, and how many months, have nothing for her.</returns>
    public static int Report(IReadOnlyCollection<Evening> evenings)
    {
        Console.WriteLine("day  power  stage                     asks for  automatic  good hands");
        var first = evenings.First();
        var seasons = Jobs.Run(
            from season in Seasons
            from stage in Nearest(StagesOf(season), first.Power, SeasonTries)
            select stage,
            stage => Try(first, stage)).Select(Told).ToList();

        // One that needs her is enough for a month, and the weekly bosses, who grow, have it most often: each at the level that fits.
        var months = Jobs.Run(evenings, evening => BossesFor(evening.Power).Concat(
            Challenges.SelectMany(mode => Nearest(StagesOf(mode), evening.Power, Tries))).Select(stage => Told(Try(evening, stage)))
            .Any(result => result.NeedsHer)).ToList();
        string[] idle =
        [
            .. seasons.GroupBy(result => result.Mode).Where(season => !season.Any(result => result.NeedsHer))
                .Select(season => $"{season.Key}"),
            .. evenings.Zip(months).Where(month => !month.Second).Select(month => $"the month of day {month.First.Day}"),
        ];
        Console.WriteLine(idle is []
            ? "ok     there is always a fight that needs her"
            : $"MISSED nothing needs her in {string.Join(", ", idle)}");
        return idle.Length;
    }

    /// <summary>
    /// Each level of a weekly boss is a fight of its own. Of each boss this is the one that fits; the best fitting come first.
    /// </summary>
    private static IEnumerable<StageAtLevel> BossesFor(int power) =>
        DatasManager.Gets<WeeklyStageData>().Where(boss => boss.BossPower.Length > 0)
            .Select(boss => Enumerable.Range(1, boss.BossPower.Length).Select(level => new StageAtLevel(boss.ID, level))
                .MinBy(level => MathF.Abs(level.PowerAsked() - (BossReach * power))))
            .OrderBy(level => MathF.Abs(level.PowerAsked() - (BossReach * power))).Take(Tries);

    private static IEnumerable<StageAtLevel> StagesOf(SceneType mode) =>
        DatasManager.Gets<StageData>().Where(stage => stage.SceneType == mode).Select(stage => new StageAtLevel(stage.ID));

    private static IEnumerable<StageAtLevel> Nearest(IEnumerable<StageAtLevel> stages, int power, int tries) =>
        stages.OrderBy(stage => MathF.Abs(stage.PowerAsked() - (Reach * power))).Take(tries);

    private static Result Told(Result result)
    {
        var (evening, stage, automatic, played) = result;
        Console.WriteLine(
            $"{evening.Day,3}{evening.Power,7}  {stage,-7} {result.Mode,-20}{stage.PowerAsked(),8}{automatic,9} %{played,10} %");
        return result;
    }

    private static Result Try(Evening evening, StageAtLevel stage)
    {
        var fought = BalanceRunner.Ask(new(
            stage, Battles, [new(Fighter.Engage, new(0, MostAutomatic)), new(Fighter.Play, new(LeastPlayed, 100))],
            [evening.Save])).Battles;
        return new(evening, stage, RateOf(Fighter.Engage), RateOf(Fighter.Play));

        int RateOf(Fighter fighter) => Score.Of(fought[fighter], DataCenter.TeamPlaces).Rate;
    }

    private sealed record Result(Evening Evening, StageAtLevel Stage, int Automatic, int Played)
    {
        public SceneType Mode => Stage.Row.SceneType;

        public bool NeedsHer => Automatic <= MostAutomatic && Played >= LeastPlayed;
    }
}

/// <summary>The end of a day: the player's power, and the folder with her game as it stood.</summary>
internal sealed record Evening(int Day, int Power, string Save);
