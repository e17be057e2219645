namespace Tideward.Engine.UI;

/// <summary>Moves a content box inside its parent, the viewport, by wheel, drag and fling. It runs in real time.</summary>
public class ScrollView : Element, IDragHandler, IWheelHandler
{
    private const float WheelStep = 90;
    private const float WheelRate = 18;
    private const float Friction = 3;
    private const float SpringRate = 14;
    private const float RestSpeed = 6;

    /// <summary>Slower than this, a list seems to stand, and a press is meant for what lies there.</summary>
    private const float SeenSpeed = 60;

    /// <summary>The farthest that the content can be pulled past its end.</summary>
    private const float Give = 120;

    private Vector2 grabbedAt;
    private Vector2 grabbedOffset;
    private Vector2 wheelLeft;
    private Vector2 reported;

    /// <summary>How far a drag has moved <see cref="Offset"/> in this frame without the hand.</summary>
    private Vector2 madeUp;

    /// <summary>Raised once in each frame in which the content has moved, with the new <see cref="Position"/>.</summary>
    public event Action<Vector2>? Scrolled;

    public Box Content { get; set; } = null!;

    public bool Horizontal { get; set; }

    public bool Vertical { get; set; } = true;

    /// <summary>Of <see cref="Offset"/>, in units a second.</summary>
    public Vector2 Velocity { get; set; }

    public bool IsDragging { get; private set; }

    public Box Viewport => Content.Node.Parent!.GetOrAdd<Box>();

    /// <summary>The largest offset along each axis.</summary>
    public Vector2 Range => Vector2.Max(Vector2.Zero, Content.Rect.Size - Viewport.Rect.Size);

    /// <summary>How much of the content is hidden on the left and above.</summary>
    public Vector2 Offset
    {
        get
        {
            var (content, view) = (Content.RectInParent, Viewport.Rect);
            return new Vector2(view.Min.X - content.Min.X, content.Max.Y - view.Max.Y);
        }
        set => Content.At += (value - Offset) * Axes * new Vector2(-1, 1);
    }

    /// <summary>From 0 to 1 along each axis: x is 0 at the left end, y is 1 at the top. Setting it stops any movement.</summary>
    public Vector2 Position
    {
        get
        {
            var (offset, range) = (Offset, Range);
            return new Vector2(range.X > 0 ? offset.X / range.X : 0, range.Y > 0 ? 1 - offset.Y / range.Y : 1);
        }
        set
        {
            Stop();
            Content.LayOut();
            Offset = Range * new Vector2(value.X, 1 - value.Y);
        }
    }

    private Vector2 Axes => new(Horizontal ? 1 : 0, Vertical ? 1 : 0);

    public void RemoveListeners() => Scrolled = null;

    public void Stop() => Velocity = wheelLeft = Vector2.Zero;

    /// <summary>As near to that offset as the content reaches.</summary>
    public void ScrollTo(Vector2 offset)
    {
        Stop();
        Content.LayOut();
        Offset = Limited(offset);
    }

    /// <summary>Scrolls no further than it takes to show a part of the content whole, that far from the edges.</summary>
    public void ScrollTo(Box part, float margin) => ScrollTo(Showing(part, margin));

    /// <summary>Scrolls on before the player's eyes.</summary>
    /// <param name="notches">Of the wheel, to the right and down.</param>
    public void GlideBy(Vector2 notches)
    {
        wheelLeft = Limited(Offset + wheelLeft + notches * WheelStep) - Limited(Offset);
        Velocity = Vector2.Zero;
    }

    /// <summary>The same as far as it takes to show a part of the content whole, that far from the edges.</summary>
    public void GlideTo(Box part, float margin)
    {
        Stop();
        wheelLeft = Limited(Showing(part, margin)) - Offset;
    }

    /// <summary>Leaves a drag across its axis to a scroll view around it.</summary>
    public bool WantsDrag(PointerEvent pointer)
    {
        var travel = Vector2.Abs(pointer.Position - pointer.PressPosition);
        return (travel.X > travel.Y ? Horizontal : Vertical) || Node.Parent?.GetAbove<ScrollView>() is null;
    }

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        Stop();
        IsDragging = true;
        grabbedAt = Viewport.ScreenToLocal(pointer.PressPosition);
        grabbedOffset = Offset;
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        Offset = DraggedTo(pointer.Grasp.Position);
        madeUp = (DraggedTo(pointer.Grasp.Position) - DraggedTo(pointer.Grasp.Position - pointer.Grasp.MadeUp)) * Axes;
    }

    public virtual void OnEndDrag(PointerEvent pointer) => IsDragging = false;

    public virtual void OnWheel(PointerEvent pointer) => GlideBy((Vertical ? Vector2.UnitY : Axes) * -pointer.Wheel);

    protected override void OnDisable()
    {
        Stop();
        IsDragging = false;
    }

    protected override void OnLateStep()
    {
        var seconds = Clock.RealDelta;
        if (!Content.IsAlive() || seconds <= 0)
            return;

        // A press catches a fling also where a button in the content takes the event.
        if (Input.PointerWentDown && Viewport.Contains(Input.Pointer))
        {
            if (Velocity.Length() > SeenSpeed && Pointer.IsPressWithin(Node))
                Pointer.ForgoClick();
            Stop();
        }

        if (IsDragging)
            Velocity = Vector2.Lerp(Velocity, (Offset - reported - madeUp) / seconds, MathF.Min(1, seconds * 20));
        else
            Glide(seconds);
        madeUp = Vector2.Zero;

        if (Vector2.DistanceSquared(Offset, reported) < 1e-6f)
            return;
        reported = Offset;
        Scrolled?.Invoke(Position);
    }

    /// <summary>Past its end the content follows ever less.</summary>
    private Vector2 DraggedTo(Vector2 pixel)
    {
        var wanted = grabbedOffset + (Viewport.ScreenToLocal(pixel) - grabbedAt) * new Vector2(-1, 1);
        var beyond = wanted - Limited(wanted);
        return Limited(wanted) + beyond * Give / (Vector2.Abs(beyond) + new Vector2(2 * Give));
    }

    private void Glide(float seconds)
    {
        var wheelPart = wheelLeft.Length() < 0.5f ? wheelLeft : wheelLeft * (1 - MathF.Exp(-WheelRate * seconds));
        wheelLeft -= wheelPart;
        var offset = Offset + Velocity * seconds + wheelPart;
        var beyond = Vector2.Clamp((offset - Limited(offset)) * Axes, new Vector2(-Give), new Vector2(Give));
        var isBeyond = beyond.Length() > 0.2f;
        Velocity *= MathF.Exp((isBeyond ? -2 * SpringRate : -Friction) * seconds);
        if (Velocity.Length() < RestSpeed)
            Velocity = Vector2.Zero;
        Offset = Limited(offset) + (isBeyond ? beyond * MathF.Exp(-SpringRate * seconds) : Vector2.Zero);
    }

    private Vector2 Showing(Box part, float margin)
    {
        Content.LayOut();
        var (content, room) = (Content.Rect, new Vector2(margin));
        var (min, max) = (Content.ScreenToLocal(part.ScreenRect.Min), Content.ScreenToLocal(part.ScreenRect.Max));
        var first = new Vector2(min.X - content.X, content.YMax - max.Y) - room;
        var last = new Vector2(max.X - content.X, content.YMax - min.Y) + room - Viewport.Rect.Size;
        return Vector2.Min(Vector2.Max(Offset, last), first);
    }

    private Vector2 Limited(Vector2 offset) => Vector2.Clamp(offset, Vector2.Zero, Range);
}
