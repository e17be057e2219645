namespace Tideward.Features.Building;

/// <summary>Asks how many pieces to build at once, and whether by a drawing. Shown with the id of the order, or with a
/// <see cref="LimitedOrder"/>.</summary>
public sealed class DevelopAlertPage : OLUIPage<DevelopAlertUI>
{
    public DevelopAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/RecruitWidgetUI/DevelopAlertUI";

    public override void StepBack() => ui.StepBack();

    public override void StepOn() => ui.btn_QueKaifa.Press();

    /// <param name="Row">What is ordered.</param>
    /// <param name="Offer">The event that takes the order.</param>
    public sealed record LimitedOrder(RecruitData Row, int Offer);
}
