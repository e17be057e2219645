namespace Tideward.Features.Collaboration;

/// <summary>
/// The energy of the visit on any of its pages: how much there is by now, and when it will be full unless it is. A tap leads to more of it.
/// </summary>
public sealed class EnergyRecoveryTimeView : Component
{
    [Part(".")] private Button button = null!;
    [Part("Amount")] private Label energyTx = null!;
    [Part(Optional = true)] private Label? recoveryTimeTx = null;

    private TimeSpan shownSecond;
    private ProtoVestaBase? shownVisit;

    /// <summary>Shows the amount somewhere else from now on.</summary>
    public void SetEnergyText(Label text) => (energyTx, shownVisit) = (text, null);

    protected override void OnCreate() => button.OnClick = _ => OLUIPage.ShowPage<VestaEnergyExchangePage>();

    protected override void OnStep()
    {
        var (second, visit) = (TimeSpan.FromSeconds((long)Clock.RealTime), DataCenter.Data.protoVestaBase);
        if (visit is null || (second == shownSecond && visit == shownVisit))
            return;
        (shownSecond, shownVisit) = (second, visit);
        var energy = VestaVisit.EnergyNow;
        energyTx.Text = $"{energy.Value}/{energy.Cap}";
        recoveryTimeTx?.Text = energy.Value < energy.Cap ? $"{energy.UntilFull(VestaVisit.Now):hh\\:mm\\:ss}" : "";
    }
}
