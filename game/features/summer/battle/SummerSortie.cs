namespace Tideward.Features.Summer;

/// <summary>A stage of the summer line. The way back leads to the stages of its stop.</summary>
public sealed class SummerSortie(StageData stage, Squads squads, BikiniStageData row) : Sortie(stage, squads)
{
    protected override int ActivityId => row.ID;

    public override void PreLoad() => OLUIPage.PreLoadPage<SummerActivityPage>();

    public override IEnumerator<Wait> Return(bool won) =>
        Show<SummerActivityPage>((Action<SummerActivityUI>)(beach => beach.ShowBattle()));
}
