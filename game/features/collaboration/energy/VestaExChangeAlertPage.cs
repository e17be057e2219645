using Tideward.Features.Shop;

namespace Tideward.Features.Collaboration;

/// <summary>The window in which a good is bought, as the guests' own shop has it.</summary>
public sealed class VestaExChangeAlertPage : OLUIPage<ExChangeAlertUI>
{
    public VestaExChangeAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/ExChangeAlertUI/VestaExChangeAlertUI";

    /// <summary>Gold is sold in the window that all of the game has.</summary>
    public static void ShowGoldExchange(Action? pageChangeAction, Action? compelteAction) =>
        ExChangeAlertPage.ShowGoldExchange(pageChangeAction, compelteAction);

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.StepOn();
}
