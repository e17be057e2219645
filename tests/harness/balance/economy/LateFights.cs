using System.Text.Json;

namespace Tideward.Harness.Balance.Economy;

/// <summary>
/// The weeks after the story. On each of these evenings the challenges must have a fight that the player's team loses by itself and
/// that good hands win, and so must every season, if it runs when she has just come to the story's end.
/// </summary>
internal static class LateFights
{
    /// <summary>On the first one the player looks at the seasons too.</summary>
    public static readonly int[] Evenings = [30, 45, 60];

    private const int Battles = 16;

    /// <summary>In percent: so seldom the automatic fight may win, and so often good hands must.</summary>
    private const int MostAutomatic = 50, LeastPlayed = 60;

    /// <summary>Of the player's power. In each mode she tries the fights that ask for a little more.</summary>
    private const float Reach = 1.07f;

    private const int Tries = 2;

    private static readonly SceneType[] Challenges = [SceneType.AbilityTest, SceneType.TalentTower];

    /// <summary>All that fight, but for the critical mark: the scripted hands can't hold a line.</summary>
    private static readonly SceneType[] Seasons =
    [
        SceneType.SpringFestival2019, SceneType.RevozudShadow, SceneType.KelpraCollab, SceneType.VestaStage, SceneType.SummerMemories,
        SceneType.LunarSurfaceRampage,
    ];

    /// <returns>How many seasons, and on how many evenings the challenges, have nothing for her.</returns>
    public static int Report(IReadOnlyCollection<Evening> evenings)
    {
        var results = Jobs.Run(
            from evening in evenings
            from mode in evening == evenings.First() ? Challenges.Concat(Seasons) : Challenges
            from stage in DatasManager.Gets<StageData>().Where(stage => stage.SceneType == mode)
                .OrderBy(stage => MathF.Abs(stage.GetRecommendedPower() - (Reach * evening.Power))).Take(Tries)
            select (evening, stage),
            each => Try(each.evening, each.stage)).ToList();
        Console.WriteLine("day  power  stage                     asks for  automatic  good hands");
        foreach (var (evening, stage, automatic, played) in results)
        {
            Console.WriteLine(
                $"{evening.Day,3}{evening.Power,7}  {stage.ID} {stage.SceneType,-20}{stage.GetRecommendedPower(),8}"
                + $"{automatic,9} %{played,10} %");
        }

        string[] idle =
        [
            .. results.Where(result => Seasons.Contains(result.Stage.SceneType)).GroupBy(result => result.Stage.SceneType)
                .Where(season => !season.Any(result => result.NeedsHer)).Select(season => $"{season.Key}"),
            .. results.Where(result => Challenges.Contains(result.Stage.SceneType)).GroupBy(result => result.Evening.Day)
                .Where(evening => !evening.Any(result => result.NeedsHer)).Select(evening => $"the challenges on day {evening.Key}"),
        ];
        Console.WriteLine(idle is [] ? "ok     there is always a fight that needs her" : $"MISSED nothing needs her in {string.Join(", ", idle)}");
        return idle.Length;
    }

    private static Result Try(Evening evening, StageData stage)
    {
        Fighter[] fighters = [Fighter.Engage, Fighter.Play];
        var fought = JsonSerializer.Deserialize<TrialResult>(Jobs.Ask(
            BalanceRunner.TrialCommand, $"{stage.ID}", $"{Battles}", "0", string.Join(',', fighters), evening.Save))!.Battles;
        return new(evening, stage, RateOf(Fighter.Engage), RateOf(Fighter.Play));

        int RateOf(Fighter fighter) => Score.Of(fought[fighter], DataCenter.TeamPlaces).Rate;
    }

    private sealed record Result(Evening Evening, StageData Stage, int Automatic, int Played)
    {
        public bool NeedsHer => Automatic <= MostAutomatic && Played >= LeastPlayed;
    }
}

/// <summary>The end of a day: the player's power, and the folder with her game as it stood.</summary>
internal sealed record Evening(int Day, int Power, string Save);
