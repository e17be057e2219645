namespace Tideward.Features.Building;

/// <summary>
/// The bag for equipment is full, and the message it is shown with says so. Three ways lead out: take pieces apart, get a larger
/// bag, or look at what is being built.
/// </summary>
public sealed class WidgetResolveTipAlertPage : OLUIPage<WidgetResolveTipAlertUI>
{
    public WidgetResolveTipAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "WidgetResolveTipAlertPage";
        destoryOnDisable = true;
    }

    public override void StepBack() => ui.btn_close.Press();
}

/// <summary>The message above its three buttons.</summary>
public sealed class WidgetResolveTipAlertUI : BaseUI
{
    private const int LargerText = 10014053;

    [Part] public Button btn_close = null!;

    [Part("Content1")] private Label contentText = null!;
    [Part] private Button bgButton = null!, Btn00 = null!, Btn01 = null!, Btn02 = null!;

    public override void RefreshData(object? data) => contentText.Text = data as string ?? "";

    protected override void OnCreate()
    {
        bgButton.OnClick = btn_close.OnClick = _ => OLUIPage.ClosePage(page);
        Btn00.OnClick = _ => Leave(RecruitWidgetUI.DismantleTab);
        Btn01.OnClick = _ => AskForRoom();
        Btn02.OnClick = _ => Leave(RecruitWidgetUI.DevelopTab);
    }

    private void Leave(int tab)
    {
        OLUIPage.ClosePage(page);
        DevelopDoor.OpenAt(tab);
    }

    private void AskForRoom() => StoresRoom.Offer(() =>
    {
        ServerManager.WidgetBagExpand(1).successAction = _ => UGUITools.Tell(LargerText, StoresRoom.Step);
        OLUIPage.ClosePage(page);
    });
}
