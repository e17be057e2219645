/*
 * Plays every asked stage with every team and both kinds of hands, and reports which promises were
 * broken. Run makes one question for each such fight and has Ask pass it to a child process, where
 * Answer serves it through Fight. There new promises watch the one fight, and only their tallies
 * travel back, under the names of their classes. Run adds them to promises of its own, puts those
 * of the map runs beside them and turns the number of broken ones into the exit code.
 */
using Tideward.Harness.Balance.Maps;

namespace Tideward.Harness.Balance.Fights;

/// <summary>
/// Holds what the game says and shows against what happens in real fights: fixed teams fight stages of all areas, by themselves and
/// by a beginner's hands.
/// </summary>
public static class FightRunner
{
    /// <summary>What a child process is started with, which then is asked about one fight after the other.</summary>
    public const string TrialCommand = "fight-trial";

    /// <summary>
    /// A pilot of level 30 has skills of level 1 + 30 / 6 = 6; from level 54 on the cap of 10
    /// holds.
    /// </summary>
    private const int SkillLevels = 10, LevelsPerSkillLevel = 6;

    /// <summary>With the missions they show every kind of enemy.</summary>
    private static readonly int[] Stages =
    [
        10106, 10107, 10108, 20105, 20107, 30104, 30107, 40104, 40107, 50104, 50107, 60104, 60107, 70104, 70107, 80103, 80105, 80107,
    ];

    /// <summary>In which she guards something, or somebody on the way.</summary>
    private static readonly int[] Missions =
    [
        10112, 10113, 20112, 20113, 30112, 30113, 40112, 40113, 50112, 50113, 60112, 60113, 70112, 70113, 80112, 80113,
    ];

    private static readonly int[] Maps = [20104, 30103, 40106, 50103, 80104];

    /// <summary>
    /// A question carries only the place of a team in this list, which also gives the seed, so
    /// another order makes for other fights.
    /// </summary>
    private static readonly int[][] Teams =
    [
        [12, 13, 14, 15], [23, 24, 27, 33], [16, 17, 18, 22], [19, 20, 21, 28], [25, 26, 29, 30], [31, 32, 34, 35],
    ];

    private static readonly Fighter[] Hands = [Fighter.Engage, Fighter.Beginner];

    internal static int Run(string[] words)
    {
        DatasManager.LoadNow(ContentFolder.Packaged);
        StageAtLevel[] stages = words is [] ? [.. Stages, .. Missions] : Array.ConvertAll(words, StageAtLevel.Named);
        // Of named stages only those are walked that MapWays has a way for, each once.
        var maps = words is [] ? Maps : stages.Select(stage => stage.Id).Intersect(MapWays.All().Select(way => way.Stage));

        // Without words these are 34 stages by 6 teams by 2 hands, 408 fights.
        var fights =
            from stage in stages
            from team in Enumerable.Range(0, Teams.Length)
            from hands in Hands
            select new FightQuestion(stage, team, hands);
        var promises = FightPromise.All();
        foreach (var answer in Jobs.Run(fights, Ask))
        {
            // Fight sends an entry for each promise, even one without cases, so the name is found
            // as long as both sides run the same classes.
            foreach (var promise in promises)
                promise.Add(answer[promise.GetType().Name]);
        }

        return Report([.. promises, .. MapRunner.Watch(maps)]) == 0 ? 0 : 1;
    }

    public static int Answer()
    {
        Log.ToConsole = false;
        using var trial = new StageTrial();
        return Jobs.Serve<FightQuestion, Dictionary<string, Dictionary<string, Tally>>>(asked => Fight(trial, asked));
    }

    private static Dictionary<string, Dictionary<string, Tally>> Ask(FightQuestion question) =>
        Jobs.AskWorker<FightQuestion, Dictionary<string, Dictionary<string, Tally>>>(TrialCommand, question);

    private static Dictionary<string, Dictionary<string, Tally>> Fight(StageTrial trial, FightQuestion asked)
    {
        trial.Face(asked.Stage);
        var level = asked.Stage.PilotLevel;
        var pilots = Array.ConvertAll(Teams[asked.Team], pilot => Understudies.Send(
            pilot, level, Math.Min(SkillLevels, 1 + level / LevelsPerSkillLevel), mechaLevel: level));
        var squads = Squads.OfStory(pilots);
        // The sortie is scaled to what the stage asks for: 12000 asked of a crew worth 10000 gives
        // 1.2.
        var strength = (float)asked.Stage.PowerAsked() / squads.LineUp([]).Sum(CrewRunner.PowerOf);
        var promises = FightPromise.All();
        // It has to be disposed of before the next question, or these promises would go on hearing
        // the sounds of later fights.
        using var watch = new FightWatch(promises, $"{asked.Stage} {asked.Hands} {asked.Team}");
        trial.Fight(asked.Hands, seed: asked.Team + 1, trial.Sortie(squads, strength), watch.End, watch.Look);
        return promises.ToDictionary(promise => promise.GetType().Name, promise => promise.Tallies);
    }

    private static int Report(IEnumerable<Promise> promises)
    {
        var broken = 0;
        foreach (var promise in promises)
        {
            var faults = promise.Faults.ToList();
            // Counts promises, not faults: one that three enemies break adds 1.
            broken += faults.Count > 0 ? 1 : 0;
            var cases = promise.Tallies.Values.Sum(tally => tally.Cases);
            Console.WriteLine($"{(faults is [] ? "ok" : "MISSED"),-7}{promise.Words} ({cases} cases)");
            faults.ForEach(fault => Console.WriteLine($"       {fault}"));
        }

        return broken;
    }

    private sealed record FightQuestion(StageAtLevel Stage, int Team, Fighter Hands);
}
