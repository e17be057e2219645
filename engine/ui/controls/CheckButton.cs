namespace Tideward.Engine.UI;

/// <summary>A control that is on or off: a check box, a switch, a tab. It shows its selected sprite while on.</summary>
public class CheckButton : Control, IClickHandler
{
    private bool isOn;
    private CheckGroup? group;

    /// <summary>Raised on every change, also one made by code.</summary>
    public event Action<bool>? Changed;

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value)
                return;
            SetQuietly(value);
            Changed?.Invoke(value);
        }
    }

    /// <summary>Drawn only while the button is on.</summary>
    public Graphic? Check { get; set; }

    /// <summary>A label that takes <see cref="OnColor"/> and <see cref="OffColor"/>.</summary>
    public Label? Caption { get; set; }

    public Color OnColor { get; set; } = Color.White;

    public Color OffColor { get; set; } = Color.White;

    public CheckGroup? Group
    {
        get => group;
        set
        {
            group?.Leave(this);
            group = value;
            if (IsRunning)
                group?.Join(this);
        }
    }

    protected override bool LooksSelected => isOn;

    /// <summary>Sets the state without raising this button's <see cref="Changed"/>.</summary>
    public void SetQuietly(bool on)
    {
        isOn = on;
        if (on)
            group?.TurnOffAllBut(this);
    }

    public void RemoveListeners() => Changed = null;

    /// <summary>The second half of a double click would take back the first.</summary>
    public virtual void OnPointerClick(PointerEvent pointer)
    {
        if (IsUsable && !pointer.IsDoubleClick && !(isOn && group is { AllowNone: false }))
            IsOn = !isOn;
    }

    protected override void OnEnable() => group?.Join(this);

    protected override void OnLateStep()
    {
        base.OnLateStep();
        Check?.Hidden = !isOn;
        Caption?.Color = isOn ? OnColor : OffColor;
    }

    protected override void OnDestroy()
    {
        RemoveListeners();
        Group = null;
    }
}
