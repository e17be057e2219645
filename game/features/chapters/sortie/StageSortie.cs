namespace Tideward.Features.Chapters;

/// <summary>The battle of a plain stage. It begins and ends on the chart.</summary>
public class StageSortie(StageData stage, Squads squads) : Sortie(stage, squads)
{
    public override Vector2 Origin => OLUIPage.GetUIPage<ChapterPage>()?.lastHitScreenPosition ?? base.Origin;

    public override void PreLoad() => OLUIPage.PreLoadPage<ChapterPage>();

    public override IEnumerator<Wait> Return(bool won)
    {
        UICommonData.stageId = Stage.ID;
        return Show<ChapterPage>();
    }
}
