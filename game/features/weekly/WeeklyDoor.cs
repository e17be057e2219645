namespace Tideward.Features.Weekly;

/// <summary>Straight to the table of the weekly meeting, past the chart on which it stands.</summary>
public sealed class WeeklyDoor() : Door(ButtonOpenType.WeeklyDungeon)
{
    public static WeeklyMapData Table => DatasManager.Gets<WeeklyMapData>().First(point => Timestamps.IsNow(point.OpenTime, ""));

    public override IEnumerable<Source> SourcesOf(int item)
    {
        if (item == DataTools.GetMoneyId(MoneyType.WeeklyDungeonCoin2) || SceneType.WeeklyDungeon.Brings(item))
            yield return new(SourceKind.Challenge, Feature);
        if (DataTools.IsSoldIn(Table.WeeklyShopID, item) || DataTools.IsSoldIn(Table.WeeklyHighShopID, item))
            yield return new(SourceKind.Stall, Feature);
    }

    public override void Open() => OLUIPage.ShowPage<WeeklyPage>(Table);
}
