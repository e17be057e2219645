/*
 * Lets the player type a gift code, sends it to the server and shows what came of it. The confirm
 * button and submitting the field both start Redeem, which waits for the request and then shows
 * either the awards or a plain message. The page closes only after a successful request.
 */
using static Tideward.Data.DataTools;

namespace Tideward.Account;

/// <summary>Redeems a gift code.</summary>
public sealed class InputAwardCodeAlertPage : OLUIPage<InputAwardCodeAlert>
{
    public InputAwardCodeAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = nameof(InputAwardCodeAlert);

    /// <summary>
    /// Pressing the button keeps stepping back and closing on one path.
    /// </summary>
    public override void StepBack() => ui.btn_close.Press();
}

/// <summary>The field for a gift code, and its buttons.</summary>
public sealed class InputAwardCodeAlert : BaseUI
{
    [Part] internal Button btn_close = null!;
    [Part] private Button btn_queding = null!, bgButton = null!;
    [Part] private TextField inputField = null!;

    protected override void OnCreate()
    {
        btn_close.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
        btn_queding.OnClick = _ => Run(Redeem(inputField.Text));
        inputField.Submitted += _ => btn_queding.Press();
    }

    /// <summary>
    /// Clears the code left from the last time the page was open.
    /// </summary>
    protected override void OnEnable() => inputField.Text = "";

    private IEnumerator<Wait> Redeem(string code)
    {
        if (code.Length == 0)
        {
            UGUITools.ShowFloatWords(GetLanguageString(AccountTexts.EnterCode));
            yield break;
        }

        var redeeming = ServerManager.GetGiftByCode(code);
        yield return redeeming;
        // The page stays open with its text, so the player can correct the code or try again.
        if (!redeeming.IsSuccess())
            yield break;
        if (DataCenter.Data.protoView.Count > 0)
            OLUIPage.ShowPage<AwardAlertPage>();
        else
            UGUITools.ShowGeneralAlter(GetLanguageString(AccountTexts.EmptyGift), GetLanguageString(AccountTexts.GiftTitle));
        OLUIPage.ClosePage(page);
    }
}
