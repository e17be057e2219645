namespace Tideward.Features.Chapters;

/// <summary>A stage of the supply days, which uses up one of the weekday's attempts.</summary>
public sealed class WeekdaySortie(StageData stage, Squads squads, DailyStageData line) : Sortie(stage, squads)
{
    protected override int ActivityId => line.OpenTime;

    public override void PreLoad() => OLUIPage.PreLoadPage<WeekActivityPage>();

    public override IEnumerator<Wait> Return(bool won) => Show<WeekActivityPage>();
}
