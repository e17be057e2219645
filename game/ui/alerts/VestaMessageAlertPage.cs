namespace Tideward.UI;

/// <summary>The collaboration event's own message box. Open it with <see cref="UGUITools.ShowVestaAlert"/>.</summary>
public sealed class VestaMessageAlertPage : OLUIPage<VestaMessageAlertUI>
{
    public VestaMessageAlertPage()
        : base(UIType.PopUp, UIMode.HideOther, UICollider.Normal)
    {
        uiPath = nameof(VestaMessageAlertPage);
        destoryOnDisable = true;
    }

    protected override bool IsMessage => true;

    public override void StepBack() => ClosePage(this);

    /// <summary>Like any other message: a stray key answers no question.</summary>
    public override void StepOn() => ui.PressWayOn();

    /// <summary>The captions are the view's own; an empty <paramref name="btnCancel"/> leaves that button out.</summary>
    public sealed record VestaMessageData(
        string message, string? btnOK, string? btnCancel, Action? completeAction, Action? cancelAction);
}

/// <summary>A message that scrolls when it is too long, its answers, and two ways to leave without one.</summary>
public sealed class VestaMessageAlertUI : BaseUI
{
    private const string NoBreakSpace = "\u00A0";

    [Part] private Button btn_close1 = null!, btn_close2 = null!, btn_ok = null!, btn_cancel = null!;
    [Part] private Label message = null!, message2 = null!;
    [Part] private ScrollView scrollRect = null!;

    public override void RefreshData(object? data) => Show((VestaMessageAlertPage.VestaMessageData)data!);

    public void Show(VestaMessageAlertPage.VestaMessageData messageData)
    {
        message.Text = message2.Text = messageData.message.Replace(@"\u00A0", NoBreakSpace).Replace(@"\t", NoBreakSpace);
        var overflows = message.PreferredHeight > message.Box.Height;
        message.Node.Active = !overflows;
        scrollRect.Node.Active = overflows;
        btn_ok.IsAnswer = btn_cancel.Node.Active = !string.IsNullOrEmpty(messageData.btnCancel);
        btn_ok.OnClick = _ => Answer(messageData.completeAction);
        btn_cancel.OnClick = _ => Answer(messageData.cancelAction);
        btn_close1.OnClick = btn_close2.OnClick = _ => Answer(null);
    }

    public void PressWayOn()
    {
        if (btn_cancel.Node.Active)
            PadHand.PointAt(btn_ok.Box);
        else
            btn_ok.Press();
    }

    private void Answer(Action? action)
    {
        if (page is not { isActived: true })
            return;
        action?.Invoke();
        OLUIPage.ClosePage(page);
    }
}
