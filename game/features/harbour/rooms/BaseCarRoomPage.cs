namespace Tideward.Features.Harbour;

/// <summary>The room at a place, with its crew list open.</summary>
public sealed record RoomStaffing(int Pos);

/// <summary>One room of the base: shown with its place, or with a <see cref="RoomStaffing"/>.</summary>
public sealed class BaseCarRoomPage : OLUIPage<BaseCarRoomDetailUI>
{
    private HttpManager.Operation? asked;

    public BaseCarRoomPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = nameof(BaseCarRoomDetailUI);

    public override object? Situation => ui.Situation;

    public override bool IsLoading() => asked is { finish: false };

    public override void StepBack() => ui.StepBack();

    public override void StepOn() => ui.StepOn();

    public override void Follow() => ui.Follow();

    protected override void StartLoad() => asked = ServerManager.GetMCVInfo();
}
