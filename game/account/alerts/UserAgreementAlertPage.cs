/*
 * Shows the agreement one page at a time and unlocks the confirm button at the end of the last
 * page. The buttons change the page through TurnTo, which keeps index, text and page number in
 * step. OnLateStep then judges from index and the scroll position whether the end is reached.
 */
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

    public override void StepBack() => ui.btn_cancel.Press();
}

/// <summary>The pages of the agreement, with the buttons that turn them.</summary>
public sealed class UserAgreementAlert : BaseUI
{
    /// <summary>
    /// Scroll positions run from 1 at the top to 0 at the bottom, so this is the last twentieth.
    /// </summary>
    private const float NearTheEnd = 0.05f;

    [Part] internal Button btn_cancel = null!;
    [Part] private Button btn_ok = null!, btn_next = null!, btn_fornt = null!;
    [Part] private ScrollView rect = null!;
    [Part] private Label terms = null!, pageNumber = null!;
    [Stored] private string[] pages = [];

    private int index;

    private int MaxIndex => pages.Length - 1;

    public void Next() => TurnTo(index + 1);

    public void Fornt() => TurnTo(index - 1);

    protected override void OnCreate()
    {
        btn_ok.OnClick = btn_cancel.OnClick = _ => OLUIPage.ClosePage(page);
        btn_next.OnClick = _ => Next();
        btn_fornt.OnClick = _ => Fornt();
        TurnTo(0);
    }

    /// <summary>
    /// A page too short to scroll has a range of 0 and counts as read at once.
    /// </summary>
    protected override void OnLateStep() =>
        btn_ok.Interactable = index == MaxIndex && (rect.Range.Y == 0 || rect.Position.Y <= NearTheEnd);

    private void TurnTo(int wanted)
    {
        // There must be at least one page: with none, MaxIndex is -1 and Math.Clamp throws.
        index = Math.Clamp(wanted, 0, MaxIndex);
        terms.Text = pages[index];
        pageNumber.Text = $"{index + 1}/{pages.Length}";
        btn_fornt.Interactable = index > 0;
        btn_next.Interactable = index < MaxIndex;
        // Without this a new page would open where the last one was left, perhaps already at its
        // end.
        rect.Position = Vector2.UnitY;
    }
}
