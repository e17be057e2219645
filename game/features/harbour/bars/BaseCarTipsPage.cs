namespace Tideward.Features.Harbour;

/// <summary>Explains the signs in front of the rooms and over the people's heads.</summary>
public sealed class BaseCarTipsPage : OLUIPage<BaseCarTipsUI>
{
    public BaseCarTipsPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = nameof(BaseCarTipsUI);

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ClosePage(this);
}

public sealed class BaseCarTipsUI : BaseUI
{
    [Part] private Button btnClose = null!, btnBack = null!;

    protected override void OnCreate() => btnClose.OnClick = btnBack.OnClick = _ => OLUIPage.ClosePage(page);
}
