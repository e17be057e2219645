namespace Tideward.Features.Chapters;

/// <summary>Straight to the supply days, past the chart.</summary>
public sealed class WeekdayDoor() : Door(ButtonOpenType.SupplyPreparation)
{
    public override bool NeedsWholeMecha => true;

    public override void Open() => OLUIPage.ShowPage<WeekActivityPage>();
}
