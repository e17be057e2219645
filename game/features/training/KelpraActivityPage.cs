/*
 * Opens the view of the training season, for which it needs the activity list, and leaves the back
 * step to the view's own overlays.
 */
namespace Tideward.Features.Training;

/// <summary>The school trip, while it is in season.</summary>
public sealed class KelpraActivityPage : OLUIPage<KelpraActivityUI>
{
    public KelpraActivityPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = "kelpraActivityUI";

    public override bool KeepsItsDay => ui is { IsDrawing: true };

    protected override OperationCode[] Needs => [OperationCode.GetActivityList];

    public override void StepBack() => ui.StepBack();
}
