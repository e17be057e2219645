namespace Tideward.Features.Lanterns;

/// <summary>Lanterns on the water. Shown with the number of a tab, or as it was left.</summary>
public sealed class HalloweenPage : OLUIPage<HalloweenUI>
{
    public HalloweenPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/HalloweenUI/HalloweenUI";

    protected override OperationCode[] Needs => [OperationCode.GetGhostMissionList, OperationCode.GetShopList];

    public override void StepBack() => ui.StepBack();
}
