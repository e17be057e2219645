namespace Tideward.Features.Chapters;

/// <summary>Announces that a promotion mission waits. It is shown with the action that leads there.</summary>
public sealed class PromotionNoticePage : OLUIPage<PromotionNoticeUI>
{
    public PromotionNoticePage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "eff_tuporenwu";
        destoryOnDisable = true;
    }

    /// <summary>It comes while she chooses a stage.</summary>
    protected override bool IsCalled => false;

    public override void StepBack() => ClosePage(this);

    public override void StepOn() => ui.bgButton.Press();
}

/// <summary>The notice that a promotion is on offer; a tap puts it away.</summary>
public sealed class PromotionNoticeUI : BaseUI
{
    [Part] internal Button bgButton = null!;

    public override void RefreshData(object? data) => bgButton.OnClick = _ =>
    {
        OLUIPage.ClosePage(page);
        (data as Action)?.Invoke();
    };
}
