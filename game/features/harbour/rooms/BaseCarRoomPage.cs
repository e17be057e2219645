namespace Tideward.Features.Harbour;

/// <summary>The room at a place, with its crew list open.</summary>
/// <param name="Pos">The place.</param>
/// <param name="IsShift">
/// Whether the next shift is chosen already. Once the player has agreed, she is where she came from.
/// </param>
public sealed record RoomStaffing(int Pos, bool IsShift = false);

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
