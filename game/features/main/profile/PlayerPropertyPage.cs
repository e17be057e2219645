namespace Tideward.Features.Main;

/// <summary>Who the player is and what she has done; the way to her name, title and background.</summary>
public sealed class PlayerPropertyPage : OLUIPage<PlayerPropertyUI>
{
    public PlayerPropertyPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.None) => uiPath = "Prefabs/UI/PlayerPropertyUI/PlayerPropertyUI";

    protected override OperationCode[] Needs =>
        [OperationCode.GetCollectList, OperationCode.GetPlayerInfo, OperationCode.GetFriendList];

    public override void StepBack() => ClosePage(this);

    /// <summary>At every show: each battle changes the figures.</summary>
    protected override void StartLoad() =>
        ServerManager.GetDataByOperationCode(OperationCode.GetPlayerInfo, waitLoading: true);
}
