namespace Tideward.UI;

// What keys do on a page. They press only what a tap could press at that moment, and pay only where the player has just read for what.
public abstract partial class OLUIPage
{
    private static OLUIPage? answering;
    private static float struckAt = float.NegativeInfinity, rowBeganAt = float.NegativeInfinity;

    /// <summary>A window that has been opened by hand takes one payment by key.</summary>
    private bool takesPaymentByKey;

    private bool hasComeByItself;

    /// <summary>When a page last came or went, in <see cref="Clock.RealTime"/>.</summary>
    public static float ChangedAt { get; private set; } = float.NegativeInfinity;

    /// <summary>
    /// Whether the page in front has stood in sight long enough, and every key that was down when it came has been up.
    /// </summary>
    public static bool HearsKeys =>
        Pointer.Enabled && Lull.Veils == 0 && Clock.RealTime - ChangedAt >= PressTimes.Glimpse
        && !Input.IsAnyHeldSince(ChangedAt);

    /// <summary>
    /// Whether the page answers a key as well. On what has come by itself, keys wait as clicks do.
    /// </summary>
    public static bool AnswersKeys => HearsKeys && !(GetLastPage()?.gameObject is { } view && Lull.IsOver(view));

    /// <summary>
    /// The same for a key that goes on. A row of strokes ends with the page on which it began: it would lead on over pages that the
    /// player has never read, into the next fight.
    /// </summary>
    public static bool TakesStrokes => AnswersKeys && !IsRowFromBefore;

    /// <summary>
    /// Whether a stroke now would belong to a row that has led to the page in front. One that has come in the midst of a row
    /// waits by its <see cref="Lull"/> alone, and one that only tells something for as long as that.
    /// </summary>
    public static bool IsRowFromBefore => Clock.RealTime - struckAt < PressTimes.Pause && rowBeganAt <= ChangedAt
        && GetLastPage() is not { hasComeByItself: true }
        && !(GetLastPage() is { OnlyTells: true } && Clock.RealTime - ChangedAt >= PressTimes.FullSight);

    /// <summary>While a page answers a key, and not a tap.</summary>
    public static bool IsAnsweringKey => answering is not null;

    /// <summary>While a key that goes on is answered.</summary>
    public static bool IsGoingOn { get; private set; }

    /// <summary>Whether the player has called the page, so that her next click is meant for it.</summary>
    protected virtual bool IsCalled => Deed.Current.IsFresh;

    /// <summary>
    /// Whether the keys that go on do nothing here but to leave what has been read, so that a row of strokes may go on as well.
    /// </summary>
    protected virtual bool OnlyTells => false;

    /// <summary>Whether the scene behind its controls can be touched.</summary>
    public virtual bool IsTouchable => false;

    /// <summary>Of a key that goes on, whether anything hears it or not.</summary>
    public static void NoteStroke()
    {
        if (Clock.RealTime - struckAt >= PressTimes.Pause)
            rowBeganAt = Clock.RealTime;
        struckAt = Clock.RealTime;
    }

    /// <summary>Answers Enter, the space bar and the gamepad's A.</summary>
    public void GoOn()
    {
        IsGoingOn = true;
        try
        {
            Answer(StepOn);
        }
        finally
        {
            IsGoingOn = false;
        }
    }

    /// <summary>Answers Esc and the gamepad's B. The orders of a list, which lie over the page, close first.</summary>
    public void AnswerBack() => Answer(gameObject?.GetBelow<SortOptionUI>() is { } options ? options.Cancel : StepBack);

    /// <summary>Whether the key that is being answered may press a button with that price.</summary>
    internal static bool LetsKeyPay(Payment price)
    {
        if (answering is null || price == Payment.None)
            return true;
        var letsPay = answering is { type: UIType.PopUp, takesPaymentByKey: true } && price == Payment.Goods;
        answering.takesPaymentByKey &= !letsPay;
        return letsPay;
    }

    /// <summary>Once a window has gone, the field of the page below that asks nothing else takes what the player types.</summary>
    private static void GiveKeyboardBack()
    {
        if (Pointer.Focus is null && GetLastPage()?.gameObject?.GetBelow<TextField>() is { TakesFocus: true } field)
            Pointer.Focus = field.Node;
    }

    private void Answer(Action step)
    {
        answering = this;
        using var deed = Deed.Begin();
        try
        {
            step();
        }
        finally
        {
            answering = null;
        }
    }

    /// <summary>The clock begins anew with the world.</summary>
    private static void ForgetStrokes() => ChangedAt = struckAt = rowBeganAt = float.NegativeInfinity;

    /// <summary>The bars at the edges come and go with the pages.</summary>
    private void NoteChange()
    {
        if (type != UIType.Fixed)
            ChangedAt = Clock.RealTime;
    }
}
