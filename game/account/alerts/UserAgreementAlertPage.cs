namespace Tideward.Account;

/// <summary>The terms of use; they can be confirmed once they are read to their end.</summary>
public sealed class UserAgreementAlertPage : OLUIPage<UserAgreementAlert>
{
    public UserAgreementAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/PopupUI/UserAgreementAlertPage";
        destoryOnDisable = true;
    }

    public override void StepBack() => ClosePage(this);
}

/// <summary>The scrolling text of the agreement, with its buttons.</summary>
public sealed class UserAgreementAlert : BaseUI
{
    private const float NearTheEnd = 0.05f;

    [Part] private Button btn_ok = null!, btn_cancel = null!;
    [Part] private ScrollView rect = null!;

    protected override void OnCreate() => btn_ok.OnClick = btn_cancel.OnClick = _ => OLUIPage.ClosePage(page);

    protected override void OnLateStep() => btn_ok.Interactable = rect.Range.Y == 0 || rect.Position.Y <= NearTheEnd;
}
