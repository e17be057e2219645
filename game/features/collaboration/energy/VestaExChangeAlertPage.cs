using Tideward.Features.Shop;

namespace Tideward.Features.Collaboration;

/// <summary>The window in which a good is bought, as the guests' own shop has it.</summary>
public sealed class VestaExChangeAlertPage : OLUIPage<ExChangeAlertUI>
{
    public VestaExChangeAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/ExChangeAlertUI/VestaExChangeAlertUI";

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.StepOn();
}
