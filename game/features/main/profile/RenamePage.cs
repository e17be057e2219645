/*
 * Shows what a new name costs and asks the server to make the change. OnCreate fills the hint and
 * wires the controls; the button and submitting the field both end in the Rename coroutine. That
 * waits for the server's answer and closes the page only on success, so after a refusal the panel
 * stays open for another try.
 */
namespace Tideward.Features.Main;

/// <summary>Changes the player's name: once for free, then for an item. The server decides.</summary>
public sealed class RenamePage : OLUIPage<SetNickNamePanel>
{
    public RenamePage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = nameof(SetNickNamePanel);
        // The price is read once, in OnCreate, so a panel kept for reuse would still show it as it
        // was before a rename.
        destoryOnDisable = true;
    }

    public override void StepBack() => ClosePage(this);
}

/// <summary>The field for a new name, and what the change costs.</summary>
public sealed class SetNickNamePanel : BaseUI
{
    private const int FreeText = 10014001;
    private const int CostText = 10014002;
    private const int EmptyText = 10014003;
    private const int DoneText = 10014004;

    [Part("Content1")] private Label lbl_HintTxt = null!;
    [Part] private TextField InputField = null!;
    [Part] private Button btn_queding = null!, closeBtn = null!, bgButton = null!;

    protected override void OnCreate()
    {
        lbl_HintTxt.Text = Price();
        closeBtn.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
        btn_queding.OnClick = _ => Run(Rename(InputField.Text));
        InputField.Submitted += _ => btn_queding.Press();
        InputField.Changed += typed => InputField.Text = Nicknames.WithoutPictographs(typed);
    }

    private static string Price()
    {
        // The cost shows only when IsFreeChangedName is true and the system data holds exactly two
        // numbers, the item and its count; anything else gives the free text.
        if (!DataCenter.Data.User.IsFreeChangedName || DataTools.GetSystemDatas<int>("改名道具") is not [var item, var count])
            return DataTools.GetLanguageString(FreeText);
        var itemName = DatasManager.Get<ItemData>(item)?.Name;
        return DataTools.GetLanguageString(CostText, itemName, count, DataTools.GetItemNum(item));
    }

    private IEnumerator<Wait> Rename(string name)
    {
        if (name.Length == 0)
        {
            UGUITools.Tell(EmptyText);
            yield break;
        }

        var naming = ServerManager.SetPlayerNickName(name);
        yield return naming;
        if (!naming.IsSuccess())
            yield break;
        ZEVavaDor.notifyZone($"{DataCenter.Data.User.UserId}", name);
        UGUITools.Tell(DoneText);
        OLUIPage.ClosePage(page);
    }
}
