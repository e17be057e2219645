namespace Tideward.Features.Collaboration;

/// <summary>The boss whom the guests have brought along today.</summary>
public sealed class LimiTimeBossPage : GuestPopUpPage<LimiTimeBossUI>
{
    private HttpManager.Operation? asked;

    public override bool IsLoading() => asked is { finish: false };

    public override void StepOn() => ui.startFight.Press();

    protected override void StartLoad() => asked = ServerManager.GetProtoVestaBaseInfo();
}
