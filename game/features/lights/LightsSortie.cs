namespace Tideward.Features.Lights;

/// <summary>A fight for a street lamp. After it, the page shows the player how the lamp goes on.</summary>
public sealed class LightsSortie(StageData stage, Squads squads) : Sortie(stage, squads)
{
    public override void PreLoad() => OLUIPage.PreLoadPage<ActivityPage>();

    public override IEnumerator<Wait> Return(bool won) => Show<ActivityPage>(won ? Stage.ID : null);
}
