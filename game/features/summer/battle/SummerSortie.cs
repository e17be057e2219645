namespace Tideward.Features.Summer;

/// <summary>A stage of the summer line. The way back leads to the stages of its stop.</summary>
public sealed class SummerSortie(StageData stage, Squads squads, BikiniStageData row) : Sortie(stage, squads)
{
    protected override int ActivityId => row.ID;

    public override void PreLoad() => OLUIPage.PreLoadPage<SummerActivityPage>();

    /// <summary>The stages are there with the page: who is led on at once finds them again when she comes back.</summary>
    public override IEnumerator<Wait> Return(bool won)
    {
        var list = ServerManager.GetBikiniStageList();
        yield return list;
        Action<SummerActivityUI> goOn = list.IsSuccess() ? beach => beach.ReturnToStages() : _ => { };
        yield return Wait.For(Show<SummerActivityPage>(goOn));
    }
}
