/*
 * Connects the capsule machine's view to its page: Awake binds the view, Active shows it, and both
 * step commands pass on to it. StartLoad requests the machine's state, and IsLoading reports true
 * until that request completes.
 */
namespace Tideward.Features.Summer;

/// <summary>The capsule machine.</summary>
public sealed class SummerGacyaPage : OLUIPage
{
    private bool isLoadingGacya;

    public SummerGacyaPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal)
    {
        uiPath = "SummerActivityGacya";
        destoryOnDisable = true;
    }

    public SummerActivityGacya ui { get; private set; } = null!;

    public override bool KeepsItsDay => ui is { IsDrawing: true };

    public override void Awake(Node view)
    {
        base.Awake(view);
        ui = view.Get<SummerActivityGacya>()!;
        ui.page = this;
    }

    public override bool IsLoading() => isLoadingGacya;

    public override void Active()
    {
        base.Active();
        ui.Show();
    }

    public override void StepBack() => ui.StepBack();

    public override void StepOn() => ui.StepOn();

    protected override void StartLoad()
    {
        // Set before the request goes out, so that a completion arriving at once is not
        // overwritten.
        isLoadingGacya = true;
        ServerManager.GetCurGacyaInfo(BikiniGacyaType.Swimsuit2020).completeAction = _ => isLoadingGacya = false;
    }
}
