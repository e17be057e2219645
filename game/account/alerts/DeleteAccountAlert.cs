namespace Tideward.Account;

/// <summary>Asks for a phrase to be typed before an account is given up. It sends nothing itself.</summary>
public sealed class DeleteAccountAlert : OLUIPage<DeleteAccountView>
{
    public DeleteAccountAlert()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = nameof(DeleteAccountAlert);

    public override void StepBack() => ClosePage(this);
}

/// <summary>The warning, and the field in which the player confirms that the account is to go.</summary>
public sealed class DeleteAccountView : BaseUI
{
    [Part] private Label Content1 = null!;
    [Part] private TextField InputField = null!;
    [Part] private Button Btn01 = null!, Btn02 = null!, bgButton = null!;

    protected override void OnCreate()
    {
        var phrase = AccountTexts.Of(AccountTexts.DeletePhrase);
        Content1.Text = AccountTexts.Of(AccountTexts.DeleteStart) + phrase + AccountTexts.Of(AccountTexts.DeleteEnd);
        Btn02.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
        Btn01.OnClick = _ =>
        {
            if (InputField.Text == phrase)
                OLUIPage.ClosePage(page);
            else
                AccountTexts.Tell(AccountTexts.DeleteMismatch);
        };
    }
}
