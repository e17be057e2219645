namespace Tideward.Engine.UI;

/// <summary>
/// An element that the player works with. It shows its state on its graphic, in real time so that it lives in a pause.
/// </summary>
public abstract class Control : Element, IPressHandler, IHoverHandler
{
    private const float PressSeconds = 0.06f;
    private const float ReleaseSeconds = 0.12f;
    private const float Overshoot = 0.04f;
    private const float FaceTravel = 3;
    private const float PaleFace = 0.55f;

    /// <summary>Of a control that only waits: it can be read all the same.</summary>
    private const float WaitingKey = 0.7f, WaitingFace = 0.8f;

    private float spring;
    private float sunk;
    private bool held;
    private bool hovered;

    public bool Interactable { get; set; } = true;

    /// <summary>Shows the control as the chosen one of its kind.</summary>
    public bool Selected { get; set; }

    /// <summary>The graphic that shows the state; the one on this node unless set.</summary>
    public Graphic? Target { get; set; }

    /// <summary>
    /// What stands on a key. A control that has a face moves when pressed: the face sinks, and the key springs back.
    /// A face with a group pales while the control is switched off.
    /// </summary>
    public Box? Face { get; set; }

    public Sprite? PressedSprite { get; set; }

    public Sprite? DisabledSprite { get; set; }

    public Sprite? SelectedSprite { get; set; }

    /// <summary>Used where there is no sprite for the state.</summary>
    public Color PressedTint { get; set; } = new(0.85f, 0.85f, 0.85f, 1);

    public Color DisabledTint { get; set; } = new(0.7f, 0.7f, 0.7f, 0.6f);

    /// <summary>Interactable itself, and in no group that says otherwise.</summary>
    public bool IsUsable => Interactable && Group.Allows(Node);

    /// <summary>Switched off by itself, where it could be used otherwise.</summary>
    public bool IsGrey => !Interactable && Group.Allows(Node);

    /// <summary>Whether a press does anything, and be it that the control says why it is switched off.</summary>
    public virtual bool Answers => IsUsable;

    /// <summary>Whether the pointer is down and still over the control.</summary>
    public bool IsPressed => held && hovered;

    /// <summary>
    /// Below 1 while it still waits for a pause of the player's hand. It looks pale, and gets its colour back meanwhile.
    /// </summary>
    public virtual float Readiness => 1;

    protected virtual bool LooksSelected => Selected;

    public virtual void OnPress(PointerEvent pointer) => held = hovered = true;

    public virtual void OnRelease(PointerEvent pointer) => held = false;

    public virtual void OnEnter(PointerEvent pointer) => hovered = true;

    public virtual void OnExit(PointerEvent pointer) => hovered = false;

    protected override void OnCreate()
    {
        base.OnCreate();
        Target ??= Node.Get<Graphic>();
    }

    protected override void OnLateStep()
    {
        Move(Clock.RealDelta);
        ShowState();
    }

    protected override void OnDisable()
    {
        held = hovered = false;
        spring = 0;
        Pose(0, 1);
        ShowState();
    }

    private void ShowState()
    {
        var usable = IsUsable;
        var readiness = usable ? Readiness : 0;
        Face?.Node.Get<Group>()?.Alpha = usable ? float.Lerp(WaitingFace, 1, readiness) : PaleFace;
        if (!Target.IsAlive())
            return;
        var (sprite, tint) =
            !usable ? (DisabledSprite, DisabledTint)
            : IsPressed && readiness >= 1 ? (PressedSprite, PressedTint)
            : (null, Color.White);
        if (usable)
            tint.A = float.Lerp(WaitingKey, tint.A, readiness);
        Target.Tint = sprite is null ? tint : Color.White;
        if (Target is Image image)
            image.StateSprite = sprite ?? (LooksSelected ? SelectedSprite : null);
    }

    private void Move(float seconds)
    {
        var down = IsPressed && IsUsable && Readiness >= 1;
        spring = down ? 1 : MathF.Max(0, spring - seconds / ReleaseSeconds);
        Pose(down ? MathF.Min(1, sunk + seconds / PressSeconds) : MathF.Min(sunk, spring), 1 + Overshoot * float.SinPi(spring));
    }

    private void Pose(float depth, float swell)
    {
        if (!Face.IsAlive())
            return;
        if (depth != sunk)
            Face.At -= new Vector2(0, (depth - sunk) * FaceTravel);
        sunk = depth;
        Box.Swell = swell;
    }
}
