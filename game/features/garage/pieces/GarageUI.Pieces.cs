namespace Tideward.Features.Garage;

// The bar with the pieces of the mecha that is looked at, and the windows that change them.
public sealed partial class GarageUI
{
    /// <summary>The bar is out.</summary>
    public bool showEquip { get; private set; }

    /// <summary>Brings the bar out, or folds it away.</summary>
    public void SwitchEquipBar(Button? btn) => throw new NotImplementedException("the bar of pieces");

    /// <summary>False, after an alert, while the machines are changing a piece.</summary>
    public bool CheckChangeEquip() => true;

    /// <summary>The machines show a piece that has been changed on the mecha that is looked at.</summary>
    public void EquipChange(ProtoWidget pw, WidgetType widgetType) => throw new NotImplementedException("the machines");

    /// <summary>Opens the pieces for one slot of the mecha that is looked at.</summary>
    public void ShowEquipWindow(int value, bool anim) => throw new NotImplementedException("the window of pieces");

    /// <summary>Opens the storeys of a piece; without one, the list chooses.</summary>
    public void ShowHeresyWindow(ProtoWidget? pw) => throw new NotImplementedException("the storeys of a piece");
}
