/*
 * Fills the message box from a GeneralAlertData and turns presses into its callbacks. RefreshData
 * sets the shade, texts, size, buttons and reminder in turn, and keeps the data for the key
 * handlers PressWayOut and PressWayOn. These press the same buttons that a tap would, so every
 * answer runs through Closing, which closes the page before it calls back. The hole in the shade
 * is followed separately, in OnLateStep.
 */
namespace Tideward.UI;

/// <summary>Lays the general alert out for its data.</summary>
public sealed class GeneralAlertView : BaseUI
{
    private const int OkText = 10010047;
    private const int CancelText = 10010174;
    private const int TitleText = 10010608;

    private const float Side = 40, Above = 66, Below = 92, BelowWithReminder = 122;

    /// <summary>Around a message, so that even a single line has air.</summary>
    private const float Air = 44;

    [Part("Container")] private Box bg = null!;
    [Part("Container/Tag")] private Node titleTag = null!;
    [Part] private Label title = null!, title2 = null!, Content1 = null!, Content2 = null!;
    [Part] private ScrollView scrollView = null!;
    [Part("Btn00")] private Button button0 = null!;
    [Part("Btn01")] private Button button1 = null!;
    [Part("Btn02")] private Button button2 = null!;
    [Part] private Button bgButton = null!, btn_tip = null!, cross = null!;
    [Part("bgButton")] private UIPolygon bgMask = null!;
    [Part("btn_tip/isOn")] private Node mark = null!;
    [Part(Optional = true)] private Label? tishitxt = null;
    [Part] private Node frost = null!;

    /// <summary>
    /// Kept after SetHole so that OnLateStep can compare its place with the corners last set.
    /// </summary>
    private Box? hole;

    public GeneralAlertData? alertData { get; private set; }

    /// <summary>
    /// ShowTexts has to run before Fit, which measures the message. ShowEvent comes last, so its
    /// handler finds the alert fully laid out.
    /// </summary>
    public override void RefreshData(object? data)
    {
        var alert = alertData = (GeneralAlertData)data!;
        bgButton.Node.Active = alert.isBlur;
        frost.Active = alert is { isBlur: true, Hole: null };
        SetHole(alert.Hole);
        ShowTexts(alert);
        Fit(alert);
        ShowButtons(alert);
        ShowReminder(alert);
        alert.ShowEvent?.Invoke();
    }

    public void SetHole(Box? target)
    {
        (hole, bgMask.isHole) = (target, true);
        // A null target or one no longer alive clears the corners, which closes an earlier hole.
        if (target.IsAlive())
            bgMask.SetCornersByRectTransform(target);
        else
            bgMask.ClearCorners();
    }

    /// <summary>
    /// Prefers the cross if there is a WayOut, then the cancel button of a question, then the
    /// single button, which confirms.
    /// </summary>
    public void PressWayOut() =>
        (alertData?.WayOut is not null ? cross : button2.Node.ActiveInTree ? button2 : button0).Press();

    /// <summary>
    /// A question that is not harmless is only pointed at, never answered: at confirm with the
    /// shade, at cancel without it. A harmless question presses confirm, and an alert without No
    /// presses its single button.
    /// </summary>
    public void PressWayOn()
    {
        // Over a fight that goes on, a shot points at the way back to it.
        if (alertData is { IsHarmless: false, No: not null })
            PadHand.PointAt((alertData.isBlur ? button1 : button2).Box);
        else
            (alertData?.No is null ? button0 : button1).Press();
    }

    /// <summary>What the hole leaves open moves with the window's size.</summary>
    protected override void OnLateStep()
    {
        // The first and third corners lie opposite each other, so comparing them with Min and Max
        // is enough to notice a move or a new size; the corners are set again only then.
        if (hole.IsAlive() && bgMask.ScreenCorners is [var corner, _, var opposite, ..]
            && hole.ScreenRect is var area && (area.Min != corner || area.Max != opposite))
            bgMask.SetCornersByRectTransform(hole);
    }

