namespace Tideward.Features.Collection;

/// <summary>The long sheet with all camps side by side. It follows a drag, and glides to the camp that is chosen.</summary>
public sealed class CharacterDragControl : Element, IDragHandler, IWheelHandler
{
    private const float ZoomStep = 1.15f;

    /// <summary>The share of the way that is covered in a second, as a factor.</summary>
    public float moveSpeed = 10;

    /// <summary>The lowest and the highest zoom.</summary>
    public Vector2 sizeClamp = new(0.5f, 1);

    [Part] private Box panel = null!;

    private Vector2 targetpos;

    /// <summary>The camp that a drag has brought into the middle.</summary>
    public event Action<int>? Arrived;

    public bool DontDrag { get; set; }

    /// <summary>The distance from one camp to the next.</summary>
    public float Pitch { get; set; }

    public int Count { get; set; }

    public float size { get; private set; } = 1;

    public void SetTargetpos(int camp, bool atOnce = false)
    {
        targetpos = new Vector2(-camp * Pitch * size, 0);
        if (atOnce)
            panel.At = targetpos;
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (!DontDrag && Pointer.Enabled)
            MoveTo(panel.At.X + Box.ScreenToLocal(pointer.Grasp.Position).X - Box.ScreenToLocal(pointer.Grasp.Before).X);
    }

    public void OnEndDrag(PointerEvent pointer)
    {
        if (!DontDrag)
            Arrived?.Invoke(Nearest());
    }

    public void OnWheel(PointerEvent pointer)
    {
        if (DontDrag)
            return;
        var camp = Nearest();
        size = Math.Clamp(size * MathF.Pow(ZoomStep, pointer.Wheel), sizeClamp.X, sizeClamp.Y);
        panel.Node.LocalScale = new Vector3(size);
        SetTargetpos(camp, atOnce: true);
    }

    protected override void OnStep()
    {
        var way = targetpos - panel.At;
        if (way != Vector2.Zero)
            panel.At = way.Length() < 0.5f ? targetpos : panel.At + way * Math.Min(1, moveSpeed * Clock.RealDelta);
    }

    private int Nearest() => Math.Clamp((int)MathF.Round(-panel.At.X / (Pitch * size)), 0, Count - 1);

    private void MoveTo(float x) =>
        panel.At = targetpos = new Vector2(Math.Clamp(x, -(Count - 1) * Pitch * size - Pitch / 3, Pitch / 3), 0);
}
