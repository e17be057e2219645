/*
 * Passes the calls a page receives on to SpringFestivalUI, which holds the state and does the
 * work.
 */
namespace Tideward.Features.SpringFestival;

/// <summary>The New Year tower: ten floors up to the clock, in one night.</summary>
public sealed class SpringFestivalPage : OLUIPage<SpringFestivalUI>
{
    public SpringFestivalPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/SpringFestival/SpringFestivalUI";

    public override object? Situation => ui.IsSweepOver;

    protected override OperationCode[] Needs => [OperationCode.GetTowerInfo, OperationCode.GetShopList];

    public override void StepBack() => ui.backButton.Press();

    public override void StepOn() => ui.StepOn();

    public override void Follow() => ui.OfferSweep();

    public override void Disable()
    {
        // Also ends the listening that RefreshData began, so the UI does not go on answering
        // messages after the page is disabled.
        ui.ClearChildWindow();
        base.Disable();
    }
}
