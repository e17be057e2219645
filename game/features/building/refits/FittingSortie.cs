namespace Tideward.Features.Building;

/// <summary>
/// Refitted gear is tried out by a lent pilot. It is no real battle, so it pays nothing, and it leads back to the refit that the
/// player was looking at.
/// </summary>
public sealed class FittingSortie(StageData stage, int refit) : Sortie(stage, Squads.Of(1))
{
    public override bool MayPrepare => false;

    public override HttpManager.Operation? Begin() => null;

    public override HttpManager.Operation? Report(Outcome outcome) => null;

    public override void PreLoad() => OLUIPage.PreLoadPage<RecruitWidgetPage>();

    public override IEnumerator<Wait> Return(bool won)
    {
        RecruitGaizaoUI.Remembered = refit;
        return Show<RecruitWidgetPage>(RecruitWidgetUI.RefitTab);
    }
}
