/*
 * Explains refits in three texts behind tabs; the page passes `StepBack` and `StepOn` to the close
 * button, and the UI wires the tabs in `OnCreate` and clicks the first in `RefreshData`.
 */
namespace Tideward.Features.Garage;

/// <summary>Explains refits, a leaf at a time.</summary>
public sealed class RefineAttributeHelpAlertPage : OLUIPage<RefineAttributeHelpAlertUI>
{
    public RefineAttributeHelpAlertPage()
        : base(UIType.PopUp, UIMode.DoNothing, UICollider.Normal)
    {
        uiPath = "Prefabs/UI/PopupUI/RefineAttributeHelpAlert";
        destoryOnDisable = true;
    }

    public override void StepBack() => ui.btn_close1.Press();

    public override void StepOn() => ui.btn_close1.Press();
}

/// <summary>Three tabs above one text.</summary>
public sealed class RefineAttributeHelpAlertUI : BaseUI
{
    /// <summary>
    /// Both are read by the tab's index, so they must keep the same length and order: tab 1 has the
    /// name 10021032 and the text 19098.
    /// </summary>
    private static readonly int[] Texts = [19093, 19098, 19099], Names = [10021031, 10021032, 10021033];

    [Part] public Button btn_close1 = null!;

    [Part("bgButton")] private Button btn_close2 = null!;
    [Part] private ToggleGroupHandler tabs = null!;
    [Part] private ScrollView sv = null!;
    [Part] private Label leaf = null!;

    public override void RefreshData(object? data) => tabs.Click(0, mute: true);

    protected override void OnCreate()
    {
        btn_close1.OnClick = btn_close2.OnClick = _ => OLUIPage.ClosePage(page);
        tabs.action = tab =>
        {
            leaf.TextId = Texts[tab];
            // The tabs share one scroll view, so a new text would otherwise open as far down as
            // the last was read.
            sv.Offset = Vector2.Zero;
        };
        tabs.RegisterButton([.. Names.Select(DataTools.GetLanguageString)]);
    }
}