    /// <summary>
    /// Null gives an empty caption, "" gives the standard text, and anything else is shown as it
    /// is.
    /// </summary>
    private static string OrStandard(string? text, int standard) =>
        text is "" ? DataTools.GetLanguageString(standard) : text ?? "";

    private void ShowTexts(GeneralAlertData alert)
    {
        titleTag.Active = alert.Title is not null;
        // Both titles get the text, but only the one that belongs to the plain or the scrolling
        // layout is made active below.
        title.Text = title2.Text = OrStandard(alert.Title, TitleText);
        (alert.Scroll ? Content2 : Content1).Text = alert.Msg ?? "";
        title.Node.Active = Content1.Node.Active = !alert.Scroll;
        title2.Node.Active = scrollView.Node.Active = alert.Scroll;
        // A scroll view left part way down would otherwise open the next message there.
        scrollView.Stop();
        scrollView.Offset = Vector2.Zero;
    }

    private void Fit(GeneralAlertData alert)
    {
        bg.Size = new Vector2(alert.Width, alert.Height);
        if (alert.Scroll)
            return;
        var below = alert.RemindAction is null ? Below : BelowWithReminder;
        Content1.Box.Inset = new Vector4(Side, Above, Side, below);
        // With the default Height of 356 and no reminder, a message 60 high gives 60 + 66 + 92 +
        // 44 = 262, and from 154 on the box stays at 356. A scrolling alert returned earlier and
        // keeps its full height.
        bg.Height = MathF.Min(alert.Height, Content1.PreferredHeight + Above + below + Air);
    }

    private void ShowButtons(GeneralAlertData alert)
    {
        var confirm = Closing(button =>
        {
            // The mark is read at the press, not when the alert is laid out, and is reported
            // before OKEvent runs. Cancel and WayOut do not report it.
            alert.RemindAction?.Invoke(mark.Active);
            alert.OKEvent?.Invoke(button);
        });
        var cancel = Closing(alert.NOEvent);
        var hasTwo = alert.No is not null;
        var hasOne = !hasTwo && alert.Ok is not null;
        // No alone decides for two buttons; Ok alone gives one. With neither, all three are hidden
        // and the cross goes too, so the alert has to be closed from elsewhere.
        Show(button0, hasOne, OrStandard(alert.Ok, OkText), confirm);

        // A question has no button without a word.
        Show(button1, hasTwo, OrStandard(alert.Ok ?? "", OkText), confirm);
        Show(button2, hasTwo, OrStandard(alert.No, CancelText), cancel);
        button1.IsAnswer = !alert.IsHarmless;
        button2.IsAnswer = alert.NOEvent is not null;
        // The cross and the shade share one action, by the same preference as PressWayOut. Without
        // a shade bgButton is inactive, which leaves the cross.
        cross.OnClick = bgButton.OnClick = alert.WayOut is { } wayOut ? Closing(_ => wayOut())
            : hasTwo ? cancel
            : hasOne ? confirm
            : null;
        cross.Node.Active = bgButton.OnClick is not null;

        static void Show(Button button, bool shown, string caption, Action<Button> action)
        {
            button.Node.Active = shown;
            button.Node.FindNearest("Text")!.Get<Label>()!.Text = caption;
            button.OnClick = action;
        }
    }

    /// <summary>An alert is answered once: a second press while it is leaving does nothing.</summary>
    private Action<Button> Closing(Action<Button>? answer) => button =>
    {
        if (page is not { isActived: true })
            return;
        // The page is closed first, so an answer that opens another page runs after this one was
        // told to close. A null answer just closes.
        OLUIPage.ClosePage(page);
        answer?.Invoke(button);
    };

    private void ShowReminder(GeneralAlertData alert)
    {
        // The active state of this node is the choice itself, so it starts cleared for each alert
        // and no earlier tick carries over.
        mark.Active = false;
        btn_tip.Node.Active = alert.RemindAction is not null;
        btn_tip.OnSwitch = _ => mark.Active = !mark.Active;
        if (alert is GeneralAlertWithToggleData { toggleText: { } caption })
            tishitxt?.Text = caption;
    }
}
