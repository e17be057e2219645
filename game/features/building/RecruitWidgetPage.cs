namespace Tideward.Features.Building;

/// <summary>Where equipment is ordered, built and dismantled. Shown with the number of a tab, or without.</summary>
public sealed class RecruitWidgetPage : OLUIPage<RecruitWidgetUI>
{
    public RecruitWidgetPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/RecruitWidgetUI/RecruitWidgetUI";

    public RecruitWidgetUI rwu => ui;

    protected override OperationCode[] Needs =>
        [OperationCode.GetBuildList, OperationCode.GetCurLimitBuildId, OperationCode.SuitDevelopGetData];

    public override void StepBack() => ui.btn_Back.Press();

    public override void StepOn() => ui.StepOn();
}
