namespace Tideward.UI;

/// <summary>The game's button: one click for each press, none for a press that slid off, and a sound with it.</summary>
public class Button : PushButton
{
    public const int ClickSound = 100000000;

    public Action<Button>? OnClick;

    /// <summary>
    /// Takes the place of <see cref="OnClick"/> for what chooses and gives back, opens and closes, or turns on and off: there the second
    /// half of a double click would take back the first.
    /// </summary>
    public Action<Button>? OnSwitch
    {
        set => (isSwitch, OnClick) = (true, value);
    }

    public Action<Button>? OnClickDown;
    public Action<Button>? OnClickUp;

    /// <summary>Called in place of <see cref="OnClickUp"/> when the pointer leaves during a press.</summary>
    public Action<Button>? OnClickExit;

    public Action<Node>? OnClickGo;

    /// <summary>Asked before each click; false refuses it.</summary>
    public Func<bool>? LockFunction;

    /// <summary>Where the last press began, in window pixels.</summary>
    public Vector2 lastPos;

    /// <summary>The present press has clicked already, or has slid off.</summary>
    public bool isClicked;

    public bool IsDown;

    /// <summary>A row of the sound table; 0 is silence.</summary>
    public int buttonSound = ClickSound;

    /// <summary>Set by the code that shows it on or beside the button.</summary>
    public Payment Price { get; set; }

    /// <summary>
    /// It settles something for good, or for long, or leads into a fight, and the player has to read first what it says.
    /// </summary>
    public bool IsAnswer { get; set; }

    /// <summary>A click on it closes what lies before it, a panel of the page. Around a window that is understood.</summary>
    public bool isBlind;

    private bool isSwitch;

    static Button() => World.Resetting += () => globalEnable = true;

    /// <summary>While false, no button of the game clicks.</summary>
    public static bool globalEnable { get; set; } = true;

    /// <summary>Where it has come by itself, what she has to read first waits until she pauses.</summary>
    public override float Readiness => IsAnswer || Price != Payment.None ? Lull.ReadinessOf(Node) : 1;

    public override float DoubleClickSeconds =>
        isBlind || OLUIPage.IsAroundWindow(Box) ? PressTimes.SlowDoubleClick : PressTimes.DoubleClick;

    public override bool Answers => IsUsable || (IsGrey && Node.Get<GreyButton>()?.Explain is not null);

    /// <summary>
    /// Clicks as a tap would, with all its checks; for the keys. A button that is hidden or covered does nothing, one that is switched
    /// off says at most why, and one that costs something is only pointed out, unless the key may pay.
    /// </summary>
    public void Press()
    {
        if (!Node.ActiveInTree || (OLUIPage.IsAnsweringKey && !ScreenQuery.IsInReach(Box)))
            return;
        if (!IsUsable)
        {
            Node.Get<GreyButton>()?.Answer();
            return;
        }

        if (Readiness < 1)
            return;
        if (!OLUIPage.LetsKeyPay(Price))
        {
            PadHand.PointAt(Box);
            return;
        }

        using var deed = Deed.Begin();
        isClicked = false;
        RaiseClicked();
        Node.Get<EventTriggerListener>()?.onClick?.Invoke(Node);
    }

    public virtual void ClickEvent()
    {
        using var sound = new PressSound(buttonSound, Price);
        OnClick?.Invoke(this);
        OnClickGo?.Invoke(Node);
    }

    public override void OnPress(PointerEvent pointer)
    {
        base.OnPress(pointer);
        isClicked = false;
        if (!IsDown)
        {
            IsDown = true;
            using var sound = new PressSound(0, Price);
            OnClickDown?.Invoke(this);
            isClicked = PressSound.IsRefused;
        }

        lastPos = pointer.Position;
    }

    /// <summary>
    /// A double click pays once, and switches once. Further clicks on one spot neither pay for nor answer what has come under the
    /// pointer meanwhile.
    /// </summary>
    public override void OnPointerClick(PointerEvent pointer)
    {
        var isPaid = Price != Payment.None;
        if ((pointer.IsDoubleClick && (isPaid || isSwitch)) || (pointer.BeganElsewhere && (isPaid || IsAnswer)) || Readiness < 1)
            return;

        // The same button may ask something else next.
        if (IsAnswer)
            Pointer.EndSeries();
        base.OnPointerClick(pointer);
    }

    public override void OnRelease(PointerEvent pointer)
    {
        base.OnRelease(pointer);
        if (!IsDown)
            return;
        IsDown = false;
        OnClickUp?.Invoke(this);
    }

    public override void OnExit(PointerEvent pointer)
    {
        base.OnExit(pointer);
        isClicked = true;
        if (!IsDown)
            return;
        OnClickExit?.Invoke(this);
        IsDown = false;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        AutoAddColorFollow();
        Clicked += click;
    }

    /// <summary>A button that is hidden while held never hears the release.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        IsDown = false;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        OnClick = null;
        OnClickGo = null;
    }

    private void click()
    {
        if (!globalEnable || isClicked || LockFunction?.Invoke() == false)
            return;
        isClicked = true;
        ClickEvent();
    }

    private void AutoAddColorFollow()
    {
        if (Node.Find("Text") is { } text && text.Get<ColorFollow>() is null)
            text.Add(new ColorFollow { target = Node.Get<Graphic>() });
    }
}
