namespace Tideward.UI;

/// <summary>
/// Reads gestures on the scene behind the interface, for a page that calls <see cref="Update"/> in every frame.
/// Positions are screen pixels; the wheel stands for two fingers.
/// </summary>
public sealed class DragTools
{
    private const float ScalePerNotch = 1.12f;

    public Action<Vector2>? onDown, onClick;

    /// <summary>Gets the position before and after a step. The first one begins where the press did.</summary>
    public Action<Vector2, Vector2>? onDragMove;

    /// <summary>Gets the ratio of a step: above 1 to come closer.</summary>
    public Action<float>? onDragScale;

    /// <summary>Also takes gestures that begin on the interface.</summary>
    public bool dragOnUI;

    private readonly Grasp grasp = new();
    private Vector2? preTouchPosition0;
    private Vector2 pressedAt;

    public bool isDraging { get; private set; }

    private bool IsOnUI => Pointer.IsOverUI && !dragOnUI;

    public void Update()
    {
        if (Input.Wheel != 0 && !IsOnUI && OLUIRoot.IsEventSventSystemEnabled())
            onDragScale?.Invoke(MathF.Pow(ScalePerNotch, Input.Wheel));
        if (Input.Touches is not [var touch, ..])
            return;
        if (touch.Phase == TouchPhase.Began)
        {
            isDraging = false;
            preTouchPosition0 = null;
        }

        if (touch.Phase == TouchPhase.Began && !IsOnUI && OLUIRoot.IsEventSventSystemEnabled())
        {
            preTouchPosition0 = pressedAt = touch.Position;
            onDown?.Invoke(touch.Position);
        }

        if (preTouchPosition0 is { } before && onDragMove is not null)
        {
            if (!isDraging && Vector2.Distance(pressedAt, touch.Position) > Pointer.Slack)
            {
                isDraging = true;
                grasp.Begin(pressedAt, before);
            }

            preTouchPosition0 = touch.Position;
            if (isDraging)
                grasp.Follow(touch.Position);
            if (isDraging && grasp.Before != grasp.Position)
                onDragMove(grasp.Before, grasp.Position);
        }

        if (touch.Phase != TouchPhase.Ended)
            return;
        if (!isDraging)
            onClick?.Invoke(touch.Position);
        isDraging = false;
    }
}
