namespace Tideward.Features.Lights;

/// <summary>The street of the sunken city, while its lamps are in season. After a won fight it is shown with the stage.</summary>
public sealed class ActivityPage : OLUIPage<ActivityUI>
{
    public ActivityPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/ActivityUI/ActivityUI";

    public override bool KeepsItsDay => ui is { IsDrawing: true };

    protected override OperationCode[] Needs => [OperationCode.GetActivityList];

    public override void StepBack() => ui.btn_Back.Press();

    public override void StepOn() => ui.LightNext();
}
