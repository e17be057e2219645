namespace Tideward.Features.Collaboration;

/// <summary>The parcels that the sea has washed up: each batch holds exactly what is left on the beach.</summary>
public sealed class VestaJackpotPage : OLUIPage<VestaJackpotUI>
{
    private HttpManager.Operation? request;

    public VestaJackpotPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal)
    {
        uiPath = nameof(VestaJackpotPage);
        destoryOnDisable = true;
    }

    protected override void StartLoad() => request = ServerManager.GetCurGacyaInfo(BikiniGacyaType.VestaLimitedPool);

    public override bool IsLoading() => request is { finish: false };

    public override void StepBack() => ShowPage<VestaActivityPage>();

    public override void StepOn() => ui.btn_ten.Press();
}
