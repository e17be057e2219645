namespace Tideward.Features.Garage;

/// <summary>What the list of the growth window is for: which pieces it offers, and what a tap on one does.</summary>
public abstract class LoopState : Component
{
    protected const int NoBurst = -1;
    protected const float FlightSeconds = 0.55f;

    [Part(".")] protected GarageHeresyWin window = null!;

    public abstract int TitleText { get; }

    /// <summary>Says why the list is empty.</summary>
    public abstract int NothingText { get; }

    /// <summary>The button that goes on, if there is one to press.</summary>
    protected abstract Button? MainButton { get; }

    /// <summary>Worn pieces stand first, and not last.</summary>
    public virtual bool PrefersWorn => false;

    /// <summary>Shows its controls.</summary>
    public abstract void Begin();

    public abstract void End();

    public abstract bool Offers(ProtoWidget piece);

    public abstract bool IsChosen(ProtoWidget piece);

    public abstract void Choose(ProtoWidget piece);

    /// <summary>Whether the list may turn to the pieces of that place.</summary>
    public virtual bool Allows(EquipType place) => true;

    /// <summary>Marks a piece in the list beyond its tick.</summary>
    public virtual void Mark(ProtoWidget piece, Node cell)
    {
        foreach (var mark in new[] { "same", "lost", "precious" })
            cell.Find(mark)!.Active = false;
    }

    /// <summary>Shows the house of the piece that grows, and what the choice would make of it.</summary>
    public abstract void Refresh();

    public virtual void StepOn() => MainButton?.Press();

    /// <summary>False when the window is to close.</summary>
    public virtual bool StepBack()
    {
        window.ShowChoice();
        return true;
    }
}
