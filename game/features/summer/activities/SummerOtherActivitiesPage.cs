namespace Tideward.Features.Summer;

/// <summary>
/// What goes on beside the beach: pieces to find, outfits with a gift, and packs. It also knows where something is to be had.
/// </summary>
public sealed class SummerOtherActivitiesPage : OLUIPage
{
    private bool isLoading;

    public SummerOtherActivitiesPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal)
    {
        uiPath = "SummerActivities";
        destoryOnDisable = true;
    }

    public SummerActivities ui { get; private set; } = null!;

    protected override OperationCode[] Needs => [OperationCode.GetShopList];

    public static bool CheckDot() => CheckGiftSaleDot() || CheckBigSaleDot() || CheckMachineCollectionDot();

    /// <summary>Lit for a pack that the player can pay for. Out from the first look at the packs until the next day or login.</summary>
    public static bool CheckGiftSaleDot() => UICommonData.summerActivityGiftDot
        && GiftPanel.OnSale.Any(pack => !GiftPanel.IsSoldOut(pack) && GiftPanel.CanPayFor(GiftPanel.GoodOf(pack)));

    public static bool CheckBigSaleDot() => SalePanel.Offered.Any(row => SalePanel.StateOf(row) == RewardGetState.Completed);

    public static bool CheckMachineCollectionDot() => DatasManager.Gets<WidgetChangeData>()
        .Any(row => SummerFinds.StateOf(DataCenter.Data.protoWidgetExchange, row) == RewardGetState.Completed);

    public static bool CheckActivityOpen(int activityID) => DatasManager.TryGet1<ActivityListData>(activityID) is { } row
        && Timestamps.IsNow(row.ActivityOpenTime, row.ActivityCloseTime);

    public override void Awake(Node view)
    {
        base.Awake(view);
        ui = view.Get<SummerActivities>()!;
        ui.page = this;
    }

    public override bool IsLoading() => isLoading;

    public override void Active()
    {
        base.Active();
        ui.Show();
    }

    public override void StepBack() => ui.btn_back.Press();

    protected override void StartLoad()
    {
        isLoading = true;
        ServerManager.GetWidgetExchangeInfo().completeAction = _ => isLoading = false;
    }
}
