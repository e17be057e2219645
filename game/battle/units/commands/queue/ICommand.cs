namespace Tideward.Battles.Units.Commands;

/// <summary>An order that is carried out once, and says when that is done.</summary>
public interface ICommand
{
    event Action? onComplete;

    void Excute();
}

/// <summary>An order that lasts until it is stopped, or until something else ends it.</summary>
public interface ISustainedCommand : ICommand
{
    bool IsExcuting { get; }

    void Stop();
}

/// <summary>What a queue of orders is about.</summary>
public enum UnitCommandLayer
{
    Default,
    Move,
    Attack,
    WholeMovie,
}
