/*
 * A sortie that preloads KelpraActivityPage and returns to it, whether won or lost.
 */
namespace Tideward.Features.Training;

public sealed class TrainingSortie(StageData stage, Squads squads) : Sortie(stage, squads)
{
    public override void PreLoad() => OLUIPage.PreLoadPage<KelpraActivityPage>();

    public override IEnumerator<Wait> Return(bool won) => Show<KelpraActivityPage>();
}
