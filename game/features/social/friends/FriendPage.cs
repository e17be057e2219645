namespace Tideward.Features.Social;

/// <summary>The neighbours: who is a friend, who would like to be, and what they give each other.</summary>
public sealed class FriendPage : OLUIPage<FriendPageUI>
{
    private static readonly TimeSpan Fresh = TimeSpan.FromHours(1);

    private static DateTime fetchedAt;

    static FriendPage() => World.Resetting += () => fetchedAt = default;

    public FriendPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/FriendUI/FriendUI";

    protected override OperationCode[] Needs =>
        [OperationCode.GetFriendList, OperationCode.GetFriendRequestList, OperationCode.GetFriendShieldList];

    /// <summary>Neighbours come and go, so what is known of them doesn't hold for long.</summary>
    public override void Refresh()
    {
        ui.Refresh();
        var now = DataCenter.Data.UTCServerTime;
        if (now - fetchedAt < Fresh)
            return;
        fetchedAt = now;
        ServerManager.GetFriendList().successAction = _ =>
        {
            if (IsUIPageActive(typeof(FriendPage)))
                ui.ShowRecommendOrSearch();
        };
    }

    public override void StepBack() => ui.btn_Back.Press();
}
