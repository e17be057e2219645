using static Tideward.Data.DataTools;

namespace Tideward.Account;

/// <summary>The name on the profile that is to be deleted, and what deletes it.</summary>
public sealed record Farewell(string Name, Action Confirmed);

/// <summary>Asks for a phrase to be typed before an account is given up. It is shown with a <see cref="Farewell"/>.</summary>
public sealed class DeleteAccountAlert : OLUIPage<DeleteAccountView>
{
    public DeleteAccountAlert()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = nameof(DeleteAccountAlert);
        destoryOnDisable = true;
    }

    public override void StepBack() => ClosePage(this);
}

/// <summary>The warning, and the field in which the player confirms that the account is to go.</summary>
public sealed class DeleteAccountView : BaseUI
{
    [Part] private Label Content1 = null!;
    [Part] private TextField InputField = null!;
    [Part] private Button Btn01 = null!, Btn02 = null!, bgButton = null!;

    public override void RefreshData(object? data)
    {
        var (name, confirmed) = (Farewell)data!;
        var who = name.Length > 0 ? name : GetLanguageString(AccountTexts.Nameless);
        var phrase = GetLanguageString(AccountTexts.DeletePhrase);
        Content1.Text = GetLanguageString(AccountTexts.DeleteStart, who) + phrase + GetLanguageString(AccountTexts.DeleteEnd);
        Btn02.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
        Btn01.OnClick = _ =>
        {
            if (InputField.Text != phrase)
            {
                UGUITools.Tell(AccountTexts.DeleteMismatch);
                return;
            }

            OLUIPage.ClosePage(page);
            confirmed();
        };
    }
}
