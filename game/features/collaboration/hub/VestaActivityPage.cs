namespace Tideward.Features.Collaboration;

/// <summary>The guest harbour at large. Each of its rooms is a door, and its wheels lead to the stages.</summary>
public sealed class VestaActivityPage : OLUIPage<VestaActivityPageUI>
{
    public VestaActivityPage()
        : base(UIType.Normal, UIMode.HideOther, UICollider.Normal) => uiPath = nameof(VestaActivityPageUI);

    public override void Active()
    {
        base.Active();
        ui.Bump();
    }

    public override void Refresh() => ui.RefreshWindow();

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.Battle.Press();
}
