namespace Tideward.Account;

/// <summary>A row of the settings page: it shows a stored value, and stores and applies each change at once.</summary>
public abstract class SettingCell<T> : Component
{
    private Action<T>? action;

    /// <summary>Shows the value without storing it; later changes by the player go to <paramref name="store"/>.</summary>
    public void Bind(T value, Action<T> store)
    {
        action = null;
        SetValue(value);
        action = store;
    }

    public abstract void SetValue(T value);

    protected void Report(T value)
    {
        if (action is null)
            return;
        action(value);
        LocalStorage.Flush();
    }
}

/// <summary>A setting that is on or off.</summary>
public sealed class SettingBoolCell : SettingCell<bool>
{
    [Part] private Toggle toggle = null!;

    public bool Usable
    {
        set => toggle.Interactable = value;
    }

    public override void SetValue(bool value) => toggle.IsOn = value;

    protected override void OnCreate() => toggle.Changed += Report;
}

/// <summary>A setting with a button for each of its few choices.</summary>
public sealed class SettingIntCell : SettingCell<int>
{
    [Part] private Button[] options = [];

    public override void SetValue(int value)
    {
        Show(value);
        Report(value);
    }

    /// <summary>Marks a choice without storing it; null if none holds now.</summary>
    public void Show(int? value)
    {
        for (var index = 0; index < options.Length; index++)
            options[index].Selected = index == value;
    }

    protected override void OnCreate()
    {
        foreach (var (index, option) in options.Index())
            option.OnClick = _ => SetValue(index);
    }
}

/// <summary>A setting on a slider, with its value beside it.</summary>
public sealed class SettingFloatCell : SettingCell<float>
{
    [Part] private Slider slider = null!;
    [Part] private Label readout = null!;

    public override void SetValue(float value) => slider.Value = value;

    protected override void OnCreate() => slider.Changed += Report;

    protected override void OnStep() => readout.SetNumber(slider.Value, slider.WholeNumbers ? "0" : "0%");
}
