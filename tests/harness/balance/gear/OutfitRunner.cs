using Tideward.Harness.Balance.Economy;

namespace Tideward.Harness.Balance.Gear;

/// <summary>
/// The button for the best gear must give what wins. Each life's team wears what it gave, and fights beside a team that differs by
/// carrying its own first weapons.
/// </summary>
internal static class OutfitRunner
{
    private const int Battles = 48;

    /// <summary>So many standard deviations the own weapons may win more by chance.</summary>
    private const float Luck = 2.5f;

    private static readonly Fighter[] Fighters = [Fighter.Engage, Fighter.Play];

    public static int Run(List<Goal> goals)
    {
        var road = new SavedRoad(goals.Select(goal => goal.After), SavedRoad.Lives);
        Console.WriteLine($"wins of {Battles} with what the button gives, and with each pilot's own first weapon");
        var trials = Jobs.Run(
            from goal in goals
            from save in road.OfAllLives(goal.After)
            from arm in (string[])["", $"#{SavedRoad.OwnWeapon}"]
            select (goal.Stage, Save: save + arm),
            asked => BalanceRunner.Ask(new(
                asked.Stage, Battles, Array.ConvertAll(Fighters, fighter => new Expected(fighter, Wins.Any)), [asked.Save])).Battles);
        var faults = 0;
        foreach (var (goal, teams) in goals.Zip(trials.Chunk(2).Chunk(SavedRoad.Lives)))
        {
            foreach (var fighter in Fighters)
            {
                (int Dressed, int Own)[] wins = [.. teams.Select(arms => (WinsOf(arms[0]), WinsOf(arms[1])))];
                var isWorse = Array.Exists(wins, team => IsWorse(team.Dressed, team.Own, Battles))
                    || IsWorse(wins.Sum(team => team.Dressed), wins.Sum(team => team.Own), Battles * wins.Length);
                faults += isWorse ? 1 : 0;
                Console.WriteLine(
                    $"{(isWorse ? "MISSED" : "ok"),-7}{goal.Stage} {fighter,-7}"
                    + string.Concat(wins.Select(team => $"{team.Dressed,6} : {team.Own,-2}")));

                int WinsOf(Dictionary<Fighter, List<FoughtBattle>> battles) => battles[fighter].Count(battle => battle.IsWon);
            }
        }

        return faults == 0 ? 0 : 1;
    }

    private static bool IsWorse(int dressed, int own, int battles)
    {
        var share = (dressed + own) / (2f * battles);
        return own - dressed > Luck * MathF.Sqrt(2 * battles * share * (1 - share));
    }
}
