/*
 * Adapts the offer panel to a draw that costs nothing, so the base class skips the question and
 * the payment. The button for ten follows DataTools, checked when an offer is shown and whenever
 * the daily flag arrives while the panel is enabled.
 */
namespace Tideward.Features.Recruiting;

/// <summary>The anniversary's gift: ten pilots a day for nothing.</summary>
public sealed class FreeDevelopUI : OfferPanel
{
    private const int AboutText = 17800;

    [Part] private Button btn_recruit_ten = null!;
    [Part] private Label tips = null!;

    protected override RecruitActivityType Kind => RecruitActivityType.FreeTenRecruit;

    protected override bool IsFree => true;

    /// <summary>
    /// The isTen passed in is not used, as this request is always for ten.
    /// </summary>
    protected override HttpManager.Operation Request(int configId, bool isTen) =>
        ServerManager.NoTurnTenRecruit(configId, isTen: true, isFree: true);

    protected override void Show(ProtoTenRecruitConfig? offer)
    {
        // The base returns early without an offer, yet the tips and the button are still set.
        base.Show(offer);
        tips.Text = DataTools.GetLanguageString(AboutText);
        RefreshButton();
    }

    protected override void OnEnable() => MessageCenter.AddListener(MsgType.GetProtoDailyFlag, RefreshButton);

    protected override void OnDisable() => MessageCenter.RemoveListener(MsgType.GetProtoDailyFlag, RefreshButton);

    private void RefreshButton() => btn_recruit_ten.Interactable = DataTools.JudgeAnniversaryCanRecruit();
}
