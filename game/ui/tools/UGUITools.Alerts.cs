namespace Tideward.UI;

/// <summary>The helpers that every page calls: alerts and messages, copies of elements, layout, pictures, names.</summary>
public static partial class UGUITools
{
    /// <summary>For the title and the captions, the empty text is the standard one; no caption, no button.</summary>
    /// <param name="queue">Waits until the alerts before it are answered; else it takes the place of an open one.</param>
    /// <param name="refusal">
    /// The tone of the press that it answers. A message without a choice refuses by itself, unless it is what the player has asked for.
    /// </param>
    public static void ShowGeneralAlter(
        string msg,
        string? title = "",
        string? ok = "",
        string? cancel = null,
        Action<Button>? okEvent = null,
        Action<Button>? cancelEvent = null,
        Action? showEvent = null,
        Box? hole = null,
        bool queue = true,
        bool scroll = false,
        Action<bool>? remindAction = null,
        string? key = null,
        bool isBlur = true,
        bool isHarmless = false,
        Action? wayOut = null,
        int? refusal = null)
    {
        PressSound.Refuse(refusal ?? (cancel is null ? PressSound.Fitting : PressSound.None));
        var alert = new GeneralAlertData
        {
            key = key,
            Title = title,
            Msg = msg,
            Ok = ok,
            No = cancel,
            IsHarmless = isHarmless,
            OKEvent = okEvent,
            NOEvent = cancelEvent,
            WayOut = wayOut,
            ShowEvent = showEvent,
            Hole = hole,
            Scroll = scroll,
            RemindAction = remindAction,
            isBlur = isBlur,
        };
        if (queue)
            Game.instance.alertQueue.Enqueue(alert);
        else
            OLUIPage.ShowPage<GeneralAlertPage>(alert);
    }

    /// <summary>A message with one button.</summary>
    /// <param name="refusal">The tone of the press that it answers; <see cref="PressSound.None"/> if the player has asked for it.</param>
    public static void Tell(string message, Action? then = null, int? refusal = null) =>
        ShowGeneralAlter(message, okEvent: _ => then?.Invoke(), refusal: refusal);

    public static void Tell(int text, Action? then = null, int? refusal = null) =>
        Tell(DataTools.GetLanguageString(text), then, refusal);

    /// <summary>A text with gaps for values.</summary>
    public static void Tell(int text, params ReadOnlySpan<object?> values) => Tell(DataTools.GetLanguageString(text, values));

    /// <summary>A question whose no leaves all as it was.</summary>
    /// <param name="ok">The text on the button for yes, in place of the standard one.</param>
    /// <param name="refusal">The tone, where the question keeps her from what she has pressed.</param>
    public static void Ask(string question, Action yes, int? ok = null, int? refusal = null)
    {
        var caption = ok is { } text ? DataTools.GetLanguageString(text) : "";
        ShowGeneralAlter(question, ok: caption, cancel: "", okEvent: _ => yes(), refusal: refusal);
    }

    public static void Ask(int question, Action yes, int? ok = null, int? refusal = null) =>
        Ask(DataTools.GetLanguageString(question), yes, ok, refusal);

    public static void ShowGeneralAlterImmediately(
        string msg,
        string? title = "",
        string? ok = "",
        string? no = null,
        Action<Button>? okEvent = null,
        Action<Button>? cancelEvent = null,
        Action? showEvent = null,
        Box? hole = null) => ShowGeneralAlter(msg, title, ok, no, okEvent, cancelEvent, showEvent, hole, queue: false);

    public static void ShowVestaAlert(
        string msg,
        string? btnOK = null,
        string? btnCancel = null,
        Action? okEvent = null,
        Action? cancelEvent = null,
        int? refusal = null)
    {
        PressSound.Refuse(refusal ?? (string.IsNullOrEmpty(btnCancel) ? PressSound.Fitting : PressSound.None));
        OLUIPage.ShowPage<VestaMessageAlertPage>(
            new VestaMessageAlertPage.VestaMessageData(msg, btnOK, btnCancel, okEvent, cancelEvent));
    }

    /// <summary>A short message that floats over everything and needs no answer.</summary>
    public static void ShowFloatWords(
        string msg, Color? color = null, WordType worldType = default, float speed = 1, int refusal = PressSound.None)
    {
        PressSound.Refuse(refusal);
        OLUIRoot.Create().ShowFloatWords(msg, color ?? Color.White, worldType, speed);
    }
}
