namespace Tideward.Features.Building;

/// <summary>
/// Refitted gear is tried out by a lent pilot. It is no real battle, so it pays nothing.
/// </summary>
public sealed class FittingSortie(StageData stage) : Sortie(stage, Squads.Of(1))
{
    public override bool MayPrepare => false;

    public override bool IsReported => false;

    public override HttpManager.Operation? Begin() => null;

    public override HttpManager.Operation? Report(Outcome outcome) => null;

    /// <summary>Who has seen enough goes straight back.</summary>
    public override bool HasResult(Outcome outcome) => !outcome.IsRetreat && base.HasResult(outcome);

    public override void PreLoad() => OLUIPage.PreLoadPage<RecruitWidgetPage>();

    public override IEnumerator<Wait> Return(bool won) => Show<RecruitWidgetPage>();
}
