namespace Tideward.Core;

/// <summary>
/// The stick on the battle's screen. A drag that begins anywhere below its node becomes a direction of fixed length, or zero
/// near the middle.
/// </summary>
public sealed class JoyFollowCtrl : Component, IGripHandler, IDragHandler
{
    /// <summary>The knob's distance from the middle whenever it is outside the dead zone.</summary>
    public float MaxRadius = 60;

    /// <summary>The dead zone.</summary>
    public float MinRadius = 20;

    /// <summary>Who turns further than this makes a new move.</summary>
    private const float SameWay = 0.85f;

    /// <summary>A press alone moves the knob.</summary>
    public bool clickFollow;

    /// <summary>The real time of the player's first move in this battle, by stick or by key; negative before it.</summary>
    public float firstMoveTime = -1;

    [Part] private Box rectTrans = null!;
    [Part] private Box joyBtn = null!;
    [Part] private Node rectArrow = null!;
    [Part] private Image background = null!;

    private bool isFirst = true;
    private bool drag;
    private Vector2 lastWay;

    /// <summary>Raised with every new offset of the knob.</summary>
    public event Action<Vector2>? SetDir;

    public event Action<Vector2>? OnDragStart;
    public event Action<Vector2>? OnDragEnd;

    /// <summary>The knob's offset, for as long as it is held there.</summary>
    public Vector2 Direction { get; private set; }

    /// <summary>The battle's screen answers here whether it takes input; while it does not, the knob stays where it is.</summary>
    public Func<bool> TakesInput { get; set; } = () => true;

    /// <summary>Applies a pointer's offset from the middle.</summary>
    public void RefreshAxis(Vector2 p)
    {
        var points = p.Length() >= MinRadius;
        rectArrow.LocalAngles = new Vector3(0, 0, -MathF.Atan2(p.X, p.Y) * Maths.ToDegrees);
        rectArrow.Active = points;
        background.Enabled = !points;
        joyBtn.At = Direction = points ? p.Normalized() * MaxRadius : Vector2.Zero;
        if (points)
            NoteMove(Direction);
        SetDir?.Invoke(Direction);
    }

    /// <summary>Hears where the player steers, and zero when she lets go. To go on as before is no move.</summary>
    public void NoteMove(Vector2 steered)
    {
        var way = steered == Vector2.Zero ? steered : steered.Normalized();
        if (way != Vector2.Zero && Vector2.Dot(way, lastWay) > SameWay)
            return;
        lastWay = way;
        if (way != Vector2.Zero)
            NoteFirstMove();
    }

    public void OnPress(PointerEvent pointer)
    {
        NoteFirstMove();
        if (clickFollow)
            OnDrag(pointer);
    }

    public void OnBeginDrag(PointerEvent pointer) => drag = isFirst = true;

    public void OnDrag(PointerEvent pointer)
    {
        if (!TakesInput())
            return;
        RefreshAxis(rectTrans.ScreenToLocal(pointer.Position));
        if (isFirst)
            OnDragStart?.Invoke(Direction);
        isFirst = false;
    }

    public void OnRelease(PointerEvent pointer)
    {
        isFirst = true;
        if (!drag)
            OnEndDrag(pointer);
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        if (Direction != Vector2.Zero)
            RefreshAxis(Vector2.Zero);
        OnDragEnd?.Invoke(Vector2.Zero);
        drag = false;
    }

    protected override void OnDisable()
    {
        RefreshAxis(Vector2.Zero);
        drag = false;
    }

    private void NoteFirstMove()
    {
        if (firstMoveTime < 0)
            firstMoveTime = Clock.RealTime;
    }
}
