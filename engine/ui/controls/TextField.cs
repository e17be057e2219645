using System.Globalization;
using System.Text;

namespace Tideward.Engine.UI;

/// <summary>
/// One line of text that the player types while it has the focus. A long text slides so that the caret stays in view.
/// </summary>
public class TextField : Control, IFocusHandler
{
    private const float BlinkSeconds = 1;
    private const char Dot = '●';

    private string text = "";
    private int caret;
    private float sinceKey;
    private int focusedInFrame;

    /// <summary>Raised on every change, also one made by code.</summary>
    public event Action<string>? Changed;

    /// <summary>Raised by the enter key.</summary>
    public event Action<string>? Submitted;

    /// <summary>Whether any field has the keyboard, so that shortcuts can keep still.</summary>
    public static bool IsTyping => Input.TakesText;

    /// <summary>Shows the text. It lies at the left edge of its parent, which should mask it.</summary>
    public Label Label { get; set; } = null!;

    /// <summary>Drawn while the field is empty.</summary>
    public Graphic? Hint { get; set; }

    /// <summary>A child of the label.</summary>
    public Graphic? Caret { get; set; }

    /// <summary>Another child of the label, drawn below a word that an input method has not finished.</summary>
    public Graphic? Underline { get; set; }

    /// <summary>The most characters that the player can enter; 0 is no limit.</summary>
    public int Limit { get; set; }

    public bool DigitsOnly { get; set; }

    /// <summary>Shows dots in place of the text.</summary>
    public bool Secret { get; set; }

    /// <summary>Takes the keyboard whenever it is shown, and keeps it: for a form that asks nothing else.</summary>
    public bool TakesFocus { get; set; }

    public bool KeepsFocus => TakesFocus;

    public bool IsFocused
    {
        get;
        private set
        {
            if (field != value)
                Input.TakesText = field = value;
        }
    }

    /// <summary>The caret goes behind a new text. Whoever corrects what is typed leaves it alone where nothing is wrong.</summary>
    public string Text
    {
        get => text;
        set => Write(value, value == text ? caret : value.Length);
    }

    protected override bool LooksSelected => IsFocused;

    public void OnFocus()
    {
        IsFocused = IsUsable;
        sinceKey = 0;
        focusedInFrame = Clock.Frame;
    }

    public void OnBlur()
    {
        if (IsFocused)
            Insert(Input.TakeWord());
        IsFocused = false;
    }

    public override void OnPress(PointerEvent pointer)
    {
        base.OnPress(pointer);
        Insert(Input.TakeWord());
        var x = Label.Box.ScreenToLocal(pointer.Position).X - Label.Box.Rect.X;
        caret = 0;
        while (caret < text.Length && (Label.PenAt(caret) + Label.PenAt(After(caret))) / 2 < x)
            caret = After(caret);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (TakesFocus)
            Pointer.Focus = Node;
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        if (IsFocused)
            Pointer.Focus = null;
        IsFocused = false;
    }

    protected override void OnStep()
    {
        // In another window the method forgets the word. And whoever presses a button means all that she has written.
        if (IsFocused && (!App.HasFocus || Input.PointerWentDown))
            Insert(Input.TakeWord());
        if (!IsFocused || !Pointer.Enabled || !IsUsable)
            return;

        var before = (text, caret);
        var pastes = Input.WentDown('v') && (Input.IsCombining(Key.LeftControl) || Input.IsCombining(Key.RightControl));
        Insert(pastes ? Clipboard.Text : Input.TypedText);
        if (Input.WasStruck(Key.Backspace))
            Write(text[..Before(caret)] + text[caret..], Before(caret));
        if (Input.WasStruck(Key.Delete))
            Write(text[..caret] + text[After(caret)..], caret);
        caret = Input.WasStruck(Key.Left) ? Before(caret)
            : Input.WasStruck(Key.Right) ? After(caret)
            : Input.WentDown(Key.Home) ? 0
            : Input.WentDown(Key.End) ? text.Length
            : caret;
        sinceKey = before == (text, caret) ? sinceKey + Clock.RealDelta : 0;

        // The Enter that has closed a window over the form must not send the form as well.
        if ((Input.WentDown(Key.Enter) || Input.WentDown(Key.KeypadEnter)) && Clock.Frame > focusedInFrame)
        {
            Pointer.Focus = null;
            Submitted?.Invoke(text);

            // Nothing was sent: she writes on.
            if (TakesFocus && Node.ActiveInTree && Pointer.Enabled && Pointer.Focus is null)
                Pointer.Focus = Node;
        }
    }

    protected override void OnLateStep()
    {
        base.OnLateStep();
        Label.Markup = false;
        Label.Wrap = false;
        Label.Overflow = Overflow.Spill;
        var word = IsFocused ? Input.UnfinishedWord : "";
        var shown = word.Length > 0 ? text.Insert(caret, word) : text;
        if (!Secret)
            Label.Text = shown;
        else if (Label.Text.Length != shown.Length)
            Label.Text = new string(Dot, shown.Length);
        Hint?.Hidden = shown.Length > 0;
        Caret?.Hidden = !IsFocused || sinceKey % BlinkSeconds > BlinkSeconds / 2;
        if (Underline is { } line)
            DrawUnder(word, line);

        var x = IsFocused ? Label.PenAt(caret + Input.CaretInWord) : 0;
        Caret?.Box.At = new Vector2(x, 0);
        Label.Box.At = new Vector2(MathF.Min(0, Label.Box.Width - x - (Caret?.Box.Width ?? 0)), 0);
        if (IsFocused && Caret is { } foot)
            Input.Caret = foot.Box.ScreenRect;
    }

    private void DrawUnder(string word, Graphic line)
    {
        line.Hidden = word.Length == 0;
        if (line.Hidden)
            return;
        var start = Label.PenAt(caret);
        line.Box.At = line.Box.At with { X = start };
        line.Box.Size = line.Box.Size with { X = Label.PenAt(caret + word.Length) - start };
    }

    private void Insert(string typed)
    {
        if (typed.Length == 0)
            return;
        var room = Limit > 0 ? Math.Max(Limit - text.EnumerateRunes().Count(), 0) : int.MaxValue;
        var taken = typed.EnumerateRunes()
            .Where(rune => DigitsOnly ? rune.Value is >= '0' and <= '9' : !Rune.IsControl(rune))
            .Take(room);
        var added = string.Concat(taken);
        Write(text.Insert(caret, added), caret + added.Length);
    }

    private void Write(string value, int caretAt)
    {
        var changed = value != text;
        (text, caret) = (value, caretAt);
        if (changed)
            Changed?.Invoke(text);
    }

    private int After(int index) => index + StringInfo.GetNextTextElementLength(text, index);

    private int Before(int index) => Math.Max(0, index - (index > 1 && char.IsLowSurrogate(text[index - 1]) ? 2 : 1));
}
