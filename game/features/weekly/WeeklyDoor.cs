namespace Tideward.Features.Weekly;

/// <summary>Straight to the table of the weekly meeting, past the chart on which it stands.</summary>
public sealed class WeeklyDoor() : Door(ButtonOpenType.WeeklyDungeon)
{
    public static WeeklyMapData Table => DatasManager.Gets<WeeklyMapData>().First(point => Timestamps.IsNow(point.OpenTime, ""));

    public override void Open() => OLUIPage.ShowPage<WeeklyPage>(Table);
}
