namespace Tideward.UI;

/// <summary>Explains something. It is shown with one text: title, content and the button's caption, joined by "|".</summary>
public sealed class HelpAlertPage : OLUIPage<HelpAlertUI>
{
    public HelpAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal) => uiPath = "Prefabs/UI/PopupUI/HelpAlertUI";

    public override void StepBack() => ui.btn_queding.Press();

    public override void StepOn() => StepBack();
}

/// <summary>A title and a text that explain a feature.</summary>
public sealed class HelpAlertUI : BaseUI
{
    [Part] internal Button btn_queding = null!;
    [Part] private Button bgButton = null!;
    [Part("Title")] private Label titletxt = null!;
    [Part] private Label contentTxt = null!;
    [Part("btn_queding/Text")] private Label btnTxt = null!;

    public override void RefreshData(object? data)
    {
        foreach (var (label, text) in new[] { titletxt, contentTxt, btnTxt }.Zip((data as string)?.Split('|') ?? []))
            label.Text = text;
    }

    protected override void OnCreate() => btn_queding.OnClick = bgButton.OnClick = _ => OLUIPage.ClosePage(page);
}
