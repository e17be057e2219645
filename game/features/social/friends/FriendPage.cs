namespace Tideward.Features.Social;

/// <summary>The neighbours: who is a friend, who would like to be, and what they give each other.</summary>
public sealed class FriendPage : OLUIPage<FriendPageUI>
{
    public FriendPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/FriendUI/FriendUI";

    protected override OperationCode[] Needs =>
        [OperationCode.GetFriendList, OperationCode.GetFriendRequestList, OperationCode.GetFriendShieldList];

    public override void Refresh() => ui.Refresh();

    public override void StepBack() => ui.btn_Back.Press();
}
