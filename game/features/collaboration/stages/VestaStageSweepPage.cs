/*
 * Lets the player choose how often to win a stage again, and sends that as one request. Each
 * change of the number goes through one method, which keeps it within the limits and writes the
 * labels and the button from it. After a successful sweep the number returns to 1, the page with
 * the stage is refreshed and the gain is shown.
 */
using Tideward.Features.Result;

namespace Tideward.Features.Collaboration;

/// <summary>Wins a stage again, as often as the player likes, without fighting it. Show it with the stage.</summary>
public sealed class VestaStageSweepPage : GuestPopUpPage<VestaStageSweepUI>
{
    public override object? Situation => VestaVisit.EnergyNow.Value;

    public override void StepOn() => ui.btn_sweep.Press();

    public override void Follow() => ui.Follow();
}

/// <summary>How often, and the energy before and after.</summary>
public sealed class VestaStageSweepUI : BaseUI
{
    [Part] public Button btn_sweep = null!;
    [Part] private Button btn_close1 = null!, btn_close2 = null!, btn_add = null!, btn_sub = null!, btn_max = null!;
    [Part] private Label energyText1 = null!, energyText2 = null!, costEnergyText = null!, countText = null!;

    private VestaStageData vestaStageData = null!;
    private int sweepCount = 1;

    /// <summary>
    /// The tightest of three limits counts. Energy 50 at a cost of 8 pays for 6, as the division
    /// rounds down; with 3 battles left today, the result is 3.
    /// </summary>
    private int MaxCount => Math.Min(
        Math.Min(VestaVisit.EnergyNow.Value / vestaStageData.EnergyCost, VestaVisit.MostSweeps),
        vestaStageData.BattlesLeft(DataCenter.Data.protoVestaChapterDic.GetValueOrDefault(vestaStageData.Chapter)));

    public override void RefreshData(object? data)
    {
        vestaStageData = (VestaStageData)data!;
        costEnergyText.Text = $"{vestaStageData.EnergyCost}";
        Choose(1);
    }

    /// <summary>
    /// Choosing the same number again fits it to the present energy and writes the labels anew.
    /// </summary>
    public void Follow() => Choose(sweepCount);

    protected override void OnCreate()
    {
        btn_close1.OnClick = btn_close2.OnClick = _ => page!.StepBack();
        btn_add.OnClick = _ => Choose(sweepCount + 1);
        btn_sub.OnClick = _ => Choose(sweepCount - 1);
        btn_max.OnClick = _ => Choose(MaxCount);
        btn_sweep.Price = Payment.Goods;
        btn_sweep.OnClick = _ => Run(Sweep());
        // The greyed button says which obstacle there is, worked out at the press and not when the
        // page is made.
        btn_sweep.Node.Get<GreyButton>()!.Explain = () => VestaObstacle.Explain(VestaObstacle.Of(vestaStageData));
    }

    private void Choose(int count)
    {
        // The number stays at 1 even when nothing can be swept. The inner Max is needed for that,
        // since Clamp throws when its upper bound lies below the lower one.
        sweepCount = Math.Clamp(count, 1, Math.Max(1, MaxCount));
        var energy = VestaVisit.EnergyNow.Value;
        countText.Text = $"{sweepCount}";
        energyText1.Text = $"{energy}";
        energyText2.Text = MaxCount > 0 ? $"{energy - sweepCount * vestaStageData.EnergyCost}" : "-";
        btn_sweep.Interactable = MaxCount > 0;
    }

    private IEnumerator<Wait> Sweep()
    {
        // Made before the request goes out, and used only once it has succeeded.
        var lessons = new SweepLessons();
        var sweep = ServerManager.VestaSweepStage(vestaStageData.Chapter, vestaStageData.Level, vestaStageData.Order, sweepCount);
        yield return sweep;
        if (!sweep.IsSuccess())
            yield break;
        Choose(1);
        OLUIPage.GetUIPage<VestaBattleInfoAlertPage>()?.ui?.Refresh();
        OLUIPage.ShowPage<VestaAwardAlertPage>(lessons.Gain, initCallBack: award => award.closeHandler = lessons.Celebrate);
    }
}
