namespace Tideward.Features.Main;

/// <summary>Who the player is and what she has done; the way to her name, title and background.</summary>
public sealed class PlayerPropertyPage : OLUIPage<PlayerPropertyUI>
{
    private HttpManager.Operation? statistics;

    public PlayerPropertyPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.None) => uiPath = "Prefabs/UI/PlayerPropertyUI/PlayerPropertyUI";

    public override bool IsLoading() => statistics is { finish: false };

    public override void StepBack() => ShowPage<MainPage>();

    /// <summary>At every show: each battle changes the figures.</summary>
    protected override void StartLoad()
    {
        // Requests are answered in their order, so the collection is in before the figures.
        DataTools.GetServerData(OperationCode.GetCollectList);
        statistics = ServerManager.GetDataByOperationCode(OperationCode.GetPlayerInfo, waitLoading: true);
    }
}
