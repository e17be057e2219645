namespace Tideward.Features.Summer;

/// <summary>The trolleys of the summer line, one for each stop, and its dining car.</summary>
public sealed class SummerShopPage : OLUIPage<SummerShopUI>
{
    public SummerShopPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "SummerShopUI";

    protected override OperationCode[] Needs => [OperationCode.GetShopList];

    public override void Refresh() => ui.RefreshWindow();

    public override void StepBack() => ui.btn_Back.Press();
}
