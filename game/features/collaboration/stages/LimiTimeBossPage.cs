namespace Tideward.Features.Collaboration;

/// <summary>The boss whom the guests have brought along today.</summary>
public sealed class LimiTimeBossPage : OLUIPage<LimiTimeBossUI>
{
    private HttpManager.Operation? request;

    public LimiTimeBossPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/Vesta/LimiTimeBossUI";
        destoryOnDisable = true;
    }

    protected override void StartLoad() => request = ServerManager.GetProtoVestaBaseInfo();

    public override bool IsLoading() => request is { finish: false };

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.startFight.Press();
}
