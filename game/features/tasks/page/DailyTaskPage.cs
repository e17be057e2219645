namespace Tideward.Features.Tasks;

/// <summary>The tasks of the day and the week. Shown with the number of a tab, or as it was left.</summary>
public sealed class DailyTaskPage : OLUIPage<DailyTaskUI>
{
    public DailyTaskPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/DailyTaskUI/DailyTaskUI";

    protected override OperationCode[] Needs =>
        [OperationCode.GetAreaDailyMissonList, OperationCode.GetWeeklyMissonList, OperationCode.GetActivityList];

    public override void StepBack() => ui.btn_Back.Press();

    public override void StepOn()
    {
        if (ui.btn_all.Node.Active)
            ui.btn_all.Press();
    }
}
