namespace Tideward.Features.Chapters;

/// <summary>The battle of a plain stage. It begins and ends on the chart, unless it was an <see cref="Errand"/>.</summary>
/// <param name="battleId">0 for its first one.</param>
public class StageSortie(StageData stage, Squads squads, int battleId = 0) : Sortie(stage, squads, battleId)
{
    public override Vector2 Origin => OLUIPage.GetUIPage<ChapterPage>()?.lastHitScreenPosition ?? base.Origin;

    public override string? WayBack => Errand.DoneOn(Stage)?.WayBack;

    public override void PreLoad() => OLUIPage.PreLoadPage<ChapterPage>();

    public override IEnumerator<Wait> Return(bool won)
    {
        UICommonData.stageId = Stage.ID;
        return won && Errand.DoneOn(Stage) is { } errand ? errand.GoBack() : Show<ChapterPage>();
    }
}
