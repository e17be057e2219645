namespace Tideward.UI;

/// <summary>
/// Looks at a chart that is larger than the window: it is dragged, thrown and zoomed, and glides to where it is sent.
/// </summary>
public sealed class ChartCamera : Element, IDragHandler, IWheelHandler, IClickHandler
{
    private const float GlideRate = 8;
    private const float ThrowSeconds = 0.14f;
    private const float SpeedSmoothing = 20;
    private const float ZoomPerNotch = 1.12f;
    private const float LeastZoom = 0.7f;

    public float mostZoom = 2;

    /// <summary>A tap on the chart itself.</summary>
    public Action? tapped;

    [Part] private Box drag = null!;
    [Part("Obj")] private Box chart = null!;

    /// <summary>The point of the chart in the middle of the window, and its scale: as shown, and as aimed at.</summary>
    private (Vector2 Point, float Zoom) shown = (Vector2.Zero, 1), goal = (Vector2.Zero, 1);

    private Vector2 lastPoint, speed;

    /// <summary>What she has clicked on the chart glides away under the pointer, and a tap on the chart would put it away again.</summary>
    public float DoubleClickSeconds => PressTimes.SlowDoubleClick;

    /// <summary>While something on the chart is looked at, it is neither dragged nor zoomed.</summary>
    public bool IsHeld { get; set; }

    public float Zoom => goal.Zoom;
    public Vector2 Point => goal.Point;

    /// <summary>Brings a point of the chart to <paramref name="offset"/> from the middle of the window.</summary>
    public void GlideTo(Vector2 point, float zoom, Vector2 offset = default)
    {
        zoom = Math.Clamp(zoom, LeastZoom, mostZoom);
        goal = (OnChart(point - offset / zoom), zoom);
    }

    /// <summary>The same for something beside which a window lies. It comes to its place even if the chart ends there.</summary>
    public void LookAt(Vector2 point, float zoom, Vector2 offset)
    {
        GlideTo(point, zoom, offset);
        goal.Point = point - offset / goal.Zoom;
    }

    /// <summary>Comes down from afar to a point of the chart, as <see cref="GlideTo"/> shows it.</summary>
    public void Arrive(Vector2 point, float zoom, Vector2 offset = default)
    {
        GlideTo(point, zoom, offset);
        shown = (goal.Point, LeastZoom);
    }

    public void Depart() => GlideTo(goal.Point, LeastZoom);

    public void OnDrag(PointerEvent pointer)
    {
        if (IsHeld)
            return;
        var (before, grasp) = (shown.Point, pointer.Grasp);
        goal.Point = shown.Point = DraggedTo(grasp.Position);

        // What makes up for the past is no speed of the hand.
        lastPoint += shown.Point - DraggedTo(grasp.Position - grasp.MadeUp);

        Vector2 DraggedTo(Vector2 pixel) =>
            OnChart(before - (Box.ScreenToLocal(pixel) - Box.ScreenToLocal(grasp.Before)) / shown.Zoom);
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        if (!IsHeld)
            GlideTo(shown.Point + speed * ThrowSeconds, goal.Zoom);
    }

    /// <summary>What is under the pointer stays there.</summary>
    public void OnWheel(PointerEvent pointer)
    {
        if (IsHeld)
            return;
        var offset = Box.ScreenToLocal(pointer.Position);
        GlideTo(goal.Point + offset / goal.Zoom, goal.Zoom * MathF.Pow(ZoomPerNotch, pointer.Wheel), offset);
    }

    public void OnPointerClick(PointerEvent pointer) => tapped?.Invoke();

    protected override void OnStep()
    {
        if (Clock.RealDelta > 0)
            speed = Maths.Lerp(speed, (shown.Point - lastPoint) / Clock.RealDelta, SpeedSmoothing * Clock.RealDelta);
        lastPoint = shown.Point;

        var share = 1 - MathF.Exp(-GlideRate * Clock.RealDelta);
        var hasArrived = Vector2.Distance(shown.Point, goal.Point) < 0.1f && MathF.Abs(shown.Zoom - goal.Zoom) < 0.0005f;
        shown = hasArrived ? goal : (Vector2.Lerp(shown.Point, goal.Point, share), float.Lerp(shown.Zoom, goal.Zoom, share));
        drag.At = -shown.Point * shown.Zoom;
        drag.Node.LocalScale = new Vector3(shown.Zoom);
    }

    private Vector2 OnChart(Vector2 point) => Vector2.Clamp(point, -chart.Size / 2, chart.Size / 2);
}
