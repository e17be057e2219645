using Tideward.Harness.Balance.Economy;

namespace Tideward.Harness.Balance;

/// <summary>
/// Arms the same teams with one weapon after the other, and measures what power each needs for the same wins. The less it needs, the
/// more it is worth beyond its number. Weapons of one kind have the same number, so they must be worth the same.
/// </summary>
internal static class WeaponRunner
{
    private const int Battles = 60;

    /// <summary>So much more or less than the others of its kind a weapon may need.</summary>
    private const float Tolerance = 0.08f;

    public static int Run(List<Goal> goals)
    {
        DatasManager.LoadNow(ContentFolder.Packaged);
        var road = new SavedRoad(goals.Select(goal => goal.After), SavedRoad.Lives);
        var weapons = DatasManager.Gets<WidgetData>().Where(piece => piece.EquipType == EquipType.Weapon && piece.SuitID > 0)
            .OrderBy(piece => piece.EquipSubType).ToList();
        string[] arms = ["", SavedRoad.OwnWeapon, .. weapons.Select(weapon => $"{weapon.ID}")];
        Console.WriteLine($"power for the same wins   off{string.Concat(goals.Select(goal => $"{goal.Stage,8}"))}");
        var needs = Jobs.Run(from arm in arms from goal in goals select (arm, goal), asked =>
        {
            string[] saves = road.OfAllLives(asked.goal.After);
            if (asked.arm != "")
                saves = Array.ConvertAll(saves, save => $"{save}#{asked.arm}");
            return WinCurve.Through(PowerRunner.Ask(asked.goal.Stage, Battles, GroupActionMode.Normal, saves).Bouts).Full;
        }).Chunk(goals.Count).ToList();
        Console.WriteLine($"       {"as dressed",-22}{Columns(needs[0])}");
        Console.WriteLine($"       {"each her own first",-22}{Columns(needs[1])}");

        var faults = 0;
        foreach (var kind in weapons.Zip(needs.Skip(2)).GroupBy(weapon => weapon.First.EquipSubType))
        {
            float[] means = [.. goals.Select((_, place) => kind.Average(weapon => weapon.Second[place]))];
            foreach (var (weapon, need) in kind)
            {
                var off = need.Zip(means, (own, mean) => own / mean).Average() - 1;
                var isUntrue = MathF.Abs(off) > Tolerance;
                faults += isUntrue ? 1 : 0;
                Console.WriteLine(
                    $"{(isUntrue ? "MISSED" : "ok"),-7}{kind.Key,-16}{weapon.ID}{off,6:+0%;-0%}{Columns(need)}  {weapon.Name}");
            }
        }

        return faults == 0 ? 0 : 1;
    }

    private static string Columns(float[] needs) => string.Concat(needs.Select(need => $"{need,8:0}"));
}
