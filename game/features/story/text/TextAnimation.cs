using System.Text;

namespace Tideward.Features.Story;

/// <summary>
/// A text that types itself. A tap speeds it up, continues after a stop, and finally completes it; in auto mode it completes by
/// itself, unless nobody is there to read it. It runs in real time, so that the speed of a battle does not change it.
/// </summary>
public sealed class TextAnimation : Component
{
    private const float HurriedInterval = 0.002f;
    private const float FullTextWait = 10;

    /// <summary>In auto mode even the longest line stays complete for this many seconds.</summary>
    private const float ReadingSeconds = 1.3f;

    /// <summary>And from its first letter on it stands for as long as it takes to notice it and to read its signs.</summary>
    private const float SecondsToNotice = 0.4f, SecondsPerSign = 0.1f;

    private const float SmallPrint = 15;

    private const string Pauses = "，。！？：；…、";
    private const float PauseFactor = 4;

    [Part] public Label txt = null!;
    [Part(Optional = true)] public Label? dialogName;

    /// <summary>Shown while the text waits for the reader.</summary>
    [Part(Optional = true)] public Node? cursor;

    public Button? btnskip;
    public bool clearText = true;

    /// <summary>A text that is too long for its box even in small print moves up line by line as it is typed.</summary>
    public bool autoPosition = true;

    /// <summary>Seconds from one letter to the next.</summary>
    public float baseDeltaTime = 0.01f;

    /// <summary>Seconds from the start of a short text until auto mode goes on.</summary>
    public float autoWaitTime = 2.5f;

    /// <summary>Goes on as in auto mode, whatever the reader has chosen.</summary>
    public bool runsByItself;

    public string replaceName = "[name]";

    private TypedText? line;
    private Action? completeAction;
    private int marksPassed;
    private float deltatime;
    private float untilLetter;
    private float waitTime;
    private bool isHalted;
    private bool isHurried;
    private bool auto;
    private bool runState = true;

    /// <summary>Raised for each letter that appears at the ordinary pace.</summary>
    public event Action<Rune>? LetterTyped;

    public event Action? AnimationPoint;

    /// <summary>The letters shown.</summary>
    public int index { get; private set; }

    public bool IsTyping => line is not null && !isHalted && index < line.Letters.Length;

    /// <summary>Whether a text is showing that the reader has not finished.</summary>
    public bool IsPlaying => line is not null;

    public bool TakesTaps { get; private set; } = true;

    private bool GoesOn => auto || runsByItself;

    public void PlayText(string msg, Action? completeAction = null)
    {
        line = new TypedText(CareerFigures.Fill(msg), replaceName);
        this.completeAction = completeAction;
        index = 0;
        marksPassed = 0;
        untilLetter = 0;
        isHalted = false;
        isHurried = false;
        deltatime = baseDeltaTime;
        waitTime = MathF.Max(autoWaitTime, SecondsToNotice + SecondsPerSign * line.Letters.Length);
        btnskip?.OnClick = _ => Next();
        (txt.Overflow, txt.MinSize) = (autoPosition ? Overflow.Scroll : Overflow.Shrink, SmallPrint);
        txt.Text = line.Text;
        PassMarks(line);
        Show();
    }

    public void PlayFullText(IEnumerable<string> listText, Action? completeAction = null)
    {
        PlayText(string.Join("{s}\n", listText), completeAction);
        waitTime = MathF.Max(waitTime, FullTextWait);
    }

    /// <summary>The reader's tap.</summary>
    public void Next()
    {
        if (line is null || !runState || !TakesTaps)
            return;
        if (isHalted)
        {
            GoOn();
        }
        else if (IsTyping)
        {
            isHurried = true;
            untilLetter = 0;
        }
        else
        {
            Complete();
        }
    }

    /// <summary>Shows the whole text at once, past its stops.</summary>
    public void SetFullText()
    {
        if (line is null)
            return;
        index = line.Letters.Length;
        PassMarks(line);
        GoOn();
    }

    public bool GetAuto() => auto;

    /// <param name="waitTime">Seconds for which the text that is playing stands; 0 keeps the usual time.</param>
    public void SetAuto(bool auto, float waitTime = 0, bool nextBtnEnable = true)
    {
        this.auto = auto;
        TakesTaps = nextBtnEnable;
        if (waitTime > 0)
            this.waitTime = waitTime;
        if (auto && isHalted)
            GoOn();
    }

    public void TextStop() => runState = false;

    public void TextReStart() => runState = true;

    public void SetDialogName(string name) => dialogName?.Text = name;

    public void SetAlignment(bool middle, bool top) => txt.Align = (top, middle) switch
    {
        (true, true) => Align.Top,
        (true, false) => Align.TopLeft,
        (false, true) => Align.Center,
        (false, false) => Align.Left,
    };

    /// <summary>Empties the text; what was to follow it does not run.</summary>
    public void Clear()
    {
        line = null;
        completeAction = null;
        isHalted = false;
        txt.Text = "";
        Show();
    }

    protected override void OnCreate() => replaceName = DataCenter.Data.User?.Name ?? replaceName;

    protected override void OnStep()
    {
        if (line is null || !runState)
            return;
        waitTime -= App.SeenDelta;
        if (IsTyping || !GoesOn)
            waitTime = MathF.Max(waitTime, ReadingSeconds);
        if (IsTyping)
            Type(line);
        else if (waitTime <= 0)
            Complete();
    }

    private void Type(TypedText text)
    {
        for (untilLetter -= Clock.RealDelta; untilLetter <= 0 && IsTyping;)
        {
            var letter = text.Letters[index++];
            if (!isHurried)
                LetterTyped?.Invoke(letter);
            PassMarks(text);
            var isPause = letter.IsBmp && Pauses.Contains((char)letter.Value);
            untilLetter += isHurried ? HurriedInterval : deltatime * (isPause ? PauseFactor : 1);
        }

        Show();
    }

    private void PassMarks(TypedText text)
    {
        while (marksPassed < text.Marks.Count && text.Marks[marksPassed].After <= index)
        {
            switch (text.Marks[marksPassed++].Kind)
            {
                case TypedText.Mark.Stop:
                    isHalted = !GoesOn && index < text.Letters.Length;
                    isHurried = false;
                    deltatime = baseDeltaTime;
                    break;
                case TypedText.Mark.SlowDown:
                    deltatime = baseDeltaTime * 5;
                    break;
                case TypedText.Mark.SpeedUp:
                    deltatime = baseDeltaTime / 2;
                    break;
                case TypedText.Mark.Animation:
                    AnimationPoint?.Invoke();
                    break;
            }
        }
    }

    private void GoOn()
    {
        isHalted = false;
        untilLetter = 0;
        Show();
    }

    private void Show()
    {
        txt.Revealed = IsTyping || isHalted ? index : int.MaxValue;
        cursor?.Active = IsPlaying && !IsTyping;
    }

    private void Complete()
    {
        var done = completeAction;
        line = null;
        completeAction = null;
        if (clearText)
            txt.Text = "";
        Show();
        done?.Invoke();
    }
}
