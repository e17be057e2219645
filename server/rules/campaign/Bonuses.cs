namespace Tideward.Server;

/// <summary>The month card and the map's timed events. Their bonuses are fractions, and add up.</summary>
internal static class Bonuses
{
    public static float Bonus(this Player player, UpTypes kind)
    {
        var card = player.Profile.MonthCardTimeout > player.Now.Milliseconds ? Settings.MonthCardBonus(kind) : 0;
        return card + DatasManager.Gets<MapActivitiesData>()
            .Where(activity => activity.IsInForce(player.Now.Utc, player.Now.WallClock))
            .Sum(activity => Share(activity.ActivityOpenContent, kind));
    }

    private static float Share(float[,] effects, UpTypes kind) =>
        Enumerable.Range(0, effects.GetLength(0)).Where(row => effects[row, 0] == (int)kind).Sum(row => effects[row, 1]);
}
