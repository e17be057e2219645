namespace Tideward.Features.TalentTower;

/// <summary>A day of the week in the colour of its tower.</summary>
public sealed class WeekdaySalt : Component
{
    private const float Elsewhen = 0.7f;

    [Part] private Image salt = null!;
    [Part] private Node ring = null!;
    [Part] private Label day = null!;

    /// <param name="weekday">0 is Sunday.</param>
    public void Show(int weekday, bool isToday)
    {
        var tower = DatasManager.Gets<TalentTowerData>().FirstOrDefault(row => row.OpenTime.Contains(weekday));
        salt.Node.Active = tower is not null;
        if (tower is not null)
            salt.Color = GameTools.HexToColor(tower.WeekColor).WithAlpha(isToday ? 1 : Elsewhen);
        ring.Active = isToday;
        day.Text = WeekActivityUI.GetDayNameChinese(weekday)[^1..];
    }
}
