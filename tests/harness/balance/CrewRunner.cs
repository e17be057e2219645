using System.Text.Json;

namespace Tideward.Harness.Balance;

/// <summary>
/// Sends teams of four, drawn from the whole crew, into a crowd and against a boss, and compares each pilot with her peers of the
/// same quality: all at one level, in the mecha that they come with, fighting by themselves.
/// </summary>
public static class CrewRunner
{
    /// <summary>What a child process is started with: some battles of one stage.</summary>
    public const string TrialCommand = "crew-trial";

    internal const int Team = 4;

    private const int Crowd = 10107, Boss = 10108;
    private const int Battles = 320, Chunk = 40;
    private const int FirstPilot = 12, CrewSize = 24;
    private const int Level = 8;
    private const float Least = 0.7f, Most = 1.3f;

    internal static IEnumerable<int> Crew => Enumerable.Range(FirstPilot, CrewSize);

    internal static int Run(string[] words)
    {
        var battles = Battles;
        if (words is ["--battles", var count, .. var rest])
            (battles, words) = (int.Parse(count), rest);
        int[] stages = words is [] ? [Crowd, Boss] : [.. words.Select(int.Parse)];
        var fought = stages.SelectMany(stage => Fight(stage, battles)).ToList();
        return Report(fought) == 0 ? 0 : 1;
    }

    public static int Trial(int stage, int first, int battles)
    {
        Log.ToConsole = false;
        using var trial = new StageTrial(stage, save: null, extraLevels: 0);
        var crew = Crew.ToDictionary(id => id, id => Understudies.Send(id, Level));
        var fought = Enumerable.Range(first, battles).Select(seed =>
        {
            var drawn = new Random(seed).GetItems([.. crew.Keys], CrewSize * Team).Distinct().Take(Team).ToArray();
            var squads = Squads.OfStory([.. drawn.Select(id => crew[id])]);
            var stood = new int[Team];
            return trial.Fight(Fighter.Engage, seed, squads, battle => Judge(battle, stood), battle =>
            {
                foreach (var (place, pilot) in battle.unitManager.players.Index())
                    stood[place] += pilot.isDead ? 0 : 1;
            });
        });
        Console.WriteLine(JsonSerializer.Serialize(fought.ToList()));
        return 0;
    }

    /// <param name="stood">The frames in which each of them stood.</param>
    private static CrewBattle Judge(Battle battle, int[] stood)
    {
        var damages = battle.battleStatistic.GetTotalDamagesOfEachGirl();
        var pilots = battle.unitManager.players;
        return new(
            battle.levelController.levelStatus == LevelStatus.Won,
            battle.levelController.GameTime,
            [.. pilots.Select((pilot, place) =>
                Of(pilot, (float)damages[place] / Math.Max(1, damages.Sum()), (float)stood[place] / Math.Max(1, stood.Max())))]);

        static CrewShare Of(PlayerUnit pilot, float damage, float time)
        {
            var girl = pilot.girlCreation.girlData;
            return new(girl.EnglishName, girl.GirlQualityType, damage, time);
        }
    }

    private static List<CrewBattle> Fight(int stage, int battles) =>
    [
        .. Enumerable.Range(0, (battles + Chunk - 1) / Chunk).AsParallel().AsOrdered().SelectMany(part =>
            JsonSerializer.Deserialize<List<CrewBattle>>(Processes.Output(Processes.Built(
                "Tideward.Harness", TrialCommand, $"{stage}", $"{part * Chunk + 1}", $"{Chunk}")))!),
    ];

    private static int Report(List<CrewBattle> battles)
    {
        Console.WriteLine($"{battles.Count} battles, {battles.Average(battle => battle.IsWon ? 1f : 0):0%} won");
        Console.WriteLine("                 damage stood  wins   beside the median of her quality, and in themselves");
        var pilots = battles.SelectMany(battle => battle.Shares.Select(share => (battle.IsWon, Share: share)))
            .GroupBy(entry => entry.Share.Pilot)
            .Select(own => new Worth(
                own.Key,
                own.First().Share.Quality,
                own.Average(entry => entry.Share.Damage),
                own.Average(entry => entry.Share.Stood),
                own.Average(entry => entry.IsWon ? 1f : 0)))
            .OrderBy(pilot => pilot.Quality).ThenByDescending(pilot => pilot.Wins).ToList();
        var faults = 0;
        foreach (var pilot in pilots)
        {
            var peers = pilots.FindAll(peer => peer.Quality == pilot.Quality);
            var damage = pilot.Damage / Median(peers, peer => peer.Damage);
            var stood = pilot.Stood / Median(peers, peer => peer.Stood);
            var use = pilot.Wins / Median(peers, peer => peer.Wins);
            var isFault = Array.Exists([damage, stood, use], worth => worth is < Least or > Most);
            faults += isFault ? 1 : 0;
            Console.WriteLine(
                $"{(isFault ? "MISSED" : "ok"),-7}{pilot.Quality,-4}{pilot.Name,-8}{damage,4:0.00}{stood,6:0.00}{use,6:0.00}"
                + $"   {pilot.Damage,4:0%}{pilot.Stood,5:0%}{pilot.Wins,5:0%}");
        }

        return faults;
    }

    private static float Median(List<Worth> pilots, Func<Worth, float> figure) =>
        pilots.Select(figure).Order().ElementAt(pilots.Count / 2);

    private sealed record Worth(string Name, GirlQualityType Quality, float Damage, float Stood, float Wins);
}

/// <summary>A pilot's part of a team's damage, and of the battle for which she stood.</summary>
internal sealed record CrewShare(string Pilot, GirlQualityType Quality, float Damage, float Stood);

/// <summary>One battle of a team drawn from the crew.</summary>
internal sealed record CrewBattle(bool IsWon, float Seconds, CrewShare[] Shares);
