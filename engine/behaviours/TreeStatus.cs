namespace Tideward.Engine.Behaviours;

/// <summary>What a task answers to a tick. An answer of <see cref="Inactive"/> counts as a success.</summary>
public enum TreeStatus
{
    Inactive,
    Failure,
    Success,
    Running,
}
