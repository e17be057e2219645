namespace Tideward.Features.Chapters;

/// <summary>Straight to the supply days, past the chart.</summary>
public sealed class WeekdayDoor() : Door(ButtonOpenType.SupplyPreparation)
{
    private const int DaysText = 10074601;

    public override bool NeedsWholeMecha => true;

    /// <summary>With the days of the week on which it is handed out.</summary>
    public override IEnumerable<Source> SourcesOf(int item)
    {
        if (!SceneType.WeekdayDungeon.Brings(item))
            yield break;
        var place = new Source(SourceKind.Challenge, Feature);
        yield return place with { Name = DataTools.GetLanguageString(DaysText, place.Name, WeekdayStages.DaysWith(item)) };
    }

    public override void Open() => OLUIPage.ShowPage<WeekActivityPage>();
}
