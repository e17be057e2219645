using Tideward.Harness.Balance.Economy;

namespace Tideward.Harness.Balance.Gear;

/// <summary>
/// Arms the same teams with one weapon after the other, and compares the damage of whoever carries it with that of her comrades.
/// Weapons of one kind have the same number, so they must deal the same.
/// </summary>
/// <remarks>Wins would say it, too, but one weapon among four is lost in them until thousands are fought.</remarks>
internal static class WeaponRunner
{
    private const int Battles = 60;

    /// <summary>So much more or less than the others of its kind a weapon may deal.</summary>
    private const float Tolerance = 0.1f;

    public static int Run(List<Goal> goals)
    {
        DatasManager.LoadNow(ContentFolder.Packaged);
        var road = new SavedRoad(goals.Select(goal => goal.After), SavedRoad.Lives);
        var weapons = DatasManager.Gets<WidgetData>().Where(piece => piece.EquipType == EquipType.Weapon && piece.SuitID > 0)
            .GroupBy(piece => piece.EquipSubType).Where(kind => kind.Count() > 1).OrderBy(kind => kind.Key)
            .SelectMany(kind => kind).ToList();
        var trials = Jobs.Run(
            from weapon in weapons from goal in goals select (weapon, goal),
            asked => Trial.Of(asked.weapon.ID, BalanceRunner.Ask(new(
                asked.goal.Stage, Battles, [new(Fighter.Engage, Wins.Any)],
                Array.ConvertAll(road.OfAllLives(asked.goal.After), save => $"{save}#{asked.weapon.ID}"))).Battles[Fighter.Engage]));
        Console.WriteLine(
            $"damage beside its kind         {string.Concat(goals.Select(goal => $"{goal.Stage,8}  wins"))}");
        var faults = 0;
        foreach (var kind in weapons.Zip(trials.Chunk(goals.Count)).GroupBy(weapon => weapon.First.EquipSubType))
        {
            float[] means = [.. goals.Select((_, place) => kind.Average(weapon => weapon.Second[place].Damage))];
            foreach (var (weapon, fought) in kind)
            {
                float[] beside = [.. fought.Zip(means, (own, mean) => MathF.Exp(own.Damage - mean) - 1)];
                var off = beside.Average();
                var isUntrue = MathF.Abs(off) > Tolerance;
                faults += isUntrue ? 1 : 0;
                Console.WriteLine(
                    $"{(isUntrue ? "MISSED" : "ok"),-7}{kind.Key,-16}{weapon.ID}{off,5:+0%;-0%;0%}"
                    + $"{string.Concat(beside.Zip(fought, (own, trial) => $"{own,8:+0%;-0%;0%}{trial.Wins,6:0%}"))}  {weapon.Name}");
            }
        }

        return faults == 0 ? 0 : 1;
    }

    /// <param name="Damage">Of those who carried the weapon beside the rest of their teams: the mean of its logarithm.</param>
    private sealed record Trial(float Damage, float Wins)
    {
        /// <summary>A pilot who is shot before she fires has not dealt nothing.</summary>
        private const float LeastShare = 0.01f;

        public static Trial Of(int weapon, List<FoughtBattle> battles) => new(
            battles.Average(battle =>
            {
                var share = battle.Pilots.Where(pilot => pilot.Weapon == weapon).Sum(pilot => pilot.Share);
                return MathF.Log(MathF.Max(LeastShare, share) / MathF.Max(LeastShare, 1 - share));
            }),
            battles.Average(battle => battle.IsWon ? 1f : 0));
    }
}
