namespace Tideward.Battles.Units.Commands;

/// <summary>Steers a unit by a queue of orders, in place of its AI or the player.</summary>
public sealed class UnitCommandManager : BaseUnitController
{
    private readonly CommandGroup group = new(UnitCommandLayer.Default);

    /// <summary>All orders have been carried out.</summary>
    public event Action? OnCommandsCompleted
    {
        add => group.OnEmptied += value;
        remove => group.OnEmptied -= value;
    }

    public void AddCommand(ICommand command) => group.Add(command);

    /// <summary>Drops all other orders, and carries this one out at once.</summary>
    public void SetCommand(ICommand command)
    {
        group.Clear();
        AddCommand(command);
        Excute();
    }

    public void Excute() => group.Excute();

    public void ClearCommands() => group.Clear();

    protected override void OnStep() => group.Update();
}
