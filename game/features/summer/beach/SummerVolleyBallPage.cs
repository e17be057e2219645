/*
 * Binds the volleyball view in Awake and shows it in Active, so Awake has to come first. Stepping
 * back presses the view's own back button, so both ways out share one path, and stepping on goes
 * to the view's Press.
 */
namespace Tideward.Features.Summer;

/// <summary>The matches on the beach.</summary>
public sealed class SummerVolleyBallPage : OLUIPage
{
    public SummerVolleyBallPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal)
    {
        uiPath = "SummerActivityVolleyball";
        destoryOnDisable = true;
    }

    public SummerActivityVolleyball ui { get; private set; } = null!;

    protected override OperationCode[] Needs => [OperationCode.GetCurBeachVolleyballInfo];

    public override void Awake(Node view)
    {
        base.Awake(view);
        ui = view.Get<SummerActivityVolleyball>()!;
        ui.page = this;
    }

    public override void Active()
    {
        base.Active();
        ui.Show();
    }

    public override void StepBack() => ui.btn_back.Press();

    public override void StepOn() => ui.Press();
}
