namespace Tideward.Features.Garage;

/// <summary>A window or a panel that opens inside the hangar. <see cref="GarageUI.Window{T}"/> makes it on first use.</summary>
public abstract class GarageWindow : BaseUI
{
    public GarageUI garage { get; internal set; } = null!;

    public bool IsOpen => Node.ActiveInTree;

    /// <summary>The back key, while this is the newest one open.</summary>
    public abstract void StepBack();

    /// <summary>Enter: the window's one coral button, if it has any.</summary>
    public virtual void StepOn() { }
}
