/*
 * Asks the server for the tower of the current day when loading starts and keeps that request, by
 * which IsLoading tells whether the page must still wait. Stepping back or on presses the page's
 * own buttons, so both run the same handlers as a tap.
 */
namespace Tideward.Features.TalentTower;

/// <summary>Today's salt tower.</summary>
public sealed class TalentTowerPage : OLUIPage<TalentTowerUI>
{
    private HttpManager.Operation? asked;

    public TalentTowerPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "Prefabs/UI/TalentTowerUI/TalentTowerUI";

    protected override Type Behind => typeof(ChapterPage);

    /// <summary>
    /// Without a request the pattern does not match, so the page does not count as loading.
    /// </summary>
    public override bool IsLoading() => asked is { finish: false };

    public override void StepBack() => ui.btn_Back.Press();

    public override void StepOn() => ui.talentTowerDayUI.btn_StartBattle.Press();

    /// <summary>Another tower may be open than the last time.</summary>
    protected override void StartLoad() =>
        asked = ServerManager.GetTalentTowerInfo(SaltTower.GetTodayTowerID(DataTools.GetToday()));
}
