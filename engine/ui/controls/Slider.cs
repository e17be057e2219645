/*
 * Presses and drags turn the pointer's place along the box into Value, whose setter limits and
 * announces it, and the late step reads it back to place bar and handle.
 */
namespace Tideward.Engine.UI;

/// <summary>A value chosen along the width of its box.</summary>
public class Slider : Control, IDragHandler
{
    private float value;

    /// <summary>Raised on every change, also one made by code.</summary>
    public event Action<float>? Changed;

    public float Min { get; set; }

    public float Max { get; set; } = 1;

    public bool WholeNumbers { get; set; }

    public Image? Bar { get; set; }

    public Box? Handle { get; set; }

    public float Value
    {
        get => value;
        set
        {
            // Min is applied last, so it wins over a smaller Max; halves round to the even
            // neighbour, 2.5 to 2.
            var kept = MathF.Max(Min, MathF.Min(Max, WholeNumbers ? MathF.Round(value) : value));
            if (kept == this.value)
                return;
            this.value = kept;
            Changed?.Invoke(kept);
        }
    }

    public override void OnPress(PointerEvent pointer)
    {
        base.OnPress(pointer);
        OnDrag(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (IsUsable)
            Value = float.Lerp(Min, Max, (Box.ScreenToLocal(pointer.Position).X - Box.Rect.X) / Box.Width);
    }

    protected override void OnLateStep()
    {
        base.OnLateStep();
        // Min and Max can change without touching the value, hence the clamp; equal limits give 0
        // instead of a division by zero.
        var share = Max > Min ? Math.Clamp((value - Min) / (Max - Min), 0, 1) : 0;
        Bar?.FillAmount = share;
        Handle?.AnchorMin = Handle.AnchorMax = new Vector2(share, 0.5f);
    }
}
