namespace Tideward.Features.Voyages;

/// <summary>The deck's board: posts by people who need a hand, sorted by area, length and errand.</summary>
public sealed class ExpeditionPage : OLUIPage<BBSUI>
{
    public ExpeditionPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/ExpeditionUI/ExpeditionUI";
        destoryOnDisable = true;
    }

    public BBSUI bbsUI => ui;

    protected override OperationCode[] Needs => [OperationCode.GetExpeditionMissionList];

    public override void StepBack() => ui.btn_back.Press();

    public override void StepOn() => ui.StepOn();
}
