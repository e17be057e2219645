namespace Tideward.Features.Collaboration;

/// <summary>The parcels that the sea has washed up: each batch holds exactly what is left on the beach.</summary>
public sealed class VestaJackpotPage : FreshPage<VestaJackpotUI>
{
    public override void StepOn() => ui.btn_ten.Press();

    protected override IEnumerable<HttpManager.Operation> Ask() =>
        [ServerManager.GetProtoVestaBaseInfo(), ServerManager.GetCurGacyaInfo(BikiniGacyaType.VestaLimitedPool)];
}
