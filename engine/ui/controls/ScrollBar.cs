namespace Tideward.Engine.UI;

/// <summary>
/// Shows and sets how far a scroll view is scrolled, along the longer side of its box. It hides when all content fits.
/// </summary>
public class ScrollBar : Control, IDragHandler
{
    private const float ShortestHandle = 24;

    /// <summary>Where the handle was grabbed, as a share of the track.</summary>
    private float grip;

    /// <summary>The nearest one above, unless set.</summary>
    public ScrollView View
    {
        get => field ??= Node.GetAbove<ScrollView>()!;
        set;
    }

    public Image Handle { get; set; } = null!;

    public override bool Answers => base.Answers && HandleShare < 1;

    private int Axis => Box.Width > Box.Height ? 0 : 1;

    private float HandleShare =>
        Math.Clamp(View.Viewport.Rect.Size[Axis] / MathF.Max(1, View.Content.Rect.Size[Axis]), MathF.Min(1, LeastShare), 1);

    private float LeastShare => ShortestHandle / Box.Rect.Size[Axis];

    private float HandleStart => Math.Clamp(View.Position[Axis], 0, 1) * (1 - HandleShare);

    public override void OnPress(PointerEvent pointer)
    {
        base.OnPress(pointer);
        grip = ShareAt(pointer) - HandleStart;
        if (grip < 0 || grip > HandleShare)
            grip = HandleShare / 2;
        OnDrag(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (Answers)
            View.Position = View.Position.WithElement(Axis, Math.Clamp((ShareAt(pointer) - grip) / (1 - HandleShare), 0, 1));
    }

    protected override void OnLateStep()
    {
        base.OnLateStep();
        Handle.Hidden = HandleShare >= 1;
        Target?.Hidden = Handle.Hidden;
        Handle.Box.AnchorMin = Vector2.Zero.WithElement(Axis, HandleStart);
        Handle.Box.AnchorMax = Vector2.One.WithElement(Axis, HandleStart + HandleShare);
    }

    private float ShareAt(PointerEvent pointer) => ((Box.ScreenToLocal(pointer.Position) - Box.Rect.Min) / Box.Rect.Size)[Axis];
}
