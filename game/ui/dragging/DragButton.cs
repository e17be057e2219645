namespace Tideward.UI;

/// <summary>A button that, held long enough, lifts an element and lets the pointer move it within an area.</summary>
public sealed class DragButton : Button
{
    private const float Lifted = 1.2f;

    public float longPressDelay = 2;

    private Box? dragObj, area;
    private float? touchBegin;
    private bool isLongpress;

    /// <summary>Without an element, the button moves itself. Without an area, it stays within its parent.</summary>
    public void InitDrag(float longPressDelay, Box? dragObj = null, Box? canvasRectTransform = null)
    {
        this.longPressDelay = longPressDelay;
        this.dragObj = dragObj ?? Box;
        area = canvasRectTransform ?? Node.Parent!.GetAbove<Box>();
    }

    public override void OnPress(PointerEvent pointer)
    {
        base.OnPress(pointer);
        touchBegin = Clock.RealTime;
    }

    public override void OnRelease(PointerEvent pointer)
    {
        base.OnRelease(pointer);
        if (isLongpress)
            dragObj?.Node.LocalScale /= Lifted;
        touchBegin = null;
        isLongpress = false;
    }

    protected override void OnStep()
    {
        if (!isLongpress && Interactable && Clock.RealTime - touchBegin > longPressDelay)
        {
            isLongpress = true;
            dragObj?.Node.LocalScale *= Lifted;
        }

        if (!isLongpress || dragObj is null || area is null)
            return;
        var room = Vector2.Max((area.Rect.Size - Box.Rect.Size) / 2, Vector2.Zero);
        dragObj.At = Vector2.Clamp(area.ScreenToLocal(Input.Pointer) - area.Rect.Center, -room, room);
    }
}

/// <summary>A silent button that also tells when a press slides off it.</summary>
public sealed class DragBtn : PushButton
{
    public Action<Node>? OnDrag, OnClickGo;

    private bool isdown;

    public override void OnPress(PointerEvent pointer)
    {
        base.OnPress(pointer);
        isdown = true;
    }

    public override void OnRelease(PointerEvent pointer)
    {
        base.OnRelease(pointer);
        isdown = false;
    }

    public override void OnExit(PointerEvent pointer)
    {
        base.OnExit(pointer);
        if (isdown)
            OnDrag?.Invoke(Node);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Clicked += () => OnClickGo?.Invoke(Node);
    }
}
