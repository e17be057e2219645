using Tideward.Harness.Balance.Economy;

namespace Tideward.Harness.Balance.Challenges;

/// <summary>Asks of each challenge whether it pays to do what it asks for.</summary>
internal static class ChallengeRunner
{
    /// <summary>What a child process is started with: one challenge, played in one way.</summary>
    public const string TrialCommand = "challenge-trial";

    private const int Battles = 30;

    /// <summary>So many times further the clever way must lead.</summary>
    private const float Worthwhile = 4 / 3f;

    public static int Run(string[] words, int battles = Battles)
    {
        if (words is ["--battles", var count, .. var rest])
            return Run(rest, UnknownWordException.NumberIn(count));
        var asked = UnknownWordException.Pick(Challenge.All, words, (challenge, word) => challenge.Name == word);
        var road = new SavedRoad(asked.Select(challenge => challenge.After));
        var means = Jobs.Run(
            from challenge in asked from isClever in new[] { false, true } select (challenge, isClever),
            way => Jobs.Ask<float[]>(
                TrialCommand, way.challenge.Name, road.After(way.challenge.After), $"{way.isClever}", $"{battles}").Average());
        Console.WriteLine("       challenge  clumsy  clever");
        var faults = 0;
        foreach (var (challenge, ways) in asked.Zip(means.Chunk(2)))
        {
            var pays = ways[1] >= Worthwhile * ways[0];
            faults += pays ? 0 : 1;
            Console.WriteLine($"{(pays ? "ok" : "MISSED"),-7}{challenge.Name,-9}{ways[0],8:0.0}{ways[1],8:0.0}  {challenge.Unit}");
        }

        return faults == 0 ? 0 : 1;
    }

    public static int Trial(string name, string save, bool isClever, int battles)
    {
        Log.ToConsole = false;
        var challenge = Challenge.All.First(challenge => challenge.Name == name);
        using var trial = new StageTrial(challenge.Stage, save);
        return Jobs.Tell(Enumerable.Range(1, battles).Select(seed => challenge.Play(trial, isClever, seed)).ToArray());
    }
}
