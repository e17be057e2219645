namespace Tideward.UI;

/// <summary>A button that shows a tip for as long as it is held, also in a paused game.</summary>
public class TipsButton : Button
{
    /// <summary>Seconds that must pass between two showings.</summary>
    public float interval = 0.01f;

    public float longPressDelay;
    public TempValue? tempValue;
    public Action<TempValue?>? showAction;

    /// <summary>Hides the tip again.</summary>
    public Action<TempValue?>? displayAction;

    private bool isTouchDown;
    private bool isLongpress;
    private bool isShow;
    private float touchBegin;
    private float lastInvokeTime;

    /// <summary>What the tip is about.</summary>
    public sealed class TempValue
    {
        public int id;
        public ProtoWidget? pw;
    }

    public void OnLongClick(TempValue value)
    {
        tempValue = value;
        showAction = static _ => { };
    }

    public override void OnPress(PointerEvent pointer)
    {
        base.OnPress(pointer);
        touchBegin = Clock.RealTime;
        isTouchDown = true;
    }

    public override void OnRelease(PointerEvent pointer)
    {
        base.OnRelease(pointer);
        LetGo();
    }

    protected override void OnStep()
    {
        if (!isTouchDown || !Interactable)
            return;
        if (!isLongpress)
        {
            isLongpress = Clock.RealTime - touchBegin > longPressDelay;
        }
        else if (!isShow && Clock.RealTime - lastInvokeTime > interval)
        {
            isShow = true;
            lastInvokeTime = Clock.RealTime;
            showAction?.Invoke(tempValue);
        }
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        LetGo();
    }

    private void LetGo()
    {
        isTouchDown = isLongpress = false;
        if (!isShow)
            return;
        isShow = false;
        displayAction?.Invoke(tempValue);
    }
}

/// <summary>Marks a button that opens a tip.</summary>
public class CleverTips : Button;
