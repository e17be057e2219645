namespace Tideward.Battles.Units.Commands;

/// <summary>Orders that are carried out one after another. When the last is done, the queue is empty again.</summary>
public sealed class CommandGroup(UnitCommandLayer layer) : IUpdate
{
    private readonly List<ICommand> commands = [];
    private readonly List<IUpdate> updateCommands = [];
    private int commandIndex;

    /// <summary>The queue has carried out its last order.</summary>
    public event Action? OnEmptied;

    public UnitCommandLayer Layer { get; } = layer;

    public int Count => commands.Count;

    public ICommand? CurrentCommand => commands.ElementAtOrDefault(commandIndex);

    public void Add(ICommand command)
    {
        commands.Add(command);
        if (command is IUpdate lasting)
            updateCommands.Add(lasting);
    }

    public void Excute()
    {
        commandIndex = 0;
        ExcuteNextCommand();
    }

    public void Update()
    {
        for (var index = 0; index < updateCommands.Count; index++)
            updateCommands[index].Update();
    }

    public void Clear()
    {
        // The end of one may give further orders.
        var doomed = commands.ToArray();
        CurrentCommand?.onComplete -= Command_OnCompleted;
        commands.Clear();
        updateCommands.Clear();
        foreach (var command in doomed)
            (command as IDestroy)?.Destroy();
    }

    private void ExcuteNextCommand()
    {
        if (CurrentCommand is not { } command)
            return;
        command.onComplete += Command_OnCompleted;
        command.Excute();
    }

    private void Command_OnCompleted()
    {
        CurrentCommand!.onComplete -= Command_OnCompleted;
        if (++commandIndex < commands.Count)
        {
            ExcuteNextCommand();
            return;
        }

        Clear();
        OnEmptied?.Invoke();
    }
}
