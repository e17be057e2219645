using Tideward.Harness.Balance.Economy;

namespace Tideward.Harness.Balance;

/// <summary>
/// Arms the same teams with one kind of weapon after the other, and measures what power each needs for the same wins. The less it
/// needs, the more it is worth beyond its number.
/// </summary>
internal static class WeaponRunner
{
    private const int Battles = 60;

    public static int Run(List<Goal> goals)
    {
        DatasManager.LoadNow(ContentFolder.Packaged);
        var road = new SavedRoad(goals.Select(goal => goal.After), SavedRoad.Lives);
        string[] kinds =
        [
            SavedRoad.OwnKind,
            .. DatasManager.Gets<WidgetData>().Where(piece => piece.EquipType == EquipType.Weapon)
                .Select(piece => $"{piece.EquipSubType}").Distinct().Order(),
        ];
        Console.WriteLine($"power for the same wins{string.Concat(goals.Select(goal => $"{goal.Stage,8}"))}");
        var needs = Jobs.Run(from kind in kinds.Prepend("") from goal in goals select (kind, goal), asked =>
        {
            string[] saves = road.OfAllLives(asked.goal.After);
            if (asked.kind != "")
                saves = Array.ConvertAll(saves, save => $"{save}#{asked.kind}");
            return WinCurve.Through(PowerRunner.Ask(asked.goal.Stage, Battles, GroupActionMode.Normal, saves).Bouts).Full;
        });
        foreach (var (kind, row) in kinds.Prepend("as dressed").Zip(needs.Chunk(goals.Count)))
            Console.WriteLine($"{kind,-23}{string.Concat(row.Select(need => $"{need,8:0}"))}");
        return 0;
    }
}
